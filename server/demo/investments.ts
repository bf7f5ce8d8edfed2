// What the demo family owns: gold that it buys when there is money to spare, some of it sold again, and what it had before
// it came to the app: coins, dollars, a fund and a car.
import { dayMs } from '#core/model/day-number.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { assets } from '#server/features/market/assets.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { ownTypeKind } from '#server/features/market/types.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';

/**
 * Nothing is written here. The ids derive from the household and fixed names or payment keys, so a
 * second call names the same records again.
 */
export const investments = (household: Household): Change[] => [
  ...gold(household),
  ...fromBefore(household),
  ...car(household),
];

const daysAfter = (date: Date, days: number) => new Date(+date + days * dayMs);
/**
 * The code must be among the assets; an unknown one throws here.
 */
const typeOf = (code: string) => assets.find((asset) => asset.code === code)!.id;
/**
 * Prices are in rials, ten to the toman, and the result is rounded to 100,000 tomans: 2 pieces at
 * 345,670,000 make 691.34 million rials, so 691 and then 69,100,000 tomans.
 */
const tomansFor = (quantity: number, code: string, at: Date) =>
  Math.round((quantity * priceAt(code, +at)!) / 1e6) * 1e5;

interface Purchase {
  readonly typeId: string;
  readonly quantity: string;
  /**
   * Null means that nobody knows the cost; the field is then left out of the record, while a cost
   * of 0 would be written.
   */
  readonly toman: number | null;
  readonly at: Date | null;
  readonly note?: string | undefined;
}

const purchase = (id: string, { typeId, quantity, toman, at, note }: Purchase): Change => ({
  kind: 'daraei',
  id,
  doc: {
    daraeiTypeId: typeId,
    meghdar: quantity,
    ...(toman !== null && { mablaghKharid: String(toman), kharidCurrencyId: tomanCurrencyId }),
    ...(at && { tarikhKharid: at.toISOString() }),
    ...(note && { description: note }),
  },
});

const soldDaysAgo = 200;

/**
 * Turns each investment payment of the simulated life into a purchase, so the gold matches the
 * money that left the accounts. 30,000,000 tomans at 70,000,000 rials a unit give "4.286".
 */
function gold({ id, account, category, payments, until }: Household): Change[] {
  const [code, typeId] = ['gold_18k', typeOf('gold_18k')];
  const bought = payments
    .filter((payment) => payment.category === 'سرمایه‌گذاری')
    .map(({ key, at, toman }) => ({
      key,
      at,
      toman,
      typeId,
      quantity: ((toman * 10) / priceAt(code, +at)!).toFixed(3),
    }));
  const at = daysAfter(until, -soldDaysAgo);
  // The quantities are text after toFixed and need Number before adding. Only what was bought
  // before the sale counts.
  const held = bought.filter((deal) => deal.at < at).reduce((sum, { quantity }) => sum + Number(quantity), 0);
  // A quarter in whole units: 9.386 held gives 2. With less than 4 held nothing is sold, and no
  // income is recorded either.
  const quantity = Math.floor(held / 4);
  if (quantity === 0) return bought.map(({ key, ...deal }) => purchase(id(`gold ${key}`), deal));
  // Sale and income share this amount, so the asset side and the account agree.
  const money = { currencyId: tomanCurrencyId, amount: String(tomansFor(quantity, code, at)) };
  const description = 'فروش بخشی از طلا برای تعمیر خانه';
  const sale: Doc = {
    daraeiTypeId: typeId,
    meghdar: String(quantity),
    mablaghForoush: money.amount,
    foroushCurrencyId: money.currencyId,
    tarikhForoush: at.toISOString(),
    description,
  };
  // Kept out of the reports, as the purchases are in transactionOf: gold turned back into money is
  // no earning.
  const income: Doc = {
    mablagh: money.amount,
    currencyId: money.currencyId,
    transactionType: 'daramad',
    tarikh: at.toISOString(),
    categoryId: category('سایر درآمدها'),
    hesabBankiId: account('saving'),
    description,
    tags: [],
    includeInReport: false,
    source: 'manual',
  };
  // The purchases keep their full quantities; what was sold stands in a record of its own.
  return [
    ...bought.map(({ key, ...deal }) => purchase(id(`gold ${key}`), deal)),
    { kind: 'daraei-foroush', id: id('sold gold'), doc: sale },
    { kind: 'transaction', id: id('money for gold'), doc: income },
  ];
}

/** Nobody remembers when the coins of the wedding came, or what they had cost. */
const owned = [
  { code: 'coin_emami', quantity: 2, daysBefore: 120 },
  { code: 'coin_quarter', quantity: 3, note: 'هدیه‌ی عروسی' },
  { code: 'usd_market', quantity: 600, daysBefore: 95, note: 'برای روز مبادا' },
  { code: 'index_fund', quantity: 1500, daysBefore: 60 },
];

const fromBefore = ({ id, since }: Household): Change[] =>
  owned.map(({ code, quantity, daysBefore, note }) => {
    // Without daysBefore the date is null, and the next line passes that null on as the cost, so
    // the record has neither.
    const at = daysBefore ? daysAfter(since, -daysBefore) : null;
    const toman = at && tomansFor(quantity, code, at);
    return purchase(id(`owned ${code}`), { typeId: typeOf(code), quantity: String(quantity), toman, at, note });
  });

/** The family priced it twice, the last time half a year ago. */
function car({ id, since, until }: Household): Change[] {
  const typeId = id('car type');
  // Given in tomans and stored in rials: 390e6 becomes 3.9e9. The days count back from the end of
  // the household's time.
  const priced = (days: number, toman: number) => ({ at: daysAfter(until, -days).toISOString(), price: toman * 10 });
  const type = {
    name: 'ماشین خانواده',
    category: 'khodro',
    unit: 'piece',
    meghdarPrecision: 0,
    prices: [priced(560, 390e6), priced(190, 470e6)],
  };
  return [
    { kind: ownTypeKind, id: typeId, doc: type },
    purchase(id('car'), { typeId, quantity: '1', toman: 310e6, at: daysAfter(since, -150) }),
  ];
}
