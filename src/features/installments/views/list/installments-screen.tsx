// The household's loans and purchases on installments, and what others pay back to it.

import { useAtomValue } from 'jotai';
import { Fragment, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { overdueText } from '#core/model/due.ts';
import type { AghsatPageSection } from '#core/model/enums/installments.ts';
import { formatNumber } from '#core/model/format.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { isFeatureVisible } from '../../logic/page-prefs.ts';
import {
  type InstallmentOrder,
  installmentFilters,
  matchesInstallmentSearch,
  sortInstallments,
} from '../../logic/plan-list.ts';
import { installmentsTitle, settledText } from '../../logic/texts.ts';
import { installmentPagePrefsProvider } from '../../store/page-prefs.ts';
import { debtPlansProvider, plansProvider, receivablePlansProvider } from '../../store/plans.ts';
import { UnrecordedRail } from '../messages/unrecorded-rail.tsx';
import { openPlanForm, openReceivableForm } from '../open.tsx';
import { DebtsSummary } from './debts-summary.tsx';
import { usePageActions } from './page-actions.ts';
import { PlanCard } from './plan-card.tsx';
import { ReceivablesCard } from './receivables.tsx';
import { Tips } from './tips.tsx';
import { Tools } from './tools.tsx';
import { UpcomingStrip } from './upcoming-strip.tsx';

/**
 * Shows the household's plans on two sides, debts and receivables, with ordering, filters and
 * search for the debts. InstallmentsScreen owns the chosen side, order, filter and search text;
 * the header, the page actions and Debts report changes back through its setters. Debts works out
 * its lists on each render, first by filter, then by search, then split into open and settled, so
 * no derived list has to be kept in step with the plans. Until there is at least one plan,
 * FirstFetch takes the place of both sides.
 */
type Side = 'debts' | 'talabs';
type Filter = 'all' | 'week' | 'overdue';

/**
 * Holds functions and not strings, because the language is known only while rendering. The Record
 * type makes a new Filter value without a label a compile error.
 */
const filterText: Readonly<Record<Filter, (t: Texts) => string>> = {
  all: (t) => t(...words.all),
  week: (t) => t('هفته‌ی آینده', 'Next week', 'الأسبوع القادم'),
  overdue: overdueText,
};

/** More plans than a glance takes in can be searched and filtered. */
const glance = 5;

/**
 * Tells the tour before opening a form, so the page's add button and the empty page both complete
 * the same step. The side decides which form opens.
 */
function add(side: Side) {
  tellTour('aghsat.cta.create');
  void (side === 'talabs' ? openReceivableForm() : openPlanForm());
}

export function InstallmentsScreen() {
  const t = useTexts();
  const language = useLanguage();
  // Gives startOver a way to close the search field, which belongs to the header.
  const header = useRef<PageSearch>(null);
  // Undefined and empty both lead to FirstFetch, but only undefined counts as loading; an empty
  // array means there really are no plans, and NoPlans is the answer.
  const plans = useAtomValue(plansProvider);
  const debts = useAtomValue(debtPlansProvider);
  const receivables = useAtomValue(receivablePlansProvider);
  // Decides on both ways to add: the page's primary action and the button in NoPlans. Without it,
  // NoPlans points to the guide.
  const mayCreate = useAtomValue(permissionSetProvider).allows('aghsat_create');
  // Counts only while both sides have plans. With no receivables the debts are shown, and with 3
  // receivables and no debts the talabs are, whatever was chosen here. The choice is kept and
  // applies again once both sides are filled.
  const [chosenSide, setSide] = useState<Side>('debts');
  const [order, setOrder] = useState<InstallmentOrder>('urgency');
  const [filter, setFilter] = useState<Filter>('all');
  const [search, setSearch] = useState('');
  // Whoever has only one of the two sees it at once.
  const side = receivables.length === 0 ? 'debts' : debts.length === 0 ? 'talabs' : chosenSide;
  const actions = usePageActions({ order, onOrder: setOrder });
  // Called with undefined when the person may not create, because a hook cannot be skipped on some
  // renders. The press passes the side on show, so on talabs it opens the receivable form.
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: t('وام', 'Loan', 'قرض'), tourKey: 'aghsat.fab', onPress: () => add(side) } }
      : undefined,
  );
  // Serves both the header's clear button and the one in NothingFound. The search text is set only
  // through the header's onSearchChanged, so closing the search there is what has to end the
  // query. The chosen order stays as it is.
  const startOver = () => {
    header.current?.closeSearch();
    setFilter('all');
  };
  // Five debts offer no search, six do. An active filter keeps it on even for a short list. Debts
  // uses the same test, without the side, to show the filter bar, so a change to one should be
  // made to both.
  const isSearchable = side === 'debts' && (debts.length > glance || filter !== 'all');
  return (
    <AppPinnedHeaderPage
      actions={actions}
      filterLabels={filter === 'all' ? [] : [filterText[filter](t)]}
      maxVisibleActions={isSearchable ? 2 : 1}
      onClearFilters={startOver}
      onSearchChanged={setSearch}
      ref={header}
      searchHint={isSearchable ? t('جست‌وجوی وام…', 'Search loans…', 'بحث عن قرض…') : undefined}
      title={installmentsTitle(t)}
      tourKey="aghsat.page.headerActions"
    >
      <SyncedContent>
        {plans?.length ? (
          <div className="flex flex-col gap-14">
            {receivables.length > 0 && debts.length > 0 && (
              <TourTarget stepKey="aghsat.page.tabs">
                <SegmentedFilter
                  onChanged={setSide}
                  segments={[
                    {
                      key: 'debts',
                      icon: 'south_west',
                      label: t('بدهی‌هایم', 'My debts', 'ديوني'),
                      count: formatNumber(debts.length, { language }),
                    },
                    {
                      key: 'talabs',
                      icon: 'north_east',
                      label: t('طلب‌هایم', 'Owed to me', 'مستحقاتي'),
                      count: formatNumber(receivables.length, { language }),
                    },
                  ]}
                  selectedKey={side}
                />
              </TourTarget>
            )}
            {side === 'talabs' ? (
              <ReceivablesCard />
            ) : (
              <Debts filter={filter} onFilter={setFilter} onStartOver={startOver} order={order} search={search} />
            )}
          </div>
        ) : (
          <FirstFetch loading={!plans}>
            <NoPlans onCreate={mayCreate ? () => add('debts') : undefined} />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

/**
 * Debts keeps no state of its own: the values come from the screen and changes go back through the
 * callbacks, because the header needs the same filter and order.
 */
interface DebtsProps {
  order: InstallmentOrder;
  filter: Filter;
  search: string;
  onFilter: (filter: Filter) => void;
  onStartOver: () => void;
}

/**
 * The list shows the open plans and folds the settled ones into the footer. If no open plan is
 * found, the settled ones become the list itself and the footer is left out, so none is shown
 * twice and none is hidden behind a fold. resetKey changes with order, filter and search, which
 * marks the result as a new list for IncrementalListView.
 */
function Debts({ order, filter, search, onFilter, onStartOver }: DebtsProps) {
  const t = useTexts();
  const language = useLanguage();
  const debts = useAtomValue(debtPlansProvider);
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  // Spaces alone count as no query, so typing a blank does not take away the summary, the rail and
  // the sections, which are shown only without a query.
  const query = search.trim();
  // Looks at the filter but not at the query, so the counts on the filter bar stay put while the
  // person types. "all" is answered here, before installmentFilters is looked up.
  const inFilter = (name: Filter) =>
    name === 'all' ? debts : debts.filter((plan) => installmentFilters[name](plan, today));
  // The query narrows what the filter left: with 8 debts, 3 of them overdue, a search under
  // "overdue" looks through those 3 only.
  const found = inFilter(filter).filter((plan) => query === '' || matchesInstallmentSearch(plan, query));
  // Only the open plans are sorted; the settled ones keep the order they have in the debts. Under
  // "urgency" the first item is marked as the next payment if it has a due date, so that mark
  // depends on this sort.
  const open = sortInstallments(
    found.filter((plan) => !isSettled(plan)),
    order,
    inRials,
    today,
  );
  const settled = found.filter(isSettled);
  // A filter without matches is left out, except "all" and the selected one. If the last late loan
  // is paid while "overdue" is selected, its segment stays with a count of 0, so the selection
  // remains visible and the person can leave it.
  const filters = (['all', 'week', 'overdue'] as const).filter(
    (name) => name === 'all' || name === filter || inFilter(name).length > 0,
  );
  return (
    <IncrementalListView
      footer={
        open.length > 0 && settled.length > 0 ? (
          <CollapsibleSection
            icon="check_circle"
            subtitle={t(
              `${settled.length} وام`,
              settled.length === 1 ? '1 loan' : `${settled.length} loans`,
              `${settled.length} قروض`,
            )}
            title={settledText(t)}
          >
            {settled.map((plan) => (
              <PlanCard key={plan.id} plan={plan} />
            ))}
          </CollapsibleSection>
        ) : undefined
      }
      header={
        <>
          {query === '' && (
            <>
              <TourTarget stepKey="aghsat.hero">
                <DebtsSummary onOverdue={() => onFilter('overdue')} />
              </TourTarget>
              <UnrecordedRail />
              <Sections />
            </>
          )}
          {(debts.length > glance || filter !== 'all') && (
            <TourTarget stepKey="aghsat.filters">
              <SegmentedFilter
                expand={false}
                onChanged={onFilter}
                segments={filters.map((key) => ({
                  key,
                  label: filterText[key](t),
                  count: formatNumber(inFilter(key).length, { language }),
                }))}
                selectedKey={filter}
              />
            </TourTarget>
          )}
          {found.length === 0 && <NothingFound onStartOver={onStartOver} />}
        </>
      }
      itemBuilder={(plan, index) => (
        <TourTarget stepKey={index === 0 ? 'aghsat.card' : undefined}>
          <PlanCard isNext={index === 0 && order === 'urgency' && nextDueDate(plan) !== null} plan={plan} />
        </TourTarget>
      )}
      items={open.length > 0 ? open : settled}
      resetKey={`${order} ${filter} ${search}`}
    />
  );
}

/** Between the sum and the list, in the order that the person chose. */
function Sections() {
  const prefs = useAtomValue(installmentPagePrefsProvider);
  // A hidden section becomes false, which React renders as nothing, so the saved order may still
  // name it. Tips has no switch here. The Record type asks for an entry for each
  // AghsatPageSection, so a new section cannot be forgotten.
  const sections: Readonly<Record<AghsatPageSection, React.ReactNode>> = {
    tips: <Tips />,
    upcoming: isFeatureVisible(prefs, 'upcoming') && <UpcomingStrip />,
    tools: isFeatureVisible(prefs, 'tools') && <Tools />,
  };
  // The key is the section's name and not its position, so a changed order moves the sections and
  // keeps their state.
  return prefs.order.map((section) => <Fragment key={section}>{sections[section]}</Fragment>);
}

/**
 * Stands in the list's header, below the filter bar, and appears when filter and query together
 * leave neither an open nor a settled plan.
 */
function NothingFound({ onStartOver }: { onStartOver: () => void }) {
  const t = useTexts();
  return (
    <EmptyStateView
      actionLabel={t(...words.clearFilters)}
      icon="search_off"
      message={t(
        'جست‌وجو یا فیلترها را تغییر دهید.',
        'Try changing the search or filters.',
        'جرّب تغيير البحث أو عوامل التصفية.',
      )}
      onAction={onStartOver}
      title={t('نتیجه‌ای یافت نشد', 'No results found', 'لا توجد نتائج')}
    />
  );
}

/**
 * An undefined onCreate means the person may not add plans, so the guide is offered in place of a
 * button that could not be used. Both forms sit in the same TourTarget, so the tour finds its step
 * either way.
 */
function NoPlans({ onCreate }: { onCreate: (() => void) | undefined }) {
  const t = useTexts();
  const message = t(
    'وام‌ها و خریدهای قسطیت رو ثبت کن تا بدونی سررسیدِ هرکدوم کِیه و چقدر مونده.',
    'Record your loans and purchases on installments to know what is due when, and what is left.',
    'سجّل قروضك ومشترياتك بالتقسيط لتعرف ما المستحق ومتى وكم تبقى.',
  );
  return (
    <TourTarget stepKey="aghsat.cta.create">
      {onCreate ? (
        <EmptyStateView
          actionLabel={t(...words.letsGo)}
          icon="credit_card"
          message={message}
          onAction={onCreate}
          title={t(
            'می‌خوای با هم شروع کنیم به ثبت قسط‌هات؟',
            'Want to start recording your installments together?',
            'هل نبدأ معًا بتسجيل أقساطك؟',
          )}
        />
      ) : (
        <EmptyStateView
          guideLabel={t(...words.howItWorks)}
          icon="credit_card"
          message={message}
          onGuide={() => void pushRoute('/app/guide/aghsat')}
          title={t('وامی ثبت نشده', 'No loans yet', 'لا توجد قروض')}
        />
      )}
    </TourTarget>
  );
}
