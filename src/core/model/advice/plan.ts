// What a cycle's income has to pay, what it is to save, and what it leaves to live on. Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import { isOpenGoal, plannedMonthly } from '../goals/goal.ts';
import { askedMonthly, goalPace } from '../goals/pace.ts';
import { costOf, goalValue } from '../goals/value.ts';
import { toJalali, type When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { balanceEffectOf } from '../money.ts';
import { entriesBetween } from '../newest-first.ts';
import { cycleAt, isInCycle, type PlanCycle, spanOfCycle } from '../plan/cycle.ts';
import type { Hadaf } from '../records/hadaf.ts';
import { sum } from '../sum.ts';
import type { ReadBooks } from './books.ts';
import { within } from './compare.ts';
import type { DaySum } from './course.ts';
import { type Earnings, earnedBeside, regularIncome, stillEarned } from './income.ts';
import { everydayIn, type Movement, spentIn } from './meaning.ts';
import type { RegularDues } from './regular-dues.ts';
import { type Obligation, obligationsIn, type Payable, paidFromBefore } from './to-pay.ts';

/** What income leaves, or what a day costs anyway, where that is more. */
export interface PlannedDay extends DaySum {
  readonly limit: 'plan' | 'usual';
}

const plannedDay = (left: number, cost: number, days: number): PlannedDay =>
  cost * days > left ? { sum: cost * days, days, limit: 'usual' } : { sum: left, days, limit: 'plan' };

export interface Plan {
  readonly cycle: PlanCycle;
  readonly income: number;
  /** What a whole month brings: a salary that was told today may only begin with the next cycle. */
  readonly monthlyIncome: number;
  /** Too little is known of the income to plan with it, or to tell a share of it. */
  readonly isIncomeKnown: boolean;
  /** A month was lived before it, so that what a cycle brings and costs is no guess. */
  readonly isMeasured: boolean;
  /** What a day may cost by it; null while it limits nothing. */
  readonly aDay: PlannedDay | null;
  readonly obligations: readonly Obligation[];
  readonly dues: number;
  /** What is paid of them from the money that was there when the cycle began: what is late, and what comes only once. */
  readonly covered: number;
  /** What was paid of that already. */
  readonly coveredPaid: number;
  readonly goals: number;
  /** What all open goals ask for in a month. */
  readonly goalPlans: number;
  /** So much of what mere deadlines ask for is left by dues and usual days, from 0 to 1. */
  readonly partForDeadlines: number;
  readonly everyday: number;
  /** At least 0. */
  readonly left: number;
  /** The parts of a month's income that regular dues and installments take, from 0 on; null while none is known. */
  readonly duesShare: number | null;
  readonly pressure: number | null;
}

interface Planned {
  readonly payables: readonly Payable[];
  readonly movements: readonly Movement[];
  /** The told ones. */
  readonly months: readonly (readonly Movement[])[];
  readonly regularDues: RegularDues;
  readonly earnings: Earnings;
  readonly now: number;
  readonly today: When;
  /** When money comes in next. */
  readonly incomeDate: When;
  /** What a day has cost so far. */
  readonly lived: number;
  /** What it usually costs; 0 while no month tells. */
  readonly usualDay: number;
}

const monthDays = 30;

export function planOf(
  books: ReadBooks,
  cycle: PlanCycle,
  { payables, movements, months, regularDues, earnings, now, today, incomeDate, lived, usualDay }: Planned,
): Plan {
  const own = within(movements, spanOfCycle(cycle));
  const everyday = everydayIn(own);
  const obligations = obligationsIn(books, cycle, payables);
  const dues = sum(obligations.map(({ rials }) => rials));
  const fromBefore = paidFromBefore(books, cycle, payables);
  const covered = Math.min(fromBefore.rials, Math.max(atHandBefore(books, cycle), 0));
  const earned = sum(earnedBeside(books, own).map(({ rials }) => rials));
  const regular = regularIncome(books, cycle, own);
  const daysLeft = dayNumber(cycle.to) - now + 1;
  const income = regular + earned + stillEarned(earnings, earned, daysLeft - 1);
  const spent = months.length > 0 ? medianOf(months.map(spentIn)) : dues - covered + everyday;
  const isKnown = (own: number) => own > 0 && own >= spent / 2;
  const next = cycleAt(startOfDay(cycle.to, 1), books.payday);
  const monthlyIncome = Math.max(regular, regularIncome(books, next, [])) + stillEarned(earnings, 0, monthDays);
  const asked = goalsAsk(books, today, incomeDate, monthlyIncome - regularDues.all - (usualDay || lived) * monthDays);
  const goals = sum(asked.goals.map(({ goal, rials }) => Math.max(rials, putInto(goal.id))));
  function putInto(goalId: string) {
    const own = books.deposits.filter(({ hadafId, tarikh }) => hadafId === goalId && isInCycle(cycle, tarikh));
    return sum(own.map(costOf));
  }
  // What came once is no income to plan with.
  const isIncomeKnown = isKnown(Math.min(income, monthlyIncome));
  const shareOf = (rials: number) => (isKnown(monthlyIncome) ? rials / monthlyIncome : null);
  const left = Math.max(income + covered - dues - goals - everyday, 0);
  const goalPlans = sum(asked.goals.map(({ rials }) => rials));
  const came = books.came === null ? now : dayNumber(books.came);
  const isMeasured = months.length > 0 && dayNumber(cycle.from) >= came;
  /**
   * What every month leaves; no less than what is lived on, as more may come in than anybody told of. It holds from the first
   * day on, else the figure would fall once it does.
   */
  function guessed(): PlannedDay | null {
    const everyMonth = monthlyIncome - regularDues.all - goalPlans;
    return everyMonth > 0 ? plannedDay(everyMonth, lived, monthDays) : null;
  }
  // With money from before, one cycle that brings less is no reason to live worse: whether that lasts, others judge.
  const measured = isIncomeKnown ? plannedDay(left, usualDay, daysLeft) : null;
  return {
    cycle,
    income,
    monthlyIncome,
    isIncomeKnown,
    obligations,
    dues,
    covered,
    coveredPaid: Math.min(fromBefore.paid, covered),
    goals,
    goalPlans,
    partForDeadlines: asked.part,
    everyday,
    left,
    isMeasured,
    aDay: isMeasured ? measured : guessed(),
    duesShare: shareOf(regularDues.all),
    pressure: shareOf(regularDues.installments),
  };
}

/**
 * What the open goals ask for in a month. Who gave one a plan lives by it; a mere deadline takes no more than dues and usual days
 * leave, however much it needs.
 */
function goalsAsk(books: ReadBooks, today: When, incomeDate: When, left: number) {
  const put = Map.groupBy([...books.deposits, ...books.othersDeposits], ({ hadafId }) => hadafId);
  const payday = toJalali(incomeDate).day;
  const paceOf = (goal: Hadaf) => {
    const own = (put.get(goal.id) ?? []).toSorted((a, b) => Date.parse(a.tarikh) - Date.parse(b.tarikh));
    // At today's prices: how gold will do is told by the goal's own page.
    return goalPace(goal, own, goalValue(goal, own, books.priceOf), () => 0, today, { payday });
  };
  const open = books.goals.filter(isOpenGoal).map((goal) => ({ goal, rials: askedMonthly(goal, paceOf(goal)) }));
  const planned = sum(open.map(({ goal }) => plannedMonthly(goal)));
  const needed = sum(open.map(({ rials }) => rials)) - planned;
  const part = needed > 0 ? Math.min(Math.max(left - planned, 0) / needed, 1) : 1;
  return { part, goals: open.map(({ goal, rials }) => ({ goal, rials: plannedMonthly(goal) || rials * part })) };
}

/** What was at hand when the cycle began. */
function atHandBefore({ atHand, transactions, rates }: ReadBooks, cycle: PlanCycle): number {
  const moved = entriesBetween(transactions, cycle.from, startOfDay(cycle.to, 1)).flatMap((entry) =>
    [entry.hesabBankiId, entry.hesabBankiMaghsadId].map((id) =>
      id && atHand.isAtHand(id) ? balanceEffectOf(entry, id, rates) : 0,
    ),
  );
  return atHand.rials - atHand.setAside - sum(moved);
}
