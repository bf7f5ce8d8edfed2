// What a day may cost: the least of what is there, what the dues after the next income ask for, the budgets and the plan. Every
// sum is in rials.
import type { Budget } from '../budgets/budget.ts';
import { budgetTotals } from '../budgets/month-figures.ts';
import { cappedBy, type ParentOf } from '../budgets/spending.ts';
import { dayNumber } from '../day-number.ts';
import { rialCurrencyId } from '../money.ts';
import { roundDown } from '../plan/split.ts';
import { sum } from '../sum.ts';
import type { Books } from './books.ts';
import type { Span } from './compare.ts';
import { aDayOf, type Course, type DaySum, dust } from './course.ts';
import type { Movement } from './meaning.ts';
import type { Plan } from './plan.ts';
import { type Payable, toPayBefore } from './to-pay.ts';

/** What is there, what the dues after the next income ask for, the budgets, the plan, what a day costs anyway. */
export type DayLimit = 'free' | 'ahead' | 'budgets' | 'plan' | 'usual';

/** What each day may cost: a sum that has to do for so many days. */
export interface PerDay extends DaySum {
  readonly rials: number;
  /** What sets it. */
  readonly limit: DayLimit;
}

interface Means {
  readonly plan: Plan;
  readonly course: Course;
  readonly payables: readonly Payable[];
  readonly month: Span;
  /** What such movements usually cost in a month; null while nobody knows. */
  readonly usualOf: (isCounted?: (movement: Movement) => boolean) => number | null;
  readonly now: number;
  /** When money comes in next, and then again. */
  readonly incomeDay: number;
  readonly following: Date;
}

/** In days. Where no income is expected. */
export const unknownIncomeDays = 30;

export function perDayOf(books: Books, means: Means): PerDay {
  const limits = [...limitsOfMoney(means), ...limitsOfBudgets(books, means)];
  const [limit, least] = limits.reduce((held, other) => (aDayOf(other[1]) < aDayOf(held[1]) ? other : held));
  return { ...least, rials: roundDown(aDayOf(least) + dust), limit };
}

type Limit = readonly [DayLimit, DaySum];

function limitsOfMoney({ plan, course, payables, now, incomeDay, following }: Means): readonly Limit[] {
  // Nobody knows when money comes: what is there has to last a month.
  if (plan.duesShare === null) return [['free', course.untilDayBefore(Math.max(incomeDay, now + unknownIncomeDays))]];
  const { monthlyIncome: income, goalPlans: goals, aDay } = plan;
  const end = Math.max(dayNumber(following), incomeDay + 1);
  const dues = toPayBefore(payables, end);
  const left = Math.max(course.ownMoney + income - goals - dues, 0);
  return [
    ['free', course.untilDayBefore(incomeDay)],
    ['ahead', { sum: left, days: end - now, income, dues, goals }],
    ...(aDay ? [[aDay.limit, aDay] as const] : []),
  ];
}

function limitsOfBudgets(books: Books, { payables, month, usualOf, now }: Means): readonly Limit[] {
  const parentOf: ParentOf = (id) => books.categories.get(id)?.parentId;
  const capped = cappedCategories(books.budgets, parentOf);
  const isCapped = (categoryId: string | null) => cappedBy(categoryId, parentOf).some((id) => capped.has(id));
  const outside = usualOf(({ categoryId }) => !isCapped(categoryId));
  if (capped.size === 0 || outside === null) return [];
  const end = month.from + month.length;
  const dues = payables.filter(({ day, categoryId }) => day < end && isCapped(categoryId));
  const left = Math.max(leftOfBudgets(books, parentOf) - sum(dues.map(({ whole }) => whole)), 0);
  const days = end - now;
  return [['budgets', { sum: left + (outside / month.length) * days, days }]];
}

const active = (budgets: readonly Budget[]) => budgets.filter(({ isActive }) => isActive);

const cappedCategories = (budgets: readonly Budget[], parentOf: ParentOf): ReadonlySet<string> =>
  new Set(active(budgets).flatMap(({ categoryId }) => (categoryId ? cappedBy(categoryId, parentOf).slice(0, 1) : [])));

/** Of all budgets together, whatever money each is in. */
function leftOfBudgets({ budgets, rates }: Books, parentOf: ParentOf): number {
  const inRials = active(budgets).map((budget) => ({
    ...budget,
    currencyId: rialCurrencyId,
    amount: rates.inRials(budget.amount, budget.currencyId) ?? 0,
    spentAmount: rates.inRials(budget.spentAmount, budget.currencyId) ?? 0,
  }));
  const { amount, spentAmount } = budgetTotals(inRials, parentOf);
  return amount - spentAmount;
}
