// What was recorded in a stretch of time, and what each of it meant.
import { type Books, booksBegin } from '#core/model/advice/books.ts';
import { type Movement, movementsOf } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { equal } from '#core/model/equal.ts';
import { isHomeCurrency, rialsOf } from '#core/model/money.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor, movementsFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Period } from '../slots/calendar.ts';

export type Stretch = Pick<Period, 'from' | 'to'>;

export interface Recorded {
  /** The newest first. */
  readonly all: readonly Transaction[];
  /** By the transaction. */
  readonly movements: ReadonlyMap<string, readonly Movement[]>;
}

const withMeaning = (all: readonly Transaction[], movements: readonly Movement[]): Recorded => ({
  all,
  movements: Map.groupBy(movements, ({ transactionId }) => transactionId),
});

export const meantBy = (basis: Basis, all: readonly Transaction[]): Recorded =>
  withMeaning(all, movementsOf(booksFor(basis, basis.now), all, basis.now));

/** The last that went further back than the books: fifty thousand transactions take longer than somebody waits. */
let last: { readonly found: Recorded; readonly books: Books; readonly day: number } | undefined;

/** All that decides about the meaning of a transaction, beside itself. */
const deciding = ({ came, categories, plans, rules, cheques, debts, repayments, deposits, deals }: Books) => [
  came,
  categories,
  ...[plans, rules, cheques, debts, repayments, deposits, deals],
];

/** The same transactions mean the same while the books say the same of them. */
function isKnown(all: readonly Transaction[], books: Books, now: number): boolean {
  if (!last || last.found.all.length !== all.length || last.day !== dayNumber(now)) return false;
  const { found, books: before } = last;
  const isAsBefore = (one: Transaction, index: number) => {
    const { dongTransactionId, rialMablagh, currencyId } = one;
    const isOwn =
      !dongTransactionId || books.groups.ownPartOf(dongTransactionId) === before.groups.ownPartOf(dongTransactionId);
    const isBooked = rialMablagh !== null || isHomeCurrency(currencyId);
    return one === found.all[index] && isOwn && (isBooked || rialsOf(one, books.rates) === rialsOf(one, before.rates));
  };
  return all.every(isAsBefore) && equal(deciding(books), deciding(before));
}

/** A sentence is tried in several ways, most of which ask for the same time. */
const known = new WeakMap<Basis, Map<string, Recorded>>();

function once(basis: Basis, key: string, read: () => Recorded): Recorded {
  const held = known.get(basis) ?? new Map<string, Recorded>();
  known.set(basis, held);
  const found = held.get(key) ?? read();
  held.set(key, found);
  return found;
}

/** The last months are at hand; whatever is older has to be read. */
export function recorded(basis: Basis, { from, to }: Stretch): Recorded {
  const { db, owner, now } = basis;
  const books = booksFor(basis, now);
  if (+from >= +booksBegin(now)) {
    const lately = once(basis, 'lately', () => withMeaning(books.transactions, movementsFor(basis, now)));
    return { ...lately, all: entriesBetween(lately.all, from, to) };
  }
  return once(basis, `${+from} ${+to}`, () => {
    const all = transactionsBetween(db, owner, from, to);
    if (!isKnown(all, books, now)) last = { found: meantBy(basis, all), books, day: dayNumber(now) };
    return last!.found;
  });
}

/** What falls due, such as the rent and the bills. */
export function duesIn(basis: Basis, period: Stretch): (one: Pick<Transaction, 'id'>) => boolean {
  const { movements } = recorded(basis, period);
  return ({ id }) => movements.get(id)?.some(({ meaning }) => /^(?:due|debt)/.test(meaning)) === true;
}
