// Every transaction of the person, newest day first, with search and filter.
import { useAtomValue } from 'jotai';
import { startTransition, useEffect, useEffectEvent, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type Page, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { usePageAction } from '#core/ui/page-action-button.tsx';
import { EmptyStateView } from '#core/ui/state-panels.tsx';
import { groupTransactionsByDay } from '../logic/day-groups.ts';
import {
  everyTransaction,
  filterTransactions,
  isTransactionFilter,
  searchableDescription,
  type TransactionFilter,
} from '../logic/filter.ts';
import { inSlices } from '../logic/in-slices.ts';
import { categoriesByIdProvider, newestTransactionsProvider } from '../store/lists.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { DayGroup } from './day-group.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { NearEnd, NearScreen } from './near-screen.tsx';
import { NoTransactions } from './no-transactions.tsx';

const daysAtOnce = 12;

function filterOf({ query, extra }: Page): TransactionFilter {
  if (query.get('filter') === 'uncategorized') return { ...everyTransaction, uncategorizedOnly: true };
  return isTransactionFilter(extra) ? extra : everyTransaction;
}

export function TransactionsScreen() {
  const t = useTexts();
  const page = usePage();
  const top = useRef<HTMLDivElement>(null);
  const [filter, setFilter] = useState(() => filterOf(page));
  const [searchOpen, setSearchOpen] = useState(false);
  const [search, setSearch] = useState('');
  const [shownDays, setShownDays] = useState(daysAtOnce);
  const all = useAtomValue(newestTransactionsProvider);
  useOpenOnce(all, page.query);
  usePreparedSearch(searchOpen ? all : undefined);
  const permissions = useAtomValue(permissionSetProvider);
  const addLabel = t('تراکنش', 'Transaction', 'معاملة');
  usePageAction(
    permissions.allows('transaction_create')
      ? { primary: { icon: 'add', label: addLabel, onPress: () => void openTransactionForm(), tourKey: 'txn.fab' } }
      : undefined,
  );

  const startOver = () => {
    setShownDays(daysAtOnce);
    top.current?.scrollIntoView();
  };
  const changeSearch = (text: string) => {
    setSearch(text);
    startOver();
  };
  const toggleSearch = () => {
    setSearchOpen(!searchOpen);
    changeSearch('');
  };

  return (
    <div className="px-16 pb-safe-24" ref={top}>
      <header className="sticky top-0 z-10 -mx-16 bg-background px-16 pt-safe-8 pb-8">
        <div className="flex min-h-48 items-center justify-between gap-8">
          <h1 className="text-headline-small font-bold">{t('تراکنش‌ها', 'Transactions', 'المعاملات')}</h1>
          <AppButton
            icon={searchOpen ? 'close' : 'search'}
            iconOnly
            label={t('جست‌وجوی تراکنش‌ها…', 'Search transactions…', 'البحث في المعاملات…')}
            onPress={toggleSearch}
            variant="light"
          />
        </div>
        {searchOpen && (
          <div className="pt-8">
            <AppTextField
              autofocus
              clearable
              hint={t('جست‌وجوی تراکنش‌ها…', 'Search transactions…', 'البحث في المعاملات…')}
              onChanged={changeSearch}
              prefixIcon="search"
              value={search}
            />
          </div>
        )}
      </header>
      {all?.length ? (
        <FoundTransactions
          all={all}
          filter={filter}
          onClear={() => {
            setFilter(everyTransaction);
            setSearchOpen(false);
            changeSearch('');
          }}
          onNearEnd={() => startTransition(() => setShownDays((days) => days + daysAtOnce))}
          search={search}
          shownDays={shownDays}
        />
      ) : (
        <NoTransactions loading={!all} />
      )}
    </div>
  );
}

/** The transaction that the address asks to open, as soon as it is here; never twice. */
function useOpenOnce(all: readonly Transaction[] | undefined, query: URLSearchParams) {
  const wanted = query.get('open');
  const [opened, setOpened] = useState(false);
  const transaction = wanted && !opened ? all?.find(({ id }) => id === wanted) : undefined;
  const open = useEffectEvent((transaction: Transaction) => {
    setOpened(true);
    void openTransactionForm({ transaction, type: query.get('type') });
  });
  useEffect(() => {
    if (transaction) open(transaction);
  }, [transaction]);
}

/** Makes the list ready for searching while the person reaches for the first letter. */
function usePreparedSearch(transactions: readonly Transaction[] | undefined) {
  useEffect(() => {
    let wanted = true;
    if (transactions) void inSlices(transactions, searchableDescription, () => wanted);
    return () => {
      wanted = false;
    };
  }, [transactions]);
}

interface FoundTransactionsProps {
  all: readonly Transaction[];
  filter: TransactionFilter;
  search: string;
  shownDays: number;
  onNearEnd: () => void;
  onClear: () => void;
}

function FoundTransactions({ all, filter, search, shownDays, onNearEnd, onClear }: FoundTransactionsProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const found = filterTransactions(all, categoriesById, filter, search);
  // One day more than is shown tells whether there are more.
  const days = groupTransactionsByDay(found, amountInRials, shownDays + 1);
  const hasMore = days.length > shownDays;
  if (found.length === 0) {
    const text = search.trim();
    return (
      <EmptyStateView
        actionLabel={t('پاک کردن فیلترها', 'Clear filters', 'مسح عوامل التصفية')}
        icon="search_off"
        message={
          text
            ? t(`چیزی برای «${text}» پیدا نشد.`, `Nothing found for “${text}”.`, `لا نتائج لـ «${text}».`)
            : t('جست‌وجو یا فیلترها را تغییر بده.', 'Change your search or filters.', 'غيّر البحث أو عوامل التصفية.')
        }
        onAction={onClear}
        title={t('نتیجه‌ای پیدا نشد', 'No results found', 'لا توجد نتائج')}
      />
    );
  }
  return (
    <>
      {days.slice(0, shownDays).map((day, index) => (
        <NearScreen atOnce={index < 3} estimatedHeight={48 + day.transactions.length * 67} key={+day.day}>
          {() => <DayGroup categoriesById={categoriesById} day={day} />}
        </NearScreen>
      ))}
      {hasMore ? (
        <NearEnd key={shownDays} onReached={onNearEnd} />
      ) : (
        <p className="py-18 text-center text-caption text-text-muted">
          {found.length}
          {t(' تراکنش', ' transactions', ' معاملة')}
        </p>
      )}
    </>
  );
}
