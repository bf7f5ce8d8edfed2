// Digits, numbers and amounts as people read them. Digits are Persian unless said otherwise; a screen turns the
// finished text into the digits of its language with localizedDigits.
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

const digitsOf: Readonly<Record<AppLanguage, (text: string) => string>> = {
  fa: toPersianDigits,
  en: toLatinDigits,
  ar: toArabicDigits,
};
export const localizedDigits = (text: string, language: AppLanguage): string => digitsOf[language](text);

export interface NumberFormat {
  readonly decimals?: number;
  readonly suffix?: string | null;
  readonly persianDigits?: boolean;
}

const finite = (value: number) => (Number.isFinite(value) ? value : 0);
const grouped = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, '٬');

/** The sign is that of the value before rounding and stays "-", in front. */
export function formatNumber(value: number, { decimals = 0, suffix, persianDigits = true }: NumberFormat = {}): string {
  const number = finite(value);
  const places = Math.max(decimals, 0);
  const size = roundAway(Math.abs(number), places);
  const whole = BigInt(Math.trunc(size)).toString();
  const fraction = Number.isInteger(size) ? '' : size.toFixed(places).split('.')[1]!.replace(/0+$/, '');
  const text = `${number < 0 ? '-' : ''}${grouped(whole)}${fraction && `٫${fraction}`}${suffix ? ` ${suffix}` : ''}`;
  return persianDigits ? toPersianDigits(text) : text;
}

export const formatPercent = (value: number, language: AppLanguage): string =>
  localizedDigits(`${roundAway(value) || 0}${language === 'en' ? '%' : '٪'}`, language);

/** Words of scale for a million, a thousand million and a million million. */
export type CompactAmountWords = readonly [million: string, billion: string, thousandBillion: string];
const compactAmountWords: Readonly<Record<AppLanguage, CompactAmountWords>> = {
  fa: ['میلیون', 'میلیارد', 'هزار میلیارد'],
  en: ['M', 'B', 'T'],
  ar: ['مليون', 'مليار', 'ألف مليار'],
};

export interface CompactFormat {
  readonly suffix?: string | null;
  readonly persianDigits?: boolean;
  readonly words?: CompactAmountWords;
}

/** From a million on: one decimal at most and a word of scale, chosen before rounding. */
export function formatCompactAmount(
  value: number,
  { suffix, persianDigits = true, words = compactAmountWords.fa }: CompactFormat = {},
): string {
  const size = Math.abs(finite(value));
  if (size < 1e6) return formatNumber(value, { suffix, persianDigits });
  const [scale, word] = size >= 1e12 ? [1e12, words[2]] : size >= 1e9 ? [1e9, words[1]] : [1e6, words[0]];
  const number = String(roundAway(size / scale, 1)).replace('.', '٫');
  const text = `${value < 0 ? '-' : ''}${number} ${word}${suffix ? ` ${suffix}` : ''}`;
  return persianDigits ? toPersianDigits(text) : text;
}

export const formatRialsAsToman = (rials: number, language: AppLanguage): string =>
  formatCompactAmount(rials / 10, { suffix: language === 'en' ? 'Toman' : 'تومان' });

/** The compact amount in the words and digits of the language. */
export const formatAmountLabel = (value: number, language: AppLanguage, suffix?: string | null): string =>
  localizedDigits(formatCompactAmount(value, { suffix, words: compactAmountWords[language] }), language);
