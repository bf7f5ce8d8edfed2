// The household's cheques, written or received: what they come to, when they fall due, and how each of them stands.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { formatNumber } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { type ChequeFilter, chequeFilters, filterCheques, findCheques, lateFirst } from '../logic/cheque-list.ts';
import { chequesProvider } from '../store/cheques.ts';
import { ChequeRow } from './cheque-row.tsx';
import { type ChequeSide, chequeSides } from './cheque-sides.ts';
import { ChequeForecastCard, ChequeTotalsCard } from './cheque-sums.tsx';
import { openChequeForm } from './open-cheque.tsx';
import { newChequeText } from './texts.ts';

/**
 * Typed over `ChequeFilter`, so a filter added there won't compile until it has a label here. The
 * entries are functions because this table is built once, while the language is only known at
 * render.
 */
const filterText: Readonly<Record<ChequeFilter, (t: Texts) => string>> = {
  open: (t) => t('باز', 'Open', 'مفتوحة'),
  today: (t) => t(...words.today),
  week: (t) => t('۷ روز آینده', 'Next 7 days', 'الأيام الـ7 القادمة'),
  overdue: (t) => t('عقب‌افتاده', 'Overdue', 'متأخرة'),
  done: (t) => t('بسته‌شده', 'Closed', 'مغلقة'),
};

/**
 * Holds the filter, search and side, and chooses between the list, the first fetch and the
 * invitation to add a cheque. The state lives here rather than in `Cheques` because the page
 * header and the add button need it too.
 */
export function ChequesScreen() {
  const t = useTexts();
  // Gives `startOver` a way to close the search field, which belongs to the page header.
  const header = useRef<PageSearch>(null);
  // No value means still loading, and an empty list means there are no cheques. The body tests
  // `length` first and then leaves it to `FirstFetch` to tell the two apart.
  const cheques = useAtomValue(chequesProvider);
  const mayCreate = useAtomValue(permissionSetProvider).allows('chek_create');
  // 'open' is the resting state: it isn't listed among the active filters in the header, and
  // `startOver` goes back to it.
  const [filter, setFilter] = useState<ChequeFilter>('open');
  const [search, setSearch] = useState('');
  const [side, setSide] = useState<ChequeSide>('pardakhti');
  // What was just written down is in sight.
  const addCheque = async () => {
    tellTour('chek.cta.create');
    // Resolves to the side of the saved cheque, or to nothing if none was saved, and then the side
    // stays. After a received cheque is added from the issued side, the list switches to received.
    // Filter and search aren't touched.
    const saved = await openChequeForm();
    if (saved) setSide(saved);
  };
  // The hook is called on every render and gets undefined when adding isn't allowed, as a hook
  // must not be called conditionally.
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: newChequeText(t), tourKey: 'chek.fab', onPress: () => void addCheque() } }
      : undefined,
  );
  // Resets filter and search but keeps the side. `setSearch` isn't called here: it is wired to
  // `onSearchChanged`, so the text held by the screen changes when the header reports it.
  const startOver = () => {
    header.current?.closeSearch();
    setFilter('open');
  };
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(t, 'chek')]}
      filterLabels={filter === 'open' ? [] : [filterText[filter](t)]}
      maxVisibleActions={2}
      onClearFilters={startOver}
      onSearchChanged={setSearch}
      ref={header}
      searchHint={cheques?.length ? t('جست‌وجوی چک…', 'Search cheques…', 'البحث في الشيكات…') : undefined}
      title={t('مدیریت چک', 'Cheque management', 'إدارة الشيكات')}
      tourKey="chek.page.help"
    >
      <SyncedContent>
        {cheques?.length ? (
          <Cheques
            cheques={cheques}
            filter={filter}
            onFilter={setFilter}
            onSide={setSide}
            onStartOver={startOver}
            search={search}
            side={side}
          />
        ) : (
          <FirstFetch loading={!cheques}>
            <NoCheques mayCreate={mayCreate} onAdd={() => void addCheque()} />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

/**
 * The state stays with the screen, and changes go back through the callbacks.
 */
interface ChequesProps {
  /**
   * Cheques of both sides, not yet narrowed. The screen renders the list only when there is at
   * least one.
   */
  cheques: readonly Chek[];
  filter: ChequeFilter;
  search: string;
  side: ChequeSide;
  onSide: (side: ChequeSide) => void;
  onFilter: (filter: ChequeFilter) => void;
  onStartOver: () => void;
}

/**
 * Narrows the cheques step by step: by side, by search, by filter, and then by order. The cards
 * above the list sit in its header, so they scroll along with the rows. The list's `resetKey` is
 * made of side, filter and search, so a change in one of them resets it, while picking a month in
 * the forecast doesn't.
 */
function Cheques({ cheques, filter, search, side, onSide, onFilter, onStartOver }: ChequesProps) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // Only the forecast card uses this; the rows aren't filtered by month. It is kept when the side
  // changes, and if the other side has no such month the card falls back to one of its own.
  const [month, setMonth] = useState<string>();
  // Compares two yes-or-no answers instead of the types themselves. A cheque whose type is
  // anything but 'daryafti' therefore counts as issued and can't drop out of both sides.
  const ofSide = cheques.filter(({ chekType }) => (chekType === 'daryafti') === (side === 'daryafti'));
  // Only the rows are searched. Totals, forecast and the counts on the filters use `ofSide`, so
  // with 3 open cheques and a search that fits one of them, the filter still says 3 while a single
  // row is shown.
  const found = filterCheques(findCheques(ofSide, search), filter, today);
  // Late cheques come first except under 'done', where the order from the filter is kept.
  const shown = filter === 'done' ? found : lateFirst(found, today);
  return (
    <IncrementalListView
      header={
        <>
          <TourTarget stepKey="chek.page.summary">
            <ChequeTotalsCard cheques={ofSide} side={side} />
          </TourTarget>
          <ChequeForecastCard cheques={ofSide} onSelected={setMonth} selected={month} />
          <TourTarget stepKey="chek.page.side">
            <SegmentedFilter onChanged={onSide} segments={chequeSides(t)} selectedKey={side} />
          </TourTarget>
          <TourTarget stepKey="chek.page.filters">
            <SegmentedFilter
              expand={false}
              onChanged={onFilter}
              segments={chequeFilters.map((key) => ({
                key,
                label: filterText[key](t),
                count: formatNumber(filterCheques(ofSide, key, today).length, { language }),
              }))}
              selectedKey={filter}
            />
          </TourTarget>
          {shown.length === 0 && (
            <NothingFound isNarrowed={filter !== 'open' || search.trim() !== ''} onStartOver={onStartOver} />
          )}
        </>
      }
      itemBuilder={(cheque, index) => (
        <TourTarget stepKey={index === 0 ? 'chek.page.row' : undefined}>
          <ChequeRow cheque={cheque} />
        </TourTarget>
      )}
      items={shown}
      resetKey={`${side} ${filter} ${search}`}
    />
  );
}

/**
 * Stands in the list's header, so the totals and filters stay in reach when no row is left.
 */
function NothingFound({ isNarrowed, onStartOver }: { isNarrowed: boolean; onStartOver: () => void }) {
  const t = useTexts();
  // With the 'open' filter and a blank search there is nothing to clear, so no button is offered.
  // A search of spaces alone counts as blank, since the caller trims it.
  if (!isNarrowed) {
    return <EmptyStateView icon="receipt_long" title={t('هیچ چکی باز نیست', 'No open cheques', 'لا شيكات مفتوحة')} />;
  }
  return (
    <EmptyStateView
      actionLabel={t(...words.clearFilters)}
      icon="search_off"
      message={t(
        'جست‌وجو یا فیلترها را تغییر بده.',
        'Try changing the search or filters.',
        'جرّب تغيير البحث أو عوامل التصفية.',
      )}
      onAction={onStartOver}
      title={t('چکی مطابق جست‌وجو پیدا نشد', 'No cheque matches your search', 'لا يوجد شيك مطابق للبحث')}
    />
  );
}

/**
 * Someone who may add cheques gets a button to the form; anyone else is pointed to the guide, as
 * the form would be of no use to them. Both versions sit in the tour step 'chek.cta.create', the
 * name `addCheque` reports when it starts.
 */
function NoCheques({ mayCreate, onAdd }: { mayCreate: boolean; onAdd: () => void }) {
  const t = useTexts();
  // Shared by both versions; only the title and the button differ.
  const message = t(
    'چک‌های پرداختی و دریافتیت رو ثبت کن تا قبل از هر سررسید خبرت کنیم.',
    'Track issued and received cheques and get reminded before each due date.',
    'تابع الشيكات الصادرة والواردة واحصل على تذكير قبل كل استحقاق.',
  );
  return (
    <TourTarget stepKey="chek.cta.create">
      {mayCreate ? (
        <EmptyStateView
          actionLabel={t(...words.letsGo)}
          icon="receipt_long"
          message={message}
          onAction={onAdd}
          title={t(
            'می‌خوای با هم شروع کنیم به ثبت چک‌هات؟',
            'Want to start adding your cheques together?',
            'هل نبدأ معًا بإضافة شيكاتك؟',
          )}
        />
      ) : (
        <EmptyStateView
          guideLabel={t(...words.howItWorks)}
          icon="receipt_long"
          message={message}
          onGuide={() => void pushRoute('/app/guide/chek')}
          title={t('هنوز چکی ثبت نکرده‌اید', 'No cheques yet', 'لا توجد شيكات بعد')}
        />
      )}
    </TourTarget>
  );
}
