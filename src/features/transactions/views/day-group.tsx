// One day of the list: its date, what it left, and a card with its transactions.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage } from '#core/state/language.ts';
import { GroupedListCard } from '#core/ui/grouped-list-card.tsx';
import type { useSelection } from '#core/ui/selection.ts';
import { TourTarget } from '#core/ui/tour-target.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import type { CategoriesById } from '#features/categories/index.ts';
import { type DayTransactions, groupTransactionsByDay } from '../logic/day-groups.ts';
import { deleteTransactions } from '../store/changes.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { Amount } from './amount.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { TransactionRow } from './transaction-row.tsx';

export interface DayGroupProps {
  day: DayTransactions;
  categoriesById: CategoriesById;
  selection: ReturnType<typeof useSelection>;
  /** The first of the list is the one that the guided tour shows. */
  isFirst: boolean;
}

export function DayGroup({ day, categoriesById, selection, isFirst }: DayGroupProps) {
  const language = useLanguage();
  const formatter = useAtomValue(currencyFormatterProvider);
  const mayDelete = useAtomValue(permissionSetProvider).allows('transaction_delete');
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const transactions = day.transactions.filter(({ id }) => !deleted.has(id));
  const isWhole = transactions.length === day.transactions.length;
  const [shown] = isWhole ? [day] : groupTransactionsByDay(transactions, amountInRials);
  if (!shown) return null;
  const net = shown.income - shown.expense;
  return (
    <TourTarget stepKey={isFirst ? 'txn.daygroup' : undefined}>
      <section>
        <h2 className="flex flex-wrap items-baseline justify-between gap-x-8 px-4 pt-14 pb-8 text-caption font-semibold text-text-muted">
          <bdi>{localizedDigits(formatJalaliDateLong(day.day), language)}</bdi>
          <Amount
            className={`whitespace-nowrap font-bold ${net < 0 ? 'text-danger' : 'text-success'}`}
            text={formatter.format(net, rialCurrencyId)}
          />
        </h2>
        <GroupedListCard>
          {transactions.map((transaction, index) => {
            const { id } = transaction;
            return (
              <TourTarget key={id} stepKey={isFirst && index === 0 ? 'transaction.page.row' : undefined}>
                <TransactionRow
                  categoriesById={categoriesById}
                  onDelete={mayDelete ? () => deleteTransactions([id]) : undefined}
                  onLongPress={() => selection.begin(id)}
                  onPress={() =>
                    selection.isActive ? selection.toggle(id) : void openTransactionForm({ transaction })
                  }
                  selected={selection.isActive ? selection.isSelected(id) : undefined}
                  transaction={transaction}
                />
              </TourTarget>
            );
          })}
        </GroupedListCard>
      </section>
    </TourTarget>
  );
}
