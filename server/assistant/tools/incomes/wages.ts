// Wages, which come once a month and are the same for long: whether they came, were complete, grew, and what they are.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { thisMonth } from '../../words/times.ts';
import { latest } from '../movements/lists.ts';
import { linkTo } from '../movements/naming.ts';
import { asksWhether, whetherPaid } from '../movements/payment.ts';
import { ofTitles } from '../movements/pick.ts';
import { priceChange } from '../movements/prices.ts';
import { type Entry, entriesOf, ever, type Query, sumOf } from '../movements/query.ts';
import type { Frame } from './frame.ts';

/** "کی میاد؟" asks for a day, and not whether it came. */
const asksDay = /(?<!\p{L})کی\s(?:\S+\s)?می/u;
/** "ریختن یا هنوز نریختن" */
export const asksIfCame = (question: Question): boolean =>
  (asksWhether(question) && !asksDay.test(question.text)) || /یا\s(?:نه|هنوز|خیر)/u.test(question.text);

/**
 * In days. A wage whose newest entry is older than this is dropped, while one that stopped within
 * the last year can still be asked about.
 */
const lately = 400;
const asksWhole = /(?:^|\s)(?:کامل|کم|کسر|ناقص|درست|کمتر|همون|full|short|complete|كاملا|ناقص)(?=\s|[؟?،.]|$)/u;
/**
 * Not inside a longer word, and not after "تا ": "تا الان" is "until now" and does not ask for the
 * present wage.
 */
const now = /(?<!(?:\p{L}|تا ))(?:الان|حالا|اکنون|الآن|هسه|now)(?!\p{L})/u;
const compares = ['compare', 'more', 'less'] as const;

/** A payslip is recorded with its month: "اسفند ۱۴۰۵ — کارگاه". */
const ofMonth = /^\S+ \p{Nd}{4} — /u;

/**
 * One income that comes again and again, known by its title without the month. There is at least
 * one entry, which is why the code below reads the first without a check.
 */
interface Wage {
  readonly title: string;
  /** The newest first. */
  readonly entries: readonly Entry[];
  /**
   * Picks the descriptions as they were recorded, so the same wage can be looked up in another
   * period.
   */
  readonly query: Query;
}

/**
 * Reads all income of the sources, keeps that of the earners asked about, and groups it into wages
 * by title.
 */
function wagesOf({ basis }: Question, { earners, sources }: Frame): readonly Wage[] {
  const query: Query = {
    basis,
    flow: 'daramad',
    picks: sources,
    without: [],
    least: 0,
    most: Number.POSITIVE_INFINITY,
  };
  // No earners means the whole household, so nothing is left out. Otherwise the account the money
  // went to must belong to one of them.
  const isTheirs = ({ transaction }: Entry) =>
    earners.length === 0 || earners.some(({ accounts }) => accounts.has(transaction.hesabBankiId ?? ''));
  const since = +startOfDay(basis.now, -lately);
  const titleOf = ({ transaction }: Entry) => transaction.description ?? '';
  // "اسفند ۱۴۰۵ — کارگاه" and "فروردین ۱۴۰۶ — کارگاه" both become "کارگاه" and fall into one
  // group. Grouping keeps the order of the entries, so each group is newest first as long as
  // entriesOf gives them so.
  return [...Map.groupBy(entriesOf(query, ever(basis)).filter(isTheirs), (one) => titleOf(one).replace(ofMonth, ''))]
    .filter(([title, [last]]) => title && +new Date(last!.transaction.tarikh!) > since)
    .map(([title, entries]) => {
      // The full descriptions, each once: the shortened title alone is not what the payslips of
      // single months bear.
      const titles = [...new Set(entries.map(titleOf))];
      return { title, entries, query: { ...query, picks: [ofTitles(title, titles)] } };
    });
}

/** "حقوقم این ماه کامل ریختن؟ فک کنم کم بود" */
function whole({ basis }: Question, { title, entries: [last, before] }: Wage, isOfNow: boolean): string {
  const { t, money, now, language } = basis;
  const [sum, day] = [money.ofRials(last!.rials), formatJalaliDateShort(last!.transaction.tarikh!, now, language)];
  // Positive when the last wage was smaller: 27,000,000 and then 26,000,000 gives 1,000,000 less.
  // Without an earlier entry it is 0.
  const less = before ? before.rials - last!.rials : 0;
  const by = money.ofRials(Math.abs(less));
  // When the running time was asked about and the newest wage is from before this month, the
  // comparison is about an older wage, and the answer has to say that this month's is still to
  // come.
  const isOpen = isOfNow && +new Date(last!.transaction.tarikh!) < +thisMonth(now, language).from;
  const held =
    less === 0
      ? t('به اندازه‌ی همیشه', 'as much as always', 'كالمعتاد')
      : less > 0
        ? t(`${by} کمتر از بار پیش`, `${by} less than the time before`, `بنقصان ${by} عن المرة السابقة`)
        : t(`${by} بیشتر از بار پیش`, `${by} more than the time before`, `بزيادة ${by} عن المرة السابقة`);
  const text = t(
    `آخرین «${title}» ${sum} بود، ${held} (${day}).`,
    `The last “${title}” was ${sum}, ${held} (${day}).`,
    `آخر «${title}» كان ${sum}، ${held} (${day}).`,
  );
  return isOpen
    ? `${text} ${t('برای این ماه هنوز نیامده است.', 'For this month it has not come yet.', 'لم يصل لهذا الشهر بعد.')}`
    : text;
}

/** "پارسال حقوق امیر چند بود": what it was each month, and in all. */
function during(question: Question, { title, query }: Wage, period: Period): string {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const entries = entriesOf(query, period);
  const [last] = entries;
  if (!last) {
    // The list is newest first, so the first entry before the period is the nearest one. Entries
    // after the period are passed over.
    const before = entriesOf(query, ever(basis)).find(
      ({ transaction }) => +new Date(transaction.tarikh!) < +period.from,
    );
    const none = t(
      `«${title}» ${period.name} ثبت نشده است.`,
      `${period.name}: no “${title}” is recorded.`,
      `${period.name}: «${title}» غير مسجّل.`,
    );
    // With nothing earlier to point to, only the absence is told.
    if (!before) return none;
    const [sum, day] = [money.ofRials(before.rials), formatJalaliDateShort(before.transaction.tarikh!, now, language)];
    return t(
      `«${title}» ${period.name} هنوز نیامده است؛ آخرین بار ${day} بود: ${sum}.`,
      `${period.name}: “${title}” has not come. The last one was on ${day}: ${sum}.`,
      `${period.name}: «${title}» لم يصل؛ آخر مرة كانت في ${day}: ${sum}.`,
    );
  }
  const [sum, all] = [money.ofRials(last.rials), money.ofRials(sumOf(entries))];
  const yes = asksIfCame(question) ? t('بله، ', 'Yes. ', 'نعم، ') : '';
  if (entries.length === 1) {
    const day = formatJalaliDateShort(last.transaction.tarikh!, now, language);
    return t(
      `${yes}«${title}» ${period.name} ${sum} بود (${day}).`,
      `${yes}${period.name}: “${title}” was ${sum} (${day}).`,
      `${yes}${period.name}: «${title}» كان ${sum} (${day}).`,
    );
  }
  // Oldest first, each amount once: 27, 27 and 30 read "27, then 30". The set compares the
  // formatted sums, so two that look the same are told once, and at most three are named.
  const steps = [...new Set(entries.toReversed().map(({ rials }) => money.ofRials(rials)))];
  const each = steps.slice(0, 3).join(t(' و بعد ', ', then ', '، ثم '));
  return t(
    `«${title}» ${period.name} ماهی ${each} بود، روی هم ${all}.`,
    `${period.name}: “${title}” was ${each} a month, ${all} in all.`,
    `${period.name}: «${title}» كان ${each} شهريًا، ومجموعه ${all}.`,
  );
}

/**
 * Takes the newest entry as what the wage is now; older amounts play no part.
 */
function present({ basis: { t, money, now, language } }: Question, { title, entries: [last] }: Wage): string {
  const [sum, day] = [money.ofRials(last!.rials), formatJalaliDateShort(last!.transaction.tarikh!, now, language)];
  return t(
    `«${title}» ماهی ${sum} است؛ آخرین بار ${day} آمد.`,
    `“${title}” is ${sum} a month; it last came on ${day}.`,
    `«${title}» ${sum} شهريًا؛ آخر مرة وصل في ${day}.`,
  );
}

/** "حقوق من بیشتره یا امیر" */
function larger({ basis }: Question, wages: readonly Wage[]): string {
  const { t, money } = basis;
  // Needs two wages, which the caller checks. They are ranked by their newest entries, so the
  // difference taken next is never negative.
  const [first, second] = wages.toSorted((a, b) => b.entries[0]!.rials - a.entries[0]!.rials);
  const [one, other] = [first!.entries[0]!.rials, second!.entries[0]!.rials];
  const [most, least, more] = [one, other, one - other].map((rials) => money.ofRials(rials));
  return t(
    `«${first!.title}» ${more} بیشتر است: ${most}، و «${second!.title}» ${least}.`,
    `“${first!.title}” is ${more} more: ${most}, and “${second!.title}” ${least}.`,
    `«${first!.title}» أكثر من «${second!.title}» بـ${more}: ${most} مقابل ${least}.`,
  );
}

/**
 * Goes through the kinds of question from the narrow to the general, and the first that fits
 * answers. The order matters: a comparison or "is it complete" may also name a time, and would
 * otherwise end as a plain sum for that time. Undefined means that no answer is given here.
 */
export function aboutWages(question: Question, frame: Frame): Answer | undefined {
  const { basis, reading } = question;
  const { times, heard, text } = reading;
  const wages = wagesOf(question, frame);
  const isSaid = (...marks: readonly string[]) => heard.some((one) => one.marks.some((mark) => marks.includes(mark)));
  // Two times in one question cannot be told by one period, so they are left alone.
  if (wages.length === 0 || times.length > 1) return;
  const [time] = times;
  // The start belongs to the period and the end does not.
  const isRunning = time !== undefined && +time.period.from <= basis.now && +time.period.to > basis.now;
  // One link for all wages: it opens the query of the first, with up to 12 of the newest entries
  // of each.
  const links = [
    linkTo(
      wages[0]!.query,
      ever(basis),
      wages.flatMap(({ entries }) => entries.slice(0, 12)),
    ),
  ];
  // Tells every wage by the same sentence and lists the results, so one wage and several take the
  // same path.
  const of = (tell: (wage: Wage) => string): Answer => ({ text: listed(wages.map(tell)), links });
  const isCompared = isSaid(...compares);
  // "حقوق دوتاشون چقدر با هم فرق داره"
  const isOfTwo = frame.earners.length === 2 || /دو ?تا|هر ?دو|با هم|همدیگ/u.test(text);
  if (wages.length === 2 && isOfTwo && isCompared && !time) return { text: larger(question, wages), links };
  // A period that lies wholly ahead is turned away, since no wage of it can be judged yet. Whether
  // the time is running is passed on, for only then can this month's wage be reported as still to
  // come.
  if (asksWhole.test(text) && !isSaid('sum', 'compare') && (!time || isRunning || +time.period.to <= basis.now))
    return of((wage) => whole(question, wage, isRunning));
  // "از کی شد ۴۶ تومن؟"
  if (isCompared || reading.amounts.length > 0) {
    // A wage without a change to tell drops out here, so a shorter list means that one is missing.
    // Then nothing is answered, rather than a part that looks like the whole.
    const changes = wages.flatMap(({ query }) => priceChange(question, query) ?? []);
    return changes.length === wages.length ? { text: listed(changes.map((one) => one.text)), links } : undefined;
  }
  const asked = { question, basis, on: '', isSpent: false };
  // Only for no time or the running month. A month that is over goes on to during, which puts its
  // own "yes" before a single payment.
  if (asksIfCame(question) && (!time || (isRunning && time.period.kind === 'month'))) {
    // The search is over all time even if the month was named, and the title is added so that
    // answers about several wages can be told apart.
    const told = wages.map((one) =>
      whetherPaid({ ...asked, ...one, period: ever(basis), on: ` برای «${one.title}»` }, true),
    );
    return { text: listed(told.flatMap((one) => one?.text ?? [])), links };
  }
  // "حقوقمون ۲۹ام میاد"
  if (time && isSaid('arrives') && !isSaid('sum')) return;
  if (time) {
    // "حقوق امیر پارسال چقد بود الان چقده"
    const isNowToo = +time.period.to <= basis.now && now.test(text);
    const told = of((wage) =>
      [during(question, wage, time.period), isNowToo && present(question, wage)].filter(Boolean).join(' '),
    );
    // Heads the list only if there are several wages and something came; for one wage it would
    // repeat its own sentence.
    const all = wages.reduce((sum, { query }) => sum + sumOf(entriesOf(query, time.period)), 0);
    const rials = basis.money.ofRials(all);
    const total = basis.t(`روی هم ${rials}:`, `${rials} in all:`, `المجموع ${rials}:`);
    return wages.length > 1 && all > 0 ? { ...told, text: `${total}\n\n${told.text}` } : told;
  }
  // "When" is answered by the latest entry, unless a sum was asked for as well.
  if (isSaid('when', 'since', 'last') && !isSaid('sum'))
    return of((wage) => latest({ ...asked, ...wage, period: ever(basis) }).text);
  if (!isSaid('sum', 'aMonth', 'total', 'income')) return;
  // Adds the newest entry of each wage: 26,000,000 and 30,000,000 make 56,000,000 a month,
  // whatever was paid before.
  const sum = basis.money.ofRials(wages.reduce((all, { entries }) => all + entries[0]!.rials, 0));
  const head = basis.t(`روی هم ماهی ${sum}:`, `${sum} a month in all:`, `المجموع ${sum} شهريًا:`);
  if (wages.length === 1) return of((wage) => present(question, wage));
  const each = of(({ title, entries }) => `${title}: ${basis.money.ofRials(entries[0]!.rials)}`);
  return { ...each, text: `${head}\n\n${each.text}` };
}
