// What an amount field makes of typed, pasted and given texts. Two forms: the plain one that records hold (Latin
// digits, at most one "."), and the shown one (digits of the language in threes).
import { countedScale, localizedDigits, toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

/** How a text came into the field: key by key, or whole from a clipboard, an autofill or the record. */
export type AmountSource = 'typed' | 'whole';

/** In tomans; the sums of anything larger would not be exact, so a digit more does not enter. */
export const largestAmount = Number.MAX_SAFE_INTEGER / 10;

export function normalizeAmountText(text: string, decimal: boolean, source: AmountSource = 'whole') {
  const digits =
    source === 'whole' ? withoutScaleWords(text, decimal ? scaleWords : [...scaleWords, ...shortScales]) : text;
  return decimal ? normalizeDecimalAmount(digits) : normalizeWholeAmount(digits, source);
}

type Scales = readonly (readonly [word: string, scale: number])[];

const named = (scale: number, words: string): Scales => words.split(' ').map((word) => [word, scale]);
const scaleWords: Scales = [
  ...named(1e3, 'هزار thousand ألف الف آلاف'),
  ...named(1e6, 'میلیون ملیون million ملایین'),
  ...named(1e9, 'میلیارد ملیارد ملیار ملیارات billion'),
];
/** What may have a fraction may also be metres. */
const shortScales: Scales = [...named(1e3, 'k'), ...named(1e6, 'm'), ...named(1e9, 'b')];

/**
 * "۱٫۵ میلیون و ۲۰۰ هزار" in digits: people copy and dictate amounts so, and 800 thousand must not become 800. Nothing where
 * a number itself is a word, since the rest would be another amount.
 */
function withoutScaleWords(text: string, known: Scales): string {
  if (!/\p{L}/u.test(text)) return text;
  const scales = new Map(known);
  const parts = normalizeForSearch(text)
    .replace(/[٬,](?=\d{3})/g, '')
    .replace(/[٫/](?=\d)/g, '.')
    .match(/\d+(?:\.\d+)?|\p{L}+/gu);
  if (!parts?.some((part) => scales.has(part))) return text;
  let [sum, last] = [0, 0];
  for (const part of parts) {
    const scale = scales.get(part);
    if (scale && last === 0) return '';
    if (scale) last *= scale;
    else if (/\d/.test(part)) [sum, last] = [sum + last, Number(part)];
  }
  return String(Math.round(sum + last));
}

/**
 * A field for whole numbers lets nobody type a point, so one that comes with a whole text starts a fraction: it is
 * cut, for joining its digits to the rest would make the amount a hundred times larger.
 */
function normalizeWholeAmount(text: string, source: AmountSource = 'whole') {
  const latin = toLatinDigits(text);
  return (source === 'whole' ? latin.replace(/[.٫/]\d{1,2}(?!.*\d).*$/s, '') : latin).replace(/\D/g, '');
}

function normalizeDecimalAmount(text: string) {
  const cleaned = toLatinDigits(text)
    .replace(/[٫،/]/g, '.')
    .replace(/[^\d.]/g, '');
  const [whole = '', ...fractions] = cleaned.split('.');
  return fractions.length > 0 ? `${whole}.${fractions.join('')}` : whole;
}

/** "12." is reported as 12 while the person is still typing the fraction. */
export const trimTrailingPoint = (text: string) => text.replace(/\.$/, '');

/** The amount of a record; its fraction has no place in a field for whole numbers, however long it is. */
export const amountOfValue = (value: string, decimal: boolean) =>
  normalizeAmountText(decimal ? value : value.replace(/\..*$/s, ''), decimal);

export function formatAmountInput(plain: string, language: AppLanguage) {
  const [whole = '', fraction] = plain.split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, '٬');
  const decimalPoint = language === 'en' ? '.' : '٫';
  return localizedDigits(fraction === undefined ? grouped : `${grouped}${decimalPoint}${fraction}`, language);
}

export interface AmountWords {
  readonly thousand: string;
  readonly million: string;
  readonly billion: string;
  readonly trillion: string;
  readonly joiner: string;
}

/** "۱۲ میلیون و ۵۰۰ هزار تومان"; nothing for amounts that are easily read as digits. */
export function amountInWords(value: number, words: AmountWords, unit = '') {
  let rest = Math.round(Math.abs(value));
  if (!Number.isFinite(value) || rest < 1000) return;
  const parts: string[] = [];
  for (const [scale, word] of [
    [1e12, words.trillion],
    [1e9, words.billion],
    [1e6, words.million],
    [1e3, words.thousand],
  ] as const) {
    const count = Math.floor(rest / scale);
    if (count > 0) parts.push(`${count} ${countedScale(count, word)}`);
    rest -= count * scale;
  }
  if (rest > 0) parts.push(`${rest}`);
  return `${value < 0 ? '-' : ''}${parts.join(words.joiner)}${unit && ` ${unit}`}`;
}

/** The amount that was probably meant when one zero too many or too few was typed. */
export function suggestTenfoldFix(value: number, typical: number) {
  if (!(value > 0 && typical > 0) || !Number.isFinite(value)) return;
  const ratio = value / typical;
  if (ratio > 0.2 && ratio < 5) return;
  return [value / 10, value * 10].find((candidate) => candidate / typical >= 0.5 && candidate / typical <= 2);
}
