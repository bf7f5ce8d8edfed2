// While nobody knows what comes in, nobody can tell what a day may cost: home asks for it, once.
import { atom } from 'jotai';
import { changeFact, type Fact, factsProvider, toldIncomeProvider } from '#core/live/facts.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { knownFacts } from './facts.ts';

/** It was opened, whether there was an answer or not. */
export const incomeAskedProvider = prefAtom('facts.incomeAsked', booleans, false);

export const isIncomeWantedProvider = atom(
  (get) =>
    get(adviceProvider)?.isDayKnown === false &&
    get(factsProvider).value !== undefined &&
    get(toldIncomeProvider) === null &&
    !get(incomeAskedProvider),
);

export interface ToldIncome {
  /** In tomans, as facts are. */
  readonly tomans: number;
  /** 0 where it comes on no certain one. */
  readonly day: number;
}

/** Throws when the server did not take it. */
export async function tellIncome(facts: readonly Fact[], { tomans, day }: ToldIncome, signal: AbortSignal) {
  const known = knownFacts(facts);
  if (day > 0) dataOrThrow(await changeFact(known, 'payday_day', day, signal));
  dataOrThrow(await changeFact(known, 'income_monthly', tomans, signal));
}
