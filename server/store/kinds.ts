// The synchronised kinds, and what follows on the server when a record of theirs changes. The rules come from the features.
import { nilId } from '#core/model/ids.ts';
import { type Doc, date, dateMust, day, dayMust, type Field, type RecordType } from '#core/model/record.ts';
import { type SyncedKind, syncedKinds } from '#core/model/synced-kinds.ts';
import { amountOrNull } from './amounts.ts';
import type { Change } from './changes.ts';
import type { Database } from './database.ts';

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

/** What features bring, by the name of the kind. */
export type RecordRules = Readonly<Partial<Record<SyncedKind, Rules>>>;
export type Kinds = ReadonlyMap<string, Kind>;

export function kindsWith(brought: readonly RecordRules[]): Kinds {
  const rules: RecordRules = Object.assign({}, ...brought);
  return new Map(Object.entries(syncedKinds).map(([name, kind]) => [name, { ...kind, ...rules[name as SyncedKind] }]));
}

const dates: readonly Field<string | null>[] = [date, dateMust, day, dayMust];
const isDateField = (field: Field<unknown> | undefined) => dates.some(({ read }) => read === field?.read);

/** What is due each day since the year 1, or for the first time in the year 9999, is a slip that no list comes to the end of. */
const isInOurTimes = (day: string) => Math.abs(new Date(day).getFullYear() - 2000) < 200;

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
  for (const name of Object.keys(fields)) {
    const isDate = isDateField(kind.record.fields[name]);
    if (isDate && doc[name] != null && !isInOurTimes(String(doc[name]))) throw new TypeError(`${name} is no day`);
  }
  return doc;
}
