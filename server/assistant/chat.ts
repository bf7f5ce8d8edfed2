// One turn of a conversation, from what was typed to what is answered, and what is kept of it.
import { performance } from 'node:perf_hooks';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { inPersian } from './ear/latin.ts';
import { type Answer, type Mark, type Meant, type Next, type Page, type Row, type Told, textOfMarks } from './form.ts';
import { forms } from './forms.ts';
import { isCard } from './going-on.ts';
import { type Listener, listenTo } from './listener.ts';
import { keepNote } from './notes.ts';
import { ofNamedTime } from './referring.ts';
import { replaced } from './replaced.ts';
import { type Outcome, reply, type Talk, type Tried } from './reply.ts';
import { respond } from './respond.ts';
import { Slots } from './slots/slots.ts';
import { findTurn, type Kept, keepTurn, lastTurns, noteChoice, type Turn } from './turns.ts';

export interface Typed {
  readonly question: string;
  readonly sessionId: string;
  readonly page: Page;
  readonly story: FactBundle | null;
  /** The reading that the person chose. */
  readonly choice: { readonly turnId: string; readonly code: string } | null;
  /** What the person chose when something was asked back. Who writes instead may as well ask something else. */
  readonly clarified: { readonly turnId: string; readonly key: string } | null;
  /** What the phone wrote down, by the answer that proposed it. */
  readonly saved: readonly Saved[];
}

export interface Saved {
  readonly turnId: string;
  readonly id: string;
}

/** The reading, or the answer, that was chosen when something was asked back. */
function chosen({ db }: Talk, turn: Turn, { choice, clarified }: Typed): Meant | undefined {
  const { meant, ask, readings = [] } = turn.meant ?? {};
  if (choice) {
    noteChoice(db, turn.id, forms.get(choice.code)?.key ?? choice.code);
    return readings.find(({ form }) => form === choice.code);
  }
  if (!meant || !ask || !clarified) return;
  return { ...meant, marks: replaced(meant.marks, [{ slot: ask.slot, said: clarified.key }]) };
}

export interface Given {
  readonly turnId: string;
  readonly answer: Answer;
  readonly sources: readonly string[];
  readonly readings: readonly Reading[];
  /** The earlier answer whose card this one corrects. */
  readonly replaces?: string;
  /** The question, where it resembles nothing that can be answered. */
  readonly strange?: string;
  /** A language model wrote it. */
  readonly byModel?: true;
}

/** One of several things that a sentence may mean. */
export interface Reading {
  readonly code: string;
  readonly label: string;
  /** The first line of its answer, which may be a question. */
  readonly preview: string;
}

const readingOf = ({ basis: { t } }: Listener, { meant, answer }: Tried): Reading => ({
  ...{ code: meant.form, label: t(...forms.get(meant.form)!.label) },
  // Two cards of one sum differ in what else they would write down.
  preview: answer.action
    ? [answer.action.summary, ...answer.action.fields.map(({ value }) => value)].join(t('، ', ', ', '، '))
    : answer.text.split('\n', 1)[0]!,
});

const unsure = ({ basis: { t } }: Listener, { readings, reason }: Outcome): Answer => ({
  text:
    readings.length > 0
      ? readings.length > 1
        ? t('کدام منظورت است؟', 'Which one do you mean?', 'أيّهما تقصد؟')
        : t('منظورت این است؟', 'Is this what you mean?', 'هل تقصد هذا؟')
      : reason === 'switched_off'
        ? t('این را فعلاً جواب نمی‌دهم.', 'I don’t answer that at the moment.', 'لا أجيب عن هذا حاليًا.')
        : t('مطمئن نیستم منظورت را درست فهمیدم.', 'I’m not sure that I understood you.', 'لست متأكدًا أنني فهمتك.'),
});

/** What was told beside it waits while something of this is asked back or put right. */
const isStillOf = ({ id, meant: { meant, ask } }: Turn, now: Meant | undefined): boolean =>
  now?.replaces === id || (ask !== undefined && now?.marks.some((mark) => meant?.marks.includes(mark)) === true);

/** What was told and still asked about, where another payment came in between: it is prepared next, and not forgotten. */
function leftOpen(last: Turn | undefined, now: Meant | undefined): Next | undefined {
  const { meant: before, ask } = last?.meant ?? {};
  if (!ask || last?.isSaved || !before?.form.startsWith('t.') || !now?.form.startsWith('t.')) return;
  const isOther = (wanted: string) => {
    const [old, other] = [before, now].map(({ marks }) => marks.find(({ slot }) => slot === wanted)?.said);
    return old !== undefined && other !== undefined && old !== other;
  };
  return isOther('what') && isOther('amount') ? { text: textOfMarks(before.marks), meant: before } : undefined;
}

/** Where no card waits for a yes, but a form to be opened, the rest is answered at once. */
function withRest(talk: Talk, first: Outcome): Outcome {
  const { answer } = first;
  const next = answer?.next ?? first.next ?? undefined;
  const second =
    next && answer && !answer.action && !answer.ask ? reply(talk, next.text, [next.meant], true) : undefined;
  if (!answer || !second?.answer) return first;
  const links = [...(answer.links ?? []), ...(second.answer.links ?? [])];
  const both = { ...second.answer, text: `${answer.text}\n\n${second.answer.text}`, links };
  return withRest(talk, { ...second, answer: both });
}

function withNext({ basis: { t } }: Listener, answer: Answer, next: Next): Answer {
  const said = next.text;
  const promise = t(
    `«${said}» را بعد از این آماده می‌کنم.`,
    `I’ll prepare “${said}” after this one.`,
    `سأجهّز «${said}» بعد هذا.`,
  );
  return { ...answer, text: `${answer.text}\n\n${promise}`, next };
}

export function answerTo(db: Database, person: Person, typed: Typed): Given {
  const begun = performance.now();
  const { question, sessionId, page, story, saved } = typed;
  const listener = listenTo(db, person, { page, story });
  const latest = lastTurns(db, person.id, sessionId);
  const turns = latest.map(asLikeliest);
  const last = withSaved(
    turns.find(({ meant }) => meant?.meant && !isCourtesy.test(meant.meant.form)),
    saved,
  );
  const talk: Talk = { db, person, listener, last, told: toldIn(turns, last), open: latest[0]?.meant.readings };
  const earlier = typed.choice ?? typed.clarified;
  const turn = earlier ? findTurn(db, person.id, earlier.turnId) : undefined;
  const meant = turn && chosen(talk, turn, typed);
  const said = inPersian(meant ? turn.question : question, listener.names.spelling);
  const found = meant ? reply(talk, said, [meant], true) : respond(talk, question);
  const then = meant ? undefined : ofNamedTime(said, found, talk.told ?? [], new Slots(listener, []));
  const outcome = withRest(talk, then ? reply(talk, said, [then]) : found);
  const given = outcome.answer ?? unsure(listener, outcome);
  const waiting = turn ?? (last && isStillOf(last, outcome.meant) ? last : undefined);
  const beside = outcome.next === undefined ? (leftOpen(last, outcome.meant) ?? waiting?.meant.next) : outcome.next;
  const next = given.next ?? beside ?? undefined;
  const answer = next && given.action ? withNext(listener, given, next) : given;
  const { own, ask, note } = answer;
  // Whoever goes on without choosing saw what the likeliest one says.
  const [likeliest] = outcome.readings;
  const { facts = (likeliest?.meant.marks.length && likeliest.answer.facts) || {} } = answer;
  if (note) keepNote(db, person.id, note);
  const turnId = newId();
  const kept: Kept = {
    ...{ meant: answer.isReckoned ? stillOf(last) : goesOnWith(outcome.meant, own), facts, ask },
    ...(answer.isReckoned && { isReckoned: true }),
    card: answer.action?.type,
    readings: outcome.readings.map((one) => one.meant),
    next,
  };
  const sources = outcome.meant && !ask ? [forms.get(outcome.meant.form)!.source] : [];
  keepTurn(db, {
    ...{ id: turnId, personId: person.id, sessionId, at: new Date().toISOString(), question },
    ...{ layer: outcome.layer, reason: outcome.reason, intent: outcome.intent },
    ...{ tools: sources, ms: performance.now() - begun, meant: kept },
  });
  return {
    ...{ turnId, answer, sources, readings: outcome.readings.map((one) => readingOf(listener, one)) },
    ...(outcome.meant?.replaces && { replaces: outcome.meant.replaces }),
    ...(outcome.reason === 'no_route' && { strange: question }),
  };
}

/** A card that was saved is corrected where it stands, and not here. */
const stillOf = (last: Turn | undefined): Meant | undefined => (last?.isSaved ? undefined : last?.meant.meant);

const goesOnWith = (meant: Meant | undefined, own: readonly Mark[] | undefined): Meant | undefined =>
  meant && own ? { ...meant, marks: own } : meant;

/** What was asked back, or found nothing, was not told; a card ends what was spoken of before it, and is told once it is saved. */
function toldIn(turns: readonly Turn[], last: Turn | undefined): readonly Told[] {
  if (last?.isSaved && last.meant.meant) return [{ ...last.meant.meant, facts: last.meant.facts }];
  const card = turns.findIndex(({ meant: { meant } }) => meant && isCard(meant.form));
  return (card < 0 ? turns : turns.slice(0, card)).flatMap(({ meant: { meant, facts, isReckoned } }) =>
    meant && (facts.rials !== undefined || facts.rows) ? { ...meant, facts, isReckoned } : [],
  );
}

/** What the phone writes down for a card, where that is a record of its own. */
const written: Readonly<Record<string, Row['kind']>> = {
  ...{ create_transaction: 'transaction', create_transfer: 'transaction', edit_transaction: 'transaction' },
  ...{ create_cheque: 'cheque', create_savings_goal: 'goal', create_reminder: 'reminder' },
};

/** "مرسی" ends nothing. */
const isCourtesy = /^(?:talk|world|other)$/;

/** Who goes on without choosing speaks of what was likeliest meant. */
function asLikeliest(turn: Turn): Turn {
  const { meant, readings: [first] = [] } = turn.meant;
  return meant || !first || isCard(first.form) ? turn : { ...turn, meant: { ...turn.meant, meant: first } };
}

/** What was written down after a card is what "that one" means. */
function withSaved(turn: Turn | undefined, saved: readonly Saved[]): Turn | undefined {
  const own = saved.find(({ turnId }) => turnId === turn?.id);
  if (!turn?.meant || !own) return turn;
  const { facts, meant, card = 'create_transaction' } = turn.meant;
  const kind = written[card];
  if (!kind) return { ...turn, isSaved: true };
  const name =
    facts.rows?.[0]?.name ||
    textOfMarks(meant?.marks.filter(({ slot }) => slot === 'what' || slot === 'who').slice(0, 1) ?? []);
  const { rials, day } = facts;
  const row: Row = { kind, id: own.id, name, ...(rials && { rials }), ...(day && { day }) };
  return { ...turn, isSaved: true, meant: { ...turn.meant, facts: { ...facts, rows: [row] } } };
}
