// The front door of the local store: the collections, their live lists, and the synchronisation with the server.
export { type CollectionKind, collections, type SyncedCollection } from './collections.ts';
export { openLocalStore, wipeLocalData } from './local-data.ts';
export {
  type RecordSyncState,
  recordSyncStatesProvider,
  requestSync,
  type SyncRunResult,
  type SyncStatus,
  startSync,
  syncFresh,
  syncStatusProvider,
} from './sync.ts';
