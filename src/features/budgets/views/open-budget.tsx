// The ways to a budget from anywhere: its form and its sheet. Their code is fetched then.
import type { YearMonth } from '#core/model/jalali.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { BudgetFormOptions } from './budget-form-sheet.tsx';

export async function openBudgetForm(options: BudgetFormOptions): Promise<void> {
  const { BudgetFormSheet } = await import('./budget-form-sheet.tsx');
  return showAppSheet<void>(() => <BudgetFormSheet {...options} />);
}

/** Shows what was spent under a budget in that month. */
export async function openBudget(id: string, month: YearMonth): Promise<void> {
  const { BudgetSheet } = await import('./budget-sheet.tsx');
  return showAppSheet<void>(() => <BudgetSheet id={id} month={month} />);
}
