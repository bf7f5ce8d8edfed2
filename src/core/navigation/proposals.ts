// What the assistant proposes and a person confirms: each feature turns the types that it knows into its own records.
import type { Doc } from '#core/model/record.ts';
import type { SyncedKind } from '#core/model/synced-kinds.ts';

export interface Proposal {
  /** Such as "create_transaction". */
  readonly type: string;
  /** As the server wrote it: amounts are rials, and any member may be missing. */
  readonly payload: Doc;
  /** The id of a new record. It follows from the answer, so that a second tap writes nothing twice. */
  readonly newId: string;
  /** When the assistant answered, in epoch milliseconds: the day of what names none. */
  readonly answeredAt: number;
}

/**
 * "refused" means that nothing was written, since the payload does not do. What is deleted can still be taken back: its
 * kind tells which record to follow.
 */
export type ProposalResult = 'done' | 'refused' | { readonly deleted: SyncedKind; readonly id: string };

export type CarryOut = (proposal: Proposal) => Promise<ProposalResult>;
