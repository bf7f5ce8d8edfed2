// The synchronisation as the app sees it. First form: nothing is sent yet.
import { type Atom, atom } from 'jotai';
import type { ApiError } from '#core/network/api-result.ts';
import type { CollectionKind } from './collections.ts';

export type RecordSyncState = 'queued' | 'syncing' | 'failed';

export interface SyncStatus {
  readonly phase: 'idle' | 'running' | 'success' | 'failure';
  /** Changes that wait to be sent. */
  readonly pending: number;
  /** Changes that the server refused. */
  readonly failed: number;
  /** When the device last took in everything from the server, in epoch milliseconds. */
  readonly lastSynced: number | undefined;
  readonly error: ApiError | undefined;
}

export interface SyncRunResult {
  readonly pushError: ApiError | undefined;
  readonly pullError: ApiError | undefined;
  readonly changed: ReadonlySet<string>;
}

const noStates: Atom<ReadonlyMap<string, RecordSyncState>> = atom(new Map());
export const recordSyncStatesProvider = (_kind: CollectionKind) => noStates;

export const syncStatusProvider: Atom<SyncStatus> = atom({
  phase: 'idle' as const,
  pending: 0,
  failed: 0,
  lastSynced: undefined,
  error: undefined,
});

export const startSync = () => () => {};
export function requestSync(_options?: { readonly now?: boolean }) {}
export const syncFresh = async (): Promise<SyncRunResult> => ({
  pushError: undefined,
  pullError: undefined,
  changed: new Set(),
});
