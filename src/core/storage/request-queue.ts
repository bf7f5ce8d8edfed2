// The list of changes that travel as a plain request each, as it is kept.
import { type Doc, isDoc } from '#core/model/record.ts';
import { keys, noteChange, queueList, readList, type Store, writeValue } from './store.ts';
import { dropFile } from './waiting-files.ts';

const kinds = ['create', 'update', 'delete', 'action'] as const;
export type RequestKind = (typeof kinds)[number];

/** A record that the server must have before it can take a request. */
export interface Followed {
  /** As its own change is queued. */
  readonly collection: string;
  readonly id: string;
}

export interface RestReplayOp {
  readonly opId: string;
  readonly collection: string;
  readonly entityId: string;
  readonly kind: RequestKind;
  readonly path: string;
  readonly body: Doc | null;
  /** How often the server refused it. */
  readonly attempts: number;
  /** The record that this change altered on the device, how it was before and how it was then; null: it was deleted. */
  readonly rollbackCollection: string | null;
  readonly rollbackId: string | null;
  readonly rollbackSnapshot: Doc | null;
  readonly alteredTo?: Doc | null;
  /** The name of the file that it carries, with the body as the other fields of the form. The entity's id names its bytes. */
  readonly file?: string;
  readonly follows?: Followed;
}

export const isRequest = (value: unknown): value is RestReplayOp =>
  isDoc(value) &&
  [value.opId, value.collection, value.entityId, value.path].every((v) => typeof v === 'string') &&
  kinds.some((kind) => kind === value.kind);

/** An entry that was damaged is left out and named; the others go on. */
export const readRequests = (store: Store): RestReplayOp[] =>
  readList(store, keys.requests).flatMap((op) => {
    if (isRequest(op)) return [{ ...op, attempts: Math.trunc(Number(op.attempts)) || 0 }];
    console.warn(`skipped damaged request ${isDoc(op) ? `${op.collection} ${op.entityId}` : ''}`);
    return [];
  });

export function writeRequests(store: Store, before: readonly RestReplayOp[], after: readonly RestReplayOp[]) {
  writeValue(store, keys.requests, JSON.stringify(after));
  const carried = new Set(after.filter(({ file }) => file !== undefined).map(({ entityId }) => entityId));
  for (const { entityId, file } of before) if (file !== undefined && !carried.has(entityId)) dropFile(store, entityId);
  for (const { opId } of [...before, ...after]) noteChange(store, queueList, opId, null);
}

/** Records whose state here is newer than the server's because a request about them waits. */
export function waitingRequestIds(store: Store, collection: string): Set<string> {
  const ids = new Set<string>();
  for (const op of readRequests(store)) {
    if (op.collection === collection) ids.add(op.entityId);
    if (op.rollbackCollection === collection && op.rollbackId) ids.add(op.rollbackId);
  }
  return ids;
}
