// What came and went in a stretch of time, as the app judges it. Every sum is in rials.
import { everydayIn, incomeIn, type Movement, spentIn } from './meaning.ts';

export interface CategorySpending {
  readonly categoryId: string | null;
  readonly amount: number;
  /** Of all everyday spending, 0 to 1. */
  readonly share: number;
}

export interface MoneyFlow {
  readonly income: number;
  /** Life and dues. */
  readonly spent: number;
  readonly everyday: number;
  /** Everyday spending, the largest first. */
  readonly categories: readonly CategorySpending[];
}

export function flowOf(movements: readonly Movement[]): MoneyFlow {
  const everyday = everydayIn(movements);
  const sums = new Map<string | null, number>();
  for (const { meaning, categoryId, rials } of movements) {
    if (meaning === 'consumption') sums.set(categoryId, (sums.get(categoryId) ?? 0) - rials);
  }
  return {
    income: incomeIn(movements),
    spent: spentIn(movements),
    everyday,
    categories: [...sums]
      .filter(([, amount]) => amount > 0)
      .sort(([, a], [, b]) => b - a)
      .map(([categoryId, amount]) => ({ categoryId, amount, share: everyday > 0 ? amount / everyday : 0 })),
  };
}
