// Buildings with their units, categories, transactions and recurring charges, as they are kept.
import { newId } from '#core/model/ids.ts';
import { docOf, textOrNull } from '#core/model/json.ts';
import {
  Building,
  type BuildingPart,
  type BuildingPartKind,
  buildingParts,
  type UnitRole,
} from '#core/model/records/building.ts';
import { findPerson, nameOf } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';

/**
 * Undefined if there is none. The id and the manager come from their columns and, spread last, win
 * over whatever the kept JSON says.
 */
export function findBuilding({ sql }: Database, id: string): Building | undefined {
  const row = sql.get`SELECT managerId, doc FROM building WHERE id = ${id}`;
  return row && Building.read({ ...JSON.parse(String(row.doc)), id, managerUserId: row.managerId });
}

/**
 * Writes a new building or replaces one with the same id. The manager also has a column of its
 * own, by which buildingIdsOf finds the buildings somebody manages.
 */
export function saveBuilding({ sql }: Database, building: Building) {
  const { id, managerUserId } = building;
  sql.run`
    INSERT INTO building (id, managerId, doc) VALUES (${id}, ${managerUserId}, ${JSON.stringify(Building.toJson(building))})
    ON CONFLICT DO UPDATE SET managerId = excluded.managerId, doc = excluded.doc`;
}

/** Those that somebody manages, and in which they own or rent a unit; the newest first. */
export const buildingIdsOf = ({ sql }: Database, personId: string): readonly string[] =>
  sql.all`
    SELECT id FROM building
    WHERE managerId = ${personId} OR id IN (
      SELECT buildingId FROM buildingPart JOIN unitPerson ON unitId = id WHERE personId = ${personId}
    )
    ORDER BY rowid DESC`.map(({ id }) => String(id));

/** Runs inside a transaction. */
export function removeBuilding(db: Database, id: string) {
  // Transactions go first and one by one, because their shares, receipts and notes of issue are
  // found by the transaction's id, which is read from the parts.
  for (const { id: transactionId } of partsOf(db, id, 'transaction')) removeTransaction(db, transactionId);
  const { sql } = db;
  // These two find their units through buildingPart, so they must run before the parts are
  // deleted. No kind is asked for, so former units are covered too.
  sql.run`DELETE FROM unitPerson WHERE unitId IN (SELECT id FROM buildingPart WHERE buildingId = ${id})`;
  sql.run`DELETE FROM unitInvitation WHERE unitId IN (SELECT id FROM buildingPart WHERE buildingId = ${id})`;
  sql.run`DELETE FROM buildingPart WHERE buildingId = ${id}`;
  sql.run`DELETE FROM building WHERE id = ${id}`;
}

/** With what others know about it: who lives there, what its category is called, when it was last issued. */
function readPart<Kind extends BuildingPartKind>(
  db: Database,
  kind: Kind,
  id: string,
  text: unknown,
): BuildingPart<Kind> {
  const doc = JSON.parse(String(text));
  const more =
    kind === 'unit'
      ? peopleOfUnit(db, id)
      : { category: categoryNamed(db, doc.categoryId), lastIssuedAt: lastIssueOf(db, id) };
  // What was looked up is spread over the kept document, so people, category and last issue are as
  // they are now and not as they were when the part was saved.
  return buildingParts[kind].read({ ...doc, ...more, id }) as BuildingPart<Kind>;
}

/**
 * One person at most for each role in a unit, and null where the place is vacant.
 */
const personIn = ({ sql }: Database, unitId: string, role: UnitRole) =>
  (sql.get`SELECT personId FROM unitPerson WHERE unitId = ${unitId} AND role = ${role}`?.personId ?? null) as
    | string
    | null;

function peopleOfUnit(db: Database, unitId: string) {
  const [ownerUserId, residentUserId] = [personIn(db, unitId, 'owner'), personIn(db, unitId, 'resident')];
  return { ownerUserId, ownerUser: named(db, ownerUserId), residentUserId, residentUser: named(db, residentUserId) };
}

function named(db: Database, personId: string | null) {
  const person = personId && findPerson(db, personId);
  return person ? { fullName: nameOf(person) } : null;
}

function categoryNamed({ sql }: Database, id: unknown) {
  // The id comes out of parsed JSON and may be missing or no text; then there is no category, and
  // nothing is asked of the database.
  const row = typeof id === 'string' && sql.get`SELECT doc ->> 'name' AS name FROM buildingPart WHERE id = ${id}`;
  return row ? { name: row.name } : null;
}

/**
 * An aggregate gives one row even when nothing matches, hence the `!`; for a charge that was not
 * issued yet its value is null.
 */
const lastIssueOf = ({ sql }: Database, chargeId: string) =>
  sql.get`SELECT max(issuedAt) AS last FROM issuedCharge WHERE chargeId = ${chargeId}`!.last;

/** In the order in which they came. */
export const partsOf = <Kind extends BuildingPartKind>(
  db: Database,
  buildingId: string,
  kind: Kind,
): readonly BuildingPart<Kind>[] =>
  db.sql.all`SELECT id, doc FROM buildingPart WHERE buildingId = ${buildingId} AND kind = ${kind} ORDER BY rowid`.map(
    ({ id, doc }) => readPart(db, kind, String(id), doc),
  );

/**
 * The kind has to match: the id of a transaction finds no unit, and a removed unit is found no
 * longer. The building's id comes along so that callers can check who may enter.
 */
export function findPart<Kind extends BuildingPartKind>(db: Database, kind: Kind, id: string) {
  const row = db.sql.get`SELECT buildingId, doc FROM buildingPart WHERE id = ${id} AND kind = ${kind}`;
  return row && { buildingId: String(row.buildingId), part: readPart(db, kind, id, row.doc) };
}

export function savePart<Kind extends BuildingPartKind>(
  { sql }: Database,
  buildingId: string,
  kind: Kind,
  part: BuildingPart<Kind>,
) {
  // Each type writes the parts of its own kind.
  const type = buildingParts[kind] as { body(part: BuildingPart<Kind>): object };
  // On a known id just the document changes. Building and kind stay as first written, so saving
  // cannot carry a part over into another building.
  sql.run`
    INSERT INTO buildingPart (id, buildingId, kind, doc) VALUES (${part.id}, ${buildingId}, ${kind}, ${JSON.stringify(type.body(part))})
    ON CONFLICT DO UPDATE SET doc = excluded.doc`;
}

/** The id that a phone gave to something new, so that it is not made twice; another one where that is taken. */
export function idForNew({ sql }: Database, sent: unknown): string {
  const id = textOrNull(docOf(sent).id);
  // Parts of all kinds share one table of ids: a transaction sent as 'flat' gets a new id if a
  // unit has that one. A caller must therefore look for the part itself first, or a repeated
  // sending would be kept a second time under a new id.
  return id && !sql.get`SELECT 1 FROM buildingPart WHERE id = ${id}` ? id : newId();
}

export const removePart = ({ sql }: Database, id: string) => sql.run`DELETE FROM buildingPart WHERE id = ${id}`;

/** What was paid for it stays true, and still names it. */
export function removeUnit({ sql }: Database, id: string) {
  // The row stays under another kind, so lists and lookups of units pass it over while shares can
  // still refer to it by id.
  sql.run`UPDATE buildingPart SET kind = 'formerUnit' WHERE id = ${id}`;
  sql.run`DELETE FROM unitPerson WHERE unitId = ${id}`;
  sql.run`DELETE FROM unitInvitation WHERE unitId = ${id}`;
}

/** Its shares and their receipts go with it. */
export function removeTransaction(db: Database, id: string) {
  const { sql } = db;
  // The receipts are found through the shares, so they have to go before them.
  sql.run`
    DELETE FROM attachment WHERE objectType = 'building_transaction_unit'
      AND objectId IN (SELECT id FROM unitShare WHERE transactionId = ${id})`;
  sql.run`DELETE FROM unitShare WHERE transactionId = ${id}`;
  // With this note gone, a recurring charge can be issued again for the month.
  sql.run`DELETE FROM issuedCharge WHERE transactionId = ${id}`;
  removePart(db, id);
}

/**
 * Replaces whoever held the role in the unit, or empties the place if personId is null. Marking an
 * invitation as claimed is left to the caller.
 */
export function settlePerson({ sql }: Database, unitId: string, role: UnitRole, personId: string | null) {
  if (personId === null) sql.run`DELETE FROM unitPerson WHERE unitId = ${unitId} AND role = ${role}`;
  else {
    sql.run`
      INSERT INTO unitPerson (unitId, role, personId) VALUES (${unitId}, ${role}, ${personId})
      ON CONFLICT DO UPDATE SET personId = excluded.personId`;
  }
}

/** Out of all units of the building. */
export const moveOut = ({ sql }: Database, buildingId: string, personId: string) => sql.run`
  DELETE FROM unitPerson
  WHERE personId = ${personId} AND unitId IN (SELECT id FROM buildingPart WHERE buildingId = ${buildingId})`;
