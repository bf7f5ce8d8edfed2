// Cheques, purchases, sales, deposits, debts and recurring payments, and the money that was booked with each of them: what
// becomes of one when the other is corrected or goes. The phone does it at once, the server for whatever arrives from two phones.
import { salesWith } from './assets/sales-with.ts';
import { afterCorrection, correctedKinds } from './corrected-money.ts';
import { dayNumber } from './day-number.ts';
import { reopenedGoal } from './goals/reopened.ts';
import { idBehind, idBeside } from './ids.ts';
import { nextOccurrence } from './occurrences.ts';
import type { Doc } from './record.ts';
import { DaraeiForoush, DaraeiKarbari } from './records/daraei.ts';
import { RecurringTransaction } from './records/recurring-transaction.ts';
import { Transaction } from './records/transaction.ts';
import { recordsItself } from './recurring.ts';
import type { SyncedKind } from './synced-kinds.ts';

/** The household's records as they are after the change; none that was deleted is among them. */
export interface KeptRecords {
  find(kind: SyncedKind, id: string): Doc | undefined;
  /** One that was never there is not deleted. */
  isDeleted(kind: SyncedKind, id: string): boolean;
  all(kind: SyncedKind): readonly Doc[];
  /** Those whose transaction it is. Many can be deleted at once, and each asks. */
  withTransaction(kind: SyncedKind, transactionId: string): readonly Doc[];
}

export interface ChangedRecord {
  readonly kind: SyncedKind;
  readonly id: string;
  /** Undefined for one that was not there. */
  readonly before: Doc | undefined;
  /** Undefined for one that is gone. */
  readonly after: Doc | undefined;
}

/** What another record becomes: some of its fields, or null when it goes, too. */
export interface FollowUp {
  readonly kind: SyncedKind;
  readonly id: string;
  readonly part: Doc | null;
}

interface BookedKind {
  /** Whether its money moved, as far as the record says so. */
  readonly isBooked: (id: string, record: Doc) => boolean;
  /** What is left of the record without its money. */
  readonly unbooked: Doc | null;
}

const namesOwn = (id: string, { transactionId }: Doc) => transactionId === idBeside(id, 1);

const bookedKinds: Partial<Record<SyncedKind, BookedKind>> = {
  chek: {
    isBooked: (id, cheque) => cheque.vaziat === 'vosul_shode' && namesOwn(id, cheque),
    unbooked: { vaziat: 'dar_entezar', transactionId: null },
  },
  daraei: { isBooked: () => true, unbooked: null },
  'daraei-foroush': { isBooked: () => true, unbooked: null },
  'hadaf-variz': { isBooked: namesOwn, unbooked: null },
  'talab-pardakht': { isBooked: namesOwn, unbooked: null },
};

const names = Object.keys(bookedKinds) as readonly SyncedKind[];

/** Kinds of which a change may ask for others. */
export const followedKinds: ReadonlySet<string> = new Set([...names, ...correctedKinds, 'transaction', 'hadaf']);

const gone = (kind: SyncedKind, ids: readonly string[]): FollowUp[] => ids.map((id) => ({ kind, id, part: null }));

const partsOf = ({ edghamShode }: Doc) => (Array.isArray(edghamShode) ? edghamShode.map(String) : []);

/** The ids of what was booked with a purchase, and with those that became part of it. */
export const moneyOfPurchase = (purchase: Pick<DaraeiKarbari, 'id' | 'edghamShode'>): readonly string[] =>
  [purchase.id, ...purchase.edghamShode].map((id) => idBeside(id, 1));

/** What has to change with a record. Each of these changes may ask for more. */
export function followUps(records: KeptRecords, change: ChangedRecord): readonly FollowUp[] {
  const booked = afterBooking(records, change);
  return [...(booked.length > 0 ? booked : afterCorrection(records, change)), ...reopenedGoal(records, change)];
}

/** What has to change with a record that was booked, taken back or deleted. */
export function afterBooking(records: KeptRecords, change: ChangedRecord): readonly FollowUp[] {
  const { kind, id, before, after } = change;
  if (kind === 'transaction')
    return before && !after
      ? [...withoutMoney(records, id), ...withoutLink(records, id), ...dueAgain(records, { ...before, id })]
      : [];
  if (kind === 'hadaf') return depositsOf(records, change);
  const booked = bookedKinds[kind];
  if (!booked) return [];
  if (after) {
    const ended = kind === 'hadaf-variz' ? depositOfEnded(records, id, after) : undefined;
    if (ended) return [ended];
    if (isLinkedTooLate(records, change)) return [{ kind, id, part: booked.unbooked }];
    return booked.isBooked(id, after) ? [] : moneyIn(records, [idBeside(id, 1)]);
  }
  if (!before) return [];
  if (kind === 'daraei') return withPurchase(records, DaraeiKarbari.read({ ...before, id }));
  return moneyIn(records, [idBeside(id, 1)]);
}

/** Cheques and the like whose money such a transaction would be, as they stand. */
const recordsOfMoney = (records: KeptRecords, transactionId: string): readonly ChangedRecord[] =>
  names.flatMap((kind) => {
    const id = idBehind(transactionId, 1);
    const record = records.find(kind, id);
    return record ? [{ kind, id, before: record, after: record }] : [];
  });

/** Money arrived whose record says by now that it never moved, or is deleted. */
export function isUnfounded(records: KeptRecords, transactionId: string): boolean {
  const held = recordsOfMoney(records, transactionId);
  if (held.length > 0) return !held.some(({ kind, id, after }) => bookedKinds[kind]!.isBooked(id, after!));
  const id = idBehind(transactionId, 1);
  return names.some((kind) => records.isDeleted(kind, id)) && !heirOf(records, id);
}

/** The id of the money that the change books; it may have been taken back already, on another phone. */
export function bookedWith({ kind, id, before, after }: ChangedRecord): string | undefined {
  const isBooked = (record: Doc | undefined) => record && bookedKinds[kind]?.isBooked(id, record);
  return isBooked(after) && !isBooked(before) ? idBeside(id, 1) : undefined;
}

const moneyIn = (records: KeptRecords, ids: readonly string[]) =>
  gone(
    'transaction',
    ids.filter((id) => records.find('transaction', id)),
  );

/** The transaction is gone: the cheque was not cashed, the thing not bought. */
const withoutMoney = (records: KeptRecords, transactionId: string): readonly FollowUp[] =>
  recordsOfMoney(records, transactionId).flatMap(({ kind, id, after }) => {
    const { isBooked, unbooked } = bookedKinds[kind]!;
    // Of several purchases that became one, nobody knows any more what this money had bought.
    return isBooked(id, after!) && partsOf(after!).length === 0 ? [{ kind, id, part: unbooked }] : [];
  });

/** Of these a person can say that a transaction which was there already, such as one of a bank's message, was their money. */
const linkedKinds = ['chek', 'hadaf-variz', 'talab-pardakht'] as const;

const isLinked = (id: string, record: Doc) => typeof record.transactionId === 'string' && !namesOwn(id, record);

const withoutLink = (records: KeptRecords, transactionId: string): readonly FollowUp[] =>
  linkedKinds.flatMap((kind) =>
    records
      .withTransaction(kind, transactionId)
      .filter((record) => isLinked(String(record.id), record))
      .map((record) => ({ kind, id: String(record.id), part: bookedKinds[kind]!.unbooked })),
  );

/**
 * What was last paid of a recurring payment was not paid after all. Whoever deletes what recorded itself did not want it, and
 * of an earlier time nobody is asked any more.
 */
function dueAgain(records: KeptRecords, deleted: Doc): readonly FollowUp[] {
  const { recurringTransactionId: ruleId, recurringDueAt: due } = Transaction.read(deleted);
  const held = ruleId && due ? records.find('recurring-transaction', ruleId) : undefined;
  if (!held) return [];
  const rule = RecurringTransaction.read({ ...held, id: ruleId });
  const isLast = dayNumber(nextOccurrence(rule, new Date(due!))) === dayNumber(rule.nextRunAt);
  const isThatTime = (other: Doc) =>
    other.recurringTransactionId === ruleId && Transaction.read(other).recurringDueAt === due;
  if (recordsItself(rule) || !isLast || records.all('transaction').some(isThatTime)) return [];
  // A later schedule goes on from here, and not behind what is open again.
  const lastRunAt = dayNumber(due!) > dayNumber(rule.startDate) ? rule.startDate : null;
  return [{ kind: 'recurring-transaction', id: rule.id, part: { nextRunAt: due, lastRunAt } }];
}

/** Another phone had deleted the transaction before this one could say what it was for. */
const isLinkedTooLate = (records: KeptRecords, { id, before, after }: ChangedRecord) =>
  isLinked(id, after!) &&
  after!.transactionId !== before?.transactionId &&
  records.isDeleted('transaction', String(after!.transactionId));

/** The purchase of which this one became a part. */
const heirOf = (records: KeptRecords, id: string) =>
  records.all('daraei').find((purchase) => partsOf(purchase).includes(id));

function withPurchase(records: KeptRecords, purchase: DaraeiKarbari): readonly FollowUp[] {
  const { id, daraeiTypeId } = purchase;
  const others = records.all('daraei');
  const heir = heirOf(records, id);
  if (heir) return alertsOf(records, id, heir);
  const isOfType = (deal: Doc) => deal.daraeiTypeId === daraeiTypeId;
  const purchases = others.filter(isOfType).map((deal) => DaraeiKarbari.read(deal));
  const sales = records.all('daraei-foroush').filter(isOfType);
  const sold = salesWith(
    purchase,
    [purchase, ...purchases],
    sales.map((deal) => DaraeiForoush.read(deal)),
  );
  return [
    ...moneyIn(records, moneyOfPurchase(purchase)),
    ...gone('daraei-foroush', sold),
    ...alertsOf(records, id, purchases[0]),
  ];
}

/** An alert names one purchase and means all that is held of its type: it goes with the last one. */
const alertsOf = (records: KeptRecords, purchaseId: string, next: { readonly id?: unknown } | undefined) =>
  records
    .all('hoshdar')
    .filter(({ manba, marjaId }) => manba === 'daraei_arzesh' && marjaId === purchaseId)
    .map((alert): FollowUp => ({ kind: 'hoshdar', id: String(alert.id), part: next ? { marjaId: next.id } : null }));

const isGivenUp = ({ vaziat }: Doc) => vaziat === 'laghv';

/** What another phone put in before it heard that the goal has ended. */
function depositOfEnded(records: KeptRecords, id: string, deposit: Doc): FollowUp | undefined {
  const goalId = String(deposit.hadafId);
  const goal = records.find('hadaf', goalId);
  if (goal && isGivenUp(goal) && namesOwn(id, deposit))
    return { kind: 'hadaf-variz', id, part: { transactionId: null } };
  if (!deposit.contributorId && records.isDeleted('hadaf', goalId)) return { kind: 'hadaf-variz', id, part: null };
  return undefined;
}

/**
 * What was put into a goal is back on the accounts once it is given up or deleted. What a friend gave to a shared one is
 * theirs, and stays written down.
 */
function depositsOf(records: KeptRecords, { id, before, after }: ChangedRecord): readonly FollowUp[] {
  if (after ? !isGivenUp(after) : !before) return [];
  const own = records.all('hadaf-variz').filter(({ hadafId, contributorId }) => hadafId === id && !contributorId);
  if (!after)
    return gone(
      'hadaf-variz',
      own.map((deposit) => String(deposit.id)),
    );
  return own
    .filter((deposit) => namesOwn(String(deposit.id), deposit))
    .map((deposit) => ({ kind: 'hadaf-variz', id: String(deposit.id), part: { transactionId: null } }));
}
