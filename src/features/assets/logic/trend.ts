// The periods over which the worth of everything is followed: their order, their names, the best and the worst.
import { dayMs } from '#core/model/day-number.ts';
import type { TrendGranularity } from '#core/model/enums.ts';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong, formatJalaliDayMonth, formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';

/** From the longest to the shortest. */
export const granularities: readonly TrendGranularity[] = ['month', 'week', 'day', 'hour'];

export const granularityTexts: Readonly<Record<TrendGranularity, TextTriple>> = {
  hour: ['ساعتی', 'Hourly', 'كل ساعة'],
  day: ['روزانه', 'Daily', 'يومي'],
  week: ['هفتگی', 'Weekly', 'أسبوعي'],
  month: ['ماهانه', 'Monthly', 'شهري'],
};

/** "۳ دی • ۲۱:۰۰"; of a week both ends, of which the time is the last day. */
export function periodLabel(time: Date, granularity: TrendGranularity, language: AppLanguage): string {
  switch (granularity) {
    case 'hour': {
      const hour = `${String(time.getHours()).padStart(2, '0')}:00`;
      return `${formatJalaliDayMonth(time, language)} • ${localizedDigits(hour, language)}`;
    }
    case 'day':
      return formatJalaliDateLong(time, language);
    case 'week': {
      const [first, last] = [+time - 6 * dayMs, time].map((day) => formatJalaliDayMonth(day, language));
      return textsIn[language](`${first} تا ${last}`, `${first} to ${last}`, `${first} إلى ${last}`);
    }
    case 'month':
      return formatJalaliMonthYear(yearMonthOf(time), language);
  }
}

/** The places of the largest gain and the largest loss; nothing when all are alike. */
export function bestAndWorst(
  changes: readonly number[],
): { readonly best: number; readonly worst: number } | undefined {
  const [most, least] = [Math.max(...changes), Math.min(...changes)];
  return most > least ? { best: changes.indexOf(most), worst: changes.indexOf(least) } : undefined;
}
