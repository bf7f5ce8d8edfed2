// Requests that came too late: others had changed or deleted the same. The device shows what they made of it, and the change
// waits, in nobody's way, until the person has decided.
import { changesBetween } from '#core/model/edits.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { joiningOf } from '#core/model/synced-kinds.ts';
import { isRequest, type RestReplayOp } from './request-queue.ts';
import { keys, noteChange, queueList, readList, type Store, writeValue } from './store.ts';

export interface UndecidedRequest extends RestReplayOp {
  /** Others deleted the record. */
  readonly isGone: boolean;
  /** In the server's words, if it had any. */
  readonly reason?: string | undefined;
}

export const undecidedRequests = (store: Store) =>
  readList(store, keys.undecided).filter((op): op is UndecidedRequest => isRequest(op));

function write(store: Store, before: readonly UndecidedRequest[], after: readonly UndecidedRequest[]) {
  writeValue(store, keys.undecided, JSON.stringify(after));
  for (const { opId } of [...before, ...after]) noteChange(store, queueList, opId, null);
}

export function leaveToPerson(store: Store, late: UndecidedRequest) {
  const held = undecidedRequests(store);
  write(store, held, [...held, late]);
}

/** Gives the request, which waits no longer. */
export function takeUndecided(store: Store, opId: string): UndecidedRequest | undefined {
  const held = undecidedRequests(store);
  const taken = held.find((op) => op.opId === opId);
  if (taken) {
    const rest = held.filter((op) => op !== taken);
    write(store, held, rest);
  }
  return taken;
}

/** Whoever changes the same once more has decided about it; what they leave alone goes on waiting. */
export function decideByEdit(store: Store, collection: string, entityId: string, body: Doc | null) {
  const held = undecidedRequests(store);
  const isOwn = (op: RestReplayOp) => op.collection === collection && op.entityId === entityId;
  if (!held.some(isOwn)) return;
  const type = joiningOf(collection);
  const changes = ({ before, insists: _, ...edited }: Doc) =>
    isDoc(before) ? changesBetween(type, before, edited) : edited;
  const decided = body && isDoc(body.before) ? changes(body) : undefined;
  const left = held.flatMap((op) => {
    if (!isOwn(op)) return [op];
    const { before } = op.body ?? {};
    if (!decided || !isDoc(before)) return [];
    const undone = Object.fromEntries(Object.keys(decided).map((name) => [name, before[name]]));
    const rest = { ...op.body, ...undone };
    return Object.keys(changes(rest)).length > 0 ? [{ ...op, body: rest }] : [];
  });
  write(store, held, left);
}
