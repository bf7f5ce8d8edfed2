// "روز به روز", "کدوم سال بیشتر", "کدوم دسته‌ها بالا رفته": a sum taken apart by days or years, or held against another time part by part.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import { type Answer, listed } from '../../tool.ts';
import { isAhead, thisMonth } from '../../words/times.ts';
import { isThan } from './against.ts';
import { categoryName, linkTo } from './naming.ts';
import { entriesOf, ever, type Query, sumOf } from './query.ts';
import { periodBefore, presentOf } from './stretches.ts';
import { ofWeekdays } from './weekdays.ts';

const mostDays = 31;
const mostRisen = 5;

/** Each day for itself, as they came. */
function eachDay(question: Question, query: Query, on: string): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  // "روز به روز" spans three words with به as the second, so it passes; a shorter phrase marked
  // byDay does not ask for a list of days.
  const isEach = ({ marks, from, to }: Heard) =>
    marks.includes('byDay') && to - from > 2 && reading.words[from + 1]?.word === 'به';
  if (!reading.heard.some(isEach) || reading.times.length > 1) return;
  const period = question.period ?? thisMonth(now, language);
  const entries = entriesOf(query, period);
  // Nothing has been marked on the question yet, so eachYear and risen can still try it.
  if (isAhead(period, now) || entries.length === 0) return;
  question.has('byDay', 'sum', 'list', 'spending', 'trend');
  // Reversed so that the oldest day comes first, an order the Map keeps. The key is a number
  // because a Map compares Date objects by identity, and two entries of one day would land in
  // separate groups.
  const days = Map.groupBy(entries.toReversed(), ({ transaction }) => +startOfDay(transaction.tarikh!));
  const lines = [...days].map(
    ([day, own]) => `${formatJalaliDateShort(new Date(day), now, language)}: ${money.ofRials(sumOf(own))}`,
  );
  const sum = money.ofRials(sumOf(entries));
  const head = t(
    `${period.name}${on} روی هم ${sum}:`,
    `${period.name}${on}: ${sum} in all:`,
    `${period.name}: ${query.flow === 'hazine' ? 'أنفقت' : 'بلغ دخلك'} ${sum}${on}، موزّعة على الأيام:`,
  );
  // Only the latest days are listed, while the sum in the head covers them all: with entries on 40
  // days, the first 9 get no line but still count.
  return { text: [head, listed(lines.slice(-mostDays))].join('\n\n'), links: [linkTo(query, period, entries)] };
}

/** The years beside each other, the first one said being what was asked for. */
function eachYear(question: Question, query: Query, on: string): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  if (!question.has('byYear')) return;
  const period = question.period ?? ever(basis);
  const entries = entriesOf(query, period);
  if (entries.length === 0) return;
  // Least wins over most when both are heard, since the sort below looks at isLeast first.
  const isLeast = question.has('least', 'less');
  const isRanked = question.has('most', 'more') || isLeast;
  question.has('sum', 'list', 'which', 'spending', 'income', 'compare');
  // Years are Jalali, so they turn at Nowruz. A year without entries forms no group, so it is
  // neither listed nor found to be the least.
  const years = [...Map.groupBy(entries, ({ transaction }) => toJalali(new Date(transaction.tarikh!)).year)]
    .map(([year, own]) => ({ name: t(`سال ${year}`, `${year}`, `${year}`), rials: sumOf(own), year }))
    .sort((a, b) => (isRanked ? (isLeast ? a.rials - b.rials : b.rials - a.rials) : a.year - b.year));
  // This is the answer only when ranked; otherwise it is merely the earliest year, and the
  // sentence built from it is left out of the text.
  const [first] = years;
  const sum = money.ofRials(first!.rials);
  const said = isLeast
    ? t(
        `کمترین${on} در ${first!.name} بود: ${sum}.`,
        `The least${on} was in ${first!.name}: ${sum}.`,
        `أقل سنة${on} هي ${first!.name}: ${sum}.`,
      )
    : t(
        `بیشترین${on} در ${first!.name} بود: ${sum}.`,
        `The most${on} was in ${first!.name}: ${sum}.`,
        `أكثر سنة${on} هي ${first!.name}: ${sum}.`,
      );
  return {
    text: [
      ...(isRanked ? [said] : []),
      listed(years.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n'),
    links: [linkTo(query, period, entries)],
  };
}

/** Which categories grew most against another time, up to the same day of a running one. */
function risen(question: Question, query: Query): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now } = basis;
  const isAsked = reading.heard.some(({ marks }) => marks.includes('compare'));
  const [time, other, ...more] = reading.times;
  if (!isAsked || query.picks.length > 0 || more.length > 0 || !question.has('byCategory')) return;
  // "از پارسال" holds this year against it, "در آذر" Azar against the month before it.
  const isBase = time !== undefined && !other && +time.period.to <= now && isThan(reading.words, time.from);
  // With no time said, this month is looked at. With "از پارسال" the time said is the base, so its
  // kind, year, picks this year as the one that may have grown.
  const own = !time || isBase ? presentOf(basis, time?.period.kind) : time.period;
  // A second time said is the base before anything else. periodBefore gives undefined for a
  // stretch that starts at zero, as nothing lies before it.
  const past = other?.period ?? (isBase ? time.period : periodBefore(own, basis));
  if (!past || +own.from > now) return;
  const isRunning = +own.to > now;
  // A running stretch is cut at the end of today; held whole against a finished one, it would look
  // too small.
  const present = isRunning ? { from: own.from, to: startOfDay(now, 1) } : own;
  const end = new Date(+past.from + (+present.to - +present.from));
  // Grouped by name and not by id, so categories that share a name add up, and the name is the key
  // by which the two times are matched.
  const sumsOf = (stretch: { readonly from: Date; readonly to: Date }) =>
    Map.groupBy(entriesOf(query, stretch), ({ transaction }) => categoryName(basis, transaction.categoryId));
  // The past is cut to the length of the present, but not beyond its own end. On the 31st of
  // Farvardin the present is 31 days long and Esfand is shorter, so without the cap days of
  // Farvardin would be counted on both sides.
  const [after, before] = [sumsOf(present), sumsOf({ from: past.from, to: +end < +past.to ? end : past.to })];
  // A category with nothing in the past counts as grown from 0; one with nothing in the present is
  // not looked at, as it cannot have grown. The order goes by the amount added and not by the
  // ratio: 100 to 300 comes before 900 to 1000.
  const grown = [...after]
    .map(([name, own]) => ({ name, is: sumOf(own), was: sumOf(before.get(name) ?? []) }))
    .sort((a, b) => b.is - b.was - (a.is - a.was))
    .filter((one) => one.is > one.was)
    .slice(0, mostRisen);
  // The times are taken only after this, so a question where nothing grew goes back with them
  // still unclaimed.
  if (grown.length === 0) return;
  for (const one of reading.times) question.take(one);
  question.has('compare', 'more', 'most', 'list', 'which', 'spending', 'sum', 'all');
  const lines = grown.map((one) => {
    const [was, is, more] = [one.was, one.is, one.is - one.was].map((rials) => money.ofRials(rials));
    return t(
      `${one.name}: ${more} بیشتر، از ${was} به ${is}`,
      `${one.name}: ${more} more, from ${was} to ${is}`,
      `${one.name}: زاد ${more}، من ${was} إلى ${is}`,
    );
  });
  const head = isRunning
    ? t(
        `نسبت به ${past.name} تا همین روز، این‌ها بیشتر از همه بالا رفته:`,
        `Against ${past.name} up to the same day, these grew most:`,
        `مقارنة بـ${past.name} حتى اليوم نفسه، أكثر ما زاد:`,
      )
    : t(
        `${own.name} نسبت به ${past.name} این‌ها بیشتر از همه بالا رفته:`,
        `${own.name} against ${past.name}: these grew most:`,
        `${own.name} مقارنة بـ${past.name}، أكثر ما زاد:`,
      );
  return {
    text: [head, listed(lines)].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/**
 * The first that gives an answer wins, and undefined passes the question on. A question that asks
 * for both days and years is therefore told by days, if there are entries to tell.
 */
export const inSteps = (question: Question, query: Query, on: string): Answer | undefined =>
  ofWeekdays(question, query, on) ??
  eachDay(question, query, on) ??
  eachYear(question, query, on) ??
  risen(question, query);
