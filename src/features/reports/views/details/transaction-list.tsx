// A few transactions of a month inside a card; a tap opens one.
import { useAtomValue } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { openTransactionForm, TransactionRow } from '#features/transactions/index.ts';

/**
 * Draws a row for each transaction, in the order given, and opens the form of the one that is
 * tapped. Choosing, sorting and cutting the list is up to the caller.
 */
export function TransactionList({ transactions }: { transactions: readonly Transaction[] }) {
  // Read once for the list and handed to the rows, which take the categories as a prop.
  const categoriesById = useAtomValue(categoriesByIdProvider);
  return (
    <GroupedListCard>
      {transactions.map((transaction) => (
        <TransactionRow
          categoriesById={categoriesById}
          key={transaction.id}
          onPress={() => void openTransactionForm({ transaction })}
          transaction={transaction}
        />
      ))}
    </GroupedListCard>
  );
}
