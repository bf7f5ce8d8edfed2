// One turn of a conversation: from what was typed to what is answered. The chat keeps it; the office's test of a sentence and
// its evaluation take the same road without a trace.
import { performance } from 'node:perf_hooks';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { hear } from './ear/hear.ts';
import type { Answer, Meant, Page } from './form.ts';
import { forms } from './forms.ts';
import { isOpen } from './gate.ts';
import { replaced, understand } from './going-on.ts';
import { type Listener, listenTo } from './listener.ts';
import { languageOf } from './reading.ts';
import { Slots, Unclear } from './slots/slots.ts';
import { findTurn, type Kept, keepTurn, lastTurns, layers, noteChoice, type Turn } from './turns.ts';

export interface Typed {
  readonly question: string;
  readonly sessionId: string;
  readonly page: Page;
  readonly story: FactBundle | null;
  /** The reading that the person chose. */
  readonly choice: { readonly turnId: string; readonly code: string } | null;
  /** What the person chose, or wrote, when something was asked back. */
  readonly clarified: { readonly turnId: string; readonly key: string; readonly text: string } | null;
}

/** One of several things that a sentence may mean. */
export interface Reading {
  readonly code: string;
  readonly label: string;
  /** The first line of its answer. */
  readonly preview: string;
}

export interface Given {
  readonly turnId: string;
  readonly answer: Answer;
  readonly sources: readonly string[];
  /** Offered instead of an answer. */
  readonly readings: readonly Reading[];
  readonly replaces?: string;
}

interface Talk {
  readonly db: Database;
  readonly listener: Listener;
  /** What was typed. */
  readonly text: string;
  readonly last?: Turn | undefined;
}

/** What came of one thing that a sentence may mean. */
interface Tried {
  readonly meant: Meant;
  /** Undefined where the office keeps it closed, or nobody answers it. */
  readonly answer: Answer | undefined;
}

/** Asked on the page of a record without naming another, it is about that one. */
function withPage({ form, marks }: Meant, { label, entityId }: Page): Meant['marks'] {
  const isOfPage = entityId !== '' && label !== '' && forms.get(form)?.uses.includes('what') === true;
  const isNamed = marks.some(({ slot }) => slot === 'what' || slot === 'who' || slot === 'account');
  return isOfPage && !isNamed ? [...marks, { slot: 'what', said: label }] : marks;
}

function give({ db, listener, text, last }: Talk, meant: Meant): Answer | undefined {
  const { basis, hearing, page, story } = listener;
  const row = forms.get(meant.form);
  // "هالشهر" alone does not show that it is Arabic.
  const written = languageOf(text, hearing.language);
  const slots = new Slots({ ...hearing, written }, listener, withPage(meant, page));
  if (!row || !isOpen(db, row.key, text, slots)) return;
  const kept = last?.meant;
  const before = kept?.meant && { ...kept.meant, facts: kept.facts, ask: kept.ask, turnId: last!.id };
  try {
    return row.tell({ basis, form: meant.form, slots, text, page, story, last: before });
  } catch (error) {
    if (error instanceof Unclear) return askedBack(listener, error);
    throw error;
  }
}

function askedBack({ basis: { t } }: Listener, { said, ask }: Unclear): Answer {
  const text = ask.options
    ? t('منظورت کدام است؟', 'Which one do you mean?', 'أيّها تقصد؟')
    : t(
        `«${said}» را نفهمیدم؛ جور دیگری بگو.`,
        `I did not understand “${said}”. Say it otherwise.`,
        `لم أفهم «${said}». قله بطريقة أخرى.`,
      );
  return { text, ask };
}

/** The reading that was chosen, or what was answered when something was asked back. */
function chosen({ db }: Talk, turn: Turn | undefined, { choice, clarified }: Typed): readonly Meant[] | undefined {
  const kept = turn?.meant;
  if (!turn || !kept) return;
  if (choice) {
    noteChoice(db, turn.id, choice.code);
    const meant = kept.readings?.find(({ form }) => form === choice.code);
    return [meant ?? { form: choice.code, marks: hear(turn.question).marksFor(choice.code) }];
  }
  if (!kept.meant || !kept.ask || !clarified) return;
  const said = { slot: kept.ask.slot, said: clarified.text || clarified.key };
  return [{ ...kept.meant, marks: replaced(kept.meant.marks, [said]) }];
}

interface Reply extends Partial<Tried> {
  readonly readings: readonly Tried[];
}

/** "ماه قبلش" is kept as the month that it is: the next such question goes on from there. */
function settled({ listener, last }: Talk, meant: Meant): Meant {
  const before = last?.meant?.meant?.marks ?? [];
  return { ...meant, marks: new Slots(listener.hearing, listener, meant.marks).settled(before) };
}

/**
 * What is surely meant is answered; of several things that it may mean the person chooses, unless all come to the same.
 * @param isChosen the person has said already which one it is
 */
function reply(talk: Talk, all: readonly Meant[], isChosen: boolean): Reply {
  const attempt = (one: Meant): Tried => {
    const meant = settled(talk, one);
    return { meant, answer: give(talk, meant) };
  };
  const tried = all.map(attempt);
  const possible = tried.filter(({ answer }) => answer !== undefined);
  // Of two directions the one for which the books speak; where only the other was heard, it is asked.
  const isLikely = ({ answer }: Tried) => possible.every(({ meant }) => meant.form !== answer!.rather);
  const open = isChosen ? possible : possible.filter(isLikely);
  const [first, ...others] = open;
  const { rather } = first?.answer ?? {};
  if (first && rather && !isChosen) {
    const other = attempt({ ...first.meant, form: rather });
    if (other.answer) return { readings: [other, ...open] };
  }
  // Whatever is closed is not replaced by what came next.
  const isAnswered = first !== undefined && tried[0]!.answer !== undefined;
  const isSameAs = ({ facts, action }: Answer) =>
    facts !== undefined && equal([facts, action], [first?.answer?.facts, first?.answer?.action]);
  const isSame = others.every(({ answer }) => isSameAs(answer!));
  return isAnswered && isSame ? { ...first, readings: [] } : { readings: open };
}

const firstLine = (text: string) => text.split('\n', 1)[0]!;

const readingOf = ({ basis: { t } }: Listener, { meant, answer }: Tried): Reading => ({
  ...{ code: meant.form, label: t(...forms.get(meant.form)!.label) },
  preview: answer!.ask ? '' : (answer!.action?.summary ?? firstLine(answer!.text)),
});

const textOfMarks = (marks: Meant['marks']) => marks.map(({ said }) => said).join(' ');

export function answerTo(db: Database, person: Person, typed: Typed): Given {
  const begun = performance.now();
  const { question, sessionId, page, story } = typed;
  const listener = listenTo(db, person, { page, story });
  const last = lastTurns(db, person.id, sessionId).find(({ meant }) => meant?.meant);
  const talk: Talk = { db, listener, text: question, last };
  const earlier = typed.choice ?? typed.clarified;
  const next = last?.meant?.next;
  const meant =
    chosen(talk, earlier ? findTurn(db, person.id, earlier.turnId) : undefined, typed) ??
    (next?.text === question ? [next.meant] : understand(question, last));
  const found = reply(talk, meant, earlier !== null);
  const { t } = listener.basis;
  const answer: Answer = found.answer ?? {
    text:
      found.readings.length > 0
        ? t('کدام منظورت است؟', 'Which one do you mean?', 'أيّهما تقصد؟')
        : t('مطمئن نیستم منظورت را درست فهمیدم.', 'I’m not sure that I understood you.', 'لست متأكدًا أنني فهمتك.'),
  };
  const row = found.meant && forms.get(found.meant.form);
  const kept: Kept = {
    ...{ meant: found.meant, facts: answer.facts ?? {}, ask: answer.ask },
    readings: found.readings.map((one) => one.meant),
    next: answer.next && { text: textOfMarks(answer.next), meant: { form: found.meant!.form, marks: answer.next } },
  };
  const turnId = newId();
  const sources = row && !answer.ask ? [row.source] : [];
  keepTurn(db, {
    ...{ id: turnId, personId: person.id, sessionId, at: new Date().toISOString(), question },
    ...{ layer: row ? layers.intent : layers.choices, reason: row ? 'matched' : 'no_route', intent: row?.key ?? null },
    ...{ tools: sources, ms: performance.now() - begun, meant: kept },
    ...{ before: [], plain: null, about: [], choose: null },
  });
  const readings = found.readings.map((one) => readingOf(listener, one));
  return { turnId, answer, sources, readings, ...(found.meant?.replaces && { replaces: found.meant.replaces }) };
}
