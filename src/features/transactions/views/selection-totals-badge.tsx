// What several transactions come to.
import { useAtomValue } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { SignedAmount } from '#core/money/index.ts';
import { amountInRialsProvider } from '../store/money.ts';

/** What the transactions brought in and what they cost; transfers count for neither. */
export function SelectionTotalsBadge({ transactions }: { transactions: readonly Transaction[] }) {
  const amountInRials = useAtomValue(amountInRialsProvider);
  // The parameter is a test on the type, so that one function can serve both sums; all amounts are
  // in rials before they are added.
  const totalOf = (counts: (type: string) => boolean) =>
    transactions
      .filter(({ transactionType }) => counts(transactionType))
      .reduce((sum, transaction) => sum + amountInRials(transaction), 0);
  // Every type except expense and transfer lands here, including one that this code does not know.
  const income = totalOf((type) => type !== 'hazine' && type !== 'enteghal');
  // A positive sum, negated only when it is drawn. At 0 its pill is left out.
  const expense = totalOf((type) => type === 'hazine');
  const pill = 'rounded-full px-8 py-3 text-label-medium';
  return (
    <span className="flex flex-wrap gap-6">
      {income > 0 && <SignedAmount amount={income} className={`bg-success/18 ${pill}`} />}
      {expense > 0 && <SignedAmount amount={-expense} className={`bg-danger/18 ${pill}`} />}
    </span>
  );
}
