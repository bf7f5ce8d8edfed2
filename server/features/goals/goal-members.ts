// People who save together: the owner of a goal invites others, who see that goal alone and put in their share.
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';

/** removed: the owner took the member out. */
export type Membership = 'pending' | 'accepted' | 'rejected' | 'left' | 'removed';

export interface GoalMember {
  readonly id: string;
  /** Whose goal it is. */
  readonly owner: string;
  readonly goalId: string;
  readonly mobile: string;
  readonly name: string;
  readonly status: Membership;
}

/** Who is known by their number alone is called by it: the others had it before. */
export const fullName = ({ firstName, lastName }: Pick<Person, 'firstName' | 'lastName'>) =>
  [firstName, lastName].filter(Boolean).join(' ');

const rowsOf = (rows: readonly unknown[]) => rows as readonly GoalMember[];

export const membersOfGoal = ({ sql }: Database, owner: string, goalId: string) =>
  rowsOf(sql.all`SELECT * FROM goalMember WHERE owner = ${owner} AND goalId = ${goalId} ORDER BY rowid`);

export const membershipsOf = ({ sql }: Database, mobile: string) =>
  rowsOf(sql.all`SELECT * FROM goalMember WHERE mobile = ${mobile} ORDER BY rowid`);

/** Who has a part in any of the person's goals, or was asked to. */
export const savingWith = ({ sql }: Database, owner: string): readonly string[] =>
  sql.all`
    SELECT DISTINCT person.id FROM goalMember JOIN person USING (mobile)
    WHERE owner = ${owner} AND status IN ('accepted', 'pending')`.map(({ id }) => String(id));

export const findMember = ({ sql }: Database, id: string) =>
  sql.get`SELECT * FROM goalMember WHERE id = ${id}` as GoalMember | undefined;

export function setMembership({ sql }: Database, { id }: GoalMember, status: Membership) {
  sql.run`UPDATE goalMember SET status = ${status} WHERE id = ${id}`;
}

/** Whoever said no or left may be asked again. */
export function inviteMember({ sql }: Database, invited: Pick<GoalMember, 'owner' | 'goalId' | 'mobile' | 'name'>) {
  const { owner, goalId, mobile, name } = invited;
  sql.run`
    INSERT INTO goalMember (id, owner, goalId, mobile, name, status)
    VALUES (${newId()}, ${owner}, ${goalId}, ${mobile}, ${name}, 'pending')
    ON CONFLICT DO UPDATE SET name = excluded.name, status = 'pending'`;
}
