// What a household could do about a month that costs too much, from its own habits. Sums are in rials.
import type { CategoryCost } from '#core/model/advice/category-costs.ts';
import type { Facts } from '#core/model/advice/facts.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import { roundUp } from '#core/model/budgets/suggestions.ts';
import { medianOf } from '#core/model/median.ts';
import type { Step } from '#core/model/story-steps.ts';
import type { SpendingHabit } from './habits.ts';

type NameOf = (categoryId: string | null) => string;
/**
 * The limit of both lists of steps; what comes later in a list is dropped first.
 */
const most = 3;

/**
 * Half of the monthly amount is what could be kept: a habit of 600,000 a month gives 300,000. The
 * times and the cost of each stay those of the whole habit.
 */
const halve = ({ categoryId, amountPerMonth, amountPerTime, timesPerMonth }: SpendingHabit, nameOf: NameOf) =>
  ({
    kind: 'halve',
    rials: amountPerMonth / 2,
    times: Math.round(timesPerMonth),
    each: amountPerTime,
    category: { id: categoryId, name: nameOf(categoryId) },
  }) as const satisfies Step;

interface DearCategory {
  /**
   * The category has to be known here, because its id is used for the name and for the sentences
   * about it.
   */
  readonly cost: CategoryCost & { readonly categoryId: string };
  /** Of the month, from 1 on. */
  readonly day: number;
  readonly monthLength: number;
  readonly habit: SpendingHabit | undefined;
  readonly facts: Facts;
  readonly nameOf: NameOf;
}

/** Back to what the category usually costs. */
export function stepsBack({ cost, day, monthLength, habit, facts, nameOf }: DearCategory): readonly Step[] {
  const { categoryId, thisMonth, usual } = cost;
  const category = { id: categoryId, name: nameOf(categoryId) };
  // On the last day no days are left, so nothing can be saved any more and the first step falls
  // away.
  const [days, usualDay] = [monthLength - day, usual / monthLength];
  // The daily pace so far against the usual one, over the days left. With 6,000,000 spent by day
  // 10 of 30 and 9,000,000 as usual, that is (600,000 - 300,000) * 20 = 6,000,000. Day 0 would
  // divide by zero.
  const saved = (thisMonth / day - usualDay) * days;
  // The order is the priority. Without a usual cost there is nothing to go back to and no cap to
  // suggest; only halving a habit can remain.
  const steps: readonly (Step | false | undefined)[] = [
    usual > 0 && saved > 0 && { kind: 'back', rials: saved, category, perDay: usualDay, days, usual },
    usual > 0 && sentences.capIt(facts, categoryId) !== null && { kind: 'cap', rials: roundUp(usual), category },
    habit && sentences.cutIt(facts, categoryId) !== null && halve(habit, nameOf),
  ];
  return steps.filter((step) => !!step).slice(0, most);
}

/**
 * The median exists only for a regular income, so callers have to check the kind before they read
 * it.
 */
export type IncomeRhythm =
  { readonly kind: 'regular'; readonly median: number } | { readonly kind: 'irregular' | 'unknown' };

/** One month with a bonus makes no income irregular. */
const mostOfMedian = 1.5;

/** @param months what came in in the finished ones, without that of the first record */
export function incomeRhythm(months: readonly number[]): IncomeRhythm {
  // Months without income are left out of the median but stay in the variation below, and even one
  // of them rules out a regular rhythm.
  const earning = months.filter((income) => income > 0);
  // Too little to judge by. This also keeps the mean below from being 0, which would make the
  // variation meaningless.
  if (months.length < 3 || earning.length < 2) return { kind: 'unknown' };
  const median = medianOf(earning);
  const highest = months.indexOf(Math.max(...months));
  // Only the highest month is lowered, and only one of them. Of 10, 10, 10 and 30 the last becomes
  // 15, the variation falls from about 0.58 to 0.19, and the income counts as regular with a
  // median of 10.
  const told = months.with(highest, Math.min(months[highest]!, median * mostOfMedian));
  const mean = told.reduce((sum, income) => sum + income, 0) / told.length;
  // The standard deviation as a share of the mean, so that large and small incomes are held to the
  // same limits.
  const variation = Math.sqrt(told.reduce((sum, income) => sum + (income - mean) ** 2, 0) / told.length) / mean;
  if (earning.length === months.length && variation <= 0.25) return { kind: 'regular', median };
  // Between 0.25 and 0.4 nothing is claimed: the rhythm stays unknown unless a month had no
  // income.
  return { kind: variation >= 0.4 || earning.length < months.length ? 'irregular' : 'unknown' };
}

interface DearMonth {
  readonly facts: Facts;
  readonly spent: number;
  readonly habits: readonly SpendingHabit[];
  /** Recurring payments that the household could do without, the dearest first, with their cost a month. */
  readonly subscriptions: readonly { readonly name: string; readonly rials: number }[];
  readonly rhythm: IncomeRhythm;
  readonly nameOf: NameOf;
}

const savedShare = 0.1;
const bufferMonths = 3;
/**
 * Halving a habit has to keep at least this share of what was spent: with 10,000,000 spent,
 * 200,000 a month.
 */
const leastHabit = 0.02;

export function stepsToKeepMore(month: DearMonth): readonly Step[] {
  const { facts, spent, habits, subscriptions, nameOf } = month;
  // A missing usual cost becomes 0, which shuts out the step about idle money below.
  const [atHand, usual] = [facts.advice.atHand.rials, facts.advice.usual?.rials ?? 0];
  const monthly = subscriptions.reduce((sum, { rials }) => sum + rials, 0);
  // Habits and subscriptions compete by what they would keep. All subscriptions form one step with
  // their total, named after the first, so their order matters to the text.
  const cuts: readonly Step[] = [
    ...habits
      .filter(
        ({ categoryId, amountPerMonth }) =>
          sentences.cutIt(facts, categoryId) !== null && amountPerMonth / 2 >= spent * leastHabit,
      )
      .map((habit) => halve(habit, nameOf)),
    ...(monthly > 0
      ? [{ kind: 'subs', rials: monthly, name: subscriptions[0]!.name, count: subscriptions.length } as const]
      : []),
  ].toSorted((a, b) => b.rials - a.rials);
  // One usual amount stays at hand and the rest counts as idle: with 50M at hand and 20M as usual,
  // 30M.
  const idle: readonly Step[] = usual > 0 && atHand >= 2 * usual ? [{ kind: 'idle', rials: atHand - usual }] : [];
  // The two largest cuts come first, then saving and idle money; a third cut is told only if a
  // place is left among the three.
  return [...cuts.slice(0, 2), ...stepsToSave(month), ...idle, ...cuts.slice(2)].slice(0, most);
}

function stepsToSave({ facts, rhythm }: DearMonth): readonly Step[] {
  const usual = facts.advice.usual?.rials ?? 0;
  // An irregular income gets a reserve of three usual months instead of a fixed monthly sum. If
  // the usual cost is unknown, no step is given at all.
  if (rhythm.kind === 'irregular' && usual > 0) {
    return [{ kind: 'buffer', rials: usual * bufferMonths, months: bufferMonths }];
  }
  const rials = rhythm.kind === 'regular' ? sentences.saveMonthly(facts, rhythm.median * savedShare) : null;
  return rials !== null && rhythm.kind === 'regular'
    ? [{ kind: 'save', rials, income: rhythm.median, share: savedShare }]
    : [];
}

/** What the cuts among these steps leave over in half a year. */
export const halfYearOf = (steps: readonly Step[]): number =>
  6 * steps.filter(({ kind }) => kind === 'halve' || kind === 'subs').reduce((sum, { rials }) => sum + rials, 0);
