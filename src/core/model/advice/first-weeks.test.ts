// What a household is told before it has lived a whole month with its books.
import { expect, test } from 'vitest';
import { jalaliMonthLength, jalaliToDate } from '../jalali.ts';
import { weekBesideUsual } from './compare.ts';
import { Facts, monthPeriod } from './facts.ts';
import { adviceOf } from './figures.ts';
import { mayCostADay, purseOf, spendingAnswer } from './may-spend.ts';
import { Household } from './testing.ts';

/**
 * Twenty hours (72,000,000 ms) after the date that `jalaliToDate` gives, so records and questions
 * of one day share one moment.
 */
const on = (month: number, day: number) => new Date(+jalaliToDate(1405, month, day) + 72_000_000);

/** Since 28 Dey: bread each day, groceries each week, and what else happens on a day. */
function livesUntil(
  month: number,
  day: number,
  happens: (home: Household, month: number, day: number) => unknown = () => {},
  opening = 20_000,
) {
  const home = new Household();
  home.account('card', opening, { noe: 'card' });
  for (const [inMonth, from, to] of [
    [10, 28, 30],
    [11, 1, jalaliMonthLength(1405, 11)],
    [12, 1, jalaliMonthLength(1405, 12)],
  ] as const) {
    // Month and day are compared as one number: until 3 Bahman the limit is 1103, so 1104 ends
    // that month and 1201 keeps Esfand from starting.
    for (let date = from; date <= to && inMonth * 100 + date <= month * 100 + day; date++) {
      home.at = on(inMonth, date);
      home.spend(100);
      // Dey begins on the 28th here, so the first groceries fall on the very first day. Until 3
      // Bahman all comes to 6 × 100 + 1,500 = 2,100.
      if (date % 7 === 0) home.spend(1500);
      happens(home, inMonth, date);
    }
  }
  // The clock stays on the last day that was lived: a test can ask at once, but has to move `at`
  // itself for another day.
  return home;
}

const answerOf = (home: Household) => {
  const purse = purseOf(adviceOf(home.books(), home.at), true);
  // Households are filled in units of 10,000 rials, so the texts show the numbers that a test put
  // in, while `aDay` stays in rials.
  const amount = (rials: number) => `${Math.round(rials / 10_000)}k`;
  return { aDay: mayCostADay(purse), ...spendingAnswer(purse, { language: 'en', amount }) };
};

test('nobody is told to spend nothing while it is unknown what comes in; who says when and how much is told at once', () => {
  const home = livesUntil(11, 3, undefined, 10_500);
  home.cheque('school', 7000, on(11, 13));
  const silent = answerOf(home);
  expect(silent).toMatchObject({ aDay: null, day: null, month: { tone: 'neutral' } });
  expect(silent.month.text).toBe('8400k is at hand; the next due is 7000k, in 10 days.');
  const atOnce = (due: Date) => {
    // The same name replaces the cheque. If each call added one, the dues would exceed the 8,400
    // at hand and nothing would be left for a day further down.
    home.cheque('school', 7000, due);
    return answerOf(home).month.text;
  };
  expect(atOnce(on(11, 3))).toBe('8400k is at hand; 7000k falls due today.');
  expect(atOnce(on(11, 2))).toBe('8400k is at hand; 7000k should have been paid by today.');
  home.cheque('school', 7000, on(11, 13));

  // From 3 to 20 Bahman are 17 days, and 1,400 / 17 = 82.35 is told as 82.
  home.toldIncome = 30_000;
  home.payday = 20;
  // After the cheque 1,400 are left for 17 days.
  expect(answerOf(home).aDay).toBe(820_000);
  // It came, and somebody wrote it down without a rule.
  home.at = on(11, 20);
  // It is at least half of the told 30,000, so today's income counts as come and the next is that
  // of 20 Esfand.
  home.earn(30_000, 'salary');
  const { plan, nextIncome } = adviceOf(home.books(), home.at);
  expect([plan.income, nextIncome.days, nextIncome.source]).toEqual([300_000_000, 30, 'payday']);
  // A recorded one is known better.
  home.rule('salary', 'daramad', 40_000, on(12, 5));
  expect(adviceOf(home.books(), home.at).nextIncome.days).toBe(15);
});

test('who lives on a rent and wrote down one purchase hears the same from the first day on, whatever else is sold', () => {
  const home = new Household();
  home.account('card', 85_000, { noe: 'card' });
  home.at = on(10, 13);
  home.spend(1200);
  home.rule('flat', 'daramad', 27_000, on(10, 15));
  const told = [14, 15, 16, 19, 20, 21, 28].map((date) => {
    home.at = on(10, date);
    if (date === 15) home.payRule('flat');
    if (date === 19) home.trade(-10);
    const { aDay, day, month } = answerOf(home);
    expect(`${month.text} ${day?.text}`).toMatch(/Of this cycle’s income/);
    return [aDay! / 10_000, adviceOf(home.books(), home.at).plan.left / 10_000];
  });
  // Arrays would be compared by identity, hence the strings. One entry means that all seven days
  // agree; 25,800 is the rent of 27,000 less the purchase of 1,200.
  expect(new Set(told.map(String))).toEqual(new Set(['900,25800']));
});

test('a salary that came on the payday that was named comes again, and no bonus stands for it', () => {
  const home = livesUntil(12, 26, (own, month, date) => {
    if (month === 11 && date === 27) own.earn(28_000, 'حقوق');
    if (month === 12 && date === 25) own.earn(22_000, 'پاداش و عیدی');
  });
  // No amount is told, so the salary of the last 40 days stands in. The bonus is more than half of
  // it and within three days of the payday; only its category keeps it from passing for the
  // salary.
  home.payday = 27;
  const { plan, nextIncome, comingThisMonth } = adviceOf(home.books(), home.at);
  expect([plan.monthlyIncome, comingThisMonth, nextIncome.days]).toEqual([280_000_000, 280_000_000, 1]);
});

test('what was bought at the end of one month and the beginning of the next is no monthly bill', () => {
  const home = livesUntil(12, 7, (own, month, date) => {
    // The two are a week apart but in different months, with the same sum and category, much like
    // a bill. The second has to stay in the week's 3,400.
    if (month * 100 + date === 1127 || month * 100 + date === 1204) own.spend(1200, 'clothes');
  });
  const { movements, diary } = adviceOf(home.books(), home.at);
  const held = { movements, diary, categories: home.books().categories, today: home.at };
  // 1 to 7 Esfand: bread, groceries and clothes.
  expect(weekBesideUsual(held, home.at).spent / 10_000).toBe(7 * 100 + 1500 + 1200);
});

test('installments that were paid before the loan was entered are told apart from what was spent', () => {
  const home = livesUntil(11, 3);
  home.loan('wedding', 4200, 36, jalaliToDate(1404, 10, 12));
  // Of the thirteen, one belongs to Dey 1405, before the books begin on the 28th. What was spent
  // is three days of bread and one of groceries: 300 + 1,500.
  home.enterPaid('wedding', 13);
  const books = home.books();
  const facts = new Facts({ books, advice: adviceOf(books, home.at), today: home.at });
  const dey = monthPeriod(on(10, 28));
  expect([facts.paidEarlier(dey), facts.flowIn(dey).spent].map((rials) => rials / 10_000)).toEqual([4200, 1800]);
});

test('who has less than a day costs hears it in the first week, unless money comes in within days', () => {
  // 2,100 were spent in six days.
  const home = livesUntil(11, 3, undefined, 2200);
  expect(answerOf(home).month).toEqual({
    tone: 'risk',
    text: '100k is at hand; so far a day has cost more than that.',
  });
  // From 3 to 5 Bahman are two days, and the warning needs an income that is more than `nearDays`
  // away.
  home.payday = 5;
  expect(answerOf(home).month.tone).toBe('neutral');
});

test('what a driver brings home every day counts before a month is told, a single large fare does not', () => {
  const drives = (home: Household) => home.earn(600);
  const home = livesUntil(11, 20, drives);
  const { takings, plan } = adviceOf(home.books(), home.at);
  expect(takings / 10_000).toBe(600);
  expect(plan.isIncomeKnown).toBe(true);
  home.at = on(11, 19);
  // Spread over the 23 days since 28 Dey, this fare would lift a plain average from 600 to about
  // 1,470.
  home.earn(20_000);
  home.at = on(11, 20);
  expect(adviceOf(home.books(), home.at).takings / 10_000).toBe(600);
});

test('who is paid by the day and rests over Nowruz goes on as before, and the bonus before it comes no second time', () => {
  const home = new Household();
  home.account('card', 60_000, { noe: 'card' });
  const begin = jalaliToDate(1405, 12, 1);
  const takingsAfter = (days: number) => {
    // Days count from 0 for 1 Esfand, which has 29 days here, so 29 is 1 Farvardin. The clock is
    // left where the last call put it.
    home.at = new Date(+begin + days * 86_400_000 + 72_000_000);
    return adviceOf(home.books(), home.at).takings / 10_000;
  };
  for (let days = 0; days < jalaliMonthLength(1405, 12); days++) {
    home.at = new Date(+begin + days * 86_400_000 + 72_000_000);
    home.spend(400);
    home.earn(600, 'freelance');
    // A bonus is expected again only if more than one told month had one.
    if (days === 18) home.earn(26_000, 'پاداش و عیدی');
  }
  // On 1, 14 and 21 Farvardin: by then a whole week of work has brought nothing.
  expect([29, 42, 49].map(takingsAfter)).toEqual([600, 600, 0]);
  // Asked on 21 Farvardin, when the daily takings are already 0: the month still counts with its
  // 29 days of work, without the 26,000.
  expect(adviceOf(home.books(), home.at).plan.monthlyIncome / 10_000).toBe(29 * 600);
});

test('in the first month nobody hears that they spend more than they earn: a salary may still come', () => {
  const home = livesUntil(11, 20, (own, _, date) => {
    own.earn(600);
    if (date === 19) own.spend(30_000, 'home');
  });
  const books = home.books();
  const facts = new Facts({ books, advice: adviceOf(books, home.at), today: home.at });
  // Makes sure that there is an excess to be silent about; otherwise the null below would prove
  // nothing.
  expect(facts.advice.month.spent).toBeGreaterThan(facts.advice.plan.income);
  expect(facts.beyondIncome(monthPeriod(home.at))).toBeNull();
});

test('the groceries of a week are everyday life from the first month on, a repair is not', () => {
  const home = livesUntil(11, 25, (own, month, date) => month === 11 && date === 15 && own.spend(5400, 'car'));
  const { movements } = adviceOf(home.books(), home.at);
  const once = movements.filter(({ meaning }) => meaning === 'spike');
  // What leaves an account is negative, hence the sign. The groceries of 1,500 must not be in the
  // list.
  expect(once.map(({ rials }) => rials / -10_000)).toEqual([5400]);
});

test('groceries bought in both of the first two weeks are no single purchase', () => {
  const home = new Household();
  home.account('card', 50_000, { noe: 'card' });
  // With today on the 26th these are exactly two weeks: three purchases from 13 to 19 Dey, two
  // from the 20th on.
  for (const [date, cost] of [
    [13, 1020],
    [15, 1250],
    [18, 980],
    [20, 200],
    [23, 1100],
  ] as const) {
    home.at = on(10, date);
    home.spend(cost);
  }
  home.at = on(10, 26);
  expect(adviceOf(home.books(), home.at).movements.filter(({ meaning }) => meaning === 'spike')).toEqual([]);
});

test('a cheque is paid from what was there before, and leaves the day its figure', () => {
  const salaried = (cheque: number) => {
    const home = livesUntil(12, 10, (own, month, date) => {
      // The rule has to exist before its first payment on 1 Bahman, so it is made on the first
      // day.
      if (month === 10 && date === 28) own.rule('salary', 'daramad', 25_000, on(11, 1));
      if (date === 1) own.payRule('salary');
    });
    home.cheque('roof', cheque, on(12, 20));
    return answerOf(home).aDay! / 10_000;
  };
  // Before the salary of 1 Esfand 34,200 were there, enough for the cheque. The day is compared
  // with that of a household whose cheque is 0, not with a fixed sum.
  expect(salaried(11_000)).toBe(salaried(0));
});
