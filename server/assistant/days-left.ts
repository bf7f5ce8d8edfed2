// "چند روز تا تمدید بیمه مانده؟": an answer that tells the day tells how far off it is, too.
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { Answer } from './tool.ts';
import { type Listener, readFor } from './understand.ts';
import { monthAt, weekAt, yearAt } from './words/spans.ts';
import { wordSet } from './words/spelling.ts';

const howLong =
  /چند\s?روز(?:\s?ه)?\s(?:.*\s)?(?:مو?نده|مانده|فرصت|مهلت|وقت|دیگ(?:ه|ر))(?!\p{L})|(?<!\p{L})(?:بعد\s)?(?:كم|شكم|چم|جم|شگد|شكد)\s(?:يوم|أيام|ايام).*(?:بق[يى]|باق[يى]|[ظض]ل|متبق|يفصل)|(?<!\p{L})بعد (?:كم|شكم|چم|جم) (?:يوم|أيام)|\bhow many days\b.*\b(?:left|until|till|before)\b/iu;

/** Whatever lies further off is told with its year. */
const near = 180 * dayMs;

/** The one day ahead that is told; "آخرین بار ۲۰ آذر" is none. */
export function dayAhead(listener: Listener, told: string): Date | undefined {
  const { now } = listener.basis;
  const ahead = readFor(listener, told).times.map(({ period }) =>
    period.ahead && +period.ahead.from - now < near ? period.ahead : period,
  );
  const days = ahead.filter(({ kind, from }) => kind === 'day' && +from > now);
  return days.length === 1 ? days[0]!.from : undefined;
}

/** "تا عید", "تا آخر ماه": a feast or season is there once it begins. */
const ofBeginning =
  /عید|نوروز|بهار|تابست|پاییز|زمستو?ا?ن|\b(?:nowruz|spring|summer|autumn|fall|winter)\b|النوروز|الربيع|الصيف|الخريف|الشتاء/iu;
/** "چند روز از ماه مونده؟" */
const restOf = /(?<!\p{L})از\s(?:این\s)?(ماه|برج|هفته|سال)\s(?:مو?نده|مانده)/u;
/** Of "چند روز تا عید مونده؟" the question itself names the day. */
function dayAsked(listener: Listener, question: string): Date | undefined {
  const now = new Date(listener.basis.now);
  const [, unit] = restOf.exec(question) ?? [];
  if (unit) return startOfDay((unit === 'هفته' ? weekAt : unit === 'سال' ? yearAt : monthAt)(now, 0).to, -1);
  const [time, ...others] = readFor(listener, question).times;
  if (others.length > 0 || !time?.period.isRest) return;
  return ofBeginning.test(question) ? time.period.to : startOfDay(time.period.to, -1);
}

function daysUntil({ basis: { t, now } }: Listener, day: Date): string {
  const count = dayNumber(day) - dayNumber(now);
  if (count === 0) return t('امروز روز آخر است.', 'Today is the last day.', 'اليوم هو آخر يوم.');
  return t(`${count} روز مانده است.`, count === 1 ? '1 day is left.' : `${count} days are left.`, `بقي ${count} يومًا.`);
}

const ofLeft = wordSet(
  'از این ماه برج هفته سال چند روز روزه تا دیگه مونده مانده است how many days are left until till کم یوم باقی بقی علی حتی',
);
/** Nothing else was asked. */
export function daysLeft(listener: Listener, question: string): Answer | undefined {
  if (!howLong.test(question)) return;
  const { words, times } = readFor(listener, question);
  const isTime = (at: number) => times.some(({ from, to }) => at >= from && at < to);
  const day = words.every(({ word }, at) => isTime(at) || ofLeft.has(word)) && dayAsked(listener, question);
  return day ? { text: daysUntil(listener, day) } : undefined;
}

/** "آخرین بار ۱۷ خرداد پرداخت شد" */
const lastTime = /(?:آخرین بار|The last time|آخر مرة)[^.\n]*/gu;

export function withDaysLeft(listener: Listener, question: string, answer: Answer | undefined): Answer | undefined {
  if (!answer || answer.action || !howLong.test(question)) return answer;
  const day = dayAsked(listener, question) ?? dayAhead(listener, answer.text.replace(lastTime, ''));
  const isTold = !day || /\d+ (?:روز|days?|يوم|أيام)/.test(answer.text);
  return isTold ? answer : { ...answer, text: `${daysUntil(listener, day)} ${answer.text}` };
}
