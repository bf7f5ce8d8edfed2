// Digits and numbers as people read them, in Persian unless a language is given.
import type { AppLanguage } from './language.ts';
import { roundAway } from './round.ts';

const persianZero = 0x06f0;
const arabicZero = 0x0660;

const latinDigitsTo = (text: string, zero: number) =>
  text.replace(/[0-9]/g, (digit) => String.fromCharCode(zero + Number(digit)));

export const toPersianDigits = (text: string): string => latinDigitsTo(text, persianZero);
const toArabicDigits = (text: string): string => latinDigitsTo(toLatinDigits(text), arabicZero);
export const toLatinDigits = (text: string): string =>
  text.replace(/[\u06f0-\u06f9\u0660-\u0669]/g, (digit) => String(digit.charCodeAt(0) & 0xf));

/** English groups digits with commas and begins a fraction with a point. */
const toEnglishNumbers = (text: string) =>
  toLatinDigits(text)
    .replace(/(?<=\d)٬(?=\d)/g, ',')
    .replace(/(?<=\d)٫(?=\d)/g, '.');

const digitsOf: Readonly<Record<AppLanguage, (text: string) => string>> = {
  fa: toPersianDigits,
  en: toEnglishNumbers,
  ar: toArabicDigits,
};
export const localizedDigits = (text: string, language: AppLanguage): string => digitsOf[language](text);

export interface NumberFormat {
  readonly decimals?: number;
  readonly suffix?: string | null;
  readonly language?: AppLanguage;
}

const finite = (value: number) => (Number.isFinite(value) ? value : 0);
const grouped = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, '٬');

/** The sign stays "-", in front; what rounds to 0 has none. */
export function formatNumber(value: number, { decimals = 0, suffix, language = 'fa' }: NumberFormat = {}): string {
  const number = finite(value);
  const places = Math.max(decimals, 0);
  const size = roundAway(Math.abs(number), places);
  const whole = BigInt(Math.trunc(size)).toString();
  const fraction = Number.isInteger(size) ? '' : size.toFixed(places).split('.')[1]!.replace(/0+$/, '');
  const text = `${number < 0 && size > 0 ? '-' : ''}${grouped(whole)}${fraction && `٫${fraction}`}${suffix ? ` ${suffix}` : ''}`;
  return localizedDigits(text, language);
}

/** A count within a sentence: its text is in the digits of no language yet, so that `t` can tell how many there are. */
export const inSentence = (count: number): string => toLatinDigits(formatNumber(count));

/** Stands for an amount while the person hides amounts. */
export const coveredAmount = '••••••';

/** A minus or plus stays at the left of its digits also where the text runs from right to left. */
export const withSign = (text: string) => text.replace(/^[-+][^ ]+/, '\u2066$&\u2069');

export const formatPercent = (value: number, language: AppLanguage, decimals = 0): string =>
  formatNumber(roundAway(value, decimals) || 0, { decimals, language }) + (language === 'en' ? '%' : '٪');

/** The size of a share or of a change, with a decimal where one still says something. */
export const formatRoughPercent = (value: number, language: AppLanguage): string =>
  formatPercent(Math.abs(value), language, Math.abs(value) < 10 ? 1 : 0);

/** So many decimals even where they are zeros, for figures that are read beside each other: 1.50, 2.0. */
export const formatFixed = (value: number, decimals: number, language: AppLanguage): string =>
  localizedDigits(roundAway(finite(value), decimals).toFixed(decimals).replace('.', '٫'), language);

/** By how many something changed: +5, −12, and 0 as it is. */
export const formatSignedCount = (value: number, language: AppLanguage): string =>
  `${value > 0 ? '+' : value < 0 ? '−' : ''}${formatNumber(Math.abs(value), { language })}`;

/** The price of one of something may be thousands of millions, or a fraction of a coin. */
export function formatPrice(value: number, format: Omit<NumberFormat, 'decimals'>): string {
  const size = Math.abs(value);
  return formatNumber(value, { ...format, decimals: size >= 100 ? 0 : size >= 1 ? 2 : 6 });
}

/** Words of scale for a million, a thousand million and a million million. */
const scaleWords: Readonly<Record<AppLanguage, readonly [million: string, billion: string, thousandBillion: string]>> =
  {
    fa: ['میلیون', 'میلیارد', 'هزار میلیارد'],
    en: ['M', 'B', 'T'],
    ar: ['مليون', 'مليار', 'ألف مليار'],
  };

const arabicPlurals: Readonly<Record<string, string>> = { ألف: 'آلاف', مليون: 'ملايين', مليار: 'مليارات' };

/** Arabic has "٣ ملايين" and "١٢ مليون": three to ten stand with the plural. */
export const countedScale = (count: number, word: string): string =>
  Number.isInteger(count) && count >= 3 && count <= 10
    ? word.replace(/^\S+/, (scale) => arabicPlurals[scale] ?? scale)
    : word;

/** From a million on: one decimal at most and a word of scale, chosen before rounding. */
export function formatCompactAmount(value: number, { suffix, language = 'fa' }: Omit<NumberFormat, 'decimals'> = {}) {
  const size = Math.abs(finite(value));
  if (size < 1e6) return formatNumber(value, { suffix, language });
  const [million, billion, thousandBillion] = scaleWords[language];
  const [scale, word] = size >= 1e12 ? [1e12, thousandBillion] : size >= 1e9 ? [1e9, billion] : [1e6, million];
  const count = roundAway(size / scale, 1);
  const number = String(count).replace('.', '٫');
  return localizedDigits(
    `${value < 0 ? '-' : ''}${number} ${countedScale(count, word)}${suffix ? ` ${suffix}` : ''}`,
    language,
  );
}
