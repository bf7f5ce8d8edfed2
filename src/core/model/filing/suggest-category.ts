// Proposes a category for a transaction from what the household filed before and from the corrections that it made.
// Names of categories and a few everyday words help out where the past has nothing to say.

import { ageOf, type HistoryItem, isSorted, type SuggestEngine } from './history.ts';
import { type CategorySuggestion, type SuggestionQuery, suggestFromNames } from './suggest-from-names.ts';
import { tokensOf } from './tokens.ts';

/**
 * Passed on so that callers can take the query and answer types from the same place as
 * suggestCategory.
 */
export type { CategorySuggestion, SuggestionQuery };

export const noSuggestion: CategorySuggestion = {
  confidence: 'none',
  source: 'none',
  rankedCategoryIds: [],
  tokens: [],
};

export const candidatesOf = ({ rankedCategoryIds }: CategorySuggestion): readonly string[] =>
  rankedCategoryIds.slice(0, 3);

/**
 * Score fades with age and poor matches, while count is the plain number of matching items; being
 * sure needs enough of both.
 */
interface Tally {
  readonly id: string;
  score: number;
  count: number;
  /** The age of the newest match, in days. */
  freshest: number;
}

/**
 * Both limits are inclusive: an item 365 days old still counts, one of 366 does not.
 */
const oldestItem = 365;
const oldestCorrection = 180;
/**
 * In days: a match from 90 days ago weighs half, one from 180 days ago a quarter.
 */
const halfLife = 90;
/**
 * Sums of fractions are rarely exact, so scores this close are a tie and thresholds are lowered by
 * as much.
 */
const sameScore = 1e-9;

/**
 * Compares by code units, not by the rules of a locale, so the order is the same on every device.
 */
const byText = (a: string, b: string) => Number(a > b) - Number(a < b);

const shared = (tokens: readonly string[], others: readonly string[]) =>
  tokens.filter((token) => others.includes(token)).length;

/** Amounts of the same number of digits are of one kind. */
function magnitude(amount: number, other: number): number {
  // An unknown amount is 0 and neither confirms nor rules out a match.
  if (amount < 1 || other < 1) return 0.5;
  const difference = Math.abs(String(amount).length - String(other).length);
  // 980000 against 1200000 differs by one digit and gives 0.5; from two digits on the list has no
  // entry and 0.1 applies.
  return [1, 0.5][difference] ?? 0.1;
}

function weightOf(query: SuggestionQuery, overlap: number, item: HistoryItem, age: number): number {
  // Without an account in the query there is no bonus, even for items that have none either.
  const sameAccount = query.accountId && query.accountId === item.transaction.hesabBankiId;
  // 0 means no date, so two undated ones must not pass for the same weekday.
  const sameWeekday = query.weekday > 0 && query.weekday === item.weekday;
  return (
    0.5 ** (age / halfLife) *
    overlap *
    magnitude(query.amount, item.amount) *
    (sameAccount ? 1.2 : 1) *
    (sameWeekday ? 1.1 : 1)
  );
}

function scoreHistory(engine: SuggestEngine, query: SuggestionQuery, tokens: readonly string[]): Map<string, Tally> {
  const tallies = new Map<string, Tally>();
  for (const item of engine.history) {
    const { transactionType, categoryId } = item.transaction;
    // isSorted also guarantees a category id, on which the assertion below relies.
    if (transactionType !== query.kind || !isSorted(engine, item)) continue;
    // An item dated ahead counts as today's; a negative age would push its weight above that of a
    // fresh one.
    const age = Math.max(ageOf(engine, item), 0);
    if (age > oldestItem) continue;
    const matches = shared(tokens, item.tokens);
    if (matches === 0) continue;
    const id = categoryId!;
    const tally = tallies.get(id) ?? { id, score: 0, count: 0, freshest: age };
    tallies.set(id, tally);
    // Divided by the words of the query, not of the item: one known word out of four gives 0.25.
    tally.score += weightOf(query, matches / tokens.length, item, age);
    tally.count++;
    tally.freshest = Math.min(tally.freshest, age);
  }
  return tallies;
}

interface Move {
  readonly from: string;
  readonly to: string;
  count: number;
}

function movesAbout(engine: SuggestEngine, tokens: readonly string[]): readonly Move[] {
  const moves = new Map<string, Move>();
  for (const { from, to, tokens: others, day } of engine.corrections) {
    if (!from || !to || from === to || engine.today - day > oldestCorrection || shared(tokens, others) === 0) continue;
    // Direction matters: a move and its reverse are counted apart.
    const key = `${from} ${to}`;
    const move = moves.get(key) ?? { from, to, count: 0 };
    moves.set(key, move);
    move.count++;
  }
  // The most frequent come first because applyMoves depends on the order: every handover is done
  // before a single correction weakens a score, inherited parts included.
  return [...moves.values()].sort((a, b) => b.count - a.count || byText(a.from, b.from) || byText(a.to, b.to));
}

/**
 * One correction makes its old category doubtful; a second one hands everything it had to the new one.
 * @returns the doubtful categories
 */
function applyMoves(tallies: Map<string, Tally>, moves: readonly Move[]): ReadonlySet<string> {
  const gone = new Set<string>();
  const doubtful = new Set<string>();
  for (const { from, to, count } of moves) {
    // A category that was handed over neither gives nor receives again. If two moved both ways
    // twice, only the first move in order applies, and the score does not travel back.
    if (gone.has(from) || gone.has(to)) continue;
    const old = tallies.get(from);
    if (count < 2) {
      if (old) old.score *= 0.75;
      doubtful.add(from);
      continue;
    }
    if (old) {
      // The new category may have no matching history of its own, so it starts from zero and takes
      // over score, count and freshness.
      const heir = tallies.get(to) ?? { id: to, score: 0, count: 0, freshest: old.freshest };
      tallies.set(to, heir);
      heir.score += old.score;
      heir.count += old.count;
      heir.freshest = Math.min(heir.freshest, old.freshest);
      tallies.delete(from);
    }
    gone.add(from);
  }
  return doubtful;
}

function compareTallies(a: Tally, b: Tally): number {
  if (Math.abs(a.score - b.score) > sameScore) return b.score - a.score;
  return b.count - a.count || a.freshest - b.freshest || byText(a.id, b.id);
}

export function suggestCategory(engine: SuggestEngine, query: SuggestionQuery): CategorySuggestion {
  const tokens = tokensOf(query.title, query.tags);
  if (tokens.length === 0) return noSuggestion;
  const tallies = scoreHistory(engine, query, tokens);
  const doubtful = applyMoves(tallies, movesAbout(engine, tokens));
  // Ids are only the last resort in sorting, after score, count and freshness.
  const ranked = [...tallies.values()].filter(({ score }) => score > sameScore).sort(compareTallies);
  const top = ranked[0];
  // Names decide alone only when no past item matched; further down they can merely confirm the
  // top.
  if (!top) return suggestFromNames(engine.categories, query, tokens);

  // Each ranked score is above zero, so the sum is too.
  const share = top.score / ranked.reduce((sum, { score }) => sum + score, 0);
  // Three full matches of today with amounts of equal length score at least 3; at one word in four
  // they reach 0.75 and fall short of 1.
  const isSure = top.count >= 3 && share >= 0.7 - sameScore && top.score >= 1 && !doubtful.has(top.id);
  const isLikely = share >= 0.4 - sameScore && top.score >= 0.3;
  // The second taxi is as surely one as the first was, and so is one that costs ten times as much.
  const named = !isSure && !doubtful.has(top.id) && suggestFromNames(engine.categories, query, tokens);
  // One old match can become "high" this way, but only if the names put the same category first.
  const isNamed = named && named.confidence === 'high' && named.rankedCategoryIds[0] === top.id;
  return {
    confidence: isSure || isNamed ? 'high' : isLikely ? 'medium' : 'low',
    source: 'own',
    rankedCategoryIds: ranked.map(({ id }) => id),
    tokens,
  };
}
