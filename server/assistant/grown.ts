/*
 * Answers a short follow-up such as "on what?" after a question that compared spending with an
 * earlier time. The text's form, its reading and the last meaning are checked in turn, and the
 * first failure yields undefined. Then a full question about categories, naming that earlier time,
 * goes to `plainly`, and `said` is replaced with the last turn's words.
 */
import { lastMeaning, type Outcome, plainly, type Talk } from './talk.ts';
import { householdCosts } from './tools/movements/sums.ts';
import { readFor } from './understand.ts';

const asksForWhat = [
  /^(?:(?:خب|خوب|و|حالا) )?(?:بیشتر(?:ش|شم)? )?(?:سر|بابت|مال|واسه|برای|واسه\u200cی|تو|توی|به خاطر|بخاطر) (?:چی|چه|کدوم|کدام)(?!\p{L})/u,
  /^(?:(?:خب|خوب|و) )?(?:چی|کجا|کجاش|چیش) (?:بیشتر|زیاد|زیادتر|گرون\u200cتر) شد/u,
  /^(?:و ?)?(?:بشنو|بشو|شنو|شو|وين|بإيش|بماذا|ماذا|ما الذي).* زاد/u,
  /^(?:on|for) what|^what (?:grew|rose|went up)|^where did it (?:grow|rise|go up)/iu,
];
const held = new Set(['compare', 'more', 'less']);
/**
 * A longer text, or one with a piece, time or amount of its own, is no mere follow-up.
 */
const mostWords = 7;

export function grownSince(talk: Talk, text: string): Outcome | undefined {
  const { basis } = talk.listener;
  if (!asksForWhat.some((one) => one.test(text))) return;
  const { words, pieces, times, amounts } = readFor(talk.listener, text);
  if (words.length > mostWords || pieces.length + times.length + amounts.length > 0) return;
  const last = lastMeaning(talk);
  const isHeld = last?.reading.heard.some(({ marks }) => marks.some((mark) => held.has(mark)));
  if (!last || !isHeld || (last.reading.pieces.length > 0 && !householdCosts.test(last.reading.text))) return;
  const { text: asked, words: own, times: spans } = last.reading;
  // The first span that has wholly ended; one still running has its end after now.
  const past = spans.find(({ period }) => +period.to <= basis.now);
  // "آذر بیشتر بود یا آبان" is about neither this month nor this year.
  const isOfNow = spans.every((one) => one === past || +one.period.to > basis.now);
  // The slice below needs `past`, whose `to` is exclusive: from 2 to 4 takes words 2 and 3.
  if (!past || !isOfNow || !/خرج|هزینه|صرف|مصروف|spen[dt]/iu.test(asked)) return;
  const then = asked.slice(own[past.from]!.from, own[past.to - 1]!.to);
  const isArabic = last.reading.language === 'ar';
  const outcome = plainly(talk, isArabic ? `أي فئة زادت أكثر مقارنة ب ${then}` : `کدوم دسته نسبت به ${then} بیشتر شده`);
  return outcome && { ...outcome, said: [...last.turn.before, last.turn.question] };
}
