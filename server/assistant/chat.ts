// One turn of a conversation, from what was typed to what is answered, and what is kept of it.
import { performance } from 'node:perf_hooks';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { inPersian } from './ear/latin.ts';
import type { Answer, Mark, Meant, Page, Row } from './form.ts';
import { forms } from './forms.ts';
import { isCard, replaced } from './going-on.ts';
import { type Listener, listenTo } from './listener.ts';
import { keepNote } from './notes.ts';
import { type Outcome, reply, respond, type Talk, type Tried } from './respond.ts';
import { findTurn, type Kept, keepTurn, lastTurns, noteChoice, type Turn } from './turns.ts';

export interface Typed {
  readonly question: string;
  readonly sessionId: string;
  readonly page: Page;
  readonly story: FactBundle | null;
  /** The reading that the person chose. */
  readonly choice: { readonly turnId: string; readonly code: string } | null;
  /** What the person chose, or wrote, when something was asked back. */
  readonly clarified: { readonly turnId: string; readonly key: string; readonly text: string } | null;
  /** What the phone wrote down, by the answer that proposed it. */
  readonly saved: readonly Saved[];
}

export interface Saved {
  readonly turnId: string;
  readonly id: string;
}

/** The reading that was chosen, or what was answered when something was asked back. */
function chosen({ db }: Talk, turn: Turn, { choice, clarified }: Typed): Meant | undefined {
  const { meant, ask, readings = [] } = turn.meant ?? {};
  if (choice) {
    noteChoice(db, turn.id, forms.get(choice.code)?.key ?? choice.code);
    return readings.find(({ form }) => form === choice.code);
  }
  if (!meant || !ask || !clarified) return;
  const said = { slot: ask.slot, said: clarified.key || clarified.text };
  return { ...meant, marks: replaced(meant.marks, [said]) };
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
  /** The first line of its answer. */
  readonly preview: string;
}

const readingOf = ({ basis: { t } }: Listener, { meant, answer }: Tried): Reading => ({
  ...{ code: meant.form, label: t(...forms.get(meant.form)!.label) },
  preview: answer.ask ? '' : (answer.action?.summary ?? answer.text.split('\n', 1)[0]!),
});

export const textOfMarks = (marks: readonly Mark[]): string => marks.map(({ said }) => said).join(' ');

const unsure = ({ basis: { t } }: Listener, { readings, reason }: Outcome): Answer => ({
  text:
    readings.length > 0
      ? t('کدام منظورت است؟', 'Which one do you mean?', 'أيّهما تقصد؟')
      : reason === 'switched_off'
        ? t('این را فعلاً جواب نمی‌دهم.', 'I don’t answer that at the moment.', 'لا أجيب عن هذا حاليًا.')
        : t('مطمئن نیستم منظورت را درست فهمیدم.', 'I’m not sure that I understood you.', 'لست متأكدًا أنني فهمتك.'),
});

export function answerTo(db: Database, person: Person, typed: Typed): Given {
  const begun = performance.now();
  const { question, sessionId, page, story, saved } = typed;
  const listener = listenTo(db, person, { page, story });
  const turns = lastTurns(db, person.id, sessionId);
  const last = withSaved(
    turns.map(asLikeliest).find(({ meant }) => meant?.meant),
    saved,
  );
  const talk: Talk = { db, person, listener, last, open: turns[0]?.meant.readings };
  const earlier = typed.choice ?? typed.clarified;
  const turn = earlier ? findTurn(db, person.id, earlier.turnId) : undefined;
  const meant = turn && chosen(talk, turn, typed);
  const outcome = meant ? reply(talk, inPersian(turn.question), [meant], true) : respond(talk, question);
  const answer = outcome.answer ?? unsure(listener, outcome);
  const { next, own, facts = {}, ask, note } = answer;
  if (note) keepNote(db, person.id, note);
  const turnId = newId();
  const kept: Kept = {
    ...{ meant: outcome.meant && own ? { ...outcome.meant, marks: own } : outcome.meant, facts, ask },
    card: answer.action?.type,
    readings: outcome.readings.map((one) => one.meant),
    next: next && { text: textOfMarks(next), meant: { form: outcome.meant!.form, marks: next } },
  };
  const row = outcome.meant && forms.get(outcome.meant.form);
  const sources = row && !ask ? [row.source] : [];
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

/** What the phone writes down for a card, where that is a record of its own. */
const written: Readonly<Record<string, Row['kind']>> = {
  ...{ create_transaction: 'transaction', create_transfer: 'transaction', edit_transaction: 'transaction' },
  ...{ create_cheque: 'cheque', create_savings_goal: 'goal', create_reminder: 'reminder' },
};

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
  const row: Row = { kind, id: own.id, name, ...(facts.rials && { rials: facts.rials }) };
  return { ...turn, isSaved: true, meant: { ...turn.meant, facts: { ...facts, rows: [row] } } };
}
