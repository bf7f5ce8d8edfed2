// Conversations with the support team as they are kept: each belongs to whoever began it and to those who answer.
import type { TicketCategory, TicketPriority, TicketStatus } from '#core/model/support/ticket.ts';
import { isMobile, may, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';

export type ThreadType = 'support' | 'feedback';

export interface Thread {
  readonly id: string;
  readonly type: ThreadType;
  readonly ownerId: string;
  readonly category: TicketCategory;
  readonly subject: string;
  readonly status: TicketStatus;
  readonly priority: TicketPriority;
  readonly agentId: string | null;
  /** When the last message came, in epoch milliseconds. */
  readonly lastAt: number;
  readonly createdAt: string;
  readonly firstResponseAt: string | null;
  readonly resolvedAt: string | null;
  readonly closedAt: string | null;
  readonly rating: number | null;
  readonly ratingComment: string | null;
}

export interface Member {
  readonly personId: string;
  readonly role: 'owner' | 'agent';
  /** The time of the last message that they have read, in epoch milliseconds. */
  readonly readUntil: number;
}

const threadOf = (row: unknown) => row as Thread;

export const findThread = ({ sql }: Database, id: string): Thread | undefined =>
  threadOf(sql.get`SELECT * FROM supportThread WHERE id = ${id}`);

/** What somebody began, the newest message first. */
export const threadsOf = ({ sql }: Database, ownerId: string, type: string): readonly Thread[] =>
  sql.all`SELECT * FROM supportThread WHERE ownerId = ${ownerId} AND type = ${type} ORDER BY lastAt DESC`.map(threadOf);

/** Runs inside a transaction. */
export function addThread(
  db: Database,
  thread: Pick<Thread, 'id' | 'type' | 'ownerId' | 'category' | 'subject' | 'priority' | 'createdAt'>,
) {
  const { id, type, ownerId, category, subject, priority, createdAt } = thread;
  db.sql.run`
    INSERT INTO supportThread (id, type, ownerId, category, subject, status, priority, lastAt, createdAt)
    VALUES (${id}, ${type}, ${ownerId}, ${category}, ${subject}, 'open', ${priority}, 0, ${createdAt})`;
  join(db, id, ownerId, 'owner');
}

export function changeThread({ sql }: Database, thread: Thread) {
  const { id, status, priority, agentId, lastAt, firstResponseAt, resolvedAt, closedAt, rating, ratingComment } =
    thread;
  sql.run`
    UPDATE supportThread SET status = ${status}, priority = ${priority}, agentId = ${agentId}, lastAt = ${lastAt},
      firstResponseAt = ${firstResponseAt}, resolvedAt = ${resolvedAt}, closedAt = ${closedAt}, rating = ${rating},
      ratingComment = ${ratingComment}
    WHERE id = ${id}`;
}

/** Whoever belongs to it already stays what they are. */
export function join({ sql }: Database, threadId: string, personId: string, role: Member['role']) {
  sql.run`INSERT INTO supportMember (threadId, personId, role) VALUES (${threadId}, ${personId}, ${role})
    ON CONFLICT DO NOTHING`;
}

export const membersOf = ({ sql }: Database, threadId: string): readonly Member[] =>
  sql.all`SELECT personId, role, readUntil FROM supportMember WHERE threadId = ${threadId}` as unknown as Member[];

export const answersTickets = (person: Person) => may(person, 'support_inbox');

/** Who no longer works for the support team has no place in the conversations that they answered. */
export function memberIn({ sql }: Database, threadId: string, person: Person): Member | undefined {
  const member = sql.get`
    SELECT personId, role, readUntil FROM supportMember WHERE threadId = ${threadId} AND personId = ${person.id}` as
    | Member
    | undefined;
  return member?.role === 'agent' && !answersTickets(person) ? undefined : member;
}

/** False when they had read as far before: a mark never goes back. */
export function markRead({ sql }: Database, threadId: string, personId: string, until: number): boolean {
  const { changes } = sql.run`UPDATE supportMember SET readUntil = ${until}
    WHERE threadId = ${threadId} AND personId = ${personId} AND readUntil < ${until}`;
  return Number(changes) > 0;
}

/** What others wrote since the mark. */
export const countUnread = ({ sql }: Database, threadId: string, personId: string, readUntil: number): number =>
  Number(
    sql.get`SELECT count(*) AS count FROM supportMessage
      WHERE threadId = ${threadId} AND at > ${readUntil} AND senderId <> ${personId}`!.count,
  );

/** What waits in the inbox: for whoever answers a ticket, and for all as long as nobody took it. */
export function unreadForTeam(db: Database, { id, agentId, ownerId }: Thread, person: Person): number {
  const member = memberIn(db, id, person);
  if (!member && agentId) return 0;
  return ownerId === person.id ? 0 : countUnread(db, id, person.id, member?.readUntil ?? 0);
}

/** A person as others see them; until there is a name, the number stands in its place and is nobody else's business. */
export function nameShown({ sql }: Database, id: string | null) {
  const row = id && sql.get`SELECT firstName, lastName FROM person WHERE id = ${id}`;
  if (!row) return null;
  const firstName = String(row.firstName);
  return { id, firstName: isMobile(firstName) ? '' : firstName, lastName: row.lastName };
}
