// What deserves a look first: one thing, the most pressing of the day.
import { type Budget, usedShareOf } from '#core/model/budgets/budget.ts';
import { daysLeft, placeInMonth } from '#core/model/budgets/month-place.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { type DueEntry, daysUntilDue } from '#core/model/due.ts';
import { jalaliToDate, toJalali, type When } from '#core/model/jalali.ts';
import type { Totals } from '#features/transactions/index.ts';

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
  readonly thisMonth: Totals;
  readonly lastMonth: Totals;
  /** Last month up to the same day. */
  readonly lastMonthSoFar: Totals;
  /** The first days of a month say nothing about the way it goes. */
  readonly isMonthComparable: boolean;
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
  const before = new Map(lastMonth.categoryShares.map(({ categoryId, amount }) => [categoryId, amount]));
  const spikes = thisMonth.categoryShares.flatMap(({ categoryId, amount }) => {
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

const savedShare = ({ income, expense }: Totals) => (income - expense) / income;

function savingsDrop({
  isMonthComparable,
  thisMonth,
  lastMonth,
  lastMonthSoFar,
}: AttentionFacts): Attention | undefined {
  // Before payday every month looks as if nothing was saved.
  const hasIncome = lastMonthSoFar.income > 0 && thisMonth.income >= lastMonth.income / 2;
  if (!isMonthComparable || !hasIncome || thisMonth.income <= 0) return;
  const points = (savedShare(lastMonthSoFar) - savedShare(thisMonth)) * 100;
  return points >= 10 ? { kind: 'savingsDrop', priority: 2, points } : undefined;
}

function silence({ latest }: AttentionFacts, today: When): Attention | undefined {
  const days = latest === undefined ? 0 : dayNumber(today) - dayNumber(latest);
  return days >= 3 ? { kind: 'noRecentLogging', priority: 2, days } : undefined;
}

function praise({ isMonthComparable, thisMonth, lastMonthSoFar }: AttentionFacts): Attention | undefined {
  if (!isMonthComparable || lastMonthSoFar.expense <= 0) return;
  const fall = 1 - thisMonth.expense / lastMonthSoFar.expense;
  return fall >= 0.1 ? { kind: 'praise', priority: 1, fall } : undefined;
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
