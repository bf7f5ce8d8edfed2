// "نوار قلب هم ۳۰۰ شد", "پارسال برای همین کار چقدر دادیم؟": what a sentence leaves to the last one, said in full.
import { lastMeaning, type Talk } from './talk.ts';
import { readFor, understand } from './understand.ts';

const thatDeed = /(?:برای|واسه|بابت) (?:همین|این|همون|همان) (?:کار|مورد|چیز)(?=\s)/u;
/** "آخر ماه پس میده" */
const toReturn = /(?:پس می\u200c?\s?(?:ده|دهد|دم|دهم|دیم|دن)|بر\s?\u200c?می\u200c?گردون(?:ه|م))(?!\p{L})/u;
const ofLoan = /قرض|دستی/u;
const also = new Set(['هم', 'جداگانه', 'جدا']);

export function withCarried(talk: Talk, text: string): string {
  const { db, listener } = talk;
  const isOfDeed = thatDeed.test(text);
  const { words, times, amounts, counts } = readFor(listener, text);
  const figures = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  const isFurther = times.length === 0 && figures.length === 1 && words.some(({ word }) => also.has(word));
  const isReturn = times.length === 1 && amounts.length === 0 && toReturn.test(text) && !/[؟?]/.test(text);
  const last = isOfDeed || isFurther || isReturn ? lastMeaning(talk) : undefined;
  if (isReturn && last?.turn.intent === 'settled' && ofLoan.test(last.turn.question))
    return `${last.turn.question.replace(/[.\s]+$/u, '')}، ${text}`;
  if (last?.turn.intent !== 'record_expense') return text;
  if (isOfDeed) {
    const { description } = understand(db, listener, last.reading).answer?.action?.payload ?? {};
    // "باغبان بابت هرس درخت‌ها"
    const thing = String(description ?? '')
      .split(' بابت ')
      .at(-1);
    return thing ? text.replace(thatDeed, `برای ${thing}`) : text;
  }
  const [time, ...others] = last.reading.times;
  if (time?.period.kind !== 'day' || others.length > 0) return text;
  const said = last.reading.words;
  return `${last.reading.text.slice(said[time.from]!.from, said[time.to - 1]!.to)} ${text}`;
}
