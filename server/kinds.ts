// The kinds of records that a device keeps in step with the server, and what follows when one of them changes.
import { nilId } from '#core/model/ids.ts';
import { numberOrNull } from '#core/model/json.ts';
import type { Doc, RecordType } from '#core/model/record.ts';
import { Currency } from '#core/model/records/currency.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import type { Database } from './database.ts';
import { accountsOf, bookTransaction, withBalance } from './ledger.ts';

export interface Reference {
  readonly kind: string;
  readonly id: string;
}

interface Kind {
  // biome-ignore lint/suspicious/noExplicitAny: records of every kind stand side by side
  readonly record: RecordType<any>;
  /** Provided for everybody; a device only reads it. */
  readonly shared?: true;
  /** Fields that only the server sets. */
  readonly own?: readonly string[];
  /** Amounts without which the record makes no sense. */
  readonly amounts?: readonly string[];
  /** Called before the record is written, or with null before it is deleted. */
  readonly book?: (db: Database, owner: string, id: string, doc: Doc | null) => void;
  /** The records whose derived fields depend on this one. */
  readonly moves?: (doc: Doc) => Reference[];
  /** The record with its derived fields as they are now. */
  readonly derive?: (db: Database, owner: string, id: string, doc: Doc) => Doc;
}

const table: Readonly<Record<string, Kind>> = {
  currency: { record: Currency, shared: true },
  'transaction-category': { record: TransactionCategory, own: ['templateId'] },
  'hesab-banki': {
    record: HesabBanki,
    own: ['mojodi', 'lastTransactionAt', 'updatedAt'],
    amounts: ['mojodiAvaliye'],
    derive: withBalance,
  },
  'sms-sender': { record: SmsSender, own: ['createdAt'] },
  transaction: {
    record: Transaction,
    own: ['dongTransactionId', 'rasidCount'],
    amounts: ['mablagh', 'karmozd'],
    book: bookTransaction,
    moves: (doc) => accountsOf(doc).map((id) => ({ kind: 'hesab-banki', id })),
  },
  'recurring-transaction': { record: RecurringTransaction, amounts: ['mablagh'] },
};
export const kinds: ReadonlyMap<string, Kind> = new Map(Object.entries(table));

/**
 * The document that results when a device sends these fields: absent ones stay as they were, null clears, and what only
 * the server sets is kept. Throws a TypeError on what no such record can hold.
 */
export function mergeFields(kind: Kind, current: Doc, sent: Doc): Doc {
  const fields = Object.entries(sent)
    .filter(([name]) => !kind.own?.includes(name))
    .map(([name, value]) => [name, value === nilId ? null : value]);
  const { id: _, ...doc } = kind.record.toJson(kind.record.read({ ...current, ...Object.fromEntries(fields), id: '' }));
  for (const name of kind.amounts ?? []) {
    if (doc[name] != null && numberOrNull(doc[name]) === null) throw new TypeError(`${name} is no amount`);
  }
  return doc;
}
