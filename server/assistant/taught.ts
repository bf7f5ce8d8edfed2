// What the office teaches: phrases of its intents, and words that people explained by choosing.
import type { Heard } from './ear/hear.ts';
import { type Mark, type SlotName, slotNames, unmarked } from './form.ts';
import { forms } from './forms.ts';
import { alike, type Pieces, piecesOf, plainWords } from './likeness.ts';

export interface Intent {
  readonly key: string;
  /** The form that answers it; for one of the app's own the ear chooses among several. */
  readonly tool: string;
  /** What its phrases leave unsaid, by slot. */
  readonly args: Readonly<Record<string, unknown>>;
  readonly phrases: readonly string[];
  /** One word of each group has to be there. */
  readonly require: readonly (readonly string[])[];
  /** None of these may be there. */
  readonly forbid: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
  /** Words that nobody else knows, and that mean this here. */
  readonly learnt: readonly string[];
}

export const marksOf = ({ args }: Pick<Intent, 'args'>): readonly Mark[] =>
  Object.entries(args).flatMap(([slot, said]) =>
    slotNames.includes(slot as SlotName) && typeof said === 'string' ? { slot: slot as SlotName, said } : [],
  );

/** From there on a phrase is the same question. */
const surely = 0.9;

export class Taught {
  readonly #phrases: readonly { readonly intent: Intent; readonly pieces: Pieces }[];
  readonly #byWord: ReadonlyMap<string, Intent>;

  constructor(intents: readonly Intent[]) {
    this.#phrases = intents.flatMap((intent) =>
      intent.phrases.map((phrase) => ({ intent, pieces: piecesOf(plainWords(phrase)) })),
    );
    this.#byWord = new Map(intents.flatMap((intent) => intent.learnt.map((word) => [word, intent] as const)));
  }

  /** The intent that somebody taught for such a sentence, whatever names and times stand in it. */
  of(text: string, heard: Heard): Intent | undefined {
    const words = plainWords(text);
    const learnt = words.map((word) => this.#byWord.get(word)).find((intent) => intent !== undefined);
    if (learnt || this.#phrases.length === 0) return learnt;
    const marks = heard.marksFor(heard.forms[0]!.form);
    const bare = unmarked(text, marks, ' ');
    const asked = [words, plainWords(bare)].map((own) => piecesOf(own));
    const scored = this.#phrases.map(({ intent, pieces }) => ({
      intent,
      score: Math.max(...asked.map((own) => alike(own, pieces))),
    }));
    const best = scored.reduce((one, other) => (other.score > one.score ? other : one));
    return best.score >= surely ? best.intent : undefined;
  }
}

/** Only what an intent answers: of its forms the one that it sounds like most. */
export function heardAs(heard: Heard, { key, tool }: Pick<Intent, 'key' | 'tool'>): Heard {
  const own = heard.forms.filter(({ form }) => forms.get(form)?.key === key);
  const form = own[0]?.form ?? tool;
  return { ...heard, forms: [{ form, share: 1 }] };
}
