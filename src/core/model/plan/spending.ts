// What needs and wants cost a household, by main category. Every sum is in rials.
import type { Movement } from '../advice/meaning.ts';
import { medianOf } from '../median.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';

export type CategoriesById = ReadonlyMap<string, TransactionCategory>;

/** The category at the top of this one's branch. */
export function mainCategoryOf(categoryId: string | null, categories: CategoriesById): TransactionCategory | undefined {
  const category = categories.get(categoryId ?? '');
  return categories.get(category?.parentId ?? '') ?? category;
}

/** What was said of the category itself, else of the one above it; undefined where nobody judged. */
export function isNeed(categoryId: string | null, categories: CategoriesById): boolean | undefined {
  const branch = [categories.get(categoryId ?? ''), mainCategoryOf(categoryId, categories)];
  return branch.find((category) => category?.isNeed || category?.isNeedSetAt)?.isNeed;
}

export interface CategorySum {
  /** A main category. */
  readonly category: TransactionCategory;
  /** Needs and wants below one category are two sums. */
  readonly isNeed: boolean;
  readonly rials: number;
}

const keyOf = ({ category, isNeed }: CategorySum) => `${isNeed} ${category.id}`;

/** Of everyday spending; leaves out what nobody judged. */
export function sumsOf(movements: readonly Movement[], categories: CategoriesById): readonly CategorySum[] {
  const sums = new Map<string, CategorySum>();
  for (const { meaning, categoryId, rials } of movements) {
    if (meaning !== 'consumption') continue;
    const [need, category] = [isNeed(categoryId, categories), mainCategoryOf(categoryId, categories)];
    if (need === undefined || !category) continue;
    const sum: CategorySum = { category, isNeed: need, rials: -rials };
    const key = keyOf(sum);
    sums.set(key, { ...sum, rials: sum.rials + (sums.get(key)?.rials ?? 0) });
  }
  return [...sums.values()];
}

/** The middle one of these months; the dearest first, without what a usual month goes without. */
export function usualSums(months: readonly (readonly CategorySum[])[]): readonly CategorySum[] {
  const byKey = Map.groupBy(months.flat(), keyOf);
  return [...byKey.values()]
    .map((sums) => {
      const missing = months.slice(sums.length).map(() => 0);
      return { ...sums[0]!, rials: medianOf([...sums.map(({ rials }) => rials), ...missing]) };
    })
    .filter(({ rials }) => rials > 0)
    .sort((a, b) => b.rials - a.rials);
}
