// The sync protocol: takes in what a device did while it was on its own, and tells it what changed elsewhere.
import { equal } from '#core/model/equal.ts';
import { docOf, numberOrNull, textOf } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { isUnseen, unseenVersion } from '#core/model/synced-kinds.ts';
import { type Change, changeRecords } from './changes.ts';
import type { Database } from './database.ts';
import { type Kind, mergeFields, type Reference } from './kinds.ts';
import { afterCorrections, missingMoney, recordsBefore, unfoundedMoney, withoutMoney } from './own-money.ts';
import { changesAfter, entityOf, everybody, findRecord, findStored } from './records.ts';

interface Op {
  readonly opId: string;
  readonly entity: string;
  readonly entityId: string;
  readonly kind: string;
  readonly payload: Doc;
  /** The version that the person saw when they made the change. */
  readonly baseVersion: string | null;
}

interface OpResult {
  readonly opId: string;
  readonly status: 'applied' | 'duplicate' | 'conflict' | 'rejected';
  /** The version that the operation made. The record may have moved on since. */
  readonly version?: string | undefined;
  readonly serverEntity?: Doc | undefined;
  readonly sideEffects?: Readonly<Record<string, Doc[]>> | undefined;
  /** The record as it is here, when it changed since the device last saw it. */
  readonly current?: Doc | undefined;
  /** Why it was refused, or why there is a conflict when nobody changed the record: others still lean on it. */
  readonly reason?: 'needed' | keyof typeof reasons | undefined;
  readonly error?: string;
}

/** Whose records these are. */
export interface Member {
  readonly id: string;
  may(permission: string): boolean;
}

/** Each operation is kept or refused by itself; an accepted one is never carried out twice. */
export function push(db: Database, member: Member, sent: readonly unknown[], t: Texts): OpResult[] {
  const ops = sent.map(readOp);
  const earlier = recordsBefore(db, member.id, ops);
  const results = ops.map((op) => db.transaction(() => repeatedOp(db, member, op) ?? carryOut(db, member, op, t)));
  settleMoney(db, member.id, ops, earlier);
  return results;
}

/** Money may come before or after the record that names it, so it is judged when both are here. */
function settleMoney(db: Database, owner: string, ops: readonly Op[], earlier: ReturnType<typeof recordsBefore>) {
  const money = new Map(ops.filter(({ entity }) => entity === 'transaction').map((op) => [op.entityId, op]));
  const idsOf = (kind: string) =>
    [...money.values()].filter((op) => op.kind === kind && !op.payload.returns).map(({ entityId }) => entityId);
  const asSent = (change: Change): Change[] => {
    const op = money.get(change.id);
    if (op?.kind === 'delete') return [];
    const doc = op && change.doc && readFields(db.kinds.get(change.kind)!, change.doc, op.payload);
    return [doc ? { ...change, doc } : change];
  };
  for (const settle of [
    () => missingMoney(db, owner, earlier).flatMap(asSent),
    () => withoutMoney(db, owner, idsOf('delete')),
    () => unfoundedMoney(db, owner, idsOf('create')),
    () => afterCorrections(db, owner, earlier),
  ]) {
    const changes = settle();
    if (changes.length > 0) db.transaction(() => changeRecords(db, owner, changes));
  }
}

function readOp(sent: unknown): Op {
  const { opId, entity, entityId, kind, payload, baseVersion } = docOf(sent);
  return {
    opId: textOf(opId),
    entity: textOf(entity),
    entityId: textOf(entityId),
    kind: textOf(kind),
    payload: docOf(payload),
    baseVersion: typeof baseVersion === 'string' ? baseVersion : null,
  };
}

/** The answer to an operation that arrived before: the records as they are now. */
function repeatedOp(db: Database, { id: owner }: Member, op: Op): OpResult | undefined {
  const accepted = db.sql.get`SELECT touched, version FROM acceptedOp WHERE owner = ${owner} AND id = ${op.opId}`;
  if (!accepted) return;
  const version = (accepted.version as string | null) ?? undefined;
  return { ...acceptance(db, owner, op, JSON.parse(accepted.touched as string)), status: 'duplicate', version };
}

function carryOut(db: Database, member: Member, op: Op, t: Texts): OpResult {
  const owner = member.id;
  const { opId } = op;
  const verdict = judge(db, member, op);
  if ('refused' in verdict)
    return { opId, status: 'rejected', reason: verdict.refused, error: t(...reasons[verdict.refused]) };
  if ('conflict' in verdict) return { opId, status: 'conflict', current: verdict.conflict, reason: verdict.reason };
  const replacementId = textOf(op.payload.replacementId);
  const changes =
    'doc' in verdict ? [{ kind: op.entity, id: op.entityId, doc: verdict.doc, replacementId, isOneOfMany: true }] : [];
  const touched = changeRecords(db, owner, changes);
  const answer = acceptance(db, owner, op, touched);
  const version = 'known' in verdict ? unseenVersion : textOf(answer.serverEntity?.updatedAt);
  db.sql.run`
    INSERT INTO acceptedOp (owner, id, touched, version)
    VALUES (${owner}, ${opId}, ${JSON.stringify(touched)}, ${version})`;
  return { ...answer, version };
}

const reasons = {
  closed: [
    'این مورد را نمی‌شود از برنامه تغییر داد.',
    'This item can’t be changed from the app.',
    'لا يمكن تغيير هذا العنصر من التطبيق.',
  ],
  forbidden: [
    'اجازه‌ی این تغییر را نداری.',
    'You don’t have permission for this change.',
    'ليست لديك صلاحية لهذا التغيير.',
  ],
  unreadable: [
    'بخشی از اطلاعات این مورد درست نیست. آن را ویرایش کن و دوباره بفرست.',
    'Some of this item’s details aren’t valid. Edit it and send it again.',
    'بعض بيانات هذا العنصر غير صحيحة. عدّلها وأرسلها مرة أخرى.',
  ],
} satisfies Record<string, Parameters<Texts>>;

type Verdict =
  | { readonly doc: Doc | null }
  | { readonly unchanged: true }
  /** The record was here already, and stays as it is. */
  | { readonly known: true }
  | { readonly refused: keyof typeof reasons }
  /** The record as it is here; nothing when it is gone. */
  | { readonly conflict: Doc | undefined; readonly reason?: 'needed' };

function judge(db: Database, member: Member, op: Op): Verdict {
  const kind = db.kinds.get(op.entity);
  const isKnown = op.opId && op.entityId && ['create', 'update', 'delete'].includes(op.kind);
  if (!kind || kind.readOnly || !isKnown) return { refused: 'closed' };
  if (!member.may(`${op.entity.replaceAll('-', '_')}_${op.kind}`)) return { refused: 'forbidden' };

  const stored = findStored(db, member.id, op.entity, op.entityId);
  const current = stored?.deletedAt ? undefined : stored;
  const isLate = current && op.baseVersion && Date.parse(op.baseVersion) < Date.parse(current.editedAt);
  if (op.kind === 'delete') {
    // What was recorded by itself and deleted at once must not come back from another device.
    if (!current) return stored || !isUnseen(op.baseVersion) ? { unchanged: true } : { doc: null };
    if (kind.isNeeded?.(db, member.id, op.entityId)) return { conflict: entityOf(current), reason: 'needed' };
    const isAsMadeHere = isUnseen(op.baseVersion) && current.madeAt === current.editedAt;
    return isLate && !isAsMadeHere ? { conflict: entityOf(current) } : { doc: null };
  }
  if (op.kind === 'create') {
    if (op.baseVersion === unseenVersion ? stored : current && isUnseen(op.baseVersion)) return { known: true };
    // What the server had set on an earlier record of this id stays.
    const own = Object.fromEntries(
      Object.entries(stored?.doc ?? {}).filter(([name]) => kind.record.fields[name]?.byServer),
    );
    const doc = readFields(kind, own, op.payload);
    return doc ? { doc } : { refused: 'unreadable' };
  }
  if (!current) return { conflict: undefined };
  const doc = readFields(kind, current.doc, op.payload);
  if (!doc) return { refused: 'unreadable' };
  // What is here already needs no look at versions: another device may have made the same change.
  if (equal(doc, mergeFields(kind, current.doc, {}))) return { unchanged: true };
  return isLate ? { conflict: entityOf(current) } : { doc };
}

function readFields(kind: Kind, current: Doc, sent: Doc): Doc | undefined {
  try {
    return mergeFields(kind, current, sent);
  } catch (error) {
    if (!(error instanceof TypeError)) throw error;
  }
}

function acceptance(db: Database, owner: string, op: Op, touched: readonly Reference[]): OpResult {
  const present = ({ kind, id }: Reference) => {
    const found = findRecord(db, owner, kind, id);
    return found && entityOf(found);
  };
  const sideEffects: Record<string, Doc[]> = {};
  for (const reference of touched) {
    const entity = present(reference);
    if (entity) sideEffects[reference.kind] = [...(sideEffects[reference.kind] ?? []), entity];
  }
  const serverEntity = present({ kind: op.entity, id: op.entityId });
  const status = 'applied';
  return { opId: op.opId, status, serverEntity, sideEffects: touched.length > 0 ? sideEffects : undefined };
}

const pageLimit = 500;

export function pull(db: Database, member: Member, entity: string, sinceSeq: unknown, limit: unknown) {
  const since = numberOrNull(sinceSeq) ?? 0;
  const size = Math.min(Math.max(Math.trunc(numberOrNull(limit) ?? pageLimit), 1), pageLimit);
  const owner = db.kinds.get(entity)?.readOnly ? everybody : member.id;
  const found = changesAfter(db, owner, entity, since, size + 1);
  const page = found.slice(0, size);
  return {
    changes: page.map((record) => ({
      id: record.id,
      seq: record.seq,
      updatedAt: record.updatedAt,
      data: entityOf(record),
      deletedAt: record.deletedAt ?? undefined,
    })),
    nextCursor: { seq: page.at(-1)?.seq ?? since },
    hasMore: found.length > size,
  };
}

/** One page of every kind that has something new. */
export function pullAll(db: Database, member: Member, cursors: unknown, limit: unknown) {
  const entities: Record<string, ReturnType<typeof pull>> = {};
  const skipped: string[] = [];
  for (const [entity, since] of Object.entries(isDoc(cursors) ? cursors : {})) {
    if (!db.kinds.has(entity)) continue;
    const page = pull(db, member, entity, since, limit);
    if (page.changes.length > 0) entities[entity] = page;
    else skipped.push(entity);
  }
  return { serverTime: new Date().toISOString(), entities, skipped, errors: [] };
}

/** The device has the results of these operations, so it will not send them again. */
export const acknowledge = (db: Database, { id: owner }: Member, opIds: readonly unknown[]) =>
  db.transaction(() => {
    for (const opId of opIds) db.sql.run`DELETE FROM acceptedOp WHERE owner = ${owner} AND id = ${textOf(opId)}`;
  });
