// A sale of what was never bought would eat the next purchase: it goes with the purchase of which it sold.
import { dust } from '#core/model/assets/quantity.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { readAmount } from '#core/model/money.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';

const dayOfSale = ({ tarikhForoush }: DaraeiForoush) =>
  tarikhForoush ? dayNumber(tarikhForoush) : Number.POSITIVE_INFINITY;

/** The sales on whose day there was as much to sell. */
function covered(purchases: readonly DaraeiKarbari[], sales: readonly DaraeiForoush[]): ReadonlySet<string> {
  const ids = new Set<string>();
  let sold = 0;
  for (const sale of sales.toSorted((a, b) => dayOfSale(a) - dayOfSale(b))) {
    const bought = purchases
      .filter(({ tarikhKharid }) => !tarikhKharid || dayNumber(tarikhKharid) <= dayOfSale(sale))
      .reduce((sum, { meghdar }) => sum + readAmount(meghdar), 0);
    const quantity = readAmount(sale.meghdar);
    if (bought - sold < quantity - dust) continue;
    ids.add(sale.id);
    sold += quantity;
  }
  return ids;
}

/**
 * The ids of the sales that a purchase takes along when it is deleted; the last of its type takes all.
 * @param purchases all of the type
 * @param sales all of the type
 */
export function salesWith(
  purchase: DaraeiKarbari,
  purchases: readonly DaraeiKarbari[],
  sales: readonly DaraeiForoush[],
): readonly string[] {
  const others = purchases.filter(({ id }) => id !== purchase.id);
  if (others.length === 0) return sales.map(({ id }) => id);
  const [before, after] = [covered(purchases, sales), covered(others, sales)];
  return sales.map(({ id }) => id).filter((id) => before.has(id) && !after.has(id));
}
