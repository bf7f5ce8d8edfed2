// Words and colours in which every screen speaks of budgets.
import type { BudgetTone } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';

export const budgetsTitle = (t: Texts): string => t('بودجه‌ها', 'Budgets', 'الميزانيات');

/** A category that is not there any more has no name. */
export const categoryName = (t: Texts, category: TransactionCategory | undefined): string =>
  category?.name || t('دسته', 'Category', 'فئة');

export const toneColors = { healthy: 'success', warning: 'warning', exceeded: 'danger' } as const satisfies Readonly<
  Record<BudgetTone, string>
>;

export const shareText = (share: number, language: AppLanguage): string => formatPercent(share * 100, language);

/** @param spent and cap as finished texts */
export const spentOfText = (t: Texts, spent: string, cap: string): string =>
  t(`${spent} از ${cap} خرج شده`, `Spent ${spent} of ${cap}`, `أُنفق ${spent} من ${cap}`);

export const savedText = (t: Texts): string => t('بودجه ذخیره شد', 'Budget saved', 'تم حفظ الميزانية');
