// A new conversation with the support team.
import { newId } from '#core/model/ids.ts';
import type { Server } from '#server/api/server.ts';
import { addMessage } from './messages.ts';
import { renewLists, tellOfTicket } from './news.ts';
import type { readMessage } from './sent.ts';
import { addThread, changeThread, findThread, type Thread } from './threads.ts';

type Beginning = Pick<Thread, 'id' | 'type' | 'ownerId' | 'category' | 'subject' | 'priority'>;

export function beginThread(server: Server, thread: Beginning, message: ReturnType<typeof readMessage>): Thread {
  const { db } = server;
  const { id, ownerId } = thread;
  // The thread and its first message are written together, so no conversation is left without one.
  db.transaction(() => {
    addThread(db, { ...thread, createdAt: new Date().toISOString() });
    const first = { ...message, id: newId(), threadId: id, senderId: ownerId, replyToId: null };
    // addMessage gives the time it really stored, which may be later than the one passed, so the
    // thread's lastAt matches its message. The thread is read back because a Beginning lacks some
    // fields.
    changeThread(db, { ...findThread(db, id)!, lastAt: addMessage(db, { ...first, at: Date.now() }) });
  });
  const begun = findThread(db, id)!;
  renewLists(server, begun);
  tellOfTicket(server, begun);
  return begun;
}
