// The period that all management reports speak of, and the one that it is compared with. Days are held as 2026-12-31.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  addJalaliMonths,
  formatJalaliDateLong,
  formatJalaliDateShort,
  isoDateText,
  type When,
} from '#core/model/jalali.ts';
import { parseDateOnly } from '#core/model/json.ts';
import type { AppLanguage, Texts, TextTriple } from '#core/model/language.ts';
import type { Span } from './reports.ts';

export interface Period {
  /** Both days belong to it. */
  readonly from: string;
  readonly to: string;
  /** What the curves are made of. */
  readonly grain: 'day' | 'week' | 'month';
  /** Null compares with the days right before. */
  readonly compareFrom: string | null;
}

export const presets = [7, 30, 90] as const;
export const usualDays = 30;

/** The start of that day here. */
export const dateOf = (day: string): Date => parseDateOnly(day)!;
const daysLater = (day: string, days: number): string => isoDateText(startOfDay(dateOf(day), days));

export const daysOf = ({ from, to }: Pick<Period, 'from' | 'to'>): number =>
  dayNumber(dateOf(to)) - dayNumber(dateOf(from)) + 1;

/** Those that end with today. */
export const lastDays = (days: number, today: When): Period => ({
  from: isoDateText(startOfDay(today, 1 - days)),
  to: isoDateText(today),
  grain: grainOf(days),
  compareFrom: null,
});

/** Long periods would be too many points. */
export const grainOf = (days: number): Period['grain'] => (days <= 60 ? 'day' : days <= 180 ? 'week' : 'month');

/** 7, 30 or 90, when the period is one of those that end today. */
export const presetOf = ({ from, to }: Pick<Period, 'from' | 'to'>, today: When): number | undefined =>
  presets.find((days) => {
    const usual = lastDays(days, today);
    return usual.from === from && usual.to === to;
  });

export const endsToday = ({ to }: Period, today: When): boolean => to === isoDateText(today);

type Days = Pick<Period, 'from' | 'to'>;

/** The days of it that have begun. */
export function countedIn({ from, to }: Days, today: When): Days {
  const present = isoDateText(today);
  return { from, to: present < to && from <= present ? present : to };
}

/** A period that still runs is compared with as many days as it has come to. */
export function comparedWith(period: Period, today: When): Days {
  const from = period.compareFrom ?? daysLater(period.from, -daysOf(period));
  return { from, to: daysLater(from, daysOf(countedIn(period, today)) - 1) };
}

type Compared = Pick<Span, 'from' | 'prevFrom' | 'days'>;

/** Somebody chose what to compare with. */
const isChosen = ({ from, prevFrom, days }: Compared): boolean =>
  from !== null && prevFrom !== null && dayNumber(dateOf(from)) - dayNumber(dateOf(prevFrom)) !== days;

/** The earlier of two compared periods, within a sentence. */
export const earlierName = (window: Compared): TextTriple =>
  isChosen(window)
    ? ['بازه‌ی انتخابی‌ات', 'the period you chose', 'الفترة التي اخترتها']
    : ['بازه‌ی قبل', 'the previous period', 'الفترة السابقة'];

export const earlierTitle = (window: Compared): TextTriple =>
  isChosen(window)
    ? ['بازه‌ی انتخابی', 'Chosen period', 'الفترة المختارة']
    : ['بازه‌ی قبل', 'Previous period', 'الفترة السابقة'];

/** The same day of the Persian year before. */
export const yearBefore = (day: string): string => isoDateText(addJalaliMonths(dateOf(day), -12));

const mostDays = 730;

/** Why there is no report of it. */
export function problemOf(period: Pick<Period, 'from' | 'to'>): TextTriple | undefined {
  const days = daysOf(period);
  if (days < 1) {
    return [
      '«از تاریخ» باید پیش از «تا تاریخ» باشد.',
      '“From” must come before “To”.',
      'يجب أن يسبق «من تاريخ» «إلى تاريخ».',
    ];
  }
  if (days <= mostDays) return;
  return [
    `بلندترین بازه‌ای که می‌شود گزارش کرد ${mostDays} روز است.`,
    `The longest period that can be reported is ${mostDays} days.`,
    `أطول فترة يمكن إعداد تقرير عنها ${mostDays} أيام.`,
  ];
}

/** What is asked of the server; equal periods are one question. */
export const queryOf = ({ from, to, grain, compareFrom }: Period): string =>
  String(new URLSearchParams({ from, to, grain, ...(compareFrom && { compareFrom }) }));

/** Without the year when it is this one. */
export const dayText = (day: string | null, language: AppLanguage): string =>
  day ? formatJalaliDateShort(dateOf(day), Date.now(), language) : '-';

/** For what is kept, such as a file. */
export const exactDay: typeof dayText = (day, language) => (day ? formatJalaliDateLong(dateOf(day), language) : '-');

export const daysText = (
  from: string | null,
  to: string | null,
  t: Texts,
  language: AppLanguage,
  write = dayText,
): string => {
  const [first, last] = [from, to].map((day) => write(day, language));
  return t(`${first} تا ${last}`, `${first} to ${last}`, `${first} إلى ${last}`);
};

/** What the header says of a period that somebody chose. */
export function summaryOf(period: Period, today: When, t: Texts, language: AppLanguage): readonly string[] {
  const days = presetOf(period, today);
  const span = days
    ? t(`${days} روز اخیر`, `Last ${days} days`, `آخر ${days} أيام`)
    : daysText(period.from, period.to, t, language);
  if (!period.compareFrom) return [span];
  return [
    span,
    period.compareFrom === yearBefore(period.from)
      ? t('نسبت به پارسال', 'vs last year', 'مقارنةً بالعام الماضي')
      : t('مقایسه با بازه‌ی دلخواه', 'Custom baseline', 'مقارنة مخصّصة'),
  ];
}
