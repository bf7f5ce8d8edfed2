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
/** What both amounts end with is said once: "1.6 of 1.5 M Toman". */
function withoutSharedUnit(amount: string, next: string): string {
  const [words, nextWords] = [amount.split(' '), next.split(' ')];
  while (words.length > 1 && words.at(-1) === nextWords.pop()) words.pop();
  return words.join(' ');
}

export function spentOfText(t: Texts, spentAmount: string, cap: string): string {
  const spent = withoutSharedUnit(spentAmount, cap);
  return t(`${spent} از ${cap} خرج شده`, `Spent ${spent} of ${cap}`, `أُنفق ${spent} من ${cap}`);
}

export const daysLeftText = (t: Texts, left: number): string =>
  t(`${left} روز مانده`, left === 1 ? '1 day left' : `${left} days left`, `بقي ${left} أيام`);

export const savedText = (t: Texts): string => t('بودجه ذخیره شد', 'Budget saved', 'تم حفظ الميزانية');
