// Who asks whether something was done often leaves the question mark away: "مینا قسطشو داده", "کرایه رو ریختیم یا نه".
import type { Reading } from './reading.ts';
import type { Word } from './words/spelling.ts';
import { verbOf } from './words/verbs.ts';

const marked = /[؟?]|(?:^|\s)یا\s/u;
/** "داده", "ریختن": what somebody else did, but "سه ماه گذشته" is a time. Whoever wants it written down says how much it was. */
const done = /(?<!^گذشت|[ا])[هن]$/;

export function asksWhetherDone(text: string, words: readonly Pick<Word, 'word'>[], hasFigure: boolean): boolean {
  if (marked.test(text)) return true;
  const last = words.at(-1)?.word ?? '';
  const verb = verbOf(last)?.verb;
  return !hasFigure && verb !== undefined && (last === verb || done.test(last));
}

/** "پول فتحی رو دادیم" tells it, and may ask as well: only who says when, or did it alone, surely tells. */
export function mayAsk({ text, words, times, amounts, counts }: Reading): boolean {
  // "دادیم" is read as "دادم": what was typed tells who.
  const last = words.findLast(({ word }) => verbOf(word));
  const verb = last ? text.slice(last.from, last.to) : '';
  // "داد دمش گرم" tells, and only a figure may stand behind the verb of a question.
  const isEnd = words.every(
    (_, at) => at <= words.indexOf(last!) || [...amounts, ...counts].some(({ from, to }) => at >= from && at < to),
  );
  const isOwn = /[^ی]م$/.test(verb);
  const isDay = times.some(({ period }) => period.kind === 'day');
  // "مینا داده سه تومنو"
  const isOfFigure = amounts.length + counts.length > 0 && !/[^ا]ه$/.test(verb);
  return (
    verb !== '' && isEnd && !isOwn && !isDay && !isOfFigure && words.length <= mostWords && !/[.!،,؛\n]/.test(text)
  );
}
const mostWords = 7;
