// The stretch of time that a story tells: a week, a month, or several whole months up to this one.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { type AdvisorPeriod, StoryRangeKind } from '#core/model/enums.ts';
import { localizedDigits } from '#core/model/format.ts';
import {
  addMonths,
  formatJalaliDayMonth,
  formatJalaliMonthYear,
  jalaliMonthEnd,
  jalaliMonthStart,
  jalaliToDate,
  toJalali,
  type When,
  type YearMonth,
} from '#core/model/jalali.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import type { Day, DayRange } from '#features/transactions/index.ts';

/** What a person chose. It is told anew from day to day, so that it is never yesterday's "this week". */
export interface PeriodChoice {
  readonly kind: StoryRangeKind;
  /** −1 is the week or month before the running one, or the twelve months up to it; the others end with this month. */
  readonly offset: number;
}

export interface StoryPeriod extends DayRange, PeriodChoice {}

export const periodLabels: Readonly<Record<StoryRangeKind, TextTriple>> = {
  week: ['هفته', 'Week', 'أسبوع'],
  month: ['ماه', 'Month', 'شهر'],
  last3: ['۳ ماه', '3 months', '3 أشهر'],
  last6: ['۶ ماه', '6 months', '6 أشهر'],
  yearToDate: ['از اول امسال', 'Year to date', 'منذ بداية العام'],
  last12: ['۱۲ ماه', '12 months', '12 شهرًا'],
};

const dayOf = (when: When): Day => {
  const { year, month, day } = toJalali(when);
  return { year, month, day };
};
const dateOf = ({ year, month, day }: Day) => jalaliToDate(year, month, day);

const daysOfMonths = (first: YearMonth, last: YearMonth): DayRange => ({
  start: dayOf(jalaliMonthStart(first)),
  end: dayOf(jalaliMonthEnd(last)),
});

export function periodOf({ kind, offset }: PeriodChoice, today: When): StoryPeriod {
  const now = toJalali(today);
  if (kind === 'week') {
    const start = startOfDay(today, offset * 7 - (now.weekday - 1));
    return { kind, offset, start: dayOf(start), end: dayOf(startOfDay(start, 6)) };
  }
  if (kind === 'month' || kind === 'last12') {
    const last = addMonths(now, offset);
    return { kind, offset, ...daysOfMonths(addMonths(last, kind === 'month' ? 0 : -11), last) };
  }
  const count = { last3: 3, last6: 6, yearToDate: now.month }[kind];
  return { kind, offset: 0, ...daysOfMonths(addMonths(now, 1 - count), now) };
}

export const canMove = ({ kind }: PeriodChoice): boolean => kind === 'week' || kind === 'month';

/** The week or month so many steps on; nothing is told of what has not begun. */
export const movedPeriod = (choice: PeriodChoice, steps: number): PeriodChoice =>
  canMove(choice) ? { ...choice, offset: Math.min(choice.offset + steps, 0) } : choice;

/** The days that follow: a week after a week, else the next whole month. */
export function daysAfter({ kind, end }: StoryPeriod): DayRange {
  const start = startOfDay(dateOf(end), 1);
  return kind === 'week'
    ? { start: dayOf(start), end: dayOf(startOfDay(start, 6)) }
    : daysOfMonths(toJalali(start), toJalali(start));
}

/** Of a week: the one before, with which it is compared. */
export const weekBefore = ({ start }: DayRange): DayRange => ({
  start: dayOf(startOfDay(dateOf(start), -7)),
  end: dayOf(startOfDay(dateOf(start), -1)),
});

/** @param day as `dayNumber` counts */
export const isDayOf = ({ start, end }: DayRange, day: number): boolean =>
  day >= dayNumber(dateOf(start)) && day <= dayNumber(dateOf(end));

export const isWithinDays = (days: DayRange, when: When): boolean => isDayOf(days, dayNumber(when));

/** "5–11 Dey" */
export function weekDaysText({ start, end }: DayRange, language: AppLanguage): string {
  const last = formatJalaliDayMonth(dateOf(end), language);
  return start.month === end.month
    ? `${localizedDigits(`${start.day}`, language)}–${last}`
    : `${formatJalaliDayMonth(dateOf(start), language)} – ${last}`;
}

export function periodCaption(period: StoryPeriod, language: AppLanguage): string {
  const t = textsIn[language];
  if (period.kind === 'week') {
    const days = weekDaysText(period, language);
    return t(`هفته‌ی ${days}`, `Week of ${days}`, `أسبوع ${days}`);
  }
  const { start, end } = period;
  const [from, to] = [start, end].map((day) => formatJalaliMonthYear(day, language));
  return from === to ? from! : t(`${from} تا ${to}`, `${from} to ${to}`, `${from} إلى ${to}`);
}

const kindsOfAdvisor: Readonly<Record<AdvisorPeriod, StoryRangeKind>> = {
  thisMonth: 'month',
  last3Months: 'last3',
  last6Months: 'last6',
  yearToDate: 'yearToDate',
  last12Months: 'last12',
};

export const advisorPeriodOf = (kind: Exclude<StoryRangeKind, 'week'>): AdvisorPeriod =>
  (Object.keys(kindsOfAdvisor) as AdvisorPeriod[]).find((period) => kindsOfAdvisor[period] === kind)!;

/** What a link asks for: "range" with "offset", "period", or "year" and "month". */
export function choiceOfLink(query: URLSearchParams, today: When): PeriodChoice | undefined {
  const wholeNumber = (name: string) => (/^-?\d+$/.test(query.get(name) ?? '') ? Number(query.get(name)) : undefined);
  const kind =
    StoryRangeKind.find((name) => name === query.get('range')) ?? kindsOfAdvisor[query.get('period') as AdvisorPeriod];
  if (kind) return { kind, offset: query.has('range') ? Math.min(wholeNumber('offset') ?? 0, 0) : 0 };
  const [year, month] = [wholeNumber('year'), wholeNumber('month')];
  if (!year || !month || month < 1 || month > 12) return;
  const now = toJalali(today);
  return { kind: 'month', offset: Math.min((year - now.year) * 12 + (month - now.month), 0) };
}

/** What people ask about first; the year is one tap away. */
export const usualPeriod: PeriodChoice = { kind: 'month', offset: 0 };
