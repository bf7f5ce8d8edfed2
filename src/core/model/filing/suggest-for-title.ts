// The category that the form proposes while one types: the last choice for this title, else what the past and the names of
// the categories say.

import type { HistoryItem, SuggestEngine } from './history.ts';
import { lastCategoryFor } from './last-choices.ts';
import { type CategorySuggestion, type SuggestionQuery, suggestCategory } from './suggest-category.ts';
import { suggestFromNames } from './suggest-from-names.ts';
import { titlesOf } from './titles.ts';
import { tokensOf } from './tokens.ts';

export function suggestForTitle(engine: SuggestEngine, query: SuggestionQuery): CategorySuggestion {
  const found = suggestCategory(engine, { ...query, amount: query.amount || amountBefore(engine, query) });
  const last = lastCategoryFor(engine, query.title, query.kind);
  const sure = last ? { source: 'own' as const, id: last } : namedFor(engine, query, found);
  if (!sure) return found;
  const others = found.rankedCategoryIds.filter((id) => id !== sure.id);
  return { ...found, confidence: 'high', source: sure.source, rankedCategoryIds: [sure.id, ...others] };
}

/** One of each title speaks for all of them. */
const newestOfTitles = ({ history }: SuggestEngine, kind: string): readonly HistoryItem[] =>
  Array.from(titlesOf(history, kind).values(), ([newest]) => newest!);

/** Who has typed the title alone will likely pay what such things cost: else the check of the whole would know better. */
function amountBefore(engine: SuggestEngine, { kind, title }: SuggestionQuery): number {
  const wanted = tokensOf(title);
  const alike = newestOfTitles(engine, kind).find(({ tokens }) => tokens.some((token) => wanted.includes(token)));
  return alike?.amount ?? 0;
}

/** Where the past knows only some words of a title, such as the "charge" of a phone, what the title says counts for more. */
function namedFor(engine: SuggestEngine, query: SuggestionQuery, found: CategorySuggestion) {
  const isWhole = ({ tokens }: HistoryItem) => found.tokens.every((token) => tokens.includes(token));
  if (found.confidence === 'high' || found.tokens.length < 2) return;
  if (newestOfTitles(engine, query.kind).some(isWhole)) return;
  const { confidence, source, rankedCategoryIds } = suggestFromNames(engine.categories, query, found.tokens);
  return confidence === 'high' ? { source, id: rankedCategoryIds[0]! } : undefined;
}
