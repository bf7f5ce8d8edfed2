// Categories as a person sees them: parents in their order, each with its children.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';

export type CategoriesById = ReadonlyMap<string, TransactionCategory>;

const inOrder = (a: TransactionCategory, b: TransactionCategory) =>
  a.sortOrder - b.sortOrder || a.name.localeCompare(b.name, 'fa');

export const childCategoriesOf = (categories: readonly TransactionCategory[], parentId: string) =>
  categories.filter((category) => category.parentId === parentId).sort(inOrder);

export interface CategoryGroup {
  readonly parent: TransactionCategory;
  readonly children: readonly TransactionCategory[];
}

/** A category whose parent is not there stands for itself, or nobody would find it again. */
export function categoryGroups(categories: readonly TransactionCategory[]): readonly CategoryGroup[] {
  const ids = new Set(categories.map(({ id }) => id));
  return categories
    .filter(({ parentId }) => !parentId || !ids.has(parentId))
    .sort(inOrder)
    .map((parent) => ({ parent, children: childCategoriesOf(categories, parent.id) }));
}

/** Each parent followed by its children. */
export const categoryTreeOrder = (categories: readonly TransactionCategory[]): readonly TransactionCategory[] =>
  categoryGroups(categories).flatMap(({ parent, children }) => [parent, ...children]);

/** "خوراک › نان": the category below its parent. */
export function categoryPathLabel(category: TransactionCategory, categoriesById: CategoriesById): string {
  const parent = categoriesById.get(category.parentId ?? '');
  return parent ? `${parent.name} › ${category.name}` : category.name;
}
