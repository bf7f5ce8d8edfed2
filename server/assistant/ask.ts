// From a question to its answer: what was said, what it is after, the figures, and a trace of it all.

import { performance } from 'node:perf_hooks';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { affirmed, answeredToNo } from './affirmed.ts';
import { asideIn } from './asides.ts';
import { withoutClaim } from './claims.ts';
import { correctionIn, isOnceMore, writtenNow } from './corrections.ts';
import {
  asksMore,
  goesOn,
  inFull,
  isFurtherThing,
  isOnlyAsked,
  isUnnamed,
  mayAdjust,
  ofSameThing,
  pointsBack,
  together,
} from './follow-up.ts';
import { inShort } from './gist/in-short.ts';
import { helpAnswer, helpFor, helpIntent, isHelp } from './help/answer.ts';
import { isOwn } from './intents.ts';
import { knownAnswer } from './knowledge.ts';
import { arabicInPersian } from './lexicon/arabic-in-persian.ts';
import { plainWords } from './likeness.ts';
import { keepNote, noteAbout } from './notes.ts';
import { intentsOf } from './office.ts';
import { ownedIn } from './owning/talk.ts';
import { askedIn, paredOf } from './pared.ts';
import { isAccount, languageOf, type Reading as Sentence } from './reading.ts';
import {
  askBack,
  courtesy,
  isStrange,
  notSure,
  questionOf,
  type Reading,
  readingsFor,
  sayItLike,
  withoutNames,
} from './readings.ts';
import { withoutClauses } from './relative-clauses.ts';
import { apart } from './several.ts';
import { switchOf } from './switches.ts';
import { toldIn } from './told.ts';
import type { Answer, Choose, Option } from './tool.ts';
import { isWanted } from './tools/deeds/orders.ts';
import { thenSend } from './tools/proposing.ts';
import { sayingsOf } from './tools/things/asked.ts';
import { tools } from './tools.ts';
import { findTurn, keepTurn, lastTurns, layers, noteChoice, type Reason, type Turn } from './turns.ts';
import {
  type Listener,
  listenTo,
  readFor,
  type Understood,
  understand,
  understandAs,
  understandOnly,
} from './understand.ts';
import { reportedIn, withoutAssent, withoutChoice, withoutPurpose } from './words/address.ts';
import { amountsIn } from './words/amounts.ts';
import { isAskedIn } from './words/asking.ts';
import { wordsOf } from './words/spelling.ts';

export interface Asked {
  readonly question: string;
  readonly sessionId: string;
  /** The page or thing from which the question came. */
  readonly subject: { readonly scope: string; readonly entityId: string; readonly label: string };
  readonly story: FactBundle | null;
  /** The reading that the person chose. */
  readonly choice: { readonly turnId: string; readonly code: string } | null;
  /** Which of the offered records or amounts was meant: its key, or what the person wrote instead of choosing. */
  readonly clarified: { readonly turnId: string; readonly key: string; readonly text?: string } | null;
  readonly saved?: readonly Saved[];
}

/** What the phone wrote down, by the answer that proposed it. */
export interface Saved {
  readonly turnId: string;
  readonly id: string;
}

export interface Given {
  readonly turnId: string;
  readonly answer: Answer;
  readonly sources: readonly string[];
  /** Offered instead of an answer. */
  readonly readings: readonly Reading[];
  /** The earlier answer whose proposal this one corrects. */
  readonly replaces?: string;
  /** The question without the household's names, where it resembles nothing that can be answered. */
  readonly strange?: string;
  /** A language model wrote it. */
  readonly byModel?: true;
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
  /** Nobody knows it better, and it asks for no help. */
  readonly isSure?: boolean;
}

/** One conversation with one person, as far as a question needs it. */
interface Talk {
  readonly db: Database;
  readonly person: Person;
  readonly listener: Listener;
  readonly turns: readonly Turn[];
  readonly saved: readonly Saved[];
}

function outcomeOf({ db }: Pick<Talk, 'db'>, understood: Understood): Outcome {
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
  return {
    answer,
    choose: answer.choose,
    sources: answer.sources ?? tool?.sources ?? [],
    layer,
    reason: 'matched',
    intent: key,
    understood,
  };
}

const isAnswered = ({ answer, choose }: Outcome) => answer !== undefined || choose !== undefined;

/** "چقدر خرج کردم و قسط بعدیم کیه؟" is two questions. */
const partsOf = (text: string): readonly string[] =>
  text
    .split(/[؟?!\n]+|[.](?=\s)|\s(?:و|and|also|همچنین)\s/u)
    .map((part) => part.trim())
    .filter((part) => part.length > 2);

const mostParts = 3;
const ofMoney = new Set(['spending', 'income', 'paid', 'bought', 'saved', 'got', 'came']);

/** "درآمد و خرج آذر": the time belongs to both, where both speak of money that came or went. */
function understandPart({ db, listener }: Talk, part: string, { text, words, times }: Sentence): Understood {
  const own = readFor(listener, part);
  const [time] = times;
  const isOfMoney = own.heard.some(({ marks }) => marks.some((mark) => ofMoney.has(mark)));
  if (time && times.length === 1 && own.times.length === 0 && isOfMoney) {
    const said = text.slice(words[time.from]!.from, words[time.to - 1]!.to);
    const shared = understand(db, listener, `${said} ${part}`);
    if (shared.answer) return shared;
  }
  return understand(db, listener, own);
}
const quarterHour = 15 * 60_000;

/** What the last sentences of this conversation meant together; undefined when that was too long ago. */
function lastMeaning({ listener, turns }: Talk): { readonly turn: Turn; readonly reading: Sentence } | undefined {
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

/** They speak of a thing that is recorded. */
const ofThings = new Set(
  'thing cheques cheques_covered dues_covered next_installment debt_free installments_of_month with_person goals belonging_worth holding price_of balances reminders dues late'.split(
    ' ',
  ),
);

const kinds = new Set(['cheques', 'loans', 'goal', 'budget', 'dues', 'owing', 'owed']);

/** "مال کدوم بانکه؟" after a cheque: one thing more about it. */
function moreOfThing(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  const sayings = sayingsOf(reading);
  const asking = new Set(sayings.flatMap(({ said }) => said));
  // "تو کارت ملی انقد پول هست؟" holds an account against what was spoken of.
  const places = /ای?ن\s?قدر?(?:\s|$)/.test(reading.text)
    ? reading.pieces.filter((piece) => isAccount(reading, piece))
    : [];
  const isBare = reading.pieces.every((piece) => asking.has(piece) || places.includes(piece));
  const last = sayings.length > 0 && isBare ? lastMeaning(talk) : undefined;
  // "چک‌های این ماه" speaks of others, "چند تا قسطش" of the same.
  const isOther = reading.times.length > 0 && reading.heard.some(({ marks }) => marks.some((mark) => kinds.has(mark)));
  if (!last || isOther || !ofThings.has(last.turn.intent ?? '')) return;
  const bare = { ...reading, pieces: places };
  // What was asked of it meanwhile names nothing.
  const [first] = last.turn.intent === 'thing' ? last.turn.before : [];
  const naming = first ? readFor(listener, first) : last.reading;
  const both = ofSameThing(naming, bare, now, language);
  const said = first ? [first] : [...last.turn.before, last.turn.question];
  const understood = understandOnly(db, listener, both, 'thing');
  if (understood) return { ...outcomeOf(talk, understood), said };
  // "چند می‌ارزه؟" is told as ever, whatever was asked of the gold before.
  const other = first && goesOn(reading) ? outcomeOf(talk, understand(db, listener, both)) : undefined;
  return other?.answer && !other.choose && !other.answer.action ? { ...other, said } : undefined;
}

const asksNothing = new Set(['list', 'how']);

/** "یخچال چی؟" after the interest of a loan: the same of another thing of its kind. */
function ofOtherThing(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const [piece, ...pieces] = reading.pieces;
  const isOnlyName = reading.heard.every(({ marks }) => marks.every((mark) => asksNothing.has(mark)));
  const isMore = reading.times.length + reading.amounts.length + reading.counts.length + reading.unknown.length > 0;
  const last = piece && pieces.length === 0 && isOnlyName && !isMore ? lastMeaning(talk) : undefined;
  if (!piece || last?.turn.intent !== 'thing') return;
  const [first, ...asked] = [...last.turn.before, last.turn.question];
  const naming = readFor(listener, first ?? '');
  const [old, ...others] = naming.pieces;
  const kind = old?.named[0]?.kind ?? old?.parts.find((one) => ofKinds.has(one.kind))?.kind;
  const meant = [...piece.named, ...piece.parts].filter((one) => one.kind === kind);
  if (!old || !kind || others.length > 0 || new Set(meant.map(({ id }) => id)).size !== 1) return;
  const { words, text } = naming;
  const said = `${text.slice(0, words[old.from]!.from)}${meant[0]!.name}${text.slice(words[old.to - 1]!.to)}`;
  const { now, language } = listener.basis;
  const question = asked.at(-1);
  const both = question
    ? ofSameThing(readFor(listener, said), { ...readFor(listener, question), pieces: [] }, now, language)
    : readFor(listener, said);
  const understood = question ? understandOnly(db, listener, both, 'thing') : understand(db, listener, both);
  return understood?.answer
    ? { ...outcomeOf(talk, understood), said: question ? [said, question] : [said] }
    : undefined;
}
const ofKinds = new Set(['plan', 'cheque', 'goal', 'person', 'belonging']);

/** "نون ۳۰، میوه ۴۰۰": the first thing is prepared, and the rest said next. Each of them has to tell something by itself. */
function firstOfSeveral(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const parts = apart(reading);
  if (!parts) return;
  const tells = (text: string): Understood | undefined => {
    const understood = understand(db, listener, toldIn(text, (part) => readFor(listener, part)) ?? text);
    return understood.answer?.action ? understood : undefined;
  };
  const outcome = tells(parts.first);
  if (!outcome) return;
  const tellsMore = (text: string) => tells(apart(readFor(listener, text))?.first ?? text) !== undefined;
  // "تاکسی تا بازار ۱۴۰، برگشتنی ۱۶۰": the way back was by taxi, too.
  const thing = String(outcome.answer?.action?.payload.description ?? '');
  const rest = [parts.rest, `${thing} ${parts.rest}`].find(tellsMore);
  if (!rest) return;
  const { answer, ...found } = outcomeOf(talk, outcome);
  const text = thenSend(listener.basis, rest);
  return { ...found, answer: answer && { ...answer, text: `${answer.text}\n\n${text}`, followups: [rest] } };
}

/** The one question among what else was told; nothing is proposed from half a sentence. */
function besideChatter(talk: Talk, text: string): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  const aside = asideIn(text, (part) => readFor(listener, part));
  if (!aside) return;
  const { question, isWhole, about } = aside;
  const readings = [...(isWhole ? [question] : []), ...about.map((one) => together(one, question, now, language))];
  for (const reading of readings) {
    const outcome = outcomeOf(talk, understand(db, listener, reading));
    const { answer } = outcome;
    if (answer && !outcome.choose && !answer.action && !answer.isAsking) return outcome;
  }
}

/**
 * "چک مدرسه هستی چندمه؟ شوهرم هی میپرسه": what nobody could use decides nothing where it is clear what is asked of which debt.
 * @param isExact only what nothing else would answer rightly, such as on which weekday a cheque is due
 */
function inPassing(talk: Talk, text: string, isExact: boolean): Outcome | undefined {
  const { db, listener } = talk;
  const aside = asideIn(text, (part) => readFor(listener, part));
  const last = lastMeaning(talk);
  // What was told beside the last question may name what it was about.
  const earlier = last ? [last.reading, readFor(listener, last.turn.question)] : [];
  const readings = [...(aside ? [aside.question] : []), readFor(listener, text)];
  for (const reading of [...readings, ...earlier.flatMap((before) => readings.map((one) => ({ ...one, before })))]) {
    const understood = understandOnly(db, listener, reading, 'ledger', { isExact });
    if (understood) return outcomeOf(talk, understood);
  }
}

/** Nothing is written down, and nothing chosen, by a part of what was said. */
function plainly(talk: Talk, reading: Sentence | string | undefined): Outcome | undefined {
  if (!reading) return;
  const outcome = outcomeOf(talk, understand(talk.db, talk.listener, reading));
  const { answer, choose } = outcome;
  return answer && !choose && !answer.action && !answer.isAsking ? outcome : undefined;
}

const longestReply = 7;
/** "یکی ۱۴۰ میلیون" */
const ofThatOne = /^\s*(?:یکی|یه دونه|دونه|دانه|گرمی|کلا|جمعا|همش|همه‌اش|سرجمع)/u;

/** "بابت چه بود؟" was asked, and "کلاس خیاطی" says it, which means nothing by itself. */
function replied(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  if (reading.words.length > longestReply || isAskedIn(reading.text)) return;
  const last = lastMeaning(talk);
  if (!last) return;
  // "بودجه بذار" lacks both what for and how much.
  const { amounts, counts, pieces, unknown } = last.reading;
  const isOpen = amounts.length + counts.length + pieces.length + unknown.length === 0;
  if (!isOpen && isFurtherThing(reading)) return;
  if (!last.turn.choose && !understand(db, listener, last.reading).answer?.isAsking) return;
  if (!isOpen && !ofThatOne.test(reading.text) && understand(db, listener, reading).answer?.action) return;
  const outcome = outcomeOf(talk, understand(db, listener, together(last.reading, reading, now, language)));
  // Debts have a form of their own, to which the answer leads.
  const isForm = outcome.answer?.links?.some(({ route }) => route.includes('?')) && !outcome.answer.isAsking;
  // "برنامه‌ی این ماه" after "یک تراکنش را حذف کن" deletes nothing.
  const isOther = outcome.intent === 'deed' && isAnswered(outcomeOf(talk, understand(db, listener, reading)));
  if (isOther || !(outcome.answer?.action ?? isForm)) return;
  return { ...outcome, said: [...last.turn.before, last.turn.question] };
}

/** Debts have a form of their own, to which the answer leads. */
const leadsToForm = ({ answer }: Outcome) =>
  answer?.isAsking !== true && answer?.links?.some(({ route }) => /[?&](?:new|ask)=/.test(route)) === true;

/** The time of which one spoke, as it was said. */
function timeSaid({ listener, turns }: Talk): string {
  const [turn] = turns;
  const said = turn ? [...turn.before, turn.question].map((text) => readFor(listener, text)) : [];
  const reading = said.findLast(({ times }) => times.length === 1);
  const [time] = reading?.times ?? [];
  return reading && time ? reading.text.slice(reading.words[time.from]!.from, reading.words[time.to - 1]!.to) : '';
}

/** Where much is told around a question. */
function byGist(talk: Talk, reading: Sentence, isSure = false): Outcome | undefined {
  const last = lastMeaning(talk);
  // Who was asked something answers that first.
  if (isSure && last?.turn.choose) return;
  const found = inShort(talk.db, talk.listener, reading, last?.reading, isSure);
  if (!found) return;
  const outcome = outcomeOf(talk, found.understood);
  return found.isFurther ? { ...outcome, said: [...last!.turn.before, last!.turn.question] } : outcome;
}

function route(talk: Talk, text: string): Outcome {
  const owned = ownedIn(talk, text);
  // "بدهی‌اش را از حساب خرج خانه دادم، سه میلیون" asks for the worth of no home.
  const told = owned?.isSure && !owned.answer.action && !/[؟?]/.test(text) ? usualRoute(talk, text) : undefined;
  if (told && (told.answer?.action || leadsToForm(told))) return told;
  const usual = owned?.isSure ? undefined : usualRoute(talk, text);
  if (!owned || (usual && isAnswered(usual))) return usual!;
  const { replaces, ...found } = owned;
  const { sources = [] } = owned.answer;
  return { ...found, sources, layer: layers.intent, reason: 'matched', ...(replaces && { replaces }) };
}

function usualRoute(talk: Talk, typed: string): Outcome {
  const { db, listener } = talk;
  const text = askedIn(typed, (part) => readFor(listener, part));
  const { now, language } = listener.basis;
  // What comes before a semicolon or a blank line only leads up to the question, unless it told the figure.
  const last =
    text
      .split(/[؛;—]|\n\n/)
      .at(-1)!
      .trim() || text;
  const isFigured = ({ amounts, counts }: Sentence) => amounts.length + counts.length > 0;
  const isTold =
    last !== text && !isAskedIn(text) && !isFigured(readFor(listener, last)) && isFigured(readFor(listener, text));
  const end = isTold ? text : last;
  const asked = talk.turns.length > 0 ? inFull(end, timeSaid(talk)) : end;
  const reading = readFor(listener, asked);
  const more = ofOtherThing(talk, reading) ?? moreOfThing(talk, reading);
  if (more) return more;
  const reply = replied(talk, reading);
  if (reply) return reply;
  const again = isOnceMore(reading) ? lastMeaning(talk) : undefined;
  const another = again && outcomeOf(talk, understand(db, listener, together(again.reading, reading, now, language)));
  if (another?.answer?.action) return { ...another, said: [...again!.turn.before, again!.turn.question] };
  const further = correctionIn(reading, (part) => readFor(listener, part), lastMeaning(talk)?.reading) ?? reading;
  const isAdjusting = !goesOn(further);
  const earlier = !isAdjusting || mayAdjust(further) ? lastMeaning(talk) : undefined;
  if (earlier) {
    const both = understand(db, listener, together(earlier.reading, further, now, language));
    const outcome = outcomeOf(talk, both);
    const isForm = outcome.answer?.action !== undefined || leadsToForm(outcome);
    const isProposed = isForm && !isOnlyAsked(reading);
    const isOther = both.key === 'deed' && isAnswered(outcomeOf(talk, understand(db, listener, reading)));
    if (isAnswered(outcome) && !isOther && (isProposed || (!isAdjusting && !isForm))) {
      const isCorrection = outcome.answer?.action && earlier.turn.layer !== layers.choices;
      const written = talk.saved.find(({ turnId }) => turnId === earlier.turn.id);
      if (isCorrection && written) return corrected(talk, outcome, earlier, written);
      return {
        ...outcome,
        said: [...earlier.turn.before, earlier.turn.question],
        ...(isCorrection && { replaces: earlier.turn.id }),
      };
    }
  }
  const written = writtenAfterAsking(talk, reading);
  if (written) return written;
  const same = isUnnamed(reading) ? ofTheSame(talk, reading) : undefined;
  if (same) return same;
  // "چک مدرسه بیست و هشتمه، دو روز قبلش بهم بگو": who wants something done tells around it what it is about.
  const isNote = reading.heard.some(({ marks }) => marks.includes('note'));
  const settled = isNote ? undefined : understandOnly(db, listener, reading, 'settled', {});
  if (settled) return outcomeOf(talk, settled);
  const wanted = isWanted(reading) ? outcomeOf(talk, understand(db, listener, reading)) : undefined;
  if (wanted?.answer?.action ?? (wanted?.intent === 'deed' && wanted.answer)) return wanted;
  const several = firstOfSeveral(talk, reading);
  if (several) return several;
  // "چکی به مبلغ هفت میلیون دریافت کردم؛ سررسید ۲۰ بهمن"
  const joined = last !== text && !isAskedIn(text) ? text.replace(/[؛;—]|\n\n/g, '،') : undefined;
  const wholly = joined === undefined ? undefined : outcomeOf(talk, understand(db, listener, joined));
  if (wholly?.answer?.action) return wholly;
  const whole = outcomeOf(talk, understand(db, listener, reading));
  const told = toldIn(text, (part) => readFor(listener, part));
  if (told && told !== asked) {
    const outcome = outcomeOf(talk, understand(db, listener, told));
    const isForm = leadsToForm(outcome) && !leadsToForm(whole);
    if ((outcome.answer?.action ?? outcome.choose) || isForm) return outcome;
  }
  const beside = leadsToForm(whole) ? undefined : besideChatter(talk, text);
  if (beside) return beside;
  const hasty = whole.choose ? undefined : toldIn(text, (part) => readFor(listener, part), true);
  const rest = hasty === undefined ? undefined : outcomeOf(talk, understand(db, listener, hasty));
  if (rest && (rest.answer?.action || (leadsToForm(rest) && !leadsToForm(whole)))) return rest;
  if (isAnswered(whole) && pointsBack(reading) && !whole.answer?.action && whole.intent !== 'deed') {
    const { answer: _, choose: __, ...unsure } = whole.understood!;
    return outcomeOf(talk, unsure);
  }
  if (whole.choose && !whole.answer) return denied(talk, text) ?? whole;
  if (isAnswered(whole)) return whole;
  const parts = partsOf(asked);
  if (parts.length > 0 && parts.length <= mostParts && parts[0] !== asked) {
    const outcomes = parts.map((part) => outcomeOf(talk, understandPart(talk, part, reading)));
    // Half an answer would pass for a whole one, and a conversation has room for one proposal at a time.
    const answers = outcomes.filter((outcome) => outcome.answer && !outcome.choose);
    const proposals = answers.filter(({ answer }) => answer!.action).length;
    // "دلار از ۱۶۰ رد شد؟" tells nothing without its question mark, either.
    const isAskedLast = /[؟?]\s*$/.test(asked) && outcomes.at(-1)?.answer?.action !== undefined;
    if (answers.length === parts.length && proposals < 2 && !isAskedLast) return inOne(answers);
  }
  return pared(talk, text) ?? denied(talk, text) ?? ofTheSame(talk, reading) ?? whole;
}

/** What was only asked about is to be written down now. */
function writtenAfterAsking(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const last = lastMeaning(talk);
  const isProposed = tools[intentsOf(db).intents.get(last?.turn.intent ?? '')?.tool ?? '']?.drafts === true;
  const written = last && !isProposed ? writtenNow(last.reading, reading) : undefined;
  const outcome = written && outcomeOf(talk, understand(db, listener, written.said));
  return outcome?.answer?.action ? { ...outcome, said: [written!.name] } : undefined;
}

/** What names nothing by itself is asked of what was spoken of. */
function ofTheSame(talk: Talk, reading: Sentence): Outcome | undefined {
  const { db, listener } = talk;
  const { now, language } = listener.basis;
  const last =
    reading.pieces.length + reading.unknown.length === 0 && asksMore(reading) ? lastMeaning(talk) : undefined;
  if (!last || last.reading.pieces.length === 0 || last.turn.layer === layers.choices) return;
  // What was paid is no sum that is to be spent, and the card with which it was paid is not spoken of.
  const things = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  const pieces = things.length > 0 && reading.amounts.length === 0 ? things : last.reading.pieces;
  const named = { ...last.reading, amounts: [], counts: [], pieces };
  const outcome = outcomeOf(talk, understand(db, listener, ofSameThing(named, reading, now, language)));
  const { answer } = outcome;
  if (!answer || outcome.choose || answer.action || answer.isAsking) return;
  return { ...outcome, said: [...last.turn.before, last.turn.question] };
}

/** "مگه ندادیم؟", "خانمم میگه ندادیم", "داده یا باید زنگ بزنم": the same asked plainly. */
function denied(talk: Talk, text: string): Outcome | undefined {
  const inner = reportedIn(text);
  for (const plain of [text, inner, withoutChoice(text)]) {
    if (!plain) continue;
    const turned = affirmed(plain);
    for (const said of [turned, plain === text ? undefined : plain]) {
      if (!said) continue;
      const outcome = outcomeOf(talk, understand(talk.db, talk.listener, said));
      const isPlain = outcome.answer && !outcome.choose && !outcome.answer.action && !outcome.answer.isAsking;
      const found = isPlain ? outcome : (pared(talk, said) ?? besideChatter(talk, said));
      if (!found?.answer) continue;
      return said === turned ? { ...found, answer: { ...found.answer, text: answeredToNo(found.answer.text) } } : found;
    }
  }
}

/** What was asked, without the explanations around it. */
function pared(talk: Talk, text: string): Outcome | undefined {
  for (const said of paredOf(text, (part) => readFor(talk.listener, part))) {
    const outcome = plainly(talk, said);
    if (outcome) return outcome;
  }
}

/** What was written down already is changed, and only in what was named now. */
function corrected(
  { db, listener }: Talk,
  outcome: Outcome,
  { turn, reading }: { readonly turn: Turn; readonly reading: Sentence },
  { id }: Saved,
): Outcome {
  const before = understand(db, listener, reading).answer?.action?.payload ?? {};
  const { action } = outcome.answer!;
  const isOther = ([name, value]: readonly [string, unknown]) => name !== 'kind' && value !== before[name];
  const payload = { id, ...Object.fromEntries(Object.entries(action!.payload).filter(isOther)) };
  const isTransaction = action!.type === 'create_transaction';
  const said = [...turn.before, turn.question];
  if (!isTransaction) return { ...outcome, said };
  return {
    ...outcome,
    said,
    answer: { ...outcome.answer!, action: { ...action!, type: 'edit_transaction', payload } },
  };
}

function inOne(outcomes: readonly Outcome[]): Outcome {
  const [first] = outcomes;
  if (outcomes.length === 1) return first!;
  const answers = outcomes.map(({ answer }) => answer!);
  const all = <T>(of: (answer: Answer) => readonly T[] | undefined) => answers.flatMap((answer) => of(answer) ?? []);
  const action = answers.find((answer) => answer.action)?.action;
  return {
    ...first!,
    answer: {
      text: answers.map(({ text }) => text).join('\n\n'),
      visuals: all(({ visuals }) => visuals),
      links: all(({ links }) => links),
      about: all(({ about }) => about),
      ...(action && { action }),
    },
    sources: [...new Set(outcomes.flatMap(({ sources }) => sources ?? []))],
  };
}

/** "۲ میلیون" or "امیر" may be written instead of chosen; undefined where that fits none or several. */
function optionFor(
  { key, text = '' }: NonNullable<Asked['clarified']>,
  options: readonly Option[],
  homeRials: number,
): Option | undefined {
  const [amount] = amountsIn(wordsOf(text), homeRials);
  const words = plainWords(text);
  const meant = options.filter(
    ({ kind, id, label }) =>
      id === key ||
      (kind === 'amount'
        ? id === String(amount?.rials)
        : words.length > 0 && words.every((word) => plainWords(label).includes(word))),
  );
  return meant.length === 1 ? meant[0] : undefined;
}

/** The reading or record that the person chose, of a question that was asked before. */
function chosen(talk: Talk, { choice, clarified }: Asked): Outcome | undefined {
  const { db, person, listener } = talk;
  const turn = choice || clarified ? findTurn(db, person.id, (choice ?? clarified)!.turnId) : undefined;
  if (!turn) return;
  const code = choice ? choice.code : turn.intent;
  const intent = code ? intentsOf(db).intents.get(code) : undefined;
  if (!intent) return;
  const option = clarified ? optionFor(clarified, turn.choose?.options ?? [], listener.hearing.homeRials) : undefined;
  if (clarified && !option) return;
  if (choice) noteChoice(db, turn.id, choice.code);
  const { basis } = listener;
  const sources = tools[intent.tool]!.sources;
  const found = {
    sources,
    layer: isOwn(intent.key) ? layers.intent : layers.tool,
    reason: 'matched',
    intent: intent.key,
  } as const;
  const said = turn.before;
  // What this reading cannot explain, the person has explained by choosing it.
  const tried = understandAs(db, listener, [...turn.before, turn.question], intent.key, option);
  if (tried?.answer || tried?.choose)
    return { ...found, answer: tried.answer, choose: tried.choose, said: [...said, turn.question] };
  if (!choice) return;
  // The question speaks of more than it knows: then it is answered as it was offered.
  const asOffered = understandAs(db, listener, [questionOf(intent, basis.t)], intent.key);
  return { ...found, answer: asOffered?.answer ?? { text: sayItLike(intent, basis) } };
}

/** Where an answer has no single entries to show, this tells more of the same matter. */
const deeper: Readonly<Record<string, string>> = {
  ...{ next_installment: 'debts', debt_free: 'debts', installments_of_month: 'debts', who_owes: 'debts' },
  ...{ debts: 'debt_order', dues_share: 'commitments', next_income: 'earned', dues: 'plan', cheques: 'dues' },
  ...{ health: 'plan', runs_short: 'plan', a_day: 'plan', plan: 'dues', review: 'compare', compare: 'trend' },
  ...{ balances: 'net_worth', net_worth: 'assets', assets: 'best_asset', saved: 'compare', capacity: 'cut_down' },
  ...{ goals: 'capacity', budgets: 'compare', reserve: 'capacity', cut_down: 'trend' },
};

/** "More detail": the last answer by its single entries, or more of the same matter. */
function inDetail({ db, listener, turns }: Talk): Outcome | undefined {
  const last = turns.find(({ intent, layer }) => intent && layer !== layers.choices && intent !== 'more');
  const { intents } = intentsOf(db);
  const held = intents.get(last?.intent ?? '');
  if (!last || !held) return;
  const said = [...last.before, last.question];
  const before = understandAs(db, listener, said, held.key)?.answer;
  const listed = understandAs(db, listener, said, held.key, undefined, { shape: 'list' })?.answer;
  const next = intents.get(deeper[held.key] ?? '');
  const { t } = listener.basis;
  const isNew = listed && listed.text !== before?.text;
  const further = next && understandAs(db, listener, [questionOf(next, t)], next.key)?.answer;
  const rest = {
    text: t('بیشتر از این چیزی ثبت نشده است.', 'Nothing more than that is recorded.', 'لم يُسجَّل أكثر من ذلك.'),
    links: before?.links ?? [],
  };
  const { sources } = tools[(isNew || !next ? held : next).tool]!;
  return {
    ...{ answer: isNew ? listed : (further ?? rest), sources },
    ...{ layer: layers.intent, reason: 'matched', intent: 'more' },
  };
}

function fromKnowledge(
  { db, listener: { basis } }: Talk,
  text: string,
  source: 'staff' | 'guide',
): Outcome | undefined {
  const known = switchOf(db, 'assistant.layer.curated') && knownAnswer(db, text, basis.language, source);
  if (!known) return;
  const answer = { text: known.answer };
  return { answer, sources: ['explain_feature'], layer: layers.knowledge, reason: 'matched', intent: known.id };
}

/** How something is done in the app. A question that is offered or taught is never one of these. */
function fromHelp({ listener: { basis }, turns }: Talk, reading: Sentence, outcome: Outcome): Outcome | undefined {
  if (isAnswered(outcome) && outcome.understood?.by === 'phrase') return;
  const { isSure } = outcome;
  const isAsking = outcome.choose !== undefined || outcome.answer?.isAsking;
  const isAction = outcome.answer?.action !== undefined;
  const otherwise = isSure
    ? 'sure'
    : isAction
      ? 'proposal'
      : isAsking
        ? 'question'
        : isAnswered(outcome)
          ? 'figures'
          : 'nothing';
  const [last] = turns;
  const before = last && isHelp(last.intent) ? last.question : undefined;
  const help = helpFor({ reading, language: basis.language, otherwise, before });
  if (!help) return;
  return {
    answer: helpAnswer(help, basis),
    ...{ sources: ['explain_feature'], layer: layers.knowledge, reason: 'matched', intent: helpIntent(help) },
  };
}

/** What the person once asked to be remembered, where it speaks of the same. */
function fromNotes({ db, person, listener: { basis } }: Talk, text: string): Outcome | undefined {
  const note = noteAbout(db, person.id, text);
  if (!note) return;
  const { t } = basis;
  const answer = {
    text: t(
      `این را گفته بودی یادم بماند: «${note}»`,
      `You asked me to remember: “${note}”`,
      `طلبت مني أن أتذكر: «${note}»`,
    ),
  };
  return { answer, sources: ['remember_fact'], layer: layers.intent, reason: 'matched', intent: 'remember' };
}

/** Said just as it is offered. "Record an expense" lacks the expense. */
function announced({ db, listener: { basis } }: Talk, { reading }: Understood): Outcome | undefined {
  const { intents, taught } = intentsOf(db);
  const intent = intents.get(taught.sameAs(reading)?.key ?? '');
  if (!intent || !tools[intent.tool]!.drafts) return;
  return {
    answer: { text: sayItLike(intent, basis), isAsking: true },
    layer: layers.intent,
    reason: 'matched',
    intent: intent.key,
  };
}

function answerFor(talk: Talk, asked: Asked): Outcome {
  const { db } = talk;
  const { question } = asked;
  const after = chosen(talk, asked);
  if (after) return after;
  const known = fromKnowledge(talk, question, 'staff');
  if (known) return known;
  const isOn = switchOf(db, 'assistant.layer.intent');
  const reading = readFor(talk.listener, question);
  // "تاکسی بیشتر شد یا بنزین؟" asks for no details.
  const isPlain = reading.pieces.length + reading.times.length === 0;
  const isMore = isOn && isPlain && intentsOf(db).taught.sameAs(reading)?.key === 'more';
  if (isMore) return inDetail(talk) ?? { layer: layers.choices, reason: 'context_dep', intent: null };
  // "سکه رو بفروشم میرسه یا وام بگیرم" is about the coins.
  const isOfAssets = reading.pieces.some(({ named }) => named.some(({ kind }) => kind === 'asset'));
  // "بیست تومن به نونوا کم داده بودم امروز بردم دادم" tells, and asks for nothing.
  const isTold = !/[؟?]/.test(question) && toldIn(question, (part) => readFor(talk.listener, part), true) !== undefined;
  const exact = isOn && !isOfAssets && !isTold ? inPassing(talk, question, true) : undefined;
  if (exact) return exact;
  const claimed = isOn ? plainly(talk, withoutClaim(reading)) : undefined;
  if (claimed) return claimed;
  const found = route(talk, withoutPurpose(withoutAssent(question)));
  // What was said just as it is offered, and what the office keeps an intent from, is not answered by another road.
  const isOpen = isOn && !isAnswered(found) && !found.understood?.excluded.length;
  const isOffered = isOpen && found.understood !== undefined && announced(talk, found.understood) !== undefined;
  const outcome =
    (isOpen && !isOffered ? (plainly(talk, withoutClauses(reading)) ?? inPassing(talk, question, false)) : undefined) ??
    found;
  // "قفل ماشین خراب شد، ۱۲۰۰ گرفت" asks for no lock of the app.
  const help = isOn && !(isTold && isAnswered(outcome)) ? fromHelp(talk, reading, outcome) : undefined;
  if (help) return help;
  if (isAnswered(outcome)) return outcome;
  if (!isOn) return fromKnowledge(talk, question, 'guide') ?? { ...outcome, reason: 'switched_off' };
  return (
    (outcome.understood && announced(talk, outcome.understood)) ??
    fromNotes(talk, question) ??
    fromKnowledge(talk, question, 'guide') ??
    inPersian(talk, asked) ??
    outcome
  );
}

/** Arabic for which the lexicon has no words is read as Persian, word by word. */
function inPersian(talk: Talk, asked: Asked): Outcome | undefined {
  const { hearing } = talk.listener;
  if (hearing.written || languageOf(asked.question, hearing.language) !== 'ar') return;
  const listener = { ...talk.listener, hearing: { ...hearing, written: 'fa' as const } };
  const question = arabicInPersian(asked.question, hearing.names.isWritten);
  const outcome = decided({ ...talk, listener }, { ...asked, question });
  return isAnswered(outcome) ? outcome : undefined;
}

/** What people tell beside a question decides nothing: where a few words show what they are after, these are answered. */
function decided(talk: Talk, asked: Asked): Outcome {
  const isNew = !asked.choice && !asked.clarified && switchOf(talk.db, 'assistant.layer.intent');
  const reading = readFor(talk.listener, asked.question);
  const surely = isNew ? byGist(talk, reading, true) : undefined;
  if (surely) return fromKnowledge(talk, asked.question, 'staff') ?? surely;
  const outcome = answerFor(talk, asked);
  // What the office keeps an intent from is not answered by another road.
  const isOpen = isNew && !isAnswered(outcome) && !outcome.understood?.excluded.length;
  return (isOpen ? byGist(talk, reading) : undefined) ?? outcome;
}

/** The same road without a trace, for the office: as if it were said first thing in a conversation. */
export const tryQuestion = (db: Database, person: Person, listener: Listener, question: string): Outcome =>
  decided(
    { db, person, listener, turns: [], saved: [] },
    { question, sessionId: '', subject: listener.subject, story: null, choice: null, clarified: null },
  );

export function answerQuestion(db: Database, person: Person, asked: Asked): Given {
  const begun = performance.now();
  const turns = lastTurns(db, person.id, asked.sessionId);
  const saved = asked.saved ?? [];
  const aboutOf = ({ id, about }: Turn) => {
    const written = saved.find(({ turnId }) => turnId === id);
    return written ? [written.id] : about;
  };
  const lastAbout = turns.map(aboutOf).find((about) => about.length > 0) ?? [];
  const listener = listenTo(db, person, { subject: asked.subject, story: asked.story, lastAbout });
  const { t } = listener.basis;
  const outcome = decided({ db, person, listener, turns, saved }, asked);
  const choose = outcome.choose && {
    ...outcome.choose,
    prompt: outcome.choose.prompt || t('منظورت کدام است؟', 'Which one do you mean?', 'أيّهما تقصد؟'),
  };
  const polite = courtesy(asked.question, t);
  const unsure = polite ? { text: polite } : outcome.understood ? askBack(outcome.understood, t) : { text: notSure(t) };
  const answer: Answer = outcome.answer ?? (choose ? { text: choose.prompt } : unsure);
  const readings = isAnswered(outcome) ? [] : readingsFor(db, outcome.understood, t, answer.isAsking);
  const turnId = newId();
  if (answer.note) keepNote(db, person.id, answer.note);
  keepTurn(db, {
    id: turnId,
    personId: person.id,
    sessionId: asked.sessionId,
    at: new Date().toISOString(),
    question: asked.question,
    before: outcome.said ?? [],
    layer: outcome.layer,
    reason: outcome.reason,
    intent: outcome.intent,
    tools: outcome.sources ?? [],
    ms: performance.now() - begun,
    about: answer.about ?? [],
    choose: choose ?? null,
  });
  return {
    turnId,
    answer: { ...answer, ...(choose && { choose }) },
    sources: outcome.sources ?? [],
    readings,
    ...(outcome.replaces && { replaces: outcome.replaces }),
    ...(outcome.reason === 'no_route' && !polite && { strange: withoutNames(outcome.understood!) }),
  };
}
