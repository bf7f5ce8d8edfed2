/*
 * Sets a running Dey beside the same days of Azar, in a household whose two months are alike until
 * a case adds something. Sums are entered in thousands of tomans and come back in rials, so 5000
 * turns into 50e6.
 */
import { expect, test } from 'vitest';
import { Facts } from '#core/model/advice/facts.ts';
import { adviceOf } from '#core/model/advice/figures.ts';
import { Household } from '#core/model/advice/testing.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { monthBesideOf } from './month-beside.ts';

const [azar, dey] = [9, 10].map((month) => ({ year: 1405, month }));
const today = jalaliToDate(1405, 10, 20);

/** Both months alike: a salary, and food every other day. */
function factsOf(more: (home: Household) => unknown = () => {}) {
  const home = new Household();
  // A single expense on the last day of Aban begins the diary before Azar. Azar thus counts as
  // written down, while Aban is too bare to be compared with.
  home.at = jalaliToDate(1405, 8, 30);
  home.account('card', 100_000, { noe: 'card' });
  home.spend(500);
  for (const month of [9, 10]) {
    for (let day = 1; day <= (month === 10 ? 20 : 30); day += 2) {
      home.at = jalaliToDate(1405, month, day);
      if (day === 1) home.earn(45_000, 'salary');
      home.spend(1000);
    }
  }
  more(home);
  const books = home.books();
  return new Facts({ books, advice: adviceOf(books, today), today });
}

// Ten days of food make 100e6 rials in either month, so 50e6 more are 50 percent. With a rent of
// 400e6 in both, 500e6 grow to 550e6, which is only 10.
test.each<[string, Parameters<typeof factsOf>[0], number, number, boolean?]>([
  ['alike', undefined, 0, 0],
  ['with gold, which is no spending', (home) => home.trade(2), 0, 0, true],
  ['with a dearer table', (home) => home.spend(5000), -50e6, 50],
  // The sum that it stands beside holds the rent of both months.
  [
    'with a dearer table below a rent',
    (home) => {
      for (const month of [9, 10]) {
        home.at = jalaliToDate(1405, month, 5);
        if (month === 9) home.rule('rent', 'hazine', 40_000, home.at);
        home.payRule('rent');
      }
      home.spend(5000);
    },
    -50e6,
    10,
  ],
])('a running month beside the one before, up to the same day: %s', (_case, more, left, expense, leavesOut = false) => {
  expect(monthBesideOf(factsOf(more), dey!)).toEqual({
    left,
    leftOfLastYear: null,
    changes: { income: 0, expense },
    leavesOut,
  });
});

test('nothing is said beside a month that nobody wrote down', () => {
  expect(monthBesideOf(factsOf(), azar!)).toEqual({
    left: null,
    leftOfLastYear: null,
    changes: { income: null, expense: null },
    leavesOut: false,
  });
});
