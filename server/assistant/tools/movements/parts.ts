// Of what a sum is made: by category, month or day, and what share something has.

import type { SentPoint, SentVisual } from '#core/model/assistant-cards.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { dayByDay } from '#core/model/day-by-day.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import {
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthStart,
  type YearMonth,
  yearMonthOf,
} from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { itemized } from './lists.ts';
import { matterOf } from './matters.ts';
import { type Asked, categoryName, linkTo, titleOf } from './naming.ts';
import { pickOf } from './pick.ts';
import { type Entry, entriesOf, type Query, sumOf } from './query.ts';

/**
 * Splits a sum into its parts and words the result: the largest or smallest category, month or
 * day, a line for each month, or the share one thing has in a whole. Rankings and the ring rest on
 * the same grouping, while the tables by month keep their own maps, since they must also show
 * months without entries. Entries are expected newest first: the first is read as the latest and
 * the last as the earliest. An undefined result means that this kind of answer does not fit.
 */
export const mostSlices = 5;

/** Where the money went, or came from, as a ring whose slices lead to their transactions. */
export function ringOf(
  question: Question,
  entries: readonly Entry[],
  period: Period,
  flow: Query['flow'],
): SentVisual | undefined {
  const { basis } = question;
  const { t, categories } = basis;
  const groups = groupsOf(entries, ({ transaction }) => transaction.categoryId ?? '');
  // A ring of one slice would tell nothing.
  if (groups.length < 2) return;
  const total = sumOf(entries);
  const parents = new Set([...categories.values()].map(({ parentId }) => parentId));
  // "The rest" must stand for at least two groups. Six groups are all shown; seven become five
  // slices and the rest.
  const shown = groups.length > mostSlices + 1 ? groups.slice(0, mostSlices) : groups;
  const points = shown.map(
    ({ key, rials }): SentPoint => ({
      label: categoryName(basis, key),
      value: question.own(rials),
      percent: (rials / total) * 100,
      // A tap lists what is below a category, too: that is more than this slice.
      key: key && categories.has(key) && !parents.has(key) ? key : undefined,
    }),
  );
  // With a total of 100 and slices that add up to 88, the rest is 12. It is 0, and not used, when
  // each group is shown.
  const rest = total - shown.reduce((sum, { rials }) => sum + rials, 0);
  const others: SentPoint = {
    label: t('بقیه', 'The rest', 'الباقي'),
    value: question.own(rest),
    percent: (rest / total) * 100,
  };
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

/**
 * The key is whatever the caller grouped by: a category id for the ring, but a name ready to be
 * read in a ranking. There, two categories with one name fall together.
 */
export interface Group {
  readonly key: string;
  readonly rials: number;
  readonly count: number;
}

/** The largest first. */
export function groupsOf(entries: readonly Entry[], keyOf: (entry: Entry) => string): readonly Group[] {
  // The sort is stable, so groups with equal sums stay in the order in which their first entries
  // came.
  return [...Map.groupBy(entries, keyOf)]
    .map(([key, all]) => ({ key, rials: sumOf(all), count: all.length }))
    .sort((a, b) => b.rials - a.rials);
}

/**
 * A month carries its year, so the same month of two years makes two parts, while a weekday
 * gathers all such days of the period.
 */
type Part = 'category' | 'month' | 'day' | 'weekday';

/** "Most went on rent", but "most was spent in Azar". */
function topAs(key: string, by: Part, isSpent: boolean, isLeast: boolean): TextTriple {
  // The Persian sentence is the same for each kind of part. English and Arabic need another verb
  // or preposition for a category than for a time.
  const [most, mostly, mostOf] = isLeast ? ['کمترین', 'the least', 'أقل'] : ['بیشترین', 'most', 'أكثر'];
  const persian = `${most} ${isSpent ? 'خرج' : 'درآمد'} «${key}» بود`;
  if (by === 'category')
    return isSpent
      ? [persian, `${mostly} went on “${key}”`, `كان ${mostOf} إنفاقك على «${key}»`]
      : [persian, `${mostly} came from “${key}”`, `كان ${mostOf} دخلك من «${key}»`];
  const [then, stretch] = by === 'month' ? [`in ${key}`, 'شهر'] : [`on ${key}`, 'يوم'];
  return isSpent
    ? [persian, `${mostly} was spent ${then}`, `${mostOf} ${stretch} أنفقت فيه هو ${key}`]
    : [persian, `${mostly} came ${then}`, `${mostOf} ${stretch} دخلًا هو ${key}`];
}

/** Where it went: by category, month or day. */
export function grouped(
  { question, basis, query, period, entries, isSpent }: Asked,
  by: Part,
  isLeast: boolean,
): Answer | undefined {
  const { t, money, now, language } = basis;
  // The printed name is itself the grouping key, so the format chosen here decides which entries
  // are added together.
  const nameOfDay = dayByDay((date) =>
    by === 'month'
      ? formatJalaliMonthYear(yearMonthOf(date), language)
      : by === 'weekday'
        ? date.toLocaleDateString(language, { weekday: 'long' })
        : formatJalaliDateShort(date, now, language),
  );
  // "سفر شمال بیشتر پولش سر چی رفت": all of it was for travelling.
  const isOne = new Set(entries.map(({ transaction }) => transaction.categoryId)).size === 1;
  // When all entries share one category, grouping by it would give a single line. If something was
  // picked and the question asks "what", they are grouped by title instead. The letter checks
  // around the word keep it from matching inside a longer one, which \b cannot do for Persian
  // letters.
  const keyOf = (entry: Entry) =>
    by !== 'category'
      ? nameOfDay(entry.transaction.tarikh!)
      : isOne && query.picks.length > 0 && /(?<!\p{L})چی(?!\p{L})/u.test(question.text)
        ? titleOf(basis, entry)
        : categoryName(basis, entry.transaction.categoryId);
  const all = groupsOf(entries, keyOf);
  // A month that runs, or in which somebody began to write things down, is no little one.
  const [last, first] = [+period.to > now && entries[0], +period.from === 0 && entries.at(-1)];
  // Only a search for the smallest month drops months: the latest when the period runs past now,
  // and the earliest when it covers all time.
  const parts = isLeast && by === 'month' ? [last, first].map((entry) => entry && keyOf(entry)) : [];
  const whole = all.filter(({ key }) => !parts.includes(key));
  // If nothing is left without those months, they are ranked after all.
  const groups = whole.length > 0 ? whole : all;
  // "بعدیش؟" asks for the second one, and then for the third.
  const place = question.has('next') ? 1 + (question.reading.further ?? 0) : 0;
  // The place is an index into the ranking: a first "next" gives 1, the second group, and one step
  // further gives 2. Past the end there is no top and no answer.
  const sorted = (isLeast ? groups.toReversed() : groups).slice(place);
  const [top] = sorted;
  if (!top) return;
  if (question.reading.isOfTop) {
    // The result is not used; the call is made for its effect on the question.
    question.has('bought', 'paid', 'list', 'where');
    const own = entries.filter((entry) => keyOf(entry) === top.key);
    // The group's entries are still newest first, so its last one gives the start. The end is the
    // start of the day after the newest: entries from the 3rd to the 9th make a span that ends as
    // the 10th begins.
    const [from, to] = [own.at(-1)!, own[0]!].map(({ transaction }) => startOfDay(transaction.tarikh!));
    return itemized({
      ...{ question, basis, query, isSpent },
      on: '',
      period: { kind: 'span', from: from!, to: startOfDay(to!, 1), name: top.key },
      entries: own.toSorted((a, b) => b.rials - a.rials),
    });
  }
  // Taken over all entries, also those of months left out above, so the share is of the whole
  // period: 30 of 120 is 25%.
  const total = sumOf(entries);
  const sum = money.ofRials(top!.rials);
  const share = formatPercent((top!.rials / total) * 100, language);
  // The ring groups the entries again by category id, as its slices need ids to lead to their
  // transactions.
  const ring = by === 'category' ? ringOf(question, entries, period, query.flow) : undefined;
  const [persian, english, arabic] = topAs(top.key, by, isSpent, isLeast);
  const ofAll = isSpent && !isLeast ? t(`، ${share} از کل`, `, ${share} of all`, `، أي ${share} من المجموع`) : '';
  const head = t(
    `${period.name} ${persian}: ${sum}${ofAll}.`,
    `${period.name} ${english}: ${sum}${ofAll}.`,
    `${period.name}: ${arabic}: ${sum}${ofAll}.`,
  );
  const then = t(
    `${period.name} بعد از آن «${top.key}» بود: ${sum}.`,
    `${period.name} then came “${top.key}”: ${sum}.`,
    `${period.name}: يأتي بعده «${top.key}»: ${sum}.`,
  );
  // The list starts at the same place as the sentence, so a follow-up does not repeat the groups
  // already told.
  return {
    text: [
      place > 0 ? then : head,
      listed(sorted.slice(0, mostSlices).map(({ key, rials }) => `${key}: ${money.ofRials(rials)}`)),
    ].join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links: [linkTo(query, period, entries)],
  };
}

/** "شش ماه گذشته" are whole months, where each of them is told. */
function wholeMonths({ basis: { now }, period }: Pick<Asked, 'basis' | 'period'>): Period {
  // Said on 12 Azar, six months back starts on 12 Khordad. This becomes 1 Khordad up to 1 Azar,
  // six full months without the running one. A period that already starts with a month, or starts
  // within the running month, is kept as it is.
  const running = jalaliMonthStart(yearMonthOf(now));
  const from = jalaliMonthStart(yearMonthOf(period.from));
  return +from === +period.from || +from >= +running ? period : { ...period, from, to: running };
}

/** "درآمد و خرج پاییز ماه به ماه": both sides of each month. */
function bothByMonth({ question, basis, query }: Omit<Asked, 'entries'>, period: Period): Answer | undefined {
  // Looks at the marks directly, so that nothing is done to the question before it is clear that
  // this answer fits.
  const has = (mark: string) => question.reading.heard.some(({ marks }) => marks.includes(mark));
  if (query.picks.length > 0 || !has('income') || !has('spending')) return;
  question.has('income', 'spending');
  const { t, money, language } = basis;
  // Makes one lookup for each flow, income first. The lines below unpack them in this order, so
  // swapping the two would swap earned and spent.
  const sums = (['daramad', 'hazine'] as const).map((flow) => {
    const byMonth = Map.groupBy(entriesOf({ ...query, flow }, period), ({ transaction }) =>
      ymOf(yearMonthOf(transaction.tarikh!)),
    );
    // A month without entries is told as a sum of nothing and not skipped.
    return (month: YearMonth) => money.ofRials(sumOf(byMonth.get(ymOf(month)) ?? []));
  });
  const lines = monthsOf(period, basis).map((month) => {
    const [earned, spent] = sums.map((sumIn) => sumIn(month));
    const name = formatJalaliMonthYear(month, language);
    return t(
      `${name}: ${earned} درآمد، ${spent} خرج`,
      `${name}: ${earned} earned, ${spent} spent`,
      `${name}: الدخل ${earned}، والإنفاق ${spent}`,
    );
  });
  return { text: listed(lines), links: [linkTo(query, period, [])] };
}

function monthsOf({ from, to }: Pick<Period, 'from' | 'to'>, { now }: Asked['basis']): readonly YearMonth[] {
  const months: YearMonth[] = [];
  // Starts with the month that holds the start and stops before one that begins at the end or
  // after now: 1 Mehr to 1 Dey gives Mehr, Aban and Azar.
  for (let month = yearMonthOf(from); +jalaliMonthStart(month) < Math.min(+to, now); month = addMonths(month, 1))
    months.push(month);
  return months;
}

/** Each month for itself, as they came. */
export function monthByMonth(asked: Omit<Asked, 'entries'>): Answer {
  const { basis, query, on } = asked;
  const { t, money, language } = basis;
  // The period is widened first and the entries are read afterwards, so that lines and total cover
  // the same months. This is why the caller's entries are not accepted.
  const period = wholeMonths(asked);
  // All time is kept out, since the table of both sides lists months from the period's very start.
  const both = +period.from > 0 ? bothByMonth(asked, period) : undefined;
  if (both) return both;
  const entries = entriesOf(query, period);
  const byMonth = Map.groupBy(entries, ({ transaction }) => ymOf(yearMonthOf(transaction.tarikh!)));
  // For all time the table begins with the month of the oldest entry and not at the epoch. With no
  // entries it begins at the end, which leaves no lines.
  const begun = +period.from > 0 ? period.from : new Date(entries.at(-1)?.transaction.tarikh ?? period.to);
  const lines = monthsOf({ from: begun, to: period.to }, basis).map(
    (month) => `${formatJalaliMonthYear(month, language)}: ${money.ofRials(sumOf(byMonth.get(ymOf(month)) ?? []))}`,
  );
  const sum = money.ofRials(sumOf(entries));
  return {
    text: [
      t(
        `${period.name}${on} روی هم ${sum}:`,
        `${period.name}${on}: ${sum} in all:`,
        `${period.name}: ${query.flow === 'hazine' ? 'أنفقت' : 'بلغ دخلك'} ${sum}${on}، موزّعة على الأشهر:`,
      ),
      listed(lines),
    ].join('\n\n'),
    links: [linkTo(query, period, entries)],
  };
}

/**
 * The whole word must be one for costs, with an optional plural ending that may be joined by a
 * space or a half-space.
 */
const costs = /^(?:خرج|هزینه|مخارج)(?:[\s\u200c]?ها)?(?:ی)?$/u;
const spentAs = new Set(['مال', 'برای', 'واسه', 'صرف']);

/** "چقدر از خرج بچه‌ها مال مدرسه بوده", "چند درصد خرج ماشین بنزینه": of what was paid for them, and not of everything. */
function partOfMatter({ question, basis, query, period }: Asked): Answer | undefined {
  const { t, money, language } = basis;
  const { words } = question.reading;
  const [first, second, ...others] = question.pieces;
  // Needs exactly two pieces with a word for costs right before the first: "spending on the
  // children" and then "school".
  if (!first || !second || others.length > 0 || !costs.test(words[first.from - 1]?.word ?? '')) return;
  const between = words.slice(first.to, second.from);
  const isSaid = between.length === 1 && spentAs.has(between[0]!.word);
  const [named, part] = [first, second].map((piece) => pickOf(question, piece, query.flow));
  if (!named || !part || named.kind === 'account' || part.kind === 'account') return;
  // The first piece may stand for something wider than its own pick. If the same pick comes back
  // and no linking word was said, the two pieces are taken as one thing and this answer is
  // dropped.
  const whole = matterOf(basis, named, query.flow);
  // "چند درصد خرج لباس بچه بوده" names one thing.
  if (!isSaid && (between.length > 0 || whole === named)) return;
  const { titles: _, ...inner } = part;
  // A transaction must fit both the part and the whole, so school fees count only where they are
  // also the children's.
  const own = { ...query, picks: [{ ...inner, fits: (one: Transaction) => part.fits(one) && whole.fits(one) }] };
  const entries = entriesOf(own, period);
  const [rials, total] = [sumOf(entries), sumOf(entriesOf({ ...query, picks: [whole] }, period))];
  // With nothing found for the part, the caller goes on to the share of all spending.
  if (rials === 0) return;
  const share = formatPercent((rials / total) * 100, language);
  const [sum, all] = [money.ofRials(rials), money.ofRials(total)];
  return {
    text: t(
      `${period.name} ${share} خرج «${whole.name}» برای «${part.name}» بود: ${sum} از ${all}.`,
      `${period.name} ${share} of the spending on “${whole.name}” was for “${part.name}”: ${sum} of ${all}.`,
      `${period.name}: ذهب ${share} من مصاريف «${whole.name}» إلى «${part.name}»: ${sum} من ${all}.`,
    ),
    links: [linkTo(own, period, entries)],
  };
}

/**
 * Tries the share within one matter first, and otherwise holds the entries against everything
 * spent in the period.
 */
export function sharedOf(asked: Asked): Answer | undefined {
  const ofMatter = partOfMatter(asked);
  if (ofMatter) return ofMatter;
  const { question, basis, query, period, entries, on } = asked;
  const { t, money, language } = basis;
  // Picks and amount limits are lifted, but what was excluded stays excluded, so the total leaves
  // it out as well.
  const all = { ...query, picks: [], least: 0, most: Number.POSITIVE_INFINITY };
  if (query.picks.length === 0 || question.has('income')) return;
  const total = sumOf(entriesOf(all, period));
  if (total <= 0) return;
  const own = sumOf(entries);
  // 2,000,000 of 8,000,000 is told as 25%.
  const share = formatPercent((own / total) * 100, language);
  // The Arabic verb here takes another preposition than the ready phrase begins with, so it is
  // exchanged at the head of the phrase only.
  return {
    text: t(
      `${period.name} ${share} خرجت${on} بود: ${money.ofRials(own)} از ${money.ofRials(total)}.`,
      `${period.name} ${share} of your spending went${on}: ${money.ofRials(own)} of ${money.ofRials(total)}.`,
      `${period.name}: ذهب ${share} من إنفاقك${on.replace(/^ على/, ' إلى')}: ${money.ofRials(own)} من ${money.ofRials(total)}.`,
    ),
    links: [linkTo(query, period, entries)],
  };
}
