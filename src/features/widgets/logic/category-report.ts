// What the months of a year were spent on and where their money came from, as a widget shows it by itself.
import type { ReportMetric } from '#core/model/enums.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import type { CategoriesById } from '#features/categories/index.ts';
import type { SpendingBreakdown } from '#features/transactions/index.ts';

export interface ReportSlice {
  readonly name: string;
  readonly color: string;
  readonly icon: string | null;
  /** In rials. */
  readonly total: number;
  /** Of the month, from 0 to 1. */
  readonly share: number;
  readonly count: number;
}

export interface ReportSide {
  readonly total: number;
  readonly count: number;
  /** The largest first. */
  readonly slices: readonly ReportSlice[];
}

export interface ReportMonth extends YearMonth, Readonly<Record<ReportMetric, ReportSide>> {
  readonly label: string;
}

const mostSlices = 30;
const plainColor = '#7C8791';

/** @param otherName for what has no category, or one that is gone */
export function sideOf(
  { total, groups }: SpendingBreakdown,
  categories: CategoriesById,
  otherName: string,
): ReportSide {
  return {
    total,
    count: groups.reduce((sum, { count }) => sum + count, 0),
    slices: groups.slice(0, mostSlices).map(({ key, amount, share, count }) => {
      const category = categories.get(key ?? '');
      return {
        name: category?.name ?? otherName,
        color: category?.iconColor || plainColor,
        icon: category?.icon ?? null,
        total: amount,
        share,
        count,
      };
    }),
  };
}
