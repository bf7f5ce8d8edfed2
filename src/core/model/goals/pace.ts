// When a goal will be reached if the household goes on saving as it did. Every sum is in rials.
import type { When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import type { Hadaf, HadafVariz } from '../records/hadaf.ts';
import { clampGrowth } from './growth.ts';
import type { Unit } from './units.ts';
import { costOf, type GoalValue, isReached, signOf } from './value.ts';

export interface GoalPace {
  /** What a usual month put in. */
  readonly monthly: number;
  /** Until it is reached; null: not within ten years. */
  readonly monthsLeft: number | null;
  readonly date: Date | null;
  /** What each month has to bring for the deadline; null without one, or with less than a month to go. */
  readonly neededMonthly: number | null;
  /** True without a deadline. */
  readonly isOnTrack: boolean;
  /** The finished months in which something was put in or taken out. */
  readonly historyMonths: number;
}

/** By how much a unit grows in a year; 0 for money and where nobody knows. */
export type GrowthOf = (unit: Unit) => number;

export interface PaceOptions {
  /** What each month brings beyond the usual, in rials; below 0: less. */
  readonly change?: number;
  /** The growth of what the savings are kept in, where that is not the unit of the latest deposit. */
  readonly savingGrowth?: number;
}

const longest = 120;

/** @param deposits the oldest first */
export function goalPace(
  goal: Hadaf,
  deposits: readonly HadafVariz[],
  value: GoalValue,
  growthOf: GrowthOf,
  now: When,
  { change = 0, savingGrowth = growthOfSavings(deposits, growthOf) }: PaceOptions = {},
): GoalPace {
  const today = new Date(now);
  const nets = monthlyNets(deposits, today);
  const monthly = Math.max(medianOf(nets) + change, 0);
  const unknown = {
    monthly,
    monthsLeft: null,
    date: null,
    neededMonthly: null,
    isOnTrack: true,
    historyMonths: nets.length,
  };
  if (!value.isPriced || !(value.target > 0)) return unknown;
  if (isReached(value)) return { ...unknown, monthsLeft: 0, date: today };

  const growth = { saved: clampGrowth(savingGrowth), target: clampGrowth(growthOf(goal)) };
  const monthsLeft = monthsToReach(value, monthly, growth);
  const untilDeadline = goal.tarikhHadaf ? wholeMonthsUntil(new Date(goal.tarikhHadaf), today) : null;
  return {
    ...unknown,
    monthsLeft,
    date: monthsLeft === null ? null : monthsLater(today, monthsLeft),
    neededMonthly: untilDeadline ? neededFor(value, untilDeadline, growth) : null,
    isOnTrack: untilDeadline === null || (untilDeadline >= 1 && monthsLeft !== null && monthsLeft <= untilDeadline),
  };
}

/** The yearly growth of both sides. */
interface Growth {
  readonly saved: number;
  readonly target: number;
}

const growthOfSavings = (deposits: readonly HadafVariz[], growthOf: GrowthOf) => {
  const latest = deposits.findLast((deposit) => signOf(deposit) > 0);
  return latest ? growthOf(latest) : 0;
};

const monthOf = (date: Date) => date.getFullYear() * 12 + date.getMonth();

/** What each finished month brought; one that took more than it gave counts as nothing. */
export function monthlyNets(deposits: readonly HadafVariz[], now: When): readonly number[] {
  const months = new Map<number, number>();
  for (const deposit of deposits) {
    const month = monthOf(new Date(deposit.tarikh));
    if (month !== monthOf(new Date(now))) months.set(month, (months.get(month) ?? 0) + costOf(deposit));
  }
  return Array.from(months.values(), (net) => Math.max(net, 0));
}

function monthsToReach({ current, target }: GoalValue, monthly: number, growth: Growth): number | null {
  if (monthly <= 0 && growth.target >= growth.saved) return null;
  const [savedGrows, targetGrows] = [growth.saved, growth.target].map((yearly) => (1 + yearly) ** (1 / 12));
  let [saved, wanted] = [current, target];
  for (let month = 1; month <= longest; month++) {
    saved = saved * savedGrows! + monthly;
    wanted *= targetGrows!;
    if (saved >= wanted) return month;
  }
  return null;
}

function neededFor({ current, target }: GoalValue, months: number, growth: Growth): number {
  const grown = (amount: number, yearly: number) => amount * (1 + yearly) ** (months / 12);
  return Math.max(grown(target, growth.target) - grown(current, growth.saved), 0) / months;
}

function wholeMonthsUntil(deadline: Date, today: Date): number {
  if (deadline <= today) return 0;
  const begun = monthOf(deadline) - monthOf(today);
  return Math.max(deadline.getDate() < today.getDate() ? begun - 1 : begun, 0);
}

function monthsLater(today: Date, count: number): Date {
  const date = new Date(today);
  date.setMonth(date.getMonth() + count);
  return date;
}
