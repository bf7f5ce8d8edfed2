// What a household's assets were worth over time: what was held at each moment, at the prices and rates of that moment.
import { holdingOf, type Portfolio, portfolioOf } from '#core/model/assets/holdings.ts';
import { positionsOf } from '#core/model/assets/positions.ts';
import { startOfDay } from '#core/model/day-number.ts';
import type { TrendGranularity } from '#core/model/enums.ts';
import { addMonths, jalaliMonthStart, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';
import { ratesAt } from './rates.ts';
import { findType } from './types.ts';

/** What a household bought and sold, each with the moment from which it counts. */
interface Deals {
  readonly purchases: readonly (readonly [at: number, DaraeiKarbari])[];
  readonly sales: readonly (readonly [at: number, DaraeiForoush])[];
}

function dealsOf(db: Database, owner: string, now: number): Deals {
  const read = <T>(kind: string, record: { read(value: unknown): T }) =>
    listRecords(db, owner, kind).map(({ id, doc }) => record.read({ ...doc, id }));
  // What is dated ahead counts already, as it does on the phone.
  const momentOf = (date: string | null, undated: number) => Math.min(date ? Date.parse(date) : undated, now - 1);
  return {
    purchases: read('daraei', DaraeiKarbari).map((purchase) => [momentOf(purchase.tarikhKharid, 0), purchase]),
    sales: read('daraei-foroush', DaraeiForoush).map((sale) => [momentOf(sale.tarikhForoush, now), sale]),
  };
}

export interface Worth {
  readonly totalValue: number;
  readonly totalCost: number;
  readonly unpaidValue: number;
}

/** How the household's assets stood at any moment up to `now`. */
export function belongings(db: Database, owner: string, now: number) {
  const deals = dealsOf(db, owner, now);
  const ids = new Set(deals.purchases.map(([, { daraeiTypeId }]) => daraeiTypeId));
  const types = new Map([...ids].map((id) => [id, findType(db, owner, id)]));
  function typeAt(id: string, at: number) {
    const type = types.get(id);
    // The first price also holds for the time before: what was long owned gained nothing on the day it was written down.
    const currentPrice = type?.pricing(Math.max(at, type.pricedSince));
    const category = type?.describe().category;
    return AssetType.read({ id, category, currentPrice, currentPriceCurrencyId: rialCurrencyId });
  }

  /** What was paid or got, or what it was worth on its day when nobody wrote that down. */
  function rialsOf(at: number, typeId: string, quantity: string, amount: string | null, currencyId: string | null) {
    const rials = readAmount(amount) ? ratesAt(db, at).inRials(readAmount(amount), currencyId) : null;
    return rials ?? readAmount(quantity) * (typeAt(typeId, at).currentPrice ?? 0);
  }

  /** Before that moment. */
  function portfolioAt(end: number): Portfolio {
    const heldThen = <T>(all: readonly (readonly [number, T])[]) =>
      all.filter(([at]) => at < end).map(([, deal]) => deal);
    const rates = ratesAt(db, end);
    const inRials = rates.inRials.bind(rates);
    return portfolioOf(positionsOf(heldThen(deals.purchases), heldThen(deals.sales), inRials), (position) =>
      holdingOf(position, typeAt(position.typeId, end), inRials),
    );
  }

  return {
    first: Math.min(now, ...deals.purchases.map(([at]) => at).filter((at) => at > 0)),
    isEmpty: deals.purchases.length === 0,

    portfolioAt,

    /** Before that moment. */
    worthAt(end: number): Worth {
      const { value, cost, profit } = portfolioAt(end);
      // What nobody paid for counts as if it had cost what it is worth, or the past would show a profit that now has not.
      const totalCost = value - (profit ?? 0);
      return {
        totalValue: Math.round(value),
        totalCost: Math.round(totalCost),
        unpaidValue: Math.round(totalCost - cost),
      };
    },

    /** What was put in between two moments, less what was taken out. */
    addedBetween(start: number, end: number): number {
      const isThen = ([at]: readonly [number, unknown]) => at >= start && at < end;
      const bought = deals.purchases
        .filter(isThen)
        .map(([at, deal]) => rialsOf(at, deal.daraeiTypeId, deal.meghdar, deal.mablaghKharid, deal.kharidCurrencyId));
      const sold = deals.sales
        .filter(isThen)
        .map(([at, deal]) => rialsOf(at, deal.daraeiTypeId, deal.meghdar, deal.mablaghForoush, deal.foroushCurrencyId));
      const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);
      return Math.round(sum(bought) - sum(sold));
    },
  };
}

const hourMs = 3_600_000;

/** When the period began that lies so many back from the present one. */
const startOf: Readonly<Record<TrendGranularity, (now: Date, back: number) => Date>> = {
  hour: (now, back) => new Date(new Date(now).setMinutes(0, 0, 0) - back * hourMs),
  day: (now, back) => startOfDay(now, -back),
  week: (now, back) => startOfDay(now, 1 - toJalali(now).weekday - 7 * back),
  month: (now, back) => jalaliMonthStart(addMonths(yearMonthOf(now), -back)),
};

/** The last periods, the oldest first; the last one runs. */
export function trendOf(db: Database, owner: string, granularity: TrendGranularity, range: number): Doc[] {
  const now = new Date();
  const held = belongings(db, owner, +now);
  if (held.isEmpty) return [];
  const start = (back: number) => startOf[granularity](now, back);
  let before = held.worthAt(+start(range - 1));
  return Array.from({ length: range }, (_, index) => {
    const back = range - 1 - index;
    const [from, next] = [start(back), start(back - 1)];
    const end = Math.min(+next, +now);
    const worth = held.worthAt(end);
    const periodChange = worth.totalValue - before.totalValue - held.addedBetween(+from, end);
    before = worth;
    const time = granularity === 'hour' ? from : startOfDay(next, -1);
    return { time: time.toISOString(), ...worth, periodChange, currencyId: rialCurrencyId };
  });
}

/** Month by month since the first purchase, or so many months; the last row is now. */
export function historyByMonth(db: Database, owner: string, months?: number): Doc[] {
  const now = new Date();
  const held = belongings(db, owner, +now);
  if (held.isEmpty) return [];
  const [first, last] = [yearMonthOf(held.first), yearMonthOf(now)];
  const count = (last.year - first.year) * 12 + last.month - first.month + 1;
  return Array.from({ length: months ? Math.min(months, count) : count }, (_, back) => {
    const month = addMonths(last, -back);
    const worth = held.worthAt(Math.min(+jalaliMonthStart(addMonths(month, 1)), +now));
    return { shamsiYear: month.year, shamsiMonth: month.month, ...worth, currencyId: rialCurrencyId };
  }).reverse();
}
