// Finds out what a question is after, by the phrases of the intents that the office keeps.
import { alike, type Pieces, piecesOf, plainWords } from './likeness.ts';
import type { Found, NamedKind } from './names.ts';
import { means, plainSpokenText, spokenWords, turning } from './spoken-words.ts';

export interface Intent {
  readonly key: string;
  readonly tool: string;
  /** What the tool is told beside the question. */
  readonly args: Readonly<Record<string, unknown>>;
  readonly phrases: readonly string[];
  /** One word of each group has to be there. */
  readonly require: readonly (readonly string[])[];
  /** None of these may be there. */
  readonly forbid: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
}

/** What a tool understands beside its phrases. */
export interface Understanding {
  readonly names: ReadonlySet<NamedKind>;
  /**
   * What else is said may be a name that nobody knows, any words to look for, or a whole sentence to write down.
   */
  readonly takes: 'nothing' | 'names' | 'words' | 'sentence';
  /** An amount in a question is something to write down. */
  readonly drafts?: true;
}

export interface Heard {
  /** As typed, for the rules. */
  readonly text: string;
  readonly words: readonly string[];
  readonly names: readonly Found[];
  readonly hasAmount: boolean;
}

export interface Score {
  readonly key: string;
  /** The same for intents that give the same answer. */
  readonly answers: string;
  readonly score: number;
  /** Words that this intent cannot explain. Any of them may turn the meaning round. */
  readonly unexplained: readonly string[];
  /** What is to be looked for. */
  readonly free: readonly string[];
  /** What was named beside its phrases. */
  readonly names: readonly Found[];
}

export interface Exclusion {
  readonly key: string;
  readonly missingRequire: readonly (readonly string[])[];
  readonly forbidden: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
}

export interface Routing {
  /** The best first. */
  readonly scores: readonly Score[];
  readonly excluded: readonly Exclusion[];
  readonly matched: Score | null;
  /** Something came near, but not one thing alone. */
  readonly isAmbiguous: boolean;
  readonly hasAmount: boolean;
}

const surely = 0.62;
const near = 0.3;
/** So far apart two readings are no longer a matter of taste. */
const ahead = 0.04;
/** Words that say less than that are no reason to doubt. */
const telling = 0.3;

/** How much a word counts against a reading that does not know it. */
const strangeness = { nothing: 1, names: 0.3, words: 0.3, sentence: 0 } as const;

/** Who, what, when and how ask for anything. */
const asking = new Set(spokenWords('کی چی کجا چطور کدام چرا who what when where which why how متى أين من أي كيف ماذا'));
const mostOfAsking = 0.28;

interface Compiled {
  readonly intent: Intent;
  readonly phrases: readonly Pieces[];
  readonly vocabulary: ReadonlySet<string>;
}

export class Router {
  readonly #intents: readonly Compiled[];
  readonly #count: number;
  /** By how many intents each word is used. */
  readonly #uses = new Map<string, number>();
  readonly #understandingOf: (tool: string) => Understanding;

  constructor(intents: readonly Intent[], understandingOf: (tool: string) => Understanding) {
    this.#understandingOf = understandingOf;
    this.#count = intents.length;
    const spoken = intents.map((intent) => ({ intent, phrases: intent.phrases.map(spokenWords) }));
    for (const { phrases } of spoken) {
      for (const word of new Set(phrases.flat())) this.#uses.set(word, (this.#uses.get(word) ?? 0) + 1);
    }
    this.#intents = spoken.map(({ intent, phrases }) => ({
      intent,
      phrases: phrases.filter((words) => words.length > 0).map((words) => piecesOf(words, this.#weightOf)),
      vocabulary: new Set(phrases.flat()),
    }));
  }

  /** A word that stands in many intents says little about any of them. */
  readonly #weightOf = (word: string): number => {
    const uses = this.#uses.get(word) ?? 0;
    const weight = Math.max(Math.log(this.#count / (uses + 0.2)) / Math.log(this.#count), 0.12);
    return asking.has(word) ? Math.min(weight, mostOfAsking) : weight;
  };

  /** Whether some phrase uses it. */
  knows = (word: string): boolean => this.#uses.has(this.#known(word));

  /** The word as the intents know it; itself when they don't. */
  #known(word: string): string {
    if (this.#uses.has(word)) return word;
    for (const known of this.#uses.keys()) if (means(word, known)) return known;
    return word;
  }

  route(heard: Heard): Routing {
    const words = heard.words.map((word) => this.#known(word));
    const whole = new Set(plainWords(plainSpokenText(heard.text)));
    const isSaid = (word: string) => plainWords(plainSpokenText(word)).every((part) => whole.has(part));
    const scores: Score[] = [];
    const excluded: Exclusion[] = [];
    for (const compiled of this.#intents) {
      const { intent } = compiled;
      const exclusion = {
        key: intent.key,
        missingRequire: intent.require.filter((group) => !group.some(isSaid)),
        forbidden: intent.forbid.filter(isSaid),
        needsName: intent.needsName && !heard.names.some((found) => this.#isFor(found, intent.tool)),
        needsAmount: intent.needsAmount && !heard.hasAmount,
      };
      const { missingRequire, forbidden, needsName, needsAmount } = exclusion;
      if (missingRequire.length + forbidden.length > 0 || needsName || needsAmount) excluded.push(exclusion);
      else scores.push(this.#score(compiled, words, heard));
    }
    scores.sort((a, b) => b.score - a.score);
    const fitting = scores.filter(({ unexplained }) => unexplained.length === 0);
    const [best] = fitting;
    // Two ways to the same answer are no doubt.
    const next = fitting.find(({ answers }) => answers !== best!.answers);
    const isSure = best !== undefined && best.score >= surely && best.score >= (next?.score ?? 0) + ahead;
    // Something else fits better, but for a word: then nobody knows.
    const isOutdone = scores.some(
      ({ answers, score }) => best && answers !== best.answers && score > best.score + ahead,
    );
    const matched = isSure && !isOutdone ? best : null;
    return {
      scores,
      excluded,
      matched,
      isAmbiguous: !matched && (scores[0]?.score ?? 0) >= near,
      hasAmount: heard.hasAmount,
    };
  }

  #isFor = ({ named }: Found, tool: string) => named.some(({ kind }) => this.#understandingOf(tool).names.has(kind));

  #score(
    { intent, phrases, vocabulary }: Compiled,
    words: readonly string[],
    { names, words: heard, hasAmount }: Heard,
  ): Score {
    const understood = this.#understandingOf(intent.tool);
    // An account called "Spending" is not meant by who asks what was spent; gold is gold.
    const meant = names.filter(
      (found) =>
        this.#isFor(found, intent.tool) &&
        (found.named.some(({ kind }) => kind === 'asset') ||
          words.slice(found.start, found.start + found.length).some((word) => !vocabulary.has(word))),
    );
    const isNamed = (index: number) => meant.some(({ start, length }) => index >= start && index < start + length);
    const left = words.map((word, index) => ({ word, index, isOwn: vocabulary.has(word), isNamed: isNamed(index) }));
    const own = left.filter(({ isOwn }) => isOwn).map(({ word }) => word);
    const others = left.filter(({ isOwn, isNamed: known }) => !isOwn && !known);
    const isFree = understood.takes !== 'nothing';
    const strange = new Set(others.map(({ word }) => word));
    const pieces = piecesOf(
      [...own, ...strange],
      (word) => this.#weightOf(word) * (strange.has(word) ? strangeness[understood.takes] : 1),
    );
    // "How much" alone is no question yet.
    const isTelling = own.some((word) => this.#weightOf(word) >= telling);
    const likeness = phrases.reduce((most, phrase) => Math.max(most, alike(pieces, phrase)), 0);
    const best = (isTelling || likeness > 0.99 ? likeness : 0) * (hasAmount && !understood.drafts ? 0.5 : 1);
    // What other intents know is rarely something to look for, and no name.
    const foreign = others.filter(({ word }) => this.#uses.has(word) && this.#weightOf(word) >= telling);
    const turned = left.filter(
      ({ index, isNamed: known }) =>
        !known && !vocabulary.has(heard[index]!) && (turning.has(heard[index]!) || /^\d+$/.test(heard[index]!)),
    );
    return {
      key: intent.key,
      answers: `${intent.tool} ${JSON.stringify(intent.args)}`,
      score: Math.max(best - (understood.takes === 'words' ? 0.15 * foreign.length : 0), 0),
      unexplained: [
        ...{
          nothing: others.filter(({ word }) => this.#weightOf(word) >= telling),
          names: [...foreign, ...turned],
          words: turned,
          sentence: [],
        }[understood.takes].map(({ word }) => word),
        ...(hasAmount && !understood.drafts ? ['an amount'] : []),
      ],
      names: meant,
      free: isFree ? others.map(({ index }) => heard[index]!) : [],
    };
  }
}

export const nearest = ({ scores }: Routing, most: number): readonly Score[] =>
  scores.filter(({ score }) => score >= near).slice(0, most);
