// The market: what everything that can be owned costs now, the person's favourites first.
import { useAtom, useAtomValue } from 'jotai';
import { useDeferredValue, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { words } from '#core/model/words.ts';
import { assetTypesProvider, priceBoardProvider } from '#core/money/assets.ts';
import { pushRoute, useOrder } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { openAlertForm } from '#features/alerts/index.ts';
import { showTypePriceChart } from '#features/assets/index.ts';
import { type BoardGroup, coins, groupOrder, typesOnBoard } from '../logic/board-list.ts';
import {
  coinSortProvider,
  coinsTogetherProvider,
  favouriteIdsProvider,
  isCoinCardHiddenProvider,
  publicTypesProvider,
} from '../store/board.ts';
import { CoinSort } from './coins/coin-sort.tsx';
import { CoinsCard } from './coins/coins-card.tsx';
import { arrangeFavourites } from './favourites/arrange-sheet.tsx';
import { ResetFavourites } from './favourites/reset-favourites.tsx';
import { openAsset } from './open.tsx';
import { allText, arrangeText, favouritesText, marketText, searchText, unitText } from './texts.ts';
import { LoadingGrid, TileGrid } from './tile-grid.tsx';
import { choosePriceUnit } from './unit-sheet.tsx';

/**
 * Draws the board of prices and holds the two things that narrow it, the group and the search
 * words. Both go down to Board, which joins them with the stored favourites and the coin order,
 * lets typesOnBoard pick the types and draws either tiles or a fitting empty state. Board changes
 * nothing of this itself: it calls back, and the screen sets the group or closes the search.
 * Pulling down and retrying run the same refresh, which asks for the prices and for the figures of
 * the coins together and waits for both.
 */
const refresh = () =>
  Promise.all([appStore().set(priceBoardProvider, 'now'), appStore().set(coinsTogetherProvider, 'now')]);

export function MarketScreen() {
  const t = useTexts();
  // The value is looked at before the error further down: tiles that are already there stay on
  // screen even when an error is set beside them. The error panel and the loading grid are for the
  // time without a board.
  const { value: board, error } = useAtomValue(priceBoardProvider);
  const types = useAtomValue(publicTypesProvider);
  const favouriteIds = useAtomValue(favouriteIdsProvider);
  const [isCoinCardHidden, hideCoinCard] = useAtom(isCoinCardHiddenProvider);
  // Some group is selected at each moment. Tapping the selected segment again does not empty the
  // choice but goes back to 'all'.
  const [group, setGroup] = useState<BoardGroup>('favourites');
  const [search, setSearch] = useState('');
  const header = useRef<PageSearch>(null);
  const groups = useGroups(types);
  // Decides only whether the button for a new alert is offered. The hook below is called either
  // way, with undefined when it is not allowed, because a hook may not stand behind a condition.
  const mayWatch = useAtomValue(permissionSetProvider).allows('hoshdar_create');
  usePageAction(
    mayWatch
      ? {
          primary: {
            icon: 'add_alert',
            label: t('هشدار جدید', 'New alert', 'تنبيه جديد'),
            onPress: () => void openAlertForm(),
          },
        }
      : undefined,
  );

  // Handles an order to open one asset, named in 'open'. Whether the board has come is passed
  // along, since the types that the name is compared with are needed by then.
  useOrder(['open'], board !== undefined, (order) => {
    // Both sides are put in lower case, so 'BTC' also finds a type whose code is 'btc'. Without
    // 'open' this is undefined, which equals no name, and nothing opens.
    const asked = order.get('open')?.toLowerCase();
    // Reads the store when the order is handled, not what the last rendering saw. It looks through
    // assetTypesProvider and not through the public types above, because the branch below also has
    // an answer for a type that is not public. The name may be an id, a code or a symbol, and the
    // first type that fits wins.
    const type = appStore()
      .get(assetTypesProvider)
      .find(({ id, code, symbol }) => [id, code, symbol].some((name) => name.toLowerCase() === asked));
    // An alert may watch the person's own car, which is not traded here.
    if (type) void (type.isPublic ? openAsset(type.id) : showTypePriceChart(type));
  });

  const chooseGroup = async () => {
    // Offers the same groups as the segments on the page, so both ways of choosing stay in step.
    // Only key, label and icon are taken over; the colour is left out.
    const chosen = await showActionSheet({
      title: marketText(t),
      options: groups.map(({ key, label, icon }): ChoiceOption<BoardGroup> => ({ key, label, icon })),
      present: group,
    });
    // Without a choice the group stays as it was.
    if (chosen) setGroup(chosen);
  };
  // An entry without 'shown' counts as shown, by the default in the filter further down. The two
  // that have it depend on the state: the card of the coins can be brought back only in the group
  // of coins and while it is hidden, and arranging needs at least two favourites.
  const actions: readonly (ToolbarAction & { shown?: boolean })[] = [
    {
      icon: 'tune',
      label: t(...words.category),
      highlighted: group !== 'all',
      onPress: () => void chooseGroup(),
    },
    { icon: 'currency_exchange', label: unitText(t), onPress: () => void choosePriceUnit() },
    {
      icon: 'public',
      label: t('نمایش نبض بازار', 'Show market pulse', 'إظهار نبض السوق'),
      shown: group === coins && isCoinCardHidden,
      // The setter writes the hidden flag itself, so false brings the card back.
      onPress: () => hideCoinCard(false),
    },
    {
      icon: 'swap_vert',
      label: arrangeText(t),
      shown: group === 'favourites' && favouriteIds.length > 1,
      onPress: () => void arrangeFavourites(),
    },
    {
      icon: 'widgets',
      label: t('ویجت صفحه‌ی اصلی', 'Home screen widget', 'أداة الشاشة الرئيسية'),
      onPress: () => void pushRoute('/app/home-widget'),
    },
    guideToolbarAction(t, 'price-board'),
  ];
  // Sets the group here but leaves the search words to the header: they change only through
  // onSearchChanged, and emptying them here alone would leave the field open with its old text.
  const clear = () => {
    header.current?.closeSearch();
    setGroup('all');
  };
  // The search hint is passed only once there is a board to look through. PullToRefresh wraps all
  // three states, so one can also pull down on the error panel or the loading grid.
  return (
    <AppPinnedHeaderPage
      actions={actions.filter(({ shown = true }) => shown)}
      maxVisibleActions={2}
      onSearchChanged={setSearch}
      ref={header}
      searchHint={board && searchText(t)}
      title={marketText(t)}
    >
      <PullToRefresh onRefresh={refresh}>
        {board ? (
          <div className="flex flex-col gap-14">
            <SegmentedFilter
              expand={false}
              label={t(...words.category)}
              onChanged={(key) => setGroup(key === group ? 'all' : key)}
              segments={groups}
              selectedKey={group}
            />
            <Board group={group} onClear={clear} onWiden={() => setGroup('all')} search={search} types={types} />
          </div>
        ) : error ? (
          <ErrorStateView onRetry={() => void refresh()} />
        ) : (
          <LoadingGrid />
        )}
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/** Of the kinds only those of which something is traded. */
function useGroups(types: readonly AssetType[]) {
  const t = useTexts();
  // The kinds that occur among the given types. A kind without a single type gets no segment,
  // which would lead to an empty list.
  const traded = new Set(types.map(({ category }) => category));
  // The first two are there whatever is traded. The rest follow groupOrder, not the order in which
  // the types arrive, so the segments do not change places with new prices. The const assertions
  // keep the keys literal, as setGroup needs them.
  return [
    { key: 'all', label: allText(t), icon: 'grid_view' },
    { key: 'favourites', label: favouritesText(t), icon: 'favorite', color: colorOf('danger') },
    ...groupOrder
      .filter((kind) => traded.has(kind))
      .map((kind) => ({ key: kind, label: t(...assetKindLabels[kind]), ...assetKindLooks[kind] }) as const),
  ] as const;
}

interface BoardProps {
  types: readonly AssetType[];
  group: BoardGroup;
  search: string;
  /**
   * Closes the search and shows the whole market, while onWiden changes the group and keeps the
   * words.
   */
  onClear: () => void;
  /** Searches the whole market for the same words. */
  onWiden: () => void;
}

function Board({ types, group, search, onClear, onWiden }: BoardProps) {
  const t = useTexts();
  const language = useLanguage();
  const favouriteIds = useAtomValue(favouriteIdsProvider);
  const sort = useAtomValue(coinSortProvider);
  // Typing goes on while thousands of names are looked through.
  const view = useDeferredValue({ group, search, sort });
  const shown = typesOnBoard(types, favouriteIds, view, language);
  // Words made of spaces alone count as no search.
  const isSearched = view.search.trim() !== '';
  const isAmongFavourites = view.group === 'favourites';
  // The count is left out where it says little: for the whole market without a search, and for a
  // single favourite. Two favourites give a line with 2, and three hits for a word within 'all'
  // give one with 3. The button for the order hangs on this line, so it too needs two favourites.
  const isCounted = shown.length > 0 && (isAmongFavourites ? shown.length > 1 : isSearched || view.group !== 'all');
  // With nothing to show, the order of the cases matters. Words within a group, favourites
  // included, lead to the offer to search everywhere. Words in 'all', or a kind that is empty,
  // lead to clearing. What remains is a person without favourites, who is told how to add one.
  return (
    <>
      {view.group === coins && (
        <>
          {!isSearched && <CoinsCard />}
          <CoinSort />
        </>
      )}
      {isCounted && (
        <div className="flex min-h-32 items-center justify-between text-caption text-text-muted">
          {t(`نمایش ${shown.length} مورد`, `Show ${shown.length} items`, `عرض ${shown.length} عنصرًا`)}
          {isAmongFavourites && !isSearched && (
            <AppButton
              icon="swap_vert"
              label={t('ترتیب', 'Reorder', 'ترتيب')}
              onPress={() => void arrangeFavourites()}
              size="xs"
              variant="tertiary"
            />
          )}
        </div>
      )}
      {shown.length > 0 ? (
        <TileGrid isAmongFavourites={isAmongFavourites} types={shown} />
      ) : isSearched && view.group !== 'all' ? (
        <EmptyStateView
          actionLabel={t('جست‌وجو در همه', 'Search everywhere', 'البحث في الكل')}
          icon="search_off"
          onAction={onWiden}
          title={t('اینجا پیدا نشد', 'Not found here', 'غير موجود هنا')}
        />
      ) : isSearched || !isAmongFavourites ? (
        <EmptyStateView
          actionLabel={t(...words.clearFilters)}
          icon="search_off"
          message={t(
            'جست‌وجو یا فیلترها را تغییر دهید.',
            'Try changing the search or filters.',
            'جرّب تغيير البحث أو عوامل التصفية.',
          )}
          onAction={onClear}
          title={t('دارایی‌ای پیدا نشد', 'No assets found', 'لا توجد أصول')}
        />
      ) : (
        <EmptyStateView
          actionLabel={allText(t)}
          icon="favorite_border"
          onAction={onClear}
          title={t(
            'هنوز علاقه‌مندی‌ای نداری؛ روی قلبِ هر دارایی بزن.',
            'No favourites yet — tap the heart on any asset.',
            'لا توجد مفضلة بعد؛ اضغط على قلب أي أصل.',
          )}
        />
      )}
      {isAmongFavourites && !isSearched && <ResetFavourites />}
    </>
  );
}
