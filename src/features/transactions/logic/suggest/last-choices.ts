// What was chosen last for exactly this title: it says more than everything that only resembles it.

import { suggestFromNames } from '#core/model/filing/suggest-from-names.ts';
import { normalizedTitle } from '#core/model/filing/tokens.ts';
import { type HistoryItem, isSorted, type SuggestEngine } from './history.ts';
import { isSlipOf } from './slip.ts';
import { type CategorySuggestion, type SuggestionQuery, suggestCategory } from './suggest-category.ts';

type Titles = ReadonlyMap<string, readonly HistoryItem[]>;

/** A form asks with every letter, and the past may be long: each is sorted once. */
const sorted = new WeakMap<readonly HistoryItem[], Map<string, Titles>>();

function titlesOf(history: readonly HistoryItem[], kind: string): Titles {
  const kinds = sorted.get(history) ?? new Map<string, Titles>();
  sorted.set(history, kinds);
  const titles =
    kinds.get(kind) ??
    Map.groupBy(
      history.filter(({ transaction }) => transaction.transactionType === kind),
      ({ title }) => title,
    );
  kinds.set(kind, titles);
  return titles;
}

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

/** What the form proposes: the last choice for this title, else what the whole past suggests. */
export function suggestForTitle(engine: SuggestEngine, query: SuggestionQuery): CategorySuggestion {
  const found = suggestCategory(engine, query);
  const last = lastCategoryFor(engine, query.title, query.kind);
  const sure = last ? { source: 'own' as const, id: last } : namedFor(engine, query, found);
  if (!sure) return found;
  const others = found.rankedCategoryIds.filter((id) => id !== sure.id);
  return { ...found, confidence: 'high', source: sure.source, rankedCategoryIds: [sure.id, ...others] };
}

/** Where the past knows only some words of a title, such as the "charge" of a phone, what the title says counts for more. */
function namedFor({ categories, history }: SuggestEngine, query: SuggestionQuery, found: CategorySuggestion) {
  const isWhole = ({ transaction, tokens }: HistoryItem) =>
    transaction.transactionType === query.kind && found.tokens.every((token) => tokens.includes(token));
  if (found.confidence === 'high' || found.tokens.length < 2 || history.some(isWhole)) return;
  const { confidence, source, rankedCategoryIds } = suggestFromNames(categories, query, found.tokens);
  return confidence === 'high' ? { source, id: rankedCategoryIds[0]! } : undefined;
}
