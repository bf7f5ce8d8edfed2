// Earlier titles that begin like the one being typed, each with what usually went with it.

import { ageOf, type HistoryItem, isSorted, type SuggestEngine } from '#core/model/filing/history.ts';
import { isSlipOf } from '#core/model/filing/slip.ts';
import { titlesOf } from '#core/model/filing/titles.ts';
import { normalizedTitle } from '#core/model/filing/tokens.ts';

export interface TitleCompletion {
  readonly title: string;
  readonly categoryId: string | undefined;
  readonly accountId: string | undefined;
  /** In the currency that was asked for; both 0 when no amount is known. */
  readonly smallestAmount: number;
  readonly largestAmount: number;
}

const mostCompletions = 3;
const shortest = 2;

/** The most frequent value; of equally frequent ones the newest. */
function usual(values: readonly (string | null)[]): string | undefined {
  const counts = new Map<string, number>();
  let best: string | undefined;
  for (const value of values) {
    if (!value) continue;
    const count = (counts.get(value) ?? 0) + 1;
    counts.set(value, count);
    if (count > (best === undefined ? 0 : counts.get(best)!)) best = value;
  }
  return best;
}

/** @param amountOf the amount of an item in the form's currency; 0 when it cannot be told */
export function titleCompletionsFor(
  engine: SuggestEngine,
  typed: string,
  kind: string,
  amountOf: (item: HistoryItem) => number,
): readonly TitleCompletion[] {
  const wanted = normalizedTitle(typed);
  if (wanted.length < shortest) return [];
  const titles = titlesOf(engine.history, kind);
  const others = (isMeant: (title: string) => boolean) =>
    [...titles].filter(([title]) => title !== wanted && isMeant(title));
  const longer = others((title) => ` ${title}`.includes(` ${wanted}`));
  const groups = longer.length > 0 || titles.has(wanted) ? longer : others((title) => isSlipOf(wanted, title));

  const scoreOf = ([title, items]: readonly [string, readonly HistoryItem[]]) =>
    items.reduce(
      (score, item) => score + 1 / (Math.max(ageOf(engine, item), 0) / 30 + 1),
      title.startsWith(wanted) ? 1000 : 0,
    );
  return groups
    .map((group) => ({ items: group[1], score: scoreOf(group) }))
    .sort((a, b) => b.score - a.score)
    .slice(0, mostCompletions)
    .map(({ items }) => completionOf(engine, items, amountOf));
}

function completionOf(
  engine: SuggestEngine,
  items: readonly HistoryItem[],
  amountOf: (item: HistoryItem) => number,
): TitleCompletion {
  const newestFirst = items.toSorted((a, b) => ageOf(engine, a) - ageOf(engine, b));
  const amounts = items.map(amountOf).filter((amount) => amount >= 1);
  return {
    title: newestFirst[0]!.transaction.description!.trim(),
    categoryId: usual(newestFirst.map((item) => (isSorted(engine, item) ? item.transaction.categoryId : null))),
    accountId: usual(newestFirst.map((item) => item.transaction.hesabBankiId)),
    smallestAmount: amounts.length > 0 ? Math.min(...amounts) : 0,
    largestAmount: amounts.length > 0 ? Math.max(...amounts) : 0,
  };
}
