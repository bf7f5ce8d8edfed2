// How well the ear understands people whom it has not heard.
import { decide, groupOf } from '../decide.ts';
import { hear } from './hear.ts';
import { allSentences, type Sentence } from './sentences.ts';

/** One file is one writer, or hardly more. Those without a number of their own were written for what was misheard. */
export const isHeldOut = (file: string): boolean => Number(/^\D*(\d+)\.tsv$/.exec(file)?.[1]) % 8 === 2;

/**
 * One letter of Arabic script is enough to leave English, and one of those written only in Arabic,
 * such as "ي" or "ة", makes it Arabic. Arabic without any of them counts as Persian.
 */
const languageOf = (text: string) => (/[\u0600-\u06ff]/.test(text) ? (/[يكىةأإ]/.test(text) ? 'ar' : 'fa') : 'en');

/** The words of a mark, whatever is written before them. */
const bare = (said: string) =>
  said.replace(/[^\p{L}\p{N}]/gu, '').replace(/^(?:و?(?:ال|لل|بال|عال|ل|ب)|the|my|our)/u, '');

/**
 * Brings the marks of the sentence into the shape that judged() gives to those heard, sorted, so
 * that their order does not matter.
 */
function marksOf({ text, words, marks }: Sentence): string {
  const all: string[] = [];
  for (const [at, { from, to }] of words.entries()) {
    const mark = marks[at]!;
    // A "+" carries on the mark before it, so one must already stand there. No space is put
    // between, since bare() drops spaces anyway.
    if (mark.startsWith('+')) all[all.length - 1] += text.slice(from, to);
    else if (mark) all.push(`${mark} ${text.slice(from, to)}`);
  }
  return all
    .map((one) => one.split(/ (.*)/s))
    .map(([slot, said = '']) => `${slot} ${bare(said)}`)
    .sort()
    .join();
}

function judged(sentence: Sentence) {
  const { form, text, goesOn, before } = sentence;
  const heard = hear(text, before);
  const own = groupOf(form);
  // Asked for the right form, not the one heard first, so that a misheard form is not by itself a
  // wrong mark.
  const marks = heard.marksFor(form).map(({ slot, said }) => `${slot} ${bare(said)}`);
  const possible = heard.forms.filter((one) => goesOn || one.form !== 'same');
  const offered = decide(possible).map((one) => groupOf(one.form));
  const isOffered = offered.includes(own);
  // "answered" includes "misheard", and where nothing is offered neither "answered" nor "asked"
  // holds.
  return {
    form: groupOf(heard.forms[0]!.form) === own,
    marks: marks.sort().join() === marksOf(sentence),
    'going on': before === undefined || heard.goesOn === goesOn,
    answered: offered.length === 1,
    misheard: offered.length === 1 && !isOffered,
    asked: offered.length > 1,
    'asked in vain': offered.length > 1 && !isOffered,
  };
}

/** In percent, for each language and for what is said, asked, and goes on. */
export function measured(): string {
  // Files numbered 2, 10 or 18 are taken; without a number the remainder is NaN, which never
  // equals 2.
  const all = allSentences(isHeldOut).map((sentence) => ({ sentence, ...judged(sentence) }));
  // The parts overlap: each sentence counts again in "all".
  const parts: Readonly<Record<string, (one: Sentence) => boolean>> = {
    ...Object.fromEntries(
      ['fa', 'en', 'ar'].flatMap((language) => [
        [`${language} alone`, ({ text, goesOn }: Sentence) => languageOf(text) === language && !goesOn],
        [`${language} going on`, ({ text, goesOn }: Sentence) => languageOf(text) === language && goesOn],
      ]),
    ),
    questions: ({ form }) => !/^[td]\./.test(form),
    told: ({ form }) => form.startsWith('t.'),
    'to be done': ({ form }) => form.startsWith('d.'),
    all: () => true,
  };
  return Object.entries(parts)
    .map(([name, isOf]) => {
      const some = all.filter(({ sentence }) => isOf(sentence));
      // Each part needs at least one sentence, for the names of the shares are read off its first.
      const { sentence: _, ...keys } = some[0]!;
      const shares = Object.keys(keys).map((key) => {
        const count = some.filter((one) => one[key as keyof typeof keys]).length;
        return `${key} ${((100 * count) / some.length).toFixed(1)}`;
      });
      return `${name.padEnd(12)} ${String(some.length).padStart(5)}: ${shares.join(', ')}`;
    })
    .join('\n');
}
