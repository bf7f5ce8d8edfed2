// What the app concludes from a household's books, by the rules that its phones follow.
import { worthOf } from '#core/model/account-balance.ts';
import { type Books, booksBegin } from '#core/model/advice/books.ts';
import { cameOn } from '#core/model/advice/came.ts';
import { Facts } from '#core/model/advice/facts.ts';
import { adviceOf } from '#core/model/advice/figures.ts';
import { movementsOf } from '#core/model/advice/meaning.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { docOf, roundedOrNull } from '#core/model/json.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import { chargesOfPerson } from '#server/features/buildings/shares.ts';
import { groupStandingOf } from '#server/features/dong/standing.ts';
import { pricesAt } from '#server/features/goals/goals.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { factsOf } from '#server/people/facts.ts';
import type { Household } from '#server/people/household.ts';
import type { Database } from '#server/store/database.ts';

/** The day of the month on which the money comes; null while nobody said. */
function paydayOf({ db, owner }: Pick<Household, 'db' | 'owner'>): number | null {
  const day = roundedOrNull(docOf(factsOf(db, owner).payday_day).value);
  // A 31 is accepted although not every month has that day; 0 or 32 counts as not said.
  return day !== null && day >= 1 && day <= 31 ? day : null;
}

/** In rials; facts are kept in tomans. */
function toldIncomeOf({ db, owner }: Pick<Household, 'db' | 'owner'>): number | null {
  const tomans = roundedOrNull(docOf(factsOf(db, owner).income_monthly).value);
  // 30,000,000 tomans become 300,000,000 rials. Zero and less count as not told, so nobody is
  // taken to have said that they earn nothing.
  return tomans !== null && tomans > 0 ? tomans * 10 : null;
}

/**
 * Everything that depends on time is asked for the same now, so balances, prices and budgets
 * belong to one moment.
 */
function booksOf(household: Household, now: number): Books {
  const { db, owner, recordsOf } = household;
  const accounts = recordsOf('hesab-banki', HesabBanki);
  const categories = recordsOf('transaction-category', TransactionCategory);
  const rates = ratesAt(db, now);
  const plans = recordsOf('aghsat', Aghsat);
  // A deposit that names no contributor is the owner's own. A group without deposits has no key in
  // the map, which is why both are read with an empty list to fall back on.
  const deposits = Map.groupBy(recordsOf('hadaf-variz', HadafVariz), ({ contributorId }) =>
    (contributorId ?? owner) === owner ? 'own' : 'others',
  );
  // The transactions reach to the start of tomorrow, so those dated later today are included. What
  // came is judged from the days of all recorded transactions instead, not just from those in this
  // window.
  return {
    accounts,
    balances: new Map(accounts.map((account) => [account.id, worthOf(account, rates)])),
    transactions: transactionsBetween(db, owner, booksBegin(now), startOfDay(now, 1)),
    came: cameOn(recordedDays(db, owner), plans, now),
    categories: new Map(categories.map((category) => [category.id, category])),
    rules: recordsOf('recurring-transaction', RecurringTransaction),
    plans,
    cheques: recordsOf('chek', Chek),
    debts: recordsOf('talab', Talab),
    repayments: recordsOf('talab-pardakht', TalabPardakht),
    goals: recordsOf('hadaf', Hadaf),
    deposits: deposits.get('own') ?? [],
    othersDeposits: deposits.get('others') ?? [],
    deals: [...recordsOf('daraei', DaraeiKarbari), ...recordsOf('daraei-foroush', DaraeiForoush)],
    assets: belongings(db, owner, now).portfolioAt(now).value,
    groups: groupStandingOf(db, owner),
    charges: chargesOfPerson(db, owner),
    budgets: budgetsInMonth(db, owner, yearMonthOf(now)),
    payday: paydayOf(household),
    toldIncome: toldIncomeOf(household),
    rates,
    priceOf: pricesAt(db, owner, now),
  };
}

/** Of each transaction, the oldest first. */
function* recordedDays({ sql }: Database, owner: string) {
  // Sorts by the second column, the date. SQLite puts NULL first, so transactions without a date
  // come before the oldest. The rows are read one by one as the caller asks for them, and only two
  // fields leave the database, which spares parsing every document.
  const rows = sql.iterate`
    SELECT id, doc ->> 'tarikh' AS tarikh FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL ORDER BY 2`;
  for (const { id, tarikh } of rows) yield { id: String(id), tarikh: tarikh as string | null };
}

/** Each is worked out once for whoever answers one request, or tells of one moment. */
function once<T>(work: (household: Household, now: number) => T) {
  // Keyed by the household object itself, so a result can be dropped together with it and two
  // requests with objects of their own share nothing.
  const done = new WeakMap<Household, T>();
  return (household: Household, now: number): T => {
    // The moment is not part of the key: a second call with the same household gets the first
    // result, whatever now it passes. Whoever needs another moment has to bring a new household
    // object. A result of null or undefined would be worked out again.
    const known = done.get(household) ?? work(household, now);
    done.set(household, known);
    return known;
  };
}

/**
 * The functions below build on one another: movements need the books, advice needs both, and facts
 * need books and advice. Each goes through its kept result, so asking for facts and then for
 * advice reads the database for the books once.
 */
export const booksFor = once(booksOf);
/** Of the last months, the newest first. */
export const movementsFor = once((household, now) => {
  // Taken from booksFor rather than booksOf, so that movements and advice rest on the very same
  // books.
  const books = booksFor(household, now);
  return movementsOf(books, books.transactions, now);
});
/**
 * The movements are handed over, so those that other callers read are the ones the advice was
 * drawn from.
 */
export const adviceFor = once((household, now) =>
  adviceOf(booksFor(household, now), now, movementsFor(household, now)),
);
/** What sentences may state. */
export const factsFor = once(
  (household, now) => new Facts({ books: booksFor(household, now), advice: adviceFor(household, now), today: now }),
);
