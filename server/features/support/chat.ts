// Conversations with the support team: reading them, writing in them, and the files that come along. Only whoever takes
// part in one sees what is said there.
import type { FastifyInstance } from 'fastify';
import { newId } from '#core/model/ids.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { snippetOf } from '#core/model/support/message-text.ts';
import { unturned } from '#core/model/unturned.ts';
import { countUnread as countNotices } from '#server/api/notifications.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { harmless, largestFile, longestFileName, readForms } from '#server/http/files.ts';
import { forbidden, notFound, Refusal, textsFor, unreadable } from '#server/http/refusal.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import {
  addMessage,
  changeContent,
  findMessage,
  findOwnFile,
  findSentFile,
  keepFile,
  messageShown,
  messagesOf,
} from './messages.ts';
import { publishStatus, renewLists, settleNotice, tellOfMessage } from './news.ts';
import { contentIn, emptyMessage, idIn, readMessage } from './sent.ts';
import { enterThread, threadShown } from './shown.ts';
import {
  answersTickets,
  changeThread,
  findThread,
  markRead,
  memberIn,
  membersOf,
  type Thread,
  threadsOf,
} from './threads.ts';

/** The owner's words open a ticket again, an answer is one. */
function afterMessage(thread: Thread, senderId: string, lastAt: number): Thread {
  // Holds for a closed ticket too: the owner's message clears both the resolved and the closed
  // time.
  if (senderId === thread.ownerId) return { ...thread, lastAt, status: 'open', resolvedAt: null, closedAt: null };
  // Only the first answer sets this; later ones keep the time already there.
  const firstResponseAt = thread.firstResponseAt ?? new Date(lastAt).toISOString();
  return { ...thread, lastAt, status: 'answered', firstResponseAt, closedAt: null };
}

export const chatRoutes: Routes = (app, server) => {
  const { db, realtime } = server;

  const isIn = (person: Person, id: string) => memberIn(db, id, person) !== undefined;
  realtime.addTopic('conversation', { part: 'conversationId', isFor: isIn });
  for (const type of ['typing.start', 'typing.stop']) {
    realtime.on(type, (person, payload) => {
      // The payload comes from the client and may name any conversation, so membership is checked
      // at each event and others are dropped silently. The userId is the sender's own, never one
      // from the payload.
      const conversationId = textOf(payload.conversationId);
      if (isIn(person, conversationId)) {
        realtime.publish('conversation', type, { conversationId, userId: person.id }, conversationId);
      }
    });
  }

  app.get('/chat/conversations', ({ person, query }) => ({
    data: threadsOf(db, person.id, textOf(docOf(query).type)).map((thread) => threadShown(db, thread, person)),
  }));

  app.get<ById>('/chat/conversation/:id', ({ person, params }) => {
    const thread = findThread(db, params.id);
    const isMember = isIn(person, params.id);
    // Who may take a ticket over sees what it is about, not what was said.
    if (!thread || !(isMember || answersTickets(person))) throw notFound;
    const members = membersOf(db, thread.id).map(({ personId, role, readUntil }) => ({
      userId: personId,
      role,
      lastReadAt: readUntil ? new Date(readUntil).toISOString() : null,
    }));
    // The preview is taken out because it quotes what was said, and is put back only for members,
    // along with who they are and how far they have read.
    const { lastMessagePreview, ...shown } = threadShown(db, thread, person);
    return { data: { ...shown, ...(isMember && { lastMessagePreview, members, memberCount: members.length }) } };
  });

  app.get<ById>('/chat/messages/:id', ({ person, params, query }) => {
    enterThread(db, person, params.id);
    const { before, limit } = docOf(query);
    // A missing or unreadable date gives NaN and falls back to the largest number, which means the
    // newest messages. Otherwise only older ones come, so passing the createdAt of the oldest
    // message shown continues without repeating it.
    const until = Date.parse(textOf(before)) || Number.MAX_SAFE_INTEGER;
    // A missing limit or 0 gives 40, and 500 is cut to 100.
    const count = Math.min(Math.max(wholeOrZero(limit) || 40, 1), 100);
    return { data: messagesOf(db, params.id, until, count).map((row) => messageShown(db, row)) };
  });

  app.post('/chat/message', ({ person, body }) => {
    const sent = docOf(body);
    const { thread } = enterThread(db, person, textOf(sent.conversationId));
    const id = idIn(sent);
    const known = findMessage(db, id);
    // The same message sent twice, say after a lost answer, is given back as it stands: no second
    // row, no news.
    if (known?.threadId === thread.id && known.senderId === person.id) return { data: messageShown(db, known) };
    const message = readMessage(db, person, sent);
    const answered = findMessage(db, textOf(sent.replyToId));
    // An answer to a message of another conversation is kept as a plain message, since
    // messageShown would otherwise quote that text here.
    const replyToId = answered?.threadId === thread.id ? answered.id : null;
    // addMessage looks up the latest time before it inserts, so it needs the transaction; the
    // thread's new state has to stand or fall with the message.
    const changed = db.transaction(() => {
      // An id already taken by another sender or conversation can't be used again, so the message
      // gets a new one.
      const own = { ...message, id: known ? newId() : id, threadId: thread.id, senderId: person.id, replyToId };
      const at = addMessage(db, { ...own, at: Date.now() });
      const after = afterMessage(thread, person.id, at);
      changeThread(db, after);
      return { after, row: findMessage(db, own.id)! };
    });
    const shown = messageShown(db, changed.row);
    realtime.publish('conversation', 'message.created', shown, thread.id);
    // A second message from the owner of an open ticket changes no status and announces none.
    if (changed.after.status !== thread.status) publishStatus(server, changed.after);
    renewLists(server, thread);
    tellOfMessage(server, thread, changed.row);
    return { data: shown };
  });

  app.post<ById>('/chat/message/edit/:id', ({ person, params, body }) => {
    const message = findMessage(db, params.id);
    // An unknown message leads to an empty thread id, which enterThread has to refuse: the next
    // line relies on the message being there.
    const { thread } = enterThread(db, person, message?.threadId ?? '');
    if (message!.senderId !== person.id) throw forbidden;
    // Unlike a new message from the owner, an edit doesn't open a closed conversation again.
    if (thread.status === 'closed') throw closed;
    const content = contentIn(docOf(body));
    if (!content) throw emptyMessage;
    changeContent(db, params.id, content);
    const shown = messageShown(db, findMessage(db, params.id)!);
    realtime.publish('conversation', 'message.updated', shown, thread.id);
    renewLists(server, thread);
    return { data: shown };
  });

  app.post<ById>('/chat/conversation/read/:id', ({ person, params, body }) => {
    const { thread } = enterThread(db, person, params.id);
    const last = findMessage(db, textOf(docOf(body).lastReadMessageId));
    // Covers an unknown message as well, because undefined is no thread's id.
    if (last?.threadId !== thread.id) throw notFound;
    // The notice is settled even when the read mark doesn't move, so the two results are reported
    // separately below.
    const { moved, hadNotice } = db.transaction(() => ({
      moved: markRead(db, thread.id, person.id, last.at),
      hadNotice: settleNotice(db, thread.id, person.id),
    }));
    if (moved) {
      const seen = { conversationId: thread.id, userId: person.id, lastReadMessageId: last.id };
      realtime.publish('conversation', 'message.seen', seen, thread.id);
      renewLists(server, thread);
    }
    // Counted after the transaction, so the settled notice is already off the number, and told to
    // the reader alone.
    if (hadNotice) realtime.tell(person.id, 'notification.unread', { unreadCount: countNotices(db, person.id) });
    return { data: {} };
  });

  // Registered as a plugin of its own, so that what readForms sets up for bodies stays with the
  // upload route.
  app.register(async (uploads) => takeFiles(uploads, db));

  app.get<ById>('/chat/attachment/:id', ({ person, params }, reply) => {
    const file = findSentFile(db, params.id);
    // The id may be that of a sent attachment, open to the members of its conversation, or the
    // storage key of a file this person uploaded and may not have sent yet.
    const bytes = file && isIn(person, file.threadId) ? file.bytes : findOwnFile(db, person.id, params.id);
    if (!bytes) throw notFound;
    // Judged by the bytes, not by the type kept with the file: what isn't recognized as an image
    // goes out as plain bytes.
    const type = imageTypeOf(bytes)?.mime ?? 'application/octet-stream';
    return reply.type(type).headers(harmless).send(Buffer.from(bytes));
  });
};

function takeFiles(uploads: FastifyInstance, db: Database) {
  readForms(uploads);
  uploads.post('/chat/attachment', { bodyLimit: largestFile }, async (request) => {
    const { body, person } = request;
    // The field can also be missing or hold text; neither is a File, so both are refused.
    const file = body instanceof FormData ? body.get('file') : undefined;
    if (!(file instanceof File)) throw unreadable(422);
    const bytes = new Uint8Array(await file.arrayBuffer());
    if (bytes.length === 0) throw emptyFile;
    // A name that is blank after trimming falls back to the words used for a file without text, in
    // the reader's language.
    const name =
      unturned(file.name).trim().slice(0, longestFileName) ||
      snippetOf({ type: 'file', content: null }, textsFor(request));
    // Kept under the uploader's id. The storageKey in the answer is what a later message names to
    // bring the file along.
    return { data: keepFile(db, person.id, name, file.type, bytes) };
  });
}

const emptyFile = new Refusal(422, (t) => t('این فایل خالی است.', 'This file is empty.', 'هذا الملف فارغ.'));
const closed = new Refusal(409, (t) =>
  t('این گفتگو بسته شده است.', 'This conversation is closed.', 'تم إغلاق هذه المحادثة.'),
);
