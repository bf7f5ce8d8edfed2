// "نوار قلب هم ۳۰۰ شد", "و آبمیوه ۷۰", "پارسال برای همین کار چقدر دادیم؟": what a sentence leaves to the last one, said in full.
import { lastMeaning, type Talk } from './talk.ts';
import { readFor, understand } from './understand.ts';

const thatDeed = /(?:برای|واسه|بابت) (?:همین|این|همون|همان) (?:کار|مورد|چیز)(?=\s)/u;
const paying = /(?<!\p{L})(?:داد|خرید|گرفت|زد|شد|رفت|پرداخت)/u;
const also = new Set(['هم', 'جداگانه', 'جدا']);

export function withCarried(talk: Talk, text: string): string {
  const { db, listener } = talk;
  const isOfDeed = thatDeed.test(text);
  const { words, times, amounts, counts } = readFor(listener, text);
  const figures = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  const isFurther =
    times.length === 0 &&
    figures.length === 1 &&
    words.some(({ word }, at) => also.has(word) || (word === 'و' && at === 0));
  const last = isOfDeed || isFurther ? lastMeaning(talk) : undefined;
  // "پوشاک بودجه بذار ماهی ۳ تومن" and then "واسه مهمونی هم ۲ تومن"
  const isBudget = last?.turn.intent === 'budget' && !isOfDeed && last.reading.amounts.length > 0;
  if (isBudget && !paying.test(text) && !/بودجه|سقف/u.test(text)) return `${text} بودجه بذار`;
  if (last?.turn.intent !== 'record_expense') return text;
  if (isOfDeed) {
    const { description } = understand(db, listener, last.reading).answer?.action?.payload ?? {};
    // "باغبان بابت هرس درخت‌ها"
    const thing = String(description ?? '')
      .split(' بابت ')
      .at(-1);
    return thing ? text.replace(thatDeed, `برای ${thing}`) : text;
  }
  const before = readFor(listener, withCarried({ ...talk, turns: talk.turns.slice(1) }, last.reading.text));
  const [time, ...others] = before.times;
  if (time?.period.kind !== 'day' || others.length > 0) return text;
  return `${before.text.slice(before.words[time.from]!.from, before.words[time.to - 1]!.to)} ${text}`;
}
