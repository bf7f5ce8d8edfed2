// What a queued change is about, and what can be done when the server refused it.
import { textOf } from '#core/model/json.ts';
import { type Doc, isoText } from '#core/model/record.ts';
import { type RecordOf, type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { amountOf, conflictError, currencyOf, firstOf, neededError, type PendingOp } from '#core/storage/index.ts';

/** A deletion carries nothing but the id; what it is about stands in the record. */
const contentOf = ({ kind, payload, record }: PendingOp): Doc =>
  kind === 'delete' ? { ...record, ...payload } : payload;

export interface ChangeContent {
  readonly amount: number | null;
  readonly currencyId: string | null;
  /** Where no currency is named, the amount has that of this record: the debt that was paid, or the record itself. */
  readonly pricedBy: string;
  readonly name: string;
  readonly description: string;
  /** Epoch milliseconds. */
  readonly date: number | null;
}

export function describeChange(op: PendingOp): ChangeContent {
  const content = contentOf(op);
  const date = isoText(textOf(firstOf(content, ['tarikh', 'tarikhKharid', 'at'])));
  return {
    amount: amountOf(content),
    currencyId: currencyOf(content),
    // A payment that was deleted elsewhere stands in no list any more.
    pricedBy: textOf(op.record?.talabId ?? content.talabId) || op.entityId,
    name: textOf(firstOf(content, ['name', 'title', 'firstName'])),
    description: textOf(firstOf(content, ['description', 'title', 'name'])),
    date: date === undefined ? null : Date.parse(date),
  };
}

/** Why the server did not take a change. */
export type Refusal =
  /** The record was changed elsewhere in the meantime. */
  | { readonly kind: 'changed' }
  /** The record that was to be deleted holds newer work of somebody else. */
  | { readonly kind: 'newer' }
  /** The record is no longer on the server. */
  | { readonly kind: 'gone' }
  /** Others lean on the record that was to be deleted. */
  | { readonly kind: 'needed' }
  /** In the server's words, if it had any. */
  | { readonly kind: 'refused'; readonly reason: string };

export function refusalOf({ kind, status, lastError, baseVersion }: PendingOp): Refusal | undefined {
  if (status !== 'failed') return;
  if (lastError === neededError) return { kind: 'needed' };
  if (lastError !== conflictError) return { kind: 'refused', reason: lastError?.trim() ?? '' };
  if (!baseVersion) return { kind: 'gone' };
  return { kind: kind === 'delete' ? 'newer' : 'changed' };
}

/** How a refused change can be sent again without touching it. */
export type Resending = 'retry' | 'create';

export function resendingOf(op: PendingOp, canEdit: boolean): Resending | undefined {
  const refusal = refusalOf(op);
  if (!refusal) return;
  if (refusal.kind === 'gone' && op.kind !== 'delete') return 'create';
  // With a reason to mend, sending the same again is of no use.
  const isMendable = canEdit && refusal.kind === 'refused' && refusal.reason !== '';
  return isMendable ? undefined : 'retry';
}

/** The record with the queued change in it: after a conflict the device holds the server's version. */
export const changedRecord = <K extends SyncedKind>(kind: K, { payload }: PendingOp, stored: RecordOf<K>) =>
  syncedKinds[kind].record.read({ ...stored, ...payload, id: stored.id }) as RecordOf<K>;
