// Into what the money went that left the accounts.
import type { NatureBucket } from '../enums.ts';
import type { Meaning, Movement } from './meaning.ts';

const buckets: Partial<Record<Meaning, NatureBucket>> = {
  consumption: 'consumption',
  assetMove: 'assetMove',
  debtMove: 'debtStream',
  dueStream: 'debtStream',
  passThrough: 'passThrough',
  // A new wardrobe is bought once, but it is bought.
  spike: 'consumption',
};

export type MoneyMix = Readonly<Record<NatureBucket, number>>;

/**
 * In rials. What came back of anything does not lower it.
 * @param paidEarlier installments that were paid before their loan was entered: they left the accounts, too
 */
export function moneyMixOf(movements: readonly Movement[], paidEarlier: number): MoneyMix {
  const mix = { consumption: 0, assetMove: 0, debtStream: paidEarlier, passThrough: 0 };
  for (const { meaning, rials, isRent } of movements) {
    const held = buckets[meaning];
    // Also the rent that was only written down, and is a due of nothing.
    const bucket = held === 'consumption' && isRent ? 'debtStream' : held;
    if (bucket && rials < 0) mix[bucket] -= rials;
  }
  return mix;
}
