// The household's facts as a whole: what is known, what the records let one guess, and what a form changed.
import { atom } from 'jotai';
import { changeFact, deleteFact, type Fact, type FactValue } from '#core/live/facts.ts';
import { dayMs } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import { changedFacts, type Facts } from '#core/model/household-facts.ts';
import { toJalali } from '#core/model/jalali.ts';
import { rialsOf } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { collections } from '#core/storage/index.ts';
import { guessRent, type RentCandidate } from '../logic/rent-guess.ts';
import { restFacts } from './facts-question.ts';

export const knownFacts = (facts: readonly Fact[] = []): Facts =>
  Object.fromEntries(facts.map(({ key, value }) => [key, value]));

/** Throws when the server did not take all of it; what it took stays. */
export async function saveFacts(known: Facts, told: Facts, signal: AbortSignal) {
  for (const [key, value] of changedFacts(known, told)) {
    if (value !== null) dataOrThrow(await changeFact(known, key, value as FactValue, signal));
    else if (!(await deleteFact(key, signal))) throw new Error(`${key} is still there`);
  }
  restFacts();
}

const threeMonths = 92 * dayMs;

/** By what an entry is told to be rent. */
export const rentCandidateProvider = atom((get) => {
  const rates = get(currencyRatesProvider);
  const categories = get(collections['transaction-category'].listProvider) ?? [];
  const names = new Map(categories.map(({ id, name }) => [id, recordedName('transaction-category', name)]));
  return (entry: RecurringTransaction | Transaction): RentCandidate => ({
    label: [names.get(entry.categoryId ?? ''), 'title' in entry && entry.title, entry.description]
      .filter(Boolean)
      .join(' '),
    rials: rialsOf({ rialMablagh: null, ...entry }, rates) ?? 0,
  });
});

/** In tomans, as facts are; 0 when the records tell nothing of a rent. */
export const rentGuessProvider = atom((get): number => {
  const candidateOf = get(rentCandidateProvider);
  const isExpense = ({ transactionType }: RecurringTransaction | Transaction) => transactionType === 'hazine';
  const rules = (get(collections['recurring-transaction'].listProvider) ?? []).filter(({ active }) => active);
  const lately = (get(collections.transaction.lastYearsProvider) ?? []).filter(
    ({ tarikh }) => Date.parse(tarikh ?? '') > now() - threeMonths,
  );
  const rials = guessRent(rules.filter(isExpense).map(candidateOf), lately.filter(isExpense).map(candidateOf));
  return Math.round((rials ?? 0) / 10);
});

/** As the deposits tell it; 0 when they tell nothing. */
export const paydayGuessProvider = atom((get): number => {
  const income = get(adviceProvider)?.nextIncome;
  return income && income.source !== 'monthEnd' ? toJalali(income.date).day : 0;
});
