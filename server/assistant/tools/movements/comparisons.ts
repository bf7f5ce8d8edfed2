// Two stretches of time or two things, one beside the other.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, formatJalaliDateShort, yearMonthOf } from '#core/model/jalali.ts';
import type { Stretch } from '../../books/recorded.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { isAhead, stretchOf, thisMonth } from '../../words/times.ts';
import { isAgainst, isOfThen, isThan, yearLater } from './against.ts';
import { beside, type Side } from './beside.ts';
import { lastJourney } from './journeys.ts';
import { lineOf } from './lists.ts';
import { linkTo, thingOf, titleOf } from './naming.ts';
import { lastOfEach } from './payment.ts';
import type { Picked } from './pick.ts';
import { type Entry, entriesOf, ever, latestOf, type Query, sumOf } from './query.ts';
import { spenders } from './spenders.ts';
import { inWholeMonths, isMonthAYearAgo, lastMonths, periodBefore, presentOf, thenOf, yearsOf } from './stretches.ts';
import { billsBeside, billsOf } from './two-bills.ts';
import { whereItGoes } from './where-it-goes.ts';

interface Held {
  readonly stretches: readonly [Stretch, Stretch];
  readonly isCut: boolean;
}

/** A running month is held against as much of the other one. */
function heldTogether({ basis: { now } }: Query, one: Period, other: Period): Held {
  const isRunning = (period: Period) => +period.from <= now && +period.to > now && period.kind !== 'day';
  const cut = isRunning(one) ? one : isRunning(other) ? other : undefined;
  const days = cut ? dayNumber(now) - dayNumber(cut.from) + 1 : 0;
  const upTo = ({ from, to }: Period) => {
    const end = cut ? startOfDay(from, days) : to;
    return { from, to: +end < +to ? end : to };
  };
  return { stretches: [upTo(one), upTo(other)], isCut: cut !== undefined };
}

function sideBySide(
  query: Query,
  one: Period,
  other: Period,
): { readonly sides: readonly [Side, Side]; readonly isCut: boolean } {
  const { stretches, isCut } = heldTogether(query, one, other);
  const sideOf = ({ name }: Period, stretch: Stretch): Side => ({ name, rials: sumOf(entriesOf(query, stretch)) });
  return { sides: [sideOf(one, stretches[0]), sideOf(other, stretches[1])], isCut };
}

const mostGrown = 4;
/** "چرا این ماه انقدر کم آوردیم": what was paid then, too, is no reason, and the rent least of all. */
function grownIn(query: Query, period: Period, then?: Period): string | undefined {
  const { basis } = query;
  const { t, money } = basis;
  const past = then ?? periodBefore(period, basis);
  if (!past) return;
  const [after, before] = heldTogether(query, period, past).stretches.map((stretch) =>
    Map.groupBy(entriesOf(query, stretch), (entry) => titleOf(basis, entry)),
  );
  const sums = [...after!].map(([name, own]) => ({ name, is: sumOf(own), was: sumOf(before!.get(name) ?? []) }));
  const was = [...before!.values()].reduce((sum, own) => sum + sumOf(own), 0);
  const grown = sums.filter((one) => one.is > one.was).sort((a, b) => b.is - b.was - (a.is - a.was));
  // "چرا انقدر پول اسنپ دادیم": that it was for "اسنپ" is known.
  if (query.picks.length === 1 && sums.length === 1) return;
  if (grown.length === 0 || sums.reduce((sum, { is }) => sum + is, 0) <= was) return;
  const lines = grown.slice(0, mostGrown).map((one) => {
    const [is, then] = [one.is, one.was].map((rials) => money.ofRials(rials));
    return one.was === 0
      ? `${one.name}: ${is}`
      : t(
          `${one.name}: ${is}، به‌جای ${then}`,
          `${one.name}: ${is} instead of ${then}`,
          `${one.name}: ${is} بدل ${then}`,
        );
  });
  const isEarlier = then !== undefined && +then.from > +period.from;
  const head = isEarlier
    ? t(
        `در ${period.name} بیشتر از همه این‌ها اضافه شده بود:`,
        `Above all, ${period.name} had these on top:`,
        `أكثر ما زاد في ${period.name}:`,
      )
    : t('بیشتر از همه این‌ها اضافه شده:', 'Above all, these were added:', 'أكثر ما زاد:');
  return [head, listed(lines)].join('\n\n');
}

const mostReasons = 3;
/** Why it was so much: beside the time before, and the largest payments. */
export function explained(question: Question, query: Query, on: string): Answer | undefined {
  const gone = whereItGoes(question, query);
  if (gone) return gone;
  const answer = compared(question, query, on, true);
  const { basis } = query;
  const period = question.period ?? thisMonth(basis.now, basis.language);
  const entries = entriesOf(query, period);
  const largest = entries.toSorted((a, b) => b.rials - a.rials).slice(0, mostReasons);
  if (!answer || largest.length === 0) return answer;
  // "این ماه بیشتر از ماه پیش خرج کردیم؟" and then "علتش چه بوده؟"
  const [later = period, earlier] = question.periods.toSorted((a, b) => +b.from - +a.from);
  // "آذر بیشتر خرج کردیم یا آبان" and then "چرا": what the dearer one had on top, whichever came first.
  const grown =
    question.periods.length < 3
      ? (grownIn(query, later, earlier) ?? (earlier && grownIn(query, earlier, later)))
      : undefined;
  if (grown) return { ...answer, text: [answer.text, grown].join('\n\n') };
  const isMost = sumOf(largest) * 2 > sumOf(entries);
  const head = isMost
    ? basis.t('بیشترش این‌ها بود:', 'Most of it was:', 'معظمه كان:')
    : basis.t('بزرگ‌ترین خرج‌ها این‌ها بود:', 'The largest payments were:', 'أكبر المصاريف كانت:');
  return { ...answer, text: [answer.text, head, listed(largest.map((entry) => lineOf(basis, entry)))].join('\n\n') };
}

const [aYear, mostMonths] = [330, 11];
const dearer = /^(?:گرون|گران|ارزون|ارزان)/;

const [fewest, quarter, year] = [3, 90, 365];
/** Nothing to hold against it yet: what it cost then. */
function notSince(query: Query, then: Period, on: string): Answer | undefined {
  const { t, money } = query.basis;
  const entries = entriesOf(query, then);
  if (entries.length === 0) return;
  const mean = money.ofRials(Math.round(sumOf(entries) / entries.length));
  return {
    text: t(
      `پس از ${then.name} هنوز خرجی${on} ثبت نشده است. ${then.name} هر بار ${mean} بود (${entries.length} بار).`,
      `Nothing${on} is recorded since ${then.name} yet. Then it was ${mean} each time (${entries.length} times).`,
      `لم يُسجَّل إنفاق${on} بعد ${then.name}. كان حينها ${mean} كل مرة (${entries.length} مرات).`,
    ),
    links: [linkTo(query, then, entries)],
  };
}

/**
 * What is bought every other day costs each time another sum: there one payment tells nothing.
 * @param then with which time its price is compared; a year ago where none was named
 */
function eachNowAndThen(question: Question, query: Query, on: string, then?: Period): Answer | undefined {
  const { basis } = query;
  const { t, now } = basis;
  const today = startOfDay(now, 1);
  // "نسبت به پاییز", a few days after its end: what was bought then is not held against itself.
  const isRecent = then !== undefined && +then.to <= now && +then.to > +startOfDay(now, -quarter);
  if (isRecent && entriesOf(query, { from: then.to, to: today }).length === 0) return notSince(query, then, on);
  // "دکتر گرون شده؟": twice in three months tells no price.
  const isSeldom =
    !then &&
    query.picks[0]?.kind === 'category' &&
    !billsOf(query) &&
    entriesOf(query, { from: startOfDay(now, -quarter), to: today }).length < fewest;
  const reach = isSeldom ? year : quarter;
  const sides = [
    {
      name: isRecent
        ? t('از آن به بعد', 'Since then', 'منذ ذلك')
        : isSeldom
          ? t('یک سال گذشته', 'The last year', 'آخر سنة')
          : t('سه ماه گذشته', 'The last three months', 'آخر ثلاثة أشهر'),
      from: isRecent ? then.to : startOfDay(now, -reach),
      to: today,
      least: then ? 1 : fewest,
    },
    {
      name:
        then?.name ??
        (isSeldom ? t('سال پیش از آن', 'The year before', 'السنة السابقة') : t('یک سال پیش', 'A year ago', 'قبل سنة')),
      from: then?.from ?? startOfDay(now, -year - reach),
      to: then?.to ?? startOfDay(now, 1 - year),
      least: then ? 1 : fewest,
    },
  ].flatMap(({ name, least, ...stretch }): readonly Side[] => {
    const entries = entriesOf(query, stretch);
    // "مرغ گرون شده نسبت به مهر؟": none was bought in Mehr, and the last one before tells its price.
    const [before] = then && entries.length === 0 ? entriesOf(query, { from: new Date(0), to: stretch.to }) : [];
    if (before)
      return [{ name: formatJalaliDateShort(before.transaction.tarikh!, now, basis.language), rials: before.rials }];
    return entries.length < least ? [] : [{ name, rials: Math.round(sumOf(entries) / entries.length) }];
  });
  const [present, past] = sides;
  if (!present || !past) return;
  return beside(question, present, past, {
    thing: `${thingOf(query)}${t(' هر بار', ' each time', ' في المرة الواحدة')}`,
  });
}

const earlier = /(?<!\p{L})(?:از|به) قبل(?!\p{L})/u;
/** "قبض آب این دوره نسبت به دوره‌ی پیش" */
function lastTwo(question: Question, query: Query, apart = 0): Answer | undefined {
  const { basis } = query;
  const [last, ...earlier] = apart > 0 ? entriesOf(query, ever(query.basis)) : latestOf(query);
  const dayOf = ({ transaction }: Entry) => dayNumber(transaction.tarikh!);
  const before = earlier.find((one) => dayOf(last!) - dayOf(one) >= apart) ?? earlier.at(-1);
  if (!last || !before || query.picks.length !== 1) return;
  const [one, other] = [last, before].map(
    ({ transaction, rials }): Side => ({
      name: formatJalaliDateShort(transaction.tarikh!, basis.now, basis.language),
      rials,
    }),
  );
  return beside(question, one!, other!, { thing: thingOf(query) });
}

/** "خرج قهوه و بستنی زیاد شده؟" holds both together against the time before. */
const bothGrew =
  /^(?!.*(?:\sیا\s|\sاز\s|نسبت|فرق|تفاوت|کدوم|کدام)).*\sو\s.*(?:بیشتر|کمتر|زیاد|کم|بالا|پایین)\s?(?:نشده|شده|شد|رفته|نرفته|اومده|نیست|نبوده)/u;
const became = /(?:بیشتر|کمتر|زیاد|کم|گرون|گران|رشد|افزایش|کاهش|بالا|پایین)\S*\s(?:شد|کرد|رفت|داشت|یافت)/u;

const usualMonths = 6;
/** "بیشتر از میانگین": held against as much of each of the months before. */
function besideUsual(question: Question, query: Query, on: string): Answer | undefined {
  const { basis } = query;
  const { t } = basis;
  const one = question.period ?? presentOf(basis);
  if (one.kind !== 'month' || question.periods.length > 1) return;
  const before: Period[] = [];
  for (let month = periodBefore(one, basis); month && before.length < usualMonths; month = periodBefore(month, basis))
    before.push(month);
  const held = before.map((month) => sideBySide(query, one, month));
  const mean = Math.round(held.reduce((sum, { sides }) => sum + sides[1].rials, 0) / held.length);
  const name = t('میانگین شش ماه پیش از آن', 'the mean of the six months before', 'متوسط الأشهر الستة قبله');
  const note = held[0]!.isCut ? t(' (تا همین روز)', ' (up to the same day)', '، حتى اليوم نفسه') : '';
  return beside(question, held[0]!.sides[0], { name, rials: mean }, { on, note, flow: query.flow });
}

/** "حقوقم این ماه کمتره": it comes at the end of the month, and so cannot be held against the last one yet. */
function stillToCome(query: Query, one: Period, other: Period): Answer | undefined {
  const { basis } = query;
  const { t, now } = basis;
  const [running, whole] = +one.to > now ? [one, other] : [other, one];
  const entries = entriesOf(query, whole);
  if (query.picks.length === 0 || entries.length === 0 || entriesOf(query, running).length > 0) return;
  const head = t(
    `${running.name} هنوز چیزی ثبت نشده است. ${whole.name}:`,
    `Nothing is recorded yet for ${running.name.toLowerCase()}. ${whole.name}:`,
    `لا شيء مسجل بعد: ${running.name}. ${whole.name}:`,
  );
  return {
    text: [head, listed(entries.slice(0, mostReasons).map((entry) => lineOf(basis, entry)))].join('\n\n'),
    links: [linkTo(query, whole, entries)],
  };
}

/** "گوشت" stands in titles, and what the butcher was paid only in the category "گوشت و مرغ". */
function besideWhole(
  query: Query,
  { wider }: Picked,
  sides: readonly Side[],
  [one, other]: readonly [Period, Period],
): string | undefined {
  if (!wider) return;
  const { t, money } = query.basis;
  const whole = sideBySide({ ...query, picks: [wider] }, one, other).sides;
  const [all, own] = [whole, sides].map((both) => both.reduce((sum, { rials }) => sum + rials, 0));
  if (all! < own! * 2) return;
  const sums = whole.map(({ name, rials }) => `${name} ${money.ofRials(rials)}`).join(t('، ', ', ', '، '));
  return t(
    `کل دسته‌ی «${wider.name}»: ${sums}.`,
    `The whole category “${wider.name}”: ${sums}.`,
    `فئة «${wider.name}» كلها: ${sums}.`,
  );
}

/** "برق تابستون بیشتر بود یا زمستون", asked in its first days: the winter before. */
function begunSeason(query: Query, period: Period): Period {
  const { now, language } = query.basis;
  const days = dayNumber(period.to) - dayNumber(period.from);
  const isBegun = period.kind === 'span' && +period.to > now && days > 85 && days < 95;
  if (!isBegun || entriesOf(query, period).length > 0) return period;
  return stretchOf(addJalaliMonths(period.from, -12), addJalaliMonths(period.to, -12), now, language);
}

/** @param isWhy what was so much is held against the time before it */
export function compared(question: Question, query: Query, on: string, isWhy = false): Answer | undefined {
  question.has('how', 'list', 'sum', 'which', 'share');
  // "اصفهان ارزون‌تر نبود؟" goes on with another journey.
  if (question.reading.times.length > 0 || question.has('spending')) question.has('not');
  const { basis } = query;
  const { t } = basis;
  if (question.has('mean')) return besideUsual(question, query, on);
  // "پول نقدم از هفته پیش کمتر شده؟" asks for what lies there, and not for what went out of it.
  const isPlace = query.picks.length > 0 && query.picks.every(({ kind }) => kind === 'account');
  if (isPlace && !question.has('spending', 'paid', 'bought', 'income')) return;
  const bills = billsBeside(question, query);
  if (bills) return bills;
  // "برنج چقدر گرون شده" is about its price, and not about how often it was bought.
  const isPrice = question.reading.words.some(({ word }) => dearer.test(word));
  // "مرغ از قبل گرون‌تر شده" is about no single time before.
  const isOnce = question.has('previous') && !(isPrice && earlier.test(question.reading.text));
  if (isOnce) return lastTwo(question, query);
  const [pick, ...more] = query.picks;
  const isThing = more.length === 0 && pick !== undefined && pick.kind !== 'account';
  const isTogether = more.length === 1 && !isPrice && bothGrew.test(question.reading.text);
  const { times } = question.reading;
  // "مرغ از پارسال گرون شده" is about the price of a year ago, and not of the last time.
  const daysSince = times.length === 1 ? dayNumber(basis.now) - dayNumber(times[0]!.period.from) : 0;
  const isSinceLastYear = daysSince > aYear && daysSince < 2 * year;
  if (isPrice && pick?.kind === 'title' && isThing && (times.length === 0 || isSinceLastYear)) {
    for (const time of times) question.take(time);
    return eachNowAndThen(question, query, on) ?? lastTwo(question, query, aYear);
  }
  // "مرغ این ماه گرون‌تر شده": the last time beside the one before it.
  const isNow =
    times.length === 1 &&
    +times[0]!.period.to > basis.now &&
    thenOf(basis, times[0], question.reading.words) === undefined;
  const twice = isPrice && pick?.kind === 'title' && isThing && isNow ? lastTwo(question, query) : undefined;
  if (twice) {
    question.take(times[0]!);
    return twice;
  }
  const dearerThan =
    isPrice && isThing && times.length < 2
      ? eachNowAndThen(question, query, on, thenOf(basis, times[0], question.reading.words))
      : undefined;
  if (dearerThan) {
    for (const time of times) question.take(time);
    return dearerThan;
  }
  // "گوشت نسبت به پارسال همین موقع": of the first days of one month there is too little to tell.
  const isYearAgo =
    isThing &&
    times.length === 1 &&
    /موقع|وقت/u.test(question.reading.text) &&
    isMonthAYearAgo(basis, times[0]!.period);
  const aYearBefore = isYearAgo && isPrice && pick?.kind === 'title' ? lastTwo(question, query, aYear) : undefined;
  if (isYearAgo) question.take(times[0]!);
  if (aYearBefore) return aYearBefore;
  const isUpToNow = question.periods.some(({ to }) => +to > basis.now);
  const periods = isYearAgo
    ? [lastMonths(basis, fewest), lastMonths(basis, fewest, 1)]
    : question.periods.map((period) => begunSeason(query, inWholeMonths(basis, period)));
  if (periods.some((period) => isAhead(period, basis.now))) return;
  const none = (name: string): Answer => ({
    text: t(`${name}${on} چیزی ثبت نشده است.`, `${name}: nothing is recorded${on}.`, `${name}: لا شيء مسجّل${on}.`),
  });
  const quoted = ({ name }: Picked) => t(`«${name}»`, `“${name}”`, `«${name}»`);
  const sameDay = (isCut: boolean) => (isCut ? t(' (تا همین روز)', ' (up to the same day)', '، حتى اليوم نفسه') : '');
  // "آب و برق از پارسال کمتر شده" holds both against last year.
  const [time] = question.reading.times;
  const isThanThen = periods.length === 1 && +periods[0]!.to <= basis.now && isThan(question.reading.words, time!.from);
  if (query.picks.length === 2 && periods.length < 2 && !isThanThen && !isTogether) {
    // "درآمد ترجمه بیشتره یا ویرایش؟" is asked of more than a month in which neither came, "مرغ بیشتر می‌خریم یا گوشت؟" of what is
    // bought again and again.
    const isHabit = query.flow === 'hazine' && periods.length === 0;
    const sumIn = (period: Period) => sumOf(entriesOf(query, period));
    const usual = isHabit ? lastMonths(basis, usualMonths) : thisMonth(basis.now, basis.language);
    // "ویرایش بیشتر پول داره یا ترجمه": what is paid for work differs each time.
    const isWork =
      query.flow === 'daramad' &&
      query.picks.some((pick) => entriesOf({ ...query, picks: [pick] }, lastMonths(basis, 12)).length < mostMonths);
    // "در این سه ماه" holds what was bought this week, too.
    const period = question.periods[0] ?? (sumIn(usual) > 0 && !isWork ? usual : presentOf(basis, 'year'));
    // "سفر شمال گران‌تر شد یا اصفهان؟": the last journey to each.
    const journeys = periods.length === 0 && query.picks.every(({ isJourney }) => isJourney);
    if (journeys) {
      const [first, second] = query.picks.map((pick): Side => {
        const own = lastJourney(latestOf({ ...query, picks: [pick] }));
        return { name: quoted(pick), rials: sumOf(own) };
      });
      return beside(question, first!, second!, { flow: query.flow });
    }
    // "حقوق نرگس بیشتره یا امیر؟" is no matter of this month, and neither is what is bought now and then.
    const lately = { from: usual.from, to: startOfDay(basis.now, 1) };
    const isOften = query.picks.every((pick) => entriesOf({ ...query, picks: [pick] }, lately).length >= fewest);
    const latest =
      periods.length === 0 && !isWork && !(isHabit && isOften) && !question.has('income')
        ? lastOfEach(query)
        : undefined;
    if (latest?.length === 2) {
      const [first, second] = latest.map((entry, at): Side => ({ name: quoted(query.picks[at]!), rials: entry.rials }));
      return beside(question, first!, second!, { flow: query.flow });
    }
    // "تاکسی یا اسنپ": what bears the name of the one is not counted for the other, too.
    const [one, other] = query.picks.map((pick): Side => {
      const apart = query.picks.filter((each) => each !== pick && each.kind === 'title' && pick.kind === 'category');
      const own = { ...query, picks: [pick], without: [...query.without, ...apart] };
      return { name: quoted(pick), rials: sumOf(entriesOf(own, period)) };
    });
    if (one!.rials + other!.rials === 0) return none(period.name);
    if (isPlace && query.flow === 'hazine') return spenders(question, query, period);
    return beside(question, one!, other!, { when: period.name, flow: query.flow });
  }
  if ((query.picks.length > 2 && periods.length < 2) || periods.length > 2) return;
  // "از ماه پیش بیشتر خرج کردیم این ماه یا کمتر"
  const isTurned = periods.length === 2 && !isYearAgo && isThan(question.reading.words, time!.from);
  const [first, second] = isTurned ? periods.toReversed() : periods;
  // "پارسال این ماه چقدر خرج کردیم" and then "یعنی چند درصد بالا رفته": until now.
  const isSinceThen = first !== undefined && isMonthAYearAgo(basis, first) && became.test(question.text);
  // "More than last month" is about this one.
  // "آذر خرجمون زیاد شد؟" holds Azar against the month before it.
  const isThen = first && !second && (isWhy ? !isThanThen : !isAgainst(question.reading.words) && !isSinceThen);
  // "پول میوه رفته بالا": of the running month there is too little to tell.
  // "نسبت به تابستون", in winter: as many whole months, and not the first days of this one.
  const lastThree = lastMonths(basis, 3);
  const isSeason = yearMonthOf(lastThree.from).month % 3 === 1;
  const quarterYear = isSeason ? stretchOf(lastThree.from, lastThree.to, basis.now, basis.language) : lastThree;
  const isSeasonAgo =
    first?.kind === 'span' &&
    dayNumber(first.to) - dayNumber(first.from) > quarter - 5 &&
    +first.to <= +quarterYear.from;
  const later = first && !isMonthAYearAgo(basis, first) ? yearLater(basis, first) : undefined;
  const present = later
    ? later
    : isSeasonAgo
      ? quarterYear
      : first || isWhy || !(isThing || isTogether)
        ? presentOf(basis, first?.kind)
        : lastMonths(basis, fewest);
  const one = first && (second || isUpToNow || isThen) ? first : present;
  const other = second ?? (first && first !== one ? first : periodBefore(one, basis));
  if (!other) return;
  // "تو سه سال گذشته چقدر رشد کرده": its last year beside its first.
  const [last, begun] = yearsOf(one, basis);
  const isLong = first === one && !second && last && begun;
  const { sides, isCut } = isLong ? sideBySide(query, last, begun) : sideBySide(query, one, other);
  const notYet = sides.every(({ rials }) => rials === 0) ? stillToCome(query, one, other) : undefined;
  if (notYet) return notYet;
  // Of what was never paid then nothing is the same.
  if (sides.every(({ rials }) => rials === 0)) return none(`${one.name}${t(' و ', ' and ', ' و')}${other.name}`);
  const [spent, earned] = [t(' خرجت', ' spending', ''), t(' درآمدت', ' income', '')];
  const { flow } = query;
  // "امسال چند درصد بیشتر شده؟" after last year: what became more is the later one.
  const isLater = +other.from >= +one.to && became.test(question.text);
  // "پارسال بیشتر خرج کردیم؟"
  const isPast = other === first && isOfThen(question);
  const [told, held] = isLater || isPast ? sides.toReversed() : sides;
  const answer = beside(question, told!, held!, {
    on: on || (flow === 'hazine' ? spent : earned),
    note: sameDay(isCut),
    flow,
  });
  // "رستوران آذر بیشتر بود یا این ماه": of the month that is over, the rest is told, too.
  const over = isCut && second && !isWhy && one.kind === 'month' && +one.to <= basis.now ? one : undefined;
  const all = over && basis.money.ofRials(sumOf(entriesOf(query, over)));
  if (all)
    return {
      ...answer,
      text: `${answer.text}\n\n${t(`کل ${over.name}: ${all}.`, `${over.name} in full: ${all}.`, `${over.name} كله: ${all}.`)}`,
    };
  const whole = isThing && !isLong ? besideWhole(query, pick, sides, [one, other]) : undefined;
  return whole ? { ...answer, text: [answer.text, whole].join('\n\n') } : answer;
}
