// What was chosen last for exactly this title: it says more than everything that only resembles it.

import { type HistoryItem, isSorted, type SuggestEngine } from './history.ts';
import { isSlipOf } from './slip.ts';
import { titlesOf } from './titles.ts';
import { normalizedTitle } from './tokens.ts';

/** The earlier ones of this title, the newest first; where there are none, those of a title that a slip makes of it. */
export function sameTitle({ history }: SuggestEngine, typed: string, kind: string): readonly HistoryItem[] {
  const wanted = normalizedTitle(typed);
  if (wanted.length < 2) return [];
  const titles = titlesOf(history, kind);
  const known = titles.has(wanted) ? wanted : [...titles.keys()].find((title) => isSlipOf(wanted, title));
  return known === undefined ? [] : titles.get(known)!;
}

export const lastAccountFor = (engine: SuggestEngine, typed: string, kind: string): string | undefined =>
  sameTitle(engine, typed, kind).find(({ transaction }) => transaction.hesabBankiId)?.transaction.hesabBankiId ??
  undefined;

export function lastCategoryFor(engine: SuggestEngine, typed: string, kind: string): string | undefined {
  const isOffered = (item: HistoryItem) =>
    isSorted(engine, item) &&
    engine.categories.some(({ id, type }) => id === item.transaction.categoryId && type === kind);
  return sameTitle(engine, typed, kind).find(isOffered)?.transaction.categoryId ?? undefined;
}
