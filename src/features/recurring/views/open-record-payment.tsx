// Opens the sheet that records one payment; its code is fetched then.
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

export async function recordRecurringPayment(rule: RecurringTransaction) {
  const { RecordPaymentSheet } = await import('./record-payment-sheet.tsx');
  return showAppSheet<void>(() => <RecordPaymentSheet rule={rule} />);
}
