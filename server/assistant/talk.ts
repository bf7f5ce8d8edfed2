// One conversation, as far as a question needs it, and what comes of a question.
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { asideIn } from './asides.ts';
import { together } from './follow-up.ts';
import { inShort } from './gist/in-short.ts';
import { isOwn } from './intents.ts';
import { meantBy, plainlyPut } from './meant.ts';
import { intentsOf } from './office.ts';
import { isTold } from './plain/going-on.ts';
import type { Reading as Sentence } from './reading.ts';
import { isStrange } from './readings.ts';
import { apart } from './several.ts';
import { toldIn } from './told.ts';
import type { Answer, Choose } from './tool.ts';
import { tools } from './tools.ts';
import { layers, type Reason, type Turn } from './turns.ts';
import { type Listener, readFor, type Understood, understand, understandOnly } from './understand.ts';

/** What the phone wrote down, by the answer that proposed it. */
export interface Saved {
  readonly turnId: string;
  readonly id: string;
}

export interface Outcome {
  readonly answer?: Answer | undefined;
  readonly choose?: Choose | undefined;
  readonly sources?: readonly string[];
  readonly layer: number;
  readonly reason: Reason;
  readonly intent: string | null;
  readonly understood?: Understood;
  /** The sentences that make up the question, when it went on with an earlier one. */
  readonly said?: readonly string[];
  readonly replaces?: string;
  /** The plain words that were answered instead of the question. */
  readonly plain?: string;
  /** Nobody knows it better, and it asks for no help. */
  readonly isSure?: boolean;
}

/** One conversation with one person, as far as a question needs it. */
export interface Talk {
  readonly db: Database;
  readonly person: Person;
  readonly listener: Listener;
  readonly turns: readonly Turn[];
  readonly saved: readonly Saved[];
  /** What would be answered if only these turns had gone before. */
  readonly askedAt: (turns: readonly Turn[], question: string) => Outcome;
  /** It was said anew for a sentence at the same place, and is not said anew once more. */
  readonly isRestated?: boolean;
  /** How what was said is read, where it is put into another language first. */
  readonly inWords?: (text: string) => string;
}

/** By what was written down, whichever way it was found: "بیمه ۳ و ۸۰۰ برگردوند" is no expense. */
const recordedAs = ({ action }: Answer): string | undefined =>
  action?.type === 'create_transaction'
    ? action.payload.kind === 'daramad'
      ? 'record_income'
      : 'record_expense'
    : undefined;

export function outcomeOf({ db }: Pick<Talk, 'db'>, understood: Understood): Outcome {
  const { key, answer, choose, left } = understood;
  const tool = key === null ? undefined : tools[intentsOf(db).intents.get(key)?.tool ?? ''];
  if (!answer && !choose) {
    const reason = left.length > 0 ? 'slots_declined' : 'no_answer';
    const unfound = isStrange(understood) ? 'no_route' : 'no_tool';
    // A taught phrase is understood, also where its tool has nothing to say yet.
    const intent = understood.by === 'phrase' ? key : null;
    return { layer: layers.choices, reason: key ? reason : unfound, intent, understood };
  }
  if (!answer) return { layer: layers.choices, reason: 'slots_declined', intent: key, choose, understood };
  const layer = key && isOwn(key) ? layers.intent : layers.tool;
  const recorded = key && /^record_/.test(key) ? recordedAs(answer) : undefined;
  return {
    answer,
    choose: answer.choose,
    sources: answer.sources ?? tool?.sources ?? [],
    layer,
    reason: 'matched',
    intent: recorded ?? key,
    understood,
  };
}

export const isAnswered = ({ answer, choose }: Outcome) => answer !== undefined || choose !== undefined;

const quarterHour = 15 * 60_000;

/** Of an answer only its question is kept: asked again in the same place, it tells what it told then. */
export function givenAt({ turns, askedAt, listener }: Talk, turn = turns[0]): Outcome | undefined {
  if (!turn) return;
  const earlier = turns.slice(turns.indexOf(turn) + 1);
  // Names in guillemets stand for themselves, whatever was said before.
  const outcome = turn.plain?.includes('«') ? askedAt([], turn.plain) : askedAt(earlier, turn.question);
  const isChosen = outcome.choose === undefined || turn.choose !== null;
  if (outcome.intent === turn.intent && isChosen) return outcome;
  // News may have been written down in the plain words of what it sounded like.
  const said = turn.plain === null ? meantBy(turn.question, earlier) : undefined;
  const plain = said && isTold(said.form) && plainlyPut(said, listener.hearing.language, listener.hearing.names);
  const told = plain ? askedAt([], plain) : undefined;
  return told?.intent === turn.intent ? told : undefined;
}

export interface Spoken {
  readonly turn: Turn;
  readonly reading: Sentence;
}

/** What the last sentences of this conversation meant together; undefined when that was too long ago. */
export function lastMeaning({ listener, turns }: Talk): Spoken | undefined {
  const { now, language } = listener.basis;
  const [turn] = turns;
  if (!turn || now - Date.parse(turn.at) > quarterHour || turn.layer === layers.knowledge) return;
  const said = [...turn.before, turn.question].map((text) => {
    const reading = readFor(listener, text);
    if (turn.layer === layers.choices) return reading;
    const told = apart(reading)?.first ?? toldIn(text, (part) => readFor(listener, part));
    if (told) return readFor(listener, told);
    // What was told beside a question names nothing that is asked of next.
    const aside = asideIn(text, (part) => readFor(listener, part));
    return aside?.isWhole ? aside.question : reading;
  });
  return { turn, reading: said.reduce((all, next) => together(all, next, now, language)) };
}

/**
 * "چک مدرسه هستی چندمه؟ شوهرم هی میپرسه": what nobody could use decides nothing where it is clear what is asked of which debt.
 * @param isExact only what nothing else would answer rightly, such as on which weekday a cheque is due
 */
export function inPassing(talk: Talk, text: string, isExact: boolean): Outcome | undefined {
  const { db, listener } = talk;
  const aside = asideIn(text, (part) => readFor(listener, part));
  const last = lastMeaning(talk);
  // What was told beside the last question may name what it was about.
  const earlier = last ? [last.reading, readFor(listener, last.turn.question)] : [];
  const readings = [...(aside ? [aside.question] : []), readFor(listener, text)];
  for (const before of [undefined, ...earlier])
    for (const one of readings) {
      const understood = understandOnly(db, listener, before ? { ...one, before } : one, 'ledger', { isExact });
      if (!understood) continue;
      const outcome = outcomeOf(talk, understood);
      // Who asks once more still speaks of the same.
      return before ? { ...outcome, said: [...last!.turn.before, last!.turn.question] } : outcome;
    }
}

/** Something more of what was spoken of before. */
export const goingOnWith = (
  { turn }: Spoken,
  intent: string | null,
  answer: Answer,
  source = 'list_accounts',
): Outcome => ({
  ...{ answer, sources: [source], layer: layers.intent, reason: 'matched', intent },
  said: [...turn.before, turn.question],
});

/** Nothing is written down, and nothing chosen, by a part of what was said. */
export function plainly(talk: Talk, reading: Sentence | string | undefined): Outcome | undefined {
  if (!reading) return;
  const outcome = outcomeOf(talk, understand(talk.db, talk.listener, reading));
  const { answer, choose } = outcome;
  return answer && !choose && !answer.action && !answer.isAsking ? outcome : undefined;
}

/** Debts have a form of their own, to which the answer leads. */
export const leadsToForm = ({ answer }: Outcome) =>
  answer?.isAsking !== true && answer?.links?.some(({ route }) => /[?&](?:new|ask)=/.test(route)) === true;

/** Where much is told around a question. */
export function byGist(talk: Talk, reading: Sentence, isSure = false): Outcome | undefined {
  const last = lastMeaning(talk);
  // Who was asked something answers that first.
  if (isSure && last?.turn.choose) return;
  const found = inShort(talk.db, talk.listener, reading, last?.reading, isSure);
  if (!found) return;
  const outcome = outcomeOf(talk, found.understood);
  return found.isFurther ? { ...outcome, said: [...last!.turn.before, last!.turn.question] } : outcome;
}
