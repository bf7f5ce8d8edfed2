// What the household's plans are made from: what it earned and spent lately, and how it judges its categories.
import { startOfDay } from '#core/model/day-number.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { docOf, roundedOrNull } from '#core/model/json.ts';
import { isCopyOf } from '#core/model/misc-category.ts';
import type { CurrencyRates } from '#core/model/money.ts';
import type { CategoriesById } from '#core/model/plan/spending.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HadafVariz } from '#core/model/records/hadaf.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { type Household, householdOf } from '../clock/household.ts';
import { ratesAt } from '../market/rates.ts';
import type { Person } from '../people/people.ts';
import { factsOf } from '../routes/person.ts';
import type { Database } from '../store/database.ts';
import { transactionsBetween } from '../store/transactions.ts';

export interface Basis extends Household {
  readonly now: number;
  readonly rates: CurrencyRates;
  readonly categories: CategoriesById;
}

export function basisOf(db: Database, person: Person, now = Date.now()): Basis {
  const household = householdOf(db, person);
  const categories = household.recordsOf('transaction-category', TransactionCategory);
  return {
    ...household,
    now,
    rates: ratesAt(db, now),
    categories: new Map(categories.map((category) => [category.id, category])),
  };
}

/** Of so many months before this one, and of this one up to today; the newest first. */
export const transactionsOfMonths = ({ db, owner, now }: Basis, count: number): readonly Transaction[] =>
  transactionsBetween(db, owner, jalaliMonthStart(addMonths(yearMonthOf(now), -count)), startOfDay(now, 1));

/**
 * What was spent from day to day: without what recurring payments, installments and cheques took, and without what only
 * went into a goal.
 */
export function everydayExpenses(
  { recordsOf, categories }: Basis,
  transactions: readonly Transaction[],
): readonly Transaction[] {
  const payments = recordsOf('aghsat', Aghsat).flatMap(({ items }) => items.flatMap((item) => item.transactions));
  const named = [...payments, ...recordsOf('chek', Chek), ...recordsOf('hadaf-variz', HadafVariz)];
  const claimed = new Set(named.map(({ transactionId }) => transactionId));
  const isInstallment = (categoryId: string | null) => {
    const category = categories.get(categoryId ?? '');
    return category !== undefined && isCopyOf(category, installmentCategoryId);
  };
  return transactions.filter(
    ({ id, transactionType, includeInReport, recurringTransactionId, categoryId }) =>
      transactionType === 'hazine' &&
      includeInReport &&
      !recurringTransactionId &&
      !claimed.has(id) &&
      !isInstallment(categoryId),
  );
}

/** The day of the month on which the money comes; null while nobody said. */
export function paydayOf({ db, owner }: Basis): number | null {
  const day = roundedOrNull(docOf(factsOf(db, owner).payday_day).value);
  return day !== null && day >= 1 && day <= 31 ? day : null;
}
