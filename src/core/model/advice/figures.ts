// All figures from which the app draws its conclusions, worked out once for everybody. Every sum is in rials.
import type { Budget } from '../budgets/budget.ts';
import { dayMs, dayNumber } from '../day-number.ts';
import { isDebtOwed, repaymentProgress } from '../debts.ts';
import { holdsSavings } from '../goals/goal.ts';
import { signOf } from '../goals/value.ts';
import { isReceivable, isSettled, planRemaining } from '../installments/plan.ts';
import type { When } from '../jalali.ts';
import { readAmount } from '../money.ts';
import { cycleAt } from '../plan/cycle.ts';
import { isNeed } from '../plan/spending.ts';
import type { Transaction } from '../records/transaction.ts';
import { sum } from '../sum.ts';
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
import { courseOf, dust, lastsFor } from './course.ts';
import { againIn, comingUntil, earningsOf, type NextIncome, nextIncomeOf, withToldIncome } from './income.ts';
import { everydayIn, incomeIn, intoAssetsIn, isIncomeFiled, type Movement, movementsOf, spentIn } from './meaning.ts';
import { type PerDay, perDayOf, unknownIncomeDays } from './per-day.ts';
import { type Plan, planOf } from './plan.ts';
import { recordedByNow } from './recorded-by-now.ts';
import { type RegularDues, regularDuesOf } from './regular-dues.ts';
import { type NextDue, nextDueOf, type Payable, payablesOf, toPayBefore } from './to-pay.ts';
import { dayLived, usualMonth, usualPartsOf } from './usual.ts';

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
  /** After today. */
  readonly daysOfMonthLeft: number;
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
  /** What is there is less than a day has cost so far, and nothing comes in within days. */
  readonly isNearlyGone: boolean;
  /** It does not even pay what falls due in those days. */
  readonly isShortSoon: boolean;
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

/** What came and went since the first of the month. */
export interface MonthFlow {
  readonly income: number;
  readonly spent: number;
  readonly everyday: number;
  readonly intoAssets: number;
  /** So much came in that nobody filed that nothing can be said of the income. */
  readonly isIncomeFiled: boolean;
}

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
  const books = withToldIncome(readBooks(recordedByNow(kept, new Date(today))), movements, months, cycle, today);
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
  const plan = planOf(books, cycle, {
    ...{ payables, movements, months, regularDues, earnings, now, lived, today, incomeDate: income.date },
    usualDay: perUsualDay,
  });
  const incomes = comingUntil(books, movements, today, until);
  const coming = incomes.filter(({ day }) => day > now && day < incomeDay);
  const course = courseOf({ now, ownMoney, payables, takings: earnings.aDay, coming });
  const lacking = course.lackingBefore(incomeDay);

  const perDay = perDayOf(books, {
    plan,
    course,
    payables,
    month,
    usualOf,
    now,
    incomeDay,
    following: income.following,
  });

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
  const comesAgain = againIn(books, months);
  const capacity =
    lastMonths.length > 0 && isIncomeFiled(lastMonths.flat())
      ? mean(lastMonths.map((own) => incomeIn(own.filter(comesAgain)) - spentIn(own)))
      : null;
  const leftAfter = (days: number) => course.leftOn(now + days - 1) + dust;
  const isNearlyGone = nextIncome.days > nearDays && leftAfter(1) < lived;
  const isInOrder =
    lacking <= 0 &&
    !isNearlyGone &&
    monthEnd + comingThisMonth >= 0 &&
    !(plan.isIncomeKnown && plan.left <= 0) &&
    !(capacity !== null && capacity < 0) &&
    !payables.some((payable) => payable.day < now && payable.rials > 0) &&
    !active(books.budgets).some(({ amount, spentAmount }) => spentAmount > amount);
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
    perDay,
    isDayKnown:
      plan.duesShare !== null ||
      perDay.limit !== 'free' ||
      course.lackingBefore(now + 1) > 0 ||
      (lived > 0 && perDay.rials >= nearly * lived),
    nextDue: nextDueOf(payables, now),
    usual: usual === null ? null : { rials: usual, months: told.length },
    usualThisMonth,
    daysOfMonthLeft: daysLeft - 1,
    monthEnd,
    comingThisMonth,
    runway,
    runsOutIn: plan.duesShare !== null && runway !== null && runway >= 1 && runway < alarming ? runway : null,
    isNearlyGone,
    isShortSoon: course.lackingBefore(Math.min(now + nearDays + 1, incomeDay)) > 0,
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

/** After today. */
const nearDays = 2;
/** So much of what a day has cost so far is enough to be told. */
const nearly = 3 / 4;
/** Of the days until money comes. */
const clearly = 0.6;
const capacityMonths = 3;

/** Noon, so that no change of the clocks moves it to another day. */
const dateOf = (day: number): Date => {
  const utc = new Date(day * dayMs);
  return new Date(utc.getUTCFullYear(), utc.getUTCMonth(), utc.getUTCDate(), 12);
};

const active = (budgets: readonly Budget[]) => budgets.filter(({ isActive }) => isActive);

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
