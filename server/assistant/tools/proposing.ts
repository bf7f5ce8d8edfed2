// What every proposal has in common. Nothing is written without a yes, and what the card shows is what is saved.

import type { SentDraft } from '#core/model/assistant-cards.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { addMonths, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Question, Unclear } from '../question.ts';
import type { Reading } from '../reading.ts';
import type { Answer } from '../tool.ts';
import { mostMillions } from '../words/amounts.ts';
import type { Period } from '../words/spans.ts';
import { spelled } from '../words/spelling.ts';

export const field = (label: string, value: string | number | null | undefined) =>
  value ? [{ label, value: String(value) }] : [];

export const sure = ({ t }: Basis, draft: SentDraft): Answer => ({
  text: t(
    'این را آماده کردم؛ اگر درست است تأیید کن.',
    'I prepared this. Confirm it if it is right.',
    'جهّزت هذا. أكّده إن كان صحيحًا.',
  ),
  action: draft,
});

/** "یه چک دادم": all but the amount was told. */
export function howMuch(question: Question): Answer | undefined {
  const { amounts, counts } = question.reading;
  if (amounts.length + counts.length > 0) return;
  const { t } = question.basis;
  question.takeAll();
  return {
    text: t('چقدر؟ مبلغش را هم بگو.', 'How much? Say the amount, too.', 'كم؟ اذكر المبلغ أيضًا.'),
    isAsking: true,
  };
}

/** One proposal at a time: the rest of what was told comes next. */
export function withNext({ t }: Pick<Basis, 't'>, answer: Answer, next: string): Answer {
  const said = next.replace(/ (?:خرج|درآمد) «([^«»]*)»/gu, ' $1').replace(/[«»]/g, '');
  const promise = t(
    `«${said}» را بعد از این آماده می‌کنم.`,
    `I’ll prepare “${said}” after this one.`,
    `سأجهّز «${said}» بعد هذا.`,
  );
  return { ...answer, text: `${answer.text}\n\n${promise}`, next };
}

/** A foreign amount needs the form, where its currency is chosen. */
export const inForeignMoney = ({ t }: Basis): Answer => ({
  text: t(
    'مبلغ به ارز دیگری است؛ آن را در خودِ فرم ثبت کن تا نرخش درست باشد.',
    'That is in foreign money. Record it in the form, so that its rate is right.',
    'المبلغ بعملة أجنبية. سجّله في النموذج ليكون سعره صحيحًا.',
  ),
  links: [{ title: t(...words.transactions), route: '/app/transactions' }],
});

export const halfDay = 12 * 3_600_000;

const daysOfWeek = [0, 1, 2, 3, 4, 5, 6];

/** "هفته‌ی بعد، دوشنبه" and "شب جمعه … دیروز" name one day in two ways; undefined where they do not. */
export function oneDayOf({ periods }: Question): Period | undefined {
  const [one, two, ...others] = periods;
  if (!two || others.length > 0) return two ? undefined : one;
  const [day, span] = one!.kind === 'day' ? [one!, two] : [two, one!];
  if (day.kind !== 'day') return;
  if (span.kind === 'day') return +day.from === +span.from ? day : undefined;
  const isInside = ({ from }: Period) => from >= span.from && from < span.to;
  // "دستمزد هفته‌ی پیش رو دیروز دادم": yesterday is one day, whatever it was for.
  if (!day.ahead) return day;
  const inside = [day, day.ahead].find(isInside);
  if (inside || span.kind !== 'week') return inside;
  const from = daysOfWeek
    .map((ahead) => startOfDay(span.from, ahead))
    .find((date) => date.getDay() === day.from.getDay());
  return from && { kind: 'day', name: day.name, from, to: startOfDay(from, 1) };
}

const festivals = [
  { name: /^(?:شب )?یلدا /, month: 9, day: 30 },
  { name: /^سیزده ?(?:به ?)?در /, month: 1, day: 13 },
];

/** "شب یلدا آجیل خریدم" was bought that night, "آجیل شب یلدا خریدم" today. */
function festivalOf(words: Question['reading']['words'], now: number): Date | undefined {
  const said = words.map(({ word }) => word).join(' ');
  const festival = festivals.find(({ name }) => name.test(said));
  if (!festival) return;
  const { year } = toJalali(now);
  const days = [year, year - 1].map((one) => new Date(+jalaliToDate(one, festival.month, festival.day) + halfDay));
  return days.find((day) => +day <= now);
}

/** "شهریه‌ی ترم زمستون", "اجاره‌ی آذر": for what it was, and not when it was paid. */
export function spanOfThing({ reading }: Question): Reading['times'][number] | undefined {
  const { words, times, pieces, unknown, text } = reading;
  const [time, ...others] = times;
  if (!time || others.length > 0 || !['month', 'span'].includes(time.period.kind)) return;
  const before = words[time.from]!.word === 'تا' ? undefined : words[time.from - 1];
  const isThing =
    before !== undefined &&
    (unknown.includes(before) || pieces.some(({ to }) => to === time.from)) &&
    !/[،,.]/.test(text.slice(before.to, words[time.from]!.from));
  return isThing ? time : undefined;
}

const purposes = new Set(['برای', 'برا', 'واسه', 'تا', 'که', 'for'].map(spelled));

/** "فرستادم ملی واسه خرج این هفته", "نون خریدم برای فردا": for when it is, and not when it was. */
function isOfPurpose(reading: Reading, time: Reading['times'][number], now: number): boolean {
  const { kind, from, to } = time.period;
  const isOver = +to <= now || (kind === 'day' && +from <= now);
  return !isOver && isBehindPurpose(reading, time);
}
const isBehindPurpose = ({ words }: Reading, { from }: Reading['times'][number]): boolean =>
  [0, 1, 2, 3].some((back) => purposes.has(words[from - back]?.word ?? ''));

/** When it happened; undefined for what is no single day, or still ahead. */
export function momentOf(question: Question): Date | undefined {
  const { basis, reading } = question;
  const now = new Date(basis.now);
  if (reading.times.length === 0) return festivalOf(reading.words, basis.now) ?? now;
  const [time, ...others] = reading.times;
  // "برا شب عید ۵۰۰ داد"
  const isForFeast = (one: Reading['times'][number]) =>
    isBehindPurpose(reading, one) &&
    reading.words.slice(one.from, one.to).some(({ word }) => /^(?:عید|نوروز|یلدا)$/.test(word));
  if (time && others.length === 0 && (isForFeast(time) || isOfPurpose(reading, time, basis.now))) {
    question.take(time);
    return now;
  }
  // "دیروز برای ناهار جمعه گوشت گرفتم"
  const own = oneDayOf(question);
  const told = others.length > 0 ? reading.times.filter((one) => !isBehindPurpose(reading, one)) : [];
  const period = told.length === 1 ? told[0]!.period : own;
  if (spanOfThing(question)) return now;
  // "I got this month's salary" is said on the day.
  if (period?.kind === 'month' && period.from <= now && period.to > now) return now;
  if (period?.kind !== 'day' || period.from > now) return;
  return period.to <= now ? new Date(+period.from + halfDay) : now;
}

/** "دیروز قرض دادم": the day of it, where it is over. With a day to come, "شنبه" is that one. */
export function dayGone({ basis: { now }, reading }: Question, due: Date | undefined): Date | undefined {
  const gone = reading.times.find(({ period }) => period.kind === 'day' && +period.to <= now && !(due && period.ahead));
  return gone && new Date(+gone.period.from + halfDay);
}

/** "تا آخر هفته", said on the last day of one, is the next. */
export function nextWeekEnd(periods: readonly Period[], now: number): Pick<Period, 'to'> | undefined {
  const end = periods.find(({ kind, from, to }) => kind === 'span' && +startOfDay(to, -1) === +from && +from <= now);
  return end && end.to.getDay() === 6 && +end.to > now ? { to: startOfDay(end.to, 7) } : undefined;
}

/** "Until Nowruz" and "on the 20th" both end on a day. */
export function dayAhead({ basis: { now }, coming, periods, reading }: Question): Date | undefined {
  // "Lent her 2 million this morning, she pays it back in two weeks"
  const later = periods.map((period) => period.ahead ?? period).find(({ from }) => +from > now);
  const last = later ?? nextWeekEnd(periods, now) ?? coming;
  const end = last && new Date(+last.to - halfDay);
  return end && +end > now ? end : monthsBeginIn(now, reading.text);
}

const atMonthsBegin =
  /(?<!\p{L})(?:تا\s(?:سر|اول)\s(?:برج|ماه)(?!\p{L})|سر\s(?:برج|ماه)\s(?:\S+\s){0,2}(?:می|پس\s|بدم|بده))/u;

/** "سر برج", said on the last day of a month, is tomorrow. */
export function monthsBeginIn(now: number, text: string): Date | undefined {
  if (!atMonthsBegin.test(text)) return;
  const { year, month } = addMonths(toJalali(now), 1);
  return new Date(+jalaliToDate(year, month, 1) + halfDay);
}

const untilPayday =
  /(?<!\p{L})(?:(?:تا|سر) (?:روز |موقع )?حقوق(?:م|مون)?|(?:لين|لحد|حتى|إلى|الى) (?:يوم )?الراتب|(?:until|till|by|on) payday)(?!\p{L})/iu;

/** "تا حقوق", "سر حقوق پسش میدم" */
export function paydayIn({ advice: { nextIncome } }: Basis, text: string): Date | undefined {
  return untilPayday.test(text) && nextIncome.source !== 'monthEnd' ? new Date(+nextIncome.date + halfDay) : undefined;
}

/** Nobody pays more at once; whoever writes it slipped. */
const mostRials = 1e15;
const thousand = 1000;
/** "۷۵۰ بنزین زدم" leaves out thousand and toman; below that it may be millions, too. */
const leastShort = 2;

/** How many times as much or as little as is usual; 1 for what is. */
export type Distance = (rials: number) => number;

/**
 * Between the least and the most of those; the odd one among many tells nothing.
 * @param first what is usual where the household has none yet
 */
export function usually(amounts: readonly number[], first?: number): Distance {
  const known = amounts.filter((rials) => rials > 0).toSorted((a, b) => a - b);
  const sorted = known.length > 0 || first === undefined ? known : [first];
  const odd = Math.floor(sorted.length / 20);
  const [least, most] = [sorted[odd], sorted.at(-1 - odd)];
  return (rials) => (least === undefined ? Number.POSITIVE_INFINITY : Math.max(1, least / rials, rials / most!));
}

/** So far from what was paid before, it may still be for the same. */
const near = 3;
/** "۵ تومن" is said of thousands and of millions alike. */
const mostOpen = 20;
const sooner = 8;
/** "تاکسی ۳۵" is cheaper than ever, and 35 million are no ride at all. */
export const farthest = 12;

/** All that a short amount can mean, in rials. */
function meantBy({ reading }: Question): readonly number[] {
  const [amount] = reading.amounts;
  const [short] = reading.counts.filter(({ unit }) => unit === '');
  if (amount) return amount.unclear;
  if (!short || short.value < leastShort || short.value >= 10 * thousand) return [];
  const toman = 10 * thousand * short.value;
  return [toman, ...(short.value < mostMillions ? [toman * thousand] : [])];
}

/** "اجاره ۲۱۸۰۰": so many thousands, where as many toman would pay for nothing. */
function inThousands({ reading: { amounts, words } }: Question, distance: Distance): number | undefined {
  const [amount] = amounts;
  if (!amount?.rials || amount.to - amount.from > 1 || !/^\d{5}$/.test(words[amount.from]!.word)) return;
  const rials = amount.rials * thousand;
  return distance(amount.rials) > mostOpen && distance(rials) <= near ? rials : undefined;
}

/**
 * The one amount that was told, in rials; null for foreign money, undefined without one. Where it can mean several, what the
 * household usually pays decides, and else the person.
 */
export function saidAmount(
  question: Question,
  distance: Distance = () => Number.POSITIVE_INFINITY,
): number | null | undefined {
  const { basis, reading, chosen } = question;
  const { t, money } = basis;
  const [amount, ...others] = reading.amounts;
  const [short, ...more] = reading.counts.filter(({ unit }) => unit === '');
  if (others.length > 0 || (!amount && more.length > 0) || (amount?.rials ?? 0) > mostRials) return;
  if (amount) question.take(amount);
  const unclear = meantBy(question);
  if (short && !amount && unclear.length > 0) question.take(short);
  if (chosen?.kind === 'amount') return Number(chosen.id);
  if (unclear.length === 0) return inThousands(question, distance) ?? amount?.rials;
  // "۹۰ تومن" are thousands sooner than millions.
  const isLarge = (amount?.figure ?? short?.value ?? 0) >= mostOpen;
  const far = (rials: number) => distance(rials) * (isLarge && rials !== unclear[0] ? sooner : 1);
  const [first, second] = unclear.toSorted((a, b) => far(a) - far(b));
  const isPlain = second === undefined || (far(first!) <= farthest && far(second) > near * far(first!));
  if (isPlain) return first;
  if (isLarge && distance(unclear[1]!) > near) return unclear[0];
  throw new Unclear({
    prompt: t('چقدر منظورت است؟', 'How much do you mean?', 'كم تقصد؟'),
    options: unclear.map((rials) => ({ kind: 'amount', id: String(rials), label: money.ofRials(rials) })),
  });
}

export const preparing = ['پیش‌نویس', 'a draft', 'المسودة'] as const;
