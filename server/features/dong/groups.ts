// Groups that split bills, as they are kept: each belongs to all its members and to no household.
import { balanceIn } from '#core/model/dong/standing.ts';
import type { DongMemberStatus } from '#core/model/enums.ts';
import { newId } from '#core/model/ids.ts';
import type { Doc } from '#core/model/record.ts';
import { Dong, DongExpense, DongMember } from '#core/model/records/dong.ts';
import { inviteCodeOf } from '#server/api/invite-codes.ts';
import { findPersonByMobile, nameOf, shortened } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord } from '#server/store/records.ts';

interface MemberRow {
  readonly id: string;
  readonly dongId: string;
  readonly mobile: string;
  readonly displayName: string;
  readonly status: DongMemberStatus;
  readonly isOwner: number;
  readonly isActive: number;
}

export function findGroup(db: Database, id: string): Dong | undefined {
  const row = db.sql.get`SELECT * FROM dongGroup WHERE id = ${id}`;
  return row && Dong.read({ ...row, inviteCode: inviteCodeOf(db, 'group', id) });
}

export function saveGroup({ sql }: Database, { id, title, createdById }: Omit<Dong, 'inviteCode'>) {
  sql.run`
    INSERT INTO dongGroup (id, title, createdById) VALUES (${id}, ${shortened(title)}, ${createdById})
    ON CONFLICT DO UPDATE SET title = excluded.title`;
}

/** Runs inside a transaction. */
export function removeGroup(db: Database, id: string) {
  for (const expense of expensesOf(db, id)) removeExpense(db, expense);
  db.sql.run`DELETE FROM dongMember WHERE dongId = ${id}`;
  db.sql.run`DELETE FROM dongGroup WHERE id = ${id}`;
}

function memberOf(db: Database, row: unknown, expenses: readonly DongExpense[]): DongMember {
  const { isOwner, isActive, ...rest } = row as MemberRow;
  const person = findPersonByMobile(db, rest.mobile);
  return DongMember.read({
    ...rest,
    ...balanceIn(expenses, rest.id),
    // Who founded a group before giving a name has one later.
    displayName: rest.displayName || (person ? nameOf(person) : ''),
    isOwner: isOwner === 1,
    isActive: isActive === 1,
    userId: person?.id,
  });
}

/** With what each owes and is owed, in the order in which they came. */
export function membersOf(db: Database, dongId: string): readonly DongMember[] {
  const expenses = expensesOf(db, dongId);
  return db.sql.all`SELECT * FROM dongMember WHERE dongId = ${dongId} ORDER BY rowid`.map((row) =>
    memberOf(db, row, expenses),
  );
}

/** The groups that somebody belongs to or is invited to. */
export const groupIdsOf = ({ sql }: Database, mobile: string): readonly string[] =>
  sql.all`SELECT dongId FROM dongMember WHERE mobile = ${mobile} AND status <> 'rejected' ORDER BY rowid DESC`.map(
    ({ dongId }) => String(dongId),
  );

export const groupOfMember = ({ sql }: Database, memberId: string) =>
  sql.get`SELECT dongId FROM dongMember WHERE id = ${memberId}`?.dongId as string | undefined;

export type MemberFields = Pick<DongMember, 'dongId' | 'displayName' | 'status' | 'isOwner'> & { mobile: string };

/** Whoever declined or was taken out comes back as the same member, with the shares of before. */
export function addMember({ sql }: Database, { dongId, mobile, displayName, status, isOwner }: MemberFields) {
  sql.run`
    INSERT INTO dongMember (id, dongId, mobile, displayName, status, isOwner, isActive)
    VALUES (${newId()}, ${dongId}, ${mobile}, ${shortened(displayName)}, ${status}, ${Number(isOwner)}, 1)
    ON CONFLICT DO UPDATE SET displayName = excluded.displayName, status = excluded.status, isActive = 1`;
}

export function changeMember({ sql }: Database, member: DongMember) {
  const { id, displayName, status, isOwner, isActive } = member;
  sql.run`
    UPDATE dongMember SET displayName = ${shortened(displayName)}, status = ${status}, isOwner = ${Number(isOwner)},
      isActive = ${Number(isActive)}
    WHERE id = ${id}`;
}

export function removeMember({ sql }: Database, { id }: DongMember) {
  sql.run`DELETE FROM dongMember WHERE id = ${id}`;
}

/** An expense with the transactions from which it was made; they are records of whoever entered it. */
export interface KeptExpense extends DongExpense {
  readonly transactionIds: readonly string[];
}

function expenseOf({ doc }: Doc): KeptExpense {
  const kept = JSON.parse(String(doc));
  return { ...DongExpense.read(kept), transactionIds: kept.transactionIds };
}

/** The newest first. */
export const expensesOf = ({ sql }: Database, dongId: string): readonly KeptExpense[] =>
  sql.all`SELECT doc FROM dongExpense WHERE dongId = ${dongId} ORDER BY rowid DESC`.map(expenseOf);

export function findExpense({ sql }: Database, id: string): KeptExpense | undefined {
  const row = sql.get`SELECT doc FROM dongExpense WHERE id = ${id}`;
  return row && expenseOf(row);
}

/** The transactions know the expense that they are part of, so that nobody splits them twice. */
function markTransactions(
  db: Database,
  { createdById, transactionIds }: KeptExpense,
  dongTransactionId: string | null,
) {
  const owner = createdById!;
  const changes = transactionIds.flatMap((id): Change[] => {
    const found = findRecord(db, owner, 'transaction', id);
    if (!found || (found.doc.dongTransactionId ?? null) === dongTransactionId) return [];
    const { dongTransactionId: _, ...doc } = found.doc;
    return [
      { kind: 'transaction', id, doc: { ...doc, ...(dongTransactionId && { dongTransactionId }) }, derived: true },
    ];
  });
  changeRecords(db, owner, changes);
}

/** Runs inside a transaction. */
export function saveExpense(db: Database, expense: KeptExpense) {
  const { id, dongId } = expense;
  db.sql.run`
    INSERT INTO dongExpense (id, dongId, doc) VALUES (${id}, ${dongId}, ${JSON.stringify(expense)})
    ON CONFLICT DO UPDATE SET doc = excluded.doc`;
  markTransactions(db, expense, id);
}

/** Runs inside a transaction. */
export function removeExpense(db: Database, expense: KeptExpense) {
  db.sql.run`DELETE FROM dongExpense WHERE id = ${expense.id}`;
  markTransactions(db, expense, null);
}
