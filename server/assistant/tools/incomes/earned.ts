// All that somebody earned, or that came from one source: in a time, by the month, and beside another time or person.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { addMonths, formatJalaliDateShort, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { thisMonth } from '../../words/times.ts';
import { categoryName, linkTo } from '../movements/naming.ts';
import type { Picked } from '../movements/pick.ts';
import { type Entry, entriesOf, ever, type Query, sumOf } from '../movements/query.ts';
import type { Frame } from './frame.ts';
import { asksIfCame } from './wages.ts';
import type { Earner } from './whose.ts';

/**
 * Serves as the length of the stretch, as the divisor and in the text, so the three cannot drift
 * apart.
 */
const monthsOfMean = 6;
const isCompared = ({ reading: { heard } }: Question) =>
  heard.some(({ marks }) => marks.some((mark) => ['compare', 'more', 'less'].includes(mark)));

/**
 * Earning is judged by where the money arrived: a person's income is what came to that person's
 * accounts, whoever entered it.
 */
const onAccountsOf = ({ name, accounts }: Earner): Picked => ({
  kind: 'account',
  name,
  ids: [...accounts],
  fits: ({ hesabBankiId }) => accounts.has(hesabBankiId ?? ''),
});

function queryOf({ basis }: Question, { earners, sources, without }: Frame): Query {
  // Sources and persons go into one list of picks, while what is to be left out travels apart from
  // them. The amounts are unbounded, so no income drops out for its size.
  const picks = [...sources, ...earners.map(onAccountsOf)];
  return { basis, flow: 'daramad', picks, without, least: 0, most: Number.POSITIVE_INFINITY };
}

/** "درآمد نرگس از «ترجمه» بدون حقوق" */
function nameOf({ basis: { t } }: Question, { earners, sources, without, of }: Frame): string {
  const joined = (names: readonly string[]) => joinedList(t, names);
  const who = earners.map(({ name }) => name).join(t(' و ', ' and ', ' و'));
  // Interest is told without persons or sources, so this must come before the name is put
  // together.
  if (of === 'interest') return t('سود سپرده', 'The interest', 'فائدة الوديعة');
  const income = who ? t(`درآمد ${who}`, `The income of ${who}`, `دخل ${who}`) : t('درآمد', 'The income', 'الدخل');
  // A lone source may stand for the whole name. With no earners the test below holds for an empty
  // list, so "درآمد از «ترجمه»" is told as "«ترجمه»" alone.
  const from = joined(sources.map(({ name }) => `«${name}»`));
  // "پاداش امیر"
  if (sources.length === 1 && earners.every(({ name }) => sources[0]!.name.includes(name))) return from;
  // What is left out is named only where no source is: "the income of Narges without «حقوق»".
  const but = sources.length > 0 ? '' : joined(without.map(({ name }) => `«${name}»`));
  return [
    income,
    from && t(`از ${from}`, `from ${from}`, `من ${from}`),
    but && t(`بدون ${but}`, `without ${but}`, `بدون ${but}`),
  ]
    .filter(Boolean)
    .join(' ');
}

/** "هنوز سودی نیامده است" */
function nothingOf({ basis: { t } }: Question, { earners, sources, of }: Frame): string {
  // A piece of a sentence without a period or a full stop; earnedIn puts the period before it and
  // the last time after it.
  const who = joinedList(
    t,
    earners.map(({ name }) => name),
  );
  const from = joinedList(
    t,
    sources.map(({ name }) => `«${name}»`),
  );
  if (of === 'interest') return t('هنوز سودی نیامده است', 'no interest came yet', 'لم تصل فائدة بعد');
  return [
    t('هنوز درآمدی', 'no income', 'لا دخل'),
    who && t(`برای ${who}`, `for ${who}`, `لـ${who}`),
    from && t(`از ${from}`, `from ${from}`, `من ${from}`),
    t('ثبت نشده است', 'yet', 'بعد'),
  ]
    .filter(Boolean)
    .join(' ');
}

/**
 * Within one source the categories would mostly say the same, so its entries are grouped by
 * description, and by category where the description is empty. Other income is grouped by
 * category.
 */
function partsOf({ basis }: Question, entries: readonly Entry[], isOfSource: boolean): string | undefined {
  const nameOf = ({ transaction: { description, categoryId } }: Entry) =>
    (isOfSource && description) || categoryName(basis, categoryId);
  const parts = [...Map.groupBy(entries, nameOf)]
    .map(([name, all]) => ({ name, rials: sumOf(all) }))
    .sort((a, b) => b.rials - a.rials);
  // A single part would repeat the total above it, so nothing is listed.
  return parts.length > 1
    ? listed(parts.map(({ name, rials }) => `${name}: ${basis.money.ofRials(rials)}`))
    : undefined;
}

/** "من بیشتر درمیارم یا امیر": the wages and all else. */
export function sideBySide(question: Question, frame: Frame): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  // Needs exactly two persons, a word of comparison and at most one time. Two times are a
  // comparison of periods and are left to thenAndNow.
  if (frame.earners.length !== 2 || !isCompared(question) || reading.times.length > 1) return;
  const period = reading.times[0]?.period ?? thisYear(question);
  // The frame is narrowed to one earner at a time, so each side keeps the same sources and
  // exceptions.
  const sides = frame.earners
    .map((earner) => {
      const entries = entriesOf(queryOf(question, { ...frame, earners: [earner] }), period);
      return { name: earner.name, rials: sumOf(entries) };
    })
    .sort((a, b) => b.rials - a.rials);
  const [first, second] = sides;
  // The sides are sorted by now, so the difference cannot be negative: 90 and 60 give 30 more for
  // the first.
  const [one, other, more] = [first!.rials, second!.rials, first!.rials - second!.rials].map((sum) =>
    money.ofRials(sum),
  );
  // One link for both persons, made from the frame as it was asked.
  const links = [linkTo(queryOf(question, frame), period)];
  // Compared in rials and not as formatted text. It also holds where neither of them earned
  // anything.
  if (first!.rials === second!.rials)
    return {
      text: t(
        `${period.name} هر دو به یک اندازه درآورده‌اند: ${one}.`,
        `${period.name}: both earned the same, ${one}.`,
        `${period.name}: كسب كلاهما المبلغ نفسه، ${one}.`,
      ),
      links,
    };
  return {
    text: t(
      `${period.name} ${first!.name} ${more} بیشتر درآورده است: ${first!.name} ${one} و ${second!.name} ${other}.`,
      `${period.name}: ${first!.name} earned ${more} more: ${first!.name} ${one}, ${second!.name} ${other}.`,
      `${period.name}: كسب ${first!.name} ${more} أكثر: ${first!.name} ${one} و${second!.name} ${other}.`,
    ),
    links,
  };
}

function thisYear({ basis: { now, t } }: Question): Period {
  const { year } = yearMonthOf(now);
  // Runs from the first day of the Jalali year to the first day of the next, so it includes months
  // still to come. Callers that compare have to cut it themselves.
  const [from, to] = [year, year + 1].map((one) => jalaliMonthStart({ year: one, month: 1 }));
  return { kind: 'year', from: from!, to: to!, name: t('امسال', 'This year', 'هذا العام') };
}

/** "من بیشتر درآوردم امسال یا پارسال": a running time is held against as much of the other one. */
export function thenAndNow(question: Question, frame: Frame): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  if (!isCompared(question) || reading.times.length === 0 || reading.times.length > 2) return;
  // The later start comes first, whatever the order in the sentence: "پارسال یا امسال" and "امسال
  // یا پارسال" give the same answer.
  const periods = reading.times.map(({ period }) => period).sort((a, b) => +b.from - +a.from);
  const [said, other] = periods;
  const isOver = +said!.to <= now;
  // A single time is enough if it is over and is a year or a month, for then the running year or
  // month is its natural counterpart. A span of another kind has none.
  if (!other && (!isOver || (said!.kind !== 'year' && said!.kind !== 'month'))) return;
  const later = other ? said! : said!.kind === 'year' ? thisYear(question) : thisMonth(now, language);
  const earlier = other ?? said!;
  // Days of the later period so far, today included: if it began on day 100 and today is day 129,
  // that is 30. Undefined when the period is over, and then both count whole.
  const days = +later.to > now ? dayNumber(now) - dayNumber(later.from) + 1 : undefined;
  // Gives both periods the same number of days. The cap at the end matters for unequal months: on
  // day 31 of a month, an earlier one of 30 days must not run into its successor.
  const upTo = ({ from, to }: Period) => ({ from, to: days ? new Date(Math.min(+startOfDay(from, days), +to)) : to });
  const query = queryOf(question, frame);
  const [present, past] = [later, earlier].map((period) => sumOf(entriesOf(query, upTo(period))));
  // With nothing in the earlier time a percentage would divide by zero, and with nothing in the
  // later one there is no change worth telling. The next road may still answer.
  if (!past || !present) return;
  const change = present - past;
  // The amount is told without a sign, as "more" or "less" carries the direction.
  const [sum, before, by] = [present, past, Math.abs(change)].map((rials) => money.ofRials(rials));
  // Measured against the earlier time: 60 now and 50 then is 20% more. An unchanged income is told
  // as 0% more.
  const percent = formatPercent((Math.abs(change) / past) * 100, language);
  const same = days ? t(' تا همین روز', ' up to the same day', ' حتى اليوم نفسه') : '';
  const more = change >= 0 ? t('بیشتر', 'more', 'أكثر') : t('کمتر', 'less', 'أقل');
  return {
    text: t(
      `${nameOf(question, frame)} ${later.name} ${by} (${percent}) ${more} است: ${sum}، و ${earlier.name}${same} ${before}.`,
      `${nameOf(question, frame)} is ${by} (${percent}) ${more}: ${later.name} ${sum}, ${earlier.name}${same} ${before}.`,
      `${nameOf(question, frame)} ${more} بـ${by} (${percent}): ${later.name} ${sum}، و${earlier.name}${same} ${before}.`,
    ),
    links: [linkTo(query, later)],
  };
}

/** "نرگس ماهی چقدر درمیاره", "سود پاسارگاد ماهی چقده" */
export function monthlyOf(question: Question, frame: Frame): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  const isAsked = reading.heard.some(({ marks }) => marks.includes('aMonth') || marks.includes('mean'));
  // Somebody's income with no time said, as in "درآمد نرگس", is taken for a question after the
  // usual month. Asking whether it came is not; that goes on to earnedIn.
  const isOpen = frame.of === 'all' && reading.times.length === 0 && !asksIfCame(question);
  if (reading.times.length > 0 || !(isAsked || isOpen)) return;
  const query = queryOf(question, frame);
  const present = yearMonthOf(now);
  // Ends where the running month begins, since a month half gone would pull the mean down. In the
  // eighth month of the year it covers the second to the seventh.
  const stretch = { from: jalaliMonthStart(addMonths(present, -monthsOfMean)), to: jalaliMonthStart(present) };
  const entries = entriesOf(query, stretch);
  // Taken from all time and not from the six months. It relies on entriesOf giving the newest
  // first.
  const [last] = entriesOf(query, ever(basis));
  // No income in the six months means no mean; the question then falls to earnedIn, which can
  // still tell of an older entry.
  if (!last || entries.length === 0) return;
  // Divided by six even if some months brought nothing: three payments of 60 make 30 a month, not
  // 60.
  const mean = money.ofRials(Math.round(sumOf(entries) / monthsOfMean));
  const [sum, day] = [money.ofRials(last.rials), formatJalaliDateShort(last.transaction.tarikh!, now, language)];
  const head = t(
    `${nameOf(question, frame)} به‌طور میانگین ماهی ${mean} است (${monthsOfMean} ماه کامل اخیر).`,
    `${nameOf(question, frame)} is ${mean} a month on average (the last ${monthsOfMean} whole months).`,
    `${nameOf(question, frame)} ${mean} شهريًا في المتوسط (آخر ${monthsOfMean} أشهر كاملة).`,
  );
  const latest = t(
    `آخرین بار ${sum} بود، ${day}.`,
    `The last time it was ${sum}, on ${day}.`,
    `آخر مرة كان ${sum} في ${day}.`,
  );
  return {
    text: frame.of === 'interest' ? `${head} ${latest}` : head,
    links: [linkTo(query, { ...stretch, kind: 'span', name: '' }, entries)],
  };
}

/** "نرگس از ترجمه چقدر درآورده": all of it, and not the last time. */
const inAll = /(?<!\p{L})در[اآ]ورد|(?:درآمد|درامد) داشت|کسب کرد/u;

/** "درآمد نرگس تو آذر چقدر شد", "سودش رو این ماه ریختن؟" */
export function earnedIn(question: Question, frame: Frame): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  // A comparison that the earlier roads could not make ends here without an answer, rather than
  // with the sum of one side.
  if (isCompared(question) || reading.times.length > 1) return;
  const query = queryOf(question, frame);
  const isLast = reading.heard.some(({ marks }) => marks.includes('last'));
  // The time that was said comes first. Without one, a wording such as "درآورده" means the whole
  // of this year, unless "last" was heard too. Otherwise it stays undefined, which stands for the
  // latest entry alone.
  const period = reading.times[0]?.period ?? (inAll.test(reading.text) && !isLast ? thisYear(question) : undefined);
  // A period that has not begun cannot have brought anything, so it is not answered with "nothing
  // yet".
  if (period && +period.from > now) return;
  const all = entriesOf(query, ever(basis));
  const [last] = all;
  const dayOf = ({ transaction }: Entry) => formatJalaliDateShort(transaction.tarikh!, now, language);
  // Where no such income was ever recorded there is no last time to tell of, and the sentences
  // below need one.
  if (!last) return;
  // Without a period this holds exactly one entry, as the latest is known to exist. So the list
  // can be empty only when a period is set, which the branch below counts on.
  const entries = period ? entriesOf(query, period) : all.slice(0, 1);
  const name = nameOf(question, frame);
  const links = [linkTo(query, period ?? ever(basis), entries)];
  const isWhether = asksIfCame(question);
  if (entries.length === 0) {
    const [sum, day] = [money.ofRials(last.rials), dayOf(last)];
    // "No" and "yes" open the answer only where it was asked whether the money came; to "how much"
    // they would be out of place.
    const no = isWhether ? t('نه، ', 'No. ', 'لا، ') : '';
    return {
      text: t(
        `${no}${period!.name} ${nothingOf(question, frame)}؛ آخرین بار ${day} بود: ${sum}.`,
        `${no}${period!.name}: ${nothingOf(question, frame)}. The last time was ${day}: ${sum}.`,
        `${no}${period!.name}: ${nothingOf(question, frame)}؛ آخر مرة كانت في ${day}: ${sum}.`,
      ),
      links,
    };
  }
  const sum = money.ofRials(sumOf(entries));
  const [only, ...more] = entries;
  // "عیدی و پاداش امیر" came as one.
  const isOne = more.length === 0 && (period?.kind !== 'year' || frame.sources.length > 1);
  // A single payment from a source goes by its own description. Where that is empty the general
  // sentence further down is used.
  const title = frame.of === 'source' && isOne ? only!.transaction.description : '';
  const yes = isWhether ? t('بله، ', 'Yes. ', 'نعم، ') : '';
  const when = period?.name ?? t('آخرین بار', 'the last time', 'آخر مرة');
  // The day is told for a single entry alone; a sum of several has no one day.
  const day = entries.length === 1 ? ` (${dayOf(entries[0]!)})` : '';
  if (title)
    return {
      text: t(
        `${yes}«${title}» ${sum} بود، ${dayOf(only!)}.`,
        `${yes}“${title}” was ${sum}, on ${dayOf(only!)}.`,
        `${yes}«${title}» كان ${sum}، في ${dayOf(only!)}.`,
      ),
      links,
    };
  const head = t(
    `${yes}${name} ${when} ${sum} بود${day}.`,
    `${yes}${name}: ${when.toLowerCase()} ${sum}${day}.`,
    `${yes}${name}: ${when} ${sum}${day}.`,
  );
  const parts = partsOf(question, entries, frame.of === 'source');
  return { text: [head, parts].filter(Boolean).join('\n\n'), links };
}
