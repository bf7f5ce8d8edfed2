// The assistant: questions and their answers, what it remembers, and what people think of what it says.
import { Readable } from 'node:stream';
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { SentEnd } from '#core/model/assistant-answer.ts';
import { isSource, sourceNames } from '#core/model/assistant-sources.ts';
import { startOfDay } from '#core/model/day-number.ts';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { whileWaited } from '#server/ai/asker.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { keepTransactions } from '#server/features/transactions/kept.ts';
import { Refusal, textsFor, unreadable } from '#server/http/refusal.ts';
import { languageOfPerson } from '#server/people/language.ts';
import { may, requirePermission } from '#server/people/people.ts';
import { answerTo, type Given, type Typed } from './chat.ts';
import { withModel } from './console/model-answer.ts';
import { deleteNote, deleteNotes, notesOf } from './notes.ts';
import { actionsNow, renewSuggestions, suggestionsBefore } from './suggestions.ts';
import { switchOf } from './switches.ts';
import { longestQuestion, turnsSince, withoutNumbers } from './turns.ts';
import { Speaker, voices } from './voice/speaker.ts';
import { inPieces, spokenParts } from './voice/spoken-parts.ts';

/**
 * Counted in UTF-16 units and applied before the text is split into parts, so a longer text is cut
 * short and not refused.
 */
const longestSpeech = 4000;

/**
 * A story without a code counts as no story, whatever else was sent with it.
 */
function storyOf(sent: unknown): FactBundle | null {
  const { code, ref, facts } = docOf(sent);
  return textOf(code) ? { code: textOf(code), ref: textOrNull(ref), facts: docOf(facts) } : null;
}

/**
 * Reads the body leniently: a choice without a code and a clarification without a chosen key
 * become null, and only a missing question is refused. The ids in choiceReply and clarifyReply are
 * taken for turn ids, because membersOf sends the turn id as the id of both cards.
 */
function readAsked(body: unknown): Typed {
  const { question, sessionId, context, storyContext, choiceReply, clarifyReply, saved } = docOf(body);
  const { scope, entityId, label } = docOf(context);
  // Only the first answer counts, as membersOf puts a single question on the card.
  const [reply] = Array.isArray(docOf(clarifyReply).answers) ? (docOf(clarifyReply).answers as unknown[]) : [];
  const [key] = textListOf(docOf(reply).chosen);
  // "I mean the savings" is what the card says for who wrote "the savings" into it.
  const text = ((!key && textOf(docOf(reply).text)) || textOf(question)).slice(0, longestQuestion);
  // With a chosen key the text written into the card is ignored, so the question itself has to be
  // sent again or the request ends here.
  if (!text) throw unreadable(422);
  const { choiceId, code } = docOf(choiceReply);
  return {
    question: text,
    sessionId: textOf(sessionId),
    page: { scope: textOf(scope), entityId: textOf(entityId), label: textOf(label) },
    story: storyOf(storyContext),
    choice: textOf(code) ? { turnId: textOf(choiceId), code: textOf(code) } : null,
    saved: listOf(saved, (one) => ({ turnId: textOf(one.turnId), id: textOf(one.id) })),
    clarified: key ? { turnId: textOf(docOf(clarifyReply).id), key } : null,
  };
}

/** The cards of an answer, as the app reads them. */
function membersOf({ turnId, answer, sources, readings, replaces, byModel }: Given): SentEnd {
  const { visuals = [], links = [], followups = [], action, next, advice, ask } = answer;
  // Where nothing is to be clarified or chosen, the member is undefined and JSON leaves it out.
  // The key of a clarifying option is the wording itself, which comes back through readAsked as
  // clarified.key. A link keeps its own key if it has one, since it is spread after the empty one.
  return {
    tools: sources,
    visuals,
    links: links.map((link) => ({ key: '', ...link })),
    followups,
    noModel: !byModel,
    replaces,
    action,
    next: next?.text,
    advice,
    clarify: ask?.options && {
      id: turnId,
      note: '',
      questions: [
        {
          word: '',
          label: answer.text,
          options: ask.options.map(({ said, label }) => ({ key: said, label, kind: ask.slot, entityIds: [said] })),
        },
      ],
    },
    intentChoices:
      readings.length > 0
        ? {
            id: turnId,
            prompt: answer.text,
            options: readings.map((reading) => ({ ...reading, args: {} })),
          }
        : undefined,
  };
}

/**
 * One server-sent event. The blank line ends it, and JSON escapes line breaks within the data, so
 * a text of several lines cannot break the frame.
 */
const event = (name: string, data: object) => `event: ${name}\ndata: ${JSON.stringify(data)}\n\n`;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** A few words at a time, as somebody speaks. */
async function* spoken(given: Given, label: (tool: string) => string | undefined) {
  const { turnId, answer, sources } = given;
  // The order is the turn id, the sources, the text and last the cards. The answer is complete
  // before the first event, so the pauses below only pace it.
  yield event('meta', { turnId });
  for (const name of sources) {
    const told = label(name);
    if (told) yield event('tool', { name, label: told, chart: (answer.visuals ?? []).length > 0 });
  }
  // Up to four words with the space after them: "You have 3 cards left today" becomes "You have 3
  // cards " and "left today". Joined again, the pieces give the text without any leading space. An
  // empty text matches nothing and goes straight to the done event.
  for (const piece of answer.text.match(/(?:\S+\s*){1,4}/g) ?? []) {
    yield `data: ${JSON.stringify({ delta: piece })}\n\n`;
    // An answer of 400 words comes in about 100 pieces, so this adds at least 1.2 seconds.
    await pause(12);
  }
  yield event('done', membersOf(given));
}

/**
 * The chat route recognises this very object by identity to tell "quota" from "off", so it has to
 * stay one shared instance.
 */
const tooMany = new Refusal(429, (t) =>
  t(
    'سهم امروزت از سؤال‌ها تمام شده؛ فردا دوباره بپرس.',
    'You have asked all your questions for today. Ask again tomorrow.',
    'انتهت حصتك من الأسئلة اليوم. اسأل مجددًا غدًا.',
  ),
);
const silent = new Refusal(503, (t) =>
  t('خواندن جواب انجام نشد.', 'The answer could not be read aloud.', 'تعذّرت قراءة الإجابة بصوت مسموع.'),
);
const off = new Refusal(503, (t) =>
  t('دستیار فعلاً در دسترس نیست.', 'The assistant is off right now.', 'المساعد غير متاح حاليًا.'),
);

export const assistantRoutes: Routes = (app, server) => {
  const { db } = server;
  // A function, so that the switch is looked up at each request and not once at registration.
  const isOn = () => switchOf(db, 'assistant.enabled');

  /** Why there is no answer; undefined when there is one. */
  function refusalFor({ person }: FastifyRequest): Refusal | undefined {
    // The result is not used, so a missing permission can stop the request only by throwing. The
    // other two reasons are returned, and each route puts them in its own form.
    requirePermission(person, 'assistant_chat');
    if (!isOn()) return off;
    // Zero or less means no limit. With a quota of 20, a person with 19 turns since the start of
    // the day may ask once more, and one with 20 may not.
    const quota = switchOf(db, 'assistant.dailyQuota');
    if (quota > 0 && turnsSince(db, person.id, startOfDay(Date.now())) >= quota) return tooMany;
  }

  app.get('/assistant/status', (request) => {
    // Asks with may instead of requirePermission, so whoever lacks the permission is told that it
    // is disabled and gets no error.
    const enabled = isOn() && may(request.person, 'assistant_chat');
    // Not awaited: the status does not wait for it.
    if (enabled) void keepTransactions(db, request.person.id);
    const t = textsFor(request);
    const offered = voices.map(({ id, label }) => ({ id, label: t(...label) }));
    return { data: { enabled, voice: { enabled, speak: enabled, voices: offered } } };
  });

  // One speaker serves all requests and is stopped when the app closes.
  const speaker = new Speaker();
  app.addHook('onClose', async () => speaker.stop());
  app.post('/assistant/voice/speak', async ({ person, body }, reply) => {
    requirePermission(person, 'assistant_chat');
    const { text, voice } = docOf(body);
    const parts = spokenParts(textOf(text).slice(0, longestSpeech), languageOfPerson(db, person.id));
    if (parts.length === 0) throw unreadable(422);
    // An unknown or missing voice falls back to the first one, so the list of voices must not be
    // empty.
    const { id } = voices.find((known) => known.id === voice) ?? voices[0]!;
    const wish = { pieces: inPieces(parts), voice: id, signal: whileWaited(reply) };
    // The cause goes to the log, while the caller gets only the general 503.
    const sound = await speaker.speak(person.id, wish).catch((error: Error) => {
      app.log.error(error);
      throw silent;
    });
    return reply.type('audio/mpeg').send(sound);
  });

  // Checks neither permission, switch nor quota itself: both chat routes have to call refusalFor
  // first.
  const answerFor = ({ person, body }: FastifyRequest, reply: FastifyReply) => {
    const given = answerTo(db, person, readAsked(body));
    void keepTransactions(db, person.id);
    return withModel(server, person, given, whileWaited(reply));
  };

  app.post('/assistant/chat', async (request, reply) => {
    const refusal = refusalFor(request);
    const t = textsFor(request);
    // A refusal is an ordinary reply here, with its text in place of the answer. Only a missing
    // permission or a failure becomes an error.
    if (refusal) return { data: { state: refusal === tooMany ? 'quota' : 'off', answer: refusal.text(t) } };
    const given = await answerFor(request, reply);
    return { data: { answer: given.answer.text, state: 'ok', turnId: given.turnId, ...membersOf(given) } };
  });

  app.post('/assistant/chat/stream', async (request, reply) => {
    const refusal = refusalFor(request);
    const t = textsFor(request);
    // Set before the refusal is looked at, so that a refusal too goes out as an event stream.
    reply.type('text/event-stream').header('cache-control', 'no-store');
    // The plain call then says it in words.
    if (refusal) return reply.send(Readable.from([event('error', { message: 'refused' })]));
    // Awaited before anything is sent, so a failure up to here can still become an ordinary error
    // reply.
    const given = await answerFor(request, reply);
    // A name that is no known source gets no label, and spoken then leaves out its tool event.
    return reply.send(Readable.from(spoken(given, (name) => (isSource(name) ? t(...sourceNames[name]) : undefined))));
  });

  app.post('/assistant/feedback', ({ person, body }) => {
    const { rating, turnId, reasons, comment, question, answer, tools: used } = docOf(body);
    const [why, said] = [textListOf(reasons), textOf(comment)];
    // A bare thumb hands nothing over: only who says what was wrong lets others read question and answer.
    const isHandedOver = why.length > 0 || said !== '';
    const words = (text: unknown) => (isHandedOver ? withoutNumbers(textOf(text)) : '');
    // One row for each turn: rating again overwrites the rating, reasons, comment, question and
    // answer, so a later bare thumb also empties what was handed over before. The WHERE at the end
    // leaves a row of another person untouched. Without a turn id a new id is made, so nothing is
    // overwritten. A rating that is zero or no number counts as -1.
    db.sql.run`
      INSERT INTO assistantFeedback (turnId, personId, at, rating, reasons, comment, question, answer, tools, status, resolution)
      VALUES (${textOrNull(turnId) ?? newId()}, ${person.id}, ${new Date().toISOString()}, ${Number(rating) > 0 ? 1 : -1},
        ${JSON.stringify(why)}, ${said}, ${words(question)}, ${words(answer)}, ${JSON.stringify(textListOf(used))}, 'new', '')
      ON CONFLICT (turnId) DO UPDATE SET rating = excluded.rating, reasons = excluded.reasons, comment = excluded.comment,
        question = excluded.question, answer = excluded.answer,
        -- Whoever complains once more has not been helped.
        status = iif(excluded.rating < 0, 'new', status) WHERE personId = excluded.personId`;
    return { data: {} };
  });

  app.get('/assistant/suggestions', ({ person, query }) => {
    const { limit, cursor } = docOf(query);
    // A cursor that is missing, zero or no number means the first page.
    const before = Number(textOf(cursor)) || Number.MAX_SAFE_INTEGER;
    // Renewed for the first page only, so that asking for further pages does not renew the list in
    // between.
    if (before === Number.MAX_SAFE_INTEGER) renewSuggestions(db, person);
    // "250" becomes 100, "-5" becomes 1 and "7.9" becomes 7; "0", like a missing or unreadable
    // limit, becomes 20.
    const most = Math.min(Math.max(Math.trunc(Number(textOf(limit))) || 20, 1), 100);
    return { data: suggestionsBefore(db, person.id, before, most) };
  });
  app.post('/assistant/suggestions/now', ({ person }) => {
    const found = renewSuggestions(db, person);
    const actions = actionsNow(found).slice(0, 5);
    const market = found.filter(({ action }) => textOf(action.id).startsWith('asset.')).map(({ action }) => action);
    // The member nothing looks at the actions alone, so it can be true while market entries are
    // sent. The limit of five does not apply to those either.
    return {
      data: { actions: [...actions, ...market], checkedAt: new Date().toISOString(), nothing: actions.length === 0 },
    };
  });

  // Here and in the two deletions below, whose notes are meant comes from the request's person and
  // never from the path or body.
  app.get('/assistant/memory/facts', ({ person }) => ({ data: notesOf(db, person.id) }));
  app.post<ById>('/assistant/memory/facts/delete/:id', ({ person, params }) => {
    deleteNote(db, person.id, params.id);
    return { data: {} };
  });
  app.post('/assistant/memory/facts/delete-all', ({ person }) => {
    deleteNotes(db, person.id);
    return { data: {} };
  });
};
