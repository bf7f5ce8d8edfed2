// "آن تاکسی تکراری است، حذفش کنید" after what was spent yesterday: one of that day, and no other.
import { isAnswered } from '../talk.ts';
import type { Road } from './roads.ts';
import { typed } from './told.ts';

const thatOne = /^(?:آن|اون|این)\s.*(?:حذف|پاک)\S{0,2}\s(?:کن|بکن)/u;

export const takenFromList: Road = (talk, { text, pieces, times, amounts }, last) => {
  const [thing, ...others] = pieces;
  const [day, ...more] = last.reading.times;
  const isOfDay = /^(?:spent|find)$/.test(last.turn.intent ?? '') && day?.period.kind === 'day' && more.length === 0;
  if (!isOfDay || !thing || others.length + times.length + amounts.length > 0 || !thatOne.test(text)) return;
  const order = `${thing.said} ${typed(last.reading, day)} را حذف کن`;
  const outcome = talk.askedAt([], order);
  return isAnswered(outcome) ? { ...outcome, said: [order] } : undefined;
};
