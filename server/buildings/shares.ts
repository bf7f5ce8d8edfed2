// What the units owe of what a building spends: unpaid, said to be paid, or confirmed.
import { sharesOfTransaction } from '#core/model/buildings/shares.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import { type Building, type BuildingTransaction, type ShareStatus, UnitShare } from '#core/model/records/building.ts';
import { Refusal } from '../http/refusal.ts';
import type { Database } from '../store/database.ts';
import { partsOf, savePart } from './buildings.ts';

/**
 * A share as the model knows it, with the transaction and the building that it belongs to.
 */
export interface KeptShare extends UnitShare {
  readonly transactionId: string;
  readonly buildingId: string;
}

/**
 * The row has the unit's number as a plain column, while UnitShare reads it from a nested unit.
 * The two ids are kept apart from what is read and put back afterwards.
 */
const shareOf = (row: unknown): KeptShare => {
  const { unitNumber, transactionId, buildingId, ...share } = row as KeptShare & { unitNumber: number };
  return { ...UnitShare.read({ ...share, unit: { unitNumber } }), transactionId, buildingId };
};

/**
 * Shares are read from owedShare, which also tells the unit's number, the building and who owes;
 * writes go to unitShare.
 */
export const sharesIn = ({ sql }: Database, transactionId: string): readonly KeptShare[] =>
  sql.all`SELECT * FROM owedShare WHERE transactionId = ${transactionId} ORDER BY unitNumber`.map(shareOf);

export function findShare({ sql }: Database, id: string): KeptShare | undefined {
  const row = sql.get`SELECT * FROM owedShare WHERE id = ${id}`;
  return row && shareOf(row);
}

/** What somebody owes or paid in a building. */
export const sharesOfPerson = ({ sql }: Database, buildingId: string, personId: string): readonly KeptShare[] =>
  sql.all`SELECT * FROM owedShare WHERE buildingId = ${buildingId} AND payerUserId = ${personId}`.map(shareOf);

/**
 * A share that is said to be paid but not confirmed still counts as open.
 */
export const hasOpenShare = ({ sql }: Database, unitId: string): boolean =>
  sql.get`SELECT 1 FROM unitShare WHERE unitId = ${unitId} AND status <> 'paid' LIMIT 1` !== undefined;

/** @param payerId who said that it is paid; null while nobody did */
export function setShare({ sql }: Database, id: string, status: ShareStatus, payerId: string | null) {
  // Any status but "paid" clears the time, so a confirmation that is taken back leaves none
  // behind.
  const paidAt = status === 'paid' ? new Date().toISOString() : null;
  sql.run`UPDATE unitShare SET status = ${status}, payerId = ${payerId}, paidAt = ${paidAt} WHERE id = ${id}`;
}

/** What decides who owes how much. */
const chargeOf = ({ mablagh, type, payerType, distributionType, units }: BuildingTransaction) => ({
  ...{ mablagh, type, payerType, distributionType, units },
});

/** The shares stay as they are unless the charge itself changed. Runs inside a transaction. */
export function charge(
  db: Database,
  building: Building,
  transaction: BuildingTransaction,
  before?: BuildingTransaction,
) {
  const { id, payerType } = transaction;
  // Saved before the refusal below can be thrown, so the caller's transaction has to roll this
  // back with it.
  savePart(db, building.id, 'transaction', transaction);
  // A new description, for example, leaves the shares and their statuses alone. Without "before"
  // the shares are always worked out.
  if (before && equal(chargeOf(before), chargeOf(transaction))) return;
  // One share that is no longer pending is enough to refuse, since the delete below would lose
  // what was said or confirmed about it.
  if (sharesIn(db, id).some(({ status }) => status !== 'pending')) throw paidAlready;
  // All shares are made anew with new ids; an id from before the change finds nothing any more.
  db.sql.run`DELETE FROM unitShare WHERE transactionId = ${id}`;
  const units = partsOf(db, building.id, 'unit').toSorted((a, b) => a.unitNumber - b.unitNumber);
  for (const [unitId, mablagh] of sharesOfTransaction(transaction, units, building.defaultUnitArea)) {
    db.sql.run`
      INSERT INTO unitShare (id, transactionId, unitId, mablagh, payerType)
      VALUES (${newId()}, ${id}, ${unitId}, ${mablagh}, ${payerType})`;
  }
}

export const paidAlready = new Refusal(409, (t) =>
  t(
    'برای این تراکنش پرداختی ثبت شده است؛ مبلغ و تقسیم آن دیگر تغییر نمی‌کند.',
    'A payment was recorded for this transaction; its amount and split can’t be changed any more.',
    'سُجّلت دفعة لهذه المعاملة؛ لم يعد بالإمكان تغيير مبلغها وتقسيمها.',
  ),
);

/** Whether somebody may still show how they paid it. */
export function mayShowReceipt(db: Database, personId: string, id: string): boolean {
  // An unknown id gives undefined, which equals no person's id, so the answer is false.
  const share = findShare(db, id);
  return share?.payerUserId === personId && share.status !== 'paid';
}
