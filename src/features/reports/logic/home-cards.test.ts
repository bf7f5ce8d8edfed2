/*
 * Checks the report cards against one small set of records: the category report, the watched
 * categories, needs and wants, and the daily net chart. Azar and Dey are cut out of those records
 * once, and the tests build their breakdowns or movements from these two months. A tree of
 * categories with parents and needs gives the groups their meaning.
 */
import { expect, test } from 'vitest';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { breakdownOf, totalsOfMonth, transactionsOfMonth } from '#features/transactions/index.ts';
import { chartDaysOf, dailyNet } from './cashflow.ts';
import { categoryReportOf, readCategoryReport, writeCategoryReport } from './category-report.ts';
import { compareNeeds, needsAndWantsOf } from './needs-and-wants.ts';
import { amountOf, factsOf, on, records, today } from './testing.ts';
import { watchedCategories } from './watched-categories.ts';

const category = (id: string, parentId: string | null = null, isNeed = false) =>
  TransactionCategory.read({ id, name: id, parentId, isNeed });
const categories = new Map(
  [
    category('خانه'),
    category('اجاره', 'خانه', true),
    category('خوراک', null, true),
    category('سوپرمارکت', 'خوراک', true),
    category('نان', 'خوراک', true),
    category('سینما و سرگرمی'),
    category('طلا'),
  ].map((held) => [held.id, held]),
);
const [azar, dey] = [9, 10].map((month) => transactionsOfMonth(records, { year: 1405, month })) as [
  typeof records,
  typeof records,
];
/**
 * Sums are in rials, ten to a toman, so 1e7 rials make a million tomans and 46e6 reads as 4.6.
 */
const million = 1e7;

// With nothing stored, Dey is grouped by parent: groceries 4 and bread 0.6 become 4.6. Grouped by
// all over a quarter, each category stands alone, and groceries are 4 + 12 = 16.
test.each([
  [{}, ['خانه 20', 'خوراک 4.6', 'سینما و سرگرمی 1.5']],
  [{ grouping: 'all', period: 'quarter' }, ['اجاره 40', 'سوپرمارکت 16', 'سینما و سرگرمی 1.5', 'نان 0.6']],
  [{ categoryIds: ['خوراک'] }, ['خوراک 4.6']],
  [{ type: 'daramad' }, []],
])('the category report with %o', (stored, expected) => {
  const settings = readCategoryReport(stored);
  expect(readCategoryReport(writeCategoryReport(settings))).toEqual(settings);
  const months = settings.period === 'month' ? [dey] : [dey, azar];
  const { groups } = categoryReportOf(
    months.map((month) => breakdownOf(month, amountOf, settings.metric)),
    settings,
    (id) => categories.get(id)?.parentId ?? undefined,
  );
  expect(groups.map(({ key, amount }) => `${key} ${amount / million}`)).toEqual(expected);
});

test('a watched category counts with those below it, and a deleted one is left out', () => {
  const compared = (metric: 'expense' | 'income') => ({
    now: breakdownOf(dey, amountOf, metric),
    before: breakdownOf(azar, amountOf, metric),
  });
  const months = { expense: compared('expense'), income: compared('income') };
  // The id that no category has yields no entry, not an empty one.
  const [food, ...others] = watchedCategories(['gone', 'خوراک'], categories, months);
  expect(others).toEqual([]);
  expect(food).toMatchObject({ amount: 4.6 * million, before: 12 * million, share: 4.6 / 26.1 });
});

test('needs and wants leave out what became an asset, and are held against the own usual', () => {
  const month = [...dey, on(10, 3, 'طلا', -50e6)];
  const now = needsAndWantsOf(factsOf(sortNewestFirst(month)).movements, categories);
  // Nobody said whether the cinema could be left, and a single rent is no everyday life yet.
  expect(now).toEqual({ needs: 4.6 * million, wants: 0, whole: 6.1 * million });
  const withNeeds = (needs: number) => ({ needs, wants: 0, whole: 100 });
  // The usual is 50, between 40 and 60: a month in which nothing was spent must not pull it down.
  // So 59 lies 9 above and stays neutral, while 61 is already worth watching.
  const earlier = [withNeeds(40), withNeeds(60), { needs: 0, wants: 0, whole: 0 }];
  expect(compareNeeds(withNeeds(59), earlier)).toEqual({ share: 59, aboveUsual: 9, tone: 'neutral' });
  expect(compareNeeds(withNeeds(61), earlier)?.tone).toBe('watch');
  expect(compareNeeds(now, [])).toBeUndefined();
});

test('each day of the chart is what came in less what went out', () => {
  const days = dailyNet(records, amountOf, chartDaysOf({ days: '90' }), today);
  expect(days).toHaveLength(30);
  // Counted from the end, the fifth day holds the rent; the last nine days are all of Dey so far.
  expect(days.at(-5)!.net).toBe(-20 * million);
  const { income, expense } = totalsOfMonth(records, amountOf, { year: 1405, month: 10 });
  expect(days.slice(-9).reduce((sum, { net }) => sum + net, 0)).toBe(income - expense);
});
