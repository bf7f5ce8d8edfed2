// What may be photographed, each in one row. Who may see the photos stands on the server, in its route of attachments.
import type { SyncedKind } from './synced-kinds.ts';

interface SubjectFacts {
  /** The server's name for it. */
  readonly code: string;
  /** A receipt or a document. */
  readonly file: 'rasid' | 'madrak';
  /** Under which name its own change is queued: the photo follows it. */
  readonly queuedAs: string;
  /** The kind of record that counts the photos, and so tells of a change made elsewhere. */
  readonly countedBy: SyncedKind;
  /** In which words its photos are spoken of. */
  readonly words: 'transaction' | 'record' | 'payment';
}

export const photoSubjects = {
  transaction: {
    code: 'transaction',
    file: 'rasid',
    queuedAs: 'transaction',
    countedBy: 'transaction',
    words: 'transaction',
  },
  talab: { code: 'talab', file: 'madrak', queuedAs: 'talab', countedBy: 'talab', words: 'record' },
  aghsat: { code: 'aghsat', file: 'madrak', queuedAs: 'aghsat', countedBy: 'aghsat', words: 'record' },
  talabPardakht: {
    code: 'talab_pardakht',
    file: 'rasid',
    queuedAs: 'talab-pardakht',
    countedBy: 'talab-pardakht',
    words: 'payment',
  },
  aghsatPardakht: {
    code: 'aghsat_item',
    file: 'rasid',
    queuedAs: 'aghsat-pardakht',
    countedBy: 'aghsat',
    words: 'payment',
  },
} as const satisfies Readonly<Record<string, SubjectFacts>>;

export type PhotoSubject = keyof typeof photoSubjects;
