// What a transaction brought or took, in its own currency.
import { readAmount } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

/** Below zero for what went out; a transfer takes from one account and brings to the other. */
export function signedAmountOf({ transactionType, mablagh, hesabBankiId }: Transaction, accountId?: string): number {
  const amount = readAmount(mablagh);
  const goesOut = transactionType === 'hazine' || (transactionType === 'enteghal' && hesabBankiId === accountId);
  return goesOut ? -amount : amount;
}
