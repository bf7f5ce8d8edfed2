// The forms of debts and of their payments, from anywhere; their code is fetched then.
import type { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { DebtForm } from '../logic/debt-form.ts';
import type { PaymentForm } from '../logic/payments.ts';

/**
 * For a new debt without one.
 * @param told what is already known of a new one
 * @param who what the other one was called
 */
export async function openDebtForm(debt?: Talab, told?: Partial<DebtForm>, who?: string): Promise<void> {
  const { DebtFormSheet } = await import('./debt-form-sheet.tsx');
  return showAppSheet<void>(() => <DebtFormSheet debt={debt} told={told} who={who} />);
}

/**
 * For a new payment without one.
 * @param told what is already known of a new one
 */
export async function openDebtPayment(
  debt: Talab,
  payment?: TalabPardakht,
  told?: Partial<PaymentForm>,
): Promise<void> {
  const { PaymentSheet } = await import('./payment-sheet.tsx');
  return showAppSheet<void>(() => <PaymentSheet debt={debt} payment={payment} told={told} />);
}
