// "با بنزین مقایسه کن" after what taxis cost: one thing beside the other.
import { isAccount } from '../reading.ts';
import { givenAt, isAnswered, type Outcome, type Talk } from '../talk.ts';
import type { Road } from './roads.ts';
import { firstSum, has, typed } from './told.ts';

const against = /(?<!\p{L})با\s.+\sمقایسه(?:\s?اش|ش)?\s(?:کن|بکن)/u;
/**
 * Intents of the last turn that can be set beside another thing; after others the sentence is left
 * to the next roads.
 */
const ofThings = new Set(['spent', 'spent_on', 'paid_to', 'trend']);

/** "اسنپ و تاکسی" are told together, and so stand beside the other one. */
function besideSum(talk: Talk, thing: string): Outcome | undefined {
  const told = givenAt(talk);
  // Asked with the earlier turns, so that "بنزین چی؟" can take up the question that the first
  // answer belongs to.
  const other = talk.askedAt(talk.turns, `${thing} چی؟`);
  const both = [told, other].flatMap((outcome) => {
    // A missing or zero sum drops its side, and with one side left there is no comparison.
    const rials = firstSum(talk, outcome);
    return rials ? { rials, text: outcome!.answer!.text.split('\n')[0]! } : [];
  });
  if (both.length < 2 || !other.said?.length || other.answer?.action) return;
  // Only the first line of each answer is kept, the greater sum on top.
  const lines = both.toSorted((one, next) => next.rials - one.rials).map(({ text }) => `- ${text}`);
  return { ...other, answer: { ...other.answer!, text: lines.join('\n') } };
}

export const heldAgainst: Road = (talk, reading, last) => {
  const { text, pieces, times, amounts } = reading;
  if (!against.test(text) || !ofThings.has(last.turn.intent ?? '') || times.length + amounts.length > 0) return;
  const [other, ...more] = pieces.filter((piece) => !isAccount(reading, piece));
  const [thing, ...further] = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  if (!other || !thing || more.length > 0) return;
  // Several things before cannot be put into the "this or that" question below, so their joint sum
  // is used.
  if (further.length > 0) return besideSum(talk, other.said);
  const [time] = last.reading.times;
  // The time of the last question is carried over, except where it asked for a monthly figure.
  // After taxis this month it asks "این ماه برای تاکسی بیشتر خرج کردیم یا بنزین؟".
  const when = time && !has(last.reading, 'aMonth') ? `${typed(last.reading, time)} ` : '';
  const question = `${when}برای ${thing.said} بیشتر خرج کردیم یا ${other.said}؟`;
  // The question is whole in itself, so it needs no earlier turns.
  const outcome = talk.askedAt([], question);
  return isAnswered(outcome) ? { ...outcome, said: [question] } : undefined;
};
