// What the server said of records while changes of them wait here. The records stay as the person made them, but whatever
// the server computes, such as balances, holds its own state of them.
import type { Doc } from '#core/model/record.ts';
import { keys, noteChange, parseDoc, queueList, readValue, removeValue, type Store, writeValue } from './store.ts';

const keyOf = (collection: string, id: string) => `${keys.serverNews}${collection}:${id}`;
const deleted = '';

/** @param doc null when the server deleted the record */
export function noteNews(store: Store, collection: string, id: string, doc: Doc | null) {
  writeValue(store, keyOf(collection, id), doc ? JSON.stringify(doc) : deleted);
  const waiting = store.db.all<{ opId: string }>(
    'SELECT op_id AS opId FROM outbox WHERE entity = ? AND entity_id = ?',
    collection,
    id,
  );
  for (const { opId } of waiting) noteChange(store, queueList, opId, null);
}

/** Undefined when the server said nothing new. */
export function newsOf(store: Store, collection: string, id: string): Doc | null | undefined {
  const text = readValue(store, keyOf(collection, id));
  return text === deleted ? null : parseDoc(text ?? '');
}

export const forgetNews = (store: Store, collection: string, id: string) => removeValue(store, keyOf(collection, id));

/** Nearly always there is none, and many records need not be looked up. */
export const hasNews = ({ db }: Store): boolean =>
  db.all('SELECT 1 FROM sync_kv WHERE key > ?1 AND key < ?1 || ? LIMIT 1', keys.serverNews, '~').length > 0;
