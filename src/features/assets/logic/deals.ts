// Everything that was bought and sold, the newest first.
import { decimalsOf } from '#core/model/assets/quantity.ts';
import { readAmount } from '#core/model/money.ts';
import { type AssetType, typeOfCopy } from '#core/model/records/asset-type.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';

interface DealFigures {
  readonly id: string;
  /** Null for what nobody remembers; it stays on top, where somebody may know it after all. */
  readonly date: string | null;
  /** As it was then; the present one is better where it is known. */
  readonly type: AssetType;
  readonly quantity: number;
  readonly decimals: number;
  /** Null when nobody wrote it down. */
  readonly amount: string | null;
  readonly currencyId: string | null;
}

export type Deal = DealFigures & ({ readonly purchase: DaraeiKarbari } | { readonly sale: DaraeiForoush });

const figuresOf = (
  { id, daraeiTypeId, daraeiType, meghdar }: DaraeiKarbari | DaraeiForoush,
  amount: string | null,
) => ({
  id,
  type: typeOfCopy(daraeiTypeId, daraeiType),
  quantity: readAmount(meghdar),
  decimals: decimalsOf(meghdar),
  amount: readAmount(amount) > 0 ? amount : null,
});

const newestFirst = (a: Deal, b: Deal) => {
  if (a.date === b.date) return a.id < b.id ? -1 : 1;
  return a.date === null || (b.date !== null && a.date > b.date) ? -1 : 1;
};

export const dealsOf = (purchases: readonly DaraeiKarbari[], sales: readonly DaraeiForoush[]): Deal[] =>
  [
    ...purchases.map((purchase) => ({
      ...figuresOf(purchase, purchase.mablaghKharid),
      date: purchase.tarikhKharid,
      currencyId: purchase.kharidCurrencyId,
      purchase,
    })),
    ...sales.map((sale) => ({
      ...figuresOf(sale, sale.mablaghForoush),
      date: sale.tarikhForoush,
      currencyId: sale.foroushCurrencyId,
      sale,
    })),
  ].sort(newestFirst);
