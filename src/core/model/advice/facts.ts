// What sentences about money state. Each fact is worked out here once, for phone and server; what the books don't carry is
// null, and then nobody says it. Every sum is in rials.

import { countedIn } from '../account-balance.ts';
import { typeOfAccount } from '../account-type.ts';
import { cappedBy } from '../budgets/spending.ts';
import { ymOf } from '../budgets/year-month.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { costOf } from '../goals/value.ts';
import { type When, yearMonthOf } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { rialCurrencyId, rialsOf } from '../money.ts';
import { type CategoriesById, isNeed } from '../plan/spending.ts';
import type { Transaction } from '../records/transaction.ts';
import type { Books } from './books.ts';
import { paidBeforeEntered } from './came.ts';
import {
  Diary,
  finishedPart,
  type Held,
  monthBesideLast,
  monthSpan,
  type Span,
  weekBesideLast,
  weekSpan,
  within,
} from './compare.ts';
import type { Advice } from './figures.ts';
import { type CategorySpending, flowOf, type MoneyFlow } from './flow.ts';
import { incomeIn, isIncomeFiled, type Movement, spentIn } from './meaning.ts';
import type { Payable } from './to-pay.ts';
import { usualMonth, usualPartsOf } from './usual.ts';

/** A week, a month, or several whole months. */
export interface Period {
  readonly isWeek: boolean;
  readonly first: When;
  readonly last: When;
}

export const monthPeriod = (day: When): Period => ({ isWeek: false, first: day, last: day });

export interface SpendingChange {
  /** 0.1: a tenth more. */
  readonly share: number;
  readonly now: number;
  /** Up to the same day. */
  readonly before: number;
  /** The largest differences first. */
  readonly categories: readonly { readonly categoryId: string | null; readonly change: number }[];
}

export interface Known {
  readonly books: Books;
  readonly advice: Advice;
  readonly today: When;
  /** Where somebody looks back further than the advice does: what was then, the newest first. */
  readonly movements?: readonly Movement[];
  readonly transactions?: readonly Transaction[];
}

const daysOfMonth = 30.4;

export class Facts implements Held {
  readonly books: Books;
  readonly advice: Advice;
  readonly today: When;
  readonly movements: readonly Movement[];
  readonly diary: Diary;
  readonly categories: CategoriesById;
  readonly #transactions: readonly Transaction[];
  #habits: ReadonlyMap<string | null, Habit> | undefined;

  constructor({ books, advice, today, movements, transactions }: Known) {
    this.books = books;
    this.advice = advice;
    this.today = today;
    this.categories = books.categories;
    this.movements = movements ?? advice.movements;
    this.diary = movements ? new Diary(movements, books.came) : advice.diary;
    this.#transactions = transactions ?? books.transactions;
  }

  spanOf({ isWeek, first, last }: Period): Span {
    if (isWeek) return weekSpan(first);
    const { from } = monthSpan(first);
    const end = monthSpan(last);
    return { from, length: end.from + end.length - from };
  }

  isRunning = (period: Period): boolean => {
    const { from, length } = this.spanOf(period);
    return from + length > dayNumber(this.today);
  };

  in = (period: Period): readonly Movement[] => within(this.movements, this.spanOf(period));

  flowIn = (period: Period): MoneyFlow => flowOf(this.in(period));

  isIncomeFiled = (period: Period): boolean => isIncomeFiled(this.in(period));

  /** Income without what was spent, of finished months that had income. */
  leftOver(period: Period): number | null {
    const own = this.in(period);
    const isWhole = !period.isWeek && !this.isRunning(period) && this.spanOf(period).from >= this.diary.first;
    return isWhole && incomeIn(own) > 0 && isIncomeFiled(own) ? incomeIn(own) - spentIn(own) : null;
  }

  /** What became an asset or went into goals, and what was saved beside that; less what came back. */
  putAside(period: Period): number | null {
    const span = this.spanOf(period);
    const { books } = this;
    const booked = -this.in(period).reduce(
      (sum, { meaning, rials }) => (meaning === 'assetMove' ? sum + rials : sum),
      0,
    );
    const lies = (when: When | null) => when !== null && isWithin(span, when);
    const unbooked = books.deposits
      .filter(({ tarikh, transactionId }) => !transactionId && lies(tarikh))
      .reduce((sum, deposit) => sum + costOf(deposit), 0);
    const total = booked + Math.max(this.#movedToSavings(lies), unbooked, 0);
    return total > 0 ? total : null;
  }

  /** Installments of the period that were paid before their loan was entered: the books list them, and life knows nothing of them. */
  paidEarlier(period: Period): number {
    const { plans, rates } = this.books;
    const ids = paidBeforeEntered(plans);
    if (ids.size === 0) return 0;
    const span = this.spanOf(period);
    return this.#transactions
      .filter(
        ({ id, transactionType, includeInReport }) => ids.has(id) && transactionType === 'hazine' && includeInReport,
      )
      .filter(({ tarikh }) => tarikh !== null && isWithin(span, tarikh))
      .reduce((sum, transaction) => sum + (rialsOf(transaction, rates) ?? 0), 0);
  }

  /** On how many of these days something was written down, of whatever kind. */
  daysWritten({ from, length }: Span): number {
    // Of ten years most lies outside, which has to cost next to nothing.
    const [begin, end] = [from, from + length].map((day) => +startOfDay(this.today, day - dayNumber(this.today)));
    const days = new Set<number>();
    for (const { tarikh } of this.#transactions) {
      const moment = tarikh ? Date.parse(tarikh) : Number.NaN;
      if (moment >= begin! && moment < end!) days.add(dayNumber(moment));
    }
    return days.size;
  }

  #movedToSavings(lies: (when: When | null) => boolean): number {
    const { books, advice } = this;
    const saved = new Set(
      books.accounts
        .filter((account) => typeOfAccount(account) === 'deposit' && countedIn(account) === rialCurrencyId)
        .map(({ id }) => id)
        .filter((id) => !advice.atHand.isAtHand(id)),
    );
    const isSaved = (accountId: string | null) => Number(saved.has(accountId ?? ''));
    return this.#transactions
      .filter(({ transactionType, tarikh }) => transactionType === 'enteghal' && lies(tarikh))
      .reduce((sum, transaction) => {
        const { hesabBankiId, hesabBankiMaghsadId } = transaction;
        const direction = isSaved(hesabBankiMaghsadId) - isSaved(hesabBankiId);
        return direction === 0 ? sum : sum + direction * (rialsOf(transaction, books.rates) ?? 0);
      }, 0);
  }

  /** More than was earned: in a finished month by what was left, in the running one beyond what it can still bring. */
  beyondIncome(period: Period): number | null {
    if (period.isWeek) return null;
    if (!this.isRunning(period)) {
      const left = this.leftOver(period);
      return left !== null && left < 0 ? -left : null;
    }
    const { plan, month } = this.advice;
    const isOneMonth = this.spanOf(period).length === monthSpan(this.today).length;
    // In the first month a salary may still come of which nobody told.
    if (!isOneMonth || !plan.isIncomeKnown || !plan.isMeasured || !month.isIncomeFiled) return null;
    const beyond = month.spent - Math.max(plan.income, month.income);
    return beyond > 0 ? beyond : null;
  }

  /** Everyday spending of the week or the last month beside the one before, on days that are over. */
  compared(period: Period): SpendingChange | null {
    const { last, isWeek } = period;
    const day = this.isRunning(period) ? this.today : last;
    const { compared, byNow, change } = (isWeek ? weekBesideLast : monthBesideLast)(this, day);
    return change === null
      ? null
      : { share: change / 100, now: compared, before: byNow, categories: this.#differences(isWeek, day) };
  }

  #differences(isWeek: boolean, day: When): SpendingChange['categories'] {
    const now = finishedPart(isWeek ? weekSpan(day) : monthSpan(day), this.today);
    const before = isWeek ? weekSpan(day, -1) : monthSpan(day, -1);
    const sharesIn = (span: Span): readonly CategorySpending[] => flowOf(within(this.movements, span)).categories;
    const changes = new Map<string | null, number>();
    for (const { categoryId, amount } of sharesIn({ ...before, length: Math.min(now.length, before.length) })) {
      changes.set(categoryId, -amount);
    }
    for (const { categoryId, amount } of sharesIn(now))
      changes.set(categoryId, (changes.get(categoryId) ?? 0) + amount);
    return Array.from(changes, ([categoryId, change]) => ({ categoryId, change }))
      .filter(({ change }) => change !== 0)
      .sort((a, b) => Math.abs(b.change) - Math.abs(a.change))
      .slice(0, 3);
  }

  /** Nobody is praised while something is late, missing or used up, nor for a time with a one-off or a budget exceeded. */
  mayPraise = (period: Period): boolean =>
    this.advice.isInOrder && !this.hasOneOff(period) && !this.#hasExceeded(period);

  /** Limits are known as they stand today. */
  #hasExceeded(period: Period): boolean {
    if (period.isWeek) return false;
    const months = Math.round(this.spanOf(period).length / daysOfMonth);
    const begin = ymOf(yearMonthOf(period.first));
    const own = this.in(period).filter(({ meaning }) => meaning === 'consumption' || meaning === 'dueStream');
    const parentOf = (id: string) => this.categories.get(id)?.parentId;
    return this.books.budgets.some(({ categoryId, isActive, effectiveFromYm, amount, currencyId }) => {
      if (!isActive || !categoryId || effectiveFromYm > begin) return false;
      const under = own.filter((movement) => cappedBy(movement.categoryId, parentOf).includes(categoryId));
      const spent = -under.reduce((sum, { rials }) => sum + rials, 0);
      return spent > months * (this.books.rates.inRials(amount, currencyId) ?? Number.POSITIVE_INFINITY);
    });
  }

  hasOneOff = (period: Period): boolean => this.in(period).some(({ meaning }) => meaning === 'spike');

  /** Each category that comes in most months. */
  get habits(): ReadonlyMap<string | null, Habit> {
    this.#habits ??= habitsIn(this.advice);
    return this.#habits;
  }

  /** What a category costs every month; null for what is no habit. */
  habit = (categoryId: string | null): number | null => this.habits.get(categoryId)?.rials ?? null;

  /** The household said that it could do without. Silence is neither a need nor a want. */
  isWant = (categoryId: string | null): boolean => isNeed(categoryId, this.books.categories) === false;

  /** What the month will still ask of these categories: its dues, and usual days from tomorrow on; null while nobody knows. */
  stillToCome(isCounted: (categoryId: string | null) => boolean): StillToCome | null {
    const { payables, diary, toldMonths, movements } = this.advice;
    const { from, length } = monthSpan(this.today);
    const parts = usualPartsOf(diary, toldMonths, movements, this.today);
    const usual = usualMonth(parts, length, ({ categoryId }) => isCounted(categoryId));
    if (usual === null) return null;
    const dues = payables
      .filter(({ day, categoryId }) => day < from + length && isCounted(categoryId))
      .reduce((sum, { whole }) => sum + whole, 0);
    return { dues, aDay: usual / length, days: from + length - 1 - dayNumber(this.today) };
  }

  /** What was due before today and is open. */
  get late(): readonly Payable[] {
    const now = dayNumber(this.today);
    return this.advice.payables.filter(({ day, rials }) => day < now && rials > 0);
  }
}

export interface StillToCome {
  readonly dues: number;
  /** What a usual day costs. */
  readonly aDay: number;
  /** After today. */
  readonly days: number;
}

export interface Habit {
  /** What a month of it costs. */
  readonly rials: number;
  /** Paid once a month, and always as much: a bill that nobody entered as a due. */
  readonly isFixed: boolean;
}

const fewestMonths = 2;

/** In more than half of the told months; the middle one of all is what a month costs. */
function habitsIn({ toldMonths, movements }: Advice): ReadonlyMap<string | null, Habit> {
  const months = toldMonths.map((span) => {
    const everyday = within(movements, span).filter(({ meaning }) => meaning === 'consumption');
    return Map.groupBy(everyday, ({ categoryId }) => categoryId);
  });
  const habits = new Map<string | null, Habit>();
  for (const id of new Set(months.flatMap((month) => [...month.keys()]))) {
    const paid = months.map((month) => (month.get(id) ?? []).map(({ rials }) => -rials));
    const sums = paid.map((amounts) => amounts.reduce((sum, rials) => sum + rials, 0));
    const times = sums.filter((rials) => rials > 0).length;
    if (times < fewestMonths || times <= months.length / 2) continue;
    const isFixed = paid.every(({ length }) => length <= 1) && new Set(paid.flat()).size === 1;
    habits.set(id, { rials: medianOf(sums), isFixed });
  }
  return habits;
}

const isWithin = ({ from, length }: Span, when: When): boolean => {
  const day = dayNumber(when);
  return day >= from && day < from + length;
};
