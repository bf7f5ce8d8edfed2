// The changes that wait for the server or were refused by it, as screens show them.
import { type Atom, atom } from 'jotai';
import type { ItemSyncState } from '#core/model/enums.ts';
import type { Doc } from '#core/model/record.ts';
import type { RecordOf, SyncedKind } from '#core/model/synced-kinds.ts';
import { type ApiError, onlineProvider } from '#core/network/index.ts';
import { perKey } from '#core/state/per-key.ts';
import { liveList } from './live-lists.ts';
import type { OutboxRow } from './outbox.ts';
import type { RequestKind } from './request-queue.ts';
import { queueList } from './store.ts';
import { marksProvider, type SyncPhase, scheduleProvider } from './sync-schedule.ts';

/** A queued change, whichever way it travels. */
export interface PendingOp
  extends Pick<OutboxRow, 'opId' | 'entity' | 'entityId' | 'status' | 'attempts' | 'lastError'> {
  readonly kind: RequestKind;
  readonly payload: Doc;
  /** Absent for changes that travel as a request of their own. */
  readonly baseVersion?: string | null;
  /** Somebody else had made the same, so that nothing is missing; it waits for whoever says that it was another one. */
  readonly isMadeTwice?: boolean;
  /** The record as it is stored, also when it is being deleted. */
  readonly record: Doc | null;
  readonly isDeleted: boolean;
  /** The record as the server last gave it; null when it has none. */
  readonly server: Doc | null;
}

/** In the order in which they are sent; undefined until read. */
export const queueProvider = liveList<PendingOp>(queueList, ({ opId }) => opId).listProvider;

const noOps: readonly PendingOp[] = [];

export interface SyncOverview {
  readonly phase: SyncPhase;
  /** Changes that wait to be sent. */
  readonly pending: number;
  /** Changes that the server refused. */
  readonly failed: number;
  /** When the device last took in everything from the server, in epoch milliseconds. */
  readonly lastSynced: number | undefined;
  readonly error: ApiError | undefined;
}

/** Whether something is missing on the server. Sent again, what was made twice would stand there twice. */
export const hasFailed = ({ status, isMadeTwice }: PendingOp): boolean => status === 'failed' && !isMadeTwice;

export const syncStatusProvider: Atom<SyncOverview> = atom((get) => {
  const queue = get(queueProvider) ?? noOps;
  return {
    ...get(scheduleProvider),
    pending: queue.filter(({ status }) => status !== 'failed').length,
    failed: queue.filter(hasFailed).length,
    lastSynced: get(marksProvider).lastSynced,
  };
});

const opsOfKind = perKey((kind) =>
  atom((get) => (get(queueProvider) ?? noOps).filter(({ entity }) => entity === kind)),
);

/** By record id; a record that the server has as it stands here is not in it. */
export const recordSyncStatesProvider: (kind: string) => Atom<ReadonlyMap<string, ItemSyncState>> = perKey((kind) =>
  atom((get) => {
    const waiting = get(onlineProvider) && get(scheduleProvider).phase === 'running' ? 'syncing' : 'queued';
    const states = new Map<string, ItemSyncState>();
    for (const { entityId, status } of get(opsOfKind(kind))) {
      if (states.get(entityId) !== 'failed') states.set(entityId, status === 'failed' ? 'failed' : waiting);
    }
    return states;
  }),
);

/** A record of which the server does not know everything yet. */
export interface QueuedChange<T> {
  /** As it is here; null when it was deleted. */
  readonly here: T | null;
  /** As the server has it and its balances hold it; null when it has none. */
  readonly server: T | null;
}

const changesOfKind = perKey((kind) =>
  atom((get): readonly QueuedChange<unknown>[] => {
    const changed = get(opsOfKind(kind)).filter((op) => op.kind !== 'action');
    const latest = new Map(changed.map((op) => [op.entityId, op]));
    return [...latest.values()].map(({ record, isDeleted, server }) => ({ here: isDeleted ? null : record, server }));
  }),
);

/** The queued changes of one kind, one for each record. */
export const queuedChangesProvider = <K extends SyncedKind>(kind: K) =>
  changesOfKind(kind) as Atom<readonly QueuedChange<RecordOf<K>>[]>;
