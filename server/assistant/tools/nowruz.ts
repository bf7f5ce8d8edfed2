// "برای عید چقدر کنار بذاریم": what the last one took beyond the usual tells what the next will.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { entriesOf, sumOf } from './movements/query.ts';

/**
 * Tells what the last Nowruz season cost and what to put aside for the next. The spending of the
 * season is set against an equally long stretch just before it, and the surplus is spread over the
 * months until the coming new year. Without spending in the season there is no answer; without a
 * surplus only the sum is told.
 */
const all = { without: [], least: 0, most: Number.POSITIVE_INFINITY, flow: 'hazine' } as const;
const monthLength = 30.4 * dayMs;

/**
 * To the nearest 10,000 rials: 1,234,000 becomes 1,230,000.
 */
const rounded = (rials: number) => Math.round(rials / 10_000) * 10_000;

/** From the first of Esfand until the thirteenth of Farvardin, against as many days before. */
export function forNowruz({ basis }: Question): Answer | undefined {
  const { t, money, now, language } = basis;
  const { year, month, day } = toJalali(now);
  // Until the 13th of Farvardin the season of this year is still running, so the one before is
  // used. On 5 Farvardin 1403 `last` is 1402; from the 14th on it is 1403.
  const last = month === 1 && day < 14 ? year - 1 : year;
  // Esfand belongs to the year before, hence `last - 1`. The end is the 14th, the first day after
  // the season.
  const [from, to] = [jalaliToDate(last - 1, 12), jalaliToDate(last, 1, 14)];
  // Rounded because a clock change between the two dates can make the difference an hour more or
  // less than whole days.
  const days = Math.round((+to - +from) / dayMs);
  const spentIn = (first: Date, end: Date) => sumOf(entriesOf({ ...all, basis, picks: [] }, { from: first, to: end }));
  const [spent, before] = [spentIn(from, to), spentIn(startOfDay(from, -days), from)];
  if (spent <= 0) return;
  // A season cheaper than the days before it counts as no surplus, which selects the shorter
  // sentence.
  const more = rounded(Math.max(spent - before, 0));
  // Never below 1, so the monthly share cannot exceed the whole surplus. With 91.2 days to go it
  // is 3, and a surplus of 6,000,000 rials gives 2,000,000 a month.
  const months = Math.max((+jalaliToDate(last + 1, 1) - now) / monthLength, 1);
  const [sum, extra, monthly] = [spent, more, rounded(more / months)].map((rials) => money.ofRials(rials));
  // Steps back one day, so that the sentence names the 13th as the last day.
  const [first, end] = [from, startOfDay(to, -1)].map((date) => formatJalaliDateShort(date, now, language));
  return {
    text:
      more > 0
        ? t(
            `عید گذشته (${first} تا ${end}) ${sum} خرج کردی، حدود ${extra} بیشتر از همیشه. برای این عید هم همین ${extra} را کنار بگذار: ماهی ${monthly}.`,
            `Last Nowruz (${first} to ${end}) you spent ${sum}, about ${extra} more than usual. Put those ${extra} aside for the next one: ${monthly} a month.`,
            `في النوروز الماضي (${first} إلى ${end}) أنفقت ${sum}، أي نحو ${extra} أكثر من المعتاد. ضع ${extra} جانبًا للنوروز القادم: ${monthly} شهريًا.`,
          )
        : t(
            `عید گذشته (${first} تا ${end}) ${sum} خرج کردی.`,
            `Last Nowruz (${first} to ${end}) you spent ${sum}.`,
            `في النوروز الماضي (${first} إلى ${end}) أنفقت ${sum}.`,
          ),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
