import { expect, test } from 'vitest';
import { yearlyGrowth } from './growth.ts';
import { type GrowthOf, goalPace, monthlyNets } from './pace.ts';
import { deposit, goalOf, gold, market } from './testing.ts';
import { goalValue } from './value.ts';

const now = new Date('2026-12-30T10:00');
const inDays = (days: number) => new Date(2026, 11, 30 + days).toISOString();
const still: GrowthOf = () => 0;

const paceOf = (goal: ReturnType<typeof goalOf>, deposits: ReturnType<typeof deposit>[], growthOf = still, more = {}) =>
  goalPace(goal, deposits, goalValue(goal, deposits, market(100e6)), growthOf, now, more);

const trip = ['07-13', '08-12', '09-13', '10-11', '11-13', '12-14'].map((day) => deposit(`2026-${day}`, 9e6));

test('the usual month says when the goal is reached, the deadline what each month has to bring', () => {
  const pace = paceOf(goalOf(90e6, { tarikhHadaf: inDays(110) }), trip);
  expect(pace).toMatchObject({
    monthly: 90e6,
    monthsLeft: 4,
    neededMonthly: 120e6,
    isOnTrack: false,
    historyMonths: 5,
  });
  expect(pace.date).toEqual(new Date('2027-04-30T10:00'));
  expect(paceOf(goalOf(90e6, { tarikhHadaf: inDays(130) }), trip)).toMatchObject({ monthsLeft: 4, isOnTrack: true });
  expect(paceOf(goalOf(90e6, { tarikhHadaf: inDays(10) }), trip)).toMatchObject({
    neededMonthly: null,
    isOnTrack: false,
  });
  expect(paceOf(goalOf(90e6), trip, still, { change: 90e6 })).toMatchObject({ monthsLeft: 2 });
});

test('the running month does not count, and one that took more than it gave counts as nothing', () => {
  const deposits = [deposit('2026-09-01', 300), deposit('2026-10-01', -100), deposit('2026-11-01', 500)];
  expect(monthlyNets([...deposits, deposit('2026-12-01', 9e9)], now)).toEqual([3000, 0, 5000]);
});

test('without savings a goal is never reached, unless they are kept in what grows faster', () => {
  const begun = [deposit('2026-12-20', 80e6)];
  expect(paceOf(goalOf(90e6, { tarikhHadaf: inDays(400) }), begun)).toMatchObject({
    monthsLeft: null,
    isOnTrack: false,
  });
  expect(paceOf(goalOf(90e6), begun, still, { savingGrowth: 0.5 }).monthsLeft).toBe(4);
  const dearer: GrowthOf = ({ vahedType }) => (vahedType === 'daraei' ? 0.5 : 0);
  expect(paceOf(goalOf(9, gold), begun, dearer).monthsLeft).toBeNull();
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
  expect(yearlyGrowth(dated)).toBeCloseTo(growth, 6);
});
