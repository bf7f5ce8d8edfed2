// "جمعه‌ها بیشتر خرج می‌کنیم یا وسط هفته؟": what such a day costs, beside any other day.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import { linkTo } from './naming.ts';
import { entriesOf, type Query, sumOf } from './query.ts';

/**
 * Sets the mean cost of a day of some kind, such as Fridays, beside that of the remaining days,
 * over the 182 days that end where today begins. The wording of the question picks one of `kinds`;
 * the entries of the query are then split by their place in the week, and both sums become means
 * per day. With no matching wording or no entries the result is undefined, and nothing of the
 * question has been taken by then.
 */
const halfYear = 182;
/**
 * A plural ending, joined directly or after a space or zero-width non-joiner. The lookahead
 * refuses a letter behind it, so a longer word that merely starts this way does not count.
 */
const many = '[\\s\\u200c]?(?:ها|ا)(?!\\p{L})';
/** Places in the week, from Saturday on. */
const kinds: readonly (readonly [said: RegExp, days: readonly number[], name: readonly [string, string, string]])[] = [
  [new RegExp(`پنج\\s?\\u200c?شنبه${many}`, 'u'), [5], ['پنجشنبه‌ها', 'Thursdays', 'أيام الخميس']],
  [new RegExp(`جمعه${many}`, 'u'), [6], ['جمعه‌ها', 'Fridays', 'أيام الجمعة']],
  [
    new RegExp(`[آا]خر هفته(?:${many}|.*روز(?:های|ای) (?:دیگ|عادی|وسط))|(?<!\\p{L})وسط هفته`, 'u'),
    [5, 6],
    ['آخر هفته‌ها', 'Weekends', 'نهايات الأسبوع'],
  ],
];

export function ofWeekdays(question: Question, query: Query, on: string): Answer | undefined {
  const { basis, text, reading } = question;
  const { t, money, now } = basis;
  // The first matching row wins, so a text that names both Thursdays and Fridays is answered for
  // Thursdays.
  const found = kinds.find(([said]) => said.test(text));
  if (!found) return;
  const [, days, name] = found;
  const [from, to] = [startOfDay(now, -halfYear), startOfDay(now)];
  const entries = entriesOf(query, { from, to });
  // Days since the start of the date's own week: 0 for its first day, 6 for a Friday, the
  // numbering that `days` uses.
  const placeOf = (date: string | Date) => dayNumber(date) - dayNumber(weekStart(+new Date(date)));
  const own = entries.filter(({ transaction }) => days.includes(placeOf(transaction.tarikh!)));
  // Tests all the entries, not only `own`: a kind of day on which nothing was spent still gets an
  // answer, with a mean of zero.
  if (entries.length === 0) return;
  for (const one of [...reading.unknown, ...reading.times, ...reading.heard]) question.take(one);
  const weeks = halfYear / 7;
  // Divides by the number of such days in the stretch, then rounds to 10,000 rials. There are 26
  // weeks: 13,130,000 rials on Fridays make 505,000 a day, shown as 510,000; for weekends the
  // divisor is 52.
  const perDay = (rials: number, count: number) => Math.round(rials / (weeks * count) / 10_000) * 10_000;
  const [mine, others] = [perDay(sumOf(own), days.length), perDay(sumOf(entries) - sumOf(own), 7 - days.length)];
  const rest = t('روزهای دیگر', 'Other days', 'الأيام الأخرى');
  // Compares the rounded means, and a tie goes to the days that were asked about.
  const more = mine >= others ? t(...name) : rest;
  const head = t(
    `«${more}» بیشتر خرج می‌کنی${on} (میانگین هر روز، شش ماه گذشته):`,
    `You spend more${on} on: ${more} (mean of a day, the last six months).`,
    `تنفق أكثر${on}: ${more} (متوسط اليوم، آخر ستة أشهر).`,
  );
  return {
    text: [head, listed([`${t(...name)}: ${money.ofRials(mine)}`, `${rest}: ${money.ofRials(others)}`])].join('\n\n'),
    links: [linkTo(query, { kind: 'span', from, to, name: '' }, entries)],
  };
}
