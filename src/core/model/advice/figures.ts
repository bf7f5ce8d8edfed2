// All figures from which the app draws its conclusions, worked out once for everybody. Every sum is in rials.
import type { Budget } from '../budgets/budget.ts';
import { budgetTotals } from '../budgets/month-figures.ts';
import { cappedBy, type ParentOf } from '../budgets/spending.ts';
import { dayNumber } from '../day-number.ts';
import { isDebtOwed, repaymentProgress } from '../debts.ts';
import { isOpenGoal, plannedMonthly } from '../goals/goal.ts';
import { costOf, signOf } from '../goals/value.ts';
import { monthlyShare } from '../installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '../installments/plan.ts';
import type { When } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { readAmount, rialCurrencyId } from '../money.ts';
import { expectedAmount } from '../occurrences.ts';
import { cycleAt, isInCycle, type PlanCycle, spanOfCycle } from '../plan/cycle.ts';
import { isNeed } from '../plan/spending.ts';
import { roundDown } from '../plan/split.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import type { Transaction } from '../records/transaction.ts';
import { isRuleEnded } from '../recurring.ts';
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
import { comingBy, expectedIncome, type NextIncome, nextIncomeOf } from './income.ts';
import { everydayIn, incomeIn, intoAssetsIn, isIncomeFiled, type Movement, movementsOf, spentIn } from './meaning.ts';
import { type Obligation, obligationsIn, type Payable, payablesOf, toPayBy } from './to-pay.ts';

export type DayLimit = 'free' | 'budgets' | 'plan';

export interface Advice {
  /** The newest first. */
  readonly movements: readonly Movement[];
  readonly atHand: AtHand;
  /** What has to be paid soon, the earliest first; at least until the next income and the month's end. */
  readonly payables: readonly Payable[];
  /** With the days until then, at least 1. */
  readonly nextIncome: NextIncome & { readonly days: number };
  readonly toPayUntilIncome: number;
  readonly toPayThisMonth: number;
  /** What is left until the next income when all is paid; at least 0. */
  readonly free: number;
  /** By how much that is too little. */
  readonly lacking: number;
  /** What each day may cost, and what sets that limit. */
  readonly perDay: { readonly rials: number; readonly limit: DayLimit };
  /** What everyday life costs in a month; null while nobody knows. Without a told month it is guessed from the days so far. */
  readonly usual: { readonly rials: number; readonly months: number } | null;
  readonly usualThisMonth: number;
  /** What will be at hand at the end of the month; below 0 when it does not last. */
  readonly monthEnd: number;
  /** Recurring incomes that come before that; they are not in it. */
  readonly comingThisMonth: number;
  /** For how many full days the free money lasts; null while nobody knows what a day costs. */
  readonly runway: number | null;
  readonly plan: Plan;
  readonly month: MonthFlow;
  readonly diary: Diary;
  /** The finished months that were written down well enough to judge them, the oldest first. */
  readonly toldMonths: readonly Span[];
  readonly thisWeek: Comparison;
  readonly thisMonth: Comparison;
  /** Nothing is late, missing, used up or out of the ordinary; else nobody is praised. */
  readonly isAllWell: boolean;
  /** What a month leaves over; null while no month tells. */
  readonly capacity: number | null;
  /** What a month costs, dues included; null while no month tells. */
  readonly spentMonthly: number | null;
  readonly netWorth: number;
  /** For how many months of needs and dues the money lasts; null while nobody knows what they cost. */
  readonly reserve: number | null;
  /** What needs, recurring expenses and installments cost in a month. */
  readonly monthlyNeeds: number;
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
  /** Too little is known of the income to plan with it, or to tell a share of it. */
  readonly isIncomeKnown: boolean;
  readonly obligations: readonly Obligation[];
  readonly dues: number;
  readonly goals: number;
  readonly everyday: number;
  /** At least 0. */
  readonly left: number;
  /** The parts of the income that dues and installments take, from 0 on; null without a known income. */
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

export function adviceOf(held: Books, today: When): Advice {
  const books = readBooks(held);
  const { atHand } = books;
  const movements = movementsOf(books, books.transactions, today);
  const diary = new Diary(movements, books.firstRecord);
  const told = toldMonths(diary, today);
  const months = told.map((span) => within(movements, span));

  const income = nextIncomeOf(books, movements, today);
  const now = dayNumber(today);
  const month = monthSpan(today);
  const monthEndDay = month.from + month.length - 1;
  const daysLeft = monthEndDay - now + 1;
  const cycle = cycleAt(today, books.payday);
  const nextIncome = { ...income, days: Math.max(dayNumber(income.date) - now, 1) };
  const incomeDay = dateOf(now + nextIncome.days);
  const until = [incomeDay, dateOf(monthEndDay), cycle.to].sort((a, b) => +b - +a)[0]!;
  const payables = payablesOf(books, today, until);
  const ownMoney = atHand.rials - atHand.setAside;
  const toPayUntilIncome = toPayBy(payables, incomeDay);
  const free = Math.max(ownMoney - toPayUntilIncome, 0);

  const thisMonth = within(movements, month);
  const periods = periodsOf(books, diary, told, movements, today);
  const usualOf = (isCounted?: (movement: Movement) => boolean) => usualMonth(periods, month.length, isCounted);
  const usual = usualOf();
  const perUsualDay = (usual ?? 0) / month.length;
  const plan = planOf(books, cycle, payables, movements, months);

  const parentOf: ParentOf = (id) => books.categories.get(id)?.parentId;
  const capped = cappedCategories(books.budgets, parentOf);
  const isCapped = (categoryId: string | null) => cappedBy(categoryId, parentOf).some((id) => capped.has(id));
  const limits: [DayLimit, number][] = [['free', free / nextIncome.days]];
  if (capped.size > 0 && usual !== null) {
    const dues = payables.filter(({ day, categoryId }) => day <= monthEndDay && isCapped(categoryId));
    const left = Math.max(leftOfBudgets(books, parentOf) - sum(dues.map(({ whole }) => whole)), 0);
    const outside = usualOf(({ categoryId }) => !isCapped(categoryId)) ?? 0;
    limits.push(['budgets', left / daysLeft + outside / month.length]);
  }
  if (plan.isIncomeKnown) limits.push(['plan', plan.left / (dayNumber(cycle.to) - now + 1)]);
  const [limit, rials] = limits.reduce((least, other) => (other[1] < least[1] ? other : least));

  const toPayThisMonth = toPayBy(payables, dateOf(monthEndDay));
  const usualThisMonth = perUsualDay * (daysLeft - 1);
  const monthEnd = ownMoney - toPayThisMonth - usualThisMonth;
  const coming = comingBy(books, movements, today, dateOf(monthEndDay));
  const wealth = wealthOf(books);
  const lastMonths = months.slice(-capacityMonths);
  const needs = usualOf(({ categoryId }) => isNeed(categoryId, books.categories) === true);
  const monthlyNeeds = (needs ?? 0) + monthlyDues(books);
  return {
    movements,
    atHand,
    payables,
    nextIncome,
    toPayUntilIncome,
    toPayThisMonth,
    free,
    lacking: Math.max(toPayUntilIncome - ownMoney, 0),
    perDay: { rials: roundDown(rials + dust), limit },
    usual: usual === null ? null : { rials: usual, months: told.length },
    usualThisMonth,
    monthEnd,
    comingThisMonth: coming,
    runway: perUsualDay > 0 ? Math.floor((free + dust) / perUsualDay) : null,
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
    isAllWell:
      toPayUntilIncome <= ownMoney &&
      monthEnd + coming >= 0 &&
      !(plan.isIncomeKnown && plan.left <= 0) &&
      !payables.some((payable) => payable.day < now && payable.rials > 0) &&
      !active(books.budgets).some(({ amount, spentAmount }) => spentAmount > amount) &&
      !thisMonth.some(({ meaning }) => meaning === 'spike'),
    thisWeek: weekBesideUsual(diary, movements, books.categories, today),
    thisMonth: monthBesideLast(diary, movements, books.categories, today),
    capacity:
      lastMonths.length > 0 && isIncomeFiled(lastMonths.flat())
        ? mean(lastMonths.map((own) => incomeIn(own) - spentIn(own)))
        : null,
    spentMonthly: lastMonths.length > 0 ? mean(lastMonths.map(spentIn)) : null,
    netWorth: wealth.cash + wealth.assets - wealth.debts,
    reserve: usual !== null && monthlyNeeds > 0 ? (free + Math.max(atHand.savings, 0)) / monthlyNeeds : null,
    monthlyNeeds,
  };
}

/** What dividing leaves over must not cost a whole step. */
const dust = 1e-3;
const capacityMonths = 3;

/** Noon, so that no change of the clocks moves it to another day. */
const dateOf = (day: number): Date => {
  const utc = new Date(day * 86_400_000);
  return new Date(utc.getUTCFullYear(), utc.getUTCMonth(), utc.getUTCDate(), 12);
};

/** What tells how a month usually is, with how many days each part stands for; a month stands for itself. */
interface Periods {
  readonly parts: readonly (readonly Movement[])[];
  readonly days: number | null;
}

const fewestDays = 14;

/** The told months; before there is one, the days since the first record, once they tell enough. */
function periodsOf(
  { firstRecord }: Books,
  diary: Diary,
  told: readonly Span[],
  movements: readonly Movement[],
  today: When,
): Periods | null {
  if (told.length > 0) return { parts: told.map((span) => within(movements, span)), days: null };
  if (firstRecord === null) return null;
  const from = dayNumber(firstRecord);
  const sofar = { from, length: dayNumber(today) - from + 1 };
  if (sofar.length < fewestDays || !diary.isTold(sofar)) return null;
  return { parts: [within(movements, sofar)], days: sofar.length };
}

function usualMonth(
  periods: Periods | null,
  monthLength: number,
  isCounted: (movement: Movement) => boolean = () => true,
): number | null {
  if (!periods) return null;
  const usual = medianOf(periods.parts.map((part) => everydayIn(part.filter(isCounted))));
  return Math.max(periods.days === null ? usual : (usual / periods.days) * monthLength, 0);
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

function planOf(
  books: ReadBooks,
  cycle: PlanCycle,
  payables: readonly Payable[],
  movements: readonly Movement[],
  months: readonly (readonly Movement[])[],
): Plan {
  const everyday = everydayIn(within(movements, spanOfCycle(cycle)));
  const obligations = obligationsIn(books, cycle, payables);
  const sumOf = (...kinds: string[]) =>
    sum(obligations.filter(({ kind }) => kinds.length === 0 || kinds.includes(kind)).map(({ rials }) => rials));
  const dues = sumOf();
  const goals = sum(books.goals.filter(isOpenGoal).map((goal) => Math.max(plannedMonthly(goal), putInto(goal.id))));
  function putInto(goalId: string) {
    const own = books.deposits.filter(({ hadafId, tarikh }) => hadafId === goalId && isInCycle(cycle, tarikh));
    return sum(own.map(costOf));
  }
  const income = expectedIncome(books, cycle, months);
  const spent = months.length > 0 ? medianOf(months.map(spentIn)) : dues + everyday;
  const isIncomeKnown = income > 0 && income >= spent / 2;
  const shareOf = (rials: number) => (isIncomeKnown ? rials / income : null);
  return {
    cycle,
    income,
    isIncomeKnown,
    obligations,
    dues,
    goals,
    everyday,
    left: Math.max(income - dues - goals - everyday, 0),
    duesShare: shareOf(sumOf('recurring', 'aghsat', 'chek')),
    pressure: shareOf(sumOf('aghsat')),
  };
}

const daysOfMonth = 30;
const timesAMonth: Readonly<Record<string, number>> = {
  roozane: daysOfMonth,
  haftegi: daysOfMonth / 7,
  salane: 1 / 12,
};

const monthlyTimes = ({ interval, intervalCount }: RecurringTransaction) =>
  (timesAMonth[interval] ?? 1) / Math.max(intervalCount, 1);

/** What recurring expenses and installments take in a month. */
function monthlyDues({ rules, plans, payments, rates }: ReadBooks): number {
  const recurring = rules
    .filter((rule) => rule.transactionType === 'hazine' && !isRuleEnded(rule))
    .map((rule) => {
      const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
      return (rates.inRials(amount, currencyId) ?? 0) * monthlyTimes(rule);
    });
  const installments = plans
    .filter((plan) => !isReceivable(plan) && !isSettled(plan))
    .map((plan) => rates.inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0);
  return sum([...recurring, ...installments]);
}

/** What is owned and owed now: no cheques, and nothing that is still to come again. */
export function wealthOf(books: Books): Wealth {
  const { accounts, balances, goals, deposits, debts, repayments, plans, groups, rates, priceOf } = books;
  const open = new Set(goals.filter(isOpenGoal).map(({ id }) => id));
  const booked = deposits
    .filter(({ hadafId, transactionId }) => open.has(hadafId) && transactionId)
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
