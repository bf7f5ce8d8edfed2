// From a sentence to the forms that it may have, and to the words that fill the slots of each.
import type { Mark, SlotName } from '../form.ts';
import { goesOnWith, recall } from './index.ts';
import { type HeardWord, sentenceFeatures, wordFeatures, wordsIn } from './words.ts';

export interface Heard {
  /** The surest first. */
  readonly forms: readonly { readonly form: string; readonly share: number }[];
  /** It makes sense only with the sentence before. */
  readonly goesOn: boolean;
  readonly marksFor: (form: string) => readonly Mark[];
}

/** A payment is always for something, while a sum may be of all. */
const isForSomething = /^t\.(?:expense|income)$/;
const leastLikely = 0.05;

/** What has to be there is sought again: "سیم‌کارت سوخته بود، عوض کردم ۱۵۰" was for the word that is likeliest it. */
function likeliest(slot: SlotName, shares: readonly Float32Array[], marks: readonly string[]): number | undefined {
  const at = recall().marks.kinds.indexOf(slot);
  const free = [...shares.keys()].filter((word) => !marks[word] && shares[word]![at]! > leastLikely);
  return free.sort((one, other) => shares[other]![at]! - shares[one]![at]!)[0];
}

function marksIn(text: string, words: readonly HeardWord[], form: string): readonly Mark[] {
  const { marks: ear } = recall();
  const ofWords: string[] = [];
  const shares = [...words.keys()].map((at) => {
    const heard = ear.hear(wordFeatures({ words, at, form, marks: ofWords }));
    ofWords.push(ear.kinds[heard.indexOf(Math.max(...heard))]!);
    return heard;
  });
  const isMissing = isForSomething.test(form) && !ofWords.some((mark) => mark === 'what' || mark === 'who');
  const found = isMissing ? likeliest('what', shares, ofWords) : undefined;
  if (found !== undefined) ofWords[found] = 'what';
  const spans: { slot: SlotName; from: number; to: number }[] = [];
  for (const [at, { from, to }] of words.entries()) {
    const mark = ofWords[at]!;
    const last = spans.at(-1);
    if (mark.startsWith('+') && last && ofWords[at - 1]) last.to = to;
    else if (mark) spans.push({ slot: mark.replace('+', '') as SlotName, from, to });
  }
  return spans.map(({ slot, from, to }) => ({ slot, said: text.slice(from, to).replace(/^و\s+|[«»"]/gu, '') }));
}

/** @param before the form of the sentence before, while it is still spoken of */
export function hear(text: string, before?: string): Heard {
  const words = wordsIn(text);
  const goesOn = before !== undefined && words.length > 0 && goesOnWith(text, before) > 0.5;
  const { form: ear } = recall();
  const shares = ear.hear(sentenceFeatures(words, goesOn ? before : undefined));
  const forms = ear.kinds.map((form, at) => ({ form, share: shares[at]! })).sort((a, b) => b.share - a.share);
  return { forms, goesOn, marksFor: (form) => marksIn(text, words, form) };
}
