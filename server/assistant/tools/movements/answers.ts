// What is said about money that came or went: a sum, a count, a mean, the largest, the last, a share, or two against another.
import { ymOf } from '#core/model/budgets/year-month.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import {
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { type Answer, type Link, listed, type Visual } from '../../tool.ts';
import { isAhead, type Period, thisMonth } from '../../words/times.ts';
import type { Picked } from './pick.ts';
import { type Entry, entriesOf, ever, latestOf, type Query, queryOf, sumOf, usualPeriod } from './query.ts';

export const categoryName = ({ categories, t }: Basis, id: string | null): string =>
  categories.get(id ?? '')?.name ?? t('بدون دسته', 'No category', 'بلا فئة');

export const titleOf = (
  basis: Basis,
  { transaction: { description, categoryId } }: Pick<Entry, 'transaction'>,
): string => description || categoryName(basis, categoryId);

/** All that belongs to a question, read once. */
interface Asked {
  readonly question: Question;
  readonly basis: Basis;
  readonly query: Query;
  readonly period: Period;
  readonly entries: readonly Entry[];
  /** " on “Café”"; empty for all money. */
  readonly on: string;
  readonly isSpent: boolean;
}

function namesOn({ basis: { t, money }, picks, without, least, most, flow }: Query): string {
  const namesOf = (all: readonly Picked[]) => all.map(({ name }) => `«${name}»`).join(t(' و ', ' and ', ' و'));
  const quoted = (all: readonly Picked[]) => {
    const names = namesOf(all);
    return t(names, names.replaceAll('«', '“').replaceAll('»', '”'), names);
  };
  const [what, where] = [
    picks.filter(({ kind }) => kind !== 'account'),
    picks.filter(({ kind }) => kind === 'account'),
  ];
  const isSpent = flow === 'hazine';
  return [
    what.length > 0 && t(` برای ${quoted(what)}`, ` on ${quoted(what)}`, ` على ${quoted(what)}`),
    where.length > 0 &&
      (isSpent
        ? t(` از ${quoted(where)}`, ` from ${quoted(where)}`, ` من ${quoted(where)}`)
        : t(` به ${quoted(where)}`, ` into ${quoted(where)}`, ` إلى ${quoted(where)}`)),
    without.length > 0 && t(` بدون ${quoted(without)}`, ` without ${quoted(without)}`, ` بدون ${quoted(without)}`),
    least > 0 && t(` بالای ${money.ofRials(least)}`, ` above ${money.ofRials(least)}`, ` فوق ${money.ofRials(least)}`),
    most < Number.POSITIVE_INFINITY &&
      t(` زیر ${money.ofRials(most)}`, ` below ${money.ofRials(most)}`, ` تحت ${money.ofRials(most)}`),
  ]
    .filter(Boolean)
    .join('');
}

/** More would make the address too long. */
const mostLinked = 30;

/** To the very transactions that were counted. */
function linkTo(query: Query, { from, to }: Period, entries: readonly Entry[] = []): Link {
  const { basis, picks, without, least, most, flow } = query;
  const isPlain = without.length === 0 && least === 0 && most === Number.POSITIVE_INFINITY;
  const order = new URLSearchParams({ flow: flow === 'hazine' ? 'expense' : 'income' });
  if (isPlain && picks.every(({ ids }) => ids)) {
    for (const { kind, ids } of picks) for (const id of ids!) order.append(kind, id);
  } else if (entries.length <= mostLinked) {
    for (const { transaction } of entries) order.append('related', transaction.id);
  }
  if (+from > 0) {
    order.set('from', from.toISOString());
    order.set('to', new Date(+to - 1).toISOString());
  }
  return {
    title: basis.t('دیدن تراکنش‌ها', 'See the transactions', 'عرض المعاملات'),
    route: `/app/transactions?${order}`,
  };
}

const mostSlices = 5;

/** Where the money went, or came from, as a ring whose slices lead to their transactions. */
export function ringOf(
  question: Question,
  entries: readonly Entry[],
  period: Period,
  flow: Query['flow'],
): Visual | undefined {
  const { basis } = question;
  const { t, categories } = basis;
  const groups = groupsOf(entries, ({ transaction }) => transaction.categoryId ?? '');
  if (groups.length < 2) return;
  const total = sumOf(entries);
  const parents = new Set([...categories.values()].map(({ parentId }) => parentId));
  const shown = groups.length > mostSlices + 1 ? groups.slice(0, mostSlices) : groups;
  const points = shown.map(({ key, rials }) => ({
    label: categoryName(basis, key),
    value: question.own(rials),
    percent: (rials / total) * 100,
    // A tap lists what is below a category, too: that is more than this slice.
    ...(key && categories.has(key) && !parents.has(key) && { key }),
  }));
  const rest = total - shown.reduce((sum, { rials }) => sum + rials, 0);
  const others = { label: t('بقیه', 'The rest', 'الباقي'), value: question.own(rest), percent: (rest / total) * 100 };
  return {
    kind: 'donut',
    title: flow === 'hazine' ? t('خرج‌ها', 'Spending', 'المصاريف') : t('درآمدها', 'Income', 'الدخل'),
    subtitle: period.name,
    total: question.own(total),
    points: groups.length > shown.length ? [...points, others] : points,
    drill: 'transactions',
    from: period.from.toISOString(),
    to: period.to.toISOString(),
    flow,
  };
}

interface Group {
  readonly key: string;
  readonly rials: number;
  readonly count: number;
}

/** The largest first. */
function groupsOf(entries: readonly Entry[], keyOf: (entry: Entry) => string): readonly Group[] {
  return [...Map.groupBy(entries, keyOf)]
    .map(([key, all]) => ({ key, rials: sumOf(all), count: all.length }))
    .sort((a, b) => b.rials - a.rials);
}

/** Nothing then; when there was something is said only where that is known. */
function nothing({ basis, query, period, on, isSpent }: Asked): Answer | undefined {
  const { t, now, language } = basis;
  const links = [linkTo(query, period)];
  const [last] = query.picks.length > 0 ? latestOf(query) : [];
  // What never was is no "none": nobody knows what was meant.
  if (query.picks.some(({ kind }) => kind === 'title') && !last) return;
  const day = last?.transaction.tarikh ? formatJalaliDateShort(last.transaction.tarikh, now, language) : '';
  const head = isSpent
    ? t(
        `${period.name} خرجی${on} ثبت نشده است.`,
        `${period.name}: no spending${on} is recorded.`,
        `${period.name}: لم يُسجَّل إنفاق${on}.`,
      )
    : t(
        `${period.name} درآمدی${on} ثبت نشده است.`,
        `${period.name}: no income${on} is recorded.`,
        `${period.name}: لم يُسجَّل دخل${on}.`,
      );
  return {
    text: day ? `${head} ${t(`آخرین بار ${day} بود.`, `The last time was ${day}.`, `آخر مرة كانت ${day}.`)}` : head,
    links,
  };
}

function summed(asked: Asked): Answer {
  const { question, basis, query, period, entries, on, isSpent } = asked;
  const { t, money } = basis;
  const sum = money.ofRials(sumOf(entries));
  const count = query.picks.length > 0 ? entries.length : 0;
  const times =
    count > 0
      ? t(
          `، در ${count} تراکنش`,
          `, in ${count} ${count === 1 ? 'transaction' : 'transactions'}`,
          ` في ${count} معاملات`,
        )
      : '';
  const head = isSpent
    ? t(
        `${period.name} ${sum}${on} خرج کردی${times}.`,
        `${period.name}: you spent ${sum}${on}${times}.`,
        `${period.name}: أنفقت ${sum}${on}${times}.`,
      )
    : t(
        `${period.name} ${sum}${on} درآمد داشتی${times}.`,
        `${period.name}: you earned ${sum}${on}${times}.`,
        `${period.name}: بلغ دخلك ${sum}${on}${times}.`,
      );
  const isOutside = entries.some((entry) => entry.isOutside);
  const sums = query.picks.map((pick) => sumOf(entries.filter(({ transaction }) => pick.fits(transaction))));
  // What belongs to both names is told once.
  const isApart = Math.abs(sums.reduce((all, one) => all + one, 0) - sumOf(entries)) < 1;
  const each = query.picks.length > 1 && isApart ? query.picks : [];
  const parts = each.map(
    (pick) => `${pick.name}: ${money.ofRials(sumOf(entries.filter(({ transaction }) => pick.fits(transaction))))}`,
  );
  const ring =
    query.picks.length === 0 || query.picks.some(({ kind }) => kind === 'account')
      ? ringOf(question, entries, period, query.flow)
      : undefined;
  return {
    text: [
      head,
      each.length > 1 && query.picks.every(({ kind }) => kind !== 'account') && listed(parts),
      ...query.picks.flatMap((pick) => wider(asked, pick) ?? []),
      isOutside &&
        t(
          'این در گزارش‌های خرج حساب نمی‌شود.',
          'This stays out of the reports of spending.',
          'هذا لا يُحسب في تقارير الإنفاق.',
        ),
    ]
      .filter(Boolean)
      .join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links: [linkTo(query, period, entries)],
    about: query.picks.length > 0 ? entries.slice(0, 10).map(({ transaction }) => transaction.id) : [],
  };
}

/** "گوشت" stands in titles, and "گوشت و مرغ" holds more: both figures are said where they differ. */
function wider({ basis, query, period, entries }: Asked, pick: Picked): string | undefined {
  if (!pick.wider || query.picks.length > 1) return;
  const { t, money } = basis;
  const all = sumOf(entriesOf({ ...query, picks: [pick.wider] }, period));
  const { name } = pick.wider;
  if (all <= sumOf(entries)) return;
  const sum = money.ofRials(all);
  return t(`کل دسته‌ی «${name}»: ${sum}.`, `The whole category “${name}”: ${sum}.`, `فئة «${name}» كلها: ${sum}.`);
}

function counted({ basis, query, period, entries, on }: Asked): Answer {
  const { t } = basis;
  const { length } = entries;
  const days = new Set(entries.map(({ transaction }) => dayNumber(transaction.tarikh!))).size;
  return {
    text: t(
      `${period.name} ${length} بار${on} پرداخت کردی${days < length ? `، در ${days} روز` : ''}.`,
      `${period.name}: you paid ${length === 1 ? 'once' : `${length} times`}${on}${days < length ? `, on ${days === 1 ? 'one day' : `${days} days`}` : ''}.`,
      `${period.name}: دفعت ${length} مرات${on}${days < length ? ` في ${days} أيام` : ''}.`,
    ),
    links: [linkTo(query, period, entries)],
    about: entries.slice(0, 10).map(({ transaction }) => transaction.id),
  };
}

/** When it was last, and how much. */
function latest({ basis, entries, on }: Asked): Answer {
  const { t, money, now, language } = basis;
  const [last] = entries;
  const { id, tarikh } = last!.transaction;
  const [day, sum, name] = [
    formatJalaliDateShort(tarikh!, now, language),
    money.ofRials(last!.rials),
    titleOf(basis, last!),
  ];
  const days = dayNumber(now) - dayNumber(tarikh!);
  const ago =
    days === 0
      ? t('امروز', 'today', 'اليوم')
      : days === 1
        ? t('دیروز', 'yesterday', 'أمس')
        : t(`${days} روز پیش`, `${days} days ago`, `قبل ${days} أيام`);
  return {
    text: t(
      `آخرین بار${on} ${day} بود، ${ago}: «${name}»، ${sum}.`,
      `The last time${on} was ${day}, ${ago}: “${name}”, ${sum}.`,
      `آخر مرة${on} كانت ${day}، ${ago}: «${name}»، ${sum}.`,
    ),
    about: [id],
    links: [{ title: t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(id)}` }],
  };
}

const mostLines = 8;
const lineOf = (basis: Basis, entry: Entry) =>
  `${titleOf(basis, entry)}: ${basis.money.ofRials(entry.rials)}${basis.t('، ', ', ', '، ')}${formatJalaliDateShort(entry.transaction.tarikh!, basis.now, basis.language)}`;

function itemized({ basis, query, period, entries, on }: Asked): Answer {
  const { t, money } = basis;
  const shown = entries.slice(0, mostLines);
  const sum = money.ofRials(sumOf(entries));
  const rest = entries.length - shown.length;
  return {
    text: [
      t(
        `${period.name}${on} ${entries.length} تراکنش، روی هم ${sum}:`,
        `${period.name}${on}: ${entries.length} ${entries.length === 1 ? 'transaction' : 'transactions'}, ${sum} in all:`,
        `${period.name}${on}: ${entries.length} معاملات، مجموعها ${sum}:`,
      ),
      [
        ...shown.map((entry) => `- ${lineOf(basis, entry)}`),
        ...(rest > 0 ? [`- ${t(`و ${rest} مورد دیگر`, `And ${rest} more`, `و${rest} غيرها`)}`] : []),
      ].join('\n'),
    ].join('\n\n'),
    about: shown.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
    followups: [t('همون رو حذف کن', 'Delete that one', 'احذف تلك المعاملة')],
  };
}

/** The largest or smallest ones, each by itself. */
function ranked({ question, basis, query, period, entries, on }: Asked, isLeast: boolean): Answer {
  const { t } = basis;
  const wanted = question.counts[0]?.value ?? 3;
  const sorted = entries
    .toSorted((a, b) => (isLeast ? a.rials - b.rials : b.rials - a.rials))
    .slice(0, Math.min(wanted, 10));
  const head = isLeast
    ? t(
        `کوچک‌ترین${on}، ${period.name}:`,
        `The smallest${on}, ${period.name.toLowerCase()}:`,
        `الأصغر${on}، ${period.name}:`,
      )
    : t(
        `بزرگ‌ترین${on}، ${period.name}:`,
        `The largest${on}, ${period.name.toLowerCase()}:`,
        `الأكبر${on}، ${period.name}:`,
      );
  return {
    text: [head, ...sorted.map((entry) => `- ${lineOf(basis, entry)}`)].join('\n'),
    about: sorted.map(({ transaction }) => transaction.id),
    links: [linkTo(query, period, entries)],
  };
}

/** Where it went: by category, month or day. */
function grouped(
  { question, basis, query, period, entries, isSpent }: Asked,
  by: 'category' | 'month' | 'day',
  isLeast: boolean,
): Answer {
  const { t, money, now, language } = basis;
  const keyOf = {
    category: ({ transaction }: Entry) => categoryName(basis, transaction.categoryId),
    month: ({ transaction }: Entry) => formatJalaliMonthYear(yearMonthOf(transaction.tarikh!), language),
    day: ({ transaction }: Entry) => formatJalaliDateShort(transaction.tarikh!, now, language),
  }[by];
  const all = groupsOf(entries, keyOf);
  // A month that runs, or in which somebody began to write things down, is no little one.
  const parts = isLeast && by === 'month' ? [entries[0], entries.at(-1)].map((entry) => entry && keyOf(entry)) : [];
  const whole = all.filter(({ key }) => !parts.includes(key));
  const groups = whole.length > 0 ? whole : all;
  const sorted = isLeast ? groups.toReversed() : groups;
  const [top] = sorted;
  const total = sumOf(entries);
  const sum = money.ofRials(top!.rials);
  const share = formatPercent((top!.rials / total) * 100, language);
  const ring = by === 'category' ? ringOf(question, entries, period, query.flow) : undefined;
  const [more, less] = isSpent
    ? [
        t(
          `${period.name} بیشترین خرج «${top!.key}» بود: ${sum}، ${share} از کل.`,
          `${period.name} most went on “${top!.key}”: ${sum}, ${share} of all.`,
          `${period.name}: أكثر الإنفاق على «${top!.key}»: ${sum}، ${share} من الكل.`,
        ),
        t(
          `${period.name} کمترین خرج «${top!.key}» بود: ${sum}.`,
          `${period.name} the least went on “${top!.key}”: ${sum}.`,
          `${period.name}: أقل الإنفاق على «${top!.key}»: ${sum}.`,
        ),
      ]
    : [
        t(
          `${period.name} بیشترین درآمد «${top!.key}» بود: ${sum}.`,
          `${period.name} most came from “${top!.key}”: ${sum}.`,
          `${period.name}: أكثر الدخل من «${top!.key}»: ${sum}.`,
        ),
        t(
          `${period.name} کمترین درآمد «${top!.key}» بود: ${sum}.`,
          `${period.name} the least came from “${top!.key}”: ${sum}.`,
          `${period.name}: أقل الدخل من «${top!.key}»: ${sum}.`,
        ),
      ];
  return {
    text: [
      isLeast ? less : more,
      listed(sorted.slice(0, mostSlices).map(({ key, rials }) => `${key}: ${money.ofRials(rials)}`)),
    ].join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links: [linkTo(query, period, entries)],
  };
}

function sharedOf({ basis, query, period, entries, on }: Asked): Answer | undefined {
  const { t, money, language } = basis;
  if (query.picks.length === 0) return;
  const total = sumOf(entriesOf({ ...query, picks: [], least: 0, most: Number.POSITIVE_INFINITY }, period));
  if (total <= 0) return;
  const own = sumOf(entries);
  const share = formatPercent((own / total) * 100, language);
  return {
    text: t(
      `${period.name} ${share} خرجت${on} بود: ${money.ofRials(own)} از ${money.ofRials(total)}.`,
      `${period.name} ${share} of your spending went${on}: ${money.ofRials(own)} of ${money.ofRials(total)}.`,
      `${period.name}: ${share} من إنفاقك${on}: ${money.ofRials(own)} من ${money.ofRials(total)}.`,
    ),
    links: [linkTo(query, period, entries)],
  };
}

const shownMonths = 6;

/** What a day, week or month costs on average, by the whole months since the household came. */
function usual(
  question: Question,
  query: Query,
  on: string,
  per: 'day' | 'week' | 'month' | 'year',
): Answer | undefined {
  const { basis } = query;
  const { t, money, now, language, advice } = basis;
  const { period } = question;
  const present = yearMonthOf(now);
  const first = addMonths(present, -shownMonths);
  const began = advice.diary && advice.movements.length > 0 ? advice.movements.at(-1)!.day : dayNumber(now);
  const begun = Array.from({ length: shownMonths }, (_, index) => addMonths(first, index)).filter(
    (month) => dayNumber(jalaliMonthStart(month)) >= began,
  );
  const stretch: Period | undefined =
    period ??
    (begun.length > 0
      ? { kind: 'span', from: jalaliMonthStart(begun[0]!), to: jalaliMonthStart(present), name: '' }
      : undefined);
  if (!stretch || (period && per === 'month' && period.kind !== 'year' && period.kind !== 'span')) {
    if (stretch) return;
    return {
      text: t(
        'هنوز یک ماه کامل ثبت نشده است؛ تا آن وقت میانگینی نیست.',
        'No whole month has been recorded yet, so there is no average to tell.',
        'لم يُسجَّل شهر كامل بعد، فلا متوسط يمكن ذكره.',
      ),
    };
  }
  const end = Math.min(dayNumber(stretch.to), dayNumber(now) + 1);
  const start = Math.max(dayNumber(stretch.from), period ? began : 0);
  const days = end - start;
  if (days <= 0) return;
  const entries = entriesOf(query, { from: stretch.from, to: startOfDay(stretch.to, 0) });
  const sum = sumOf(entries);
  const months = period ? days / 30.4 : begun.length;
  const mean = money.ofRials(Math.round(sum / { day: days, week: days / 7, month: months, year: months / 12 }[per]));
  const unit = {
    day: t('روزی', 'a day', 'يوميًا'),
    week: t('هفته‌ای', 'a week', 'أسبوعيًا'),
    month: t('ماهی', 'a month', 'شهريًا'),
    year: t('سالی', 'a year', 'سنويًا'),
  }[per];
  const when = period
    ? period.name
    : t(`${begun.length} ماه کامل اخیر`, `the last ${begun.length} whole months`, `آخر ${begun.length} أشهر كاملة`);
  const isSpent = query.flow === 'hazine';
  const byMonth = Map.groupBy(entries, ({ transaction }) => ymOf(yearMonthOf(transaction.tarikh!)));
  const bars = begun.map((month) => ({
    label: formatJalaliMonthYear(month, language),
    value: question.own(sumOf(byMonth.get(ymOf(month)) ?? [])),
  }));
  return {
    text: isSpent
      ? t(
          `به‌طور میانگین ${unit} ${mean}${on} خرج می‌کنی (${when}).`,
          `On average you spend ${mean} ${unit}${on} (${when}).`,
          `تنفق في المتوسط ${mean} ${unit}${on} (${when}).`,
        )
      : t(
          `به‌طور میانگین ${unit} ${mean}${on} درآمد داری (${when}).`,
          `On average you earn ${mean} ${unit}${on} (${when}).`,
          `دخلك في المتوسط ${mean} ${unit}${on} (${when}).`,
        ),
    ...(!period &&
      bars.length > 1 && {
        visuals: [
          {
            kind: 'bars' as const,
            title: isSpent
              ? t('خرج ماه‌ها', 'Spending by month', 'الإنفاق حسب الشهر')
              : t('درآمد ماه‌ها', 'Income by month', 'الدخل حسب الشهر'),
            points: bars,
          },
        ],
      }),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

interface Side {
  readonly name: string;
  readonly rials: number;
}

function beside({ t, money, language }: Basis, one: Side, other: Side, note: string): Answer {
  const [first, second] = [one, other].map(({ rials }) => money.ofRials(rials));
  const difference = Math.abs(one.rials - other.rials);
  const gap = money.ofRials(difference);
  const share = other.rials > 0 ? formatPercent((difference / other.rials) * 100, language) : '';
  const percent = share && t(`، ${share}`, `, ${share}`, `، ${share}`);
  const text =
    difference === 0
      ? t(`هر دو یک اندازه‌اند: ${first}.`, `Both are the same: ${first}.`, `كلاهما متساويان: ${first}.`)
      : one.rials > other.rials
        ? t(
            `«${one.name}» ${gap} بیشتر است${percent}.`,
            `“${one.name}” is ${gap} more${percent}.`,
            `«${one.name}» أكثر بـ${gap}${percent}.`,
          )
        : t(
            `«${one.name}» ${gap} کمتر است${percent}.`,
            `“${one.name}” is ${gap} less${percent}.`,
            `«${one.name}» أقل بـ${gap}${percent}.`,
          );
  return {
    text: [`${text}${note}`, listed([`${one.name}: ${first}`, `${other.name}: ${second}`])].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/** A running month is held against as much of the other one. */
function sideBySide(
  query: Query,
  one: Period,
  other: Period,
): { readonly sides: readonly [Side, Side]; readonly isCut: boolean } {
  const { now } = query.basis;
  const isRunning = (period: Period) => +period.from <= now && +period.to > now && period.kind !== 'day';
  const cut = isRunning(one) ? one : isRunning(other) ? other : undefined;
  const days = cut ? dayNumber(now) - dayNumber(cut.from) + 1 : 0;
  const upTo = ({ from, to }: Period) => {
    const end = cut ? startOfDay(from, days) : to;
    return { from, to: +end < +to ? end : to };
  };
  const sideOf = (period: Period): Side => ({ name: period.name, rials: sumOf(entriesOf(query, upTo(period))) });
  return { sides: [sideOf(one), sideOf(other)], isCut: cut !== undefined };
}

/** The stretch before, for who only says that it is more now. */
function periodBefore({ kind, from, to }: Period, basis: Basis): Period | undefined {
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
  return kind === 'year'
    ? { kind, from: startOfDay(from, -days), to: from, name: t('سال قبل', 'the year before', 'السنة السابقة') }
    : undefined;
}

/** The running stretch of the same kind. */
function presentOf({ now, t, language }: Basis, kind: Period['kind'] = 'month'): Period {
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
  if (kind === 'day') return { kind, from: today, to: startOfDay(now, 1), name: t('امروز', 'Today', 'اليوم') };
  return thisMonth(now, language);
}

function compared(question: Question, query: Query, on: string): Answer | undefined {
  question.has('how', 'list', 'sum');
  const { basis } = query;
  const { t } = basis;
  const { periods } = question;
  const sameDay = (isCut: boolean) => (isCut ? t(' (تا همین روز)', ' (up to the same day)', ' (حتى اليوم نفسه)') : '');
  if (query.picks.length === 2 && periods.length < 2) {
    const period = periods[0] ?? thisMonth(basis.now, basis.language);
    const [one, other] = query.picks.map(
      (pick): Side => ({ name: pick.name, rials: sumOf(entriesOf({ ...query, picks: [pick] }, period)) }),
    );
    const answer = beside(basis, one!, other!, '');
    return { ...answer, text: `${period.name}: ${answer.text}` };
  }
  if (query.picks.length > 2 || periods.length > 2) return;
  const [first, second] = periods;
  // "More than last month" is about this one.
  const one = first && (second || +first.to > basis.now) ? first : presentOf(basis, first?.kind);
  const other = second ?? (first && first !== one ? first : periodBefore(one, basis));
  if (!other) return;
  const { sides, isCut } = sideBySide(query, one, other);
  const answer = beside(basis, ...sides, sameDay(isCut));
  return on ? { ...answer, text: `${on.trim()}: ${answer.text}` } : answer;
}

const perOf = (question: Question): 'day' | 'week' | 'month' | 'year' | undefined =>
  question.has('aDay')
    ? 'day'
    : question.has('aWeek')
      ? 'week'
      : question.has('aMonth')
        ? 'month'
        : question.has('aYear')
          ? 'year'
          : undefined;

/** @param flow what went out, or what came in */
export function movements(question: Question, flow: Query['flow']): Answer | undefined {
  const { basis, args } = question;
  const query = queryOf(question, flow);
  if (!query) return;
  const on = namesOn(query);
  const isLimited = query.least > 0 || query.most < Number.POSITIVE_INFINITY;
  const [isMore, isEither] = [!isLimited && question.has('compare', 'more', 'less'), question.has('or')];
  question.has('does');
  const isMost = question.has('most') || args.rank === 'most';
  const isLeast = question.has('least') || (question.has('less') && question.has('byMonth', 'byDay', 'which'));
  // "Where did more than a million go?" asks for these payments.
  const isByCategory = question.has('byCategory') || (question.has('where') && !isLimited) || args.by === 'category';
  const isGrouped = isByCategory || question.has('byMonth', 'byDay');
  if (((isMore && !isGrouped) || isEither) && !isMost) return compared(question, query, on);
  const { periods } = question;
  if (periods.length > 1) {
    // "خرج آبان و آذر": each for itself.
    const sums = periods.map((period) => `${period.name}: ${basis.money.ofRials(sumOf(entriesOf(query, period)))}`);
    return { text: listed(sums), links: [linkTo(query, periods[0]!)] };
  }
  const per = perOf(question);
  const isMean = question.has('mean');
  if (per || isMean || args.shape === 'mean') return usual(question, query, on, per ?? 'month');
  const isLast = question.has('last', 'when') || args.shape === 'last';
  // "Did we pay the charge?" asks for the last time.
  const isDone =
    query.picks.length > 0 &&
    question.reading.times.length === 0 &&
    question.has('paid', 'got', 'came') &&
    !question.has('sum', 'count', 'list', 'spending', 'income', 'share', 'most', 'least');
  const isOverMonths = question.has('byMonth');
  const period = question.period ?? (isLast || isDone || isOverMonths ? ever(basis) : usualPeriod(query));
  if (isAhead(period, basis.now)) return;
  const isOne = !(isMost || isLeast || isGrouped || question.reading.counts.length > 0);
  const isNewest = isOne && (isLast || isDone) && question.reading.times.length === 0 && !question.has('count', 'sum');
  const entries = isNewest ? latestOf(query) : entriesOf(query, period);
  const asked: Asked = { question, basis, query, period, entries, on, isSpent: flow === 'hazine' };
  const [isByMonth, isByDay] = [question.has('byMonth'), question.has('byDay')];
  // "None" answers how often, how much and which ones alike.
  if (entries.length === 0) {
    question.has('count', 'share', 'sum', 'list', 'which');
    return nothing(asked);
  }
  if (question.has('count')) return counted(asked);
  if (question.has('share')) return sharedOf(asked);
  if (isByMonth || isByDay) return grouped(asked, isByMonth ? 'month' : 'day', isLeast);
  if (isByCategory || ((isMost || isLeast) && question.has('which'))) return grouped(asked, 'category', isLeast);
  if (isMost || isLeast) return ranked(asked, isLeast);
  const [wanted] = isLast ? question.counts : [];
  if (wanted) return itemized({ ...asked, entries: entries.slice(0, wanted.value) });
  if (isLast || isDone) return latest(asked);
  const isSum = question.has('sum');
  if (args.shape === 'list' || (!isSum && (question.has('list') || isLimited))) return itemized(asked);
  question.has('list');
  return summed(asked);
}
