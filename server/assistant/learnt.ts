// Words that the assistant learnt from what people chose. The office proposes them and takes them back; the phrases of staff
// stay as they were written.
import { docOf } from '#core/model/json.ts';
import { LearntWord } from '#core/model/records/learnt-word.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords } from '#server/store/records.ts';

export const wordKind = 'assistant-word';

/** In the order in which they were proposed. */
export const learntWords = (db: Database): readonly LearntWord[] =>
  listRecords(db, everybody, wordKind)
    .map(({ id, doc }) => LearntWord.read({ ...docOf(doc), id }))
    .sort((a, b) => Date.parse(a.createdAt ?? '') - Date.parse(b.createdAt ?? ''));

/** By the key of the intent. */
export const wordsByIntent = (words: readonly LearntWord[]): ReadonlyMap<string, readonly LearntWord[]> =>
  Map.groupBy(
    words.filter(({ status }) => status === 'approved'),
    ({ intent }) => intent,
  );
