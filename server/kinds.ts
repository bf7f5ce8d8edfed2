// What the server adds to the synchronised kinds: the fields that only it sets, and what follows when a record changes.
import { newId, nilId } from '#core/model/ids.ts';
import { numberOrNull } from '#core/model/json.ts';
import { type Doc, isDoc, type RecordType } from '#core/model/record.ts';
import { type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import type { Database } from './database.ts';
import { filedUnder, inPresentCategory, withPresentParent } from './deleted-categories.ts';
import { withPriceOfDay, withSavings } from './goals.ts';
import { accountsOf, bookTransaction, hasMoved, withBalance } from './ledger.ts';

export interface Reference {
  readonly kind: string;
  readonly id: string;
}

interface Rules {
  /** Fields that only the server sets. */
  readonly own?: readonly string[];
  /** Amounts without which the record makes no sense. */
  readonly amounts?: readonly string[];
  /** Completes what a device sends. */
  readonly complete?: (sent: Doc) => Doc;
  /** Called before the record is written, or with null before it is deleted. */
  readonly book?: (db: Database, owner: string, id: string, doc: Doc | null) => void;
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
  'transaction-category': { own: ['templateId'], named: filedUnder, derive: withPresentParent },
  'hesab-banki': {
    own: ['mojodi', 'lastTransactionAt', 'updatedAt'],
    amounts: ['mojodiAvaliye'],
    isNeeded: hasMoved,
    derive: withBalance,
  },
  'sms-sender': {
    own: ['createdAt'],
    derive: (_db, _owner, _id, sender) => ({ createdAt: new Date().toISOString(), ...sender }),
  },
  transaction: {
    own: ['dongTransactionId', 'rasidCount'],
    amounts: ['mablagh', 'karmozd'],
    book: bookTransaction,
    moves: (doc) => accountsOf(doc).map((id) => ({ kind: 'hesab-banki', id })),
    derive: inPresentCategory,
  },
  daraei: { own: ['currentValue', 'profitLoss', 'profitLossPct', 'daraeiType'], amounts: ['meghdar'] },
  'daraei-foroush': { own: ['daraeiType'], amounts: ['meghdar'] },
  aghsat: { own: ['tedadAghsatPardakhtShode', 'mablaghPardakhtShode', 'items'], amounts: ['mablaghKol'] },
  chek: { own: ['dasteChekId'], amounts: ['mablagh'], derive: inPresentCategory },
  'work-shift': { complete: namePunches },
  property: { own: ['geohash', 'estimatedPricePerMeter', 'estimatedAt'], amounts: ['area'] },
  hadaf: {
    own: [
      'vahedGheymat',
      'vahedGheymatAt',
      'vahedGheymatAvalie',
      'langarGheymat',
      'langarGheymatAvalie',
      'pasAndaz',
      'pasAndazAt',
    ],
    amounts: ['meghdar'],
    derive: withSavings,
  },
  'hadaf-variz': {
    own: ['gheymatDarZaman', 'contributorId'],
    amounts: ['meghdar'],
    moves: (doc) => [{ kind: 'hadaf', id: String(doc.hadafId) }],
    derive: withPriceOfDay,
  },
  'recurring-transaction': { amounts: ['mablagh'], derive: inPresentCategory },
  talab: { own: ['mokhatab'], amounts: ['mablagh'], derive: inPresentCategory },
  'talab-pardakht': { own: ['madrakCount'], amounts: ['mablagh'], derive: inPresentCategory },
  hoshdar: {
    own: ['vaziat', 'akharinMeghdar', 'akharinShellikAt', 'tedadShellik', 'meghdarPaye'],
    amounts: ['astane'],
  },
};

export const kinds: ReadonlyMap<string, Kind> = new Map(
  Object.entries(syncedKinds).map(([name, kind]) => [name, { ...kind, ...rules[name as SyncedKind] }]),
);

/** The times of a working day come without the ids that they are kept under. */
function namePunches(sent: Doc): Doc {
  if (!Array.isArray(sent.punches)) return sent;
  return { ...sent, punches: sent.punches.map((punch) => (isDoc(punch) ? { id: newId(), ...punch } : punch)) };
}

/**
 * The document that results when a device sends these fields: absent ones stay as they were, null clears, and what only
 * the server sets is kept. Throws a TypeError on what no such record can hold.
 */
export function mergeFields(kind: Pick<Kind, 'record' | 'own' | 'amounts' | 'complete'>, current: Doc, sent: Doc): Doc {
  const fields = Object.entries(kind.complete?.(sent) ?? sent)
    .filter(([name]) => !kind.own?.includes(name))
    .map(([name, value]) => [name, value === nilId ? null : value]);
  const { id: _, ...doc } = kind.record.toJson(kind.record.read({ ...current, ...Object.fromEntries(fields), id: '' }));
  for (const name of kind.amounts ?? []) {
    if (doc[name] != null && numberOrNull(doc[name]) === null) throw new TypeError(`${name} is no amount`);
  }
  return doc;
}
