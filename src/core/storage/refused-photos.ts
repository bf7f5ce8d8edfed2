// Photos that the server did not take. What was taken with the app's own camera is nowhere else, so they stay on the device
// until the person has decided.
import { textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { deleteRecord, putRecords } from './records.ts';
import type { RestReplayOp } from './request-queue.ts';
import type { Store } from './store.ts';
import { dropFile, keepFile } from './waiting-files.ts';

export const refusedPhotos = 'refused-photo';

export interface RefusedPhoto {
  /** Also the name of its bytes. */
  readonly id: string;
  readonly fileName: string;
  /** What it belonged to is there no longer. */
  readonly isGone: boolean;
  /** Why, in the server's words; empty if it had none. */
  readonly reason: string;
}

export const readRefusedPhoto = ({ id, fileName, isGone, reason }: Doc): RefusedPhoto => ({
  id: textOf(id),
  fileName: textOf(fileName),
  isGone: isGone === true,
  reason: textOf(reason),
});

export function keepRefusedPhoto(
  store: Store,
  { entityId, file }: RestReplayOp,
  bytes: Uint8Array,
  why: Pick<RefusedPhoto, 'isGone' | 'reason'>,
) {
  // Under a name of its own: the same photo may be taken in again.
  const id = `refused ${entityId}`;
  keepFile(store, id, bytes);
  putRecords(store, refusedPhotos, 'synced', [{ id, doc: { fileName: file!, ...why } }]);
}

export function letGoOfPhotos(store: Store, ids: readonly string[]) {
  for (const id of ids) {
    dropFile(store, id);
    deleteRecord(store, refusedPhotos, id);
  }
}
