// Debts between the household and other people: how much of one is paid, and whether it is late.
import { dayNumber } from './day-number.ts';
import type { When } from './jalali.ts';
import { amountText, amountWithoutRates, readAmount, rialCurrencyId } from './money.ts';
import { contactName } from './records/contract.ts';
import type { Talab, TalabPardakht } from './records/talab.ts';
import { Transaction } from './records/transaction.ts';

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

/** The type of the transactions that pay it off. What made the debt went the other way. */
export const paymentTypeOf = (debt: Pick<Talab, 'no'>): string => (isDebtOwed(debt) ? 'hazine' : 'daramad');

/** What its transactions are called: without a note at least the other person. */
export const titleOfDebt = ({ tozihat, mokhatab }: Talab): string | null =>
  tozihat ?? ((mokhatab && contactName(mokhatab)) || null);

export const openingTransactionOf = (debt: Talab, id: string, at: Date): Transaction =>
  Transaction.read({
    id,
    mablagh: debt.mablagh,
    currencyId: debt.currencyId,
    transactionType: isDebtOwed(debt) ? 'daramad' : 'hazine',
    tarikh: at.toISOString(),
    hesabBankiId: debt.hesabBankiId,
    description: titleOfDebt(debt),
  });

export const transactionOfPayment = (debt: Talab, payment: TalabPardakht, id: string): Transaction =>
  Transaction.read({
    id,
    mablagh: payment.mablagh,
    currencyId: debt.currencyId || rialCurrencyId,
    transactionType: paymentTypeOf(debt),
    tarikh: payment.tarikh,
    categoryId: payment.categoryId,
    hesabBankiId: payment.hesabBankiId,
    description: payment.tozihat ?? titleOfDebt(debt),
  });

/** A debt once the transaction that made it was corrected; it stays in its currency. */
export function debtOfMovement(debt: Talab, before: Transaction, after: Transaction): Talab {
  const isSameMoney = after.mablagh === before.mablagh && after.currencyId === before.currencyId;
  const amount = isSameMoney ? null : amountWithoutRates(after.mablagh, after.currencyId, debt.currencyId);
  return amount === null ? debt : { ...debt, mablagh: amountText(amount) };
}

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
