// What a search found, in one list: its days would each hold a single row.
import { useAtomValue } from 'jotai';
import { momentOf } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useDayText } from '#core/state/today.ts';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { NearScreen } from '#core/ui/lists/near-screen.tsx';
import type { useSelection } from '#core/ui/lists/selection.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { useRowActions } from './day-group.tsx';
import { TransactionRow } from './transaction-row.tsx';

export interface FoundListProps {
  /**
   * Shown in the order given; nothing here sorts them.
   */
  transactions: readonly Transaction[];
  selection: ReturnType<typeof useSelection>;
}

export function FoundList({ transactions, selection }: FoundListProps) {
  const dayText = useDayText();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // Rows whose deletion can still be undone. They are hidden, not removed, so an undo brings them
  // back in their place.
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  // Built from the caller's selection, so choosing rows here changes the state that the caller
  // sees.
  const actionsOf = useRowActions(selection);
  // Deleted rows are filtered out before counting, so they take none of the first 12 places that
  // are drawn at once. Later rows reserve an estimated height of 67, and since the child is a
  // function, NearScreen decides when a row is built. Each row carries its own day text, as no day
  // heading stands above it.
  return (
    <div className="pt-12">
      <GroupedListCard>
        {transactions
          .filter(({ id }) => !deleted.has(id))
          .map((transaction, index) => (
            <NearScreen atOnce={index < 12} estimatedHeight={67} key={transaction.id}>
              {() => (
                <TransactionRow
                  {...actionsOf(transaction)}
                  categoriesById={categoriesById}
                  day={dayText(momentOf(transaction))}
                  transaction={transaction}
                />
              )}
            </NearScreen>
          ))}
      </GroupedListCard>
    </div>
  );
}
