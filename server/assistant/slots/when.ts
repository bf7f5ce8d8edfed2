// A time as it was said: "ماه پیش", "هالشتا", "last 3 months", "بیستم", "تا حقوق". The words of three languages become the few
// of time-words.ts, and time-rules.ts makes a stretch of the calendar of them.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import {
  type Basis,
  type Beside,
  type Calendar,
  chosen,
  dayAt,
  type Every,
  nearby,
  once,
  type Period,
  periodOf,
  type Unit,
  unitDays,
} from './calendar.ts';
import { timeIn, until } from './time-rules.ts';
import { clockIn, plainWords } from './time-said.ts';

/** All that words of a time can say. */
export interface Told {
  readonly period?: Period;
  /** Minutes of the day: "ساعت ۵". */
  readonly minutes?: number;
  /** "۸ صبح", where "ساعت ۸" may be in the evening. */
  readonly isOfPart?: true;
  /** No day was said beside the hour. */
  readonly isAnyDay?: true;
  /** Minutes from now: "نیم ساعت دیگه". */
  readonly inMinutes?: number;
  readonly every?: Every;
  /** "جمعه‌ها", "weekends this month": only those days of the week count, from Saturday as 0. */
  readonly onDays?: readonly number[];
  /** Days before something else: "دو روز قبلش". */
  readonly daysBefore?: number;
  /** "ماه قبلش": so many of them from a time that was named before. */
  readonly beside?: Beside;
  /** "از میانگین", "than usual": what it mostly is, and no time of its own. */
  readonly isUsual?: true;
  /** "از ماه بعد": it only begins then. */
  readonly isOnwards?: true;
}

/** Changes of the words alone, before any of them is a time. */
const rewritten: readonly (readonly [RegExp, string])[] = [
  // "تا آخر دی دیگه چی باید بدیم"
  [/\b(M\d+) hence\b/g, '$1'],
  [/\b(every )?W5 (?:and )?(every )?W6\b/g, '$1$2weekend'],
  // "فقط مدرسه‌ش": only with another word is it the day on which school begins.
  [/^F7-1$/, '?'],
  // "العيد السنة"
  [/\b(F\S+) year$/, '$1 year@0'],
  // "عيد الميلاد", "Christmas Day", "سر برج از حقوقش کم کنم"
  [/\bF1-1 (?=F)|(?<=\bF\S+) day(?= |$)|(?<=\S) since payday$/g, ''],
  // "The first quarter"
  [/^(?:this )?(\d)\. season$/, '3 month $1.'],
  // "كل ٢١ بالبرج", "every 5th"
  [/\bevery (\d+)\.?(?: themonth| month)?$/g, 'every month $1.'],
  [/\b(\d+)\.? themonth\b/g, '$1. month'],
  // "تا همین یازدهم"
  [/\bthis (?=\d+\.|D0)/g, ''],
  // "تا امروز ماه پیش"
  [/\b(?:sofar|until D0) (?=past |\w+ (?:ago|past)\b)/g, 'until moment '],
  // "إلى اليوم العاشر"
  [/\bD0 (?=\d+\.)/g, 'day '],
  // "روز هفتم" is a day, and no stretch of one.
  [/^day (?=\d+\.(?: [MG]\d+)?$)/g, ''],
  // "قبل يوم عشرين"
  [/\bago (?=day \d)/g, 'before '],
  // "Before the end of the month" has its last day, too.
  [/^(?:before|ago) (?=end (?:the)?(?:week|month|season|year)\b|weekend$)/, 'until '],
  // "Since summer finished"
  [/\b(week|month|year|[SMGF]\S+) end$/g, 'end $1'],
  [/\b(\d+) 10 day next\b/g, '$1 day next'],
  [/\bthemonth\b/g, 'month'],
  // "النص الاول من السنة"
  [
    /(?<=(?:\d\.|\d\.(?: \d+)? (?:day|week|month)|half|end|early|late|moment)) since\b|(?<=\b\d\d?) since(?= (?:month )?[MG]\d)/g,
    '',
  ],
  [/(?<!\d\. )\bhalf year(?= |$)/g, '6 month'],
  // "پارسال این ماه", "last year in the same month"
  [
    /(?<=\b(?:year@-1|past year|year past|year ago) )th(?:is|at) month\b|\bth(?:is|at) month(?= (?:year@-1|past year|year past|(?:1 )?year ago)\b)/g,
    'moment',
  ],
  // "ماه گذشته در همین یازده روز اول"
  [
    /\bthis \d+ day(?: 1\.)?(?= (?:past (?:month|year)|(?:month|year) (?:ago|past)))|(?<=\b(?:past (?:month|year)|(?:month|year) (?:ago|past)) )this \d+ day(?: 1\.)?/g,
    'until moment',
  ],
  [/\b(?:this )?few time\b|\bthis time\b/g, 'this 3 month'],
  [/\blately\b/g, 'this 1 month'],
  [/\bfew day\b/g, '7 day'],
  // "وبكم؟" asks how much.
  [/\bfew(?= this|$)/g, '?'],
  [/(?<!\b(?:day|week|month|year) )\bfew\b/g, '3'],
  // "این دو سه ماه"
  [/(?<![-\w])(\d) (?:or )?(\d) (?=(?:day|week|month|year)\b)/g, '$2 '],
  [/\bmonth 0?([1-9]|1[0-2])(?= |$)/g, 'M$1'],
  [/\byear (\d\d)(?= |$)|(?<=^|^[MSG]\d+ )([4-9]\d)$/g, 'Y$1$2'],
  [/\b3 month (?=S\d)/g, ''],
  [/\bpayday \?/g, 'payday'],
  [/\buntil 1\. (?=month|year)/g, 'until end '],
  // "هفته‌ی قبل از هفته‌ی پیش", also where only the two were marked
  [/\b(day|week|month|year) (?:before|ago) (?:past|\1 (?:ago|past))\b/g, '$1@-2'],
  [/\bweekend (?:before|ago) past\b/g, 'weekend week@-2'],
  [/\b(G\d+) Y(\d{4})\b|\bY(\d{4}) (G\d+)\b/g, '$1$4/$2$3'],
  [/^sofar (?=.)/, ''],
  // "هالشهر بعد" is what is left of this month.
  [/\bthis (day|week|month|year) hence$/, 'this $1'],
  [/\b(?:past|end) ((?:\d+ )?(?:day|week)|\d+ month|(?<=end )month(?= S)) (?=[MSG]\d|(month|year)(@|$))/g, '$1 end '],
  // "هفته پیش دوشنبه" is «دوشنبه هفته پیش».
  [/\b((?:past|last|next) week|(?:\d+ )?week (?:ago|past|before|hence|next)|week@-?\d+) (W\d)(?= |$)/g, '$2 $1'],
  [/(?<!\d\. \d+ )(?<!\d\. (?=week))\b(?:month|season|term|day|week) (?=[MSWDFGI]-?\d|payday)|\byear (?=Y)/g, ''],
  [/(?<=(?:^| )[MGI]\d+) month\b/g, ''],
  [/\bsince 1\.(?: day)?(?: \d+\.)?$|^(?:since 1\. )?sofar$/g, 'ever'],
];
/** "از صبح" */
const onlyAround = /^(?:(?:since|until|for|this|and|sofar) ?)*$/;

const every = /\bevery (?:(\d+) )?(day|week(?:end|day)?|month|season|term|year|W\d|night|morning|noon|afternoon)\b/;
/** The days of the week that are named, from Saturday as 0. */
const weekdaysIn = (said = ''): readonly number[] | undefined =>
  said === 'weekend' ? [5, 6] : said === 'weekday' ? [0, 1, 2, 3, 4] : said[0] === 'W' ? [Number(said[1])] : undefined;
const perOf = (said: string): Every => {
  if (said === 'season') return { per: 'month', count: 3 };
  if (weekdaysIn(said)) return { per: 'week', count: 1 };
  return { per: said === 'week' || said === 'month' || said === 'year' ? said : 'day', count: 1 };
};
const besides =
  /^(?:and )?(?:(\d+) )?(day|week|month|season|term|year)? ?(after )?(?:its|before)(?: that)?(?: (\d+))?(?: (day|week|month|year))?$|^(?:ago|past)$/;
/** "The Friday before", "تابستون قبلش" */
const againBeside = /^(?:and )?([WMSGF]\S*\d|weekend) (after )?(?:its|before)$/;
const sameThen = /^(?:that (day|week|month|year)|that time|time that)$/;
/** "میانگین", "a normal week", "میانگین ماهانه" */
const usual = /^(?:\S+ )?usual(?: \S+){0,3}$/;
/** "این دوره", "دفعه‌ی قبل": whatever is the latest, or the one before. */
const thisTurn = /^(?:this |past |ago |before )?turn(?: past| ago| before| its)?$/;

/** "5/7" is in May, in July or in Mordad: nobody knows who writes so. */
const inSomeMonth = /(?<![\d/])(?:0?[1-9]|1[0-2])\/(?:0?[1-9]|1[0-2])(?![\d/])/;

/** Undefined where nobody can tell what it means. */
export function readTime(said: string, calendar: Calendar): Told | undefined {
  // "A week on Monday", "Monday week"
  const [, on, weekday = on] = /^(?:(?:on )?a week on (\w+day)|(?:on )?(\w+day) week)$/i.exec(said) ?? [];
  const first = weekday && readTime(weekday, calendar)?.period?.ahead?.from;
  if (first) {
    const pair = chosen(new Date(calendar.now), once(dayAt(startOfDay(first, 7)), 'day')!);
    const period = periodOf(pair, calendar);
    return period && { period };
  }
  // "۳شنبه"
  const latin = toLatinDigits(said)
    .replace(/([1-5])(?=\s?شنبه)/, (_, day) => ['یک', 'دو', 'سه', 'چهار', 'پنج'][day - 1]!)
    .replace(/(?<=\bevery )other\b/i, '2')
    // "یه هفته در میون"
    .replace(/(?<!\p{L})(?:یه|یک) (روز|هفته|ماه|سال) در می(?:ون|ان)(?!\p{L})/u, 'هر 2 $1')
    // Whoever writes Persian means Khordad by "۲۰/۳".
    .replace(/(?<![\d/])(1[3-9]|[23]\d)\/(\d\d?)(?![\d/])/, calendar.language === 'fa' ? '$2/$1' : '$&');
  // "The most I ever paid for a coffee": nothing ends with "a".
  if (/\ban?$/i.test(latin) || (calendar.language !== 'fa' && inSomeMonth.test(latin))) return;
  const [digital = '', hour, minute] = /(\d{1,2}):(\d\d)/.exec(latin) ?? [];
  // "in 3 days" is not "these 3 days".
  let text = plainWords(
    latin
      .replace(digital, ' ')
      .replace(/^ ?in (?!th|next|last)(?=\S+ (?:minute|hour|day|week|fortnight|month|year)s?$)/i, 'after ')
      // "The bills from last month" are no others.
      .replace(/^ ?from (?=(?:last|this) \S+$|yesterday$)/i, ''),
  );
  // "دو ماه و نیم", "two and a half months"
  text = text.replace(
    /\b(?:(?:(\d+) )?(week|month|year) and(?: 1)? half|(\d+) and 1 half (week|month|year))\b/g,
    (_, count = 1, unit, many = count, of = unit) => `${Math.round((Number(many) + 0.5) * unitDays[of as Unit])} day`,
  );
  for (const [pattern, other] of rewritten) text = text.replace(pattern, other);
  // "شب جمعه" is the evening before it, "جمعه شب" is not.
  text = text.replace(/\bnight W(\d)/, (_, day) => `W${(Number(day) + 6) % 7} night`).trim();
  const [, count, again] = every.exec(text) ?? [];
  const repeated = again ? { ...perOf(again), ...(count && { count: Number(count) }) } : undefined;
  // "چهل و هشت ساعت گذشته"
  text = text.replace(/\b(24|48|72) hour\b/g, (_, hours) => `${hours / 24} day`);
  const basis: Basis = { ...calendar, now: new Date(calendar.now) };
  // "جمعه‌های این ماه"
  const onDays = weekdaysIn(again);
  const around = onDays && timeIn(text.replace(every, '').trim(), basis);
  const daysOf = around && periodOf(chosen(basis.now, around), calendar);
  if (daysOf) return { onDays, period: daysOf };
  // "هر ماه پنجم", "هر شنبه"
  const isOwnTime = /^W|^weekend|^[a-z]+(?:ing|noon|ight)$/;
  if (again) text = text.replace(every, isOwnTime.test(again) ? again : '').trim();
  // "آخر هر ماه"
  if (again && text === 'end') text = `end ${again}`;
  const clock = clockIn(text);
  const { minutes = hour ? 60 * Number(hour) + Number(minute) : undefined, inMinutes, isOfPart } = clock;
  const told: Told = {
    ...(minutes !== undefined && { minutes }),
    ...(isOfPart && { isOfPart }),
    ...(inMinutes !== undefined && { inMinutes }),
    ...(repeated && { every: repeated }),
    ...(onDays && { onDays }),
  };
  if (thisTurn.test(text)) return told;
  if (usual.test(text)) return { ...told, isUsual: true };
  const then = sameThen.exec(text);
  if (then) return { ...told, beside: { unit: then[1] as Unit | undefined, steps: 0 } };
  const [, name, isBehind] = againBeside.exec(clock.text.trim()) ?? [];
  const named = name && timeIn(name, basis);
  if (named) return { ...told, beside: { unit: undefined, steps: isBehind ? 1 : -1, again: named } };
  const [beside, many, unit, isAfter, manyBehind, unitBehind] = besides.exec(clock.text.trim()) ?? [];
  if (beside !== undefined) {
    const [own, steps] = [(unit ?? unitBehind) as Unit | undefined, Number(many ?? manyBehind ?? 1)];
    return {
      ...told,
      beside: { unit: own, steps: isAfter ? steps : -steps },
      ...(own && !isAfter && { daysBefore: unitDays[own] * steps }),
    };
  }
  const rest = clock.text.trim();
  const isOfToday = (again || minutes !== undefined || inMinutes !== undefined) && onlyAround.test(rest);
  const isAnyDay = isOfToday && minutes !== undefined && !again;
  const found = isOfToday ? nearby(basis.now, 'day', 0) : timeIn(rest, basis);
  const near = found && chosen(basis.now, found);
  const present = near?.past ?? near?.ahead;
  // On a Friday "جمعه" was today, or comes in a week.
  const isToday =
    /^(?:until )?W\d$/.test(rest) && present && dayNumber(present.day ?? present.from) === dayNumber(basis.now);
  const inAWeek = dayAt(startOfDay(basis.now, 7));
  const ahead = rest.startsWith('until') ? until(basis, once(inAWeek)!) : inAWeek;
  const pair = isToday ? { past: present, ahead } : near;
  const period = pair && periodOf(pair, calendar);
  const isOnwards = !pair?.past && period?.kind === 'month' && /^since\b/.test(rest);
  return period && { ...told, ...(isAnyDay && { isAnyDay }), ...(isOnwards && { isOnwards }), period };
}

const telling =
  /[A-Z]|\b(?:day|week|(?:the)?month|season|(?:school)?year|term|morning|noon|afternoon|night|payday|weekend)\b|\d\.|^(?:past|ago|next|hence|its|sofar|moment|end|half|early|mid|late)$/;
/** What a time may begin or end with: no "از", "به" or "چند". */
export const tellsTime = (word: string): boolean => telling.test(plainWords(toLatinDigits(word)));

/** Whether words say a time at all, whenever that is. */
export function isTime(said: string): boolean {
  const today = new Date();
  return readTime(said, { now: +today, language: 'fa', paydays: () => [today, today] }) !== undefined;
}

/** "ماهی", "a week", "هر سه ماه" */
export function readPer(said: string): Every | undefined {
  const [, count, unit] = /(?:(\d+) )?(day|week|month|season|year)/.exec(plainWords(said)) ?? [];
  return unit === undefined ? undefined : { ...perOf(unit), ...(count && count !== '1' && { count: Number(count) }) };
}
