// What a household could do about a month that costs too much, from its own habits. Sums are in rials.
import type { CategoryCost } from '#core/model/advice/category-costs.ts';
import { roundUp } from '#core/model/budgets/suggestions.ts';
import { medianOf } from '#core/model/median.ts';
import type { Step } from '#core/model/story-steps.ts';
import type { SpendingHabit } from './habits.ts';

type NameOf = (categoryId: string | null) => string;
const most = 3;

const halve = ({ categoryId, amountPerMonth, amountPerTime, timesPerMonth }: SpendingHabit, nameOf: NameOf) =>
  ({
    kind: 'halve',
    rials: amountPerMonth / 2,
    times: Math.round(timesPerMonth),
    each: amountPerTime,
    category: { id: categoryId, name: nameOf(categoryId) },
  }) as const satisfies Step;

interface DearCategory {
  readonly cost: CategoryCost & { readonly categoryId: string };
  /** Of the month, from 1 on. */
  readonly day: number;
  readonly monthLength: number;
  readonly habit: SpendingHabit | undefined;
  readonly nameOf: NameOf;
}

/** Back to what the category usually costs. */
export function stepsBack({ cost, day, monthLength, habit, nameOf }: DearCategory): readonly Step[] {
  const { categoryId, thisMonth, usual } = cost;
  const category = { id: categoryId, name: nameOf(categoryId) };
  const [days, usualDay] = [monthLength - day, usual / monthLength];
  const saved = (thisMonth / day - usualDay) * days;
  const steps: readonly (Step | false | undefined)[] = [
    usual > 0 && saved > 0 && { kind: 'back', rials: saved, category, perDay: usualDay, days, usual },
    usual > 0 && { kind: 'cap', rials: roundUp(usual), category },
    habit && halve(habit, nameOf),
  ];
  return steps.filter((step) => !!step).slice(0, most);
}

export type IncomeRhythm =
  { readonly kind: 'regular'; readonly median: number } | { readonly kind: 'irregular' | 'unknown' };

/** One month with a bonus makes no income irregular. */
const mostOfMedian = 1.5;

/** @param months what came in in the finished ones, without that of the first record */
export function incomeRhythm(months: readonly number[]): IncomeRhythm {
  const earning = months.filter((income) => income > 0);
  if (months.length < 3 || earning.length < 2) return { kind: 'unknown' };
  const median = medianOf(earning);
  const highest = months.indexOf(Math.max(...months));
  const told = months.with(highest, Math.min(months[highest]!, median * mostOfMedian));
  const mean = told.reduce((sum, income) => sum + income, 0) / told.length;
  const variation = Math.sqrt(told.reduce((sum, income) => sum + (income - mean) ** 2, 0) / told.length) / mean;
  if (earning.length === months.length && variation <= 0.25) return { kind: 'regular', median };
  return { kind: variation >= 0.4 || earning.length < months.length ? 'irregular' : 'unknown' };
}

interface DearMonth {
  readonly spent: number;
  readonly atHand: number;
  /** What a month of everyday life costs; 0 while nobody knows. */
  readonly usual: number;
  readonly wants: ReadonlySet<string | null>;
  readonly habits: readonly SpendingHabit[];
  /** Recurring payments that the household could do without, the dearest first, with their cost a month. */
  readonly subscriptions: readonly { readonly name: string; readonly rials: number }[];
  readonly rhythm: IncomeRhythm;
  readonly nameOf: NameOf;
}

const savedShare = 0.1;
const bufferMonths = 3;
const leastHabit = 0.02;

export function stepsToKeepMore(month: DearMonth): readonly Step[] {
  const { spent, atHand, usual, wants, habits, subscriptions, rhythm, nameOf } = month;
  const monthly = subscriptions.reduce((sum, { rials }) => sum + rials, 0);
  const cuts: readonly Step[] = [
    ...habits
      .filter(({ categoryId, amountPerMonth }) => wants.has(categoryId) && amountPerMonth / 2 >= spent * leastHabit)
      .map((habit) => halve(habit, nameOf)),
    ...(monthly > 0
      ? [{ kind: 'subs', rials: monthly, name: subscriptions[0]!.name, count: subscriptions.length } as const]
      : []),
  ].toSorted((a, b) => b.rials - a.rials);
  const saving: readonly Step[] =
    rhythm.kind === 'regular'
      ? [{ kind: 'save', rials: rhythm.median * savedShare, income: rhythm.median, share: savedShare }]
      : rhythm.kind === 'irregular' && usual > 0
        ? [{ kind: 'buffer', rials: usual * bufferMonths, months: bufferMonths }]
        : [];
  const idle: readonly Step[] = usual > 0 && atHand >= 2 * usual ? [{ kind: 'idle', rials: atHand - usual }] : [];
  return [...cuts.slice(0, 2), ...saving, ...idle, ...cuts.slice(2)].slice(0, most);
}

/** What the cuts among these steps leave over in half a year. */
export const halfYearOf = (steps: readonly Step[]): number =>
  6 * steps.filter(({ kind }) => kind === 'halve' || kind === 'subs').reduce((sum, { rials }) => sum + rials, 0);
