// The days that a report covers, and whether they can be compared with those before.
import { dayMs } from '#core/model/day-number.ts';
import { isoDateText, type When } from '#core/model/jalali.ts';
import { textOf } from '#core/model/json.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';

/** Days as texts; `to` is today. */
export interface Span {
  readonly days: number;
  readonly from: string;
  readonly to: string;
  readonly prevFrom: string;
  readonly prevTo: string;
}

export const daysBefore = (now: number, days: number): string => isoDateText(now - days * dayMs);

export const spanOf = (days: number, now = Date.now()): Span => ({
  days,
  from: daysBefore(now, days - 1),
  to: isoDateText(now),
  prevFrom: daysBefore(now, 2 * days - 1),
  prevTo: daysBefore(now, days),
});

const unreadableDays = new Refusal(422, (t) =>
  t(
    'تعداد روزها باید از ۱ تا ۹۰ باشد.',
    'The number of days must be from 1 to 90.',
    'يجب أن يكون عدد الأيام من 1 إلى 90.',
  ),
);

/** From 1 to 90. */
export function spanIn(query: Readonly<Record<string, unknown>>, usual = 7): Span {
  const asked = query.days === undefined ? String(usual) : textOf(query.days);
  const days = /^\d{1,2}$/.test(asked) ? Number(asked) : 0;
  if (days < 1 || days > 90) throw unreadableDays;
  return spanOf(days);
}

/** Every day of the span, oldest first. */
export const daysOf = ({ days }: Span, now = Date.now()): readonly string[] =>
  Array.from({ length: days }, (_, index) => daysBefore(now, days - 1 - index));

/** Since when calls are counted, and what that allows to say. */
export function windowOf({ sql }: Database, { days, from, to, prevFrom, prevTo }: Span) {
  const coverageFrom = (sql.get`SELECT min(day) AS day FROM routeDay`!.day as string | null) ?? null;
  return {
    from,
    to,
    days,
    prevFrom,
    prevTo,
    coverageFrom,
    sufficient: coverageFrom !== null && coverageFrom <= prevFrom,
    partial: coverageFrom !== null && coverageFrom > from,
  };
}

/** A day is one bar, today alone has one an hour. */
export const grainOf = ({ days }: Span) => (days === 1 ? 'hour' : 'day');

export const hourOf = (when: When): string => String(new Date(when).getHours());

/** The bars of the span, with what each holds: up to the present hour, or one a day. */
export const bucketsOf = <T>(
  span: Span,
  read: (label: string) => T,
  now = Date.now(),
): readonly (T & { label: string })[] =>
  (span.days === 1
    ? Array.from({ length: new Date(now).getHours() + 1 }, (_, hour) => String(hour))
    : daysOf(span, now)
  ).map((label) => ({ label, ...read(label) }));
