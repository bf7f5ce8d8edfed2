// What several transactions come to.
import { useAtomValue } from 'jotai';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { Amount } from './amount.tsx';

/** What the transactions brought in and what they cost; transfers count for neither. */
export function SelectionTotalsBadge({ transactions }: { transactions: readonly Transaction[] }) {
  const amountInRials = useAtomValue(amountInRialsProvider);
  const formatter = useAtomValue(amountFormatterProvider);
  const total = (type: (type: string) => boolean) =>
    transactions
      .filter(({ transactionType }) => type(transactionType))
      .reduce((sum, transaction) => sum + amountInRials(transaction), 0);
  const pills = [
    {
      sign: '+ ',
      look: 'bg-success/18 text-success',
      total: total((type) => type !== 'hazine' && type !== 'enteghal'),
    },
    { sign: '- ', look: 'bg-danger/18 text-danger', total: total((type) => type === 'hazine') },
  ];
  return (
    <span className="flex flex-wrap gap-6">
      {pills
        .filter(({ total }) => total > 0)
        .map(({ sign, look, total }) => (
          <Amount
            className={`rounded-full px-8 py-3 text-label-medium font-bold ${look}`}
            key={sign}
            text={sign + formatter.formatConverted(total, rialCurrencyId)}
          />
        ))}
    </span>
  );
}
