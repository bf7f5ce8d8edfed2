// Files of releases. They come and go in parts, so that no file is ever held in memory as a whole.
import { dayMs } from '#core/model/day-number.ts';
import { newId } from '#core/model/ids.ts';
import type { UploadSession } from '#core/model/records/upload-session.ts';
import type { Database } from '#server/store/database.ts';

/** Of every part but the last, in bytes. */
export const partSize = 1024 * 1024;

export interface ReleaseFile {
  readonly id: string;
  readonly releaseId: string;
  readonly fileSize: number;
  readonly completedAt: string | null;
}

export const partsOf = (fileSize: number) => Math.ceil(fileSize / partSize);
export const sizeOfPart = (fileSize: number, number: number) => Math.min(partSize, fileSize - (number - 1) * partSize);

export const findFile = ({ sql }: Database, id: string) =>
  sql.get`SELECT id, releaseId, fileSize, completedAt FROM releaseFile WHERE id = ${id}` as ReleaseFile | undefined;

const week = 7 * dayMs;

/** Whatever else was on its way to this release ends: the file that was chosen last is the one that counts. */
export function beginFile(db: Database, releaseId: string, fileSize: number): ReleaseFile {
  const [id, now] = [newId(), Date.now()];
  const forgotten = new Date(now - week).toISOString();
  const given = db.sql.all`
    SELECT id FROM releaseFile WHERE completedAt IS NULL AND (releaseId = ${releaseId} OR startedAt < ${forgotten})`;
  for (const row of given) removeFile(db, String(row.id));
  db.sql.run`INSERT INTO releaseFile (id, releaseId, fileSize, startedAt)
    VALUES (${id}, ${releaseId}, ${fileSize}, ${new Date(now).toISOString()})`;
  return { id, releaseId, fileSize, completedAt: null };
}

/** The same part may come twice. */
export const writePart = ({ sql }: Database, { id }: ReleaseFile, number: number, bytes: Uint8Array) =>
  sql.run`INSERT INTO releaseFilePart (fileId, number, bytes) VALUES (${id}, ${number}, ${bytes}) ON CONFLICT DO NOTHING`;

/** How far it has come. */
export function sessionOf({ sql }: Database, { id, fileSize, completedAt }: ReleaseFile): UploadSession {
  const held = sql.all`SELECT number FROM releaseFilePart WHERE fileId = ${id} ORDER BY number`.map(({ number }) =>
    Number(number),
  );
  const isHeld = new Set(held);
  const all = Array.from({ length: partsOf(fileSize) }, (_, place) => place + 1);
  return {
    id,
    fileSize,
    chunkSize: partSize,
    totalChunks: all.length,
    uploadedChunks: held,
    uploadedBytes: held.reduce((sum, number) => sum + sizeOfPart(fileSize, number), 0),
    missingChunks: all.filter((number) => !isHeld.has(number)),
    status: completedAt ? 'completed' : 'uploading',
    completedAttachmentId: completedAt && id,
  };
}

/** Takes the place of the release's earlier file. */
export function completeFile(db: Database, { id, releaseId }: ReleaseFile) {
  removeFilesOf(db, releaseId, id);
  db.sql.run`UPDATE releaseFile SET completedAt = ${new Date().toISOString()} WHERE id = ${id}`;
}

export function removeFilesOf(db: Database, releaseId: string, except = '') {
  const files = db.sql.all`SELECT id FROM releaseFile WHERE releaseId = ${releaseId} AND id <> ${except}`;
  for (const { id } of files) removeFile(db, String(id));
}

export function removeFile({ sql }: Database, id: string) {
  sql.run`DELETE FROM releaseFilePart WHERE fileId = ${id}`;
  sql.run`DELETE FROM releaseFile WHERE id = ${id}`;
}

/** Each part is read when the one before it is on its way. */
export function* bytesOfFile({ sql }: Database, { id, fileSize }: ReleaseFile): Generator<Uint8Array> {
  for (let number = 1; number <= partsOf(fileSize); number++) {
    const part = sql.get`SELECT bytes FROM releaseFilePart WHERE fileId = ${id} AND number = ${number}`;
    if (!part) throw new Error('another file took the place of this one while it was being read');
    yield part.bytes as Uint8Array;
  }
}
