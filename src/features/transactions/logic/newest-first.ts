// The order in which transactions are listed, kept up to date row by row: sorting 50,000 anew after every change would
// take longer than the tap that caused it may.
import type { Transaction } from '#core/model/records/transaction.ts';

export interface NewestFirst {
  /** The transactions as they came. */
  readonly source: readonly Transaction[];
  /** The same ones, newest first and the undated last. */
  readonly sorted: readonly Transaction[];
}

export const nothingSorted: NewestFirst = { source: [], sorted: [] };

const mostChanges = 200;

/** In epoch milliseconds. */
export const momentOf = (transaction: Transaction): number =>
  transaction.tarikh ? Date.parse(transaction.tarikh) : Number.NEGATIVE_INFINITY;

export function sortNewestFirst(transactions: readonly Transaction[]): readonly Transaction[] {
  const moments = Float64Array.from(transactions, momentOf);
  // As a rule the phone reads them in this order already.
  if (moments.every((moment, index) => index === 0 || moments[index - 1]! >= moment)) return transactions;
  // Compared, not subtracted: the difference of two undated ones is no number.
  return Array.from(transactions, (_, index) => index)
    .sort((a, b) => Number(moments[b]! > moments[a]!) - Number(moments[b]! < moments[a]!))
    .map((index) => transactions[index]!);
}

export function updateNewestFirst(
  { source: before, sorted }: NewestFirst,
  source: readonly Transaction[],
): NewestFirst {
  const shorter = Math.min(before.length, source.length);
  let start = 0;
  while (start < shorter && before[start] === source[start]) start++;
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === source.at(-1 - end)) end++;

  const gone = before.slice(start, before.length - end);
  const come = source.slice(start, source.length - end);
  if (gone.length + come.length > mostChanges) return { source, sorted: sortNewestFirst(source) };
  const result = [...sorted];
  for (const transaction of gone) result.splice(result.indexOf(transaction), 1);
  for (const transaction of come) result.splice(placeOf(result, momentOf(transaction)), 0, transaction);
  return { source, sorted: result };
}

/** Behind all that are as new or newer. */
function placeOf(sorted: readonly Transaction[], moment: number): number {
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (momentOf(sorted[middle]!) >= moment) low = middle + 1;
    else high = middle;
  }
  return low;
}
