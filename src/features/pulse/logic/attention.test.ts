/*
 * Checks which items attentionItems picks, with what priority and in what order. Each case changes
 * a few facts of a calm starting point that yields nothing by itself, so whatever comes out is due
 * to that change. The small builders turn short inputs such as tomans, days from today or a share
 * into full facts. Only kind and priority are compared; the wording of the items plays no part
 * here.
 */
import { expect, test } from 'vitest';
import type { DueEntry } from '#core/model/due.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { type AttentionFacts, attentionItems } from './attention.ts';

/**
 * One day in milliseconds. Today is set to noon, half a day past the start of the date, and the
 * dues and the latest entry are counted from there in whole days.
 */
const day = 86_400_000;
/** 9 Dey, the 285th day of the year. */
const today = +jalaliToDate(1405, 10, 9) + day / 2;

/** In tomans, by category. */
const month = (income: number, spent: Readonly<Record<string, number>>) => {
  // Tomans become rials by a factor of 10, so 300,000 turns into 3,000,000. The share of each
  // category is left at 0 and not worked out.
  const shares = Object.entries(spent).map(([categoryId, toman]) => ({ categoryId, amount: toman * 10, share: 0 }));
  const everyday = shares.reduce((sum, { amount }) => sum + amount, 0);
  return { income: income * 10, spent: everyday, everyday, categories: shares };
};

/**
 * Both months spend the same on food, there are no budgets or dues, and the latest entry is of
 * today, so no rule has a reason to speak.
 */
const calm: AttentionFacts = {
  thisMonth: month(0, { food: 300_000 }),
  lastMonth: month(0, { food: 300_000 }),
  less: null,
  budgets: [],
  dues: [],
  // Returns the amount unchanged, so the figures of dues and budgets count as rials whatever their
  // currency.
  inRials: (amount) => amount,
  latest: today,
};
/**
 * A due so many days from today, going out unless told otherwise; the case with 'in' shows that
 * incoming money is not reported.
 */
const due = (inDays: number, toman: number, flow: DueEntry['flow'] = 'out'): DueEntry => ({
  kind: 'chek',
  id: 'c',
  title: 'c',
  date: today + inDays * day,
  amount: toman * 10,
  flow,
  opens: '/',
});
/**
 * With an amount of 100 the share reads directly as the percentage spent: 0.9 gives 90 of 100, and
 * 1.2 gives 120, past the limit.
 */
const budget = (share: number) => ({
  id: 'b',
  categoryId: 'food',
  currencyId: 'x',
  amount: 100,
  spentAmount: share * 100,
  isActive: true,
  effectiveFromYm: 0,
  effectiveToYm: null,
});

/**
 * The change is relative to a month before of 1, so -0.2 means 0.8 now, a fifth less.
 */
const less = (share: number) => ({ share, now: 1 + share, before: 1, categories: [] });

// Several cases mark a limit from its quiet side. Food going from 150,000 to 299,000 nearly
// doubles and is still too little to mention, a due in 8 days is too far off, and 5 percent less
// earns no praise. Of two budgets at 0.9 and 1.2 a single item is expected, with the higher
// priority.
test.each<[string, Partial<AttentionFacts>, readonly (readonly [string, number])[]]>([
  ['nothing', {}, []],
  ['a third more for food', { thisMonth: month(0, { food: 400_000 }) }, [['categorySpike', 3]]],
  [
    'twice as much of very little',
    { lastMonth: month(0, { food: 150_000 }), thisMonth: month(0, { food: 299_000 }) },
    [],
  ],
  ['a budget nearly used up', { budgets: [budget(0.9)] }, [['budgetNearLimit', 2]]],
  ['a budget gone past', { budgets: [budget(0.9), budget(1.2)] }, [['budgetNearLimit', 3]]],
  ['a due of today', { dues: [due(0, 500_000)] }, [['dueSoon', 3]]],
  ['a due of next week, and money that comes in', { dues: [due(8, 500_000), due(1, 900_000, 'in')] }, []],
  ['three silent days', { latest: today - 3 * day }, [['noRecentLogging', 2]]],
  ['a fifth less spent than by this day', { less: less(-0.2) }, [['praise', 1]]],
  ['a little less', { less: less(-0.05) }, []],
  ['beside a month that tells nothing', { lastMonth: undefined, thisMonth: month(0, { food: 900_000 }) }, []],
  [
    'the most urgent first, equal ones by turns',
    {
      budgets: [budget(0.9)],
      dues: [due(5, 500_000)],
      latest: today - 4 * day,
      thisMonth: month(0, { food: 400_000 }),
    },
    [
      ['categorySpike', 3],
      ['budgetNearLimit', 2],
      ['dueSoon', 2],
      ['noRecentLogging', 2],
    ],
  ],
])('what deserves a look: %s', (_name, facts, expected) => {
  // The facts of the case are spread last and so replace those of calm. The lists are compared in
  // order, which is how the last case checks the sorting by urgency.
  expect(attentionItems({ ...calm, ...facts }, today).map(({ kind, priority }) => [kind, priority])).toEqual(expected);
});
