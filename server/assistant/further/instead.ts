// "نه امیر، نرگس", "ببخشید نرگس نه امیر": one name takes the place of another in what was just told.
import type { Reading } from '../reading.ts';
import type { Outcome, Spoken, Talk } from '../talk.ts';
import { isAskedIn } from '../words/asking.ts';
import { isForm } from './told.ts';

const denial = '(?:(?:نه|نخیر|ببخشید|اشتباه|شد)[،,]?\\s+)*';
const forms = [
  new RegExp(`^${denial}(?<right>[^،,]+?)[،,]?\\s(?:بود\\s)?نه\\s(?<wrong>[^،,]+?)(?:\\sبود)?\\s*[.!]?$`, 'u'),
  new RegExp(`^${denial}نه\\s(?<wrong>[^،,]+?)[،,]\\s*(?:بلکه\\s)?(?<right>[^،,]+?)(?:\\sبود)?\\s*[.!]?$`, 'u'),
];
const word = (text: string) => new RegExp(`(?<!\\p{L})${text.replace(/[^\p{L}\p{N}\s]/gu, '.')}(?!\\p{L})`, 'u');

export function instead(talk: Talk, { text, amounts, times }: Reading, { turn }: Spoken): Outcome | undefined {
  if (amounts.length + times.length > 0 || isAskedIn(text)) return;
  for (const form of forms) {
    const { right = '', wrong = '' } = form.exec(text)?.groups ?? {};
    const told = [turn.question, ...turn.before].find((said) => wrong && word(wrong).test(said));
    const anew = told?.replace(word(wrong), right);
    const outcome = anew && right !== wrong ? talk.askedAt([], anew) : undefined;
    if (outcome && isForm(outcome)) return { ...outcome, said: [anew!], replaces: turn.id };
  }
}
