// What the clock tells by itself of how things went, and what it keeps to itself.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { changeRecords } from '#server/store/changes.ts';
import { findRecord } from '#server/store/records.ts';
import { liveThreeMonths, startServer } from '#server/testing.ts';
import { letTimePass } from './clock.ts';

/**
 * Each row is lived through twice on one shared server: once so that its event is news, once so
 * that it falls just short. Every life gets a new household, whose records come partly through a
 * phone and partly straight into the store. Then the clock looks over today twice, and the notices
 * the household reads must hold the event exactly once or not at all. Households stay in the store
 * after their row, so none may be used again.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

const inTomans = { currencyId: tomanCurrencyId };
const day = 86_400_000;
/**
 * Taken once, so that all ages count from the same moment. Fractions of a day work, too: 0.6 is
 * 14.4 hours ago.
 */
const now = Date.now();
const ago = (days: number) => new Date(now - days * day).toISOString();
/**
 * Raised before each use, so that no two households share a number and thereby their notices.
 */
let count = 9121110900;

type Home = Awaited<ReturnType<typeof household>>;
async function household() {
  const device = await world.device(`0${++count}`);
  const owner: string = (await device.send('/profile')).data.id;
  const { db } = world.server;
  return {
    ...device,
    /** Written as the server keeps it, whatever a phone may send. */
    keep: (kind: string, id: string, doc: object) =>
      db.transaction(() => changeRecords(db, owner, [{ kind, id, doc: { ...doc }, derived: true }])),
    found: (kind: string, id: string) => findRecord(db, owner, kind, id)!.doc,
  };
}

/**
 * What is in `more` is spread last and wins over the defaults; the salary further down becomes
 * income this way.
 */
const spend = (home: Home, id: string, days: number, more: object = {}) =>
  home.push('create', 'transaction', id, {
    transactionType: 'hazine',
    mablagh: '50000',
    includeInReport: true,
    tarikh: ago(days),
    ...inTomans,
    ...more,
  });

/** A car for which half of the money was there, until its price changed. */
async function saveForCar(home: Home, price: number) {
  // The deposit is 20 days old and so falls between the two prices. Its 450,000 toman are
  // 4,500,000 rial, 45% of the first price; the rows below choose the second price close to a
  // limit.
  const prices = [
    { at: ago(30), price: 10_000_000 },
    { at: ago(0.6), price },
  ];
  home.keep('daraei-type', 'car', { name: 'Car', category: 'khodro', prices });
  await home.push('create', 'hadaf', 'car', { onvan: 'Car', vahedType: 'daraei', vahedId: 'car', meghdar: '1' });
  const deposit = { hadafId: 'car', vahedType: 'toman', meghdar: '450000', tarikh: ago(20) };
  await home.push('create', 'hadaf-variz', 'first', deposit);
}

const flat = { propertyType: 'apartment', title: 'Flat', area: '85', latitude: 35.757, longitude: 51.41, ...inTomans };

interface Row {
  readonly event: string;
  readonly title: string;
  /**
   * With `isNews` false, nearly the same happens, but the event must not be told.
   */
  readonly happens: (home: Home, isNews: boolean) => Promise<unknown>;
}

const rows: readonly Row[] = [
  {
    event: 'aghsat.paid_off',
    title: '“Fridge” is paid off',
    async happens(home, isNews) {
      const aghsatShakhs = { reminderDate: ago(0), mablaghMahane: '3000000', ruzSarresid: 5 };
      const plan = { title: 'Fridge', aghsatType: 'shakhs', mablaghKol: '3000000', aghsatShakhs, ...inTomans };
      await home.push('create', 'aghsat', 'fridge', plan);
      // The plan has a single installment of 3,000,000. Paying 2,000,000 leaves 1,000,000 open, so
      // it is not paid off.
      const mablagh = isNews ? '3000000' : '2000000';
      await home.send('/aghsat/pardakht/fridge', { itemId: 'p1', mablagh, tarikhPardakht: ago(0) });
    },
  },
  {
    event: 'hadaf.reached',
    title: 'You reached “Car”',
    // 4,500,000 saved covers a price of 4,400,000, but is only about 98% of 4,600,000.
    happens: (home, isNews) => saveForCar(home, isNews ? 4_400_000 : 4_600_000),
  },
  {
    event: 'hadaf.milestone',
    title: '50% of “Car” is there',
    // 4,500,000 is 50.6% of 8,900,000, but 49.5% of 9,100,000.
    happens: (home, isNews) => saveForCar(home, isNews ? 8_900_000 : 9_100_000),
  },
  {
    event: 'hadaf.target_jump',
    title: '“Car” got more expensive',
    // Up from 10,000,000, this is a rise of 10% against one of 9%.
    happens: (home, isNews) => saveForCar(home, isNews ? 11_000_000 : 10_900_000),
  },
  {
    event: 'rank.up',
    title: 'You reached Knight',
    async happens(home, isNews) {
      // Sixty payments, one a day, or 59 where today's is left out: that single day must make the
      // difference.
      for (let days = isNews ? 0 : 1; days < 60; days++) await spend(home, `t${days}`, days);
    },
  },
  {
    event: 'rank.drop_warning',
    title: 'Keep your rank of Knight',
    // The payments are 28 to 87 days old where a warning is due, and 18 to 77 where it is not.
    async happens(home, isNews) {
      // The oldest of them count for some days more.
      for (let days = 0; days < 60; days++) await spend(home, `t${days}`, days + (isNews ? 28 : 18));
    },
  },
  {
    event: 'property.estimate_ready',
    title: 'A new estimate of “Flat”',
    async happens(home, isNews) {
      await home.push('create', 'property', 'flat', flat);
      // The server has to have put its own estimate into the record when the flat was pushed;
      // without one, the price below would be NaN.
      const { estimatedPricePerMeter, ...property } = home.found('property', 'flat');
      // Seen from the older price, today's estimate is about 11% higher, or only about 1%, which
      // is not worth telling.
      const before = Number(estimatedPricePerMeter) * (isNews ? 0.9 : 0.99);
      home.keep('property', 'flat', { ...property, estimatedPricePerMeter: String(before), estimatedAt: ago(15) });
    },
  },
  {
    event: 'recurring.suggest',
    title: 'You pay “Gym” every month',
    async happens(home, isNews) {
      await home.push('create', 'transaction-category', 'sport', { type: 'hazine', name: 'Sport' });
      // Thirty days apart, so that they look monthly, with the next one due in about two days.
      const paid = [28, 58, 88];
      for (const days of paid) await spend(home, `gym${days}`, days, { categoryId: 'sport', description: 'Gym' });
      // What was paid before its loan was entered is due there already.
      const items = paid.map((days) => ({ id: `gym${days}`, tarikhPardakht: ago(days), mablagh: '1', status: 'paid' }));
      if (!isNews) home.keep('aghsat', 'loan', { title: 'Gym', mablaghKol: '9', items });
    },
  },
  {
    event: 'plan.payday_save',
    title: 'Your salary is here',
    async happens(home, isNews) {
      await liveThreeMonths(home, { income: 60, spent: 15 });
      const goal = { onvan: 'Trip', vahedType: 'toman', meghdar: '90000000', mahaneBarname: '10000000' };
      await home.push('create', 'hadaf', 'trip', goal);
      const rule = { title: 'Salary', transactionType: 'daramad', mablagh: '60000000', categoryId: 'salary' };
      // The next run is a month ahead, as today's salary is entered by hand below and linked to
      // its rule.
      const [startDate, nextRunAt] = [ago(0), addJalaliMonths(now, 1).toISOString()];
      await home.push('create', 'recurring-transaction', 'salary', { ...rule, ...inTomans, startDate, nextRunAt });
      const salary = { transactionType: 'daramad', mablagh: '60000000', recurringTransactionId: 'salary' };
      await spend(home, 'salary', 0, { ...salary, recurringDueAt: ago(0) });
      // In rial, this is the 10,000,000 toman a month that the goal plans.
      const allocations = [{ key: 'goal:trip', amountRial: 100_000_000 }];
      // Only the confirmation differs between the two lives: a plan not confirmed must bring no
      // news.
      await home.send('/plan/month', { allocations, confirmed: isNews });
    },
  },
];

test.each(rows)('$event', async ({ event, title, happens }) => {
  const toldTo = async (isNews: boolean) => {
    const home = await household();
    await happens(home, isNews);
    // All hours at which something is told once a day, and again.
    const span = { after: +startOfDay(now), until: +startOfDay(now, 1) - 1 };
    letTimePass(world.server, span);
    letTimePass(world.server, span);
    const { data } = (await home.send('/notification')).data;
    return data.filter((notice: { event: string }) => notice.event === event);
  };
  // Exactly one notice, although the clock looked twice over the same span: the second look must
  // not tell it again.
  expect(await toldTo(true)).toEqual([expect.objectContaining({ title })]);
  expect(await toldTo(false)).toEqual([]);
});
