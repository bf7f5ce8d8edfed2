// How people hear of what happens in their conversations with the support team.
import { type Texts, textsIn } from '#core/model/language.ts';
import { previewOf, snippetOf } from '#core/model/support/message-text.ts';
import { statusNames } from '#core/model/support/ticket.ts';
import { type News, notify } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import { languageOfPerson } from '#server/people/language.ts';
import { findPerson, nameOf } from '#server/people/people.ts';
import { rightsOf } from '#server/people/roles.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { findRecord } from '#server/store/records.ts';
import type { MessageRow } from './messages.ts';
import { answersTickets, membersOf, nameShown, type Thread } from './threads.ts';

/** Everybody who may answer tickets. */
function supportTeam(db: Database): readonly string[] {
  // Rights hang on the role, so they are judged once for each distinct role and the people are
  // then gathered role by role. With forty people in three roles, rightsOf runs three times.
  const roles = db.sql.all`SELECT DISTINCT role FROM person`
    .map(({ role }) => String(role))
    .filter((role) => {
      const { type, codes } = rightsOf(db, role);
      // A role of type root belongs to the team even when its codes do not list support_inbox.
      return type === 'root' || codes.has('support_inbox');
    });
  return roles.flatMap((role) => db.sql.all`SELECT id FROM person WHERE role = ${role}`.map(({ id }) => String(id)));
}

/** Lists and counts that are open somewhere are read again. */
export function renewLists({ db, realtime }: Pick<Server, 'db' | 'realtime'>, { ownerId }: Thread) {
  // Somebody with three open lines stands once in this set, so they are looked up and told once.
  const open = new Set(realtime.lines.map(({ personId }) => personId));
  for (const id of open) {
    const person = findPerson(db, id);
    // The owner is told whatever their rights are; others need the right to the inbox. A line
    // whose person is no longer found is passed over.
    if (person && (id === ownerId || answersTickets(person)))
      realtime.tell(id, 'notification.table', { tableName: 'support' });
  }
}

export function publishStatus({ db, realtime }: Server, { id, status, priority, agentId }: Thread) {
  // A ticket that nobody took carries null as its agent, because nameShown answers null for a null
  // id.
  const told = { conversationId: id, status, priority, assignedAgent: nameShown(db, agentId) };
  realtime.publish('conversation', 'ticket.status_changed', told, id);
}

/** However much is written, the list of notifications has one line for each conversation. */
const noticeId = (threadId: string, personId: string) => idOf(personId, `support ${threadId}`);

/**
 * The words are made in the language of the one who hears them, not of the one who caused them, so
 * newsFor is called anew for each recipient. The payload is added here and the id comes from
 * noticeId, so later news of the same thread to the same person goes out under the same id.
 */
function tell(server: Server, thread: Thread, personId: string, newsFor: (t: Texts) => Omit<News, 'payload'>) {
  const t = textsIn[languageOfPerson(server.db, personId)];
  const news = { ...newsFor(t), payload: { conversationId: thread.id } };
  notify(server, personId, news, { id: noticeId(thread.id, personId) });
}

/** Who has read the conversation knows what its notice says. Runs inside a transaction. */
export function settleNotice(db: Database, threadId: string, personId: string) {
  // This must be the id under which tell sent the notice, or it would not be found here.
  const id = noticeId(threadId, personId);
  const notice = findRecord(db, personId, 'notification', id);
  // False means that nothing was written: there is no notice, or it was read before and keeps its
  // first time.
  if (!notice || notice.doc.readAt) return false;
  const doc = { ...notice.doc, readAt: new Date().toISOString() };
  changeRecords(db, personId, [{ kind: 'notification', id, doc }]);
  return true;
}

/**
 * The empty name for a person who is not found lets tellOfMessage fall back on the subject of the
 * thread.
 */
const writerOf = (server: Server, personId: string) => {
  const person = findPerson(server.db, personId);
  return person ? nameOf(person) : '';
};

/**
 * Goes by the members of the thread, so before anybody has joined as an agent, a message of the
 * owner is told to nobody here; tellOfTicket is what reaches the whole team. An agent's answer
 * reaches the owner alone.
 */
export function tellOfMessage(server: Server, thread: Thread, message: MessageRow) {
  const fromOwner = message.senderId === thread.ownerId;
  const others = membersOf(server.db, thread.id).filter(({ personId }) => personId !== message.senderId);
  for (const { personId, role } of others) {
    // A colleague's answer is no news to whoever answered before.
    if (role === 'agent' && !fromOwner) continue;
    tell(server, thread, personId, (t) => ({
      event: 'support.message',
      title: fromOwner
        ? writerOf(server, message.senderId) || thread.subject
        : t('پشتیبانی جواب داد', 'Support answered you', 'أجابك الدعم'),
      message: snippetOf(message, t),
    }));
  }
}

/**
 * Somebody on the team who opens a ticket of their own is left out.
 */
export function tellOfTicket(server: Server, thread: Thread) {
  for (const personId of supportTeam(server.db)) {
    if (personId === thread.ownerId) continue;
    tell(server, thread, personId, (t) => ({
      event: 'ticket.new',
      title: t('تیکت تازه', 'New ticket', 'تذكرة جديدة'),
      message: previewOf(thread.subject),
    }));
  }
}

/** The owner hears it when somebody else moved the ticket on. */
export function tellOfStatus(server: Server, thread: Thread, changedBy: string) {
  // Closing one's own ticket, for instance, makes no notice.
  if (changedBy === thread.ownerId) return;
  tell(server, thread, thread.ownerId, (t) => ({
    event: 'ticket.status_changed',
    title: previewOf(thread.subject),
    message: `${t('وضعیت تیکت', 'Ticket status', 'حالة التذكرة')}: ${t(...statusNames[thread.status])}`,
  }));
}
