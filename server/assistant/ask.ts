// From a question to its answer: what was said, what it is after, the figures, and a trace of it all.

import { performance } from 'node:perf_hooks';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { askedAsLast } from './affirmed.ts';
import { asMeant } from './as-meant.ts';
import { firstTold, withRest } from './as-told.ts';
import { askedNext } from './asked-next.ts';
import { withBought } from './bought-beside.ts';
import { withGoalCalled } from './called-goals.ts';
import { withPersonCalled } from './called-people.ts';
import { withoutClaim } from './claims.ts';
import { daysLeft, withDaysLeft } from './days-left.ts';
import { inDetail } from './details.ts';
import { withFamily } from './family.ts';
import { further } from './further/index.ts';
import { withoutWrong } from './further/instead.ts';
import { signsIn } from './gist/signs.ts';
import { asksHow, helpAnswer, helpFor, helpIntent, isHelp } from './help/answer.ts';
import { isOwn } from './intents.ts';
import { knownAnswer } from './knowledge.ts';
import { plainWords } from './likeness.ts';
import { plainTurn } from './meant.ts';
import { byName } from './named.ts';
import { keepNote, noteAbout } from './notes.ts';
import { isOffered } from './offered.ts';
import { intentsOf } from './office.ts';
import { orderedIn } from './ordered.ts';
import { otherwise } from './otherwise.ts';
import { languageOf, type Reading as Sentence } from './reading.ts';
import {
  askBack,
  askForNamed,
  courtesy,
  notSure,
  questionOf,
  type Reading,
  readingsFor,
  sayItLike,
  withoutNames,
} from './readings.ts';
import { withoutClauses } from './relative-clauses.ts';
import { withoutLead, withoutRemark } from './remarks.ts';
import { ofRightKind } from './right-kind.ts';
import { afterSaving, route } from './roads.ts';
import { switchOf } from './switches.ts';
import { byGist, inPassing, isAnswered, leadsToForm, type Outcome, plainly, type Saved, type Talk } from './talk.ts';
import { isPlainlyTold, toldIn } from './told.ts';
import type { Answer, Option } from './tool.ts';
import { watchIn } from './tools/deeds/watch.ts';
import { ourShare } from './tools/halved.ts';
import { tools } from './tools.ts';
import { isStrange, sentenceInPersianFrom } from './translated/index.ts';
import { inOwnWords, type Typed } from './translated/own-words.ts';
import { findTurn, keepTurn, lastTurns, layers, noteChoice, type Turn } from './turns.ts';
import { bothAnswered } from './two-questions.ts';
import { type Listener, listenTo, nowhere, readFor, surely, type Understood, understandAs } from './understand.ts';
import { unrepeated } from './unrepeated.ts';
import { withoutAssent, withoutCause, withoutPurpose, withoutRequest } from './words/address.ts';
import { amountsIn } from './words/amounts.ts';
import { withoutDoubt } from './words/doubt.ts';
import { saidToday } from './words/formal.ts';
import { plainlyPut } from './words/phrasing.ts';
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

/** "آذر ۱۴۰۵ ۷۵٬۳۳۴٬۳۷۵ تومان" reads as one long figure. */
const withYearApart = (text: string): string => text.replace(/(?<=\p{L} [1۱][34۳۴][\d۰-۹]{2}) (?=[\d۰-۹])/gu, '، ');

/** The reading or record that the person chose, of a question that was asked before. */
export function chosen(talk: Talk, { choice, clarified }: Asked): Outcome | undefined {
  const { db, person, listener } = talk;
  const found = choice || clarified ? findTurn(db, person.id, (choice ?? clarified)!.turnId) : undefined;
  if (!found) return;
  const { inWords = (text: string) => text } = talk;
  const turn = { ...found, question: inWords(found.question), before: found.before.map(inWords) };
  const code = choice ? choice.code : turn.intent;
  const intent = code ? intentsOf(db).intents.get(code) : undefined;
  if (!intent) return;
  const option = clarified ? optionFor(clarified, turn.choose?.options ?? [], listener.hearing.homeRials) : undefined;
  if (clarified && !option) return;
  if (choice) noteChoice(db, turn.id, choice.code);
  const { basis } = listener;
  const sources = tools[intent.tool]!.sources;
  const matched = {
    sources,
    layer: isOwn(intent.key) ? layers.intent : layers.tool,
    reason: 'matched',
    intent: intent.key,
  } as const;
  const said = turn.before;
  // What this reading cannot explain, the person has explained by choosing it.
  const [first, rest] = firstTold(turn.question);
  const tried = understandAs(db, listener, [...turn.before, first], intent.key, option);
  const answer = withRest(basis, tried?.answer, rest);
  if (answer || tried?.choose) return { ...matched, answer, choose: tried?.choose, said: [...said, turn.question] };
  if (!choice) return;
  // The question speaks of more than it knows: then it is answered as it was offered.
  const asOffered = understandAs(db, listener, [questionOf(intent, basis.t)], intent.key);
  return { ...matched, answer: asOffered?.answer ?? { text: sayItLike(intent, basis) } };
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
function fromHelp(
  { listener: { basis }, turns }: Talk,
  reading: Sentence,
  outcome: Outcome,
  isGist = false,
): Outcome | undefined {
  if (isAnswered(outcome) && outcome.understood?.by === 'phrase') return;
  // "هشدار دلار رو پاک کن" is an order, and asks nothing about the app.
  const isOrder =
    (outcome.intent === 'deed' && outcome.answer !== undefined) ||
    (outcome.intent === 'delete' && outcome.answer?.action !== undefined);
  const isSure = outcome.isSure || isOrder || (outcome.intent === 'alert' && watchIn(reading) !== undefined);
  const isAsking = outcome.choose !== undefined || outcome.answer?.isAsking;
  const isAction = outcome.answer?.action !== undefined;
  const otherwise = isSure
    ? 'sure'
    : isAction
      ? 'proposal'
      : isAsking
        ? 'question'
        : isAnswered(outcome)
          ? isGist
            ? 'gist'
            : 'figures'
          : 'nothing';
  const [last] = turns;
  const before = last && isHelp(last.intent) ? last.question : undefined;
  const help = helpFor({ reading, language: basis.language, otherwise, before });
  if (!help) return;
  return {
    answer: helpAnswer(help, basis, asksHow(reading, basis.language)),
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

/** "قبض برق چند اومد فکر کنم زیاد بود": the question alone, where that has an answer. */
function aloneIfAnswered(talk: Talk, text: string): Outcome {
  const isPlain = ({ answer, choose }: Outcome) => answer && !choose && !answer.action && !answer.isAsking;
  const last = askedAsLast(text);
  const question = withoutRemark(readFor(talk.listener, last ?? text));
  for (const said of [question, last]) {
    const outcome = said === undefined ? undefined : route(talk, said);
    if (outcome && isPlain(outcome)) return outcome;
  }
  return route(talk, text);
}

/** "مهمون داریم گوشت آخرین بار چند خریدیم" */
function askedBehind({ listener }: Talk, text: string): string | undefined {
  const question = withoutRemark(readFor(listener, text)) ?? text;
  return withoutLead(readFor(listener, question));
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
  const isTold = () =>
    !/[؟?]/.test(question) && toldIn(question, (part) => readFor(talk.listener, part), true) !== undefined;
  const exact = isOn && !isOfAssets ? inPassing(talk, question, true) : undefined;
  if (exact && !isTold()) return exact;
  const claimed = isOn ? plainly(talk, withoutClaim(reading)) : undefined;
  if (claimed) return claimed;
  const found = aloneIfAnswered(talk, withoutPurpose(withoutAssent(withoutDoubt(plainlyPut(withoutCause(question))))));
  // What was said just as it is offered, and what the office keeps an intent from, is not answered by another road.
  const isOpen = isOn && !isAnswered(found) && !found.understood?.excluded.length;
  const isOffered = isOpen && found.understood !== undefined && announced(talk, found.understood) !== undefined;
  const outcome =
    (isOpen && !isOffered
      ? (plainly(talk, withoutClauses(reading)) ??
        inPassing(talk, question, false) ??
        plainly(talk, askedBehind(talk, question)))
      : undefined) ?? found;
  // "قفل ماشین خراب شد، ۱۲۰۰ گرفت" asks for no lock of the app.
  const help = isOn ? fromHelp(talk, reading, outcome) : undefined;
  if (help && !(isAnswered(outcome) && isTold())) return help;
  if (isAnswered(outcome)) return outcome;
  if (!isOn) return fromKnowledge(talk, question, 'guide') ?? { ...outcome, reason: 'switched_off' };
  return (
    (outcome.understood && announced(talk, outcome.understood)) ??
    fromNotes(talk, question) ??
    fromKnowledge(talk, question, 'guide') ??
    outcome
  );
}

/** Arabic and English are read as Persian, in which more is understood, and answered in their own words. */
function inPersian(talk: Talk, asked: Asked): Outcome | undefined {
  const { hearing } = talk.listener;
  const { language, names } = hearing;
  const persianOf = sentenceInPersianFrom(languageOf(asked.question, language));
  if (hearing.written || !persianOf) return;
  const listener = { ...talk.listener, hearing: { ...hearing, written: 'fa' as const } };
  const translated = new Map<string, Typed>();
  const persian = (typed: string): string => {
    const read = sentenceInPersianFrom(languageOf(typed, language))?.(typed, names);
    if (!read) return typed;
    translated.set(read.text, { typed, said: read.said });
    return read.text;
  };
  if (isStrange(persianOf(asked.question, names), languageOf(asked.question, language))) return;
  const question = persian(withoutRequest(asked.question));
  const turns = talk.turns.map((turn) => ({
    ...turn,
    question: persian(turn.question),
    before: turn.before.map(persian),
  }));
  const outcome = decided(goingOn({ ...talk, listener, turns, inWords: persian }), { ...asked, question });
  if (!isAnswered(outcome)) return;
  const { answer, said } = outcome;
  return {
    ...outcome,
    ...(said && { said: said.map((text) => translated.get(text)?.typed ?? text) }),
    ...(answer && { answer: inOwnWords(answer, [...translated.values()], names, language === 'fa') }),
  };
}

/** "ورودی و خروجی" are no file, "از بودجه رد شدیم، کدومش؟" asks for one of the budgets, and "رد میشیم اگه یه میلیون بدیم؟" for figures. */
const helpBeside = (talk: Talk, reading: Sentence, outcome: Outcome) =>
  signsIn(reading).has('inOut') ||
  reading.amounts.length > 0 ||
  reading.heard.some(({ marks }) => marks.includes('which'))
    ? undefined
    : fromHelp(talk, reading, outcome, true);

/** What people tell beside a question decides nothing: where a few words show what they are after, these are answered. */
function decided(talk: Talk, asked: Asked): Outcome {
  const isNew = !asked.choice && !asked.clarified && switchOf(talk.db, 'assistant.layer.intent');
  const reading = readFor(talk.listener, asked.question);
  const next = isNew && !talk.isRestated ? further(talk, reading) : undefined;
  if (next) return next;
  const surely = isNew && !isPlainlyTold(reading) ? byGist(talk, reading, true) : undefined;
  // "بودجه یعنی چی؟ یعنی اگه رد کنم…" asks about the app.
  if (surely) return fromKnowledge(talk, asked.question, 'staff') ?? helpBeside(talk, reading, surely) ?? surely;
  const outcome = answerFor(talk, asked);
  // What the office keeps an intent from is not answered by another road.
  const isOpen = isNew && !isAnswered(outcome) && !outcome.understood?.excluded.length;
  return (isOpen ? byGist(talk, reading) : undefined) ?? outcome;
}

const plain = { sessionId: '', subject: nowhere, story: null, choice: null, clarified: null };

/** With all that may be asked again in an earlier place of the conversation. */
function goingOn(talk: Omit<Talk, 'askedAt'>): Talk {
  const known = new Map<string, Outcome>();
  const askedAt = (turns: Talk['turns'], question: string): Outcome => {
    const place = `${turns[0]?.id} ${question}`;
    const named =
      known.get(place) ??
      (question.includes('«') ? inPlainWords(talk, question) : withPersonCalled(talk.listener, question));
    const outcome =
      typeof named === 'object'
        ? named
        : decided(goingOn({ ...talk, turns, isRestated: turns.length === talk.turns.length }), {
            ...plain,
            question: named,
          });
    known.set(place, outcome);
    return outcome;
  };
  return { ...talk, askedAt };
}

/** It answers, and neither asks back nor writes down what was only asked. */
const isPlain = ({ answer, choose }: Outcome, question: string) =>
  answer !== undefined && !choose && !answer.isAsking && !(answer.action && /[؟?]\s*$/.test(question));

function answered(before: Omit<Talk, 'askedAt'>, asked: Asked): Outcome {
  const talk = goingOn(before);
  const { question } = asked;
  const conditional = otherwise(talk, question, (part) => answered(before, { ...asked, question: part }));
  if (conditional) return conditional;
  const { taught } = intentsOf(talk.db);
  const reading = readFor(talk.listener, question);
  // What is offered, and what the office taught, is taken as it stands.
  if (isOffered(question)) return decided(talk, asked);
  const isTaught = taught.sameAs(reading) !== undefined || (taught.near(reading)[0]?.score ?? 0) >= surely;
  const asTaught = isTaught ? decided(talk, asked) : undefined;
  if (asTaught && isPlain(asTaught, question)) return asTaught;
  const persian = inPersian(talk, asked);
  const isSure = persian !== undefined && isPlain(persian, question);
  // What was bought is best called as it was said, where that was understood.
  const isTold = persian?.answer?.action !== undefined && languageOf(question, talk.listener.hearing.language) === 'en';
  if (isSure && !isTold) return persian;
  const own = asTaught ?? decided(talk, asked);
  // Which way money went is asked rather than guessed.
  const isWay = persian?.choose?.options.some(({ id }) => id === 'daramad') === true;
  const isGuess = isWay && (own.answer?.action !== undefined || leadsToForm(own));
  const isOwn = isPlain(own, question) && !isGuess && (!isSure || own.answer?.action !== undefined);
  return persian && !isOwn ? persian : own;
}

/** In the plain words of the assistant names stand in guillemets: nothing else can be meant by them. */
function inPlainWords(talk: Omit<Talk, 'askedAt'>, question: string): Outcome | string {
  const ofGoal = withGoalCalled(talk, question);
  if (typeof ofGoal === 'object') return ofGoal;
  return byName(talk.db, talk.listener, ofGoal ?? question) ?? ofGoal ?? question;
}

/** "أخوي" was put into plain words as "برادرم". */
function inTheirWords({ hearing: { language, names } }: Listener, typed: string, outcome: Outcome): Outcome {
  const read = sentenceInPersianFrom(languageOf(typed, language))?.(typed, names);
  const { answer } = outcome;
  if (!read || !answer) return outcome;
  return { ...outcome, answer: inOwnWords(answer, [{ typed, said: read.said }], names, language === 'fa') };
}

/** Written words and the family's relatives are put as the rest of the assistant knows them. */
const asSaidToday = (listener: Listener, text: string): string => withFamily(saidToday(text), listener);

/** The first of two questions, as the second goes on with it. */
const asTurn = (talk: Omit<Talk, 'askedAt'>, question: string, { said, plain, answer, ...outcome }: Outcome): Turn => ({
  ...{ id: '', personId: talk.person.id, sessionId: '', at: new Date().toISOString(), question },
  ...{ before: said ?? [], plain: plain ?? null, layer: outcome.layer, reason: outcome.reason, intent: outcome.intent },
  ...{ tools: [], ms: 0, choice: null, about: answer?.about ?? [], choose: null },
});

function heard(talk: Omit<Talk, 'askedAt'>, typed: Asked): Outcome {
  const said = { ...typed, question: asSaidToday(talk.listener, typed.question) };
  const whole = heardAsOne(talk, said);
  const isFree = !said.choice && !said.clarified && switchOf(talk.db, 'assistant.layer.intent');
  const isKnown = isOffered(said.question) || intentsOf(talk.db).taught.sameAs(readFor(talk.listener, said.question));
  if (!isFree || isKnown) return whole;
  const answered = (question: string, first?: readonly [string, Outcome]) => {
    const turns = first ? [asTurn(talk, ...first), ...talk.turns] : talk.turns;
    return heardAsOne({ ...talk, turns }, { ...said, question });
  };
  const thingsIn = (text: string) =>
    readFor(talk.listener, text).pieces.flatMap(({ named, parts }) => [...named, ...parts].map(({ id }) => id));
  return bothAnswered(said.question, whole, answered, thingsIn);
}

/** Who is not understood goes on with what was spoken of before: "این ماه دادم؟" after "تا آخر سال چقد میشه". */
const understood = ({ listener, turns }: Omit<Talk, 'askedAt'>): readonly Turn[] => {
  const isLost = ({ layer, intent, choose, question }: Turn) => {
    const isOpen = layer === layers.choices && intent === null && choose === null;
    const { pieces, unknown } = isOpen ? readFor(listener, question) : { pieces: [], unknown: [] };
    return isOpen && pieces.length + unknown.length === 0;
  };
  const first = turns.findIndex((turn) => !isLost(turn));
  return first > 0 ? turns.slice(first) : turns;
};

/** "لطفاً کم کنید.": behind an order it tells nothing; what happened ends with it, and is no question. */
const fullStop = /(?<=(?<!\p{L})(?:کن|کنید|کنیم|بگو|بگویید|بده|بدید|بدهید|بفرمایید))\s*\.\s*$/u;

/** What was offered, taught or chosen is taken as it stands; all else as it was meant. */
function heardAsOne(spoken: Omit<Talk, 'askedAt'>, said: Asked): Outcome {
  const talk = { ...spoken, turns: understood(spoken) };
  const { db, listener, turns } = talk;
  const isFree = !said.choice && !said.clarified && switchOf(db, 'assistant.layer.intent');
  const days = isFree ? daysLeft(listener, said.question) : undefined;
  if (days) return { answer: days, layer: layers.intent, reason: 'matched', intent: 'days_left' };
  const called = orderedIn(listener, said.question) ?? withPersonCalled(listener, said.question).replace(fullStop, '');
  const named = isFree ? inPlainWords(talk, called) : said.question;
  if (typeof named === 'object') return named;
  const asked = { ...said, question: named };
  const typed = () => answered({ ...talk, turns: turns.map(plainTurn) }, asked);
  const isPlain = isOffered(named) || /«[^»]+»/.test(named);
  if (!isFree || isPlain || intentsOf(db).taught.sameAs(readFor(listener, named))) return typed();
  const plainly = (plain: string) => {
    const answer = inPlainWords(talk, plain);
    const hearing = { ...listener.hearing, written: 'fa' as const };
    const inPersian = { ...talk, listener: { ...listener, hearing }, turns: [] };
    const found = typeof answer === 'object' ? answer : answered(inPersian, { ...asked, question: answer });
    const told = inTheirWords(listener, named, found);
    // "بدهی فتحی" may sound like news, and is answered.
    return told.answer?.action || leadsToForm(told) ? told : { ...told, plain };
  };
  const meant = askedNext(talk, named, typed, plainly) ?? asMeant(talk, named, typed, plainly);
  const [last] = turns;
  const heard = ofRightKind(listener, named, meant, plainly, last ? [...last.before, last.question] : []);
  const outcome = turns.length > 0 ? unrepeated(goingOn(talk), named, heard, typed, plainly) : heard;
  const answer = ourShare(listener, said.question, outcome.answer);
  return { ...outcome, answer: withBought(listener, said.question, withDaysLeft(listener, said.question, answer)) };
}

/** The same road without a trace, for the office: as if it were said first thing in a conversation. */
export const tryQuestion = (db: Database, person: Person, listener: Listener, question: string): Outcome =>
  heard({ db, person, listener, turns: [], saved: [] }, { ...plain, question });

export function answerQuestion(db: Database, person: Person, asked: Asked): Given {
  const begun = performance.now();
  const said = lastTurns(db, person.id, asked.sessionId);
  const saved = asked.saved ?? [];
  const aboutOf = ({ id, about }: Turn) => {
    const written = saved.find(({ turnId }) => turnId === id);
    return written ? [written.id] : about;
  };
  const lastAbout = said.map(aboutOf).find((about) => about.length > 0) ?? [];
  const listener = listenTo(db, person, { subject: asked.subject, story: asked.story, lastAbout });
  const inWords = (text: string) => asSaidToday(listener, text);
  const turns = said.map((turn) =>
    withoutWrong({ ...turn, question: inWords(turn.question), before: turn.before.map(inWords) }),
  );
  const { t, currency } = listener.basis;
  const outcome = afterSaving({ db, listener, turns, saved }, heard({ db, person, listener, turns, saved }, asked));
  const choose = outcome.choose && {
    ...outcome.choose,
    prompt: outcome.choose.prompt || t('منظورت کدام است؟', 'Which one do you mean?', 'أيّهما تقصد؟'),
  };
  const polite = courtesy(asked.question, t);
  const unsure = polite
    ? { text: polite }
    : (askForNamed(readFor(listener, asked.question), t) ??
      (outcome.understood ? askBack(outcome.understood, t) : { text: notSure(t) }));
  const answer: Answer = outcome.answer ?? (choose ? { text: choose.prompt } : unsure);
  const readings = isAnswered(outcome) ? [] : readingsFor(db, outcome.understood, t, answer.isAsking);
  const turnId = newId();
  // Who answers in another's place names no records by itself.
  const tool = tools[intentsOf(db).intents.get(outcome.intent ?? '')?.tool ?? ''];
  const sources = outcome.sources?.length ? outcome.sources : ((outcome.answer && tool?.sources) ?? []);
  if (answer.note) keepNote(db, person.id, answer.note);
  keepTurn(db, {
    id: turnId,
    personId: person.id,
    sessionId: asked.sessionId,
    at: new Date().toISOString(),
    question: asked.question,
    before: outcome.said ?? [],
    plain: outcome.plain ?? null,
    layer: outcome.layer,
    reason: outcome.reason,
    intent: outcome.intent,
    tools: sources,
    ms: performance.now() - begun,
    about: answer.about ?? [],
    choose: choose ?? null,
  });
  return {
    turnId,
    answer: {
      ...answer,
      text: withYearApart(answer.text),
      visuals: answer.visuals?.map((visual) => ({ ...visual, unit: currency.symbolOf(currency.displayCurrencyId) })),
      ...(choose && { choose }),
    },
    sources,
    readings,
    ...(outcome.replaces && { replaces: outcome.replaces }),
    ...(outcome.reason === 'no_route' && !polite && { strange: withoutNames(outcome.understood!) }),
  };
}
