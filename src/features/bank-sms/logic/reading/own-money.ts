// An account may be kept in dollars, and its bank writes of dollars then. All rules of reading know "rial" for the money of
// the account, and "dollar" for money that is only spoken of: for such a message the two change places.
import { memberOf } from '#core/model/json.ts';
import { homeUnits } from './labels.ts';

/** By the name of the currency's record. */
const units: Readonly<Record<string, string>> = {
  'دلار آمریکا': String.raw`دلار(?:\s*[آا]مریکا)?|\busd\b|\$`,
  یورو: String.raw`یورو|\beur(?:os?)?\b|€`,
  'درهم امارات': String.raw`درهم(?:\s*امارات)?|\baed\b`,
  'لیر ترکیه': String.raw`لیر(?:\s*ترکیه)?|\btry\b|₺`,
  پوند: String.raw`پوند|\bgbp\b|£`,
};
const anyUnit = Object.values(units).join('|');

const beside = (unit: string) => new RegExp(String.raw`\d ?(?:${unit})|(?:${unit}) ?:? ?\d`, 'i');
const besideForeign = beside(anyUnit);
const besideHome = beside(homeUnits);

const foreignWord = new RegExp(anyUnit, 'i');
export const namesForeignMoney = (text: string): boolean => foreignWord.test(text);

/** Amounts in front of which another money stands: "USD 25.50". */
export const foreignAmounts = new RegExp(
  String.raw`(?<=(?:\b(?:usd|eur|aed|try|gbp)|[$€₺£]) ?)\d[\d,.]*|\d[\d,.]*(?= ?(?:${anyUnit}))`,
  'gi',
);

/**
 * The text as if it spoke of rials; undefined when it does speak of them.
 * @param currency the name of the currency; empty for any but rials and tomans
 */
export function asIfInRials(text: string, currency: string): string | undefined {
  const own = memberOf(units, currency) ?? (currency ? currency.split(/\s/)[0]!.replace(/[^\p{L}]/gu, '.') : anyUnit);
  if (!beside(own).test(text) && (besideHome.test(text) || besideForeign.test(text))) return;
  return text.replace(new RegExp(`(${own})|${homeUnits}`, 'gi'), (_, isOwn?: string) => (isOwn ? 'ریال' : 'دلار'));
}
