// "اون ماه چی خریدیم؟" after which month cost most, "اون روز دیگه چیا گرفتیم؟" after when meat was bought: the time that was answered.
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { readFor } from '../understand.ts';
import { has, typed } from './told.ts';

export function atThatTime(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, words, pieces, amounts } = reading;
  const [time, ...others] = reading.times;
  if (time?.beside?.steps !== 0 || others.length + amounts.length > 0) return;
  const isSame = ({ period }: Reading['times'][number]) => period.kind === time.beside!.unit;
  // "آذر چقدر خرج شد؟ اون ماه رستوران چند شد؟"
  if (last.reading.times.some(isSame)) return;
  const [head = ''] = (givenAt(talk)?.answer?.text ?? '').split('\n');
  // "بیشترین خرج «شهریور ۱۴۰۵» بود"
  const named = [...head.matchAll(/«([^»]+)»/gu)].map(([, name = '']) => name);
  const [then] = [...named, head].flatMap((part) => {
    const answer = readFor(talk.listener, part);
    return answer.times.filter(isSame).map((one) => typed(answer, one));
  });
  if (!then) return;
  const thing = last.reading.pieces.find((piece) => !isAccount(last.reading, piece));
  const isOfThing = thing !== undefined && pieces.length === 0 && !has(reading, 'bought', 'income');
  const anew = !isOfThing
    ? `${text.slice(0, words[time.from]!.from)}${then}${text.slice(words[time.to - 1]!.to)}`
    : has(reading, 'sum')
      ? `${then} چقدر برای ${thing.said} خرج کردیم`
      : `لیست خرج‌های ${thing.said} ${then}`;
  const outcome = talk.askedAt([], anew);
  return isAnswered(outcome) ? { ...outcome, said: [anew] } : undefined;
}

const ofDue = new Set(['thing', 'dues', 'reminders']);
const ofPrice = new Set(['sum', 'paid', 'bought', 'gave', 'got']);
const leading = /^(?:تمدید|سررسید|موعد|تاریخ)\s/u;

/** "پارسال چند تمدیدش کردیم؟" after when the insurance ends: what that cost then. */
export function paidThen(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts, unknown } = reading;
  const [time, ...others] = times;
  const isBare = pieces.length + amounts.length + unknown.length + others.length === 0;
  // "مبلغ آن نسبت به سال گذشته چقدر افزایش یافته؟" compares.
  const isAsked = has(reading, 'sum') && reading.heard.every(({ marks }) => marks.some((mark) => ofPrice.has(mark)));
  if (!time || !isBare || !isAsked || !ofDue.has(last.turn.intent ?? '')) return;
  const things = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  const [from, to] = [things[0]?.from, things.at(-1)?.to];
  const isOne = things.every((thing, at) => at === 0 || thing.from === things[at - 1]!.to);
  const isNamed = isOne && from !== undefined && to !== undefined;
  const name = isNamed ? typed(last.reading, { from, to }).replace(leading, '') : undefined;
  const outcome = name ? talk.askedAt([], `${typed(reading, time)} چقدر برای ${name} دادیم؟`) : undefined;
  return outcome?.answer && !outcome.answer.action && !outcome.answer.isAsking
    ? { ...outcome, said: [name!] }
    : undefined;
}
