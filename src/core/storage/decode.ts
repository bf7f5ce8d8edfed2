// From a stored document to the record that the app knows.
import type { Doc } from '#core/model/record.ts';
import { isSyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';

/** Null for a document that does not decode, which is named and left out. */
export function decode(list: string, doc: Doc): unknown {
  if (!isSyncedKind(list)) return doc;
  try {
    return syncedKinds[list].record.read(doc);
  } catch (error) {
    // The record's content stays out of the log.
    const reason = error instanceof TypeError ? error.message : '';
    console.warn(`skipped unparsable ${list} row ${doc.id}`, reason);
    return null;
  }
}
