// What deserves a look first: one thing, the most pressing of the day.
import { monthSpan, within } from '#core/model/advice/compare.ts';
import { type Facts, monthPeriod, type SpendingChange } from '#core/model/advice/facts.ts';
import { flowOf, type MoneyFlow } from '#core/model/advice/flow.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import { type Budget, usedShareOf } from '#core/model/budgets/budget.ts';
import { daysLeft, placeInMonth } from '#core/model/budgets/month-place.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { type DueEntry, daysUntilDue } from '#core/model/due.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';

/** 1 is good news, 3 is urgent. */
type Priority = 1 | 2 | 3;

/**
 * The kind decides which other fields an item carries, while priority sits on each of them, so
 * attentionItems can order the items without looking at their kind.
 */
export type Attention = { readonly priority: Priority } & (
  | {
      readonly kind: 'categorySpike';
      readonly categoryId: string | null;
      /**
       * The category's whole amount this month, not the growth over the month before; the growth
       * is told by rise.
       */
      readonly rials: number;
      /** 0.3: almost a third more than in the whole month before. */
      readonly rise: number;
    }
  | {
      readonly kind: 'budgetNearLimit';
      readonly categoryId: string | null;
      /**
       * The used part of the budget, from 0.85 upwards. It may pass 1, and then the item becomes
       * urgent.
       */
      readonly share: number;
      readonly daysLeft: number;
    }
  | { readonly kind: 'dueSoon'; readonly title: string; readonly rials: number; readonly daysLeft: number }
  | { readonly kind: 'noRecentLogging'; readonly days: number }
  | { readonly kind: 'praise'; readonly fall: number }
);

/**
 * flowsOf supplies thisMonth, lastMonth and less; budgets, dues, inRials and latest have to be
 * added before attentionItems can run.
 */
export interface AttentionFacts {
  readonly thisMonth: MoneyFlow;
  /** Undefined when it was not written down well enough. */
  readonly lastMonth: MoneyFlow | undefined;
  /** Where less was spent than last month by this day, and nothing speaks against saying so. */
  readonly less: SpendingChange | null;
  readonly budgets: readonly Budget[];
  readonly dues: readonly DueEntry[];
  /**
   * Null counts as 0 in largeDue, so a due without a value in rials stays below leastDue and is
   * not told.
   */
  readonly inRials: (amount: number, currencyId: string | null) => number | null;
  /** When anything was recorded last. */
  readonly latest: When | undefined;
}

/**
 * Sorts a copy, so the given list keeps its order. Among equals the earlier item wins, because the
 * sort is stable; an empty list gives undefined.
 */
const largestOf = <T>(items: readonly T[], sizeOf: (item: T) => number): T | undefined =>
  items.toSorted((a, b) => sizeOf(b) - sizeOf(a))[0];

// In rials.
const leastSpike = 3_000_000;
const leastDue = 5_000_000;

function spikeOf({ thisMonth, lastMonth }: AttentionFacts): Attention | undefined {
  // Without a last month the map is empty, each usual amount below becomes 0, and no spike can be
  // found.
  const before = new Map(lastMonth?.categories.map(({ categoryId, amount }) => [categoryId, amount]));
  const spikes = thisMonth.categories.flatMap(({ categoryId, amount }) => {
    const usual = before.get(categoryId) ?? 0;
    // A category that is new this month has a usual amount of 0 and is skipped, which also keeps
    // the division sound. From 3,000,000 to 4,200,000 the ratio is 1.4, so it counts, with a rise
    // of 0.4; from 1,000,000 to 2,900,000 it does not, being under leastSpike.
    return amount >= leastSpike && usual > 0 && amount / usual >= 1.3 ? [{ categoryId, amount, usual }] : [];
  });
  // Growth in rials decides, not the ratio: 20,000,000 to 27,000,000 comes before 3,000,000 to
  // 6,000,000, though the latter doubled.
  const spike = largestOf(spikes, ({ amount, usual }) => amount - usual);
  return (
    spike && {
      kind: 'categorySpike',
      priority: 3,
      categoryId: spike.categoryId,
      rials: spike.amount,
      rise: spike.amount / spike.usual - 1,
    }
  );
}

function fullBudget({ budgets }: AttentionFacts, today: When): Attention | undefined {
  const left = daysLeft(placeInMonth(toJalali(today), today));
  const budget = largestOf(
    budgets.filter((held) => held.isActive && usedShareOf(held) >= 0.85),
    usedShareOf,
  );
  // In the last days of the month nothing is said, not even of a budget that is already exceeded.
  if (!budget || left < 5) return;
  const share = usedShareOf(budget);
  // A share from 0.85 up to exactly 1 gets priority 2; only beyond 1 does it become 3.
  return {
    kind: 'budgetNearLimit',
    priority: share > 1 ? 3 : 2,
    categoryId: budget.categoryId,
    share,
    daysLeft: left,
  };
}

function largeDue({ dues, inRials }: AttentionFacts, today: When): Attention | undefined {
  const rialsOf = ({ amount = 0, currencyId = null }: DueEntry) => inRials(amount, currencyId) ?? 0;
  const due = largestOf(
    dues.filter((held) => {
      const days = daysUntilDue(held, today);
      // Only money going out within today and the next seven days counts. Overdue entries have
      // negative days and drop out here.
      return held.flow === 'out' && days >= 0 && days <= 7 && rialsOf(held) >= leastDue;
    }),
    rialsOf,
  );
  if (!due) return;
  const days = daysUntilDue(due, today);
  // Due in two days gives priority 3, in three days 2.
  return { kind: 'dueSoon', priority: days <= 2 ? 3 : 2, title: due.title, rials: rialsOf(due), daysLeft: days };
}

function silence({ latest }: AttentionFacts, today: When): Attention | undefined {
  // When nothing was ever recorded the gap is taken as 0, so a newcomer is not reminded.
  const days = latest === undefined ? 0 : dayNumber(today) - dayNumber(latest);
  return days >= 3 ? { kind: 'noRecentLogging', priority: 2, days } : undefined;
}

function praise({ less }: AttentionFacts): Attention | undefined {
  // The share of a fall is negative, so the sign is turned: -0.2 becomes a fall of 0.2. A missing
  // change gives zero and fails the test below.
  const fall = -(less?.share ?? 0);
  return fall >= 0.1 ? { kind: 'praise', priority: 1, fall } : undefined;
}

/** This month and the last one, as far as they may be held against each other. */
export function flowsOf(facts: Facts) {
  const { advice, movements, today } = facts;
  const [present, last] = [monthSpan(today), monthSpan(today, -1)];
  // The last month is used only if advice lists a told month that starts on the same day;
  // otherwise lastMonth stays undefined and spikeOf keeps quiet.
  const isTold = advice.toldMonths.some(({ from }) => from === last.from);
  return {
    thisMonth: flowOf(within(movements, present)),
    lastMonth: isTold ? flowOf(within(movements, last)) : undefined,
    less: sentences.praiseLess(facts, monthPeriod(today)),
  } satisfies Partial<AttentionFacts>;
}

/** The most pressing first; those that are equally so take turns from day to day. */
export function attentionItems(facts: AttentionFacts, today: When): readonly Attention[] {
  const items = [
    spikeOf(facts),
    fullBudget(facts, today),
    largeDue(facts, today),
    praise(facts),
    silence(facts, today),
  ].filter((item) => item !== undefined);
  // Counts from 1 on the first day of the Jalali year, so the turn below moves on by one each day.
  const dayOfYear = dayNumber(today) - dayNumber(jalaliToDate(toJalali(today).year, 1)) + 1;
  return ([3, 2, 1] as const).flatMap((priority) => {
    const equal = items.filter((item) => item.priority === priority);
    // With two equal items, day 10 starts with the first and day 11 with the second. An empty
    // group takes 0, as a remainder by zero would be NaN.
    const turn = equal.length > 0 ? dayOfYear % equal.length : 0;
    return [...equal.slice(turn), ...equal.slice(0, turn)];
  });
}
