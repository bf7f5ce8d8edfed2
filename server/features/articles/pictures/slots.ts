// The pictures that articles are to have.
import { ArticlePicture } from '#core/model/records/article-picture.ts';
import { notFound } from '#server/http/refusal.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords } from '#server/store/records.ts';

/**
 * Reads and writes the article-picture records, which all belong to the owner everybody. slotsOf
 * filters what allSlots has loaded, so a call for one article costs as much as reading the
 * pictures of all of them.
 */
const kind = 'article-picture';

export const allSlots = (db: Database): readonly ArticlePicture[] =>
  listRecords(db, everybody, kind).map((found) => ArticlePicture.read(entityOf(found)));

export const slotsOf = (db: Database, articleId: string): readonly ArticlePicture[] =>
  allSlots(db)
    .filter((slot) => slot.articleId === articleId)
    .sort((a, b) => a.slot - b.slot);

export function findSlot(db: Database, id: string): ArticlePicture {
  const found = findRecord(db, everybody, kind, id);
  if (!found) throw notFound;
  return ArticlePicture.read(entityOf(found));
}

/** Runs inside a transaction. */
export function writeSlot(db: Database, slot: ArticlePicture): ArticlePicture {
  // The id is the key of the record and stays out of its doc.
  const { id, ...doc } = ArticlePicture.toJson(slot);
  changeRecords(db, everybody, [{ kind, id: slot.id, doc }]);
  // Read back, so that the caller gets what is now stored.
  return findSlot(db, slot.id);
}
