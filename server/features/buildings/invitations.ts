// Invitations to own or rent a unit. Each has a code, which ends after a month or with the next invitation to the same place.
import { dayMs } from '#core/model/day-number.ts';
import { newId } from '#core/model/ids.ts';
import type { UnitRole } from '#core/model/records/building.ts';
import { inviteCodeOf } from '#server/api/invite-codes.ts';
import type { Database } from '#server/store/database.ts';

export interface Invitation {
  readonly id: string;
  readonly unitId: string;
  readonly role: UnitRole;
  readonly mobile: string;
  readonly createdAt: string;
  /**
   * A new row is inserted without it, so it starts at the column's default; setClaimed makes it 1.
   */
  readonly isClaimed: number;
}

const lifetime = 30 * dayMs;

/** Gives its code. */
export function inviteToUnit(db: Database, { unitId, role, mobile }: Pick<Invitation, 'unitId' | 'role' | 'mobile'>) {
  const id = newId();
  // There is one invitation for each unit and role, so the earlier one goes, claimed or not, and
  // its id finds nothing from then on. One for another role in the same unit stays.
  db.sql.run`DELETE FROM unitInvitation WHERE unitId = ${unitId} AND role = ${role}`;
  db.sql.run`
    INSERT INTO unitInvitation (id, unitId, role, mobile, createdAt)
    VALUES (${id}, ${unitId}, ${role}, ${mobile}, ${new Date().toISOString()})`;
  return inviteCodeOf(db, 'unit', id);
}

export const findInvitation = ({ sql }: Database, id: string) =>
  sql.get`SELECT * FROM unitInvitation WHERE id = ${id}` as Invitation | undefined;

export const setClaimed = ({ sql }: Database, { id }: Invitation) =>
  sql.run`UPDATE unitInvitation SET isClaimed = 1 WHERE id = ${id}`;

/**
 * The claim is looked at before the age, so a claimed invitation never turns into an expired one.
 * Exactly 30 days is still pending, since only more than the lifetime counts.
 */
export function stateOf({ isClaimed, createdAt }: Invitation) {
  if (isClaimed) return 'claimed';
  return Date.now() - Date.parse(createdAt) > lifetime ? 'expired' : 'pending';
}
