// The payments that settle a debt.
import { amountText, amountWithoutRates } from '#core/model/money.ts';
import { type Talab, TalabPardakht } from '#core/model/records/talab.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

export interface PaymentForm {
  readonly amountText: string;
  readonly date: Date;
  readonly accountId: string | null;
  readonly categoryId: string | null;
  readonly notes: string;
  /** The two are for new payments only. */
  readonly withTransaction: boolean;
  readonly nextDueDate: Date | null;
  /** What the bank told of was something else. */
}

/** A transaction without an account would change no balance. */
export const isMoneyFromNowhere = ({
  withTransaction,
  accountId,
}: Pick<PaymentForm, 'withTransaction' | 'accountId'>) => withTransaction && !accountId;

/**
 * @param payment the one to edit; a new one pays all that is left
 * @param usualAccountId for a debt that names no account
 */
export const paymentFormOf = (
  debt: Talab,
  remaining: number,
  today: Date,
  payment: TalabPardakht | undefined,
  usualAccountId: string | null = null,
): PaymentForm => ({
  amountText: payment?.mablagh ?? (remaining > 0 ? amountText(remaining) : ''),
  date: payment ? new Date(payment.tarikh) : today,
  accountId: payment ? payment.hesabBankiId : (debt.hesabBankiId ?? usualAccountId),
  categoryId: payment?.categoryId ?? debt.categoryId,
  notes: payment?.tozihat ?? '',
  withTransaction: !payment && debt.sabtTarakonesh,
  nextDueDate: null,
});

export const paymentOfForm = (form: PaymentForm, held: TalabPardakht): TalabPardakht => ({
  ...held,
  mablagh: form.amountText,
  tarikh: form.date.toISOString(),
  tozihat: form.notes.trim() || null,
  hesabBankiId: form.accountId,
  categoryId: form.categoryId,
});

export const emptyPayment = (id: string, { id: talabId }: Talab, tarikh: Date): TalabPardakht =>
  TalabPardakht.read({ id, talabId, tarikh: tarikh.toISOString() });

/** What a recorded transaction pays of the debt, in the debt's currency: never more than what is left. */
export function amountPaidBy({ mablagh, currencyId }: Transaction, debt: Talab, remaining: number): number {
  return Math.min(amountWithoutRates(mablagh, currencyId, debt.currencyId) ?? remaining, remaining);
}
