// A category as a person reads it: below its parent.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { CategoriesById } from './filter.ts';

export function categoryPathLabel(category: TransactionCategory, categoriesById: CategoriesById): string {
  const parent = categoriesById.get(category.parentId ?? '');
  return parent ? `${parent.name} › ${category.name}` : category.name;
}
