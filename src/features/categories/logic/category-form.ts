// The form by which a person sets up a category, and the records that come of it.
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { childCategoriesOf, topLevelCategoriesOfType } from './category-tree.ts';

export type NeedChoice = 'need' | 'want' | 'unknown';

export interface CategoryForm {
  readonly name: string;
  readonly icon: string;
  readonly color: string;
  readonly type: string;
  readonly parentId: string | null;
  readonly need: NeedChoice;
}

/** What the form was opened for; it stays while the form changes. */
export interface CategoryEditing {
  readonly category: TransactionCategory;
  readonly isNew: boolean;
  /** All of the household's, as they are when the form opens. */
  readonly categories: readonly TransactionCategory[];
}

export const newCategory = (id: string): TransactionCategory => TransactionCategory.read({ id, icon: '0' });

export interface NewCategoryStart {
  readonly name?: string;
  readonly type?: string;
  readonly parentId?: string;
}

export function startCategoryForm(
  { category, isNew, categories }: CategoryEditing,
  { name, type, parentId }: NewCategoryStart = {},
): CategoryForm {
  const parent = categories.find(({ id }) => id === (category.parentId ?? parentId));
  return {
    name: isNew ? (name ?? '') : category.name,
    icon: category.icon,
    color: category.iconColor,
    type: isNew ? (parent?.type ?? type ?? category.type) : category.type,
    parentId: parent?.id ?? null,
    need: !category.isNeedSetAt ? 'unknown' : category.isNeed ? 'need' : 'want',
  };
}

export const possibleParents = ({ type }: CategoryForm, { category, categories }: CategoryEditing) =>
  topLevelCategoriesOfType(categories, type).filter(({ id }) => id !== category.id);

export const subcategoriesOf = ({ category, categories }: CategoryEditing) =>
  childCategoriesOf(categories, category.id);

/** Behind all that stand there now. */
export const lastPlaceAmong = (siblings: readonly TransactionCategory[]): number =>
  Math.max(siblings.length, ...siblings.map(({ sortOrder }) => sortOrder + 1));

/** The category, and those that change along with it: subcategories are always of their parent's type. */
export function categoriesOfForm(form: CategoryForm, editing: CategoryEditing, now: Date): TransactionCategory[] {
  const { category, isNew, categories } = editing;
  const { type, parentId, need } = form;
  const isNeed = need === 'need';
  const isAnswered = need !== 'unknown' && (!category.isNeedSetAt || category.isNeed !== isNeed);
  const siblings = parentId ? childCategoriesOf(categories, parentId) : topLevelCategoriesOfType(categories, type);
  const saved: TransactionCategory = {
    ...category,
    name: form.name.trim(),
    icon: form.icon,
    iconColor: form.color,
    type,
    parentId,
    isNeed,
    isNeedSetAt: isAnswered ? now.toISOString() : category.isNeedSetAt,
    sortOrder: isNew ? lastPlaceAmong(siblings) : category.sortOrder,
  };
  const followers = subcategoriesOf(editing).filter((child) => child.type !== type);
  return [saved, ...followers.map((child) => ({ ...child, type }))];
}
