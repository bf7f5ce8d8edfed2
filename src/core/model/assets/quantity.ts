// How much of an asset there is. Quantities are no money: they have a unit and decimals of their own.
import { formatNumber, toLatinDigits } from '../format.ts';
import { memberOf } from '../json.ts';
import { type AppLanguage, type TextTriple, textsIn } from '../language.ts';

const units: Readonly<Record<string, TextTriple>> = {
  gram: ['گرم', 'Gram', 'غرام'],
  ounce: ['اونس', 'Ounce', 'أونصة'],
  piece: ['عدد', 'Piece', 'قطعة'],
  coin: ['واحد', 'Coin', 'وحدة'],
  unit: ['واحد', 'Unit', 'وحدة'],
  point: ['واحد', 'Point', 'نقطة'],
  share: ['سهم', 'Share', 'سهم'],
  barrel: ['بشکه', 'Barrel', 'برميل'],
  mithgal: ['مثقال', 'Mithqal', 'مثقال'],
};

/** A unit that a person named keeps its name. */
export const unitLabel = (unit: string, language: AppLanguage): string =>
  textsIn[language](...(memberOf(units, unit.trim().toLowerCase()) ?? [unit.trim(), unit.trim(), unit.trim()]));

/** Nobody counts finer. */
export const mostDecimals = 8;
/** Less than this is what binary fractions leave over. */
export const dust = 1e-9;

/** The decimals with which the quantity was written. */
export function decimalsOf(quantity: string): number {
  const [, fraction = ''] = quantity.split('.');
  return Math.min(fraction.replace(/0+$/, '').length, mostDecimals);
}

/** A sale takes a part of each purchase: half a coin is then left of one, though nobody buys halves. */
const decimalsOfParts = 2;

/** The decimals that what is left of a purchase needs, where the whole is written with `decimals`. */
export const decimalsOfPart = (quantity: number, decimals: number): number =>
  Math.max(decimals, decimalsOf(quantity.toFixed(Math.min(decimals + decimalsOfParts, mostDecimals))));

/** "۲٫۵ گرم", "2 coins" */
export function quantityText(
  quantity: number,
  { unit, decimals }: { readonly unit: string; readonly decimals: number },
  language: AppLanguage,
): string {
  const known = memberOf(units, unit.trim().toLowerCase());
  if (!known) return formatNumber(quantity, { decimals, suffix: unit.trim(), language });
  const number = toLatinDigits(formatNumber(quantity, { decimals }));
  const [persian, english, arabic] = known;
  const counted = `${english.toLowerCase()}${quantity === 1 ? '' : 's'}`;
  return textsIn[language](`${number} ${persian}`, `${number} ${counted}`, `${number} ${arabic}`);
}
