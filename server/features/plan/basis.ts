// What the household's plans are made from: what it earned and spent lately, and how it judges its categories.
import type { Books } from '#core/model/advice/books.ts';
import type { Advice } from '#core/model/advice/figures.ts';
import { movementsOf } from '#core/model/advice/meaning.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import type { CurrencyRates } from '#core/model/money.ts';
import type { CategoriesById } from '#core/model/plan/spending.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { adviceFor, booksFor } from '#server/features/advice/advice.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { type Household, householdOf } from '#server/people/household.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';

export interface Basis extends Household {
  readonly now: number;
  readonly rates: CurrencyRates;
  readonly categories: CategoriesById;
  /** What the app concludes from the books; worked out when it is first asked for. */
  readonly advice: Advice;
}

export const basisOf = (db: Database, person: Person, now = Date.now()): Basis =>
  basisFor(householdOf(db, person), now);

export function basisFor(household: Household, now: number): Basis {
  const { db } = household;
  const categories = household.recordsOf('transaction-category', TransactionCategory);
  const basis: Basis = {
    ...household,
    now,
    rates: ratesAt(db, now),
    categories: new Map(categories.map((category) => [category.id, category])),
    get advice() {
      return adviceFor(basis, now);
    },
  };
  return basis;
}

/** Of so many months before this one, and of this one up to today; the newest first. */
export const transactionsOfMonths = (
  { db, owner, now }: Pick<Basis, 'db' | 'owner' | 'now'>,
  count: number,
): readonly Transaction[] =>
  transactionsBetween(db, owner, jalaliMonthStart(addMonths(yearMonthOf(now), -count)), startOfDay(now, 1));

/** Those that life cost, also once: no dues, and nothing that only changed its place. */
export const livingAmong = (basis: Basis, transactions: readonly Transaction[]): readonly Transaction[] =>
  livingIn(booksFor(basis, basis.now), transactions, basis.now);

export function livingIn(books: Books, transactions: readonly Transaction[], now: number): readonly Transaction[] {
  const living = new Set(
    movementsOf(books, transactions, now)
      .filter(({ meaning }) => meaning === 'consumption' || meaning === 'spike')
      .map(({ transactionId }) => transactionId),
  );
  return transactions.filter(({ id }) => living.has(id));
}
