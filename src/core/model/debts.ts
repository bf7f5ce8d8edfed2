// Debts between the household and other people: how much of one is paid, and whether it is late.
import { dayNumber } from './day-number.ts';
import type { When } from './jalali.ts';
import { amountText, amountWithoutRates, readAmount } from './money.ts';
import type { Talab, TalabPardakht } from './records/talab.ts';
import type { Transaction } from './records/transaction.ts';

/** The household owes it; any other is owed to the household. */
export const isDebtOwed = ({ no }: Pick<Talab, 'no'>): boolean => no === 'bedehi';

/** In the debt's own currency. */
export interface RepaymentProgress {
  readonly paid: number;
  readonly remaining: number;
  readonly settled: boolean;
}

/** What binary fractions leave over. */
const dust = 0.0001;

export function repaymentProgress(
  { mablagh }: Pick<Talab, 'mablagh'>,
  payments: readonly Pick<TalabPardakht, 'mablagh'>[],
): RepaymentProgress {
  const paid = payments.reduce((sum, payment) => sum + readAmount(payment.mablagh), 0);
  const left = readAmount(mablagh) - paid;
  const settled = left <= dust;
  return { paid, remaining: settled ? 0 : left, settled };
}

export const coversRemaining = (amount: number, { remaining }: RepaymentProgress): boolean =>
  remaining - amount <= dust;

export const exceedsRemaining = (amount: number, { remaining }: RepaymentProgress): boolean =>
  amount - remaining > dust;

/** A payment once the transaction that was recorded with it was corrected; in the currency of the debt. */
export function paymentOfMovement(
  payment: TalabPardakht,
  debt: Pick<Talab, 'currencyId'>,
  before: Transaction,
  after: Transaction,
): TalabPardakht {
  const isSameMoney = after.mablagh === before.mablagh && after.currencyId === before.currencyId;
  const amount = isSameMoney ? null : amountWithoutRates(after.mablagh, after.currencyId, debt.currencyId);
  return {
    ...payment,
    mablagh: amount === null ? payment.mablagh : amountText(amount),
    tarikh: (after.tarikh !== before.tarikh && after.tarikh) || payment.tarikh,
  };
}

/** Below 0 when its day has passed; null without a due date. */
export const daysUntilDebt = ({ sarResid }: Pick<Talab, 'sarResid'>, today: When): number | null =>
  sarResid ? dayNumber(sarResid) - dayNumber(today) : null;

export const isDebtOverdue = (debt: Talab, { settled }: RepaymentProgress, today: When): boolean =>
  !settled && (daysUntilDebt(debt, today) ?? 0) < 0;
