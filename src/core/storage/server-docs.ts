// What the server has of the records that were changed here: the ground on which those changes stand.
import { changesBetween } from '#core/model/edits.ts';
import { nilId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { isSyncedKind, joiningOf, syncedKinds } from '#core/model/synced-kinds.ts';
import { conflictError } from './outbox.ts';
import { forgetNews, noteNews } from './server-news.ts';
import { keys, noteChange, parseDoc, queueList, readValue, removeValue, type Store, writeValue } from './store.ts';

export const serverDocKey = (collection: string, id: string) => `${keys.serverDoc}${collection}:${id}`;

/** @param doc JSON text of the record as the server has it while changes of it wait here; null once none does */
export function keepServerDoc(store: Store, collection: string, id: string, doc: string | null) {
  const key = serverDocKey(collection, id);
  if (doc) writeValue(store, key, doc);
  else removeValue(store, key);
  forgetNews(store, collection, id);
}

export const serverDocOf = (store: Store, collection: string, id: string): Doc | undefined =>
  parseDoc(readValue(store, serverDocKey(collection, id)) ?? '');

/**
 * The server has the record no more. What the person changed in it stays told apart from the rest as long as they have not
 * decided: somebody may make the record again.
 */
export function forgetServerDoc(store: Store, collection: string, id: string) {
  const lost = store.db.run(
    `UPDATE outbox SET base_version = NULL, last_error = ?
     WHERE entity = ? AND entity_id = ? AND kind = 'update' AND status = 'failed'`,
    conflictError,
    collection,
    id,
  );
  if (lost > 0) noteNews(store, collection, id, null);
  else keepServerDoc(store, collection, id, null);
}

/** The newest ground of the changes that wait, also of those that were refused. */
export function standOn(store: Store, collection: string, id: string, doc: Doc | null) {
  if (doc) moveRefusedUpdates(store, collection, [{ id, doc }]);
  keepServerDoc(store, collection, id, doc && JSON.stringify(doc));
}

/** The document with fields as they are sent. */
export const docWith = (doc: Doc, fields: Doc): Doc => ({
  ...doc,
  ...Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, value === nilId ? null : value])),
});

/** What is sent of a record; a document that does not decode goes as it is. */
export function bodyOf(collection: string, id: string, doc: Doc): Doc {
  if (!isSyncedKind(collection)) return doc;
  const { record } = syncedKinds[collection];
  try {
    return record.body(record.read({ ...doc, id }) as never);
  } catch {
    return doc;
  }
}

/** The part of an update that differs from what the server has. */
export const changedFields = (store: Store, collection: string, id: string, payload: Doc): Doc =>
  changesBetween(joiningOf(collection), bodyOf(collection, id, serverDocOf(store, collection, id) ?? {}), payload);

/**
 * An update that the server refused may wait for the person while its record changes elsewhere. It moves on top of that:
 * only what the person changed stays theirs, and an update of which nothing is left is done.
 */
export function moveRefusedUpdates(
  store: Store,
  collection: string,
  records: readonly { readonly id: string; readonly doc: Doc }[],
) {
  // Few are refused, so they are looked up by that alone.
  const refused = store.db.all<{ opId: string; entity: string; kind: string; id: string; payload: string }>(
    "SELECT op_id AS opId, entity, kind, entity_id AS id, payload FROM outbox WHERE status = 'failed'",
  );
  const moves = refused.flatMap(({ opId, entity, kind, id, payload }) => {
    const doc = records.find((record) => record.id === id)?.doc;
    return doc && entity === collection && kind === 'update'
      ? [{ opId, id, doc, changed: changedFields(store, collection, id, parseDoc(payload) ?? {}) }]
      : [];
  });
  for (const { opId, id, doc, changed } of moves) {
    if (Object.keys(changed).length === 0) store.db.run('DELETE FROM outbox WHERE op_id = ?', opId);
    else {
      const moved = JSON.stringify({ ...bodyOf(collection, id, doc), ...changed });
      const version = doc.updatedAt == null ? null : String(doc.updatedAt);
      store.db.run('UPDATE outbox SET payload = ?, base_version = ? WHERE op_id = ?', moved, version, opId);
    }
    keepServerDoc(store, collection, id, JSON.stringify(doc));
    noteChange(store, queueList, opId, null);
  }
}
