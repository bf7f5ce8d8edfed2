// A made-up market: every price is a function of time, so it moves, has a past of any length and never contradicts
// itself.

export interface Asset {
  readonly id: string;
  readonly code: string;
  readonly name: string;
  readonly symbol: string;
  /** tala, arz, sahm, sandogh, daramad_sabet, arz_digital, kala, … */
  readonly category: string;
  readonly icon: string;
  readonly unit: string;
  /** Decimals in which it is counted. */
  readonly meghdarPrecision: number;
}

interface Course {
  /** The price in rials in spring 2023. */
  readonly rials: number;
  /** By how much it grows in a year. */
  readonly growth: number;
  /** How far it strays from its course. */
  readonly swing: number;
  /** Assets of one tide stray together. */
  readonly tide: string;
}

type Row = readonly [Omit<Asset, 'id'>, Course];

const row = (
  code: string,
  name: string,
  symbol: string,
  [category, icon, unit, meghdarPrecision]: readonly [string, string, string, number],
  rials: number,
  growth: number,
  swing: number,
  tide = code,
): Row => [
  { code, name, symbol, category, icon, unit, meghdarPrecision },
  { rials, growth, swing, tide },
];

const gold = ['tala', 'coins', 'gram', 3] as const;
const coin = ['tala', 'coins', 'coin', 0] as const;
const money = ['arz', 'money-bill', 'unit', 2] as const;
const crypto = ['arz_digital', 'microchip', 'unit', 6] as const;
const fund = ['sandogh', 'chart-pie', 'unit', 0] as const;
const share = ['sahm', 'chart-line', 'share', 0] as const;

const rows: readonly Row[] = [
  row('gold_18k', 'طلای ۱۸ عیار', 'XAU18', gold, 24e6, 0.52, 0.05, 'gold'),
  row('gold_24k', 'طلای ۲۴ عیار', 'XAU24', gold, 32e6, 0.52, 0.05, 'gold'),
  row('coin_emami', 'سکه امامی', 'EMAMI', coin, 305e6, 0.5, 0.06, 'gold'),
  row('coin_half', 'نیم‌سکه', 'HALF', coin, 175e6, 0.47, 0.06, 'gold'),
  row('coin_quarter', 'ربع‌سکه', 'QUARTER', coin, 112e6, 0.44, 0.06, 'gold'),
  row('silver_physical', 'نقره', 'XAG', ['tala', 'coins', 'gram', 2], 34e4, 0.55, 0.07),
  row('usd_market', 'دلار آمریکا', 'USD', money, 49e4, 0.34, 0.03, 'dollar'),
  row('eur_market', 'یورو', 'EUR', money, 53e4, 0.36, 0.03, 'dollar'),
  row('aed_market', 'درهم امارات', 'AED', money, 133e3, 0.34, 0.03, 'dollar'),
  row('try_market', 'لیر ترکیه', 'TRY', money, 25e3, 0.06, 0.03),
  row('usdt_nobitex', 'تتر', 'USDT', crypto, 49e4, 0.34, 0.03, 'dollar'),
  row('btc_nobitex', 'بیت‌کوین', 'BTC', crypto, 139e8, 0.85, 0.12),
  row('eth_nobitex', 'اتریوم', 'ETH', crypto, 88e7, 0.5, 0.15),
  row('gold_fund', 'صندوق طلا', 'GFUND', fund, 95e3, 0.5, 0.05, 'gold'),
  row('fixed_fund', 'صندوق درآمد ثابت', 'FIXED', ['daramad_sabet', 'percent', 'unit', 0], 1e4, 0.27, 0.002),
  row('index_fund', 'صندوق شاخصی', 'INDEX', fund, 42e3, 0.18, 0.1),
  row('steel_share', 'سهام فولاد', 'STEEL', share, 7200, 0.1, 0.14),
  row('bank_share', 'سهام بانک', 'BANK', share, 4100, 0.12, 0.14),
];

/** All assets; their ids never change. */
export const assets: readonly Asset[] = rows.map(([asset], index) => ({
  id: `01923e4f-5e6d-7a8b-9c1d-2e3f4a5c${String(index + 1).padStart(4, '0')}`,
  ...asset,
}));
const courses = new Map(rows.map(([{ code }, course]) => [code, course]));

const hourMs = 3_600_000;
const yearMs = 365.25 * 24 * hourMs;
const tableTime = Date.parse('2023-03-21T00:00:00Z');
/** Long waves move a price far, short ones a little. */
const waves = [
  [40 * 24 * hourMs, 1],
  [6 * 24 * hourMs, 0.4],
  [24 * hourMs, 0.18],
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

function wave(seed: string, at: number, period: number): number {
  const step = Math.floor(at / period);
  const way = at / period - step;
  const smooth = way * way * (3 - 2 * way);
  return chance(seed, step) * (1 - smooth) + chance(seed, step + 1) * smooth;
}

/** The price in rials at that time; undefined for what is not traded here. */
export function priceAt(code: string, at: number): number | undefined {
  const course = courses.get(code);
  if (!course) return;
  const strays = waves.reduce((sum, [period, size]) => sum + size * wave(course.tide, at, period), 0);
  const price = course.rials * (1 + course.growth) ** ((at - tableTime) / yearMs) * Math.exp(course.swing * strays);
  const step = 10 ** Math.max(Math.floor(Math.log10(price)) - 4, 0);
  return Math.round(price / step) * step;
}

export interface Quote {
  readonly currentPrice: number;
  readonly prevPrice24h: number;
  readonly change24hPct: number;
  readonly lastFetchedAt: string;
}

export function quoteOf(code: string, at = Date.now()): Quote | undefined {
  const currentPrice = priceAt(code, at);
  const prevPrice24h = priceAt(code, at - 24 * hourMs);
  if (!currentPrice || !prevPrice24h) return;
  const change24hPct = Math.round((currentPrice / prevPrice24h - 1) * 10_000) / 100;
  return { currentPrice, prevPrice24h, change24hPct, lastFetchedAt: new Date(at).toISOString() };
}

/** Prices at equal steps up to now, oldest first. */
export function historyOf(code: string, steps: number, stepMs: number, until = Date.now()) {
  return Array.from({ length: steps }, (_, index) => {
    const at = until - (steps - 1 - index) * stepMs;
    return { fetchedAt: new Date(at).toISOString(), price: priceAt(code, at) ?? 0 };
  });
}
