// What the units owe of what a building spends: unpaid, said to be paid, or confirmed.
import { sharesOfTransaction } from '#core/model/buildings/shares.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import {
  type Building,
  type BuildingTransaction,
  type OwnCharge,
  type ShareStatus,
  type UnitPayment,
  UnitShare,
} from '#core/model/records/building.ts';
import { Refusal } from '#server/http/refusal.ts';
import { findPerson, nameOf } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { buildingIdsOf, findBuilding, partsOf, savePart } from './buildings.ts';

/**
 * A share together with where it belongs, which UnitShare itself doesn't carry.
 */
export interface KeptShare extends UnitShare {
  readonly transactionId: string;
  readonly buildingId: string;
}

const shareOf = (row: unknown): KeptShare => {
  // The row is flat while UnitShare keeps the number inside its unit, so the number is taken out
  // and nested. The two ids are set aside and added again after the reading.
  const { unitNumber, transactionId, buildingId, ...share } = row as KeptShare & { unitNumber: number };
  return { ...UnitShare.read({ ...share, unit: { unitNumber } }), transactionId, buildingId };
};

/** What tenants are to pay is the owner's in a unit that has none. */
export const sharesIn = ({ sql }: Database, transactionId: string): readonly KeptShare[] =>
  sql.all`
    SELECT share.*, iif(
      CASE WHEN payerUserId IS NULL THEN unit.doc ->> 'status' <> 'ejare_neshin'
      ELSE payerUserId = (SELECT personId FROM unitPerson WHERE unitId = unit.id AND role = 'owner') END,
      'owner', payerType
    ) AS payerType
    FROM owedShare AS share JOIN buildingPart AS unit ON unit.id = unitId
    WHERE transactionId = ${transactionId} ORDER BY unitNumber`.map(shareOf);

/**
 * Gives payerType as owedShare has it, without the case that sharesIn makes for the owner.
 */
export function findShare({ sql }: Database, id: string): KeptShare | undefined {
  const row = sql.get`SELECT * FROM owedShare WHERE id = ${id}`;
  return row && shareOf(row);
}

/** What somebody owes or paid in all buildings, the newest first. */
export function chargesOfPerson(db: Database, personId: string): readonly OwnCharge[] {
  const charges = buildingIdsOf(db, personId).flatMap((buildingId) => {
    const { name } = findBuilding(db, buildingId)!;
    // Made once for each building, so that every share finds its transaction by id instead of
    // searching the list again. The lookup below counts on each share's transaction being a part
    // of the same building.
    const transactions = new Map(partsOf(db, buildingId, 'transaction').map((one) => [one.id, one]));
    return db.sql.all`SELECT * FROM owedShare WHERE buildingId = ${buildingId} AND payerUserId = ${personId}`.map(
      (row) => {
        const { id, mablagh, status, receiptId, paidAt, transactionId, unit } = shareOf(row);
        const { tarikh, dueDate, category, description } = transactions.get(transactionId)!;
        // A share without a unit gets the number 0.
        const place = { unitNumber: unit?.unitNumber ?? 0, building: { id: buildingId, name } };
        const transaction = { tarikh, category, description };
        return { id, mablagh, status, receiptId, dueDate, paidAt, unit: place, transaction };
      },
    );
  });
  const timeOf = ({ transaction: { tarikh } }: (typeof charges)[number]) => Date.parse(tarikh ?? '');
  return charges.toSorted((a, b) => timeOf(b) - timeOf(a));
}

/** What was paid or is said to be, by the transaction that it was paid for. */
export function paymentsIn(db: Database, buildingId: string): ReadonlyMap<string, readonly UnitPayment[]> {
  // Pending shares are left out, so a transaction for which nobody has paid or said so has no
  // entry at all, not an empty list. Grouping keeps the order of the rows, so the payments of each
  // transaction stay sorted by unit number.
  const rows = db.sql.all`
    SELECT * FROM owedShare WHERE buildingId = ${buildingId} AND status <> 'pending' ORDER BY unitNumber`;
  return new Map(
    [...Map.groupBy(rows.map(shareOf), ({ transactionId }) => transactionId)].map(([id, shares]) => [
      id,
      shares.map((share) => paymentOf(db, share)),
    ]),
  );
}

function paymentOf(db: Database, { id, mablagh, unit, payerUserId, status }: KeptShare): UnitPayment {
  // The name is null in two cases: the share has no payer, or the payer can't be found as a
  // person.
  const payer = payerUserId === null ? undefined : findPerson(db, payerUserId);
  return { id, mablagh, unitNumber: unit?.unitNumber ?? 0, payer: payer ? nameOf(payer) : null, status };
}

/** What was paid of the shares of a building, and what is still open. */
export const paidIn = ({ sql }: Database, buildingId: string) =>
  sql.get`
    SELECT total(iif(status = 'paid', mablagh, 0)) AS collected, total(iif(status = 'paid', 0, mablagh)) AS outstanding
    FROM unitShare JOIN buildingPart ON buildingPart.id = transactionId
    WHERE buildingId = ${buildingId}` as { collected: number; outstanding: number };

/**
 * Whatever isn't confirmed as paid is open, so a payment that somebody only claims still counts.
 */
export const hasOpenShare = ({ sql }: Database, unitId: string): boolean =>
  sql.get`SELECT 1 FROM unitShare WHERE unitId = ${unitId} AND status <> 'paid' LIMIT 1` !== undefined;

/** @param payerId who said that it is paid; null while nobody did */
export function setShare({ sql }: Database, id: string, status: ShareStatus, payerId: string | null, at = new Date()) {
  // The date goes with the status: any status but 'paid' clears it, so a confirmation that is
  // taken back leaves no old date behind.
  const paidAt = status === 'paid' ? at.toISOString() : null;
  sql.run`UPDATE unitShare SET status = ${status}, payerId = ${payerId}, paidAt = ${paidAt} WHERE id = ${id}`;
}

/** What decides who owes how much. */
const chargeOf = ({ mablagh, type, payerType, distributionType, units }: BuildingTransaction) => ({
  mablagh,
  type,
  payerType,
  distributionType,
  units,
});

/** The shares stay as they are unless the charge itself changed. Runs inside a transaction. */
export function charge(
  db: Database,
  building: Building,
  transaction: BuildingTransaction,
  before?: BuildingTransaction,
) {
  const { id, payerType } = transaction;
  // Saved before it is known whether the split may change. When paidAlready is thrown further
  // down, only the surrounding transaction takes this save back.
  savePart(db, building.id, 'transaction', transaction);
  // An edit of the description, say, ends here, and shares with their payments stay untouched. A
  // new transaction has no earlier form and always goes on to be split.
  if (before && equal(chargeOf(before), chargeOf(transaction))) return;
  // One share that is paid or said to be paid is enough to refuse, because the split below starts
  // anew and would throw that payment away.
  if (sharesIn(db, id).some(({ status }) => status !== 'pending')) throw paidAlready;
  // Only pending shares are left at this point. They are replaced as a whole, so the new ones have
  // new ids even where the amount is the same.
  db.sql.run`DELETE FROM unitShare WHERE transactionId = ${id}`;
  // Sorted by number, so the split gets the units in the same order however they are stored.
  const units = partsOf(db, building.id, 'unit').toSorted((a, b) => a.unitNumber - b.unitNumber);
  for (const [unitId, mablagh] of sharesOfTransaction(transaction, units, building.defaultUnitArea)) {
    db.sql.run`
      INSERT INTO unitShare (id, transactionId, unitId, mablagh, payerType)
      VALUES (${newId()}, ${id}, ${unitId}, ${mablagh}, ${payerType})`;
  }
}

export const paidAlready = new Refusal(409, (t) =>
  t(
    'برای این تراکنش پرداختی ثبت شده است، پس مبلغ و تقسیمش عوض نمی‌شود. اگر اشتباه است، حذفش کن و از نو ثبت کن.',
    'A payment was recorded for this transaction, so its amount and split can’t change. If it is wrong, delete it and record it anew.',
    'سُجّلت دفعة لهذه المعاملة، فلا يتغير مبلغها ولا تقسيمها. إن كانت خطأ، فاحذفها وسجّلها من جديد.',
  ),
);

/** In the month in which it happens; a charge is issued once in each. */
const monthOfIssue = (at: Date) => {
  // Year and month are joined as they come. The result serves as a key to be compared for
  // equality, not to be sorted.
  const { year, month } = yearMonthOf(at);
  return `${year}-${month}`;
};

/**
 * The month is worked out as in noteIssue, so whoever asks and then notes should pass the same
 * moment to both; otherwise the two could fall on either side of a month's end.
 */
export const wasIssued = ({ sql }: Database, chargeId: string, at: Date): boolean =>
  sql.get`SELECT 1 FROM issuedCharge WHERE chargeId = ${chargeId} AND month = ${monthOfIssue(at)}` !== undefined;

/**
 * Keeps the transaction that came of the charge next to the month, and the exact moment besides.
 */
export const noteIssue = ({ sql }: Database, chargeId: string, transactionId: string, at: Date) => sql.run`
  INSERT INTO issuedCharge (chargeId, month, transactionId, issuedAt)
  VALUES (${chargeId}, ${monthOfIssue(at)}, ${transactionId}, ${at.toISOString()})`;

/** Whether somebody may still show how they paid it. */
export function mayShowReceipt(db: Database, personId: string, id: string): boolean {
  // An unknown id gives undefined, which is nobody's id, so the answer is false without a case of
  // its own. A share that is said to be paid may still get a receipt; a confirmed one may not.
  const share = findShare(db, id);
  return share?.payerUserId === personId && share.status !== 'paid';
}
