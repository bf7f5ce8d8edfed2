// Whether the household is asked about itself on home: first for what is missing, later whether it is still right.
import { atom } from 'jotai';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { type Fact, factsProvider, saveFact } from '#core/live/facts.ts';
import { dayMs } from '#core/model/day-number.ts';
import { type FactKey, factKeys, nextFactQuestion } from '#core/model/household-facts.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { factsAskedProvider } from './asked.ts';

/** When they were last confirmed, as an ISO time. */
const confirmedAtProvider = prefAtom('facts.staleCheckAt', plainText, '');

const week = 7 * dayMs;

export type FactsQuestion = { readonly kind: 'first' } | { readonly kind: 'stale'; readonly facts: readonly Fact[] };

export const factsQuestionProvider = atom((get): FactsQuestion | null => {
  const isAsked = get(factsAskedProvider);
  const confirmedAt = Date.parse(get(confirmedAtProvider));
  if (isAsked && +get(todayProvider) - confirmedAt < week) return null;
  if (!get(isAssistantOfferedProvider)) return null;
  const { value } = get(factsProvider);
  if (!value) return null;
  const stale = value.filter(({ key, isStale }) => isStale && factKeys.includes(key as FactKey));
  if (stale.length > 0) return { kind: 'stale', facts: stale };
  const known = Object.fromEntries(value.map((fact) => [fact.key, fact.value]));
  return !isAsked && nextFactQuestion(known) ? { kind: 'first' } : null;
});

/** Nobody is asked again for a week, and then only whether it is still right. */
export function restFacts() {
  const store = appStore();
  void store.set(factsAskedProvider, true);
  void store.set(confirmedAtProvider, new Date(now()).toISOString());
}

/** They are told once more as they are, which makes them new. */
export async function confirmFacts(facts: readonly Fact[]): Promise<boolean> {
  for (const { key, value } of facts) if (!(await saveFact(key, value))) return false;
  restFacts();
  return true;
}
