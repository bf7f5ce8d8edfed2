// Finds a category by what it is called: the title names it, or an everyday word points to it.
import type { SuggestConfidence, SuggestSource } from '../enums.ts';
import { recordedName } from '../given-names.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';
import { everydayThings, type FormsOf, type FoundThing } from './everyday-things.ts';
import { normalizedTitle, tokensOf } from './tokens.ts';

export interface SuggestionQuery {
  /** The type of the transaction. */
  readonly kind: string;
  readonly title: string;
  readonly tags: readonly string[];
  /** As in the history; 0 when it is not known. */
  readonly amount: number;
  readonly accountId: string | null;
  /** 1 Monday to 7 Sunday; 0 when it is not known. */
  readonly weekday: number;
}

export interface CategorySuggestion {
  readonly confidence: SuggestConfidence;
  /** "own" is the household's past, "name" what categories are called. */
  readonly source: SuggestSource;
  /** Every category that fits, the best first. */
  readonly rankedCategoryIds: readonly string[];
  /** The telling words of the transaction. */
  readonly tokens: readonly string[];
}

const miscName = 'متفرقه';

/** "خونه" is "خانه". For comparing only: some words that are written so become others. */
const asWritten = (name: string) => name.replaceAll('ون', 'ان');

export interface NameMatch {
  readonly id: string;
  /** 5 for the very name, 4 for all its words or a thing of several words, 3 for an everyday thing; less is a guess. */
  readonly score: number;
  /** The place of the word that led here; the first says most. */
  readonly rank: number;
  /** Where in the title that is. */
  readonly at: number;
  /** How many words its name has: of two that fit, the narrower one has fewer. */
  readonly words: number;
}

const better = (a: NameMatch, b: NameMatch) => b.score - a.score || a.rank - b.rank;

function matchOf(
  { id, name }: TransactionCategory,
  title: string,
  tokens: readonly string[],
  things: readonly FoundThing[],
): NameMatch | undefined {
  const ownName = normalizedTitle(name);
  const words = tokensOf(name);
  if (ownName === miscName || words.length === 0) return;
  const inThings = (word: string) =>
    things.some(({ at, length }) => length > 1 && tokens.indexOf(word) >= at && tokens.indexOf(word) < at + length);
  // "آب معدنی" is no water bill.
  const named = words.filter((word) => tokens.includes(word) && !inThings(word));
  const at = Math.max(0, tokens.indexOf(named[0] ?? ''));
  const score =
    asWritten(title) === asWritten(ownName) ? 5 : named.length === words.length ? 4 : named.length > 0 ? 2 : 0;
  const matches: NameMatch[] = [{ id, rank: 0, at, score, words: words.length }];
  const meant = tokensOf(recordedName('transaction-category', name));
  for (const { row, at, length } of things) {
    const known = row.names.filter((word) => meant.includes(word));
    if (known.length === 0) continue;
    const isWhole = known.length === meant.length;
    matches.push({
      id,
      at,
      words: meant.length,
      rank: row.names.indexOf(known[0]!),
      score: isWhole ? (length > 1 ? 4 : 3) : 1,
    });
  }
  const best = matches.sort(better)[0]!;
  return best.score > 0 ? best : undefined;
}

/** Every category that a title may mean, the best first. */
export function matchNames(
  categories: readonly TransactionCategory[],
  { kind, title }: Pick<SuggestionQuery, 'kind' | 'title'>,
  tokens: readonly string[],
  formsOf?: FormsOf,
): readonly NameMatch[] {
  const things = everydayThings(kind, tokens, formsOf);
  return (
    categories
      .filter((category) => category.type === kind)
      // Of two that fit as well each household gets the same one: ids are drawn by lot.
      .toSorted((a, b) => (a.name < b.name ? -1 : 1))
      .map((category) => matchOf(category, normalizedTitle(title), tokens, things))
      .filter((match) => match !== undefined)
      .sort((a, b) => better(a, b) || a.at - b.at || a.words - b.words)
  );
}

export function suggestFromNames(
  categories: readonly TransactionCategory[],
  query: Pick<SuggestionQuery, 'kind' | 'title'>,
  tokens: readonly string[],
): CategorySuggestion {
  const matches = matchNames(categories, query, tokens);
  const [top, second] = matches;
  if (!top) return { confidence: 'none', source: 'none', rankedCategoryIds: [], tokens };
  const stands = !second || better(top, second) !== 0;
  return {
    confidence: top.score >= 3 && stands ? 'high' : 'medium',
    source: 'name',
    rankedCategoryIds: matches.map(({ id }) => id),
    tokens,
  };
}
