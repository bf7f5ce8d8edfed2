// The forms of debts and of their payments, from anywhere; their code is fetched then.
import type { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/** For a new debt without one. */
export async function openDebtForm(debt?: Talab): Promise<void> {
  const { DebtFormSheet } = await import('./debt-form-sheet.tsx');
  return showAppSheet<void>(() => <DebtFormSheet debt={debt} />);
}

/** For a new payment without one. */
export async function openDebtPayment(debt: Talab, payment?: TalabPardakht): Promise<void> {
  const { PaymentSheet } = await import('./payment-sheet.tsx');
  return showAppSheet<void>(() => <PaymentSheet debt={debt} payment={payment} />);
}
