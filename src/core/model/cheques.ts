// Cheques: which are still open, when they fall due, and how much of them in which month.
import { dayNumber } from './day-number.ts';
import { monthNumber } from './installments/due-months.ts';
import type { InRials } from './installments/plan.ts';
import { toJalali, type When } from './jalali.ts';
import { readAmount, rialCurrencyId } from './money.ts';
import type { ExpectedPayment } from './payment-matches.ts';
import type { Chek } from './records/chek.ts';
import { Transaction } from './records/transaction.ts';

const settled: ReadonlySet<string> = new Set(['vosul_shode', 'bargashti', 'batel']);

/** Cleared, bounced for good or voided. One that went back to the bank waits again. */
export const isChequeSettled = ({ vaziat }: Pick<Chek, 'vaziat'>): boolean => settled.has(vaziat);

/** Somebody owes its money to the household; any other is written by the household. */
export const isChequeReceived = ({ chekType }: Pick<Chek, 'chekType'>): boolean => chekType === 'daryafti';

export const transactionTypeOf = (cheque: Pick<Chek, 'chekType'>): string =>
  isChequeReceived(cheque) ? 'daramad' : 'hazine';

/** What the cashing looks like among the transactions; undefined when there is nothing to look for. */
export function awaitedCashing(cheque: Chek): ExpectedPayment | undefined {
  const { hesabBankiId, transactionId, mablagh, currencyId, tarikhSarRasid } = cheque;
  if (isChequeSettled(cheque) || transactionId || !hesabBankiId) return;
  return {
    transactionType: transactionTypeOf(cheque),
    amount: readAmount(mablagh),
    currencyId,
    accountId: hesabBankiId,
    categoryId: cheque.categoryId,
    due: tarikhSarRasid,
  };
}

/** Written by the household and still to be cashed. */
export const isOpenIssuedCheque = (cheque: Chek): boolean => !isChequeReceived(cheque) && !isChequeSettled(cheque);

/** Below 0 when its day has passed. */
export const daysUntilCheque = ({ tarikhSarRasid }: Pick<Chek, 'tarikhSarRasid'>, today: When): number =>
  dayNumber(tarikhSarRasid) - dayNumber(today);

export const isChequeOverdue = (cheque: Chek, today: When): boolean =>
  !isChequeSettled(cheque) && daysUntilCheque(cheque, today) < 0;

/** Today and so many days after it. */
export const isChequeDueWithin = (cheque: Chek, days: number, today: When): boolean => {
  const left = daysUntilCheque(cheque, today);
  return !isChequeSettled(cheque) && left >= 0 && left <= days;
};

/** Who gave or got it; else its number, which may be missing too. */
export const chequeName = ({ tarafHesabName, shomareChek }: Chek): string =>
  tarafHesabName?.trim() || shomareChek?.trim() || '';

export const chequeInRials = ({ mablagh, currencyId }: Chek, inRials: InRials): number =>
  inRials(readAmount(mablagh), currencyId ?? '') ?? 0;

export interface ChequeMonth {
  /** In rials. */
  readonly total: number;
  readonly count: number;
}

/** The open ones by how many months ahead they fall due; what is late counts in this month. */
export function chequesByMonth(
  cheques: readonly Chek[],
  inRials: InRials,
  today: When,
): ReadonlyMap<number, ChequeMonth> {
  const months = new Map<number, ChequeMonth>();
  const thisMonth = monthNumber(toJalali(today));
  for (const cheque of cheques) {
    const rials = chequeInRials(cheque, inRials);
    if (isChequeSettled(cheque) || rials <= 0) continue;
    const ahead = Math.max(monthNumber(toJalali(cheque.tarikhSarRasid)) - thisMonth, 0);
    const { total, count } = months.get(ahead) ?? { total: 0, count: 0 };
    months.set(ahead, { total: total + rials, count: count + 1 });
  }
  return months;
}

/** The transaction that a cleared cheque becomes. */
export const transactionOfCheque = (cheque: Chek, id: string, clearedAt: Date): Transaction =>
  Transaction.read({
    id,
    mablagh: cheque.mablagh,
    currencyId: cheque.currencyId || rialCurrencyId,
    transactionType: transactionTypeOf(cheque),
    tarikh: clearedAt.toISOString(),
    categoryId: cheque.categoryId,
    hesabBankiId: cheque.hesabBankiId,
    description: cheque.description ?? (chequeName(cheque) || null),
  });

/** A cashed cheque once the transaction that was recorded with it was corrected. */
export function chequeOfMovement(cheque: Chek, before: Transaction, after: Transaction): Chek {
  const { mablagh, currencyId } = after;
  return mablagh === before.mablagh && currencyId === before.currencyId ? cheque : { ...cheque, mablagh, currencyId };
}
