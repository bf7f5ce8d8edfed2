// What deserves a look first: one thing, the most pressing of the day.
import { monthSpan, within } from '#core/model/advice/compare.ts';
import type { Advice } from '#core/model/advice/figures.ts';
import { flowOf, type MoneyFlow } from '#core/model/advice/flow.ts';
import { type Budget, usedShareOf } from '#core/model/budgets/budget.ts';
import { daysLeft, placeInMonth } from '#core/model/budgets/month-place.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { type DueEntry, daysUntilDue } from '#core/model/due.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';

/** 1 is good news, 3 is urgent. */
type Priority = 1 | 2 | 3;

export type Attention = { readonly priority: Priority } & (
  | {
      readonly kind: 'categorySpike';
      readonly categoryId: string | null;
      readonly rials: number;
      /** 0.3: almost a third more than in the whole month before. */
      readonly rise: number;
    }
  | {
      readonly kind: 'budgetNearLimit';
      readonly categoryId: string | null;
      readonly share: number;
      readonly daysLeft: number;
    }
  | { readonly kind: 'dueSoon'; readonly title: string; readonly rials: number; readonly daysLeft: number }
  | { readonly kind: 'savingsDrop'; readonly points: number }
  | { readonly kind: 'noRecentLogging'; readonly days: number }
  | { readonly kind: 'praise'; readonly fall: number }
);

export interface AttentionFacts {
  readonly thisMonth: MoneyFlow;
  /** Undefined when it was not written down well enough. */
  readonly lastMonth: MoneyFlow | undefined;
  /** Last month up to the same day; undefined where this one cannot be held against it. */
  readonly lastMonthSoFar: MoneyFlow | undefined;
  /** What came in is filed well enough to speak of it. */
  readonly isIncomeKnown: boolean;
  readonly isAllWell: boolean;
  readonly budgets: readonly Budget[];
  readonly dues: readonly DueEntry[];
  readonly inRials: (amount: number, currencyId: string | null) => number | null;
  /** When anything was recorded last. */
  readonly latest: When | undefined;
}

const largestOf = <T>(items: readonly T[], sizeOf: (item: T) => number): T | undefined =>
  items.toSorted((a, b) => sizeOf(b) - sizeOf(a))[0];

// In rials.
const leastSpike = 3_000_000;
const leastDue = 5_000_000;

function spikeOf({ thisMonth, lastMonth }: AttentionFacts): Attention | undefined {
  const before = new Map(lastMonth?.categories.map(({ categoryId, amount }) => [categoryId, amount]));
  const spikes = thisMonth.categories.flatMap(({ categoryId, amount }) => {
    const usual = before.get(categoryId) ?? 0;
    return amount >= leastSpike && usual > 0 && amount / usual >= 1.3 ? [{ categoryId, amount, usual }] : [];
  });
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
  if (!budget || left < 5) return;
  const share = usedShareOf(budget);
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
      return held.flow === 'out' && days >= 0 && days <= 7 && rialsOf(held) >= leastDue;
    }),
    rialsOf,
  );
  if (!due) return;
  const days = daysUntilDue(due, today);
  return { kind: 'dueSoon', priority: days <= 2 ? 3 : 2, title: due.title, rials: rialsOf(due), daysLeft: days };
}

const savedShare = ({ income, spent }: MoneyFlow) => (income - spent) / income;

function savingsDrop(facts: AttentionFacts): Attention | undefined {
  const { isIncomeKnown, thisMonth, lastMonth, lastMonthSoFar } = facts;
  if (!isIncomeKnown || !lastMonth || !lastMonthSoFar) return;
  // Before payday every month looks as if nothing was saved.
  const hasIncome = lastMonthSoFar.income > 0 && thisMonth.income >= lastMonth.income / 2;
  if (!hasIncome || thisMonth.income <= 0) return;
  const points = (savedShare(lastMonthSoFar) - savedShare(thisMonth)) * 100;
  return points >= 10 ? { kind: 'savingsDrop', priority: 2, points } : undefined;
}

function silence({ latest }: AttentionFacts, today: When): Attention | undefined {
  const days = latest === undefined ? 0 : dayNumber(today) - dayNumber(latest);
  return days >= 3 ? { kind: 'noRecentLogging', priority: 2, days } : undefined;
}

function praise({ isAllWell, thisMonth, lastMonthSoFar }: AttentionFacts): Attention | undefined {
  if (!isAllWell || !lastMonthSoFar || lastMonthSoFar.everyday <= 0) return;
  const fall = 1 - thisMonth.everyday / lastMonthSoFar.everyday;
  return fall >= 0.1 ? { kind: 'praise', priority: 1, fall } : undefined;
}

/** @param advice what the app concludes from the books */
export function flowsOf({ movements, toldMonths, thisMonth, month, isAllWell }: Advice, today: When) {
  const [present, last] = [monthSpan(today), monthSpan(today, -1)];
  const isTold = toldMonths.some(({ from }) => from === last.from);
  const soFar = { from: last.from, length: Math.min(toJalali(today).day, last.length) };
  return {
    thisMonth: flowOf(within(movements, present)),
    lastMonth: isTold ? flowOf(within(movements, last)) : undefined,
    lastMonthSoFar: thisMonth.change === null ? undefined : flowOf(within(movements, soFar)),
    isIncomeKnown: month.isIncomeFiled,
    isAllWell,
  } satisfies Partial<AttentionFacts>;
}

/** The most pressing first; those that are equally so take turns from day to day. */
export function attentionItems(facts: AttentionFacts, today: When): readonly Attention[] {
  const items = [
    spikeOf(facts),
    fullBudget(facts, today),
    largeDue(facts, today),
    savingsDrop(facts),
    praise(facts),
    silence(facts, today),
  ].filter((item) => item !== undefined);
  const dayOfYear = dayNumber(today) - dayNumber(jalaliToDate(toJalali(today).year, 1)) + 1;
  return ([3, 2, 1] as const).flatMap((priority) => {
    const equal = items.filter((item) => item.priority === priority);
    const turn = equal.length > 0 ? dayOfYear % equal.length : 0;
    return [...equal.slice(turn), ...equal.slice(0, turn)];
  });
}
