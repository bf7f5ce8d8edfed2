// What is missing before the worth of everything and its profit are known.
import type { Holding, Portfolio } from '#core/model/assets/holdings.ts';
import { lotWorth } from '#core/model/assets/holdings.ts';
import type { Lot } from '#core/model/assets/positions.ts';
import type { TextTriple } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';

/** Today's price of the type, or what was paid for the purchase. */
export type Gap = 'price' | 'purchase';

/** What is missing, and the step that brings it. */
export const gapTexts: Readonly<Record<Gap, { readonly missing: TextTriple; readonly step: TextTriple }>> = {
  price: {
    missing: ['ارزش روز ثبت نشده', 'No current value', 'لم تُسجَّل القيمة الحالية'],
    step: ['ثبت ارزش روز', 'Add current value', 'تسجيل القيمة الحالية'],
  },
  purchase: {
    missing: ['مبلغ خرید ثبت نشده', 'No purchase amount', 'لم يُسجَّل مبلغ الشراء'],
    step: ['ثبت مبلغ خرید', 'Add purchase amount', 'تسجيل مبلغ الشراء'],
  },
};

export function gapsOf({ purchase }: Lot, { type }: Holding): readonly Gap[] {
  const gaps: Gap[] = type.currentPrice === null ? ['price'] : [];
  return readAmount(purchase.mablaghKharid) === 0 ? [...gaps, 'purchase'] : gaps;
}

export interface IncompleteLot {
  readonly lot: Lot;
  readonly holding: Holding;
  readonly gaps: readonly Gap[];
  readonly value: number;
}

export interface Completeness {
  /** The share of the whole value that rests on complete figures, from 0 to 1. */
  readonly coverage: number;
  /** The most valuable first. */
  readonly incomplete: readonly IncompleteLot[];
  /** Types in whose currency nobody knows a rate. */
  readonly withoutRate: number;
}

export function completenessOf({ holdings, value }: Portfolio): Completeness {
  const lots = holdings.flatMap((holding) =>
    holding.lots.map((lot) => ({
      lot,
      holding,
      gaps: gapsOf(lot, holding),
      value: lotWorth(lot, holding).value,
    })),
  );
  const incomplete = lots.filter(({ gaps }) => gaps.length > 0).sort((a, b) => b.value - a.value);
  const unsure = incomplete.reduce((sum, lot) => sum + lot.value, 0);
  return {
    coverage: value > 0 ? 1 - unsure / value : lots.length > 0 ? 1 - incomplete.length / lots.length : 1,
    incomplete,
    withoutRate: holdings.filter(({ unknown }) => unknown === 'rate').length,
  };
}
