// The pictures of articles. They belong to everybody, and are seen without signing in: the tag of a picture brings no token.
import { imageTypeOf } from '#core/model/image-type.ts';
import type { Article } from '#core/model/records/article.ts';
import {
  addAttachment,
  attachmentsOf,
  bytesOfAttachment,
  findAttachment,
  removeAttachment,
} from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, listRecords } from '#server/store/records.ts';

type Use = 'media' | 'cover' | 'ground' | 'share';

export const placeOf = (articleId: string, objectColumn: Use) => ({
  owner: everybody,
  objectType: 'article',
  objectColumn,
  objectId: articleId,
});

export const coverOf = (db: Database, articleId: string): string | undefined =>
  attachmentsOf(db, placeOf(articleId, 'cover')).at(-1)?.id;

export const keepPicture = (db: Database, articleId: string, use: Use, name: string, bytes: Uint8Array): string =>
  addAttachment(db, placeOf(articleId, use), null, name, bytes);

/** An article has one cover. An earlier one stays only where a text shows it, too. Runs inside a transaction. */
export function setCover(db: Database, articleId: string, name: string, bytes: Uint8Array): string {
  const id = keepPicture(db, articleId, 'cover', name, bytes);
  removeOthers(db, articleId, id);
  return id;
}

function removeOthers(db: Database, articleId: string, kept?: string) {
  for (const { id } of attachmentsOf(db, placeOf(articleId, 'cover'))) {
    if (id !== kept) removePicture(db, id);
  }
}

/** One that a text shows stays there, whatever else it was. */
export function removePicture(db: Database, id: string) {
  if (isNamed(db, id)) db.sql.run`UPDATE attachment SET objectColumn = 'media' WHERE id = ${id}`;
  else removeAttachment(db, id);
}

const isNamed = (db: Database, id: string) =>
  listRecords(db, everybody, 'article').some(({ doc }) => String((doc as Partial<Article>).content).includes(id));

/** Its first bytes, which say how large it is. */
export function beginningOf({ sql }: Database, id: string): Uint8Array | undefined {
  const row = sql.get`SELECT substr(bytes, 1, 65536) AS head FROM attachment WHERE id = ${id} AND objectType = 'article'`;
  return row && (row.head as Uint8Array);
}

export interface Picture {
  readonly mime: string;
  readonly bytes: Uint8Array;
}

/** Undefined for what is no picture of an article. */
export function findPicture(db: Database, id: string): Picture | undefined {
  if (findAttachment(db, id)?.objectType !== 'article') return;
  const bytes = bytesOfAttachment(db, id);
  // Only the server itself composes covers; what people send is never a drawing.
  return { mime: imageTypeOf(bytes)?.mime ?? 'image/svg+xml', bytes };
}
