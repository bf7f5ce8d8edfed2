// What digital coins are worth as a whole. All of it is in dollars, in every language and for every household.
import { formatCompactAmount, formatPrice } from '#core/model/format.ts';
import { docOf, numberOrNull } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { lenient, lenientTextOr, time } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import type { CoinMarket } from '#core/model/records/asset-type.ts';

const within = (percent: number) => Math.min(Math.max(percent, 0), 100);
const number = lenient(numberOrNull);
const share = lenient((value) => within(numberOrNull(value) ?? 0));

const CoinsTogether = record('CoinsTogether', {
  capUsd: number,
  volume24hUsd: number,
  capChange24hPct: number,
  btcDominancePct: share,
  ethDominancePct: share,
  source: lenientTextOr(''),
  at: time,
});
export type CoinsTogether = ReturnType<typeof CoinsTogether.read>;

/** Null while nobody knows what they are worth. */
export function readCoinsTogether(value: unknown): CoinsTogether | null {
  const together = CoinsTogether.read(docOf(value));
  return together.capUsd !== null && together.capUsd > 0 ? together : null;
}

/** Of what neither of the two large ones holds. */
export const shareOfOthers = ({ btcDominancePct, ethDominancePct }: CoinsTogether) =>
  within(100 - btcDominancePct - ethDominancePct);

/** How much of all that there will ever be is in circulation, in percent. */
export function circulatingShare({ circulatingSupply, maxSupply }: CoinMarket): number | null {
  if (!circulatingSupply || !maxSupply || circulatingSupply < 0 || maxSupply < 0) return null;
  return within((circulatingSupply / maxSupply) * 100);
}

export const formatUsd = (amount: number, language: AppLanguage) => formatPrice(amount, { suffix: '$', language });
/** For sums of millions and more. */
export const formatLargeUsd = (amount: number, language: AppLanguage) =>
  formatCompactAmount(amount, { suffix: '$', language });
