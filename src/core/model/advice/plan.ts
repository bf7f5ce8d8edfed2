// What a cycle's income has to pay, what it is to save, and what it leaves to live on. Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import { isOpenGoal, plannedMonthly } from '../goals/goal.ts';
import { costOf } from '../goals/value.ts';
import { medianOf } from '../median.ts';
import { balanceEffectOf } from '../money.ts';
import { entriesBetween } from '../newest-first.ts';
import { cycleAt, isInCycle, type PlanCycle, spanOfCycle } from '../plan/cycle.ts';
import { sum } from '../sum.ts';
import type { ReadBooks } from './books.ts';
import { within } from './compare.ts';
import type { DaySum } from './course.ts';
import { type Earnings, earnedBeside, regularIncome, stillEarned } from './income.ts';
import { everydayIn, type Movement, spentIn } from './meaning.ts';
import type { RegularDues } from './regular-dues.ts';
import { fewestTakingsDays } from './takings.ts';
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
  /** What the plans of all open goals ask for in a month. */
  readonly goalPlans: number;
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
  /** What a day has cost so far. */
  readonly lived: number;
  /** What it usually costs; 0 while no month tells. */
  readonly usualDay: number;
}

const monthDays = 30;

export function planOf(
  books: ReadBooks,
  cycle: PlanCycle,
  { payables, movements, months, regularDues, earnings, now, lived, usualDay }: Planned,
): Plan {
  const own = within(movements, spanOfCycle(cycle));
  const everyday = everydayIn(own);
  const obligations = obligationsIn(books, cycle, payables);
  const dues = sum(obligations.map(({ rials }) => rials));
  const fromBefore = paidFromBefore(books, cycle, payables);
  const covered = Math.min(fromBefore.rials, Math.max(atHandBefore(books, cycle), 0));
  const goals = sum(books.goals.filter(isOpenGoal).map((goal) => Math.max(plannedMonthly(goal), putInto(goal.id))));
  function putInto(goalId: string) {
    const own = books.deposits.filter(({ hadafId, tarikh }) => hadafId === goalId && isInCycle(cycle, tarikh));
    return sum(own.map(costOf));
  }
  const earned = sum(earnedBeside(books, own).map(({ rials }) => rials));
  const regular = regularIncome(books, cycle, own);
  const daysLeft = dayNumber(cycle.to) - now + 1;
  const income = regular + earned + stillEarned(earnings, earned, daysLeft - 1);
  const spent = months.length > 0 ? medianOf(months.map(spentIn)) : dues - covered + everyday;
  const isKnown = (own: number) => own > 0 && own >= spent / 2;
  const next = cycleAt(startOfDay(cycle.to, 1), books.payday);
  const monthlyIncome = Math.max(regular, regularIncome(books, next, [])) + stillEarned(earnings, 0, monthDays);
  // What came once is no income to plan with.
  const isIncomeKnown = isKnown(Math.min(income, monthlyIncome));
  const shareOf = (rials: number) => (isKnown(monthlyIncome) ? rials / monthlyIncome : null);
  const left = Math.max(income + covered - dues - goals - everyday, 0);
  const goalPlans = sum(books.goals.filter(isOpenGoal).map(plannedMonthly));
  const came = books.came === null ? now : dayNumber(books.came);
  const isMeasured = months.length > 0 && dayNumber(cycle.from) >= came;
  /** What every month leaves; no less than what is lived on, as more may come in than anybody told of. */
  function guessed(): PlannedDay | null {
    const everyMonth = monthlyIncome - regularDues.all - goalPlans;
    return now - came >= fewestTakingsDays && everyMonth > 0 ? plannedDay(everyMonth, lived, monthDays) : null;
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
    everyday,
    left,
    isMeasured,
    aDay: isMeasured ? measured : guessed(),
    duesShare: shareOf(regularDues.all),
    pressure: shareOf(regularDues.installments),
  };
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
