// The times that sums are held against: the one before, the running one, and the last whole months.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Stretch } from '../../books/recorded.ts';
import type { Period } from '../../words/spans.ts';
import type { Word } from '../../words/spelling.ts';
import { type SpokenTime, stretchOf, thisMonth } from '../../words/times.ts';

/** The stretch before, for who only says that it is more now. */
export function periodBefore({ kind, from, to, name }: Period, basis: Basis): Period | undefined {
  const { t } = basis;
  if (kind === 'month') {
    const month = addMonths(yearMonthOf(from), -1);
    return { kind, from: jalaliMonthStart(month), to: from, name: formatJalaliMonthYear(month, basis.language) };
  }
  if (kind === 'week')
    return { kind, from: startOfDay(from, -7), to: from, name: t('هفته‌ی قبل', 'the week before', 'الأسبوع السابق') };
  if (kind === 'day')
    return {
      kind,
      from: startOfDay(from, -1),
      to: from,
      name: formatJalaliDateShort(startOfDay(from, -1), basis.now, basis.language),
    };
  const days = dayNumber(to) - dayNumber(from);
  if (+from === 0) return;
  if (kind === 'year')
    return { kind, from: startOfDay(from, -days), to: from, name: t('سال قبل', 'the year before', 'السنة السابقة') };
  const months = monthsIn({ from, to });
  if (months === undefined)
    return {
      ...{ kind, from: startOfDay(from, -days), to: from },
      name: t('همین‌قدر پیش از آن', 'as long before that', 'المدة نفسها قبلها'),
    };
  // Before the autumn there was the summer.
  const begun = jalaliMonthStart(addMonths(yearMonthOf(from), -months));
  const isSeason = months === 3 && yearMonthOf(from).month % 3 === 1;
  return isSeason && !isOfLast(name)
    ? stretchOf(begun, from, basis.now, basis.language)
    : {
        ...{ kind, from: begun, to: from },
        name: t(`${months} ماه پیش از آن`, `the ${months} months before`, `الأشهر الـ${months} قبلها`),
      };
}

/** How many whole months that is; undefined where it begins or ends within one. */
function monthsIn({ from, to }: Stretch): number | undefined {
  const isStart = (date: Date) => +jalaliMonthStart(yearMonthOf(date)) === +date;
  if (!isStart(from) || !isStart(to)) return;
  const [first, last] = [yearMonthOf(from), yearMonthOf(to)];
  return (last.year - first.year) * 12 + last.month - first.month;
}

/**
 * The last whole months, for what nobody gave a time: of the running one there is too little to tell.
 * @param years how many years before
 */
export function lastMonths({ now, t }: Basis, count: number, years = 0): Period {
  const present = addMonths(yearMonthOf(now), -12 * years);
  return {
    ...{ kind: 'span', from: jalaliMonthStart(addMonths(present, -count)), to: jalaliMonthStart(present) },
    name:
      years > 0
        ? t('همان ماه‌های پارسال', 'The same months of last year', 'الأشهر نفسها من العام الماضي')
        : t(`${count} ماه گذشته`, `The last ${count} months`, `آخر ${count} أشهر`),
  };
}

/** "پارسال این موقع" */
export const isMonthAYearAgo = ({ now }: Basis, { kind, from }: Period): boolean =>
  kind === 'month' && +from === +jalaliMonthStart(addMonths(yearMonthOf(now), -12));

/** "سه ماه گذشته" is held against other times in whole months. */
export function inWholeMonths(basis: Basis, period: Period): Period {
  const { kind, from, to } = period;
  const months = Math.round((dayNumber(to) - dayNumber(from)) / 30.4);
  const isLast = kind === 'span' && dayNumber(to) === dayNumber(basis.now) + 1 && months > 1 && months < 12;
  return isLast && isOfLast(period.name) ? lastMonths(basis, months) : period;
}
const isOfLast = (name: string) => /گذشته|last|آخر/i.test(name);

const year = 365;
const longAgo = 330;
const seasonal = /^(?:بهار|تابست|پاییز|زمست|spring|summer|autumn|winter)/;
/** "نسبت به مهر", "از مهر", "از تابستون تا حالا": the time with whose prices today's are compared; undefined for a year ago. */
export function thenOf(
  { now, language }: Basis,
  time: SpokenTime | undefined,
  words: readonly Word[],
): Period | undefined {
  if (!time || dayNumber(now) - dayNumber(time.period.from) > longAgo) return;
  if (+time.period.to <= now) return time.period;
  const month = yearMonthOf(time.period.from);
  const isSeason = words.slice(time.from, time.to).some(({ word }) => seasonal.test(word));
  const season = stretchOf(jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 3)), now, language);
  if (isSeason && +season.to <= now) return season;
  const [from, to] = [jalaliMonthStart(month), jalaliMonthStart(addMonths(month, 1))];
  return +to > now ? undefined : { kind: 'month', from, to, name: formatJalaliMonthYear(month, language) };
}

/** The last and the first year of a stretch of several. */
export function yearsOf({ from, to }: Period, { t }: Basis): readonly Period[] {
  if (+from === 0 || dayNumber(to) - dayNumber(from) < 2 * year) return [];
  return [
    { kind: 'span', from: startOfDay(to, -year), to, name: t('سال آخر', 'the last year', 'السنة الأخيرة') },
    { kind: 'span', from, to: startOfDay(from, year), name: t('سال اول', 'the first year', 'السنة الأولى') },
  ];
}

/** The running stretch of the same kind. */
export function presentOf({ now, t, language }: Basis, kind: Period['kind'] = 'month'): Period {
  const today = startOfDay(now);
  if (kind === 'year') {
    const { year } = yearMonthOf(now);
    const [from, to] = [jalaliMonthStart({ year, month: 1 }), jalaliMonthStart({ year: year + 1, month: 1 })];
    return { kind, from, to, name: t('امسال', 'This year', 'هذا العام') };
  }
  if (kind === 'week')
    return {
      kind,
      from: weekStart(now),
      to: startOfDay(weekStart(now), 7),
      name: t('این هفته', 'This week', 'هذا الأسبوع'),
    };
  if (kind === 'day') return { kind, from: today, to: startOfDay(now, 1), name: t(...words.today) };
  return thisMonth(now, language);
}
