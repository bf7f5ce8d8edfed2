// What becomes of the records that still name a category when it is deleted: another device may have filed them there
// meanwhile, or will do so before it hears of the deletion.
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import type { Doc } from '#core/model/record.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { Database } from './database.ts';
import { findStored, listRecords } from './records.ts';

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

function presentCategory(db: Database, owner: string, id: unknown): unknown {
  const category = typeof id === 'string' ? findStored(db, owner, kind, id) : undefined;
  if (!category?.deletedAt) return id;
  const { replacementId, type } = category.doc;
  if (replacementId) return presentCategory(db, owner, replacementId);
  const present = listRecords(db, owner, kind).map((found) => TransactionCategory.read({ ...found.doc, id: found.id }));
  return defaultCategoryFor(present, String(type))?.id;
}

/** A subcategory whose parent was deleted stands for itself. */
export function withPresentParent(db: Database, owner: string, _id: string, { parentId, ...category }: Doc): Doc {
  const isGone = typeof parentId === 'string' && findStored(db, owner, kind, parentId)?.deletedAt;
  return parentId === undefined || isGone ? category : { ...category, parentId };
}
