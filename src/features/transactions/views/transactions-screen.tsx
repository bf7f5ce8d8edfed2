// Every transaction of the household, newest day first, with search, filter and actions on several at once.

import { useAtomValue } from 'jotai';
import { startTransition, useEffect, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { joinedList } from '#core/model/language.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { goToRoute, type Page, useOrder, usePage } from '#core/navigation/index.ts';
import { inSlices } from '#core/platform/in-slices.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { LoadAhead } from '#core/ui/lists/load-ahead.tsx';
import { useSelection } from '#core/ui/lists/selection.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { Spoken } from '#core/ui/messages/say.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { categoriesByIdProvider, categoriesProvider } from '#features/categories/index.ts';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { groupTransactionsByDay } from '../logic/day-groups.ts';
import {
  everyTransaction,
  filterInLink,
  filterTransactions,
  isFilterActive,
  isTransactionFilter,
  searchableDescription,
  type TransactionFilter,
} from '../logic/filter.ts';
import { filterLabels } from '../logic/filter-labels.ts';
import { recentTransactionsProvider, transactionsProvider } from '../store/lists.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { ChosenTransactionsBar } from './chosen-bar.tsx';
import { DayList, daysAtOnce } from './day-list.tsx';
import { exportAllTransactions } from './export-transactions.ts';
import { showTransactionFilterSheet } from './filter-sheet.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { FoundList } from './found-list.tsx';
import { NoTransactions } from './no-transactions.tsx';
import { SelectionTotalsBadge } from './selection-totals-badge.tsx';
import { TidyBanner } from './tidy/tidy-banner.tsx';

/**
 * A filter handed over by the navigation wins over the query of the link. The extra of a page can
 * hold other things too, so its shape is checked before it is taken as a filter.
 */
const filterOf = ({ query, extra }: Page): TransactionFilter =>
  isTransactionFilter(extra) ? extra : filterInLink(query);

/**
 * Shared by the page's main button and by the empty state, so both tell the tour before the form
 * opens.
 */
function recordNew() {
  tellTour('transaction.cta.create');
  void openTransactionForm();
}

export function TransactionsScreen() {
  const t = useTexts();
  const page = usePage();
  const top = useRef<HTMLDivElement>(null);
  const header = useRef<PageSearch>(null);
  // Read from the page once, when the screen mounts. Later changes go through changeFilter and do
  // not touch the link.
  const [filter, setFilter] = useState(() => filterOf(page));
  const [search, setSearch] = useState('');
  // Counts days, not transactions. It grows by daysAtOnce near the end of the list and falls back
  // in startOver.
  const [shownDays, setShownDays] = useState(daysAtOnce);
  const selection = useSelection();
  // Undefined until the whole list is read. The rows are drawn from the recent ones; this list
  // tells whether they are whole, finds a linked transaction and feeds the search preparation.
  const all = useAtomValue(transactionsProvider);
  const recent = useAtomValue(recentTransactionsProvider);
  const permissions = useAtomValue(permissionSetProvider);
  const asked = page.query.get('open');
  // Stays undefined while the whole list is loading, and also when no transaction has the id that
  // was asked for. The order below depends on it, so that the form gets the transaction itself and
  // not just an id.
  const linked = asked ? all?.find(({ id }) => id === asked) : undefined;
  useOrder(['open', 'type'], linked !== undefined, (order) =>
    openTransactionForm({ transaction: linked, type: order.get('type') }),
  );
  // Any typed text, even a space, passes undefined here. That ends a preparation still under way,
  // so it does not compete with the search itself; an emptied field starts it again.
  usePreparedSearch(search ? undefined : all);
  // Spaces alone are no search, so the tidy banner stays in place for them.
  const isSearching = search.trim() !== '';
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

  // The hooks among the arguments run on every render. This call must stay outside of conditions
  // and above any early return.
  const activeFilters = filterLabels(
    filter,
    useLanguage(),
    useAtomValue(categoriesProvider),
    useAtomValue(bankAccountsProvider),
  );

  // A new filter or search gives another list, so the old depth and scroll position mean nothing
  // for it. The page scrolls in the surrounding main element, which is reached from the empty div
  // at the top of the content.
  const startOver = () => {
    setShownDays(daysAtOnce);
    top.current?.closest('main')?.scrollTo(0, 0);
  };
  const changeFilter = (next: TransactionFilter) => {
    setFilter(next);
    startOver();
  };
  // A sheet that closes without an answer leaves the filter, the shown days and the scroll
  // position as they are.
  const chooseFilter = async () => {
    const chosen = await showTransactionFilterSheet(filter);
    if (chosen) changeFilter(chosen);
  };
  // An action without a permission is open to everyone; the others are sifted out where the header
  // gets them. While a selection is active the header gets none of them.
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
      label: t(...words.categories),
      permission: 'transaction_category_list',
      onPress: () => goToRoute('/app/categories'),
    },
    { icon: 'download', label: t(...words.export), onPress: () => void exportAllTransactions() },
    guideToolbarAction(t, 'transactions'),
  ];

  return (
    <>
      {selection.isActive && <ChosenTransactionsBar className="mx-16" selection={selection} />}
      <AppPinnedHeaderPage
        actions={
          selection.isActive ? [] : actions.filter(({ permission }) => !permission || permissions.allows(permission))
        }
        filterLabels={selection.isActive ? [] : activeFilters}
        maxVisibleActions={2}
        onClearFilters={() => changeFilter(everyTransaction)}
        onSearchChanged={(text) => {
          // Kept as typed, with its spaces; whoever needs to know whether it is a real search
          // trims it.
          setSearch(text);
          startOver();
        }}
        ref={header}
        searchHint={
          selection.isActive ? undefined : t('جست‌وجوی تراکنش‌ها…', 'Search transactions…', 'البحث في المعاملات…')
        }
        title={t(...words.transactions)}
        subHeader={<div className={selection.isActive ? 'invisible' : ''}>{!isSearching && <TidyBanner />}</div>}
        tourKey={['transaction.page.headerActions', 'txn.search']}
      >
        <div ref={top} />
        <SyncBanner />
        {recent?.length ? (
          <FoundTransactions
            filter={filter}
            filterNames={joinedList(t, activeFilters)}
            isWhole={all !== undefined}
            onClearFilters={() => changeFilter(everyTransaction)}
            onCloseSearch={() => header.current?.closeSearch()}
            onNearEnd={() => startTransition(() => setShownDays((days) => days + daysAtOnce))}
            search={search}
            selection={selection}
            shownDays={shownDays}
            transactions={recent}
          />
        ) : (
          <NoTransactions loading={!recent} onRecord={mayCreate ? recordNew : undefined} />
        )}
      </AppPinnedHeaderPage>
    </>
  );
}

/** Makes the list ready for searching beforehand: a keystroke is too short for that. */
function usePreparedSearch(transactions: readonly Transaction[] | undefined) {
  useEffect(() => {
    // Each run of the effect has its own flag. A new list, an undefined one or leaving the screen
    // turns the flag of the old run off, and inSlices can ask for it between its steps.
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
  /** Empty without a filter. */
  filterNames: string;
  search: string;
  /**
   * The most days that are drawn, not the number there are.
   */
  shownDays: number;
  selection: ReturnType<typeof useSelection>;
  onNearEnd: () => void;
  onClearFilters: () => void;
  onCloseSearch: () => void;
}

/**
 * Filters the transactions, groups them by day, cuts the days to those that are shown, and draws
 * them flat for a search or by day otherwise. What follows the list depends on whether more days
 * are ready, are still being read, or do not exist.
 */
function FoundTransactions(props: FoundTransactionsProps) {
  const { transactions, isWhole, filter, search, shownDays, selection, onNearEnd } = props;
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const found = filterTransactions(transactions, categoriesById, filter, search);
  // Those that wait for their undo are out of sight.
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  // The waiting ids may belong to transactions outside this result, so they are matched one by one
  // and not simply subtracted. With 10 found and 3 waiting, 2 of them among the found, the count
  // is 8.
  const count = deleted.size > 0 ? found.filter(({ id }) => !deleted.has(id)).length : found.length;
  // One day more than is shown tells whether there are more.
  const days = groupTransactionsByDay(found, amountInRials, shownDays + 1);
  // While older ones are still being read an empty result proves nothing, so it falls through to
  // the skeleton. The hooks have to stay above this return.
  if (found.length === 0 && isWhole) return <NothingFound {...props} />;
  // Of the last day some may still be missing.
  const known = isWhole ? days : days.slice(0, -1);
  const isSearched = search.trim() !== '';
  // Decides where the count stands: above the list for a search or filter, below it for the plain
  // list.
  const isFound = isSearched || isFilterActive(filter);
  // With shownDays 2 and three days grouped, two are drawn and LoadAhead waits for more. With only
  // two days grouped and older ones still to come, the second is held back and the skeleton
  // follows. Once the list is whole, both are drawn.
  const shown = known.slice(0, shownDays);
  const countText = t(`${count} تراکنش`, `${count} transactions`, `${count} معاملة`);
  return (
    <>
      {isFound && isWhole && (
        <div className="flex flex-wrap items-center gap-x-10 gap-y-6 px-4 pt-8 text-body font-bold">
          <Spoken text={countText} />
          <SelectionTotalsBadge transactions={found} />
        </div>
      )}
      {isSearched ? (
        <FoundList selection={selection} transactions={shown.flatMap(({ transactions }) => transactions)} />
      ) : (
        <DayList days={shown} isFound={isFound} selection={selection} />
      )}
      {days.length > shownDays ? (
        <LoadAhead count={shownDays} distance={600} onReach={onNearEnd} />
      ) : !isWhole ? (
        <LoadingSkeleton padding="none" />
      ) : (
        !isFound && <p className="py-18 text-center text-caption text-text-muted">{countText}</p>
      )}
    </>
  );
}

/** Names what made the list empty, and takes away the filter before the search. */
function NothingFound({ search, filterNames, onClearFilters, onCloseSearch }: FoundTransactionsProps) {
  // With both a filter and a text, the first press clears the filter. If the text still finds
  // nothing, this is drawn again with the search as the only cause, and the button then closes the
  // search.
  const t = useTexts();
  const text = search.trim();
  const isFiltered = filterNames !== '';
  return (
    <EmptyStateView
      actionLabel={isFiltered ? t(...words.clearFilters) : t('پاک کردن جست‌وجو', 'Clear search', 'مسح البحث')}
      icon="search_off"
      message={
        isFiltered && text
          ? t(
              `با فیلترِ ${filterNames} چیزی برای «${text}» پیدا نشد.`,
              `Nothing found for “${text}” with the filter ${filterNames}.`,
              `لا نتائج لـ «${text}» مع التصفية ${filterNames}.`,
            )
          : isFiltered
            ? t(
                `با فیلترِ ${filterNames} تراکنشی نیست.`,
                `No transactions with the filter ${filterNames}.`,
                `لا معاملات مع التصفية ${filterNames}.`,
              )
            : t(`چیزی برای «${text}» پیدا نشد.`, `Nothing found for “${text}”.`, `لا نتائج لـ «${text}».`)
      }
      onAction={isFiltered ? onClearFilters : onCloseSearch}
      title={t('نتیجه‌ای یافت نشد', 'No results found', 'لا توجد نتائج')}
    />
  );
}
