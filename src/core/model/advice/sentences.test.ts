// What may be said to a household on some of its evenings, and what not yet or not at all.
import { expect, test } from 'vitest';
import { goalPace } from '../goals/pace.ts';
import { goalValue } from '../goals/value.ts';
import { jalaliToDate } from '../jalali.ts';
import { expenseMiscCategoryId } from '../misc-category.ts';
import { Facts, monthPeriod } from './facts.ts';
import { sentences } from './sentences.ts';
import { factsOf, Household } from './testing.ts';
import { bahman, dey, onEvening } from './testing-months.ts';

/**
 * Checks which sentences the facts allow, on two made-up households. The first table replays the
 * one from onEvening up to four evenings and compares what each sentence gives on them, null where
 * it may not be said. The other tests build a plainer life with lived, whose months are so even
 * that the expected figures can be worked out by hand. Each case builds its household anew, so
 * none depends on another having run.
 */
const inDey = monthPeriod(dey(1));
const lastWeekOfDey = { isWeek: true, first: dey(26), last: bahman(2) };
/**
 * Rials to thousands of tomans, the unit in which the households are written down: 25,000,000
 * rials become 2500. Null and undefined both come out as null, but 0 stays 0.
 */
const thousands = (rials: number | null | undefined) => (rials == null ? null : Math.round(rials / 10_000));

/**
 * The pace is taken at the facts' own today, so the same goal can be on time on one evening and
 * late on another.
 */
function paceOf({ books, today }: Facts) {
  const [goal] = books.goals;
  return goalPace(goal!, books.deposits, goalValue(goal!, books.deposits, books.priceOf), () => 0, today);
}

/**
 * The first two evenings lie in Dey, so nothing can yet be told of what it left over. 1 Bahman is
 * the first evening on which Dey is over.
 */
const evenings = [dey(24), dey(30), bahman(1), bahman(21)];

// biome-ignore format: a table
test.each<[string, (facts: Facts) => number | null | undefined, (number | null)[]]>([
  ['what was left of Dey', (facts) => thousands(sentences.ofAHundred(facts, inDey)?.left), [null, null, 2500, 2500]],
  ['what a week left', (facts) => thousands(sentences.ofAHundred(facts, lastWeekOfDey)?.left), [null, null, null, null]],
  // New furniture is no month to be praised for.
  ['praise for Dey', (facts) => thousands(sentences.praiseLeft(facts, inDey)?.left), [null, null, null, null]],
  ['more than Dey brings', (facts) => thousands(sentences.beyondIncome(facts, inDey)), [null, null, null, null]],
  ['put aside in Dey', (facts) => thousands(facts.putAside(inDey)), [29_000, 17_000, 17_000, 17_000]],
  ['less than last month', (facts) => sentences.praiseLess(facts, monthPeriod(facts.today))?.share, [null, null, null, null]],
  ['more than last week', (facts) => sentences.scoldMore(facts, { isWeek: true, first: facts.today, last: facts.today })?.share, [null, null, null, null]],
  ['the part of dues', (facts) => Math.round((sentences.shareOfIncome(facts) ?? 0) * 100), [43, 43, 43, 43]],
  ['food each month', (facts) => sentences.usually(facts, 'food'), [null, null, null, null]],
  ['save 2,500 a month', (facts) => thousands(sentences.saveMonthly(facts, 25_000_000)), [null, null, 2500, 2500]],
  ['save 2,600 a month', (facts) => sentences.saveMonthly(facts, 26_000_000), [null, null, null, null]],
  ['at most so much, against 200 a day', (facts) => thousands(sentences.atMostADay(facts, 2_000_000)), [185, null, null, null]],
  ['the money lasts for so many days', (facts) => sentences.runsOutIn(facts), [4, null, null, null]],
  ['the goal is late', (facts) => thousands(sentences.goalIsLate(paceOf(facts))), [null, null, 1000, 1000]],
  ['the food runs over', (facts) => sentences.budgetRunsOver(facts, facts.books.budgets[0]!), [null, null, null, null]],
])('%s', (_name, ask, expected) => {
  // A sentence without a figure may give undefined, which counts as null here. A 0 would be kept
  // and fail against null.
  expect(evenings.map((evening) => ask(onEvening(evening)) ?? null)).toEqual(expected);
});

/** Three months and twenty days of Dey, each day with food and every third with some leisure. */
function lived(food: number, more: (home: Household) => unknown = () => 0): Facts {
  // The three full months cost 9000 for food and 2000 for leisure each. The first twenty days of
  // one cost 6000 and 1200, so 7200. With food at 200, Dey has 4000 and 1200 by then: 5200, or 28
  // percent less. With 400 it has 9200, or 28 percent more.
  const home = new Household();
  home.account('card', 100_000, { noe: 'card' });
  home.rule('salary', 'daramad', 30_000, jalaliToDate(1405, 7, 1));
  for (const month of [7, 8, 9, 10]) {
    for (let day = 1; day <= (month === 10 ? 20 : 30); day++) {
      home.at = jalaliToDate(1405, month, day);
      if (day === 1) home.payRule('salary');
      home.spend(month === 10 ? food : 300);
      if (day % 3 === 0) home.spend(200, 'leisure');
      // A pair of shoes.
      if (day === 5 && month === 8) home.spend(900, 'clothes');
    }
  }
  // Runs with the clock still at 20 Dey. If it sets the clock elsewhere it must set it back, since
  // factsOf takes that moment as today.
  more(home);
  return factsOf(home);
}
const thisMonth = monthPeriod(dey(20));
const late = (home: Household) => home.cheque('late', 500, dey(10));
const furniture = (home: Household) => home.spend(9000, 'home');

test.each<[string, Facts, number | null, number | null]>([
  ['less than last month', lived(200), -28, null],
  ['less, and a cheque is late', lived(200, late), null, null],
  ['less, but for new furniture', lived(200, furniture), null, null],
  ['more', lived(400), null, 28],
  ['more, and new furniture beside it', lived(400, furniture), null, null],
])('praise and scolding: %s', (_name, facts, less, more) => {
  // Both sentences are asked of the same facts. One needs a share below 0 and the other a share
  // above it, so at most one of them gives a figure.
  const percent = (share: number | undefined) => (share === undefined ? null : Math.round(share * 100));
  expect(
    [sentences.praiseLess(facts, thisMonth), sentences.scoldMore(facts, thisMonth)].map((change) =>
      percent(change?.share),
    ),
  ).toEqual([less, more]);
});

test('only a want that comes again and again may be cut, and only a habit without a budget capped', () => {
  const facts = lived(300);
  const ids = ['food', 'leisure', 'clothes'];
  // The shoes were bought once in three months, so clothes are no habit, though they are a want.
  expect(ids.map((id) => thousands(sentences.usually(facts, id)))).toEqual([9000, 2000, null]);
  expect(ids.map((id) => thousands(sentences.cutIt(facts, id)))).toEqual([null, 2000, null]);
  expect(ids.map((id) => thousands(sentences.capIt(facts, id)))).toEqual([9000, 2000, null]);
  // The unfiled expenses do make a habit, 400 and 500 in each of three months. That capIt still
  // gives null is thus due to the missing category and not to a missing habit.
  const unfiled = lived(300, (home) => {
    for (const month of [7, 8, 9]) {
      home.at = jalaliToDate(1405, month, 9);
      for (const amount of [400, 500]) home.spend(amount, expenseMiscCategoryId);
    }
    home.at = dey(20);
  });
  expect(thousands(unfiled.habit(expenseMiscCategoryId))).toBe(900);
  expect(sentences.capIt(unfiled, expenseMiscCategoryId)).toBeNull();
  const { books, advice, today } = facts;
  // Only the category's name changes; its id and the expenses stay. The same habit gave 9000
  // above, so the null comes from the name alone.
  const medicine = { ...books.categories.get('food')!, name: 'سلامت' };
  const ill = new Facts({ books: { ...books, categories: new Map([['food', medicine]]) }, advice, today });
  expect(sentences.capIt(ill, 'food')).toBeNull();
  const capped = lived(300, (home) => {
    home.budgets = [{ categoryId: 'food', amount: 6000 }];
  });
  expect(ids.map((id) => thousands(sentences.capIt(capped, id)))).toEqual([null, 2000, null]);
  // It will have cost 6,000 by now and 300 on each of the ten days that are left.
  const [budget] = capped.books.budgets;
  // This is in tomans, the budget's own currency, and not in rials, hence no call of thousands.
  expect(sentences.budgetRunsOver(capped, budget!)).toBe(9_000_000);
  // With nothing spent the sentence stops before it makes any forecast.
  expect(sentences.budgetRunsOver(capped, { ...budget!, spentAmount: 0 })).toBeNull();
});

test('more than was earned: of a month that is over, and of a running one that cannot bring it any more', () => {
  const facts = lived(300, (home) => home.spend(40_000, 'home'));
  // 6,000 and 1,200 for life, 40,000 for the house, and 30,000 came.
  expect(thousands(sentences.beyondIncome(facts, thisMonth))).toBe(17_200);
  // Without the house the month has cost 7200 so far, well below the 30,000 that came in.
  expect(sentences.beyondIncome(lived(300), thisMonth)).toBeNull();
});
