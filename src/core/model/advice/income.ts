// When money comes in next, and how much a cycle can be planned with. Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import type { NextIncomeSource } from '../enums.ts';
import { recordedName } from '../given-names.ts';
import {
  addJalaliMonths,
  addMonths,
  dayInMonth,
  jalaliMonthLength,
  type When,
  type YearMonth,
  yearMonthOf,
} from '../jalali.ts';
import { medianOf } from '../median.ts';
import { readAmount, rialCurrencyId, rialsOf } from '../money.ts';
import { expectedAmount, nextOccurrence } from '../occurrences.ts';
import { isInCycle, type PlanCycle } from '../plan/cycle.ts';
import type { CategoriesById } from '../plan/spending.ts';
import { RecurringTransaction } from '../records/recurring-transaction.ts';
import { isRuleEnded } from '../recurring.ts';
import type { ReadBooks } from './books.ts';
import type { Movement } from './meaning.ts';
import { takingsOf } from './takings.ts';

export interface NextIncome {
  readonly date: Date;
  /** When the one after it comes. */
  readonly following: Date;
  readonly source: NextIncomeSource;
}

/** In days. What is late by more will not come any more, or came unseen. */
const longestLate = 7;
const longestEarly = 3;

/** Each recurring income that goes on: what it brings, and on which days it is still to come, the next first. */
function comingIncomes({ rules, payments, rates, categories }: ReadBooks, movements: readonly Movement[], today: When) {
  const now = dayNumber(today);
  const hasCome = (due: number, amount: number) =>
    movements.some((movement) => movement.day >= due - longestEarly && isLike(movement, amount, categories));
  /** Of several that were missed the last one may come at any moment. */
  function* daysOf(rule: RecurringTransaction, amount: number): Generator<Date, undefined> {
    const last = rule.endDate ? dayNumber(rule.endDate) : Number.POSITIVE_INFINITY;
    for (let date = new Date(rule.nextRunAt); dayNumber(date) <= last; ) {
      const [due, next] = [dayNumber(date), nextOccurrence(rule, date)];
      const isAwaited = due > now - longestLate && dayNumber(next) > now && !hasCome(due, amount);
      if (due > now || isAwaited) yield date;
      date = next;
    }
  }
  return rules
    .filter(isIncome)
    .map((rule) => {
      const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
      const rials = rates.inRials(amount, currencyId) ?? 0;
      return { id: rule.id, rials, days: daysOf(rule, rials) };
    })
    .filter(({ rials }) => rials > 0);
}

/** After today, unless a recurring one that was due waits to be recorded. */
export function nextIncomeOf(books: ReadBooks, movements: readonly Movement[], today: When): NextIncome {
  const coming = comingIncomes(books, movements, today)
    .flatMap(({ days, ...income }) => {
      const { value: date } = days.next();
      return date ? { ...income, date, days } : [];
    })
    .sort((a, b) => +a.date - +b.date);
  // A little interest is no payday.
  const large = Math.max(...coming.map(({ rials }) => rials), 0) / 2;
  const salaries = coming.filter(({ rials }) => rials >= large);
  const [salary] = salaries;
  if (salary) {
    const date = startOfDay(salary.date);
    const later = salaries.map((one) => (dayNumber(one.date) > dayNumber(date) ? one.date : one.days.next().value));
    const [following = addJalaliMonths(date, 1)] = later.filter((day) => day !== undefined).sort((a, b) => +a - +b);
    return { date, following: startOfDay(following), source: salary.id === toldId ? 'payday' : 'recurring' };
  }
  const month = yearMonthOf(today);
  const nextOn = (day: number) => {
    const days = [0, 1, 2].map((ahead) => dayInMonth(addMonths(month, ahead), day));
    const [date, following] = days.filter((one) => dayNumber(one) > dayNumber(today));
    return { date: date!, following: following! };
  };
  if (books.payday) return { ...nextOn(books.payday), source: 'payday' };
  const best = bestDayOf(addMonths(month, -1), movements);
  return best ? { ...nextOn(best), source: 'history' } : { ...nextOn(1), source: 'monthEnd' };
}

export interface Coming {
  /** As `dayNumber` counts; before today where it is late. */
  readonly day: number;
  readonly rials: number;
}

/** What recurring incomes that are not recorded yet bring up to and with a day. */
export function comingUntil(
  books: ReadBooks,
  movements: readonly Movement[],
  today: When,
  until: When,
): readonly Coming[] {
  const coming: Coming[] = [];
  for (const { rials, days } of comingIncomes(books, movements, today)) {
    for (const date of days) {
      if (dayNumber(date) > dayNumber(until)) break;
      coming.push({ day: dayNumber(date), rials });
    }
  }
  return coming;
}

/** What is earned beside recurring incomes. */
export interface Earnings {
  /** The middle one of the told months. */
  readonly aMonth: number;
  /** Of whom money comes to every few days. */
  readonly aDay: number;
}

const toldId = 'told';

/** In days: the last one is still in sight while the next is late. */
const longestSeen = 40;

/** Who named the payday need not say how much comes once a salary has come. */
function lastSalary({ categories }: ReadBooks, movements: readonly Movement[], today: When): number {
  const since = dayNumber(today) - longestSeen;
  const salaries = movements.filter((one) => one.day >= since && one.meaning === 'earned');
  return Math.max(...salaries.filter((one) => nameOf(one, categories) === 'حقوق').map(({ rials }) => rials), 0);
}

/**
 * An income of which the household only said how much comes, and on which day, is expected like one that has a rule.
 * @param months the movements of each told month: they know better how much it is
 */
export function withToldIncome(
  books: ReadBooks,
  movements: readonly Movement[],
  months: readonly (readonly Movement[])[],
  { from, to }: PlanCycle,
  today: When,
): ReadBooks {
  const { payday, rules, came, categories } = books;
  if (payday === null || rules.some(isIncome)) return books;
  const toldIncome = books.toldIncome || lastSalary(books, movements, today);
  if (!toldIncome) return books;
  const usual = medianOf(months.map((month) => sumOf(month.filter((one) => isLike(one, toldIncome, categories)))));
  const hasLivedIt = came !== null && dayNumber(came) <= dayNumber(from);
  const next = (hasLivedIt ? from : startOfDay(to, 1)).toISOString();
  const told = RecurringTransaction.read({
    id: toldId,
    transactionType: 'daramad',
    mablagh: String(usual || toldIncome),
    currencyId: rialCurrencyId,
    startDate: next,
    nextRunAt: next,
  });
  return { ...books, rules: [...rules, told] };
}

const isIncome = (rule: RecurringTransaction) => rule.transactionType === 'daramad' && !isRuleEnded(rule);

const nameOf = ({ categoryId }: Movement, categories: CategoriesById) =>
  recordedName('transaction-category', categories.get(categoryId ?? '')?.name ?? '');

const isBonus = (movement: Movement, categories: CategoriesById) => nameOf(movement, categories) === 'پاداش و عیدی';

/** Somebody recorded it without saying which it was. */
const isLike = (movement: Movement, amount: number, categories: CategoriesById) =>
  (movement.meaning === 'earned' || movement.meaning === 'unfiled') &&
  movement.rials >= amount / 2 &&
  !isBonus(movement, categories);

/** What was earned without a rule; a raise that was told as one is no habit of its own. */
export const earnedBeside = ({ rules, categories }: ReadBooks, movements: readonly Movement[]): readonly Movement[] => {
  const regular = rules.filter(({ transactionType, active }) => transactionType === 'daramad' && active);
  const filed = new Set(regular.flatMap(({ id, categoryId }) => (id === toldId ? [] : [categoryId])));
  const told = regular.find(({ id }) => id === toldId);
  return movements.filter(
    (one) =>
      one.meaning === 'earned' &&
      !filed.has(one.categoryId) &&
      !(told && isLike(one, readAmount(told.mablagh), categories)),
  );
};

const sumOf = (movements: readonly Movement[]) => movements.reduce((sum, { rials }) => sum + rials, 0);

/**
 * What such a month may bring again: one bonus, such as that before Nowruz, says nothing of the others.
 * @param months the movements of each told month
 */
export function againIn({ categories }: Pick<ReadBooks, 'categories'>, months: readonly (readonly Movement[])[]) {
  const isHabit = months.filter((month) => month.some((one) => isBonus(one, categories))).length > 1;
  return (movement: Movement): boolean => isHabit || !isBonus(movement, categories);
}

/** @param months the movements of each told month */
export function earningsOf(
  books: ReadBooks,
  movements: readonly Movement[],
  months: readonly (readonly Movement[])[],
  today: When,
): Earnings {
  const hasSalary = books.rules.some(isIncome);
  // Once is no habit beside a salary.
  const isHabit = months.length >= (hasSalary ? 2 : 1);
  const told = hasSalary ? 0 : (books.toldIncome ?? 0);
  const comesAgain = againIn(books, months);
  return {
    aMonth: isHabit ? medianOf(months.map((month) => sumOf(earnedBeside(books, month).filter(comesAgain)))) : told,
    aDay: takingsOf(earnedBeside(books, movements), books.came, today),
  };
}

/** What is still to be earned in the days that are left of a month or cycle in which so much was earned already. */
export const stillEarned = ({ aMonth, aDay }: Earnings, soFar: number, days: number): number =>
  Math.max(aMonth - soFar, aDay * days, 0);

/** The day of the month on which the most came in. */
function bestDayOf(month: YearMonth, movements: readonly Movement[]): number | undefined {
  const first = dayNumber(dayInMonth(month, 1));
  const length = jalaliMonthLength(month.year, month.month);
  const days = new Map<number, number>();
  for (const { meaning, day, rials } of movements) {
    const place = day - first + 1;
    if ((meaning === 'regular' || meaning === 'earned') && place >= 1 && place <= length) {
      days.set(place, (days.get(place) ?? 0) + rials);
    }
  }
  return [...days].filter(([, rials]) => rials > 0).sort((a, b) => b[1] - a[1] || a[0] - b[0])[0]?.[0];
}

/** What recurring incomes bring in a cycle, whether they came or not; also one that came before anybody said that it recurs. */
export function regularIncome(books: ReadBooks, cycle: PlanCycle, own: readonly Movement[]): number {
  const { rules, payments, rates } = books;
  let [paid, open] = [0, 0];
  for (const rule of rules.filter(({ transactionType }) => transactionType === 'daramad')) {
    const known = payments.get(rule.id) ?? [];
    for (const payment of known) {
      if (isInCycle(cycle, payment.recurringDueAt ?? payment.tarikh!)) paid += rialsOf(payment, rates) ?? 0;
    }
    const { amount, currencyId } = expectedAmount(rule, known);
    open += openTimes(rule, cycle) * (rates.inRials(amount, currencyId) ?? 0);
  }
  const beside = new Set(earnedBeside(books, own));
  return paid + Math.max(open, sumOf(own.filter((one) => one.meaning === 'earned' && !beside.has(one))));
}

/** How often it is still to come in the cycle. */
function openTimes(rule: RecurringTransaction, cycle: PlanCycle): number {
  if (isRuleEnded(rule)) return 0;
  let count = 0;
  for (let date = new Date(rule.nextRunAt); dayNumber(date) <= dayNumber(cycle.to); date = nextOccurrence(rule, date)) {
    if (rule.endDate && dayNumber(date) > dayNumber(rule.endDate)) break;
    if (isInCycle(cycle, date)) count++;
  }
  return count;
}
