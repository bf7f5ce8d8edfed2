// "در کدام ماه بیشترین هزینه را داشتیم؟" after what one thing cost: the month in which most went for that, within the same time.
import { isAccount } from '../reading.ts';
import { isAnswered } from '../talk.ts';
import type { Road } from './roads.ts';
import { typed } from './told.ts';

const asked =
  /^(?:(?:و|خب)\s)?(?:(?:در|تو|توی)\s)?(?:(?:کدوم|کدام|چه)\s(?:ماه|برج)\S*\s(?:از همه\s)?(بیشتر|کمتر|زیاد|کم)|(بیشترین|کمترین|پرخرج\S*|کم خرج\S*)\s(?:ماه|برج))/u;
const ofAll = /(?<!\p{L})(?:کل|همه|مجموع|روی هم|روهم|سرجمع)(?!\p{L})/u;
const ofSpending = new Set(['spent', 'spent_on', 'paid_to', 'trend']);

export const whichMonth: Road = (talk, { text, pieces, times, amounts }, last) => {
  const [found, , rank = ''] = asked.exec(text) ?? [];
  if (!found || ofAll.test(text) || !ofSpending.has(last.turn.intent ?? '')) return;
  if (pieces.length + times.length + amounts.length > 0) return;
  const thing = last.reading.pieces.find((piece) => !isAccount(last.reading, piece));
  const [time, ...others] = last.reading.times;
  // A time carries over only if it stands alone and spans more than 40 days: 31 days fail, 90
  // pass. With a shorter one, or none, the new question asks about this year, provided a thing was
  // named.
  const isLong = time && others.length === 0 && +time.period.to - +time.period.from > 40 * 86_400_000;
  if (!thing && !isLong) return;
  // «کدوم ماه کمتر» fills the first group, which the destructuring passes over, so rank is empty
  // there and the whole match is searched for a word that begins with کم.
  const isLess = /^کم/u.test(rank) || /(?<!\p{L})کم/u.test(found);
  // No earlier turns are handed over, so the sentence has to say the time, the direction and the
  // thing by itself.
  const outcome = talk.askedAt(
    [],
    [
      'کدام ماه',
      isLong ? typed(last.reading, time) : 'امسال',
      isLess ? 'کمتر از همه' : 'بیشتر از همه',
      thing && `برای ${thing.said}`,
      'خرج کردیم؟',
    ]
      .filter(Boolean)
      .join(' '),
  );
  return isAnswered(outcome) ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
};
