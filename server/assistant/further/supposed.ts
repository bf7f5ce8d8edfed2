// "پارسال چی؟ بیشتر بود فک کنم", "ماه پیش چقدر بود؟ حس می‌کنم گرون شده": what is supposed beside a question is held against what was told.
import { givenAt, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { readFor } from '../understand.ts';
import type { Road } from './roads.ts';
import { firstSum, typed } from './told.ts';

const opinion =
  '(?:فکر?\\s?(?:می\\s?\\u200c?)?کن\\S+|حس می\\s?\\u200c?کن\\S+|احساس می\\s?\\u200c?کن\\S+|به نظرم|بنظرم|انگار|گمونم|گمان\\S*|فکر? کردم|شاید|احتمالا)';
const change =
  '(?:بیشتر|کمتر|زیاد|کم|گرون|گران|ارزون|ارزان|بالا|پایین)(?:تر)?\\S{0,2}(?:\\s(?:بود|شد|رفت|کرد)\\S*|\\sنبود|\\sنشد\\S*)?';
/**
 * Group 1 is the question and the rest must be supposition up to the end: "پارسال چی؟ بیشتر بود فک
 * کنم" gives "پارسال چی". Without a mark between them, a word of opinion has to begin the second
 * half.
 */
const parts = new RegExp(
  `^(.+?)(?:[؟?.،,]\\s*|\\s(?=${opinion}))((?:(?:${opinion}|یکم|یه کم|خیلی|این|اون)\\s)*${change}(?:\\s(?:${opinion}|نه|مگه))?)[؟?.!\\s]*$`,
  'u',
);

const asMuch = '(?:هم\\s)?هم[یو]ن\\s?\\u200c?(?:قدرا?|قدا?|اندازه|حدود|مقدار)(?:\\s(?:بود|شد|شده بود))?';
const isAsMuch = new RegExp(asMuch, 'u');
/** "آبان بیشتر بود؟", "آبان هم همین‌قدر بود؟" after what Azar cost */
const ofOtherTime = new RegExp(`^(?:و\\s|خب\\s)?(.+?)\\s(${change}|${asMuch})[؟?\\s]*$`, 'u');
const asMore = /بیشتر|زیاد|گرون|گران|بالا/u;

const ofSums = new Set('earned wages spent spent_on paid_to largest trend'.split(' '));

export const supposed: Road = (talk: Talk, reading, last: Spoken): Outcome | undefined => {
  const { text, times } = reading;
  if (!ofSums.has(last.turn.intent ?? '')) return;
  const [, time, supposition = ''] = ofOtherTime.exec(text) ?? [];
  const [only, ...others] = times;
  // What stands before the change must be exactly the one time, as typed; with anything beside it
  // the sentence is split by `parts` instead.
  const isOfTime = only !== undefined && others.length === 0 && typed(reading, only) === time;
  const question = isOfTime ? `${time} چی` : parts.exec(text)?.[1];
  if (!question) return;
  // "مرغ کیلویی چنده؟ گرون شده" speaks of something else.
  if (readFor(talk.listener, question).pieces.length > 0) return;
  // The turns go along here, because a bare "آبان چی؟" leans on the question before it.
  const outcome = talk.askedAt(talk.turns, `${question}؟`);
  const [before, now] = [firstSum(talk, givenAt(talk)), firstSum(talk, outcome)];
  // firstSum passes over zero, so an answer without a sum above or below it is not compared.
  if (!before || !now || !outcome.answer || outcome.answer.action || !outcome.said?.length) return;
  const { t, money } = talk.listener.basis;
  const [gap, other] = [money.ofRials(Math.abs(now - before)), money.ofRials(before)];
  const isRight = isAsMuch.test(supposition)
    ? now === before
    : now !== before && now > before === asMore.test(supposition);
  // Yes or no is said only where the sentence itself asked it of a time; a supposition beside a
  // question gets just the comparison.
  const yesOrNo = !isOfTime ? '' : isRight ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ');
  const compared =
    now === before
      ? t('همان‌قدر است؛ فرقی نکرده.', 'It is the same.', 'المبلغ نفسه؛ لم يتغير.')
      : now > before
        ? t(`یعنی ${gap} بیشتر از ${other}.`, `${gap} more than ${other}.`, `${gap} أكثر من ${other}.`)
        : t(`یعنی ${gap} کمتر از ${other}.`, `${gap} less than ${other}.`, `${gap} أقل من ${other}.`);
  return { ...outcome, answer: { ...outcome.answer, text: `${yesOrNo}${outcome.answer.text}\n\n${compared}` } };
};
