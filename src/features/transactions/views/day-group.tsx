// One day of the list: its date, what it left, and a card with its transactions.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/overlays.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/undo.tsx';
import type { CategoriesById } from '../categories/category-tree.ts';
import type { DayTransactions } from '../logic/day-groups.ts';
import { deleteTransaction } from '../store/changes.ts';
import { Amount } from './amount.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { TransactionRow } from './transaction-row.tsx';

export interface DayGroupProps {
  day: DayTransactions;
  categoriesById: CategoriesById;
}

export function DayGroup({ day, categoriesById }: DayGroupProps) {
  const t = useTexts();
  const language = useLanguage();
  const formatter = useAtomValue(currencyFormatterProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const transactions = day.transactions.filter(({ id }) => !deleted.has(id));
  if (transactions.length === 0) return null;

  const net = day.income - day.expense;
  const showMenu = async (id: string) => {
    const action = await showActionSheet({
      options: [{ key: 'delete', label: t('حذف', 'Delete', 'حذف'), icon: 'delete_outline', tone: 'danger' }],
    });
    if (action === 'delete') deleteTransaction(id);
  };
  return (
    <section>
      <h2 className="flex flex-wrap items-baseline justify-between gap-x-8 px-4 pt-14 pb-8 text-caption font-semibold text-text-muted">
        <bdi>{localizedDigits(formatJalaliDateLong(day.day), language)}</bdi>
        <Amount
          className={`whitespace-nowrap font-bold ${net < 0 ? 'text-danger' : 'text-success'}`}
          text={formatter.format(net, rialCurrencyId)}
        />
      </h2>
      <ul className="divide-y divide-divider overflow-hidden rounded-16 border border-border bg-surface">
        {transactions.map((transaction) => (
          <li key={transaction.id}>
            <TransactionRow
              categoriesById={categoriesById}
              onMenu={() => void showMenu(transaction.id)}
              onPress={() => void openTransactionForm({ transaction })}
              transaction={transaction}
            />
          </li>
        ))}
      </ul>
    </section>
  );
}
