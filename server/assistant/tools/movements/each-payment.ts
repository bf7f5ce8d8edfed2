// "چند نوبت شهریه داده‌ایم و هر نوبت چقدر": each of the payments, and no mean of them.
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { isAhead } from '../../words/times.ts';
import { itemized } from './lists.ts';
import { namesOn } from './naming.ts';
import { entriesOf, ever, type Query } from './query.ts';

/**
 * The lookahead wants a space, a question mark or the end after the unit, so a longer word that
 * merely begins like one does not match.
 */
const each = /(?:^|\s)هر\s?(?:بار|دفعه|نوبت|سری|دوره|ترم|مرتبه|قبض)(?:ش|شون|ی)?(?=\s|[؟?]|$)/u;
const most = 8;

export function eachPayment(question: Question, said: Query): Answer | undefined {
  const { basis, reading } = question;
  const { times, heard, text } = reading;
  const isCounted = heard.some(({ marks }) => marks.includes('count'));
  const isMatter = said.picks.some(({ kind }) => kind !== 'account');
  // With no time named, a count must be asked for too, and the period is then all there is; two or
  // more times are declined.
  if (!each.test(text) || !isMatter || times.length > 1 || (times.length === 0 && !isCounted)) return;
  const period = times[0]?.period ?? ever(basis);
  const entries = entriesOf(said, period);
  // Between two and eight entries are itemized: one needs no list, and nine give undefined.
  if (isAhead(period, basis.now) || entries.length < 2 || entries.length > most) return;
  // Taking starts only after the last early return, so a declined question keeps its times.
  for (const time of times) question.take(time);
  question.has('count', 'sum', 'perTime', 'paid', 'bought', 'spending', 'does', 'list', 'came', 'got', 'took', 'price');
  return itemized({
    question,
    basis,
    query: said,
    period,
    entries,
    on: namesOn(said),
    isSpent: said.flow === 'hazine',
  });
}
