// Since when a household is there. What lies before that was written down later or by itself, and tells nothing of how it
// lives.
import { dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { Transaction } from '../records/transaction.ts';

/** The ids of installments that were paid before their loan was entered, and of the transactions that tell of them. */
export const paidBeforeEntered = (plans: readonly Pick<Aghsat, 'items'>[]): ReadonlySet<string> =>
  new Set(
    plans.flatMap(({ items }) => items.filter(({ transactions }) => transactions.length === 0)).map(({ id }) => id),
  );

const longestBlank = 30;

type Recorded = Pick<Transaction, 'id' | 'tarikh'>;

/**
 * The first day with a record that thirty blank ones do not follow; without such a day the first of all.
 * @param records the oldest first
 */
export function cameOn(records: Iterable<Recorded>, plans: readonly Aghsat[], today: When): When | null {
  const before = paidBeforeEntered(plans);
  let first: string | null = null;
  let last: string | null = null;
  for (const { id, tarikh } of records) {
    if (!tarikh || before.has(id)) continue;
    if (last !== null && dayNumber(tarikh) !== dayNumber(last) && dayNumber(tarikh) - dayNumber(last) <= longestBlank) {
      return last;
    }
    first ??= tarikh;
    last = tarikh;
  }
  return last !== null && dayNumber(today) - dayNumber(last) <= longestBlank ? last : first;
}

/** From the back, without a copy of a long list. */
export function* oldestFirst<T>(newestFirst: readonly T[]): Generator<T, undefined> {
  for (let index = newestFirst.length - 1; index >= 0; index--) yield newestFirst[index]!;
}
