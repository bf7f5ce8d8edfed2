// Who asks whether something was done often leaves the question mark away: "مینا قسطشو داده", "کرایه رو ریختیم یا نه".
import type { Word } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const marked = /[؟?]|(?:^|\s)یا\s/u;
/** "داده", "ریختن": what somebody else did. Whoever wants it written down says how much it was. */
const done = /[^ا][هن]$/;

export function asksWhetherDone(text: string, words: readonly Pick<Word, 'word'>[], hasFigure: boolean): boolean {
  if (marked.test(text)) return true;
  const last = words.at(-1)?.word ?? '';
  const verb = verbOf(last)?.verb;
  return !hasFigure && verb !== undefined && (last === verb || done.test(last));
}
