// "قبض گاز از پارسال این موقع بیشتر شده؟": what is paid every second month is held against the bill of that time, and not against a
// month that had none.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Stretch } from '../../books/recorded.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import { beside, type Side } from './beside.ts';
import { thingOf } from './naming.ts';
import { type Entry, entriesOf, ever, type Query } from './query.ts';

const [shortest, longest, year, season] = [40, 80, 400, 100];
const dayOf = ({ transaction }: Entry) => dayNumber(transaction.tarikh!);

/** The newest first; undefined for what comes oftener, seldom or at no set times. */
export function billsOf(query: Query): readonly Entry[] | undefined {
  const { basis, flow, picks } = query;
  const [pick, ...others] = picks;
  if (flow !== 'hazine' || !pick || pick.kind === 'account' || others.length > 0) return;
  const lately = entriesOf(query, { from: startOfDay(basis.now, -year), to: startOfDay(basis.now, 1) });
  const gaps = lately.slice(1).map((entry, at) => dayOf(lately[at]!) - dayOf(entry));
  return gaps.length > 2 && gaps.every((gap) => gap >= shortest && gap <= longest)
    ? entriesOf(query, ever(basis))
    : undefined;
}

/** The one of that time, or the nearest to it. */
export function billAt(bills: readonly Entry[], { from, to }: Stretch): Entry | undefined {
  const middle = (dayNumber(from) + dayNumber(to)) / 2;
  const within = bills.find((bill) => dayOf(bill) >= dayNumber(from) && dayOf(bill) < dayNumber(to));
  const away = (bill: Entry) => Math.abs(dayOf(bill) - middle);
  return within ?? bills.toSorted((a, b) => away(a) - away(b))[0];
}

/** The one a year before. */
const yearBefore = (day: string): Stretch => ({ from: startOfDay(day, -365), to: startOfDay(day, -364) });

const isSeason = ({ kind, from, to }: Period) =>
  kind === 'span' && dayNumber(to) - dayNumber(from) > 85 && dayNumber(to) - dayNumber(from) < season;

/** "نسبت به زمستون پارسال": the same months of this year, or the last bill if none of them came yet. */
function billOfSeason(bills: readonly Entry[], { from, to }: Stretch): Entry | undefined {
  const again = { from: startOfDay(from, 365), to: startOfDay(to, 365) };
  return bills.find((bill) => dayOf(bill) >= dayNumber(again.from) && dayOf(bill) < dayNumber(again.to)) ?? bills[0];
}

export function billsBeside(question: Question, query: Query): Answer | undefined {
  const { basis, reading } = question;
  const { now, language } = basis;
  const said = reading.times.map(({ period }) => period);
  const past = said.filter(({ to }) => +to <= now);
  // "پارسال همین موقع", also where it was read as last year up to this day.
  const aYearAgo = dayNumber(now) - 365;
  const isThen = ({ from, to }: Period) =>
    (dayNumber(from) <= aYearAgo && dayNumber(to) > aYearAgo && dayNumber(to) - dayNumber(from) < 32) ||
    Math.abs(dayNumber(to) - 1 - aYearAgo) < 3;
  // "برق این دوره نسبت به پارسال"
  const isOfOne = /این (?:دوره|قبض|نوبت)/u.test(reading.text);
  const isLong = (period: Period) =>
    dayNumber(period.to) - dayNumber(period.from) > season && !isThen(period) && !isOfOne;
  const bills = past.length > 1 || said.some(isLong) || said.filter(isSeason).length > 1 ? undefined : billsOf(query);
  const [time] = past;
  const isOfSeason = time !== undefined && isSeason(time) && dayNumber(time.from) <= aYearAgo;
  const [newest, before] = bills ?? [];
  const last = bills && isOfSeason ? billOfSeason(bills, time) : newest;
  // "گاز گرون شده؟": in winter every bill is higher than in autumn.
  const isPrice = said.length === 0 && /گر[وا]ن|ارز[وا]ن/u.test(reading.text) && !/قبل|پیش/u.test(reading.text);
  const isYearBefore = isPrice || (time !== undefined && (isOfSeason || isOfOne || isThen(time)));
  const then =
    bills && last && (isYearBefore || time)
      ? billAt(bills, isYearBefore ? yearBefore(last.transaction.tarikh!) : time!)
      : before;
  const other = then === last ? before : then;
  if (!last || !other) return;
  for (const time of reading.times) question.take(time);
  question.has('sum', 'previous', 'last');
  const [one, two] = [last, other].map(
    ({ transaction, rials }): Side => ({ name: formatJalaliDateShort(transaction.tarikh!, now, language), rials }),
  );
  return beside(question, one!, two!, { thing: thingOf(query) });
}
