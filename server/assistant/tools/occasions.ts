// "برای عید چقدر کنار بذاریم", "واسه یلدا چقدر در نظر بگیریم": what it cost the last time tells what it will take.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { pickOf } from './movements/pick.ts';
import { entriesOf, sumOf } from './movements/query.ts';

/**
 * Tells what an occasion cost the last time, as a measure of what to put aside now. `forOccasion`
 * sends Nowruz to `forNowruz`, which compares the season with the days before it and spreads the
 * surplus over the months ahead. Other occasions are looked up by the things the question names,
 * in a finished month it mentions or else in the past year. Both leave with undefined where
 * nothing was spent.
 */
const all = { without: [], least: 0, most: Number.POSITIVE_INFINITY, flow: 'hazine' } as const;
/**
 * Days back from today; 366 reaches over a leap year as well.
 */
const aYear = -366;
const monthLength = 30.4 * dayMs;

/**
 * Amounts that are only estimates are brought to the nearest 10,000 rials: 456,000 becomes
 * 460,000.
 */
const rounded = (rials: number) => Math.round(rials / 10_000) * 10_000;

/** From the first of Esfand until the thirteenth of Farvardin, against as many days before. */
function forNowruz({ basis }: Question): Answer | undefined {
  const { t, money, now, language } = basis;
  const { year, month, day } = toJalali(now);
  // The season counts as past from the 14th of Farvardin on. In Esfand 1403 `last` is therefore
  // 1403, the season that ended in spring of that year, and not the one just begun.
  const last = month === 1 && day < 14 ? year - 1 : year;
  const [from, to] = [jalaliToDate(last - 1, 12), jalaliToDate(last, 1, 14)];
  const days = Math.round((+to - +from) / dayMs);
  const spentIn = (first: Date, end: Date) => sumOf(entriesOf({ ...all, basis, picks: [] }, { from: first, to: end }));
  // The second stretch has the same number of days and ends where the season starts, so the two
  // sums can be compared and share no day.
  const [spent, before] = [spentIn(from, to), spentIn(startOfDay(from, -days), from)];
  if (spent <= 0) return;
  const more = rounded(Math.max(spent - before, 0));
  // The floor of 1 keeps the division sound when the new year is less than a month away: the whole
  // surplus then falls on one month.
  const months = Math.max((+jalaliToDate(last + 1, 1) - now) / monthLength, 1);
  // Only the surplus and the monthly share are rounded; the sum spent is given as it is.
  const [sum, extra, monthly] = [spent, more, rounded(more / months)].map((rials) => money.ofRials(rials));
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

export function forOccasion(question: Question): Answer | undefined {
  const { basis, pieces } = question;
  const { t, money, now } = basis;
  // Comes before the pieces are looked at, since Nowruz needs no named thing.
  if (question.args.of === 'nowruz') return forNowruz(question);
  const picks = pieces.map((piece) => pickOf(question, piece, 'hazine'));
  // One piece that cannot be matched to a pick declines the whole question, as a sum over the
  // others would pass for the full cost.
  if (question.args.of !== 'occasion' || picks.length === 0 || picks.includes(undefined)) return;
  // `undefined` is already ruled out here; the `flatMap` only lets the type follow.
  const known = picks.flatMap((pick) => pick ?? []);
  // "برای مهر و مدرسه" is about the last Mehr.
  const [time] = question.reading.times.filter(({ period }) => period.kind === 'month' && +period.to <= now);
  // A month that has not ended yet was filtered out above, so asking about it falls back to the
  // past year up to this moment.
  const period = time?.period ?? { from: startOfDay(now, aYear), to: new Date(now) };
  const spent = sumOf(entriesOf({ ...all, basis, picks: known }, period));
  if (spent <= 0) return;
  // Taken only now, after a sum was found, so an early return leaves the question as it was.
  [...pieces, ...question.reading.times].forEach(question.take);
  // Follows the same choice as `period`, so the words match the stretch that was summed.
  const when = time?.period.name ?? t('در یک سال گذشته', 'In the past year', 'خلال السنة الماضية');
  const [sum, name] = [money.ofRials(spent), known.map((pick) => `«${pick.name}»`).join(t(' و ', ' and ', ' و '))];
  return {
    text: t(
      `${when} ${sum} برای ${name} خرج کردی؛ همین حدود را کنار بگذار.`,
      `${when}: you spent ${sum} on ${name}. Put about as much aside.`,
      `${when}: أنفقت ${sum} على ${name}؛ ضع جانبًا نحو ذلك.`,
    ),
    links: [{ title: t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }],
  };
}
