// Months of other calendars: "in December", "بكانون الأول", "رمضان".
import { startOfDay } from '#core/model/day-number.ts';
import type { TextTriple } from '#core/model/language.ts';

/** "May" is also a question, and "آب" is water: these need a word before them. */
const names: readonly (readonly [persian: string, english: string, arabic: string, others?: string])[] = [
  ['ژانویه', 'January', 'يناير'],
  ['فوریه', 'February', 'فبراير', 'شباط'],
  ['مارس', 'March', 'مارس', 'آذار'],
  ['آوریل', 'April', 'أبريل', 'نيسان'],
  ['مه', 'May', 'مايو', 'أيار'],
  ['ژوئن', 'June', 'يونيو', 'حزيران'],
  ['ژوئیه', 'July', 'يوليو', 'تموز'],
  ['اوت', 'August', 'أغسطس'],
  ['سپتامبر', 'September', 'سبتمبر', 'أيلول'],
  ['اکتبر', 'October', 'أكتوبر'],
  ['نوامبر', 'November', 'نوفمبر'],
  ['دسامبر', 'December', 'ديسمبر'],
];

/**
 * The place in this list is the month number that gregorianMonth takes, January being 0, so the
 * order of the names must stay. Persian names are left out here.
 */
export const gregorianMonths: readonly (readonly string[])[] = names.map(([, english, arabic, others]) => [
  ...(english === 'May' ? [] : [english.toLowerCase()]),
  arabic,
  ...(others ? [others] : []),
]);

/** The last that has begun. */
export function gregorianMonth(
  now: Date,
  month: number,
  years = 0,
): { readonly from: Date; readonly to: Date; readonly name: TextTriple } {
  // In March 2025, December (11 > 2) gives 2024, while March itself gives 2025, though it is not
  // over; years moves on from there.
  const year = now.getFullYear() - (month > now.getMonth() ? 1 : 0) + years;
  const [persian, english, arabic] = names[month]!;
  // The end is exclusive, and month 12 rolls over into January of the next year.
  return {
    from: new Date(year, month),
    to: new Date(year, month + 1),
    name: [`${persian} ${year}`, `${english} ${year}`, `${arabic} ${year}`],
  };
}

const islamic = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura', { month: 'numeric' });
const ramadan = '9';
/**
 * An Islamic year has 354 or 355 days, so a search this far back meets a Ramadan.
 */
const longestYear = 356;

/** The last that has begun. */
export function lastRamadan(now: Date): { readonly from: Date; readonly to: Date; readonly name: TextTriple } {
  const isIn = (ago: number) => islamic.format(startOfDay(now, -ago)) === ramadan;
  let ago = 0;
  while (!isIn(ago) && ago < longestYear) ago++;
  const last = ago;
  while (isIn(ago)) ago++;
  // With days 10 to 39 ago in Ramadan, last is 10 and ago stops at 40: from 39 days ago up to, but
  // without, 9 days ago. During Ramadan it ends with today.
  return {
    from: startOfDay(now, 1 - ago),
    to: startOfDay(now, 1 - last),
    name: ['رمضان گذشته', 'Last Ramadan', 'رمضان الماضي'],
  };
}
