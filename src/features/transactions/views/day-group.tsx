// One day of any list of transactions: its date, what it left, and a card with its transactions.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { canBeSplit } from '#core/model/dong/transactions.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { SignedAmount } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import type { useSelection } from '#core/ui/lists/selection.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { DayHeading } from '#core/ui/pages/headings.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { type DayTransactions, groupTransactionsByDay } from '../logic/day-groups.ts';
import { deleteTransactions } from '../store/changes.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { splitTransactions } from './split.ts';
import { TransactionRow } from './transaction-row.tsx';

export interface DayGroupProps {
  day: DayTransactions;
  /** On the page of an account: its id. */
  accountId?: string;
  /** Lets several be chosen. */
  selection?: ReturnType<typeof useSelection>;
  /** The first of the list is the one that the guided tour shows. */
  isFirst?: boolean;
  /** Among what was searched for a day often has one amount, which needs no sum. */
  isFound?: boolean;
}

export function DayGroup({ day, accountId, selection, isFirst = false, isFound = false }: DayGroupProps) {
  const dayText = useDayText();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const actionsOf = useRowActions(selection);
  const transactions = day.transactions.filter(({ id }) => !deleted.has(id));
  const isWhole = transactions.length === day.transactions.length;
  const [shown] = isWhole ? [day] : groupTransactionsByDay(transactions, amountInRials);
  if (!shown) return null;
  return (
    <TourTarget stepKey={isFirst ? 'txn.daygroup' : undefined}>
      <section>
        <DayHeading>
          {dayText(day.day)}
          {/* Where money only changed its place there is nothing to sum up. */}
          {shown.income + shown.expense > 0 && !(isFound && transactions.length === 1) && (
            <SignedAmount amount={shown.income - shown.expense} />
          )}
        </DayHeading>
        <GroupedListCard>
          {transactions.map((transaction, index) => (
            <TourTarget key={transaction.id} stepKey={isFirst && index === 0 ? 'transaction.page.row' : undefined}>
              <TransactionRow
                {...actionsOf(transaction)}
                accountId={accountId}
                categoriesById={categoriesById}
                transaction={transaction}
              />
            </TourTarget>
          ))}
        </GroupedListCard>
      </section>
    </TourTarget>
  );
}

/** What can be done with a row of any list. */
export function useRowActions(selection: ReturnType<typeof useSelection> | undefined) {
  const permissions = useAtomValue(permissionSetProvider);
  const mayDelete = permissions.allows('transaction_delete');
  const maySplit = permissions.allows('dong_transaction_create');
  const showMenu = useRowMenu();
  return (transaction: Transaction) => {
    const { id } = transaction;
    return {
      onDelete: mayDelete ? () => deleteTransactions([id]) : undefined,
      onLongPress: selection ? () => selection.begin(id) : mayDelete ? () => void showMenu(transaction) : undefined,
      onPress: () => (selection?.isActive ? selection.toggle(id) : void openTransactionForm({ transaction })),
      onSplit: maySplit && canBeSplit(transaction) ? () => void splitTransactions([transaction]) : undefined,
      selected: selection?.isActive ? selection.isSelected(id) : undefined,
    };
  };
}

/** What a long touch offers where several cannot be chosen. */
function useRowMenu() {
  const t = useTexts();
  return async ({ id, description }: Transaction) => {
    const label = t(...words.delete);
    const chosen = await showActionSheet({
      title: description ?? undefined,
      options: [{ key: 'delete', label, icon: 'delete_outline', tone: 'danger' }],
    });
    if (chosen) deleteTransactions([id]);
  };
}
