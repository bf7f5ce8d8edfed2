// What everything is worth at any time. The market is made up: every course is a function of time, so it moves, has a past
// of any length and never contradicts itself.
import { courses } from './assets.ts';
import { type PriceRule, ruledPrice } from './price-rules.ts';

const hourMs = 3_600_000;
const dayMs = 24 * hourMs;
const yearMs = 365.25 * dayMs;
const tableTime = Date.parse('2023-03-21T00:00:00Z');
/** Long waves move a price far, short ones a little. */
const waves = [
  [40 * dayMs, 1],
  [6 * dayMs, 0.4],
  [dayMs, 0.18],
  [2 * hourMs, 0.06],
  [4 * 60_000, 0.015],
] as const;

/** From -1 to 1, the same for the same seed and number. */
function chance(seed: string, number: number): number {
  let mixed = number | 0;
  for (const letter of seed) mixed = Math.imul(mixed ^ letter.charCodeAt(0), 0x5bd1e995) ^ (mixed >>> 13);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 0x2c1b3c6d);
  return ((mixed ^ (mixed >>> 12)) >>> 0) / 2 ** 31 - 1;
}

/** Swings between -1 and 1, and takes about this long from one side to the other. */
export function wave(seed: string, at: number, period: number): number {
  const step = Math.floor(at / period);
  const way = at / period - step;
  const smooth = way * way * (3 - 2 * way);
  return chance(seed, step) * (1 - smooth) + chance(seed, step + 1) * smooth;
}

/** What the office said about where prices come from, by the code of the type. Without a word it is the course of that name. */
const rules = new Map<string, readonly PriceRule[]>();

export function keepRules(present: ReadonlyMap<string, readonly PriceRule[]>) {
  rules.clear();
  for (const [code, kept] of present) rules.set(code, kept);
}

/** The price in rials at that time; undefined for what nobody knows a price of. */
export function priceAt(code: string, at: number): number | undefined {
  const kept = rules.get(code);
  return kept ? ruledPrice(kept, at, courseAt) : courseAt(code, at);
}

/** When its first price was known, in epoch milliseconds; 0 for what was traded all along. */
export const pricedSince = (code: string): number =>
  rules.get(code)?.find(({ source, price }) => source || price !== null)?.at ?? 0;

/** What the market itself says. */
export function courseAt(code: string, at: number): number | undefined {
  const course = courses.get(code);
  if (!course) return;
  const strays = waves.reduce((sum, [period, size]) => sum + size * wave(course.tide, at, period), 0);
  const price = course.rials * (1 + course.growth) ** ((at - tableTime) / yearMs) * Math.exp(course.swing * strays);
  const step = 10 ** Math.max(Math.floor(Math.log10(price)) - 4, 0);
  return Math.round(price / step) * step;
}

/** Gives the price of one thing at any time; undefined while it had none. */
export type Pricing = (at: number) => number | undefined;

/** The price of the moment against that of a day before. */
export function quoteOf(pricing: Pricing, at = Date.now()) {
  const currentPrice = pricing(at);
  const prevPrice24h = pricing(at - dayMs);
  if (!currentPrice || !prevPrice24h) return { currentPrice };
  const change24hPct = Math.round((currentPrice / prevPrice24h - 1) * 10_000) / 100;
  return { currentPrice, prevPrice24h, change24hPct };
}

const pricesAt = (pricing: Pricing, times: readonly number[]) =>
  times.flatMap((at) => {
    const price = pricing(at);
    return price ? [{ fetchedAt: new Date(at).toISOString(), price }] : [];
  });

/** So many times at equal steps, the last of them `until`. */
const timesUntil = (until: number, steps: number, stepMs: number) =>
  Array.from({ length: steps }, (_, index) => until - (steps - 1 - index) * stepMs);

/** Prices at equal steps up to now, oldest first. */
export const historyOf = (pricing: Pricing, steps: number, stepMs: number, until = Date.now()) =>
  pricesAt(pricing, timesUntil(until, steps, stepMs));

const today = 24;
const before = 32;

/** A week in 56 prices, of which the last 24 are those of the day, hour by hour. */
export function weekOf(pricing: Pricing, until = Date.now()) {
  const hours = timesUntil(until, today, hourMs);
  const weekStart = until - 7 * dayMs;
  const step = (hours[0]! - weekStart) / before;
  return pricesAt(pricing, [...timesUntil(hours[0]! - step, before, step), ...hours]);
}
