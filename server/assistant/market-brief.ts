// What the market did lately, and what there is for whoever wants it calm or can bear it wild. It only looks back.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Doc } from '#core/model/record.ts';
import { type Asset, assets } from '#server/features/market/assets.ts';
import { priceAt } from '#server/features/market/prices.ts';
import type { Basis } from '#server/features/plan/basis.ts';

const weeks = 13;

/** How far it usually moved from one week to the next, and how far in all, as shares. */
function pastOf({ code }: Asset, now: number) {
  // Oldest first: `back` 0 is 13 weeks ago and `back` 13 is `now`, so 14 prices give 13 moves. A
  // price that cannot be had becomes 0.
  const prices = Array.from({ length: weeks + 1 }, (_, back) => priceAt(code, now - (weeks - back) * 7 * dayMs) ?? 0);
  // One gap drops the asset altogether, which also keeps the divisions below from meeting a zero.
  if (prices.some((price) => price <= 0)) return;
  // The slice shifts by one, so `prices[index]` is the week before: 100 and then 103 gives 0.03.
  const moves = prices.slice(1).map((price, index) => price / prices[index]! - 1);
  const mean = moves.reduce((sum, move) => sum + move, 0) / weeks;
  // Measured around the mean and not around zero: an asset that gains the same 2% every week has
  // hardly any swing and counts as `safe`.
  const swing = Math.sqrt(moves.reduce((sum, move) => sum + (move - mean) ** 2, 0) / weeks);
  return { swing, change: prices.at(-1)! / prices[0]! - 1 };
}

/** Up to which weekly swing an asset belongs there. */
const baskets = [
  ['safe', 0.005],
  ['balanced', 0.04],
  ['volatile', Number.POSITIVE_INFINITY],
] as const;
const perBasket = 3;

/** Everybody has heard of these. */
const told = ['usd_market', 'gold_18k', 'btc_nobitex'];

export function marketBrief({ t, language, now }: Basis): Doc {
  const known = assets.slice(0, 60).flatMap((asset) => {
    const past = pastOf(asset, now);
    return past ? [{ asset, ...past }] : [];
  });
  const swingName = (swing: number) => {
    const percent = formatPercent(swing * 100, language, 1);
    return t(`نوسان هفتگی ${percent}`, `moves ${percent} a week`, `تقلب أسبوعي ${percent}`);
  };
  const lines = told.flatMap((code) => {
    const asset = assets.find((held) => held.code === code);
    const [price, before] = [priceAt(code, now), priceAt(code, now - 30 * dayMs)];
    // Without a price for now or for 30 days ago there is no line, so `marketBrief` may hold fewer
    // than three, or none.
    if (!asset || !price || !before) return [];
    const change = price / before - 1;
    const percent = formatPercent(Math.abs(change) * 100, language, 1);
    return change >= 0
      ? t(
          `${asset.name} در یک ماه ${percent} گران شد.`,
          `${asset.name} rose by ${percent} in a month.`,
          `ارتفع ${asset.name} بنسبة ${percent} خلال شهر.`,
        )
      : t(
          `${asset.name} در یک ماه ${percent} ارزان شد.`,
          `${asset.name} fell by ${percent} in a month.`,
          `انخفض ${asset.name} بنسبة ${percent} خلال شهر.`,
        );
  });
  return {
    marketBrief: lines,
    baskets: baskets.map(([key, most], index) => {
      // Each basket begins where the one before it ends, so `baskets` must stay in rising order. A
      // swing of exactly 0.04 is `volatile`, not `balanced`.
      const least = baskets[index - 1]?.[1] ?? 0;
      const fitting = known.filter(({ swing }) => swing >= least && swing < most);
      // Reversed, so that the earliest asset of a class is written last and stays. A key keeps the
      // place where it was first put, so classes come in the order of their last fitting asset:
      // gold A, currency B, gold C gives B, then A.
      const classes = new Map(fitting.toReversed().map((one) => [one.asset.assetClass, one]));
      const shown = [...classes.values()].toReversed().slice(0, perBasket);
      return {
        key,
        items: shown.map(({ asset, change, swing }) => ({
          name: asset.name,
          return_3m_pct: Math.round(change * 10_000) / 100,
          volatility_label: swingName(swing),
        })),
      };
    }),
  };
}
