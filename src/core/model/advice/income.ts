// When money comes in next, and how much a cycle can be planned with. Every sum is in rials.
import { dayNumber, startOfDay } from '../day-number.ts';
import type { NextIncomeSource } from '../enums.ts';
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
import { rialsOf } from '../money.ts';
import { expectedAmount, nextOccurrence } from '../occurrences.ts';
import { isInCycle, type PlanCycle } from '../plan/cycle.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import { isRuleEnded } from '../recurring.ts';
import type { ReadBooks } from './books.ts';
import type { Movement } from './meaning.ts';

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
function comingIncomes({ rules, payments, rates }: ReadBooks, movements: readonly Movement[], today: When) {
  const now = dayNumber(today);
  /** Somebody recorded it without saying which it was. */
  const hasCome = (due: number, amount: number) =>
    movements.some(
      ({ meaning, day, rials }) =>
        (meaning === 'earned' || meaning === 'unfiled') && day >= due - longestEarly && rials >= amount / 2,
    );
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
    .filter((rule) => rule.transactionType === 'daramad' && !isRuleEnded(rule))
    .map((rule) => {
      const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
      const rials = rates.inRials(amount, currencyId) ?? 0;
      return { rials, days: daysOf(rule, rials) };
    })
    .filter(({ rials }) => rials > 0);
}

/** After today, unless a recurring one that was due waits to be recorded. */
export function nextIncomeOf(books: ReadBooks, movements: readonly Movement[], today: When): NextIncome {
  const coming = comingIncomes(books, movements, today)
    .flatMap(({ rials, days }) => {
      const { value: date } = days.next();
      return date ? { rials, date, days } : [];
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
    return { date, following: startOfDay(following), source: 'recurring' };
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

/** What recurring incomes that are not recorded yet bring up to and with a day. */
export function comingBy(books: ReadBooks, movements: readonly Movement[], today: When, until: When): number {
  let sum = 0;
  for (const { rials, days } of comingIncomes(books, movements, today)) {
    for (const date of days) {
      if (dayNumber(date) > dayNumber(until)) break;
      sum += rials;
    }
  }
  return sum;
}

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

/**
 * What a cycle brings: its recurring incomes, whether they came or not, and what else is usually earned.
 * @param months the movements of each told month
 */
export function expectedIncome(books: ReadBooks, cycle: PlanCycle, months: readonly (readonly Movement[])[]): number {
  const { rules, payments, rates } = books;
  const incomes = rules.filter(({ transactionType }) => transactionType === 'daramad');
  let regular = 0;
  for (const rule of incomes) {
    const own = payments.get(rule.id) ?? [];
    for (const payment of own) {
      if (isInCycle(cycle, payment.recurringDueAt ?? payment.tarikh!)) regular += rialsOf(payment, rates) ?? 0;
    }
    const { amount, currencyId } = expectedAmount(rule, own);
    regular += openTimes(rule, cycle) * (rates.inRials(amount, currencyId) ?? 0);
  }
  // Once is no habit beside a salary.
  if (months.length < (regular > 0 ? 2 : 1)) return regular;
  const regularCategories = new Set(incomes.filter(({ active }) => active).map(({ categoryId }) => categoryId));
  const earnings = months.map((movements) =>
    movements.reduce(
      (sum, { meaning, categoryId, rials }) =>
        meaning === 'earned' && !regularCategories.has(categoryId) ? sum + rials : sum,
      0,
    ),
  );
  return regular + medianOf(earnings);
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
