// A conversation with the support team as people are shown it.
import type { Doc } from '#core/model/record.ts';
import { notFound } from '#server/http/refusal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { messagesOf } from './messages.ts';
import { countUnread, findThread, memberIn, nameShown, type Thread } from './threads.ts';

/** For whoever takes part; nobody else learns from the refusal whether there is such a conversation. */
export function enterThread(db: Database, person: Person, id: string) {
  const thread = findThread(db, id);
  const own = thread && memberIn(db, id, person);
  if (!own) throw notFound;
  return { thread, own };
}

export function ticketOf(db: Database, thread: Thread): Doc {
  const { status, category, subject, priority, agentId, rating, ratingComment } = thread;
  const { firstResponseAt, resolvedAt, closedAt } = thread;
  return {
    status,
    category,
    subject,
    priority,
    assignedAgentId: agentId,
    assignedAgent: nameShown(db, agentId),
    firstResponseAt,
    resolvedAt,
    closedAt,
    rating,
    ratingComment,
  };
}

/** As a list shows it. */
export function threadShown(db: Database, thread: Thread, person: Person): Doc {
  const { id, type, subject, lastAt, ownerId } = thread;
  const member = memberIn(db, id, person);
  const [last] = messagesOf(db, id, Number.MAX_SAFE_INTEGER, 1);
  return {
    id,
    type,
    title: subject,
    // Until somebody takes a ticket, the whole team sees what waits. Whoever shows it shortens it in their own way.
    lastMessagePreview: member || !thread.agentId ? (last?.content?.slice(0, 1000) ?? '') : '',
    lastMessageAt: new Date(lastAt).toISOString(),
    unreadCount: member ? countUnread(db, id, person.id, member.readUntil) : 0,
    myRole: member?.role ?? null,
    isMember: member !== undefined,
    ticket: ticketOf(db, thread),
    createdById: ownerId,
  };
}
