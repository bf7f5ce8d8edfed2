// "اولین حقوق امیر چقدر بود؟": the first that is recorded, and not the next one.
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { linkTo, titleOf } from './naming.ts';
import { entriesOf, ever, type Query } from './query.ts';

/**
 * Needs the word for "first" with a space behind it, and a past verb at or near the end. That verb
 * may carry an ending, and one more word such as "چقدر" and a question mark may follow.
 */
const first =
  /(?:^|\s)(?:اولین|نخستین)\s.*(?:بود|شد|گرفت|خرید|داد|رفت|رفتیم)\S*(?:\s(?:است|کی|چند|چقدر|چقد))?\s*[؟?.]?\s*$/u;

/**
 * A question that names a time is turned down here, since the search in `firstOf` runs over
 * `ever`.
 */
export const asksForFirst = ({ text, times }: Pick<Reading, 'text' | 'times'>): boolean =>
  times.length === 0 && first.test(text);

export function firstOf(question: Question, query: Query): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  // Entries come newest first, so the first ever is the last of them. Without a pick there would
  // be nothing to be the first of, and the answer is left to others.
  const entry = query.picks.length > 0 && asksForFirst(reading) ? entriesOf(query, ever(basis)).at(-1) : undefined;
  if (!entry) return;
  question.has('next', 'sum', 'when', 'list', 'paid', 'bought', 'got', 'came', 'gave', 'income', 'spending', 'record');
  const [name, sum, day] = [
    titleOf(basis, entry),
    money.ofRials(entry.rials),
    formatJalaliDateShort(entry.transaction.tarikh!, now, language),
  ];
  return {
    text: t(
      `اولین «${name}» که ثبت شده ${sum} بود، ${day}.`,
      `The first “${name}” on record was ${sum}, on ${day}.`,
      `أول «${name}» مسجل كان ${sum}، في ${day}.`,
    ),
    about: [entry.transaction.id],
    links: [linkTo(query, ever(basis), [entry])],
  };
}
