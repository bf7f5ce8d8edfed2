// "رضا پیام داد، چقدر ازش طلب داریم؟": who is only pointed to in a question was named before it.
import { sameWord } from './lexicon/same-words.ts';
import { entriesOf } from './tools/ledger/entries.ts';
import type { Listener } from './understand.ts';
import { isTitle } from './words/people.ts';
import { wordsOf } from './words/spelling.ts';

/**
 * The first group is greedy, so the cut falls at the last separator with text behind it: only the
 * final clause counts as the question.
 */
const parts = /^(.+)[.،,؛!\n]\s*(.+?)$/su;
const pointing =
  /(?<!\p{L})(?:(از|به|با)\s(?:ایشان|ایشون|او|اون|آنها|اونا)|(ازش|بهش|باهاش|ازشون|بهشون|باهاشون))(?!\p{L})/u;
const asking = /[؟?]\s*$|(?<!\p{L})(?:چق[دذ]|چند|کی(?!\p{L})|چه)/u;

export function withPersonCalled({ basis }: Listener, text: string): string {
  const [, before = '', question = ''] = parts.exec(text) ?? [];
  const [said, side, short = ''] = pointing.exec(question) ?? [];
  // A question or a figure in the earlier part leaves the text whole, since replacing it below
  // would drop that part.
  if (!said || !asking.test(question) || asking.test(before) || /[\d۰-۹]/u.test(before)) return text;
  const told = new Set(wordsOf(before).map(({ word }) => sameWord(word)));
  const people = entriesOf(basis).flatMap(({ kind, who, name, called }) => {
    const person = kind === 'debt' ? name : who;
    // A title alone names nobody, so it can't pick out a person.
    return person && [...called].some((word) => told.has(word) && !isTitle(word)) ? person : [];
  });
  // The set folds many entries of one person into one; two different people leave the text as
  // typed.
  const [person, ...others] = new Set(people);
  if (!person || others.length > 0) return text;
  // "ازش" loses its ending and becomes "از رضا".
  return question.replace(pointing, `${side ?? short.replace(/(?:ش|شون|اش|اشون)$/u, '')} ${person}`);
}
