// "۵۰۰ به آقای نوری بدهکارم بابت ناهار", "لنت دادم امیر نسیه": what money is owed for.
import type { Reading } from '../reading.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { verbOf } from '../words/verbs.ts';

/**
 * Finds the words that name the reason for a debt and returns them as typed, not as normalised
 * words. The word بابت decides first: what follows it is the reason. Without it, a sale on credit
 * is looked for, where the goods stand just before the verb of giving. Undefined comes back when
 * neither pattern fits or no word is left between the bounds.
 */
const onCredit = /(?<!\p{L})نسیه(?!\p{L})/u;
const given = /^(?:داد(?:م|یم)|برد)$/;
const isPerson = (word: string) => isGivenName(word) || isRelative(word) || isTitle(word);

export function owedFor({ words, text, amounts, counts, times, pieces }: Reading): string | undefined {
  const isIn = (at: number) => (one: { readonly from: number; readonly to: number }) => at >= one.from && at < one.to;
  const isFigure = (at: number) => [...amounts, ...counts, ...times].some(isIn(at));
  // "آب دادن گلدان‌ها" goes on behind its verb.
  const isVerb = (at: number) =>
    verbOf(words[at]!.word) !== undefined && !/[دت]ن$/.test(words[at]!.word) && !pieces.some(isIn(at));
  const isCut = (at: number) => /[،,.؛]/.test(text.slice(words[at - 1]!.to, words[at]!.from));
  const typed = (from: number, to: number) =>
    to > from ? text.slice(words[from]!.from, words[to - 1]!.to).replace(/\s(?:رو|را)$/u, '') : undefined;
  const reason = words.findIndex(({ word }) => word === 'بابت') + 1;
  if (reason > 0) {
    // A figure ends the reason even right after بابت, which leaves nothing; a verb or punctuation
    // ends it only from the second word on.
    const end = words.findIndex(
      (_, at) => at >= reason && (isFigure(at) || (at > reason && (isVerb(at) || isCut(at)))),
    );
    return typed(reason, end < 0 ? words.length : end);
  }
  const deed = onCredit.test(text) ? words.findIndex(({ word }) => given.test(word)) : -1;
  if (deed < 0) return;
  // In "لنت دادم امیر نسیه" the verb is word 1 and nothing stands before it, so before is -1 and
  // words 0 to 1 give "لنت".
  const before = words.findLastIndex(({ word }, at) => at < deed && (isFigure(at) || isPerson(word)));
  return typed(before + 1, deed);
}
