// The newest transactions on home, by day, as far as the card's own filter lets them through.

import { useAtomValue } from 'jotai';
import { lazy, Suspense, useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { goToRoute, type HomeCardProps } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AllLink } from '#core/ui/buttons/small-links.tsx';
import { CardOptionsButton } from '#core/ui/cards/card-options-button.tsx';
import { useSelection } from '#core/ui/lists/selection.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { groupTransactionsByDay, recentDayLimit, takeRecentDays } from '../logic/day-groups.ts';
import { everyTransaction, filterTransactions, isFilterActive } from '../logic/filter.ts';
import { filterOfSettings, settingsWithFilter } from '../logic/filter-settings.ts';
import { recentTransactionsProvider, transactionsProvider } from '../store/lists.ts';
import { amountInRialsProvider } from '../store/money.ts';
import { DayGroup } from './day-group.tsx';
import { openTransactionForm } from './form/open-transaction-form.tsx';
import { NoTransactions } from './no-transactions.tsx';

/**
 * Goes to takeRecentDays as its limit, which keeps the card short.
 */
const mostRows = 5;

/** Few choose several rows here: its code comes when they do. */
const ChosenTransactionsBar = lazy(() =>
  import('./chosen-bar.tsx').then((module) => ({ default: module.ChosenTransactionsBar })),
);

/**
 * All hooks stand above the early return for the empty card, because React needs them to run in
 * the same order in each render.
 */
export function TransactionsHomeCard({ card, openOptions, keepSettings }: HomeCardProps) {
  const t = useTexts();
  const titleId = useId();
  const all = useAtomValue(recentTransactionsProvider);
  // Undefined here means that the full list is not read yet, while `all` may already hold the
  // newest transactions.
  const isWhole = useAtomValue(transactionsProvider) !== undefined;
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const mayCreate = useAtomValue(permissionSetProvider).allows('transaction_create');
  // Shared by the bar and the day groups, so rows chosen under different days count together.
  const selection = useSelection();
  // Worked out from the card's settings in each render. The card keeps no copy, so clearing the
  // filter goes through `keepSettings`.
  const filter = filterOfSettings(card.config);
  const isFiltered = isFilterActive(filter);
  const wanted = isFiltered ? filterTransactions(all ?? [], categoriesById, filter, '') : (all ?? []);
  // Applied after the filter, so a row waiting for its deletion disappears at once. With nothing
  // pending the list is used as it is.
  const found = deleted.size > 0 ? wanted.filter(({ id }) => !deleted.has(id)) : wanted;
  // Among the newest there may be none that the filter lets through, while the older ones are still being read.
  const isReading = !all || (isFiltered && !isWhole);
  // Three cases end here: no transactions at all, no match while still reading, and no filter but
  // each row pending deletion. A filter that lets nothing through the complete list goes on
  // instead, to the message below that offers to clear it.
  if (!all?.length || (found.length === 0 && (isReading || !isFiltered))) {
    // Without the permission to create, no action is handed over.
    return <NoTransactions loading={isReading} onRecord={mayCreate ? () => void openTransactionForm() : undefined} />;
  }
  // Works on `found`, so filtered and deleted rows count neither towards a day nor towards the
  // limit.
  const days = takeRecentDays(groupTransactionsByDay(found, amountInRials, recentDayLimit), mostRows);
  // Hands the card's filter on, so that the page opens with the same selection of transactions.
  const openPage = () => goToRoute('/app/transactions', isFiltered ? filter : undefined);
  // While rows are chosen, the heading turns invisible but keeps its space, so it leaves no gap to
  // close when the selection ends. The bar loads lazily, and the Suspense around it alone keeps
  // the day groups on screen meanwhile. The days are keyed by their time as a number, because a
  // date object can't be a stable key.
  return (
    <section>
      {selection.isActive && (
        <Suspense>
          <ChosenTransactionsBar className="-mt-20 mb-20" selection={selection} />
        </Suspense>
      )}
      <div className={`flex min-h-40 flex-wrap items-center gap-x-8 ${selection.isActive ? 'invisible' : ''}`}>
        <h2 className="grow text-title" id={titleId}>
          {t(...words.transactions)}
        </h2>
        <span className="ms-auto flex items-center gap-8">
          <ActsOn value={titleId}>
            <AllLink onPress={openPage} />
          </ActsOn>
          <CardOptionsButton isFiltered={isFiltered} onPress={openOptions} title={t(...words.transactions)} />
        </span>
      </div>
      {days.map((day) => (
        <DayGroup day={day} key={+day.day} selection={selection} />
      ))}
      {days.length === 0 && (
        <EmptyStateView
          actionLabel={t(...words.clearFilters)}
          icon="filter_list_off"
          message={t(
            'تراکنشی با این فیلتر نیست.',
            'No transactions match this filter.',
            'لا توجد معاملات تطابق التصفية.',
          )}
          onAction={() => keepSettings(settingsWithFilter(card.config, everyTransaction))}
          title={t('نتیجه‌ای یافت نشد', 'No results found', 'لم يتم العثور على نتائج')}
        />
      )}
    </section>
  );
}
