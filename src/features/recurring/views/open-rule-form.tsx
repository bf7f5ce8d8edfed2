// Opens the form of recurring payments from anywhere; its code is fetched then.
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { RuleFormOptions } from './rule-form-sheet.tsx';

/** Completes with what was saved, or with nothing. */
export async function openRecurringForm(options: RuleFormOptions = {}): Promise<RecurringTransaction | undefined> {
  const { RuleFormSheet } = await import('./rule-form-sheet.tsx');
  return showAppSheet<RecurringTransaction>(() => <RuleFormSheet {...options} />);
}
