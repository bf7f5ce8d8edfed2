// From a question to its answer: what was said, what it is after, the figures, and a trace of it all.
import { performance } from 'node:perf_hooks';
import { newId } from '#core/model/ids.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { saidClearly, spokenAmounts } from './amounts.ts';
import { countHit, knownAnswer } from './knowledge.ts';
import { plainWords } from './likeness.ts';
import { type Asked, type Listener, listenTo, type Understood } from './listener.ts';
import { keepNote } from './notes.ts';
import { routerOf } from './office.ts';
import { courtesy, isOwn, questionOf, type Reading, readingsFor, sayItLike } from './readings.ts';
import { type Intent, nearest, type Routing, type Score } from './router.ts';
import { spokenWords } from './spoken-words.ts';
import { switchOf } from './switches.ts';
import type { Answer, Choose, Option, Question } from './tool.ts';
import { tools } from './tools.ts';
import { findTurn, keepTurn, layers, noteChoice, type Reason } from './turns.ts';

export interface Given {
  readonly turnId: string;
  readonly answer: Answer;
  readonly sources: readonly string[];
  /** Offered instead of an answer. */
  readonly readings: readonly Reading[];
}

interface Outcome {
  readonly answer?: Answer;
  readonly sources?: readonly string[];
  readonly choose?: Choose;
  readonly layer: number;
  readonly reason: Reason;
  readonly intent: string | null;
  readonly routing?: Routing;
  /** The earlier question that a choice goes on with. */
  readonly question?: string;
}

const isChoice = (made: Question | Choose): made is Choose => 'options' in made;

function carryOut(understood: Understood, score: Pick<Score, 'free' | 'names'>, intent: Intent): Outcome {
  const { answer: run, sources } = tools[intent.tool]!;
  const question = understood.questionFor(score, intent);
  const answer = question && !isChoice(question) ? run(question) : undefined;
  const choose = question && isChoice(question) ? question : answer?.choose;
  if (!answer) {
    const declined = { layer: layers.choices, reason: 'slots_declined', intent: intent.key } as const;
    return choose ? { ...declined, choose } : { ...declined, routing: understood.routing };
  }
  const layer = isOwn(intent) ? layers.intent : layers.tool;
  return { answer, sources, ...(choose && { choose }), layer, reason: 'matched', intent: intent.key };
}

/** "چقدر خرج کردم و قسط بعدیم کیه؟" is two questions. */
const partsOf = (text: string): readonly string[] =>
  text
    .split(/[؟?!\n]+|[.](?=\s)|\s(?:و|and|also|همچنین)\s/u)
    .map((part) => part.trim())
    .filter((part) => part.length > 2);

const mostParts = 3;

function route(db: Database, listener: Listener, text: string): Outcome {
  const { intents } = routerOf(db);
  // What comes before a semicolon or a blank line only leads up to the question.
  const asked =
    text
      .split(/[؛;—]|\n\n/)
      .at(-1)!
      .trim() || text;
  const whole = listener.understand(asked);
  const { matched } = whole.routing;
  if (matched) return carryOut(whole, matched, intents.get(matched.key)!);
  const parts = partsOf(asked);
  if (parts.length > 0 && parts.length <= mostParts && parts[0] !== asked) {
    const outcomes = parts.map((part) => {
      const understood = listener.understand(part);
      const found = understood.routing.matched;
      return found && carryOut(understood, found, intents.get(found.key)!);
    });
    // Half an answer would pass for a whole one, and a conversation has room for one proposal at a time.
    const answers = outcomes.flatMap((outcome) => (outcome?.answer && !outcome.choose ? [outcome] : []));
    const proposals = answers.filter(({ answer }) => answer!.action).length;
    if (answers.length === parts.length && proposals < 2) return together(answers);
  }
  const bare = withoutVerb(whole, intents.get('record_expense'));
  if (bare?.answer || bare?.choose) return bare;
  const reason = whole.routing.isAmbiguous ? 'no_answer' : 'no_tool';
  return { layer: layers.choices, reason, intent: null, routing: whole.routing };
}

/** "ناهار ۲۵۰ هزار تومن" is an expense, though it does not say so. */
function withoutVerb(understood: Understood, intent: Intent | undefined): Outcome | undefined {
  const { routing } = understood;
  const score = routing.scores.find(({ key }) => key === intent?.key);
  if (!intent || !score || !routing.hasAmount || nearest(routing, 1).length > 0) return;
  return carryOut(understood, score, { ...intent, args: { isBare: true } });
}

function together(outcomes: readonly Outcome[]): Outcome {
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
): Option | undefined {
  const [amount] = spokenAmounts(text, 10).amounts;
  const words = plainWords(text);
  const meant = options.filter(
    ({ kind, id, label }) =>
      id === key ||
      (kind === 'amount'
        ? id === String(amount)
        : words.length > 0 && words.every((word) => plainWords(label).includes(word))),
  );
  return meant.length === 1 ? meant[0] : undefined;
}

/** The reading or record that the person chose, of a question that was asked before. */
function followUp(db: Database, listener: Listener, person: Person, { choice, clarified }: Asked): Outcome | undefined {
  const { intents } = routerOf(db);
  const turn = choice || clarified ? findTurn(db, person.id, (choice ?? clarified)!.turnId) : undefined;
  if (!turn) return;
  const code = choice ? choice.code : turn.intent;
  const intent = code ? intents.get(code) : undefined;
  if (!intent) return;
  const chosen = clarified ? optionFor(clarified, turn.choose?.options ?? []) : undefined;
  if (clarified && !chosen) return;
  if (choice) noteChoice(db, turn.id, choice.code);
  const question = chosen?.kind === 'amount' ? saidClearly(turn.question, Number(chosen.id)) : turn.question;
  // What this reading cannot explain, the person has explained by choosing it.
  const outcome = { ...answeredAs(intent, listener.understand(question, chosen)), question };
  if (!choice || outcome.answer || outcome.choose) return outcome;
  // The question speaks of more than it knows: then it is answered as it was offered.
  const { t } = listener.basis;
  const asOffered = { ...answeredAs(intent, listener.understand(questionOf(intent, t))), question };
  return asOffered.answer ? asOffered : { ...asOffered, answer: { text: sayItLike(intent, listener.basis) } };
}

const answeredAs = (intent: Intent, understood: Understood): Outcome =>
  carryOut(
    understood,
    understood.routing.scores.find(({ key }) => key === intent.key) ?? { free: [], names: [] },
    intent,
  );

/** "More detail": the last answer's question once more, by its single transactions where there are some. */
function inDetail(db: Database, listener: Listener): Outcome | undefined {
  const { intents } = routerOf(db);
  const last = listener.turns.find(({ intent, layer }) => intent && layer !== layers.choices && intent !== 'more');
  const held = last?.intent ? intents.get(last.intent) : undefined;
  if (!last || !held) return;
  const isSpending = held.tool === 'get_category_breakdown';
  const intent = isSpending ? { ...held, tool: 'list_largest' } : held;
  const understood = listener.understand(last.question);
  const score = understood.routing.scores.find(({ key }) => key === held.key);
  return score && { ...carryOut(understood, score, intent), intent: 'more' };
}

function fromKnowledge(
  db: Database,
  { basis }: Listener,
  text: string,
  source: 'staff' | 'guide',
): Outcome | undefined {
  const known = switchOf(db, 'assistant.layer.curated') && knownAnswer(db, text, basis.language, source);
  if (!known) return;
  countHit(db, known);
  const answer = { text: known.answer };
  return { answer, sources: ['explain_feature'], layer: layers.knowledge, reason: 'matched', intent: known.id };
}

/** Said just as it is offered. "Record an expense" lacks the expense. */
function announced(db: Database, listener: Listener, text: string): Outcome | undefined {
  const { basis } = listener;
  const wordsOf = (said: string) => [...new Set(spokenWords(said))].sort().join(' ');
  const said = wordsOf(text);
  const intent = [...routerOf(db).intents.values()].find(
    (known) => said && wordsOf(questionOf(known, basis.t)) === said,
  );
  if (!intent) return;
  const outcome = answeredAs(intent, listener.understand(text));
  const isTooShort = !outcome.answer && !outcome.choose && tools[intent.tool]!.drafts;
  return isTooShort ? { ...outcome, answer: { text: sayItLike(intent, basis) } } : outcome;
}

function outcomeOf(db: Database, listener: Listener, person: Person, asked: Asked): Outcome {
  const chosen = followUp(db, listener, person, asked);
  if (chosen) return chosen;
  const known = fromKnowledge(db, listener, asked.question, 'staff');
  if (known) return known;
  if (!switchOf(db, 'assistant.layer.intent')) return { layer: layers.choices, reason: 'switched_off', intent: null };
  const outcome = route(db, listener, asked.question);
  if (!outcome.answer && !outcome.choose && !outcome.intent)
    return announced(db, listener, asked.question) ?? fromKnowledge(db, listener, asked.question, 'guide') ?? outcome;
  if (outcome.intent !== 'more') return outcome;
  return inDetail(db, listener) ?? { layer: layers.choices, reason: 'context_dep', intent: null };
}

export function answerQuestion(db: Database, person: Person, asked: Asked): Given {
  const begun = performance.now();
  const listener = listenTo(db, person, asked);
  const { t } = listener.basis;
  const outcome = outcomeOf(db, listener, person, asked);
  const readings = outcome.answer || outcome.choose ? [] : readingsFor(db, outcome.routing, t);
  const choose = outcome.choose && {
    ...outcome.choose,
    prompt: outcome.choose.prompt || t('منظورت کدام است؟', 'Which one do you mean?', 'أيّهما تقصد؟'),
  };
  const answer: Answer = outcome.answer ?? {
    text: choose
      ? choose.prompt
      : (courtesy(asked.question, t) ??
        t('مطمئن نیستم منظورت را درست فهمیدم.', 'I’m not sure that I understood you.', 'لست متأكدًا أنني فهمتك.')),
  };
  const turnId = newId();
  if (answer.note) keepNote(db, person.id, answer.note);
  keepTurn(db, {
    id: turnId,
    personId: person.id,
    sessionId: asked.sessionId,
    at: new Date().toISOString(),
    question: outcome.question ?? asked.question,
    layer: outcome.layer,
    reason: outcome.reason,
    intent: outcome.intent,
    tools: outcome.sources ?? [],
    ms: performance.now() - begun,
    about: answer.about ?? [],
    choose: choose ?? null,
  });
  return { turnId, answer: { ...answer, ...(choose && { choose }) }, sources: outcome.sources ?? [], readings };
}
