// From a question to its answer: what was said, what it is after, the figures, and a trace of it all.
import { performance } from 'node:perf_hooks';
import type { FactBundle } from '#core/model/entity-ref.ts';
import { newId } from '#core/model/ids.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import type { Person } from '../people/people.ts';
import { type Basis, basisOf } from '../plan/basis.ts';
import type { Database } from '../store/database.ts';
import { spokenAmounts } from './amounts.ts';
import { namesOf } from './household-names.ts';
import { seeds } from './intents.ts';
import { allKnowledge, countHit, sameQuestion, searchKnowledge } from './knowledge.ts';
import { findNames, knownNames, type Named, type NamedKind } from './names.ts';
import { keepNote } from './notes.ts';
import { routerOf } from './office.ts';
import { type Intent, nearest, type Routing, type Score } from './router.ts';
import { spokenPeriod } from './spoken-periods.ts';
import { plainSpokenText, spokenWords } from './spoken-words.ts';
import { switchOf } from './switches.ts';
import type { Answer, Choose, Question } from './tool.ts';
import { tools } from './tools.ts';
import { findTurn, keepTurn, lastTurns, layers, noteChoice, type Reason, type Turn } from './turns.ts';

export interface Asked {
  readonly question: string;
  readonly sessionId: string;
  /** The page or thing from which the question came. */
  readonly subject: { readonly scope: string; readonly entityId: string; readonly label: string };
  readonly story: FactBundle | null;
  /** The reading that the person chose. */
  readonly choice: { readonly turnId: string; readonly code: string } | null;
  /** Which record was meant. */
  readonly clarified: { readonly turnId: string; readonly key: string } | null;
}

export interface Given {
  readonly turnId: string;
  readonly answer: Answer;
  readonly sources: readonly string[];
  /** Offered instead of an answer. */
  readonly readings: readonly { readonly code: string; readonly label: string }[];
}

/** What the page calls its subjects, as names do. */
const kindOfScope: Readonly<Record<string, NamedKind>> = {
  hesab_banki: 'account',
  aghsat: 'plan',
  hadaf: 'goal',
  budget: 'category',
  category: 'category',
};

interface Understood {
  readonly routing: Routing;
  questionFor(score: Pick<Score, 'free' | 'names' | 'tool'>, intent: Intent): Question | Choose;
}

/** Works with one household, for one question or the parts of it. */
class Listener {
  readonly #db: Database;
  readonly #basis: Basis;
  readonly #asked: Asked;
  readonly #own: (rials: number) => number;
  readonly #homeRials: number;
  readonly #turns: readonly Turn[];
  readonly #names: ReturnType<typeof knownNames>;

  constructor(db: Database, person: Person, asked: Asked) {
    this.#db = db;
    this.#basis = basisOf(db, person);
    this.#asked = asked;
    const { currencyId } = person;
    this.#homeRials = currencyId === tomanCurrencyId || !isHomeCurrency(currencyId) ? 10 : 1;
    const worth = isHomeCurrency(currencyId) ? this.#homeRials : (this.#basis.rates.inRials(1, currencyId) ?? 10);
    this.#own = (rials) => Math.round(rials / worth);
    this.#turns = lastTurns(db, person.id, asked.sessionId);
    this.#names = knownNames(namesOf(this.#basis));
  }

  get basis(): Basis {
    return this.#basis;
  }
  get turns(): readonly Turn[] {
    return this.#turns;
  }

  /** @param chosen which record is meant, when that had to be asked */
  understand(text: string, chosen?: { readonly kind: string; readonly id: string }): Understood {
    const { now, language } = this.#basis;
    const { subject, story } = this.#asked;
    const { router } = routerOf(this.#db);
    // The page's own subject is known; its name would only stand in the way.
    const plain = subject.label ? text.replace(subject.label, ' ') : text;
    const { amounts, rest } = spokenAmounts(plain, this.#homeRials);
    const { period, rest: said } = spokenPeriod(normalizePersianText(plainSpokenText(rest)), now, language);
    const words = spokenWords(said);
    const names = findNames(words, this.#names, router.knows);
    const routing = router.route({ text: plain, words, names, hasAmount: amounts.length > 0 });
    const lastAbout =
      chosen?.kind === 'transaction' ? [chosen.id] : (this.#turns.find(({ about }) => about.length > 0)?.about ?? []);

    const questionFor: Understood['questionFor'] = ({ free, names: found, tool }, { args }) => {
      const understood = tools[tool]!.names;
      const named: Named[] = [];
      const categoryWords = found
        .filter(({ named: all }) => all.some(({ kind }) => kind === 'category'))
        .flatMap(({ start, length }) => words.slice(start, start + length));
      for (const { named: all } of found) {
        const candidates = all.filter(({ kind }) => understood.has(kind));
        const settled = candidates.find(({ kind, id }) => kind === chosen?.kind && id === chosen.id);
        if (candidates.length > 1 && !settled) {
          const options = candidates.map(({ kind, id, name }) => ({ kind, id, label: name }));
          return { prompt: '', options };
        }
        named.push(settled ?? candidates[0]!);
      }
      const known = this.#names.find(({ kind, id }) => kind === chosen?.kind && id === chosen.id);
      if (known && !named.some(({ id }) => id === known.id)) named.push(known);
      const ofPage = kindOfScope[subject.scope];
      if (ofPage && subject.entityId && !named.some(({ kind }) => kind === ofPage) && understood.has(ofPage)) {
        named.push({ kind: ofPage, id: subject.entityId, name: subject.label });
      }
      const isAboutOne = chosen?.kind === 'transaction';
      return {
        basis: this.#basis,
        text,
        args,
        period: isAboutOne ? undefined : period,
        amounts,
        words: isAboutOne ? [] : free,
        title: isAboutOne ? '' : typedAs([...free, ...categoryWords], rest),
        sentence: withoutPeriod(plain, rest, said),
        named: (kind) => named.find((one) => one.kind === kind),
        allNamed: (kind) => named.filter((one) => one.kind === kind),
        lastAbout,
        scope: subject.scope,
        story,
        own: this.#own,
      };
    };
    return { routing, questionFor };
  }
}

/** The words as they stand in the text, with the letters that the person chose. */
function typedAs(words: readonly string[], text: string): string {
  const wanted = new Set(words);
  return text
    .split(/[^\p{L}\p{N}]+/u)
    .filter((typed) => spokenWords(typed).some((word) => wanted.has(word)))
    .join(' ');
}

function withoutPeriod(text: string, rest: string, said: string): string {
  const left = new Set(said.split(' '));
  const gone = new Set(
    normalizePersianText(plainSpokenText(rest))
      .split(' ')
      .filter((word) => !left.has(word)),
  );
  return text
    .split(/\s+/)
    .filter(
      (typed) =>
        !normalizePersianText(typed)
          .split(' ')
          .some((word) => gone.has(word)),
    )
    .join(' ')
    .trim();
}

interface Outcome {
  readonly answer?: Answer;
  readonly sources?: readonly string[];
  readonly choose?: Choose;
  readonly layer: number;
  readonly reason: Reason;
  readonly intent: string | null;
  readonly routing?: Routing;
}

const isChoice = (made: Question | Choose): made is Choose => 'options' in made;
const ownKeys = new Set(seeds.map(({ key }) => key));

function carryOut(
  understood: Understood,
  score: Pick<Score, 'free' | 'names' | 'tool' | 'key'>,
  intent: Intent,
): Outcome {
  const layer = ownKeys.has(intent.key) ? layers.intent : layers.tool;
  const question = understood.questionFor(score, intent);
  if (isChoice(question))
    return { choose: question, layer: layers.choices, reason: 'slots_declined', intent: intent.key };
  const { answer: run, sources } = tools[intent.tool]!;
  const answer = run(question);
  if (!answer)
    return { layer: layers.choices, reason: 'slots_declined', intent: intent.key, routing: understood.routing };
  return {
    answer,
    sources,
    ...(answer.choose && { choose: answer.choose }),
    layer,
    reason: 'matched',
    intent: intent.key,
  };
}

/** "چقدر خرج کردم و قسط بعدیم کیه؟" is two questions. What comes before a semicolon only leads up to one. */
const partsOf = (text: string): readonly string[] =>
  (text.split(/[؛;]/).at(-1) ?? text)
    .split(/[؟?!\n]+|[.](?=\s)|\s(?:و|and|also|همچنین)\s/u)
    .map((part) => part.trim())
    .filter((part) => part.length > 2);

const mostParts = 3;

function route(db: Database, listener: Listener, text: string): Outcome {
  const { intents } = routerOf(db);
  const whole = listener.understand(text);
  const { matched } = whole.routing;
  if (matched) return carryOut(whole, matched, intents.get(matched.key)!);
  const parts = partsOf(text);
  if (parts.length > 0 && parts.length <= mostParts && parts[0] !== text.trim()) {
    const outcomes = parts.map((part) => {
      const understood = listener.understand(part);
      const found = understood.routing.matched;
      return found && carryOut(understood, found, intents.get(found.key)!);
    });
    // Half an answer would pass for a whole one.
    const answers = outcomes.flatMap((outcome) => (outcome?.answer && !outcome.choose ? [outcome] : []));
    if (answers.length === parts.length) return together(answers);
  }
  const reason = whole.routing.isAmbiguous ? 'no_answer' : 'no_tool';
  return { layer: layers.choices, reason, intent: null, routing: whole.routing };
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

const mostReadings = 4;
/** For what resembles nothing. */
const usualReadings = ['spent', 'balances', 'dues', 'runs_short'];
/** For an amount without a verb. */
const readingsOfAmounts = ['record_expense', 'record_income', 'edit', 'budget'];

function readingsFor(db: Database, listener: Listener, routing: Routing | undefined) {
  const { intents } = routerOf(db);
  const { t } = listener.basis;
  const near = routing ? nearest(routing, mostReadings).map(({ key }) => key) : [];
  const keys = near.length > 0 ? near : routing?.hasAmount ? readingsOfAmounts : usualReadings;
  return keys.flatMap((code) => {
    const intent = intents.get(code);
    if (!intent) return [];
    const own = seeds.find(({ key }) => key === code)?.question;
    return { code, label: own ? t(...own) : (intent.phrases[0] ?? code) };
  });
}

/** The reading or record that the person chose, of a question that was asked before. */
function followUp(db: Database, listener: Listener, person: Person, { choice, clarified }: Asked): Outcome | undefined {
  const { intents } = routerOf(db);
  const turn = choice || clarified ? findTurn(db, person.id, (choice ?? clarified)!.turnId) : undefined;
  if (!turn) return;
  const code = choice ? choice.code : turn.intent;
  const intent = code ? intents.get(code) : undefined;
  if (!intent) return;
  const chosen = clarified ? turn.choose?.options.find(({ id }) => id === clarified.key) : undefined;
  if (clarified && !chosen) return;
  if (choice) noteChoice(db, turn.id, choice.code);
  const understood = listener.understand(turn.question, chosen);
  const score = understood.routing.scores.find(({ key }) => key === intent.key) ?? {
    free: [],
    names: [],
    tool: intent.tool,
    key: intent.key,
  };
  // What this reading cannot explain, the person has explained by choosing it.
  return carryOut(understood, score, intent);
}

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
  return score && { ...carryOut(understood, { ...score, tool: intent.tool }, intent), intent: 'more' };
}

function fromKnowledge(db: Database, text: string): Outcome | undefined {
  if (!switchOf(db, 'assistant.layer.curated')) return;
  const [hit] = searchKnowledge(allKnowledge(db), text);
  if (!hit || hit.score < sameQuestion) return;
  countHit(db, hit.item);
  return {
    answer: { text: hit.item.answer },
    sources: ['explain_feature'],
    layer: layers.knowledge,
    reason: 'matched',
    intent: hit.item.id,
  };
}

function outcomeOf(db: Database, listener: Listener, person: Person, asked: Asked): Outcome {
  const chosen = followUp(db, listener, person, asked);
  if (chosen) return chosen;
  const known = fromKnowledge(db, asked.question);
  if (known) return known;
  if (!switchOf(db, 'assistant.layer.intent')) return { layer: layers.choices, reason: 'switched_off', intent: null };
  const outcome = route(db, listener, asked.question);
  if (outcome.intent !== 'more') return outcome;
  return inDetail(db, listener) ?? { layer: layers.choices, reason: 'context_dep', intent: null };
}

export function answerQuestion(db: Database, person: Person, asked: Asked): Given {
  const begun = performance.now();
  const listener = new Listener(db, person, asked);
  const { t } = listener.basis;
  const outcome = outcomeOf(db, listener, person, asked);
  const readings = outcome.answer || outcome.choose ? [] : readingsFor(db, listener, outcome.routing);
  const choose = outcome.choose && {
    ...outcome.choose,
    prompt: outcome.choose.prompt || t('منظورت کدام است؟', 'Which one do you mean?', 'أيّهما تقصد؟'),
  };
  const answer: Answer = outcome.answer ?? {
    text: choose
      ? choose.prompt
      : t('مطمئن نیستم منظورت را درست فهمیدم.', 'I’m not sure that I understood you.', 'لست متأكدًا أنني فهمتك.'),
  };
  const turnId = newId();
  if (answer.note) keepNote(db, person.id, answer.note);
  keepTurn(db, {
    id: turnId,
    personId: person.id,
    sessionId: asked.sessionId,
    at: new Date().toISOString(),
    // A choice goes on with the question that it belongs to.
    question:
      asked.choice || asked.clarified
        ? (findTurn(db, person.id, (asked.choice ?? asked.clarified)!.turnId)?.question ?? asked.question)
        : asked.question,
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
