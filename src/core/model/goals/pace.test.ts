/*
 * Checks when a goal is reached and what its deadline asks for, seen from one fixed moment so that
 * each result can be worked out by hand. Goals and deposits are valued at a fixed market and then
 * handed to goalPace, while monthlyNets and yearlyGrowth are also called directly. Amounts go in
 * as tomans unless a unit is given, and sums come out in rials, ten times as large.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '../jalali.ts';
import { yearlyGrowth } from './growth.ts';
import { type GrowthOf, goalPace, monthlyNets } from './pace.ts';
import { deposit, goalOf, gold, market } from './testing.ts';
import { goalValue } from './value.ts';

/**
 * This is 9 Dey 1405, so Dey is the running month and stays out of the history.
 */
const now = new Date('2026-12-30T10:00');
const inDays = (days: number) => new Date(2026, 11, 30 + days).toISOString();
const still: GrowthOf = () => 0;

const paceOf = (goal: ReturnType<typeof goalOf>, deposits: ReturnType<typeof deposit>[], growthOf = still, more = {}) =>
  goalPace(goal, deposits, goalValue(goal, deposits, market(100e6)), growthOf, now, more);

/** 54 of 90 million, a tenth of the whole in the middle of each of the last six months. */
const trip = ['07-13', '08-12', '09-13', '10-11', '11-13', '12-14'].map((day) => deposit(`2026-${day}`, 9e6));

test.each([
  ['in time, with the last share a week before it', 110, { behind: 0, neededMonthly: 90e6, isOnTrack: true }],
  ['a share too late', 100, { behind: 90e6, neededMonthly: 120e6, isOnTrack: false }],
  ['this month', 10, { behind: 270e6, neededMonthly: 360e6, isOnTrack: false }],
  ['passed', -1, { behind: 360e6, neededMonthly: null, isOnTrack: false }],
])('four shares are missing on 9 Dey, and the deadline is %s', (_, days, expected) => {
  // 540 of 900 million rials are saved. Dey still lacks its share, so shares of 90 million on day
  // 23 of Dey, Bahman, Esfand and Farvardin fill the gap. A deadline 100 days away falls on 20
  // Farvardin and loses the last one: 360 million over three shares is 120 million.
  expect(paceOf(goalOf(90e6, { tarikhHadaf: inDays(days) }), trip)).toMatchObject({
    monthly: 90e6,
    monthsLeft: 3,
    date: jalaliToDate(1406, 1, 23),
    historyMonths: 6,
    ...expected,
  });
});

test('the plan goes before the past, and a blank month is one in which nothing came', () => {
  expect(paceOf(goalOf(90e6, { mahaneBarname: '12000000' }), trip)).toMatchObject({ monthly: 120e6, monthsLeft: 2 });
  // Every second month is half as much, also where one more brought something than nothing.
  expect(paceOf(goalOf(90e6), [trip[0]!, trip[2]!, trip[4]!]).monthly).toBe(45e6);
  // The history starts with the first deposit, so it has five months here: the median is 90
  // million, but the mean of 270 / 5 is lower and wins.
  expect(paceOf(goalOf(90e6), [trip[1]!, trip[3]!, trip[5]!]).monthly).toBe(54e6);
  expect(paceOf(goalOf(90e6), trip, still, { change: 90e6 })).toMatchObject({ monthly: 180e6, monthsLeft: 1 });
});

test('a goal is not late on the day on which it is made', () => {
  const soon = { tarikhHadaf: inDays(65) };
  // Dey, Bahman and Esfand bring 18 million, the first at once.
  expect(paceOf(goalOf(12e6, { ...soon, mahaneBarname: '6000000' }), [])).toMatchObject({ behind: 0, isOnTrack: true });
  // 264 million rials less three shares of 60 million leaves 84 million, and 264 / 3 gives 88
  // million. It stays on track because no finished month lies behind it.
  const large = paceOf(goalOf(26.4e6, { ...soon, mahaneBarname: '6000000' }), []);
  expect(large).toMatchObject({ behind: 84e6, neededMonthly: 88e6, isOnTrack: true });
  // Nobody knows what it will get: nothing is said of it.
  expect(paceOf(goalOf(12e6, soon), [])).toMatchObject({ monthly: null, date: null, behind: 0, isOnTrack: true });
});

test('the running month stands last, and one that took more than it gave counts as nothing', () => {
  const deposits = [deposit('2026-09-01', 300), deposit('2026-10-01', -100), deposit('2026-11-01', 500)];
  expect(monthlyNets([...deposits, deposit('2026-12-28', 9e6)], now)).toEqual([3000, 0, 5000, 0, 90e6]);
});

test('without savings a goal is never reached, unless they are kept in what grows faster', () => {
  const begun = [deposit('2026-11-20', 80e6), deposit('2026-11-21', 80e6), deposit('2026-11-21', -80e6)];
  const blank = [...begun, deposit('2026-12-20', 0)];
  const idle = { mahaneBarname: '0' };
  // The usual 400 million less 800 million is floored at 0, so growth alone can close the gap from
  // 800 to 900 million.
  expect(paceOf(goalOf(90e6, idle), blank, still, { change: -800e6 }).monthsLeft).toBeNull();
  expect(paceOf(goalOf(90e6, idle), blank, still, { change: -800e6, savingGrowth: 0.5 }).monthsLeft).toBe(4);
  const dearer: GrowthOf = ({ vahedType }) => (vahedType === 'daraei' ? 0.5 : 0);
  expect(paceOf(goalOf(9, gold), blank, dearer, { change: -800e6 }).monthsLeft).toBeNull();
});

test.each([
  ['too short a past', [100, 110], 0],
  ['a tenth more each month', [100, 110, 121], 1.1 ** 12 - 1],
  ['doubled each month', [1, 2, 4, 8], 3],
  ['nearly worthless each month', [1e6, 1e4, 100], -0.99],
])('%s', (_, prices, growth) => {
  // The last price of each month counts.
  const dated = prices.flatMap((price, month) => [
    { date: new Date(2026, month, 1), price: 7 },
    { date: new Date(2026, month, 28), price },
  ]);
  // Twelve doublings would give 4095, so the expected 3 is an upper bound, as -0.99 is a lower
  // one.
  expect(yearlyGrowth(dated)).toBeCloseTo(growth, 6);
});
