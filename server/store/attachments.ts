// Photos as they are kept. Those of a deleted record stay with it: out of everybody's reach, and back when it comes back.
import { newId } from '#core/model/ids.ts';
import type { Database } from './database.ts';

/** What a photo belongs to, and as what. */
export interface Place {
  readonly owner: string;
  readonly objectType: string;
  readonly objectColumn: string;
  readonly objectId: string;
}

export interface Attachment extends Place {
  readonly id: string;
  readonly fileName: string;
}

const attachmentOf = (row: unknown) => row as Attachment | undefined;

export const findAttachment = ({ sql }: Database, id: string) =>
  attachmentOf(
    sql.get`SELECT id, owner, objectType, objectColumn, objectId, fileName FROM attachment WHERE id = ${id}`,
  );

export const bytesOfAttachment = ({ sql }: Database, id: string) =>
  sql.get`SELECT bytes FROM attachment WHERE id = ${id}`!.bytes as Uint8Array;

/** In the order in which they came. */
export const attachmentsOf = ({ sql }: Database, { owner, objectType, objectColumn, objectId }: Place) =>
  sql.all`SELECT id, fileName FROM attachment WHERE owner = ${owner} AND objectType = ${objectType}
    AND objectColumn = ${objectColumn} AND objectId = ${objectId} ORDER BY number` as unknown as readonly Pick<
    Attachment,
    'id' | 'fileName'
  >[];

export const countAttachments = ({ sql }: Database, owner: string, objectType: string, objectId: string) =>
  Number(
    sql.get`SELECT count(*) AS count FROM attachment
      WHERE owner = ${owner} AND objectType = ${objectType} AND objectId = ${objectId}`!.count,
  );

const namesOf = ({ objectType, objectColumn, objectId }: Place) => [objectType, objectColumn, objectId].join('/');

/**
 * Gives the id under which the photo is kept.
 * @param id as the device named it; the same photo sent again is no second one
 */
export function addAttachment(db: Database, place: Place, id: string | null, fileName: string, bytes: Uint8Array) {
  const known = id && findAttachment(db, id);
  if (known && known.owner === place.owner && namesOf(known) === namesOf(place)) return known.id;
  const ownId = id && !known ? id : newId();
  const { owner, objectType, objectColumn, objectId } = place;
  db.sql.run`INSERT INTO attachment (id, owner, objectType, objectColumn, objectId, fileName, bytes)
    VALUES (${ownId}, ${owner}, ${objectType}, ${objectColumn}, ${objectId}, ${fileName}, ${bytes})`;
  return ownId;
}

export const removeAttachment = ({ sql }: Database, id: string) => sql.run`DELETE FROM attachment WHERE id = ${id}`;
