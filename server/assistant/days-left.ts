// "چند روز تا تمدید بیمه مانده؟": an answer that tells the day tells how far off it is, too.
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import type { Answer } from './tool.ts';
import { type Listener, readFor } from './understand.ts';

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

export function withDaysLeft(listener: Listener, question: string, answer: Answer | undefined): Answer | undefined {
  const day = answer && !answer.action && howLong.test(question) ? dayAhead(listener, answer.text) : undefined;
  if (!answer || !day) return answer;
  const { t, now } = listener.basis;
  const count = dayNumber(day) - dayNumber(now);
  const left = t(
    `${count} روز مانده است.`,
    count === 1 ? '1 day is left.' : `${count} days are left.`,
    `بقي ${count} يومًا.`,
  );
  return /\d+ (?:روز|days?|يوم|أيام)/.test(answer.text) ? answer : { ...answer, text: `${left} ${answer.text}` };
}
