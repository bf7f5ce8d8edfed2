// How the person set up the market view: favourites and their order, the unit of the prices. The server keeps it for all
// their devices, and a change shows at once, also without a network.
import { atom, type Getter } from 'jotai';
import { serverDocument } from '#core/live/server-document.ts';
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { CurrencyFormatter } from '#core/model/currency-format.ts';
import { PriceBoardSort } from '#core/model/enums.ts';
import { docOf } from '#core/model/json.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { PriceBoardPrefs } from '#core/model/records/price-board.ts';
import { assetTypesProvider } from '#core/money/assets.ts';
import { currencyListProvider, displayCurrencyProvider } from '#core/money/index.ts';
import { priceUnitOf } from '#core/money/price-unit.ts';
import { guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import { booleans, oneOf, prefAtom } from '#core/state/preferences.ts';
import { coins } from '../logic/board-list.ts';
import { readCoinsTogether } from '../logic/coins.ts';
import { favouriteIdsOf, reordered, toggled } from '../logic/favourites.ts';

const board = '/daraei/price-board';

const readPrefs = (value: unknown) => PriceBoardPrefs.read(docOf(value));

const boardPrefs = serverDocument<PriceBoardPrefs>({
  key: 'market.prefs',
  path: `${board}/prefs`,
  toldAt: { path: board, query: { light: 1, scope: 'pinned' } },
  table: 'price_board_pref',
  read: readPrefs,
  readAnswer: (answer) => readPrefs(docOf(answer).prefs),
  toBody: PriceBoardPrefs.body,
});

/** Undefined until this device has learned it. */
export const boardPrefsProvider = atom((get) => get(boardPrefs.provider).value);

/** What everybody can buy, in the order of the market; without what the person prices by hand. */
export const publicTypesProvider = atom((get) => get(assetTypesProvider).filter(({ isPublic }) => isPublic));

export const favouriteIdsProvider = atom((get) => favouriteIdsOf(get(publicTypesProvider), get(boardPrefsProvider)));
const favouriteSetProvider = atom((get) => new Set(get(favouriteIdsProvider)));
export const isFavouriteProvider = perKey((id) => atom((get) => get(favouriteSetProvider).has(id)));

export const favouritesProvider = atom((get) => {
  const byId = new Map(get(publicTypesProvider).map((type) => [type.id, type]));
  return get(favouriteIdsProvider).flatMap((id) => byId.get(id) ?? []);
});

/** What passes by on home. */
export const pricedFavouritesProvider = atom((get) =>
  get(favouritesProvider).filter(({ currentPrice }) => currentPrice !== null),
);

/** The first change also writes down the favourites and the unit that nobody had chosen yet. */
const change = (edit: (ids: readonly string[]) => readonly string[], more?: Partial<PriceBoardPrefs>) =>
  boardPrefs.change(
    (prefs) => ({ ...prefs, pinnedIds: edit(prefs.pinnedIds), ...more }),
    (prefs) => ({
      ...prefs,
      pinnedIds: favouriteIdsOf(appStore().get(publicTypesProvider), prefs),
      currencyDisplay: unitIn(appStore().get, prefs),
      hasPrefs: true,
    }),
  );

export const toggleFavourite = (id: string) => change((ids) => toggled(ids, id));
export const orderFavourites = (order: readonly string[]) => change((ids) => reordered(ids, order));

export type BoardUnit = 'rial' | 'toman';
export const showPricesIn = (currencyDisplay: BoardUnit) => change((ids) => ids, { currencyDisplay });

/** What the server gives somebody who never changed anything here. */
const usualPrefs: PriceBoardPrefs = { pinnedIds: [], sortedIds: [], hasPrefs: false, currencyDisplay: 'toman' };
export const resetBoard = () => boardPrefs.reset(usualPrefs);
export const restoreBoard = (prefs: PriceBoardPrefs) => boardPrefs.change(() => prefs);

/** Until somebody chose here, prices are written as all other amounts. */
function unitIn(get: Getter, prefs: PriceBoardPrefs | undefined): BoardUnit {
  const isToman = prefs?.hasPrefs
    ? prefs.currencyDisplay === 'toman'
    : get(displayCurrencyProvider) === tomanCurrencyId;
  return isToman ? 'toman' : 'rial';
}

export const boardUnitProvider = atom((get) => unitIn(get, get(boardPrefsProvider)));

/** Tells in which unit the price of a type is written here. */
export const priceUnitsProvider = atom((get) => {
  const currencyId = get(boardUnitProvider) === 'toman' ? tomanCurrencyId : rialCurrencyId;
  const formatter = new CurrencyFormatter(currencyId, get(currencyListProvider), get(localeControllerProvider));
  return (type: AssetType) => priceUnitOf(type, formatter);
});

/** What all digital coins are worth together; null when the server does not know. */
export const coinsTogetherProvider = serverSnapshot({
  load: (client) =>
    guardApiCall(
      (answer) => readCoinsTogether(docOf(answer).market),
      () => client.get(board, { light: 1, category: coins, limit: 1 }),
    ),
  freshFor: 300_000,
  copy: plainCopy('market.coins', readCoinsTogether),
});

export const coinSortProvider = prefAtom('priceBoard.cryptoSort', oneOf(PriceBoardSort), 'marketCap');
export const isCoinCardHiddenProvider = prefAtom('priceBoard.cryptoPulse.hidden', booleans, false);
