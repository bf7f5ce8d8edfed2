// What the server adds to the synchronised kinds: what follows when a record changes.
import { newId, nilId } from '#core/model/ids.ts';
import { type Doc, isDoc, type RecordType } from '#core/model/record.ts';
import { type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { withFreshStart } from '../alerts/alerts.ts';
import { withCardLabel } from '../card-labels.ts';
import { moneyOfCheque } from '../cheques.ts';
import { withPriceOfDay, withSavings } from '../goals.ts';
import { paymentOfTransaction, transactionsOfPlan, withKeptTerms, withPaidState } from '../installments.ts';
import { withEstimate } from '../map/estimate.ts';
import { withPresentType } from '../market/types.ts';
import { amountOrNull } from './amounts.ts';
import { countAttachments } from './attachments.ts';
import type { Change } from './changes.ts';
import type { Database } from './database.ts';
import { debtsWith, withPerson } from './debtors.ts';
import { filedUnder, inPresentCategory, withPresentParent } from './deleted-categories.ts';
import { accountsOf, bookTransaction, hasMoved, withBalance } from './ledger.ts';
import { withWorth } from './worth.ts';

export interface Reference {
  readonly kind: string;
  readonly id: string;
}

interface Rules {
  /** Amounts without which the record makes no sense. */
  readonly amounts?: readonly string[];
  /** Completes what a device sends for the record as it is here. */
  readonly complete?: (sent: Doc, current: Doc) => Doc;
  /** Called with what is about to be written, or with null before the record is deleted. */
  readonly book?: (db: Database, owner: string, id: string, doc: Doc | null) => void;
  /** What this makes of other records. Called before it is written, with null before it is deleted. */
  readonly brings?: (db: Database, owner: string, id: string, doc: Doc | null) => Change[];
  /** The records whose derived fields depend on this one. */
  readonly moves?: (doc: Doc) => Reference[];
  /** Others lean on the record, so that it cannot be deleted. */
  readonly isNeeded?: (db: Database, owner: string, id: string) => boolean;
  /** The records that name this one and cannot do so once it is deleted. */
  readonly named?: (db: Database, owner: string, id: string) => Reference[];
  /** The record with its derived fields as they are now. */
  readonly derive?: (db: Database, owner: string, id: string, doc: Doc) => Doc;
}

export interface Kind extends Rules {
  // biome-ignore lint/suspicious/noExplicitAny: records of every kind stand side by side
  readonly record: RecordType<any>;
  readonly readOnly?: true;
}

const rules: Readonly<Partial<Record<SyncedKind, Rules>>> = {
  'transaction-category': { named: filedUnder, derive: withPresentParent },
  'hesab-banki': {
    amounts: ['mojodiAvaliye'],
    isNeeded: hasMoved,
    derive: withBalance,
  },
  'sms-sender': {
    derive: (_db, _owner, _id, sender) => ({ createdAt: new Date().toISOString(), ...sender }),
  },
  transaction: {
    amounts: ['mablagh', 'karmozd'],
    book: bookTransaction,
    brings: paymentOfTransaction,
    moves: (doc) => accountsOf(doc).map((id) => ({ kind: 'hesab-banki', id })),
    derive: (db, owner, id, doc) => ({
      ...withWorth(db, owner, id, withCardLabel(db, owner, id, inPresentCategory(db, owner, id, doc))),
      rasidCount: countAttachments(db, owner, 'transaction', id),
    }),
  },
  daraei: {
    amounts: ['meghdar'],
    derive: withPresentType,
  },
  'daraei-foroush': { amounts: ['meghdar'], derive: withPresentType },
  aghsat: {
    amounts: ['mablaghKol'],
    complete: withKeptTerms,
    brings: transactionsOfPlan,
    derive: (db, owner, id, doc) => withPhotosCounted(db, owner, withPaidState(db, owner, id, doc)),
  },
  chek: { amounts: ['mablagh'], brings: moneyOfCheque, derive: inPresentCategory },
  'work-shift': { complete: namePunches },
  property: { amounts: ['area'], derive: withEstimate },
  hadaf: {
    amounts: ['meghdar'],
    derive: withSavings,
  },
  'hadaf-variz': {
    amounts: ['meghdar'],
    moves: (doc) => [{ kind: 'hadaf', id: String(doc.hadafId) }],
    derive: withPriceOfDay,
  },
  'recurring-transaction': { amounts: ['mablagh'], derive: inPresentCategory },
  contract: { named: debtsWith },
  talab: {
    amounts: ['mablagh'],
    derive: (db, owner, id, doc) => withPerson(db, owner, inPresentCategory(db, owner, id, doc)),
  },
  'talab-pardakht': {
    amounts: ['mablagh'],
    derive: (db, owner, id, doc) => ({
      ...inPresentCategory(db, owner, id, doc),
      madrakCount: countAttachments(db, owner, 'talab_pardakht', id),
    }),
  },
  hoshdar: {
    amounts: ['astane'],
    derive: withFreshStart,
  },
};

export const kinds: ReadonlyMap<string, Kind> = new Map(
  Object.entries(syncedKinds).map(([name, kind]) => [name, { ...kind, ...rules[name as SyncedKind] }]),
);

/** A plan of installments with the number of photos on each of its payments. */
const withPhotosCounted = (db: Database, owner: string, plan: Doc): Doc => ({
  ...plan,
  items: (plan.items as readonly Doc[]).map((item) => ({
    ...item,
    madrakCount: countAttachments(db, owner, 'aghsat_item', String(item.id)),
  })),
});

/** The times of a working day come without the ids that they are kept under. */
function namePunches(sent: Doc): Doc {
  if (!Array.isArray(sent.punches)) return sent;
  return { ...sent, punches: sent.punches.map((punch) => (isDoc(punch) ? { id: newId(), ...punch } : punch)) };
}

/**
 * The document that results when a device sends these fields: absent ones stay as they were, null clears, and what only
 * the server sets is kept. Throws a TypeError on what no such record can hold.
 */
export function mergeFields(kind: Pick<Kind, 'record' | 'amounts' | 'complete'>, current: Doc, sent: Doc): Doc {
  const allowed = Object.fromEntries(
    Object.entries(sent)
      .filter(([name]) => !kind.record.fields[name]?.byServer)
      .map(([name, value]) => [name, value === nilId ? null : value]),
  );
  const fields = kind.complete?.(allowed, current) ?? allowed;
  const { id: _, ...doc } = kind.record.toJson(kind.record.read({ ...current, ...fields, id: '' }));
  for (const name of kind.amounts ?? []) {
    if (doc[name] != null && amountOrNull(doc[name]) === null) throw new TypeError(`${name} is no amount`);
  }
  return doc;
}
