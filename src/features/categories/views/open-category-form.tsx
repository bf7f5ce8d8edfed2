// Opens the form from anywhere. Its code is fetched then, so that whoever offers the way to it stays light.
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { CategoryFormOptions } from './category-form-sheet.tsx';

/** Completes with the category as it was saved, or with nothing. */
export async function openCategoryForm(options: CategoryFormOptions = {}): Promise<TransactionCategory | undefined> {
  const { CategoryFormSheet } = await import('./category-form-sheet.tsx');
  return showAppSheet<TransactionCategory>(() => <CategoryFormSheet {...options} />);
}
