// What a household is told before it has lived a whole month with its books.
import { expect, test } from 'vitest';
import { jalaliMonthLength, jalaliToDate } from '../jalali.ts';
import { adviceOf } from './figures.ts';
import { mayCostADay, purseOf, spendingAnswer } from './may-spend.ts';
import { Household } from './testing.ts';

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
    for (let date = from; date <= to && inMonth * 100 + date <= month * 100 + day; date++) {
      home.at = on(inMonth, date);
      home.spend(100);
      if (date % 7 === 0) home.spend(1500);
      happens(home, inMonth, date);
    }
  }
  return home;
}

const answerOf = (home: Household) => {
  const purse = purseOf(adviceOf(home.books(), home.at), true);
  const amount = (rials: number) => `${Math.round(rials / 10_000)}k`;
  return { aDay: mayCostADay(purse), ...spendingAnswer(purse, { language: 'en', amount }) };
};

test('nobody is told to spend nothing while it is unknown what comes in; who says when and how much is told at once', () => {
  const home = livesUntil(11, 3, undefined, 10_500);
  home.cheque('school', 7000, on(11, 13));
  const silent = answerOf(home);
  expect(silent).toMatchObject({ aDay: null, day: null, month: { tone: 'neutral' } });
  expect(silent.month.text).toBe('8400k is at hand; the next due is 7000k, in 10 days.');

  home.toldIncome = 30_000;
  home.payday = 20;
  // After the cheque 1,400 are left for 17 days.
  expect(answerOf(home).aDay).toBe(820_000);
  // It came, and somebody wrote it down without a rule.
  home.at = on(11, 20);
  home.earn(30_000, 'salary');
  const { plan, nextIncome } = adviceOf(home.books(), home.at);
  expect([plan.income, nextIncome.days, nextIncome.source]).toEqual([300_000_000, 30, 'payday']);
  // A recorded one is known better.
  home.rule('salary', 'daramad', 40_000, on(12, 5));
  expect(adviceOf(home.books(), home.at).nextIncome.days).toBe(15);
});

test('what a driver brings home every day counts before a month is told, a single large fare does not', () => {
  const drives = (home: Household) => home.earn(600);
  const home = livesUntil(11, 20, drives);
  const { takings, plan } = adviceOf(home.books(), home.at);
  expect(takings / 10_000).toBe(600);
  expect(plan.isIncomeKnown).toBe(true);
  home.at = on(11, 19);
  home.earn(20_000);
  home.at = on(11, 20);
  expect(adviceOf(home.books(), home.at).takings / 10_000).toBe(600);
});

test('the groceries of a week are everyday life from the first month on, a repair is not', () => {
  const home = livesUntil(11, 25, (own, month, date) => month === 11 && date === 15 && own.spend(5400, 'car'));
  const { movements } = adviceOf(home.books(), home.at);
  const once = movements.filter(({ meaning }) => meaning === 'spike');
  expect(once.map(({ rials }) => rials / -10_000)).toEqual([5400]);
});

test('groceries bought in both of the first two weeks are no single purchase', () => {
  const home = new Household();
  home.account('card', 50_000, { noe: 'card' });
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
      if (month === 10 && date === 28) own.rule('salary', 'daramad', 25_000, on(11, 1));
      if (date === 1) own.payRule('salary');
    });
    home.cheque('roof', cheque, on(12, 20));
    return answerOf(home).aDay! / 10_000;
  };
  expect(salaried(11_000)).toBe(salaried(0));
});
