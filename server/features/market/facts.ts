// What follows from the prices of an asset: how much it is ventured with it, and what funds and digital coins are worth
// as a whole.
import { dayMs } from '#core/model/day-number.ts';
import type { Doc } from '#core/model/record.ts';
import { type Asset, courses, shippedAssets } from './assets.ts';
import { priceAt, wave } from './prices.ts';

/** How far a price may stray at most for each level of risk. */
const riskLevels = [
  ['risk_free', 0.01],
  ['low', 0.04],
  ['medium', 0.08],
  ['high', 0.13],
  ['very_high', Number.POSITIVE_INFINITY],
] as const;

/** What everything became dearer by in a year. */
const inflation = 0.33;

export function riskOf({ code }: Asset): Pick<Asset, 'riskLevel' | 'inflationHedge'> {
  const course = courses.get(code);
  if (!course) return {};
  const { swing, growth } = course;
  return { riskLevel: riskLevels.find(([, most]) => swing <= most)![0], inflationHedge: growth >= inflation };
}

const monthMs = 30 * dayMs;

/** Shares of a fund are traded a little above or below what the fund owns for each. */
function worthOfFund({ code, assetClass }: Asset, at: number): Doc {
  const course = courses.get(code);
  const price = priceAt(code, at);
  if (!assetClass.endsWith('_fund') || !course || !price) return {};
  const premium = course.swing * wave(`${code} premium`, at, monthMs);
  const nav = Math.round(price / (1 + premium));
  return { nav, hobabPct: Math.round((price / nav - 1) * 10_000) / 100 };
}

/** Whose figures these are. */
export const marketName = 'Varnu local market';

/** How many there are of each digital coin. */
const circulating: Readonly<Record<string, number>> = {
  btc_nobitex: 19.9e6,
  eth_nobitex: 120.7e6,
  usdt_nobitex: 160e9,
  bnb_nobitex: 139e6,
  sol_nobitex: 540e6,
  xrp_nobitex: 59e9,
  trx_nobitex: 94e9,
  doge_nobitex: 150e9,
  ada_nobitex: 35.6e9,
};
/** More of these there will never be. */
const mostOf: Readonly<Record<string, number>> = { btc_nobitex: 21e6, xrp_nobitex: 100e9, ada_nobitex: 45e9 };
const coins = shippedAssets.filter(({ code }) => code in circulating);
const isCoin = ({ code }: Asset) => code in circulating;
const usdAt = (code: string, at: number) => priceAt(code, at)! / priceAt('usd_market', at)!;
const capOf = ({ code }: Asset, at: number) => usdAt(code, at) * circulating[code]!;
const wholeCap = (at: number) => coins.reduce((sum, coin) => sum + capOf(coin, at), 0);
const volumeOf = (coin: Asset, at: number) => capOf(coin, at) * (0.04 + 0.025 * wave(`${coin.code} volume`, at, dayMs));

const firstDay = Math.floor(Date.parse('2023-03-21T00:00:00Z') / dayMs);
const peaks = new Map<string, { readonly day: number; readonly usd: number }>();

/** The highest price there was, as the days ended; looked for once a day. */
function peakOf(code: string, at: number): number {
  const today = Math.floor(at / dayMs);
  let peak = peaks.get(code);
  if (peak?.day !== today) {
    const days = Array.from({ length: today - firstDay }, (_, index) => usdAt(code, (firstDay + index + 1) * dayMs));
    peak = { day: today, usd: Math.max(...days) };
    peaks.set(code, peak);
  }
  return Math.max(peak.usd, usdAt(code, at));
}
const changeOf = (capAt: (at: number) => number, at: number) => (capAt(at) / capAt(at - dayMs) - 1) * 100;

function worthOfCoin(asset: Asset, at: number): Doc {
  if (!isCoin(asset)) return {};
  const capUsd = capOf(asset, at);
  const athUsd = peakOf(asset.code, at);
  return {
    market: {
      capUsd,
      athUsd,
      athChangePct: (usdAt(asset.code, at) / athUsd - 1) * 100,
      rank: 1 + coins.filter((coin) => capOf(coin, at) > capUsd).length,
      volume24hUsd: volumeOf(asset, at),
      capChange24hPct: changeOf((then) => capOf(asset, then), at),
      circulatingSupply: circulating[asset.code],
      maxSupply: mostOf[asset.code],
      sharePct: (capUsd / wholeCap(at)) * 100,
      source: marketName,
      at: new Date(at).toISOString(),
    },
  };
}

export const factsOf = (asset: Asset, at = Date.now()): Doc => ({
  ...(asset.riskLevel ? {} : riskOf(asset)),
  ...worthOfFund(asset, at),
  ...worthOfCoin(asset, at),
});

/** What all digital coins are worth together; 0 for what is none of them. */
export const coinCapOf = (asset: Asset, at = Date.now()) => (isCoin(asset) ? capOf(asset, at) : 0);

export function coinMarket(at = Date.now()): Doc {
  const capUsd = wholeCap(at);
  const share = (code: string) => (capOf(coins.find((coin) => coin.code === code)!, at) / capUsd) * 100;
  return {
    capUsd,
    volume24hUsd: coins.reduce((sum, coin) => sum + volumeOf(coin, at), 0),
    capChange24hPct: changeOf(wholeCap, at),
    btcDominancePct: share('btc_nobitex'),
    ethDominancePct: share('eth_nobitex'),
    source: marketName,
    at: new Date(at).toISOString(),
  };
}
