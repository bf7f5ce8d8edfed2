// The front door of the local store: the collections, their live lists, and the synchronisation with the server.
export {
  type Attachment,
  attaching,
  attachmentsProvider,
  detaching,
  forgetRefusedPhotos,
  type NewPhoto,
  refreshAttachments,
  refusedPhotosProvider,
  waitingPicture,
} from './attachments.ts';
export { calledByReader } from './called.ts';
export { changesOf } from './changes-of.ts';
export { type CollectionKind, changeTogether, collections, forgetRecords, takeServerRecords } from './collections.ts';
export { amountOf, currencyOf, firstOf } from './doc-content.ts';
export { StoreError } from './errors.ts';
export { type Deleted, deletedWith } from './goes-with.ts';
export { deletionOnServer, type LaterDeletion, laterDeletion, waitingDeletions } from './later-deletions.ts';
export { countUnsent, openLocalStore, storeNoticeProvider, wipeLocalData } from './local-data.ts';
export { conflictError, neededError } from './outbox.ts';
export { type StoreOwnership, storeOwnershipProvider, takeStoreHere } from './ownership.ts';
export {
  hasFailed,
  type PendingOp,
  type QueuedChange,
  queuedChangesProvider,
  queueProvider,
  recordSyncStatesProvider,
  type SyncOverview,
  syncStatusProvider,
} from './queue.ts';
export {
  discardQueued,
  discardRecord,
  fetchEverythingAgain,
  queueAgain,
  resetLocalData,
  retryQueued,
  scanUnsynced,
} from './queue-actions.ts';
export type { RefusedPhoto } from './refused-photos.ts';
export {
  byRequest,
  queueAction,
  type RequestedCollection,
  requestedCollection,
} from './requested-collections.ts';
export type { NewRequest } from './requests.ts';
export type { JointChange } from './store-calls.ts';
export type { AuditItemState, SyncAuditItem, SyncAuditResult } from './sync-check.ts';
export type { GivenUp, SyncRunResult } from './sync-run.ts';
export {
  bootstrappedProvider,
  changeGivenUp,
  collectionChangeCountsProvider,
  heardUntilProvider,
  readMarks,
  requestSync,
  startSync,
  syncFresh,
} from './sync-schedule.ts';
export { whenRead } from './when-read.ts';
export { outdatedApp } from './worker-port.ts';
