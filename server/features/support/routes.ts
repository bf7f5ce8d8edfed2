// The desk of the support team and the way to it: tickets and feedback, the inbox, and answers that are used again.
import { docOf, numberOrNull, textOf, textOrNull, wholeOrZero } from '#core/model/json.ts';
import { medianOf } from '#core/model/median.ts';
import { SavedReply } from '#core/model/records/saved-reply.ts';
import { feedbackCategories, TicketCategory, TicketPriority, TicketStatus } from '#core/model/support/ticket.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { forbidden, notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { findPerson, type Person, requirePermission } from '#server/people/people.ts';
import { noteEdit } from '#server/store/edits.ts';
import { everybody } from '#server/store/records.ts';
import { beginThread } from './begin.ts';
import { publishStatus, renewLists, tellOfStatus } from './news.ts';
import { idIn, longestText, readMessage } from './sent.ts';
import { enterThread, threadShown, ticketOf } from './shown.ts';
import { changeThread, findThread, join, nameShown, type Thread, type ThreadType, unreadForTeam } from './threads.ts';

/**
 * Compares strictly and without conversion, so another case or another type is refused with 422.
 * The value returned is the one from the list, which gives it the narrow type without a cast.
 */
const oneOf = <T extends string>(known: readonly T[], value: unknown): T => {
  const found = known.find((one) => one === value);
  if (!found) throw unreadable(422);
  return found;
};

const longestSubject = 200;

export const supportRoutes: Routes = (app, server) => {
  const { db } = server;

  /** A ticket and its first message, under the id that the device gave it: sent again, it is no second one. */
  function begin(person: Person, type: ThreadType, body: unknown) {
    const sent = docOf(body);
    // A missing or malformed id is replaced by a new one, so such a request begins a new thread
    // each time it is sent.
    const id = idIn(sent);
    const known = findThread(db, id);
    // This stands before the checks of the fields: a repeat gets the thread as it is now, and
    // whatever else it carries is ignored. An id that is somebody else's is answered as not found.
    if (known?.ownerId === person.id) return { data: threadShown(db, known, person) };
    if (known) throw notFound;
    const subject = textOf(sent.subject);
    if (!subject) throw untitled;
    if (subject.length > longestSubject) throw unreadable(422);
    const category = oneOf(type === 'feedback' ? feedbackCategories : TicketCategory, sent.category);
    // Only a missing priority becomes normal; null or an unknown word goes to oneOf and is
    // refused.
    const priority = sent.priority === undefined ? 'normal' : oneOf(TicketPriority, sent.priority);
    const beginning = { id, type, ownerId: person.id, category, subject, priority };
    // The message is read while the arguments are being made, before beginThread runs, so an empty
    // or too long message leaves no ticket without words behind.
    const thread = beginThread(server, beginning, readMessage(db, person, sent));
    return { data: threadShown(db, thread, person) };
  }

  app.post('/support/ticket', ({ person, body }) => {
    requirePermission(person, 'support_create');
    return begin(person, 'support', body);
  });
  app.post('/support/feedback', ({ person, body }) => {
    requirePermission(person, 'feedback_create');
    return begin(person, 'feedback', body);
  });

  // The way by which rating, closing, sorting and claiming are stored. Changes are laid over the
  // thread as it was read, because changeThread writes its whole set of changeable columns. News
  // goes out after the transaction, so whoever reads again because of it finds the new state. The
  // owner gets a notice only if the status differs: a claim or a new priority renews the lists but
  // makes none.
  function change(thread: Thread, changes: Partial<Thread>, changedBy: Person) {
    const after = { ...thread, ...changes };
    db.transaction(() => changeThread(db, after));
    publishStatus(server, after);
    renewLists(server, after);
    if (after.status !== thread.status) tellOfStatus(server, after, changedBy.id);
    return { data: {} };
  }
  // A function, so that the time is taken when a ticket closes and not when the routes are set up.
  // Both fields get the same moment.
  const closing = () => {
    const at = new Date().toISOString();
    return { status: 'closed', resolvedAt: at, closedAt: at } as const;
  };

  app.post<ById>('/support/ticket/rate/:id', ({ person, params, body }) => {
    const { thread, own } = enterThread(db, person, params.id);
    // An agent in the conversation is told that this is forbidden; somebody outside it was already
    // answered with not found by enterThread.
    if (own.role !== 'owner') throw forbidden;
    const { rating, comment } = docOf(body);
    const stars = numberOrNull(rating);
    // Null and fractions such as 4.5 fail the test for whole numbers, which is why the assertions
    // after it hold.
    if (!Number.isInteger(stars) || stars! < 1 || stars! > 5) throw unreadable(422);
    // A long comment is cut at 1000 characters, not refused. Rating again without a comment clears
    // the earlier one.
    return change(thread, { rating: stars, ratingComment: textOrNull(comment)?.slice(0, 1000) ?? null }, person);
  });
  // Both the owner and an agent who takes part may close. Closing a closed ticket sets new times,
  // but the status stays the same, so no notice follows.
  app.post<ById>('/support/ticket/close/:id', ({ person, params }) => {
    const { thread } = enterThread(db, person, params.id);
    return change(thread, closing(), person);
  });

  /** Who works through the inbox sorts a ticket also before taking it. */
  function ticketFor(person: Person, id: string): Thread {
    requirePermission(person, 'support_inbox');
    const thread = findThread(db, id);
    if (!thread) throw notFound;
    return thread;
  }

  app.post<ById>('/support/ticket/status/:id', ({ person, params, body }) => {
    const thread = ticketFor(person, params.id);
    const status = oneOf(TicketStatus, docOf(body).status);
    // Another status than closed clears both times, so that a reopened ticket does not keep the
    // moment of its earlier closing.
    return change(thread, status === 'closed' ? closing() : { status, resolvedAt: null, closedAt: null }, person);
  });
  app.post<ById>('/support/ticket/priority/:id', ({ person, params, body }) =>
    change(ticketFor(person, params.id), { priority: oneOf(TicketPriority, docOf(body).priority) }, person),
  );
  app.post<ById>('/support/ticket/claim/:id', ({ person, params }) => {
    const thread = ticketFor(person, params.id);
    // Claiming makes the person a member, which is what enterThread asks for later. An agent who
    // took the ticket before stays a member; only agentId moves to the new one. An owner who
    // claims their own ticket keeps the role of owner, since join leaves existing rows alone.
    join(db, thread.id, person.id, 'agent');
    return change(thread, { agentId: person.id }, person);
  });

  app.get('/support/inbox', ({ person, query }) => {
    requirePermission(person, 'support_inbox');
    const asked = docOf(query);
    // A missing limit or 0 gives 25, and 500 is cut to 100.
    const limit = Math.min(wholeOrZero(asked.limit) || 25, 100);
    const page = Math.max(wholeOrZero(asked.page), 1);
    // Without a status the pattern % matches whatever stands in the column, so the same two
    // queries serve both cases.
    const status = textOf(asked.status) || '%';
    const total = Number(db.sql.get`SELECT count(*) AS count FROM supportThread WHERE status LIKE ${status}`!.count);
    // Pages count from 1: page 3 with a limit of 25 skips 50 threads.
    const threads = db.sql.all`SELECT * FROM supportThread WHERE status LIKE ${status}
      ORDER BY lastAt DESC LIMIT ${limit} OFFSET ${(page - 1) * limit}` as unknown as readonly Thread[];
    const data = threads.map((thread) => {
      const owner = findPerson(db, thread.ownerId);
      // This count replaces the one from threadShown, which is 0 for whoever is no member. Here a
      // ticket that nobody took counts as unread for the whole team.
      const unreadCount = unreadForTeam(db, thread, person);
      return {
        conversation: { ...threadShown(db, thread, person), unreadCount },
        ...ticketOf(db, thread),
        owner: owner && { ...nameShown(db, owner.id), mobile: owner.mobile },
        unreadCount,
      };
    });
    // 51 threads at 25 a page make 3 pages; with none at all the last page is still 1.
    return { data: { data, total, page, lastPage: Math.max(Math.ceil(total / limit), 1) } };
  });

  app.get('/support/response-time', () => {
    // Takes the 200 answered threads with the latest messages and turns the milliseconds between
    // beginning and first answer into minutes.
    const minutes = db.sql.all`
      SELECT createdAt, firstResponseAt FROM supportThread WHERE firstResponseAt IS NOT NULL
      ORDER BY lastAt DESC LIMIT 200`.map(
      ({ createdAt, firstResponseAt }) =>
        (Date.parse(String(firstResponseAt)) - Date.parse(String(createdAt))) / 60_000,
    );
    // Null tells that nothing was answered yet, which 0 minutes would not. Waits of 10 and 15
    // minutes have a median of 12.5, shown as 13.
    return { data: { medianMinutes: minutes.length > 0 ? Math.round(medianOf(minutes)) : null } };
  });

  const replyAt = (id: string) => db.sql.get`SELECT id, title, content, category FROM savedReply WHERE id = ${id}`;
  const findReply = (id: string) => {
    const reply = replyAt(id);
    if (!reply) throw notFound;
    return reply;
  };
  function saveReply(person: Person, id: string, body: unknown) {
    requirePermission(person, 'ticket_manage');
    const { title, content, category } = docOf(body);
    const [name, text] = [textOf(title), textOf(content)];
    if (!name || !text || name.length > longestSubject || text.length > longestText) throw unreadable(422);
    const label = textOrNull(category)?.slice(0, 60) ?? null;
    // Must be read before the row is written, since noteEdit gets both states. For a new reply it
    // is undefined.
    const before = replyAt(id);
    // The count of uses is not among the columns that are set on conflict, so an edited reply
    // keeps its place in the list.
    db.sql.run`
      INSERT INTO savedReply (id, title, content, category) VALUES (${id}, ${name}, ${text}, ${label})
      ON CONFLICT DO UPDATE SET title = excluded.title, content = excluded.content, category = excluded.category`;
    noteEdit(db, { owner: everybody, kind: 'savedReply', before, after: findReply(id) });
    return { data: findReply(id) };
  }

  app.get('/support/saved-replies', ({ person }) => {
    requirePermission(person, 'support_inbox');
    // The replies used most come first; rowid settles the order among equals.
    return { data: db.sql.all`SELECT id, title, content, category FROM savedReply ORDER BY uses DESC, rowid` };
  });
  // Sent again with the same valid id, it writes over the same reply and adds no second one.
  app.post('/support/saved-reply', ({ person, body }) => saveReply(person, idIn(docOf(body)), body));
  app.post<ById>('/support/saved-reply/edit/:id', ({ person, params, body }) => {
    // A refused edit says what the reply has become.
    requirePermission(person, 'ticket_manage');
    // The right is asked before the reply is looked up, so whoever lacks it does not learn whether
    // the id exists.
    const reply = SavedReply.read(findReply(params.id));
    return saveReply(person, params.id, edited(SavedReply, reply, docOf(body)));
  });
  app.post<ById>('/support/saved-reply/used/:id', ({ person, params }) => {
    requirePermission(person, 'support_inbox');
    // An unknown id changes no row and is still answered as done.
    db.sql.run`UPDATE savedReply SET uses = uses + 1 WHERE id = ${params.id}`;
    return { data: {} };
  });
  app.post<ById>('/support/saved-reply/delete/:id', ({ person, params }) => {
    requirePermission(person, 'ticket_manage');
    // The row is read while it still exists, for noteEdit. Deleting a reply that is already gone
    // notes nothing and succeeds.
    const before = replyAt(params.id);
    if (before) noteEdit(db, { owner: everybody, kind: 'savedReply', before, after: undefined });
    db.sql.run`DELETE FROM savedReply WHERE id = ${params.id}`;
    return { data: {} };
  });
};

/**
 * Stands below its use in begin, which works because begin runs on a request, long after the
 * module has been loaded.
 */
const untitled = new Refusal(422, (t) => t('موضوع را بنویس.', 'Write what it is about.', 'اكتب الموضوع.'));
