// Several purchases of one asset as a single one. Their days are lost then, so nothing may have been sold between them:
// what it had cost would no longer be known.
import { dayNumber } from '#core/model/day-number.ts';
import { amountText, readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { sum } from '../sum.ts';
import { costInRials, type InRials } from './positions.ts';

const currencyOf = ({ kharidCurrencyId }: DaraeiKarbari) => kharidCurrencyId || rialCurrencyId;

/** In the common currency; else in rials, as far as each was worth some on its day. */
function costOf(purchases: readonly DaraeiKarbari[], inRials: InRials) {
  const rials = purchases.map((purchase) => costInRials(purchase, inRials));
  const currencyId = currencyOf(purchases[0]!);
  const isCommon = purchases.every((purchase) => currencyOf(purchase) === currencyId);
  const isKnown = !rials.includes(null);
  const whole = isKnown ? sum(rials as number[]) : null;
  if (isCommon)
    return { amount: sum(purchases.map(({ mablaghKharid }) => readAmount(mablaghKharid))), currencyId, whole };
  return isKnown ? { amount: whole!, currencyId: rialCurrencyId, whole } : undefined;
}

const dayOf = ({ tarikhKharid }: DaraeiKarbari) => (tarikhKharid ? dayNumber(tarikhKharid) : Number.NEGATIVE_INFINITY);

/** On the day of the last purchase, too: a sale takes first what was there before that day. */
export function isSoldBetween(purchases: readonly DaraeiKarbari[], sales: readonly DaraeiForoush[]): boolean {
  const days = purchases.map(dayOf);
  const [first, last] = [Math.min(...days), Math.max(...days)];
  return sales.some(({ tarikhForoush }) => {
    const day = tarikhForoush ? dayNumber(tarikhForoush) : Number.POSITIVE_INFINITY;
    return day < last || (day === last && first < last);
  });
}

/**
 * The first one stays, with what all of them are together. Nothing when they cannot be one.
 * @param purchases of one type, two at least
 * @param sales of the same type
 */
export function mergedPurchase(
  purchases: readonly DaraeiKarbari[],
  sales: readonly DaraeiForoush[],
  inRials: InRials,
): DaraeiKarbari | undefined {
  const isComplete = purchases.every(
    ({ mablaghKharid, meghdar }) => readAmount(mablaghKharid) > 0 && readAmount(meghdar) > 0,
  );
  const cost = isComplete && !isSoldBetween(purchases, sales) ? costOf(purchases, inRials) : undefined;
  if (!cost) return;
  const notes = new Set(purchases.flatMap(({ description }) => description?.trim() || []));
  return {
    ...purchases[0]!,
    meghdar: amountText(sum(purchases.map(({ meghdar }) => readAmount(meghdar)))),
    mablaghKharid: amountText(cost.amount),
    kharidCurrencyId: cost.currencyId,
    arzeshRooz: cost.whole === null ? null : amountText(cost.whole),
    edghamShode: purchases.flatMap(({ id, edghamShode }, place) => [...(place === 0 ? [] : [id]), ...edghamShode]),
    tarikhKharid: purchases.flatMap(({ tarikhKharid }) => tarikhKharid ?? []).sort()[0] ?? null,
    description: notes.size > 0 ? [...notes].join('\n') : null,
  };
}

/** The oldest first; those without a day were there before. */
export const oldestFirst = (a: DaraeiKarbari, b: DaraeiKarbari) => {
  const [dateA, dateB] = [a.tarikhKharid ?? '', b.tarikhKharid ?? ''];
  return dateA === dateB ? (a.id < b.id ? -1 : 1) : dateA < dateB ? -1 : 1;
};
