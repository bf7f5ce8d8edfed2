// What becomes of the records that still name a category when it is deleted: another device may have filed them there
// meanwhile, or will do so before it hears of the deletion.
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import type { Doc } from '#core/model/record.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { Database } from '#server/store/database.ts';
import { findStored, listRecords } from '#server/store/records.ts';

const kind = 'transaction-category';

/** Everything that is filed under the category or is a subcategory of it. */
export const filedUnder = ({ sql }: Database, owner: string, id: string) =>
  sql.all`
    SELECT kind, id FROM record WHERE owner = ${owner} AND deletedAt IS NULL
      AND (doc ->> 'categoryId' = ${id} OR doc ->> 'parentId' = ${id})` as { kind: string; id: string }[];

/** The record under a category that is there: what took the place of a deleted one, else the one for everything else. */
export function inPresentCategory(db: Database, owner: string, _id: string, doc: Doc): Doc {
  const categoryId = presentCategory(db, owner, doc.categoryId);
  return categoryId === doc.categoryId ? doc : { ...doc, categoryId };
}

/** The category itself, or what took its place when it was deleted; undefined when nothing did. */
export function successorOf(db: Database, owner: string, id: string): string | undefined {
  const category = findStored(db, owner, kind, id);
  if (!category?.deletedAt) return id;
  const { replacementId } = category.doc;
  return typeof replacementId === 'string' ? successorOf(db, owner, replacementId) : undefined;
}

function presentCategory(db: Database, owner: string, id: unknown): unknown {
  if (typeof id !== 'string') return id;
  const successorId = successorOf(db, owner, id);
  if (successorId !== undefined) return successorId;
  const present = listRecords(db, owner, kind).map((found) => TransactionCategory.read({ ...found.doc, id: found.id }));
  return defaultCategoryFor(present, String(findStored(db, owner, kind, id)!.doc.type))?.id;
}

/** A subcategory whose parent was deleted stands for itself. */
export function withPresentParent(db: Database, owner: string, _id: string, { parentId, ...category }: Doc): Doc {
  const isGone = typeof parentId === 'string' && findStored(db, owner, kind, parentId)?.deletedAt;
  return parentId === undefined || isGone ? category : { ...category, parentId };
}
