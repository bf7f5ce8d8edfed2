// All figures from which the app draws its conclusions, worked out once for everybody. Every sum is in rials.
import type { Budget } from '../budgets/budget.ts';
import { budgetTotals } from '../budgets/month-figures.ts';
import { cappedBy, type ParentOf } from '../budgets/spending.ts';
import { dayMs, dayNumber, startOfDay } from '../day-number.ts';
import { isDebtOwed, repaymentProgress } from '../debts.ts';
import { holdsSavings, isOpenGoal, plannedMonthly } from '../goals/goal.ts';
import { costOf, signOf } from '../goals/value.ts';
import { isReceivable, isSettled, planRemaining } from '../installments/plan.ts';
import type { When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { balanceEffectOf, readAmount, rialCurrencyId } from '../money.ts';
import { entriesBetween } from '../newest-first.ts';
import { cycleAt, isInCycle, type PlanCycle, spanOfCycle } from '../plan/cycle.ts';
import { isNeed } from '../plan/spending.ts';
import { roundDown } from '../plan/split.ts';
import type { Transaction } from '../records/transaction.ts';
import { type AtHand, atHandOf } from './at-hand.ts';
import type { Books, ReadBooks } from './books.ts';
import {
  type Comparison,
  Diary,
  monthBesideLast,
  monthSpan,
  type Span,
  toldMonths,
  weekBesideUsual,
  within,
} from './compare.ts';
import { aDayOf, courseOf, type DaySum, lastsFor } from './course.ts';
import {
  comingUntil,
  type Earnings,
  earnedBeside,
  earningsOf,
  fewestTakingsDays,
  type NextIncome,
  nextIncomeOf,
  regularIncome,
  stillEarned,
  withToldIncome,
} from './income.ts';
import { everydayIn, incomeIn, intoAssetsIn, isIncomeFiled, type Movement, movementsOf, spentIn } from './meaning.ts';
import { recordedByNow } from './recorded-by-now.ts';
import { type RegularDues, regularDuesOf } from './regular-dues.ts';
import {
  type NextDue,
  nextDueOf,
  type Obligation,
  obligationsIn,
  type Payable,
  paidFromBefore,
  payablesOf,
  toPayBefore,
} from './to-pay.ts';
import { dayLived, usualMonth, usualPartsOf } from './usual.ts';

/** What is there, what the dues after the next income ask for, the budgets, the plan. */
export type DayLimit = 'free' | 'ahead' | 'budgets' | 'plan';

/** What each day may cost: a sum that has to do for so many days. */
export interface PerDay extends DaySum {
  readonly rials: number;
  /** What sets it. */
  readonly limit: DayLimit;
}

export interface Advice {
  /** The newest first. */
  readonly movements: readonly Movement[];
  readonly atHand: AtHand;
  /** What has to be paid soon, the earliest first; at least until the next income and the month's end. */
  readonly payables: readonly Payable[];
  /** With the days until then, at least 1. */
  readonly nextIncome: NextIncome & { readonly days: number };
  /** Before the day on which it comes. */
  readonly toPayUntilIncome: number;
  readonly toPayThisMonth: number;
  /** What is left until the next income when all is paid; at least 0. */
  readonly free: number;
  /** What each day adds to it, where money comes in every week without a rule. */
  readonly takings: number;
  /** By how much that is too little. */
  readonly lacking: number;
  readonly perDay: PerDay;
  /** False where nobody knows what comes in, and what is there would not do for a month: then only that is told. */
  readonly isDayKnown: boolean;
  readonly nextDue: NextDue | null;
  /** What everyday life costs in a month; null while nobody knows. Without a told month it is guessed from the days so far. */
  readonly usual: { readonly rials: number; readonly months: number } | null;
  readonly usualThisMonth: number;
  /** What will be at hand at the end of the month; below 0 when it does not last. */
  readonly monthEnd: number;
  /** Recurring incomes and daily takings that come before that; they are not in it. */
  readonly comingThisMonth: number;
  /**
   * For how many full days the money lasts, with what falls due and comes in on the way: until the next income, where it does
   * not run out before. Null while nobody knows what a day costs.
   */
  readonly runway: number | null;
  /** The same, where that is before an income that is known to come; else null. */
  readonly runsOutIn: number | null;
  readonly plan: Plan;
  readonly month: MonthFlow;
  readonly diary: Diary;
  /** The finished months that were written down well enough to judge them, the oldest first. */
  readonly toldMonths: readonly Span[];
  readonly thisWeek: Comparison;
  readonly thisMonth: Comparison;
  /** Nothing is late, missing or used up, and a month costs no more than it brings; else nobody is praised. */
  readonly isInOrder: boolean;
  /** The same, and nothing out of the ordinary was bought this month. */
  readonly isAllWell: boolean;
  /** What a month leaves over; null while no month tells. */
  readonly capacity: number | null;
  /** What a month costs, dues included; null while no month tells. */
  readonly spentMonthly: number | null;
  readonly netWorth: number;
  /** For how many months of needs and dues the money lasts; null while nobody knows what they cost. */
  readonly reserve: number | null;
  /** What needs and regular dues cost in a month. */
  readonly monthlyNeeds: number;
  readonly regularDues: RegularDues;
  /** Null while all that falls due soon is covered. */
  readonly shortOn: Shortage | null;
}

/** The first day on which the dues need more than is there and comes in until then. */
export interface Shortage {
  /** As `dayNumber` counts. */
  readonly day: number;
  /** By how much, on that day. */
  readonly rials: number;
}

export interface Wealth {
  /** On all accounts. */
  readonly cash: number;
  /** With what others owe, and what was put into open goals. */
  readonly assets: number;
  readonly debts: number;
}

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
  readonly aDay: DaySum | null;
  readonly obligations: readonly Obligation[];
  readonly dues: number;
  /** What is paid of them from the money that was there when the cycle began: what is late, and what comes only once. */
  readonly covered: number;
  readonly goals: number;
  readonly everyday: number;
  /** At least 0. */
  readonly left: number;
  /** The parts of a month's income that regular dues and installments take, from 0 on; null while none is known. */
  readonly duesShare: number | null;
  readonly pressure: number | null;
}

/** What came and went since the first of the month. */
export interface MonthFlow {
  readonly income: number;
  readonly spent: number;
  readonly everyday: number;
  readonly intoAssets: number;
  /** So much came in that nobody filed that nothing can be said of the income. */
  readonly isIncomeFiled: boolean;
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);
const mean = (numbers: readonly number[]) => sum(numbers) / numbers.length;

/** The payments of each recurring transaction. */
const paymentsIn = (transactions: readonly Transaction[]): ReadBooks['payments'] =>
  Map.groupBy(
    transactions.filter(({ recurringTransactionId }) => recurringTransactionId),
    ({ recurringTransactionId }) => recurringTransactionId!,
  );

export const readBooks = (held: Books): ReadBooks => ({
  ...held,
  atHand: atHandOf(held),
  payments: paymentsIn(held.transactions),
});

export function adviceOf(kept: Books, today: When, movements = movementsOf(kept, kept.transactions, today)): Advice {
  const diary = new Diary(movements, kept.came);
  const told = toldMonths(diary, today);
  const months = told.map((span) => within(movements, span));
  const cycle = cycleAt(today, kept.payday);
  const books = withToldIncome(readBooks(recordedByNow(kept, new Date(today))), months, cycle);
  const { atHand } = books;

  const income = nextIncomeOf(books, movements, today);
  const now = dayNumber(today);
  const month = monthSpan(today);
  const monthEndDay = month.from + month.length - 1;
  const daysLeft = monthEndDay - now + 1;
  const nextIncome = { ...income, days: Math.max(dayNumber(income.date) - now, 1) };
  const ends = [income.following, dateOf(now + unknownIncomeDays), dateOf(monthEndDay), cycle.to];
  const until = new Date(Math.max(...ends.map(Number)));
  const payables = payablesOf(books, today, until);
  const ownMoney = atHand.rials - atHand.setAside;
  const incomeDay = now + nextIncome.days;
  const toPayUntilIncome = toPayBefore(payables, incomeDay);
  const free = Math.max(ownMoney - toPayUntilIncome, 0);

  const thisMonth = within(movements, month);
  const usualParts = usualPartsOf(diary, told, movements, today);
  const usualOf = (isCounted?: (movement: Movement) => boolean) => usualMonth(usualParts, month.length, isCounted);
  const usual = usualOf();
  const perUsualDay = (usual ?? 0) / month.length;
  const regularDues = regularDuesOf(books);
  const earnings = earningsOf(books, movements, months, today);
  const lived = dayLived(diary, movements, now) ?? 0;
  const plan = planOf(books, cycle, { payables, movements, months, regularDues, earnings, now, lived });
  const incomes = comingUntil(books, movements, today, until);
  const coming = incomes.filter(({ day }) => day > now && day < incomeDay);
  const course = courseOf({ now, ownMoney, payables, takings: earnings.aDay, coming });
  const lacking = course.lackingBefore(incomeDay);

  const parentOf: ParentOf = (id) => books.categories.get(id)?.parentId;
  const capped = cappedCategories(books.budgets, parentOf);
  const isCapped = (categoryId: string | null) => cappedBy(categoryId, parentOf).some((id) => capped.has(id));
  const limits: [DayLimit, DaySum][] = [];
  if (plan.duesShare !== null) {
    const goalPlans = sum(books.goals.filter(isOpenGoal).map(plannedMonthly));
    const following = Math.max(dayNumber(income.following), incomeDay + 1);
    const dues = toPayBefore(payables, following);
    const ahead = ownMoney + plan.monthlyIncome - goalPlans - dues;
    limits.push(
      ['free', course.untilDayBefore(incomeDay)],
      ['ahead', { sum: Math.max(ahead, 0), days: following - now, income: plan.monthlyIncome, dues, goals: goalPlans }],
    );
    if (plan.aDay) limits.push(['plan', plan.aDay]);
  } else {
    // Nobody knows when money comes: what is there has to last a month.
    const days = Math.max(nextIncome.days, unknownIncomeDays);
    limits.push(['free', course.untilDayBefore(now + days)]);
  }
  if (capped.size > 0 && usual !== null) {
    const dues = payables.filter(({ day, categoryId }) => day <= monthEndDay && isCapped(categoryId));
    const left = Math.max(leftOfBudgets(books, parentOf) - sum(dues.map(({ whole }) => whole)), 0);
    const outside = usualOf(({ categoryId }) => !isCapped(categoryId)) ?? 0;
    limits.push(['budgets', { sum: left + (outside / month.length) * daysLeft, days: daysLeft }]);
  }
  const [limit, least] = limits.reduce((least, other) => (aDayOf(other[1]) < aDayOf(least[1]) ? other : least));
  const rials = aDayOf(least);

  const toPayThisMonth = toPayBefore(payables, monthEndDay + 1);
  const usualThisMonth = perUsualDay * (daysLeft - 1);
  const monthEnd = ownMoney - toPayThisMonth - usualThisMonth;
  /** Recurring ones, up to and with a day. */
  const comingBy = (day: number) => sum(incomes.filter((income) => income.day <= day).map(({ rials }) => rials));
  const takingsBy = (day: number) => earnings.aDay * (day - now);
  const comingThisMonth = comingBy(monthEndDay) + takingsBy(monthEndDay);
  const wealth = wealthOf(kept);
  const lastMonths = months.slice(-capacityMonths);
  const needs = usualOf(({ categoryId }) => isNeed(categoryId, books.categories) === true);
  const monthlyNeeds = (needs ?? 0) + regularDues.all;
  const capacity =
    lastMonths.length > 0 && isIncomeFiled(lastMonths.flat())
      ? mean(lastMonths.map((own) => incomeIn(own) - spentIn(own)))
      : null;
  const isInOrder =
    lacking <= 0 &&
    monthEnd + comingThisMonth >= 0 &&
    !(plan.isIncomeKnown && plan.left <= 0) &&
    !(capacity !== null && capacity < 0) &&
    !payables.some((payable) => payable.day < now && payable.rials > 0) &&
    !active(books.budgets).some(({ amount, spentAmount }) => spentAmount > amount);
  const leftAfter = (days: number) => course.leftOn(now + days - 1) + dust;
  const runway = perUsualDay > 0 ? lastsFor(nextIncome.days, perUsualDay, leftAfter) : null;
  // Before a month was lived its pace is a guess, and only what clearly does not last is told.
  const alarming = nextIncome.days * (told.length > 0 ? 1 : clearly);
  const held = { diary, movements, categories: books.categories, today };
  return {
    movements,
    atHand,
    payables,
    nextIncome,
    toPayUntilIncome,
    toPayThisMonth,
    free,
    takings: earnings.aDay,
    lacking,
    perDay: { ...least, rials: roundDown(rials + dust), limit },
    isDayKnown:
      plan.duesShare !== null ||
      limit !== 'free' ||
      course.lackingBefore(now + 1) > 0 ||
      (lived > 0 && rials >= nearly * lived),
    nextDue: nextDueOf(payables, now),
    usual: usual === null ? null : { rials: usual, months: told.length },
    usualThisMonth,
    monthEnd,
    comingThisMonth,
    runway,
    runsOutIn: plan.duesShare !== null && runway !== null && runway >= 1 && runway < alarming ? runway : null,
    plan,
    month: {
      income: incomeIn(thisMonth),
      spent: spentIn(thisMonth),
      everyday: everydayIn(thisMonth),
      intoAssets: intoAssetsIn(thisMonth),
      isIncomeFiled: isIncomeFiled(thisMonth),
    },
    diary,
    toldMonths: told,
    isInOrder,
    isAllWell: isInOrder && !thisMonth.some(({ meaning }) => meaning === 'spike'),
    thisWeek: weekBesideUsual(held, today),
    thisMonth: monthBesideLast(held, today),
    capacity,
    spentMonthly: lastMonths.length > 0 ? mean(lastMonths.map(spentIn)) : null,
    netWorth: wealth.cash + wealth.assets - wealth.debts,
    reserve: usual !== null && monthlyNeeds > 0 ? (free + Math.max(atHand.savings, 0)) / monthlyNeeds : null,
    monthlyNeeds,
    regularDues,
    shortOn: shortageOf(payables, ownMoney, (day) => comingBy(day) + takingsBy(day), now),
  };
}

function shortageOf(
  payables: readonly Payable[],
  ownMoney: number,
  comingUntil: (day: number) => number,
  now: number,
): Shortage | null {
  let left = ownMoney;
  for (const [index, { day, rials }] of payables.entries()) {
    left -= rials;
    // All that falls due on one day is needed together.
    if (left >= 0 || payables[index + 1]?.day === day) continue;
    const missing = -left - comingUntil(Math.max(day, now));
    if (missing > 0) return { day: Math.max(day, now), rials: missing };
  }
  return null;
}

/** So much of what a day has cost so far is enough to be told. */
const nearly = 3 / 4;
const clearly = 0.6;
/** What dividing leaves over must not cost a whole step. */
const dust = 1e-3;
const capacityMonths = 3;
const monthDays = 30;
/** Where no income is expected. */
const unknownIncomeDays = monthDays;

/** Noon, so that no change of the clocks moves it to another day. */
const dateOf = (day: number): Date => {
  const utc = new Date(day * dayMs);
  return new Date(utc.getUTCFullYear(), utc.getUTCMonth(), utc.getUTCDate(), 12);
};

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

interface Planned {
  readonly payables: readonly Payable[];
  readonly movements: readonly Movement[];
  /** The told ones. */
  readonly months: readonly (readonly Movement[])[];
  readonly regularDues: RegularDues;
  readonly earnings: Earnings;
  readonly now: number;
  readonly lived: number;
}

function planOf(
  books: ReadBooks,
  cycle: PlanCycle,
  { payables, movements, months, regularDues, earnings, now, lived }: Planned,
): Plan {
  const own = within(movements, spanOfCycle(cycle));
  const everyday = everydayIn(own);
  const obligations = obligationsIn(books, cycle, payables);
  const dues = sum(obligations.map(({ rials }) => rials));
  const covered = Math.min(paidFromBefore(books, cycle, payables), Math.max(atHandBefore(books, cycle), 0));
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
  function guessed(): DaySum | null {
    const everyMonth = monthlyIncome - regularDues.all - goalPlans;
    return now - came >= fewestTakingsDays && everyMonth > 0
      ? { sum: Math.max(everyMonth, lived * monthDays), days: monthDays }
      : null;
  }
  const measured = isIncomeKnown ? { sum: left, days: daysLeft } : null;
  return {
    cycle,
    income,
    monthlyIncome,
    isIncomeKnown,
    obligations,
    dues,
    covered,
    goals,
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

/** What is owned and owed now: no cheques, and nothing that is still to come again. */
export function wealthOf(books: Books): Wealth {
  const { accounts, balances, goals, deposits, debts, repayments, plans, groups, rates, priceOf } = books;
  const saving = new Set(goals.filter(holdsSavings).map(({ id }) => id));
  const booked = deposits
    .filter(({ hadafId, transactionId }) => saving.has(hadafId) && transactionId)
    .map((deposit) => {
      const price = priceOf(deposit)?.rials ?? readAmount(deposit.gheymatDarZaman);
      return signOf(deposit) * readAmount(deposit.meghdar) * price;
    });
  const paid = Map.groupBy(repayments, ({ talabId }) => talabId);
  const between = (isOwed: boolean) => [
    ...debts
      .filter((debt) => isDebtOwed(debt) === isOwed)
      .map((debt) => rates.inRials(repaymentProgress(debt, paid.get(debt.id) ?? []).remaining, debt.currencyId) ?? 0),
    ...plans
      .filter((plan) => !isSettled(plan) && isReceivable(plan) !== isOwed)
      .map((plan) => rates.inRials(planRemaining(plan), plan.currencyId) ?? 0),
  ];
  return {
    cash: sum(accounts.map(({ id }) => balances.get(id) ?? 0)),
    assets: sum([books.assets, ...booked, ...between(false), groups.isOwed]),
    debts: sum([...between(true), groups.owes]),
  };
}
