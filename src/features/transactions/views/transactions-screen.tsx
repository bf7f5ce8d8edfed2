// Every transaction of the household, newest day first, with search, filter and actions on several at once.
import { useAtomValue } from 'jotai';
import { startTransition, useEffect, useEffectEvent, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { goToRoute, type Page, usePage } from '#core/navigation/index.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { EmptyActionCard } from '#core/ui/empty-action-card.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/header-actions.tsx';
import { LoadAhead } from '#core/ui/load-ahead.tsx';
import { LoadingSkeleton } from '#core/ui/loading-skeleton.tsx';
import { usePageAction } from '#core/ui/page-action-button.tsx';
import type { PageSearch } from '#core/ui/page-header-bar.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pinned-header-page.tsx';
import { useSelection } from '#core/ui/selection.ts';
import { type SelectionAction, SelectionActionBar } from '#core/ui/selection-bar.tsx';
import { EmptyStateView } from '#core/ui/state-panels.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { bumpReloadSignal } from '#core/ui/tour-target.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { groupTransactionsByDay } from '../logic/day-groups.ts';
import {
  everyTransaction,
  filterTransactions,
  isFilterActive,
  isTransactionFilter,
  searchableDescription,
  type TransactionFilter,
} from '../logic/filter.ts';
import { deleteTransactions } from '../store/changes.ts';
import { newestTransactionsProvider, recentTransactionsProvider } from '../store/lists.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { DayGroup } from './day-group.tsx';
import { exportAllTransactions, exportSelectedTransactions } from './export-transactions.ts';
import { showTransactionFilterSheet } from './filter-sheet.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { NearScreen } from './near-screen.tsx';
import { NoTransactions } from './no-transactions.tsx';
import { SelectionTotalsBadge } from './selection-totals-badge.tsx';
import { TidyBanner } from './tidy/tidy-banner.tsx';

const daysAtOnce = 12;

function filterOf({ query, extra }: Page): TransactionFilter {
  if (query.get('filter') === 'uncategorized') return { ...everyTransaction, uncategorizedOnly: true };
  return isTransactionFilter(extra) ? extra : everyTransaction;
}

function recordNew() {
  bumpReloadSignal('transaction.cta.create');
  void openTransactionForm();
}

export function TransactionsScreen() {
  const t = useTexts();
  const page = usePage();
  const top = useRef<HTMLDivElement>(null);
  const header = useRef<PageSearch>(null);
  const [filter, setFilter] = useState(() => filterOf(page));
  const [search, setSearch] = useState('');
  const [shownDays, setShownDays] = useState(daysAtOnce);
  const selection = useSelection();
  const all = useAtomValue(newestTransactionsProvider);
  const recent = useAtomValue(recentTransactionsProvider);
  // Another phone may have deleted some of them meanwhile.
  const chosen = selection.isActive ? (recent ?? []).filter(({ id }) => selection.isSelected(id)) : [];
  const permissions = useAtomValue(permissionSetProvider);
  useOpenOnce(all, page.query);
  usePreparedSearch(search ? undefined : all);
  const mayCreate = permissions.allows('transaction_create');
  usePageAction(
    mayCreate
      ? {
          primary: {
            icon: 'add',
            label: t('تراکنش', 'Transaction', 'معاملة'),
            tourKey: 'txn.fab',
            onPress: recordNew,
          },
        }
      : undefined,
  );

  const startOver = () => {
    setShownDays(daysAtOnce);
    top.current?.closest('main')?.scrollTo(0, 0);
  };
  const changeFilter = (next: TransactionFilter) => {
    setFilter(next);
    startOver();
  };
  const chooseFilter = async () => {
    const chosen = await showTransactionFilterSheet(filter);
    if (chosen) changeFilter(chosen);
  };
  const actions: readonly (ToolbarAction & { permission?: string })[] = [
    {
      icon: 'tune',
      label: t('فیلترها', 'Filters', 'عوامل التصفية'),
      color: isFilterActive(filter) ? colorOf('primary') : undefined,
      highlighted: isFilterActive(filter),
      onPress: () => void chooseFilter(),
    },
    {
      icon: 'category',
      label: t('دسته‌ها', 'Categories', 'الفئات'),
      permission: 'transaction_category_list',
      onPress: () => goToRoute('/app/categories'),
    },
    { icon: 'download', label: t('خروجی', 'Export', 'تصدير'), onPress: () => void exportAllTransactions() },
    guideToolbarAction(t, 'transactions'),
  ];
  const exportAction: SelectionAction = {
    key: 'export',
    icon: 'share',
    label: t('خروجی', 'Export', 'تصدير'),
    tone: 'primary',
    async onPress() {
      await exportSelectedTransactions(chosen);
      selection.clear();
    },
  };
  const deleteAction: SelectionAction = {
    key: 'delete',
    icon: 'delete_outline',
    label: t('حذف', 'Delete', 'حذف'),
    tone: 'danger',
    onPress() {
      if (chosen.length > 0) deleteTransactions(chosen.map(({ id }) => id));
      selection.clear();
    },
  };

  return (
    <>
      {selection.isActive && (
        // In the place of the header, so that the rows stay where the finger is.
        <div className="capped-growth sticky top-[calc(env(safe-area-inset-top)+--spacing(8))] z-30 mx-16 h-0">
          <SelectionActionBar
            actions={permissions.allows('transaction_delete') ? [exportAction, deleteAction] : [exportAction]}
            count={chosen.length}
            onClear={selection.clear}
            totals={<SelectionTotalsBadge transactions={chosen} />}
          />
        </div>
      )}
      <AppPinnedHeaderPage
        actions={
          selection.isActive ? [] : actions.filter(({ permission }) => !permission || permissions.allows(permission))
        }
        maxVisibleActions={2}
        onSearchChanged={(text) => {
          setSearch(text);
          startOver();
        }}
        ref={header}
        searchHint={
          selection.isActive ? undefined : t('جست‌وجوی تراکنش‌ها…', 'Search transactions…', 'البحث في المعاملات…')
        }
        title={t('تراکنش‌ها', 'Transactions', 'المعاملات')}
        subHeader={
          <div className={selection.isActive ? 'invisible' : ''}>
            <TidyBanner />
          </div>
        }
        tourKey="transaction.page.headerActions txn.search"
      >
        <div ref={top} />
        <SyncBanner />
        {recent?.length ? (
          <FoundTransactions
            filter={filter}
            isWhole={all !== undefined}
            onClear={() => {
              header.current?.closeSearch();
              changeFilter(everyTransaction);
            }}
            onNearEnd={() => startTransition(() => setShownDays((days) => days + daysAtOnce))}
            search={search}
            selection={selection}
            shownDays={shownDays}
            transactions={recent}
          />
        ) : (
          <NoTransactions loading={!recent}>
            {mayCreate && (
              <EmptyActionCard
                actionLabel={t('آره، بریم', 'Yes, let’s go', 'نعم، لنبدأ')}
                hint={t('یا خودت مستقیم بزن +', 'Or just tap + yourself', 'أو اضغط + بنفسك مباشرة')}
                icon="receipt_long"
                onPress={recordNew}
                title={t(
                  'می‌خوای با هم شروع کنیم به ثبت تراکنش‌هات؟',
                  'Want to start logging your transactions together?',
                  'هل تريد أن نبدأ معًا بتسجيل معاملاتك؟',
                )}
              />
            )}
          </NoTransactions>
        )}
      </AppPinnedHeaderPage>
    </>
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

/** Makes the list ready for searching beforehand: a keystroke is too short for that. */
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
  transactions: readonly Transaction[];
  /** False while older ones are still being read. */
  isWhole: boolean;
  filter: TransactionFilter;
  search: string;
  shownDays: number;
  selection: ReturnType<typeof useSelection>;
  onNearEnd: () => void;
  onClear: () => void;
}

function FoundTransactions(props: FoundTransactionsProps) {
  const { transactions, isWhole, filter, search, shownDays, selection, onNearEnd, onClear } = props;
  const t = useTexts();
  const language = useLanguage();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const found = filterTransactions(transactions, categoriesById, filter, search);
  // One day more than is shown tells whether there are more.
  const days = groupTransactionsByDay(found, amountInRials, shownDays + 1);
  if (found.length === 0 && isWhole) {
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
  // Of the last day some may still be missing.
  const known = isWhole ? days : days.slice(0, -1);
  return (
    <>
      {known.slice(0, shownDays).map((day, index) => (
        <NearScreen atOnce={index < 3} estimatedHeight={48 + day.transactions.length * 67} key={+day.day}>
          {() => <DayGroup categoriesById={categoriesById} day={day} isFirst={index === 0} selection={selection} />}
        </NearScreen>
      ))}
      {days.length > shownDays ? (
        <LoadAhead count={shownDays} distance={600} onReach={onNearEnd} />
      ) : !isWhole ? (
        <LoadingSkeleton padding="none" />
      ) : (
        <p className="py-18 text-center text-caption text-text-muted">
          {localizedDigits(String(found.length), language)}
          {t(' تراکنش', ' transactions', ' معاملة')}
        </p>
      )}
    </>
  );
}
