/*
 * Reads phrases in Persian, Arabic and English with readTime at one fixed moment, and compares
 * what comes out as short text. A phrase goes through read, which adds the clock, the language and
 * the paydays, and then through shown, which writes stretches as Persian dates and the other
 * fields behind them. Dates that no calendar has are checked on the bare result instead. Since the
 * expected days hang on that moment and those paydays, changing either moves many of them.
 */
import { expect, test } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { Period } from './calendar.ts';
import { readTime, type Told } from './when.ts';

/** Friday, 11 Dey 1405; the salary comes on the 30th. */
const now = +new Date('2027-01-01T12:00:00+03:30');
/**
 * One payday behind now and one ahead. "تا حقوق" ends on 10/29, the day before the second.
 */
const paydays = () => [jalaliToDate(1405, 9, 30), jalaliToDate(1405, 10, 30)] as const;
const read = (said: string, language: AppLanguage = 'fa') => readTime(said, { now, language, paydays });

const dayIn = (date: Date) => {
  const { year, month, day } = toJalali(date);
  // Only years other than 1405 are written, so "1404/12/29 > 12/29" is the end of Esfand in 1404
  // and then in 1405.
  return `${year === 1405 ? '' : `${year}/`}${month}/${day}`;
};
const stretchIn = ({ from, to }: Period) => {
  // The last day is the one before "to": a whole Dey has its "to" on 11/1 and reads 10/1–10/30.
  const [first, last] = [dayIn(from), dayIn(startOfDay(to, -1))];
  return first === last ? first : `${first}–${last}`;
};
/** What was, and behind ">" what is to come of the same name. */
const shown = (told: Told | undefined): string => {
  const { period, ...others } = told ?? {};
  const stretches = period ? [stretchIn(period), ...(period.ahead ? [stretchIn(period.ahead)] : [])] : [];
  // Fields come in the order in which readTime puts them into its result, so changing that order
  // there breaks these strings.
  const rest = Object.keys(others).length > 0 ? JSON.stringify(others).replaceAll('"', '') : '';
  return [stretches.join(' > '), rest].filter(Boolean).join(' ');
};

// Today is 10/11, a Friday, so "پنجشنبه" was yesterday, 10/10, and comes again on 10/17. "دو ماه و
// نیم گذشته" becomes 75 days with today as the last: 4 of Mehr, 30 of Aban, 30 of Azar and 11 of
// Dey, hence from 7/27. "8:30" is 60 × 8 + 30 = 510 minutes, and as no day was said, it gets today
// and isAnyDay.
test.each([
  // Beside today
  ['هالشهر', '10/1–10/30'],
  ['اینماهو', '10/1–10/30'],
  ['الشهر اللي فات', '9/1–9/30'],
  ['والشهر اللي داز', '9/1–9/30'],
  ['البارحة', '10/10'],
  ['پس‌فردا', '10/13'],
  ['دو ماه پیش', '8/1–8/30'],
  ['دو ماه پیش همین موقع', '8/1–8/11'],
  ['تا امروز ماه پیش', '9/1–9/11'],
  ['آذر تا همین یازدهم', '9/1–9/11'],
  ['تا قبل از ۱۵ آذر', '9/1–9/14 > 10/11–1406/9/14'],
  ['دو سال پیش همین ماه', '1403/10/1–1403/10/30'],
  ['دو ماه و نیم گذشته', '7/27–10/11'],
  ['آخرین هفته آذر', '9/24–9/30 > 1406/9/24–1406/9/30'],
  ['قبل شهرين', '8/1–8/30'],
  ['last 3 months', '7/12–10/11'],
  ['این دو سه هفته', '9/21–10/11 > 10/11–11/2'],
  ['دو هفته دیگه', '10/25'],
  ['هفته‌ای که داره میاد', '10/12–10/18'],
  ['النهارده الصبح', '10/11 {minutes:540,isOfPart:true}'],
  ['last wk', '9/28–10/4'],
  ['in a fortnight', '10/25'],
  ['two weeks ago today', '9/27'],
  ['من عيد الميلاد لليوم', '10/4–10/11'],
  ['ترم بهمن پارسال', '1404/11/1–1404/11/30'],
  ['the first quarter', '1/1–3/31 > 1406/1/1–1406/3/31'],
  // "دي" is "this" behind a time, and else a month
  ['السنة دي', '1/1–12/29'],
  ['بشهر دي', '10/1–10/30'],
  // Of every week, month or year
  ['پنجشنبه', '10/10 > 10/17'],
  ['پنجشنبه هفته پیش', '10/3'],
  ['شب جمعه', '10/10 > 10/17 {minutes:1260,isOfPart:true}'],
  ['بیست و پنجم', '9/25 > 10/25'],
  ['٢٥ بالشهر', '9/25 > 10/25'],
  ['پنجم ماه بعد', '11/5'],
  ['روز هفتم', '10/7 > 11/7'],
  ['a week on Monday', '10/21'],
  ['۲۰ دی', '10/20'],
  ['20 Bahman 1403', '1403/11/20'],
  ['آخر اسفند', '1404/12/29 > 12/29'],
  ['زمستون پارسال', '1404/10/1–1404/12/29'],
  ['بأول أسبوع من دي', '10/1–10/7 > 1406/10/1–1406/10/7'],
  ['دیروز و پریروز', '10/9–10/10'],
  ['أمس وأول أمس', '10/9–10/10'],
  ['بعد عید تا آخر خرداد', '1/1–3/31'],
  ['هفته‌ی دوم آذر', '9/8–9/14 > 1406/9/8–1406/9/14'],
  ['شش ماه اول سال', '1/1–6/31 > 1406/1/1–1406/6/31'],
  ['رمضان', '1404/11/29–1404/12/28 > 11/19–12/17'],
  ['first ten days of last month', '9/1–9/10'],
  ['the month before last', '8/1–8/30'],
  ['last year in the same month', '1404/10/1–1404/10/30'],
  ['شهر 11', '8/10–9/9 > 1406/8/10–1406/9/9'],
  ['November 2026', '8/10–9/9'],
  ['آخرین جمعه‌ی آذر', '9/27 > 1406/9/26'],
  ['the last 10 days of Azar', '9/21–9/30 > 1406/9/21–1406/9/30'],
  // "هفته‌ی قبل از هفته‌ی پیش", where the ear marked two
  ['هفته‌ی قبل هفته‌ی پیش', '9/21–9/27'],
  ['هالشهر بعد', '10/1–10/30'],
  ['weekends last month', '9/1–9/30 {onDays:[5,6]}'],
  // From, until, and both
  ['از اول سال', '1/1–12/29'],
  ['من الصيف لهسه', '4/1–10/11'],
  ['تا پنجشنبه', '10/5–10/10 > 10/11–10/17'],
  ['تا بیستم', '10/11–10/20'],
  ['تا حقوق', '10/11–10/29'],
  ['لحد ما يجي الراتب', '10/11–10/29'],
  ['until the end of the month', '10/11–10/30'],
  ['از ۲۰ اسفند تا ۵ فروردین', '1404/12/20–1/5 > 12/20–1406/1/5'],
  ['مهر و آبان و آذر', '7/1–9/30 > 1406/7/1–1406/9/30'],
  // What a reminder needs
  ['فردا ساعت ۴', '10/12 {minutes:960}'],
  ['دیشب ساعت یازده', '10/10 {minutes:1380,isOfPart:true}'],
  ['8:30', '10/11 {minutes:510,isAnyDay:true}'],
  ['اول هر ماه', '10/1 > 11/1 {every:{per:month,count:1}}'],
  ['لخمستعش بهمن', '10/11–11/15'],
  ['every other Monday', '10/7 > 10/14 {every:{per:week,count:2},onDays:[2]}'],
  ['یه هفته در میون', '10/11 {every:{per:week,count:2}}'],
  ['آخر هر ماه', '10/30 {every:{per:month,count:1}}'],
  ['قبل 20/11 بيومين', '1404/11/18–1404/11/19 > 11/18'],
  ['یه هفته قبلش', '{beside:{unit:week,steps:-1},daysBefore:7}'],
  // Slips
  ['یکشنیه', '10/6 > 10/13'],
  ['سه هفته پیش پنجشنبه', '9/19'],
  ['آخرای آذر', '9/21–9/30 > 1406/9/21–1406/9/30'],
  ['تااخر هفته', '10/11'],
  ['since summer finished', '6/31–10/11'],
  // Nobody knows when that was
  ['از وقتی عروسی کردم', ''],
  ['روز تولد پارسا', ''],
  // Nor is a tip "that year", or a fitter the middle of August.
  ['انعام', ''],
  ['نصاب', ''],
  // Mahdi is no "May, Dey", and Shahram no month.
  ['مهدی', ''],
  ['شهرام', ''],
  ['ماست ۶۰', ''],
])('%s', (said, meant) => {
  expect(shown(read(said))).toBe(meant);
});

test('a day before its month is of the calendar of the language', () => {
  expect(shown(read('20/3'))).toBe('3/20 > 1406/3/20');
  // Here 20/3 is the 20th of March, which is 29 Esfand; in Persian the two numbers change places
  // and give 20 Khordad.
  for (const language of ['en', 'ar'] as const) expect(shown(read('20/3', language))).toBe('1404/12/29 > 12/29');
  // The day comes first in English too: 5 July is 14 Tir. Without its year "5/7" would give
  // nothing, since both numbers could be the month.
  expect(shown(read('5/7/2026', 'en'))).toBe('4/14');
});

// Some are wrong only by a day: Esfand 1405 has 29 days, and February 2027 has 28.
test.each([
  ...['13/45', '0/0', '0/5', '99/99', '40/3', '1405/13/1', '1405/12/30', '31/2/2027'],
  ...['0 ماه پیش', '99999 ماه پیش', '1000000000 سال دیگه', 'كل خميس ٤٠', 'اوایل امروز'],
])('%s is in no calendar', (said) => {
  // Asked of read itself, because shown writes "" both for undefined and for a result without
  // fields.
  expect(read(said)).toBeUndefined();
});
