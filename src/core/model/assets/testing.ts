// Purchases, sales and types for tests.
import type { Doc } from '../record.ts';
import { AssetType } from '../records/asset-type.ts';
import { DaraeiForoush, DaraeiKarbari } from '../records/daraei.ts';
import type { InRials } from './positions.ts';

const dayOf = (day: number | null) => (day === null ? null : new Date(2025, 0, day).toISOString());

/** So many for so much on that day of January 2025; null on no day that anybody knows. */
export const bought = (quantity: string, amount: number | null, day: number | null, more: Doc = {}): DaraeiKarbari =>
  DaraeiKarbari.read({
    id: `bought ${quantity} on ${day}`,
    daraeiTypeId: 'gold',
    meghdar: quantity,
    mablaghKharid: amount === null ? null : String(amount),
    tarikhKharid: dayOf(day),
    ...more,
  });

export const sold = (quantity: string, amount: number | null, day: number | null, more: Doc = {}): DaraeiForoush =>
  DaraeiForoush.read({
    id: `sold ${quantity} on ${day}`,
    daraeiTypeId: 'gold',
    meghdar: quantity,
    mablaghForoush: amount === null ? null : String(amount),
    tarikhForoush: dayOf(day),
    ...more,
  });

export const pricedAt = (currentPrice: number | null, more: Doc = {}): AssetType =>
  AssetType.read({ id: 'gold', currentPrice, ...more });

/** A dollar is 600,000 rials; nobody knows a rate for shells. */
export const inRials: InRials = (amount, currencyId) =>
  currencyId === 'shell' ? null : currencyId === 'dollar' ? amount * 600_000 : amount;
