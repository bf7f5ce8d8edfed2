// What households can own, and the courses that prices follow on the made-up market. The office looks after the types: see
// office-types.ts.
import { toPersianDigits } from '#core/model/format.ts';

export interface Asset {
  readonly id: string;
  readonly code: string;
  readonly name: string;
  readonly symbol: string;
  /** One of AssetKind. */
  readonly category: string;
  readonly icon: string;
  readonly unit: string;
  /** Decimals in which it is counted. */
  readonly meghdarPrecision: number;
  readonly assetClass: string;
  readonly nature: string;
  readonly liquidity: string;
  /** Both follow from its course where the office says nothing. */
  readonly riskLevel?: string;
  readonly inflationHedge?: boolean;
  /** Only who has it still sees it. */
  readonly isHidden?: true;
}

export interface Course {
  /** The price in rials in spring 2023. */
  readonly rials: number;
  /** By how much it grows in a year. */
  readonly growth: number;
  /** How far it strays from its course. */
  readonly swing: number;
  /** Assets of one tide stray together. */
  readonly tide: string;
}

type Group = Pick<Asset, 'category' | 'unit' | 'meghdarPrecision' | 'assetClass' | 'nature' | 'liquidity'>;
type Row = readonly [Omit<Asset, 'id'>, Course];

const group = (
  category: string,
  [unit, meghdarPrecision]: readonly [string, number],
  assetClass: string,
  nature: string,
  liquidity = 'high',
): Group => ({ category, unit, meghdarPrecision, assetClass, nature, liquidity });

const gold = group('tala', ['gram', 3], 'gold_physical', 'precious_metal');
const coin = group('tala', ['coin', 0], 'gold_coin', 'minted_coin');
const silver = group('tala', ['gram', 2], 'silver_physical', 'precious_metal');
const money = group('arz', ['unit', 2], 'fx', 'fx');
const stable = group('arz_digital', ['unit', 6], 'stablecoin', 'stablecoin');
const crypto = group('arz_digital', ['unit', 6], 'crypto_major', 'crypto');
const goldFund = group('sandogh', ['unit', 0], 'gold_fund', 'commodity_backed');
const equityFund = group('sandogh', ['unit', 0], 'equity_fund', 'equity');
const fixedFund = group('daramad_sabet', ['unit', 0], 'fixed_income_fund', 'fixed_income');
const share = group('sahm', ['share', 0], 'stock', 'equity', 'medium');
const altcoin = group('arz_digital', ['unit', 6], 'crypto_alt', 'crypto');
const leveraged = group('sandogh', ['unit', 0], 'leveraged_fund', 'leveraged_equity');
const buildings = group('sandogh', ['unit', 0], 'reit_fund', 'real_estate', 'medium');
const oil = group('kala', ['barrel', 0], 'energy', 'commodity');

const row = (
  [code, name, symbol, icon]: readonly [string, string, string, string],
  of: Group,
  rials: number,
  growth: number,
  swing: number,
  tide = code,
): Row => [
  { code, name, symbol, icon, ...of },
  { rials, growth, swing, tide },
];

/** A new one comes last: the ids follow the order. */
const rows: readonly Row[] = [
  row(['gold_18k', 'طلای ۱۸ عیار', 'XAU18', 'gold'], gold, 24e6, 0.52, 0.05, 'gold'),
  row(['gold_24k', 'طلای ۲۴ عیار', 'XAU24', 'gold'], gold, 32e6, 0.52, 0.05, 'gold'),
  row(['coin_emami', 'سکه امامی', 'EMAMI', 'coin'], coin, 305e6, 0.5, 0.06, 'gold'),
  row(['coin_half', 'نیم‌سکه', 'HALF', 'coin'], coin, 175e6, 0.47, 0.06, 'gold'),
  row(['coin_quarter', 'ربع‌سکه', 'QUARTER', 'coin'], coin, 112e6, 0.44, 0.06, 'gold'),
  row(['silver_physical', 'نقره', 'XAG', 'silver'], silver, 34e4, 0.55, 0.07),
  row(['usd_market', 'دلار آمریکا', 'USD', 'usd'], money, 49e4, 0.34, 0.03, 'dollar'),
  row(['eur_market', 'یورو', 'EUR', 'eur'], money, 53e4, 0.36, 0.03, 'dollar'),
  row(['aed_market', 'درهم امارات', 'AED', 'aed'], money, 133e3, 0.34, 0.03, 'dollar'),
  row(['try_market', 'لیر ترکیه', 'TRY', 'try'], money, 25e3, 0.06, 0.03),
  row(['usdt_nobitex', 'تتر', 'USDT', 'usdt'], stable, 49e4, 0.34, 0.03, 'dollar'),
  row(['btc_nobitex', 'بیت‌کوین', 'BTC', 'btc'], crypto, 139e8, 0.85, 0.12),
  row(['eth_nobitex', 'اتریوم', 'ETH', 'eth'], crypto, 88e7, 0.5, 0.15),
  row(['gold_fund', 'صندوق طلا', 'GFUND', 'gold_fund'], goldFund, 95e3, 0.5, 0.05, 'gold'),
  row(['fixed_fund', 'صندوق درآمد ثابت', 'FIXED', 'bank_deposit'], fixedFund, 1e4, 0.27, 0.002),
  row(['index_fund', 'صندوق شاخصی', 'INDEX', 'index'], equityFund, 42e3, 0.18, 0.1),
  row(['steel_share', 'سهام فولاد', 'STEEL', 'steel'], share, 7200, 0.1, 0.14),
  row(['bank_share', 'سهام بانک', 'BANK', 'bank'], share, 4100, 0.12, 0.14),
  row(['gbp_market', 'پوند انگلیس', 'GBP', 'gbp'], money, 6e5, 0.35, 0.03, 'dollar'),
  row(['cny_market', 'یوان چین', 'CNY', 'cny'], money, 71e3, 0.33, 0.03, 'dollar'),
  row(['kwd_market', 'دینار کویت', 'KWD', 'kwd'], money, 16e5, 0.34, 0.03, 'dollar'),
  row(['iqd_market', 'دینار عراق', 'IQD', 'iqd'], money, 374, 0.34, 0.03, 'dollar'),
  row(['bnb_nobitex', 'بی‌ان‌بی', 'BNB', 'bnb'], altcoin, 16e7, 0.7, 0.13),
  row(['sol_nobitex', 'سولانا', 'SOL', 'sol'], altcoin, 103e5, 1.25, 0.2),
  row(['xrp_nobitex', 'ریپل', 'XRP', 'xrp'], altcoin, 22e4, 0.99, 0.17),
  row(['trx_nobitex', 'ترون', 'TRX', 'trx'], altcoin, 32e3, 0.97, 0.12),
  row(['doge_nobitex', 'دوج‌کوین', 'DOGE', 'doge'], altcoin, 37e3, 0.61, 0.22),
  row(['ada_nobitex', 'کاردانو', 'ADA', 'ada'], altcoin, 176e3, 0.46, 0.18),
  row(['leveraged_fund', 'صندوق اهرمی', 'LEVER', ''], leveraged, 21e3, 0.21, 0.2),
  row(['buildings_fund', 'صندوق املاک', 'REIT', ''], buildings, 12e3, 0.38, 0.06),
  row(['petro_share', 'سهام پتروشیمی', 'PETRO', ''], share, 16_400, 0.14, 0.12),
  row(['brent_oil', 'نفت برنت', 'BRENT', 'oil'], oil, 39e6, 0.33, 0.08),
];

const market: Asset[] = [];
const byId = new Map<string, Asset>();
const courseOf = new Map<string, Course>();
function list(added: readonly Row[]) {
  for (const [asset, course] of added) {
    const number = String(market.length + 1).padStart(4, '0');
    const whole = { id: `01923e4f-5e6d-7a8b-9c1d-2e3f4a5c${number}`, ...asset };
    market.push(whole);
    byId.set(whole.id, whole);
    courseOf.set(asset.code, course);
  }
}
list(rows);

/** All assets as they are at the moment; their ids never change. */
export const assets: readonly Asset[] = market;
/** Those that come with the app, as it has them. */
export const shippedAssets: readonly Asset[] = [...market];

/** A server has one market: what the office made of it holds for whoever asks. */
export function relist(present: readonly Asset[]) {
  market.splice(0, market.length, ...present);
  byId.clear();
  for (const asset of present) byId.set(asset.id, asset);
}

export const findAsset = (id: string): Asset | undefined => byId.get(id);

export const courses: ReadonlyMap<string, Course> = courseOf;

/** Makes the market as large as a real one, to see what thousands of prices ask of a phone. Lasts until the server ends. */
export function fillMarket(count: number) {
  const numbers = Array.from({ length: count - market.length }, (_, index) => index + 1);
  list(
    numbers.map((number) =>
      row(
        [`share_${number}`, toPersianDigits(`سهام شرکت ${number}`), `S${number}`, ''],
        share,
        900 + number * 37,
        0.1,
        0.14,
      ),
    ),
  );
}
