// "بهم بگو", "یه زنگ بزن", "یادم نره": somebody wants to be called back.
import type { Reading } from '../../reading.ts';
import { deedOf } from '../../words/verbs.ts';
import { type Clause, clausesOf, isIn } from './clauses.ts';
import { offsetIn } from './offset.ts';

/** The word before the verb with that verb: "یادم بنداز", "یه زنگ بزن". */
const calls = new Set(
  `یادم+انداخت یادم+اورد یادم+بود یادم+موند یادمون+انداخت یادمون+اورد یادمون+بود بهم+گفت به+گفت بهم+داد بهمون+گفت خبر+داد خبر+کرد خبرم+کرد هشدار+داد اطلاع+داد اطلاعم+داد مطلع+کرد مطلعم+کرد باخبرم+کرد خبردارم+کرد
  تذکر+داد زنگ+زد تلنگر+زد بوق+زد ندا+داد پیام+داد پیامک+داد صدام+کرد صدا+کرد یاداوری+کرد یاداور+شد یاداور+گذاشت یاداوری+گذاشت الارم+گذاشت
  یاداوری+نمود یاداوری+فرمود یاداور+بود حواسم+بود گوشزد+کرد`.split(/\s+/),
);
/** "یادم نره", "فراموش نکنم" */
const callsNot = new Set('یادم+رفت یادمون+رفت فراموش+کرد فراموشم+شد'.split(' '));

function isCall({ deed, to }: Clause, { words, times, text }: Reading): boolean {
  // "به رضا زنگ بزنم" is what to remember.
  if (deed?.tense !== 'wish' || (deed.who === 'me' && !deed.isNot)) return false;
  // "چک مبل یه ماه زودتر بگو", and not "خرج هفته پیش رو بگو"
  const said = words.slice(Math.max(0, deed.at - 4), deed.at);
  const isAhead = said.some(({ word }) => /^(?:زودتر|جلوتر|قبلش|مونده|مانده)$/.test(word));
  if (deed.verb === 'گفت' && isAhead && offsetIn({ words: said })) return true;
  const before = words[deed.at - 1]?.word ?? '';
  // "۱۵ بهمن بگو بیمه رو تمدید کنم"
  const isDated = times.some(({ period, to: end }) => period.ahead !== undefined && end === deed.at);
  const isFollowed = words.slice(to).some(({ word }) => /^ب?.{2,}م$/.test(word) && deedOf(word)?.tense === 'wish');
  if (deed.verb === 'گفت' && isDated && isFollowed && !/[؟?]/.test(text)) return true;
  const named = [before, deed.noun].map((noun) => `${noun}+${deed.verb}`);
  return named.some((one) => (deed.isNot ? callsNot : calls).has(one));
}

const polite = /^(?:لطفا|بی|زحمت|بیزحمت|خواهشا|خواهشمندم|فقط|هم|که|به|من|ممنون|مرسی)$/;
/** "مهلتش ۲۵ دیه یادم بنداز" says only by when. */
const deadline = /^(?:مهلت|سررسید|موعد|وقت|تاریخ|آخرین|اخرین)(?:ش|شون|شم)?$|^(?:تا|روز|است|هست)$/;
/** "بدم", "پر کنیم", "تو حساب باشه" */
const isToDo = ({ deed }: Clause) =>
  deed?.tense === 'wish' && deed.who !== 'you' && !deed.isNot && deed.verb !== 'داشت';

export interface Call {
  readonly at: number;
  readonly clauses: readonly Clause[];
  readonly toDo: Clause;
}

export function callIn(reading: Reading): Call | undefined {
  const clauses = clausesOf(reading);
  const at = clauses.findIndex((clause) => isCall(clause, reading));
  if (at < 0) return;
  const isOther = (clause: Clause) => clause !== clauses[at] && isToDo(clause);
  const toDo = clauses.find((clause, index) => index > at && isOther(clause)) ?? clauses.findLast(isOther);
  // "… نوبت دکتر داریم. لطفاً یادم بیندازید."
  const call = clauses[at]!;
  const isTime = (index: number) => reading.times.some(({ from, to }) => index >= from && index < to);
  const isPolite = ({ word }: Reading['words'][number], index: number) =>
    polite.test(word) || deadline.test(word) || isTime(call.from + index);
  const isBare =
    reading.words.slice(call.from, call.deed!.at - 1).every(isPolite) &&
    // "یادم بنداز شنبه | ساعت چهار وقت دندانپزشکی دارم"
    reading.words
      .slice(call.deed!.at + 1, call.to)
      .every(({ word }, index) => polite.test(word) || isTime(call.deed!.at + 1 + index));
  // "قبض برق اومده، تا ۲۰ دی وقت داره، یادم بنداز"
  const before = clauses.slice(0, at);
  const named = before.findLast((clause) => reading.pieces.some(isIn(clause))) ?? before.at(-1) ?? clauses[at + 1];
  return { at, clauses, toDo: toDo ?? (isBare ? named : undefined) ?? call };
}
