// What the app concludes from the books of the household, worked out once for everybody who says a sentence about money.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { featureBooksProvider } from '#core/live/feature-books.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { type Books, booksBegin, unknownBooks } from '#core/model/advice/books.ts';
import { cameOn, oldestFirst } from '#core/model/advice/came.ts';
import { Facts } from '#core/model/advice/facts.ts';
import { type Advice, adviceOf, readBooks, type Wealth, wealthOf } from '#core/model/advice/figures.ts';
import { type Meant, type Movement, movementsOf } from '#core/model/advice/meaning.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { chargesToldByRules } from '#core/model/dues.ts';
import { equal } from '#core/model/equal.ts';
import { unitPrices } from '#core/model/goals/units.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { HadafVariz } from '#core/model/records/hadaf.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';
import { unhurried } from '#core/state/unhurried.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { typesByIdProvider } from './asset-types.ts';
import { steadyPortfolioProvider } from './portfolio.ts';
import { currencyRatesProvider } from './rates.ts';

const recordedProvider = atom((get): Books | undefined => {
  if (get(firstFetchProvider) === 'running') return;
  const deleted = get(pendingDeletionIdsProvider);
  const stays = ({ id }: { readonly id: string }) => !deleted.has(id);
  const transactions = get(collections.transaction.lastYearsProvider);
  const accounts = get(collections['hesab-banki'].listProvider);
  const categories = get(collections['transaction-category'].listProvider);
  const rules = get(collections['recurring-transaction'].listProvider);
  const plans = get(collections.aghsat.listProvider);
  const cheques = get(collections.chek.listProvider);
  const debts = get(collections.talab.listProvider);
  const repayments = get(collections['talab-pardakht'].listProvider);
  const goals = get(collections.hadaf.listProvider);
  const deposits = get(collections['hadaf-variz'].listProvider);
  const purchases = get(collections.daraei.listProvider);
  const sales = get(collections['daraei-foroush'].listProvider);
  if (!transactions || !accounts || !categories || !rules || !plans || !cheques) return;
  if (!debts || !repayments || !goals || !deposits || !purchases || !sales) return;
  const today = get(todayProvider);
  const userId = get(signedInUserProvider)?.userId;
  const isOwn = ({ contributorId }: HadafVariz) => (contributorId ?? userId) === userId;
  const [types, rates] = [get(typesByIdProvider), get(currencyRatesProvider)];
  return {
    ...unknownBooks,
    accounts: accounts.filter(stays),
    transactions: entriesBetween(transactions, booksBegin(today), startOfDay(today, 1)).filter(stays),
    came: cameOn(oldestFirst(transactions), plans, today),
    categories: new Map(categories.map((category) => [category.id, category])),
    rules: rules.filter(stays),
    plans: plans.filter(stays),
    cheques: cheques.filter(stays),
    debts: debts.filter(stays),
    repayments: repayments.filter(stays),
    goals: goals.filter(stays),
    deposits: deposits.filter((deposit) => stays(deposit) && isOwn(deposit)),
    othersDeposits: deposits.filter((deposit) => stays(deposit) && !isOwn(deposit)),
    deals: [...purchases, ...sales],
    assets: get(steadyPortfolioProvider)?.value ?? 0,
    rates,
    priceOf: unitPrices((id) => types.get(id), rates),
    ...get(featureBooksProvider),
  };
});

/** Undefined while something that belongs to them is being read or first fetched. */
export const booksProvider = unhurried(recordedProvider);

/** Undefined like the books; null for a household of which nothing can be told yet. */
export const adviceProvider = atom((get): Advice | null | undefined => {
  const books = get(booksProvider);
  if (!books) return;
  return books.accounts.length + books.transactions.length > 0 ? adviceOf(books, get(todayProvider)) : null;
});

/** What the household has now; undefined while any part of it is being read. */
export const wealthProvider = atom((get): Wealth | undefined => {
  const books = get(booksProvider);
  return books && wealthOf(books);
});

const olderRecordedProvider = atom((get): readonly Transaction[] => {
  // A long list is read in two steps.
  const transactions = get(collections.transaction.listProvider) ?? get(collections.transaction.lastYearsProvider);
  return entriesBetween(transactions ?? [], 0, booksBegin(get(todayProvider)));
});

/** Those of which advice does not speak; the very same list while nobody changes one of them. */
const olderProvider = unhurried(selectAtom(olderRecordedProvider, (transactions) => transactions, equal));

const meantProvider = selectAtom(
  booksProvider,
  (books): Meant | undefined => {
    if (!books) return;
    const { came, cheques, plans, debts, repayments, deposits, deals, categories, groups, rates, rules } = books;
    return { came, cheques, plans, debts, repayments, deposits, deals, categories, groups, rates, rules };
  },
  equal,
);

/** Most changes leave the years before alone. */
const olderMovementsProvider = atom((get): readonly Movement[] => {
  const meant = get(meantProvider);
  return meant ? movementsOf(meant, get(olderProvider), booksBegin(get(todayProvider))) : [];
});

/** What every transaction meant, also of long ago; for whoever looks back further than advice does. */
const allMovementsProvider = atom((get): readonly Movement[] => {
  const advice = get(adviceProvider);
  return advice ? [...advice.movements, ...get(olderMovementsProvider)] : [];
});

/** What sentences about the last months may state; undefined while that is not known. */
export const recentFactsProvider = atom((get): Facts | undefined => {
  const books = get(booksProvider);
  if (!books) return;
  const today = get(todayProvider);
  return new Facts({ books, advice: get(adviceProvider) ?? adviceOf(books, today), today });
});

/** The same of any time. */
export const factsProvider = atom((get): Facts | undefined => {
  const recent = get(recentFactsProvider);
  if (!recent) return;
  const { books, advice, today } = recent;
  const transactions = [...books.transactions, ...get(olderProvider)];
  return new Facts({ books, advice, today, movements: get(allMovementsProvider), transactions });
});

/** The ids of what buildings charge that also comes as a recurring transaction: it is due once. */
export const chargesToldByRulesProvider = atom((get): ReadonlySet<string> | undefined => {
  const books = get(booksProvider);
  return books && chargesToldByRules(readBooks(books), get(todayProvider));
});
