// The sentences in which app and server speak of alerts.
import type { CurrencyFormatter } from '../currency-format.ts';
import { coveredAmount, formatNumber, formatPrice, formatRoughPercent, withSign } from '../format.ts';
import type { AppLanguage, Texts, TextTriple } from '../language.ts';
import { readAmount, rialCurrencyId } from '../money.ts';
import type { Hoshdar } from '../records/hoshdar.ts';
import { type AlertUnit, alertSourceOf, thresholdUnitOf } from './sources.ts';

export interface AlertWriter {
  readonly t: Texts;
  readonly language: AppLanguage;
  readonly currency: CurrencyFormatter;
  /** The person hides amounts. */
  readonly isCovered?: boolean;
}

/**
 * alertValueText picks the writer by unit. AlertUnit as the key type makes the compiler ask for an
 * entry here when a unit is added.
 */
const units: Readonly<Record<AlertUnit, (value: number, writer: AlertWriter) => string>> = {
  // Does not read isCovered, so a percentage stays visible while amounts are hidden.
  darsad: (value, { language }) => withSign(`${value < 0 ? '-' : ''}${formatRoughPercent(value, language)}`),
  geram(value, { t, language, isCovered }) {
    // Hiding replaces just the number; the words around it still say that it is gold by weight.
    const grams = isCovered ? '••' : formatNumber(value, { decimals: 1, language });
    return t(`${grams} گرم طلا`, `${grams} g of gold`, `${grams} غرام ذهب`);
  },
  rial(value, { currency, language, isCovered }) {
    // Returns before the currency is resolved, so a covered threshold shows neither its size nor
    // its currency.
    if (isCovered) return coveredAmount;
    // The value comes in rials, but the answer may be in another currency, so the symbol has to be
    // looked up by the returned currencyId.
    const { amount, currencyId } = currency.resolveAmount(value, rialCurrencyId);
    const suffix = currency.symbolOf(currencyId);
    // One of something cheap costs a fraction.
    const isSmall = Math.abs(amount) < 1000 && !Number.isInteger(amount);
    // 0.5 goes through formatPrice; 12 and 1234.5 go through formatNumber, the first for being
    // whole, the second for being 1000 or more.
    return withSign(isSmall ? formatPrice(amount, { suffix, language }) : formatNumber(amount, { suffix, language }));
  },
};

/** A watched value or a threshold; money is in rials. */
export const alertValueText = (value: number, unit: AlertUnit, writer: AlertWriter): string =>
  units[unit](value, writer);

/**
 * A name of nothing but blanks counts as missing, and "this item" takes its place in the reader's
 * language.
 */
export const watchedText = (t: Texts, manba: string, name: string): string =>
  t(...alertSourceOf(manba).subject(name.trim() || t('این مورد', 'this item', 'هذا العنصر')));

type Watch = Pick<Hoshdar, 'manba' | 'shart' | 'astane'>;
type Wording = (subject: string, value: string) => TextTriple;

/**
 * Keyed by the shart of the watch. A condition needs an entry here and in happened, or tell falls
 * back to the bare subject for one of them.
 */
const expected: Readonly<Record<string, Wording>> = {
  bishtar: (s, v) => [`${s} به ${v} برسد`, `${s} reaches ${v}`, `يصل ${s} إلى ${v}`],
  kamtar: (s, v) => [`${s} زیر ${v} بیاید`, `${s} drops below ${v}`, `ينخفض ${s} دون ${v}`],
  roshd: (s, v) => [`${s} ${v} بالا برود`, `${s} rises ${v}`, `يرتفع ${s} بنسبة ${v}`],
  oft: (s, v) => [`${s} ${v} پایین بیاید`, `${s} falls ${v}`, `ينخفض ${s} بنسبة ${v}`],
};
const happened: Readonly<Record<string, Wording>> = {
  bishtar: (s, v) => [`${s} به ${v} رسید`, `${s} reached ${v}`, `بلغ ${s} ${v}`],
  kamtar: (s, v) => [`${s} به زیر ${v} آمد`, `${s} dropped below ${v}`, `انخفض ${s} دون ${v}`],
  roshd: (s, v) => [`${s} ${v} بالا رفت`, `${s} rose ${v}`, `ارتفع ${s} بنسبة ${v}`],
  oft: (s, v) => [`${s} ${v} پایین آمد`, `${s} fell ${v}`, `انخفض ${s} بنسبة ${v}`],
};

function tell(wordings: Readonly<Record<string, Wording>>, watch: Watch, name: string, writer: AlertWriter): string {
  const subject = watchedText(writer.t, watch.manba, name);
  const threshold = alertValueText(readAmount(watch.astane), thresholdUnitOf(watch), writer);
  // Object.hasOwn keeps a shart such as "constructor" from finding an inherited member. An unknown
  // condition gives the subject without a threshold.
  return Object.hasOwn(wordings, watch.shart) ? writer.t(...wordings[watch.shart]!(subject, threshold)) : subject;
}

/** "dollar price reaches 60,000 Toman" */
export const awaitedText = (watch: Watch, name: string, writer: AlertWriter): string =>
  tell(expected, watch, name, writer);
/** "dollar price reached 60,000 Toman" */
export const happenedText = (watch: Watch, name: string, writer: AlertWriter): string =>
  tell(happened, watch, name, writer);
