// Cheques whose day has passed, and the transaction that a cleared one becomes.
import { dayNumber } from '#core/model/day-number.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { Transaction } from '#core/model/records/transaction.ts';

/**
 * Any other status, even one not known here, leaves the cheque open.
 */
const settled: ReadonlySet<string> = new Set(['vosul_shode', 'bargashti', 'batel']);

/**
 * Whole days are compared, so a cheque due today is not overdue until tomorrow, whatever the hour.
 */
export const isChequeOverdue = ({ vaziat, tarikhSarRasid }: Chek, now: Date): boolean =>
  !settled.has(vaziat) && dayNumber(tarikhSarRasid) < dayNumber(now);

/**
 * A name of blanks only gives way to the cheque number; with neither, the result is an empty
 * string.
 */
export const chequeName = ({ tarafHesabName, shomareChek }: Chek): string =>
  tarafHesabName?.trim() || shomareChek?.trim() || '';

export const typeOfCheque = ({ chekType }: Chek): string => (chekType === 'daryafti' ? 'daramad' : 'hazine');

/**
 * The date is that of clearing, not the due date.
 */
export const transactionOfCheque = (cheque: Chek, id: string, clearedAt: Date): Transaction =>
  Transaction.read({
    id,
    mablagh: cheque.mablagh,
    currencyId: cheque.currencyId,
    transactionType: typeOfCheque(cheque),
    tarikh: clearedAt.toISOString(),
    categoryId: cheque.categoryId,
    hesabBankiId: cheque.hesabBankiId,
    description: cheque.description,
  });
