// How the worth of everything moved: today, this week, and since it was bought.
import { atom } from 'jotai';
import { changeOfDay, changeSince, type PortfolioChange } from '#core/model/assets/returns.ts';
import { dayMs } from '#core/model/day-number.ts';
import type { PortfolioWindow } from '#core/model/enums.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import {
  assetTypeProvider,
  assetTypesProvider,
  portfolioProvider,
  priceSparkOf,
  steadyPortfolioProvider,
} from '#core/money/assets.ts';
import { now } from '#core/platform/phone.ts';

/**
 * Derives jotai atoms that value the present holdings at other moments' prices. The spark prices
 * of the held types are gathered into one map, which feeds both the weekly change and the weekly
 * series, and the day's series is the tail of the weekly one. Without a portfolio the changes are
 * undefined, whereas the series are empty. The benchmarks are found by code among the asset types
 * and do not depend on what is held.
 */
const noPrices: readonly number[] = [];
const weekMs = 7 * dayMs;

/** The prices of a week, of the types that are held. */
const pricesOfWeekProvider = atom((get): ReadonlyMap<string, readonly number[]> => {
  const held = get(steadyPortfolioProvider)?.holdings ?? [];
  return new Map(held.map(({ type: { id } }) => [id, get(priceSparkOf(id)).value ?? noPrices]));
});

export const changesProvider = atom((get): Readonly<Record<PortfolioWindow, PortfolioChange>> | undefined => {
  const portfolio = get(portfolioProvider);
  if (!portfolio) return;
  const prices = get(pricesOfWeekProvider);
  const { holdings, value, profit, profitPercent } = portfolio;
  // Sums only holdings whose profit is known: if 300 of a portfolio worth 400 has a profit,
  // coverage is 300 / 400 = 0.75.
  const known = holdings.reduce((sum, holding) => sum + (holding.profit === null ? 0 : holding.value), 0);
  return {
    day: changeOfDay(holdings, now()),
    week: changeSince(holdings, now() - weekMs, ({ id }) => prices.get(id)?.[0]),
    all: { change: profit, percent: profitPercent, coverage: value > 0 ? known / value : 1 },
  };
});

const pointsOfDay = 24;

/** What is held now at the prices of the week, the oldest first; assets without a past are left out. */
export const worthOverWeekProvider = atom((get): readonly number[] => {
  const prices = get(pricesOfWeekProvider);
  const held = (get(steadyPortfolioProvider)?.holdings ?? []).flatMap(({ type, value, unknown }) => {
    const past = prices.get(type.id) ?? noPrices;
    return !unknown && past.length > 1 ? [{ past, perPrice: value / type.currentPrice! }] : [];
  });
  // The shortest past sets the length, and all series are aligned at their newest price: with
  // lengths 100 and 60, the longer one starts at index 40. With nothing to count, Math.min returns
  // Infinity, which the next line catches.
  const count = Math.min(...held.map(({ past }) => past.length));
  if (!Number.isFinite(count)) return noPrices;
  // perPrice turns a price into worth: a value of 500 at a price of 50 gives 10, so a past price
  // of 45 adds 450.
  return Array.from({ length: count }, (_, index) =>
    held.reduce((sum, { past, perPrice }) => sum + past[past.length - count + index]! * perPrice, 0),
  );
});

/**
 * A series shorter than this comes back whole.
 */
export const worthTodayProvider = atom((get) => get(worthOverWeekProvider).slice(-pointsOfDay));

/** What people measure themselves by. */
const benchmarks = ['gold_18k', 'usd_market'];

export type Benchmark = AssetType & { readonly change24hPct: number };

export const benchmarksProvider = atom((get): readonly Benchmark[] => {
  const types = get(assetTypesProvider);
  // A code without a type, or an id without a value, becomes an empty array and so vanishes; the
  // order of the codes is kept.
  return benchmarks
    .flatMap((code) => types.find((type) => type.code === code)?.id ?? [])
    .flatMap((id) => get(assetTypeProvider(id)) ?? [])
    .filter((type): type is Benchmark => type.change24hPct !== null);
});
