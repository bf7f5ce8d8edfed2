// Categories as a person sees them: parents in their order, each with its children.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

export type CategoriesById = ReadonlyMap<string, TransactionCategory>;
type Categories = readonly TransactionCategory[];

const compareTexts = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);

const sortCategories = (categories: Categories): Categories =>
  categories.toSorted((a, b) => a.sortOrder - b.sortOrder || compareTexts(a.name, b.name));

export const topLevelCategoriesOfType = (categories: Categories, type: string): Categories =>
  sortCategories(categories.filter((category) => category.type === type && !category.parentId));

export const childCategoriesOf = (categories: Categories, parentId: string): Categories =>
  sortCategories(categories.filter((category) => category.parentId === parentId));

export interface CategoryGroup {
  readonly parent: TransactionCategory;
  readonly children: Categories;
}

/** A category that finds no place below a parent stands for itself, or nobody would find it again. */
export function categoryGroups(categories: Categories): readonly CategoryGroup[] {
  const byId = new Map(categories.map((category) => [category.id, category]));
  const parentOf = ({ parentId }: TransactionCategory) => byId.get(parentId ?? '');
  const placeOf = (category: TransactionCategory) => {
    const parent = parentOf(category);
    return parent && !parentOf(parent) ? parent.id : undefined;
  };
  const children = Map.groupBy(categories, placeOf);
  return sortCategories(children.get(undefined) ?? []).map((parent) => ({
    parent,
    children: sortCategories(children.get(parent.id) ?? []),
  }));
}

/** A parent that is called so brings all its children. */
export function searchGroups(groups: readonly CategoryGroup[], query: string): readonly CategoryGroup[] {
  const wanted = normalizeForSearch(query);
  const isFound = ({ name }: TransactionCategory) => normalizeForSearch(name).includes(wanted);
  return groups
    .map(({ parent, children }) => ({ parent, children: isFound(parent) ? children : children.filter(isFound) }))
    .filter(({ parent, children }) => isFound(parent) || children.length > 0);
}

/** Each parent followed by its children. */
export const categoryTreeOrder = (categories: Categories): Categories =>
  categoryGroups(categories).flatMap(({ parent, children }) => [parent, ...children]);

/** "خوراک › نان": the category below its parent. */
export function categoryPathLabel(category: TransactionCategory, categoriesById: CategoriesById): string {
  const parent = categoriesById.get(category.parentId ?? '');
  return parent ? `${parent.name} › ${category.name}` : category.name;
}
