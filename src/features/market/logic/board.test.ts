/*
 * Checks the pure rules of the market board on a small made-up market, without a store or a
 * server. One part covers favourites: the usual ones, toggling and reordering. Another runs
 * typesOnBoard through its groups, sort orders and searches, and the last covers the sums and
 * shares of digital coins.
 */
import { expect, test } from 'vitest';
import { pricedAt } from '#core/model/assets/testing.ts';
import type { AssetKind } from '#core/model/enums.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { PriceBoardPrefs } from '#core/model/records/price-board.ts';
import { type BoardView, coins, typesOnBoard } from './board-list.ts';
import { circulatingShare, readCoinsTogether, shareOfOthers } from './coins.ts';
import { favouriteIdsOf, reordered, toggled } from './favourites.ts';

/**
 * The id doubles as the code, which is how favouriteIdsOf finds the usual prices among these
 * types.
 */
const type = (id: string, name: string, category: AssetKind, change24hPct = 0, capUsd = 0) =>
  pricedAt(1, { id, code: id, name, symbol: id.toUpperCase(), category, change24hPct, market: { capUsd } });

/**
 * The order matters: gold stands before the dollar, and the coins are not sorted by worth (900,
 * 20, 300), so a result in the right order cannot simply be the input passed through.
 */
const market = [
  type('gold_18k', 'طلای ۱۸ عیار', 'tala'),
  type('usd_market', 'دلار آمریکا', 'arz'),
  type('cad', 'دلار', 'arz'),
  type('btc', 'بیت‌کوین', coins, -2, 900),
  type('ada', 'کاردانو', coins, 5, 20),
  type('eth', 'اتریوم', coins, 1, 300),
];
const prefs = (pinnedIds: readonly string[], hasPrefs = true) => PriceBoardPrefs.read({ pinnedIds, hasPrefs });

test('until somebody chooses, the usual prices are favourites; then their own, also without any', () => {
  expect(favouriteIdsOf(market, undefined)).toEqual(['usd_market', 'gold_18k']);
  // With hasPrefs false the pinned "eth" is ignored; in the next line an empty list with hasPrefs
  // true counts as a choice.
  expect(favouriteIdsOf(market, prefs(['eth'], false))).toEqual(['usd_market', 'gold_18k']);
  expect(favouriteIdsOf(market, prefs([]))).toEqual([]);
  // Adding "c" puts it last, giving a, b, c; toggling "a" then removes it.
  expect(toggled(toggled(['a', 'b'], 'c'), 'a')).toEqual(['b', 'c']);
  expect(reordered(['a', 'b', 'gone'], ['b', 'a'])).toEqual(['b', 'a', 'gone']);
});

const all: BoardView = { group: 'all', search: '', sort: 'marketCap' };

// Each row changes only what it names in the base view. By gain the coins run 5, 1, -2. In the
// search for the dollar, "cad" wins because its whole name is the searched word, although
// "usd_market" is a favourite and stood before it.
test.each<[string, Partial<BoardView>, string]>([
  ['favourites in their order, then the market in its own', {}, 'eth usd_market gold_18k cad btc ada'],
  ['favourites alone, without what is not traded now', { group: 'favourites' }, 'eth usd_market'],
  ['a kind', { group: 'arz' }, 'usd_market cad'],
  ['coins by worth', { group: coins }, 'btc eth ada'],
  ['coins by gain', { group: coins, sort: 'gainers' }, 'ada eth btc'],
  ['coins by loss', { group: coins, sort: 'losers' }, 'btc eth ada'],
  ['coins by name', { group: coins, sort: 'alphabetical' }, 'eth btc ada'],
  ['the best match first', { search: 'دلار' }, 'cad usd_market'],
  ['Arabic letters and a missing space', { search: 'بيتكوين' }, 'btc'],
  ['a search among favourites', { group: 'favourites', search: 'ETH' }, 'eth'],
])('the board shows %s', (_name, view, ids) => {
  // "gone" is a favourite that the market does not list, and it must drop out silently.
  const shown = typesOnBoard(market, ['eth', 'gone', 'usd_market'], { ...all, ...view }, 'fa');
  expect(shown.map(({ id }) => id).join(' ')).toBe(ids);
});

test('what all coins are worth is told only when it is known, and shares stay within the whole', () => {
  expect(readCoinsTogether({ capUsd: '0', btcDominancePct: 50 })).toBeNull();
  // The worth arrives as text and is still read as a number; 120 percent is cut to 100, and a
  // missing share becomes 0 while a missing volume stays null.
  const together = readCoinsTogether({ capUsd: '2e12', btcDominancePct: 120 })!;
  expect(together).toMatchObject({ btcDominancePct: 100, ethDominancePct: 0, volume24hUsd: null });
  expect(shareOfOthers({ ...together, btcDominancePct: 60, ethDominancePct: 30 })).toBe(10);
});

test.each([
  [19, 21, 90.47],
  [30, 21, 100],
  [19, 0, null],
  [19, undefined, null],
])('%s of %s coins in circulation are %s percent', (circulatingSupply, maxSupply, share) => {
  const { market } = AssetType.read({ market: { capUsd: 1, circulatingSupply, maxSupply } });
  const found = circulatingShare(market!);
  // Cutting to two decimals avoids comparing long fractions: 19 of 21 is 90.476…, which becomes
  // 90.47. A null passes through untouched.
  expect(found && Math.floor(found * 100) / 100).toBe(share);
});
