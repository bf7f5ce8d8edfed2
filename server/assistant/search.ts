// Transactions found by the words of their titles, whatever keyboard they were typed on.

import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import type { Household } from '#server/people/household.ts';
import { fromRow } from '#server/store/records.ts';
import { translated } from './names.ts';
import type { Period } from './spoken-periods.ts';

/** Letters that keyboards write in several ways. */
const manyForms = /[اآیکهو]/g;

/** All words have to be there, in any order; the newest first. */
export function searchTransactions(
  { db, owner }: Pick<Household, 'db' | 'owner'>,
  words: readonly string[],
  { from, to }: Pick<Period, 'from' | 'to'>,
): readonly Transaction[] {
  const [first, second] = [from, to].map((moment) => moment.toISOString());
  // The longest word finds the fewest; what it finds is looked at here.
  const [longest = ''] = words.toSorted((a, b) => b.length - a.length);
  const [written, other] = [longest, translated(longest)].map((word) => `%${word.replace(manyForms, '_')}%`);
  const rows = db.sql.all`
    SELECT * FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND (doc LIKE ${written!} OR doc LIKE ${other!})
      AND doc ->> 'tarikh' >= ${first!} AND doc ->> 'tarikh' < ${second!}`;
  const found = rows.map(fromRow).map(({ id, doc }) => Transaction.read({ ...doc, id }));
  const hasAll = ({ description }: Transaction) => {
    const title = normalizePersianText(description ?? '');
    return words.every((word) => title.includes(word) || title.includes(translated(word)));
  };
  return sortNewestFirst(found.filter(hasAll));
}
