// What the server proposes to tidy the categories: send transactions that strayed to another category, or give those of
// one title a subcategory of their own.
import { textListOf, textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { childCategoriesOf } from './category-tree.ts';

export interface CategorySuggestion {
  readonly kind: 'move' | 'subcategory';
  /** Where the transactions are now. */
  readonly categoryId: string;
  /** What the server calls that category. */
  readonly categoryName: string;
  /** The title that they share. */
  readonly keyword: string;
  /** Where they shall go; empty for a subcategory that is yet to be made. */
  readonly targetCategoryId: string;
  readonly targetCategoryName: string;
  readonly transactionIds: readonly string[];
}

/** Too short or only digits: no name for a category. */
const isWeak = (keyword: string) => keyword.length <= 2 || /^[0-9۰-۹٠-٩\s.,،]+$/.test(keyword);

/** Undefined for what cannot be carried out. */
export function readSuggestion(value: unknown): CategorySuggestion | undefined {
  if (!isDoc(value)) return;
  const suggestion: CategorySuggestion = {
    kind: value.kind === 'move' ? 'move' : 'subcategory',
    categoryId: textOf(value.categoryId),
    categoryName: textOf(value.categoryName),
    keyword: textOf(value.keyword).trim(),
    targetCategoryId: textOf(value.targetCategoryId),
    targetCategoryName: textOf(value.targetCategoryName),
    transactionIds: textListOf(value.txIds),
  };
  const { kind, categoryId, keyword, targetCategoryId, transactionIds } = suggestion;
  const hasPlace = kind === 'move' ? targetCategoryId && keyword : !isWeak(keyword);
  return value.kind && categoryId && hasPlace && transactionIds.length > 0 ? suggestion : undefined;
}

export const readSuggestions = (answer: unknown): readonly CategorySuggestion[] =>
  isDoc(answer) && Array.isArray(answer.suggestions)
    ? answer.suggestions.map(readSuggestion).filter((suggestion) => suggestion !== undefined)
    : [];

/** One title under one category: such suggestions are settled together. */
export const isSameMatter = (a: CategorySuggestion, b: CategorySuggestion) =>
  a.keyword === b.keyword && a.categoryId === b.categoryId;

export const isNameTaken = (categories: readonly TransactionCategory[], parentId: string, name: string) =>
  childCategoriesOf(categories, parentId).some((child) => child.name.trim() === name.trim());
