// An ear for what a sentence is about, without knowing why: it has heard some thousands of them. Each line of sentences.tsv has
// a matter (see matters.ts) and a sentence.
import { readFileSync } from 'node:fs';
import { intentOf, seeds } from '../intents.ts';
import { letOthers } from '../slices.ts';
import { matterOf } from './matters.ts';
import { type Example, Model } from './model.ts';

const said = (): readonly Example[] =>
  readFileSync(new URL('sentences.tsv', import.meta.url), 'utf8')
    .trim()
    .split('\n')
    .map((line) => {
      const [kind = '', text = ''] = line.split('\t');
      return { kind, text };
    });

/** What the app itself offers to ask is about what answers it. */
const offered = (): readonly Example[] =>
  seeds.map(intentOf).flatMap(({ key, phrases }) => {
    const kind = matterOf(key);
    return kind ? phrases.map((text) => ({ kind, text })) : [];
  });

let begun: { readonly model: Model; readonly steps: Generator<void> } | undefined;

function learning() {
  if (begun) return begun;
  const examples = [...said(), ...offered()];
  const model = new Model(examples);
  begun = { model, steps: model.learn(examples) };
  return begun;
}

/** Takes some tenths of a second, once, and keeps nobody waiting. */
export async function learnSounds() {
  while (!learning().steps.next().done) await letOthers();
}

/** Who asks before that is over waits for the rest. */
function learnt(): Model {
  const { model, steps } = learning();
  while (!steps.next().done);
  return model;
}

export interface Impression {
  readonly matter: string;
  /** From 0 to 1. */
  readonly share: number;
}

/** What it may be about, the likeliest first. */
export const impressionsOf = (text: string): readonly Impression[] =>
  [...learnt().hear(text)].map(([matter, share]) => ({ matter, share })).toSorted((a, b) => b.share - a.share);
