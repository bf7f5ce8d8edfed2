// "شارژ ساختمون از پارسال چقدر رفته بالا", "اجاره از کی گرون شد": what one thing costs now, and what it cost before. Only what is paid
// again and again at the same price has one, and what is paid so seldom that each payment is a price by itself.
import { dayNumber } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { recordedName } from '#core/model/given-names.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { verbOf } from '../../words/verbs.ts';
import { isOfThen } from './against.ts';
import { linkTo, titleOf } from './naming.ts';
import type { Picked } from './pick.ts';
import { type Entry, entriesOf, ever, type Query } from './query.ts';

const [year, seldom, monthly, mostNamed] = [365, 55, 20, 2];
/** They follow what was used, and not a price. */
const bills = /^قبض/;

const dayOf = ({ transaction }: Entry) => dayNumber(transaction.tarikh!);

/** Paid once a month, and the last two times as much. */
const isFixed = ([last, before, ...more]: readonly Entry[]): boolean =>
  more.length > 0 && last!.rials === before!.rials && dayOf(last!) - dayOf(before!) > monthly;

function isSeldom(entries: readonly Entry[]): boolean {
  const [last, first] = [entries[0]!, entries.at(-1)!];
  const isBill = bills.test(last.transaction.description ?? '');
  return entries.length > 1 && !isBill && (dayOf(last) - dayOf(first)) / (entries.length - 1) >= seldom;
}

/** "اینترنت" holds the line at home, which has a price, and packages that have none. "خانه" is more than its rent. */
export function pricedIn(query: Query, { id, ids, kind }: Picked): readonly (readonly Entry[])[] {
  const { basis } = query;
  const name = recordedName('transaction-category', basis.categories.get(id ?? '')?.name ?? '').split(' ')[0]!;
  if (kind === 'category' && (!name || (ids?.length ?? 0) > 1)) return [];
  const all = entriesOf(query, ever(basis)).filter(({ isOutside }) => !isOutside);
  const titles = [...Map.groupBy(all, ({ transaction }) => transaction.description ?? '')];
  const fixed = titles.flatMap(([title, found]) => (title.startsWith(name) && isFixed(found) ? [found] : []));
  return fixed.length > 0 ? fixed : titles.length === 1 && isSeldom(all) ? [all] : [];
}

/** On which day the price was as it is compared: a year ago for "پارسال", the end of any other time that is over. */
function dayCompared(period: Period, now: number): number {
  const [from, to, today] = [dayNumber(period.from), dayNumber(period.to), dayNumber(now)];
  const isYears = to - from >= year - 1 && from <= today - year;
  if (!isYears) return to <= today ? to - 1 : from - 1;
  const back = Math.ceil((today - from - year + 1) / year);
  return today - back * year;
}

/** @param then a time that was named, with which the price of today is compared */
function changeOf({ basis }: Query, entries: readonly Entry[], then: Period | undefined) {
  const [last] = entries;
  const isOther = ({ rials }: Entry) => rials !== last!.rials;
  const at = entries.findIndex(isOther);
  const before = entries[at];
  // "این ترم" is held against the one before it.
  const isTerm =
    then && +then.to > basis.now && dayNumber(then.to) - dayNumber(then.from) < year - 1 && !isFixed(entries);
  const day = then && !isTerm ? Math.min(dayCompared(then, basis.now), dayOf(last!) - 1) : undefined;
  const old = day === undefined ? before : (entries.find((one) => dayOf(one) <= day) ?? entries.at(-1)!);
  const since = entries[at < 0 ? entries.length - 1 : at - 1]!;
  return { last: last!, old, since, isNext: old?.rials === before?.rials };
}

const asksHowMuch = /چقد|چند|چه (?:مقدار|میزان|مبلغ|تغییر|تفاوت|فرق)|how much|(?:^|\s)كم\s|شكد|شقد|قديش|أديش/iu;
const asksPercent = /درصد|percent|بالمئة|بالمية|نسبة/iu;
const asksForMore = /گر[وا]ن|بیشتر|زیاد|more|dearer|أغلى|أكثر/iu;
/** "بالا رفته یا پایین آمده؟" */
const asksWhichWay = /\s(?:یا|or|أم|أو)\s/iu;
const asksForLess = /ارز[وا]ن|کمتر|پایین|cheaper|less|أرخص|أقل/iu;

function sentenceOf(question: Question, query: Query, entries: readonly Entry[], then: Period | undefined): string {
  const { t, money, now, language } = query.basis;
  const { reading } = question;
  const { text, heard } = reading;
  const isWhen = heard.some(({ marks }) => marks.includes('when'));
  const { last, old, since, isNext } = changeOf(query, entries, then);
  const name = titleOf(query.basis, last);
  const dateOf = ({ transaction }: Entry) => formatJalaliDateShort(transaction.tarikh!, now, language);
  const [sum, day] = [money.ofRials(last.rials), dateOf(since)];
  const isOpen = asksHowMuch.test(text) || asksPercent.test(text) || isWhen || asksWhichWay.test(text);
  const no = isOpen ? '' : t('نه، ', 'No, ', 'لا، ');
  if (!old || old.rials === last.rials)
    return t(
      `${no}«${name}» از ${day} همان ${sum} است.`,
      `${no}“${name}” has been ${sum} since ${day}.`,
      `${no}«${name}» ما زال ${sum} منذ ${day}.`,
    );
  const isMore = last.rials > old.rials;
  const yes = isOpen
    ? ''
    : (isMore !== isOfThen(question)) === (asksForLess.test(text) && !asksForMore.test(text))
      ? no
      : reading.words.some(({ word }) => verbOf(word)?.isNot)
        ? t('چرا، ', 'Yes, ', 'بلى، ')
        : t('بله، ', 'Yes, ', 'نعم، ');
  const change = Math.abs(last.rials - old.rials);
  const [by, percent] = [money.ofRials(change), formatPercent((change / old.rials) * 100, language)];
  const [first, second] = asksPercent.test(text) ? [percent, by] : [by, percent];
  const was = money.ofRials(old.rials);
  const later = isOfThen(question) ? t(' از آن وقت', ' since then', ' منذ ذلك') : '';
  if (isWhen && isNext && isFixed(entries))
    return t(
      `از ${day} «${name}» ${sum} است؛ پیش از آن ${was} بود.`,
      `Since ${day} “${name}” has been ${sum}; before that it was ${was}.`,
      `منذ ${day} «${name}» ${sum}؛ وكان قبلها ${was}.`,
    );
  // A price that held for months began on a day; the one before that may be longer ago.
  const [from, until] = [
    isNext && isFixed(entries) ? was : `${was} (${dateOf(old)})`,
    isFixed(entries) ? t(`، از ${day}`, ` since ${day}`, ` منذ ${day}`) : ` (${dateOf(last)})`,
  ];
  return isMore
    ? t(
        `${yes}«${name}»${later} ${first} بیشتر شده (${second}): از ${from} به ${sum}${until}.`,
        `${yes}“${name}” went up by ${first}${later} (${second}): from ${from} to ${sum}${until}.`,
        `${yes}«${name}»${later} زاد ${first} (${second}): من ${from} إلى ${sum}${until}.`,
      )
    : t(
        `${yes}«${name}»${later} ${first} کمتر شده (${second}): از ${from} به ${sum}${until}.`,
        `${yes}“${name}” went down by ${first}${later} (${second}): from ${from} to ${sum}${until}.`,
        `${yes}«${name}»${later} نقص ${first} (${second}): من ${from} إلى ${sum}${until}.`,
      );
}

const howOften = /(?:چن|چند|چه تعداد)\s?(?:بار|دفعه|دفه|مرتبه|نوبت)|how (?:often|many times)|كم مر[ةه]/iu;

/** "شارژ از اول سال چند بار رفته بالا؟": each time with what it was before. */
function risesOf({ basis }: Query, entries: readonly Entry[], then: Period | undefined): string {
  const { t, money, now, language } = basis;
  const rises = entries
    .flatMap((entry, at) => {
      const before = entries[at + 1];
      const isSince = !then || +new Date(entry.transaction.tarikh!) >= +then.from;
      return before && isSince && entry.rials > before.rials ? [{ entry, before }] : [];
    })
    .toReversed();
  const [name, sum] = [titleOf(basis, entries[0]!), money.ofRials(entries[0]!.rials)];
  const since = then ? t(`${then.name} `, `${then.name}: `, `${then.name}: `) : '';
  if (rises.length === 0)
    return t(
      `${since}«${name}» بالا نرفته است: همان ${sum}.`,
      `${since}“${name}” did not go up: still ${sum}.`,
      `${since}«${name}» لم يرتفع: ما زال ${sum}.`,
    );
  const steps = rises.map(({ entry, before }) => {
    const day = formatJalaliDateShort(entry.transaction.tarikh!, now, language);
    const [was, is] = [before, entry].map(({ rials }) => money.ofRials(rials));
    return t(`${day} از ${was} به ${is}`, `from ${was} to ${is} on ${day}`, `${day} من ${was} إلى ${is}`);
  });
  const all = rises.length === 1 ? ` ${steps[0]}.` : `\n\n${listed(steps)}`;
  return t(
    `${since}«${name}» ${rises.length} بار بالا رفته است:${all}`,
    `${since}“${name}” went up ${rises.length === 1 ? 'once' : `${rises.length} times`}:${all}`,
    `${since}«${name}» ارتفع ${rises.length} مرات:${all}`,
  );
}

/** Undefined where amounts change with every purchase: there sums are compared. */
export function priceChange(question: Question, query: Query): Answer | undefined {
  const { basis } = query;
  const { times, heard } = question.reading;
  const [pick, ...others] = query.picks;
  if (!pick || others.length > 0 || pick.kind === 'account' || heard.some(({ marks }) => marks.includes('total')))
    return;
  // "پارسال … امسال": today is compared anyway.
  const past = times.filter(({ period }) => +period.to <= basis.now);
  const [time, ...more] = past.length > 0 ? past : times;
  if (more.length > 0 || (time && +time.period.from === 0)) return;
  const priced = pricedIn(query, pick);
  if (priced.length === 0 || priced.length > mostNamed) return;
  for (const one of times) question.take(one);
  question.has(
    'sum',
    'does',
    'list',
    'when',
    'previous',
    'paid',
    'gave',
    'share',
    'spending',
    'last',
    'price',
    'came',
    'not',
  );
  const isCounted = howOften.test(question.reading.text) && question.has('count');
  return {
    text: isCounted
      ? priced.map((entries) => risesOf(query, entries, time?.period)).join('\n\n')
      : listed(priced.map((entries) => sentenceOf(question, query, entries, time?.period))),
    links: [linkTo(query, ever(basis), priced.flat())],
  };
}
