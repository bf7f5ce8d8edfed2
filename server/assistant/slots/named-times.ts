// Times that have a name of their own: weekdays, months of three calendars, seasons, feasts and the payday.
import { startOfDay } from '#core/model/day-number.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import {
  type Basis,
  dayAt,
  days,
  each,
  gregorianMonth,
  inYears,
  monthsFrom,
  nearby,
  once,
  partOf,
  stretch,
  type Time,
  type Unit,
  yearOf,
} from './calendar.ts';

/**
 * The "en" locale writes the month first, in Latin digits with a slash between, which is what
 * moonOf splits into numbers.
 */
const islamic = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura', { month: 'numeric', day: 'numeric' });
const moonOf = (day: Date) => islamic.format(day).split('/').map(Number) as [month: number, day: number];
/**
 * An average: real months have 29 or 30 days, so moonDay only guesses with it and then looks at
 * the calendar itself.
 */
const moonDays = 29.530588;

/** The first such day of the moon's calendar from that one on. */
function moonDay(from: Date, month: number, day: number): Date {
  const [present, today] = moonOf(from);
  // Months still to go, 0 to 11; in the month itself it is 12 when the day has passed, and 0 when
  // that day is today.
  const months = (month - present + 12) % 12 || (day < today ? 12 : 0);
  // From 20/3 to 1/9 are 6 months: 177.18 - 20 + 1 gives 158, and the walk starts at 156. Starting
  // late would run on to next year's.
  for (let at = Math.max(0, Math.floor(months * moonDays - today + day) - 2); ; at++) {
    const found = startOfDay(from, at);
    const [itsMonth, itsDay] = moonOf(found);
    if ((itsMonth === month && itsDay === day) || at > 400) return found;
  }
}

/** A feast by the calendar that has it. */
function feast(now: Date, said: string): Time {
  // After N the second number is a count of days from the start of that month, elsewhere the day
  // of the month. No letter means the Jalali calendar.
  const [, calendar = '', month = 0, day = 0] = /^F([IGN]?)(\d+)-(\d+)$/.exec(said) ?? [];
  const [m, d] = [Number(month), Number(day)];
  if (calendar === 'I') return inYears(now, (year) => dayAt(moonDay(jalaliToDate(year, 1), m, d)), 'day');
  // Jalali 1404 begins in 2025, so "FG12-25" gives 25 December 2025.
  if (calendar === 'G') return inYears(now, (year) => dayAt(new Date(year + 621, m - 1, d)), 'day');
  // The holidays alone.
  if (calendar === 'N') return inYears(now, (year) => days(jalaliToDate(year, m), d), 'span');
  // With what is bought for it in the weeks before.
  const isNowruz = m === 1 && d === 1;
  const name = (year: number): TextTriple => [`نوروز ${year}`, `Nowruz ${year}`, `نوروز ${year}`];
  // The end is exclusive, so the span closes with the 13th of the first month, while `day` keeps
  // the feast itself.
  return inYears(
    now,
    (year) =>
      isNowruz
        ? { ...stretch(jalaliToDate(year - 1, 12), jalaliToDate(year, 1, 14), name(year)), day: jalaliToDate(year, 1) }
        : dayAt(jalaliToDate(year, m, d)),
    isNowruz ? 'span' : 'day',
  );
}

const moonNames = (['fa', 'en', 'ar'] as const).map(
  (language) => new Intl.DateTimeFormat(`${language}-u-ca-islamic-umalqura`, { month: 'long' }),
);
/** "۹۸", "۴۰۴" and "1404" are years of one calendar. */
const fullYear = (year: number) =>
  year < 50 ? 1400 + year : year < 100 ? 1300 + year : year < 1000 ? 1000 + year : year;

/** What one word of time-words.ts stands for. */
export function atomOf({ now, paydays }: Basis, said: string): Time | undefined {
  // NaN for words without digits, which return before it is used.
  const number = Number(/-?\d+$/.exec(said)?.[0]);
  const unit = /^(\w+)@/.exec(said)?.[1];
  if (unit) return nearby(now, unit as Unit, number);
  if (said === 'payday')
    return { unit: 'day', all: paydays().map((day) => ({ ...dayAt(startOfDay(day)), day: startOfDay(day) })) };
  if (said === 'ever') return once(stretch(new Date(0), startOfDay(now, 1), ['تا امروز', 'So far', 'حتى اليوم']));
  if (said === 'weekend') return partOf(each(now, 'week'), ({ from }) => days(startOfDay(from, 5), 2));
  if (said.startsWith('F')) return feast(now, said);
  // "نوامبر ۲۰۲۶"
  const [, month, year] = /^G(\d+)\/(\d+)$/.exec(said) ?? [];
  // Must come before the switch, whose G would take the year for a month.
  if (month) return once(gregorianMonth(Number(year), Number(month)), 'month');
  // "Y98" is 1398 and "Y404" is 1404, while "Y2026" is Gregorian.
  if (said.startsWith('Y'))
    return once(
      number > 1900
        ? stretch(new Date(number, 0), new Date(number + 1, 0), [`سال ${number}`, `${number}`, `سنة ${number}`])
        : yearOf(fullYear(number)),
      'year',
    );
  switch (said[0]) {
    case 'D':
      return nearby(now, 'day', number);
    case 'W':
      return partOf(each(now, 'week'), ({ from }) => dayAt(startOfDay(from, number)), 'day');
    case 'M':
      return inYears(now, (year) => ({ ...monthsFrom(year, number, 1), kind: 'month' }), 'month');
    case 'S':
      return inYears(now, (year) => monthsFrom(year, number, 3), 'season');
    case 'G':
      // January to March fall at the end of a Jalali year: in 1404, "G2" is February 2026 and
      // "G11" November 2025.
      return inYears(now, (year) => gregorianMonth(year + (number < 4 ? 622 : 621), number), 'month');
    case 'I':
      return inYears(
        now,
        (year) => {
          const from = moonDay(jalaliToDate(year, 1), number, 1);
          const name = moonNames.map((format) => format.format(from)) as unknown as TextTriple;
          // Ends where the next month begins; the remainder turns month 12 into 1.
          return stretch(from, moonDay(startOfDay(from, 20), (number % 12) + 1, 1), name);
        },
        'season',
      );
  }
}
