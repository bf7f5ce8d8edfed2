// Everything that the household owns beside its accounts: what it is worth, what it is made of, and each asset in a row.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import type { Portfolio } from '#core/model/assets/holdings.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import type { AssetKind } from '#core/model/enums.ts';
import { words } from '#core/model/words.ts';
import { dealsProvider, priceBoardProvider, steadyPortfolioProvider } from '#core/money/assets.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { requestSync } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { reducesMotion } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { everyHolding, type HoldingFilter } from '../../logic/holding-list.ts';
import { openPurchaseForm, openSaleForm } from '../open.tsx';
import { assetsTitle, historyText, trendText } from '../texts.ts';
import { AllSold } from './all-sold.tsx';
import { exportPortfolio } from './export-portfolio.ts';
import { showHoldingFilter } from './filter-sheet.tsx';
import { showHistory } from './history-list.tsx';
import { HoldingList } from './holding-list.tsx';
import { PortfolioSections } from './portfolio-sections.tsx';

/**
 * Puts together the page of the household's assets and holds the state that its parts share. The
 * search text and the filter live in PortfolioScreen: the header and the filter sheet change them,
 * and the list reads them. A tap on a kind in the upper sections goes through showKind, which
 * narrows the list and scrolls to it. Without holdings the page waits for the first data, then
 * tells a household that never recorded a deal from one that has sold everything. The purchase
 * form is opened by buy, both from the page action and from the first-asset invitation.
 */
function buy() {
  tellTour('daraei.cta.create');
  void openPurchaseForm();
}

const refresh = () => {
  // The sync is only requested here. What the pull gesture gets back is the result of the price
  // board's update, so the sync itself is not waited for.
  requestSync({ now: true });
  return appStore().set(priceBoardProvider, 'now');
};

export function PortfolioScreen() {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const mayCreate = permissions.allows('daraei_create');
  const portfolio = useAtomValue(steadyPortfolioProvider);
  const deals = useAtomValue(dealsProvider);
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState(everyHolding);
  const header = useRef<PageSearch>(null);
  const list = useRef<HTMLDivElement>(null);
  // False both while the portfolio has not arrived and when it is empty. The two cases are told
  // apart further down, where FirstFetch is given its loading flag.
  const hasHoldings = portfolio !== undefined && portfolio.holdings.length > 0;
  // True when neither a purchase nor a sale was ever recorded; past deals without holdings lead to
  // AllSold instead. While deals is undefined the first comparison is already false, so
  // deals.sales is not reached.
  const isEmpty = deals?.purchases.length === 0 && deals.sales.length === 0;

  // Without the create permission the page registers no action at all. With it, buying is offered
  // even to an empty portfolio, while selling joins the menu once there is something to sell.
  usePageAction(
    mayCreate
      ? {
          primary: {
            icon: 'add_shopping_cart',
            color: colorOf('success'),
            label: t('خرید یا افزودن دارایی', 'Buy or add an asset', 'شراء أو إضافة أصل'),
            description: t(
              'خرید تازه، یا چیزی که از قبل داری',
              'A new purchase, or something you already own',
              'شراء جديد، أو شيء تملكه من قبل',
            ),
            tourKey: 'daraei.fab',
            onPress: buy,
          },
          actions: hasHoldings
            ? [
                {
                  icon: 'sell',
                  color: colorOf('danger'),
                  label: t('فروش دارایی', 'Sell an asset', 'بيع أصل'),
                  description: t(
                    'از موجودی‌ات کم می‌شه و در تاریخچه می‌مونه',
                    'Reduces your holdings and stays in the history',
                    'يُخصم من رصيدك ويبقى في السجل',
                  ),
                  onPress: () => void openSaleForm(),
                },
              ]
            : [],
          opensMenu: true,
        }
      : undefined,
  );

  // Looks at the kinds alone. An order other than by value also highlights the toolbar button, but
  // it yields no filter label in the header.
  const isFiltered = filter.kinds.size > 0;
  // An entry with shown set to false is filtered out when the header gets the list. An entry that
  // leaves it out counts as shown.
  const actions: readonly (ToolbarAction & { shown?: boolean })[] = [
    {
      icon: 'tune',
      label: t('فیلتر و مرتب‌سازی', 'Filter & sort', 'التصفية والترتيب'),
      shown: hasHoldings,
      highlighted: isFiltered || filter.order !== 'value',
      // Hands over the current filter together with its setter, so a choice made in the sheet
      // takes effect in the state of this page. The search text goes along as well.
      onPress: () => void showHoldingFilter(filter, search, setFilter),
    },
    {
      icon: 'insights',
      label: trendText(t),
      shown: permissions.allows('daraei_portfolio'),
      onPress: () => void pushRoute('/app/daraei/report'),
    },
    { icon: 'history', label: historyText(t), shown: hasHoldings, onPress: () => void showHistory() },
    {
      icon: 'download',
      label: t(...words.export),
      shown: hasHoldings,
      onPress: () => void exportPortfolio(),
    },
    {
      icon: 'category',
      label: t('انواع دارایی من', 'My Asset Types', 'أنواع أصولي'),
      shown: mayCreate,
      onPress: () => void pushRoute('/app/daraei/my-types'),
    },
    guideToolbarAction(t, 'daraei'),
  ];
  // Replaces the whole filter instead of adding to it: after two kinds were picked, a tap on a
  // third leaves just the third, ordered by value. The search is closed so that it does not narrow
  // the chosen kind further.
  const showKind = (kind: AssetKind) => {
    header.current?.closeSearch();
    setFilter({ kinds: new Set([kind]), order: 'value' });
    // The list lies below the sections that were tapped, so the page moves to it. Someone who
    // asked for less motion gets a jump instead of a glide.
    list.current?.scrollIntoView({ behavior: reducesMotion() ? 'instant' : 'smooth' });
  };
  return (
    <AppPinnedHeaderPage
      actions={actions.filter(({ shown = true }) => shown)}
      filterLabels={[...filter.kinds].map((kind) => t(...assetKindLabels[kind]))}
      maxVisibleActions={1}
      onClearFilters={() => setFilter(everyHolding)}
      onSearchChanged={setSearch}
      ref={header}
      searchHint={hasHoldings ? t('جست‌وجوی دارایی…', 'Search assets…', 'البحث في الأصول…') : undefined}
      title={assetsTitle(t)}
      tourKey="daraei.page.headerActions"
    >
      <SyncBanner />
      <PullToRefresh onRefresh={refresh}>
        {hasHoldings ? (
          <Holdings
            filter={filter}
            list={list}
            onClear={() => {
              // Closes the search and resets the filter, as either one can be what left the list
              // without a match. The header's own clear button resets the filter alone.
              header.current?.closeSearch();
              setFilter(everyHolding);
            }}
            onKind={showKind}
            portfolio={portfolio}
            search={search}
          />
        ) : (
          <FirstFetch loading={!portfolio || !deals}>
            {isEmpty ? <FirstAsset mayCreate={mayCreate} /> : <AllSold />}
          </FirstFetch>
        )}
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

interface HoldingsProps {
  portfolio: Portfolio;
  filter: HoldingFilter;
  search: string;
  /**
   * The ref belongs to PortfolioScreen, which needs the element for scrolling, and is attached
   * here to the wrapper of the list.
   */
  list: React.Ref<HTMLDivElement>;
  onClear: () => void;
  onKind: (kind: AssetKind) => void;
}

/** Whoever searches wants to see what is found, not the sums above it. */
function Holdings({ portfolio, filter, search, list, onClear, onKind }: HoldingsProps) {
  // Trimming means that a search of nothing but spaces leaves the sections in place. The list gets
  // the full set of holdings and applies the filter and the search itself.
  return (
    <>
      {!search.trim() && <PortfolioSections onKind={onKind} />}
      <div className="scroll-mt-80" ref={list}>
        <HoldingList filter={filter} holdings={portfolio.holdings} onClear={onClear} search={search} />
      </div>
    </>
  );
}

/**
 * Two versions of the empty page. Without the create permission there is no button to buy, just a
 * way to the guide. With it the panel is a target of the tour, under the same key that buy reports
 * when it is pressed.
 */
function FirstAsset({ mayCreate }: { mayCreate: boolean }) {
  const t = useTexts();
  if (!mayCreate) {
    return (
      <EmptyStateView
        icon="diamond"
        guideLabel={t(...words.howItWorks)}
        onGuide={() => void pushRoute('/app/guide/daraei')}
        title={t('دارایی‌ای ثبت نشده', 'No assets yet', 'لا توجد أصول بعد')}
      />
    );
  }
  return (
    <TourTarget stepKey="daraei.cta.create">
      <EmptyStateView
        actionLabel={t(...words.letsGo)}
        icon="diamond"
        message={t('یا خودت مستقیم بزن +', 'or just tap + yourself', 'أو اضغط + بنفسك مباشرة')}
        onAction={buy}
        title={t(
          'می‌خوای با هم شروع کنیم به ثبت دارایی‌هات؟',
          'Want to start logging your assets together?',
          'هل تريد أن نبدأ معًا بتسجيل أصولك؟',
        )}
      />
    </TourTarget>
  );
}
