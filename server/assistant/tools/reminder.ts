// "فردا ساعت ۵ عصر یادم بنداز زنگ بزنم": what to remember, and when.

import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong, timeOfDay } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { remindersOfDues } from '#server/features/reminders/reminders-of-dues.ts';
import { isFiller } from '../lexicon/read.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { hourIn } from '../words/clock.ts';
import type { Period } from '../words/spans.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { anchorIn, shifted, titleOfHeld } from './deeds/anchors.ts';
import { figuresIn, nearest } from './deeds/figures.ts';
import { offsetIn } from './deeds/offset.ts';
import { quotedIn, without } from './deeds/quoted.ts';
import { field, oneDayOf, sure } from './proposing.ts';
import { reminders } from './reminders.ts';
import { titleOf } from './title.ts';

const usualHour = 9 * 60;
const minute = 60_000;

/** The sentence without the time and the words that only ask to be reminded, as it was typed. */
function whatOf({ reading }: Question, gone: ReadonlySet<number>): string {
  const { words, text, times, heard, corrected = [], talk = [] } = reading;
  // What was said to put it right is nothing to remember.
  const [mended] = corrected;
  const aside = mended ? talk.filter(({ from }) => from > mended.from) : [];
  const isTimeAt = (at: number) => times.some(({ from }) => from === at);
  const isGone = (at: number) =>
    gone.has(at) ||
    // "۲ روز قبل از آخر ماه"
    (words[at]!.word === 'از' && gone.has(at - 1)) ||
    // "هر پنجشنبه"
    (words[at]!.word === 'هر' && isTimeAt(at + 1)) ||
    // "تو اردیبهشت"
    (/^(?:تو|توی|در|فی)$/.test(words[at]!.word) && isTimeAt(at + 1)) ||
    [...times, ...corrected, ...aside].some(({ from, to }) => at >= from && at < to) ||
    heard.some(
      ({ from, to, marks }) =>
        marks.some((mark) => /^(?:remind|aWeek|aMonth|aYear)$/.test(mark)) && at >= from && at < to,
    );
  const left = words.flatMap((word, at) => (isGone(at) ? [] : [{ ...word, at }]));
  return (
    left
      .map(({ from, to, at }, index) => `${index > 0 && words[at - 1]?.to === from ? '' : ' '}${text.slice(from, to)}`)
      .join('')
      .trim()
      .replace(
        /^(?:(?:که|خواهش می\s?\u200c?کنم|یادداشت کن|یادداشت کنید|یادداشت کنین|بهم بگو|بهم بگید|بهم خبر بده|بهم زنگ بزن|خبرم کن|حواسم باشه|فراموش نکنم|فراموش نکنیم|فرمایید|بفرمایید|نمایید|یه|یک|بزار|ست کن|تنظیم کن|ثبت کن|برای|واسه|بساز|بسازید|بگذار|بگذارید|لطفا|لطفاً|به من|برام|برایم|کن|کنید|کنین|بذار|بده|to|of|that|please|أن|ب)\s+)+/iu,
        '',
      )
      // "برا واکسن پارسا", but "برا هستی دفتر بخرم"
      .replace(/^برا\s+(?!.*(?:م|یم)$)/u, '')
      .replace(/\s+(?:در\s+)?(?:(?:بگذار|بذار|بزار|بساز)(?:ید|ین)?|(?:ثبت|تنظیم|ایجاد) کن(?:ید|ین)?)$/u, '')
      .replace(/(?:\s+(?:to|که|نه|at|on|خبرم کن|خبرم بده|بهم بگو))+$/iu, '')
      .trim()
  );
}

interface Relative {
  readonly day: Date;
  readonly title: string;
  /** The words that only say before what. */
  readonly said: ReadonlySet<number>;
}

/** "دو روز قبل چک مدرسه", "a week before the car insurance": counted from when that is due. */
export function countedFrom(question: Question): Relative | undefined {
  const { reading, basis } = question;
  const offset = offsetIn(reading);
  const anchor = offset && anchorIn(question, offset);
  // "یه هفته قبل از ۱۵ بهمن"
  const [time] = reading.times.map(({ period }) => period.ahead ?? period);
  if (offset && !anchor && time && +time.from > basis.now)
    return { day: shifted(time.from, offset), title: '', said: offset.said };
  if (!offset || !anchor) return;
  const { held, day, places } = anchor;
  return { day: shifted(day, offset), title: titleOfHeld(held, basis.t), said: new Set([...offset.said, ...places]) };
}

/** "تا ۲۰ دی وقت داره": on its last day. */
const deadlineOf = (time: Period, now: number): Period =>
  time.kind === 'span' && +time.from <= now && +time.to > now
    ? { ...time, kind: 'day', from: startOfDay(time.to, -1) }
    : time;

/** "اسفند", "هفته‌ی آینده": on its first day, or on its last where it has begun. */
const beginningOf = (time: Period, now: number): Period =>
  time.kind === 'day' || +time.to <= now
    ? time
    : { ...time, kind: 'day', from: +time.from > now ? time.from : startOfDay(time.to, -1) };

export const repeated = ({ t }: Basis): Answer => ({
  text: t(
    'یادآور هرروزه را در صفحه‌ی یادآورها با + بساز و ساعتش را بگو.',
    'Make a daily reminder with + on the page of reminders, and set its time.',
    'أنشئ تذكيرًا يوميًا بزر + في صفحة التذكيرات وحدد وقته.',
  ),
  links: [{ title: t('یادآورها', 'Reminders', 'التذكيرات'), route: '/app/reminders' }],
  isAsking: true,
});

/** Only the next time can be prepared; of what falls due the app tells by itself. */
export function onlyOnce(question: Question, answer: Answer): Answer {
  const { basis } = question;
  if (!answer.action) return answer;
  const { t, now } = basis;
  const held = anchorIn(question)?.held;
  const due = remindersOfDues(basis, new Date(now)).find(({ id, isSilent }) => !isSilent && id === held?.id);
  const days = Math.max(...(due?.daysBefore ?? [0]));
  const rest = due
    ? t(
        `این برای همین یک بار است؛ ${due.name} را هر بار ${days} روز زودتر خودم خبر می‌دهم.`,
        `This one comes once. I tell you of it myself ${days} days ahead each time: ${due.name}.`,
        `هذا لمرة واحدة. وأخبرك بنفسي قبل ${days} أيام كل مرة: ${due.name}.`,
      )
    : t(
        'این برای همین یک بار است؛ یادآوری که خودش هر هفته یا هر ماه تکرار شود نداریم.',
        'This one comes once: there are no reminders that repeat each week or month.',
        'هذا لمرة واحدة؛ لا توجد تذكيرات تتكرر كل أسبوع أو شهر.',
      );
  return { ...answer, text: `${answer.text} ${rest}` };
}

/** "یادم بنداز" */
const calling = 2;

const whenIsIt = ({ t }: Basis): Answer => ({
  text: t(
    'وقتش را نفهمیدم؛ بگو چه روزی و چه ساعتی یادت بیندازم.',
    'I did not get the time. Say on which day and at what time to remind you.',
    'لم أفهم الوقت. قل في أي يوم وساعة أذكّرك.',
  ),
  isAsking: true,
});

const isExisting =
  /^\s*(?:یادآور|یاداور)\S*\s.*(?:هست|داریم|دارم|گذاشت(?:ی|م|یم|ه)|ثبته|ثبت شده|فعاله|مونده|کیه)(?:\sیا نه)?\s*[؟?]/u;

export function reminder(question: Question): Answer | undefined {
  const { basis, reading } = question;
  // "چه یادآوری‌هایی دارم؟" sets none.
  if (question.has('list', 'which', 'count') && question.has('own') && reading.times.length === 0) return;
  // "یادآوری چک مینا هست؟"
  if (isExisting.test(reading.text)) {
    const held = reminders(question);
    question.takeAll();
    return held;
  }
  const quoted = quotedIn(reading);
  const when = quoted ? question.within(without(reading, quoted)) : question;
  const relative = countedFrom(when);
  if (!relative && when.has('aDay')) return repeated(basis);
  const isAgain = !relative && when.has('aWeek', 'aMonth', 'aYear');
  const due = isAgain && when.reading.times.length === 0 ? anchorIn(when) : undefined;
  const next = due && { day: due.day, title: titleOfHeld(due.held, basis.t), said: new Set<number>() };
  const isRead = when.reading.times.length > 0 || isAgain || relative || hourIn(when.reading.words) !== undefined;
  // Of "پنشمبه یادم بنداز" nobody knows the day.
  if (quoted && !isRead && when.reading.words.length > calling) return whenIsIt(basis);
  const answer = remindOf(question, { when, relative: relative ?? next, ...(quoted && { title: quoted.said }) });
  return isAgain && answer ? onlyOnce(when, answer) : answer;
}

const dues =
  /^[\d۰-۹٠-٩./]+\s+(?=(?:بیمه|شهریه|قسط|اجاره|قبض|چک|وام|شارژ|جریمه|مالیات|عوارض|بدهی|سهم|کرایه)(?!\p{L}))/u;
const usualDue = 50_000_000;

/** "۱۱ بیمه ماشین": the insurance of 11 million. */
function withSum({ reading, basis: { money, t } }: Question, title: string): string {
  const [figure] = dues.test(title) ? figuresIn(reading, { from: 0, to: reading.words.length }) : [];
  return figure ? `${title.replace(dues, '')}${t('، ', ', ', '، ')}${money.ofRials(nearest(figure, usualDue))}` : title;
}

const ofMorning = /صبح|صباح|\bmorning\b|\bam\b/iu;
/** Where no hour was said: the next full one, while the day has one. "امروز ساعت ۸" at noon is in the evening. */
function laterToday(said: Date, now: number, isAnyHour: boolean): Date | undefined {
  const next = new Date(isAnyHour ? now : said);
  if (isAnyHour) next.setHours(next.getHours() + 1, 0, 0, 0);
  else next.setHours(next.getHours() + 12);
  return +next > now && dayNumber(next) === dayNumber(now) ? next : undefined;
}

interface Called {
  /** The part of the sentence that says when. */
  readonly when: Question;
  /** The day that was counted from another. */
  readonly relative?: Relative | undefined;
  /** Else it is what remains of the sentence. */
  readonly title?: string;
}

const hoursBefore =
  /(?<!\p{L})(?:(یه|یک|دو|سه|نیم|[\d۰-۹]+)\s)?ساعت\s(?:قبلش|پیشش|زودتر|جلوتر|قبل(?:\sاز\s(?:اون|آن))?$)(?!\p{L})/u;
const halfHour = 30;
const many: Readonly<Record<string, number>> = { نیم: 1, دو: 4, سه: 6 };

/** "یه ساعت قبلش" after an appointment at five: so many minutes sooner. */
function soonerBy(said: string): number {
  const match = hoursBefore.exec(said);
  const [figure = ''] = /\d+/.exec(spelled(match?.[1] ?? '')) ?? [];
  return match ? halfHour * (figure ? 2 * Number(figure) : (many[match[1] ?? ''] ?? 2)) : 0;
}

export function remindOf(question: Question, { when, relative, title }: Called): Answer | undefined {
  const { basis } = question;
  const { t, now, language } = basis;
  const hour = hourIn(when.reading.words);
  const told = oneDayOf(when);
  const until = told && deadlineOf(told.ahead ?? told, now);
  // "اردیبهشت" is still to come, whatever has to be done then.
  const time = until && (title || +until.from > now) ? beginningOf(until, now) : until;
  const isUnread =
    hour === 'unread' ||
    (when.reading.times.length > 0 && !time && !relative) ||
    (time !== undefined && time.kind !== 'day' && !relative) ||
    (when.has('before') && !relative);
  // "وقتی حقوقم اومد خبرم کن": nobody knows on which day that is.
  const isSupposed =
    !hour && !time && !relative && /^(?:اگه|اگر|وقتی|هر\s?وقت|when|if|once|إذا|لما|عندما)\s/u.test(question.text);
  if (isUnread || isSupposed) return whenIsIt(basis);
  const gone = new Set([...(hour?.said ?? []), ...(relative?.said ?? [])]);
  // "قبض آب آمده، مهلتش ۲۵ دی است" orders nothing, and yet has to be remembered.
  const isOrdered = question.has('remind') || !/مهلت|هنوز/u.test(question.text);
  const own = isOrdered ? whatOf(question, gone) : titleOf(question, () => false);
  // "a week before the insurance" leaves no more than "the".
  const isEmpty = wordsOf(own).every(({ word }) => isFiller(word) || /^(?:the|of|من|کن|بکن)$/.test(word));
  const sooner = hour?.ofDay !== undefined ? soonerBy(title ?? own) : 0;
  const called = (title ?? (isEmpty && relative ? relative.title : own))
    .replace(sooner ? hoursBefore : /(?!)/, '')
    .replace(/\s+/g, ' ')
    .trim();
  // "ساعت قبلش" alone was said of what stands before it.
  if (sooner && !called) return;
  // Of "هر شنبه" the day is gone.
  const what = withSum(question, called.replace(/^هر\s+|\s+هر$/gu, ''));
  if (!what || /^(?:بذار|بزار|بساز)$/u.test(what)) {
    question.takeAll();
    return {
      text: t('چه چیزی را و چه وقت یادت بیندازم؟', 'What should I remind you of, and when?', 'بماذا أذكّرك ومتى؟'),
      isAsking: true,
    };
  }
  question.takeAll();
  const onDay = (day: Date) => new Date(+startOfDay(day) + ((hour?.ofDay ?? usualHour) - sooner) * minute);
  const day = relative?.day ?? time?.from ?? startOfDay(now);
  const said = hour?.ahead === undefined ? onDay(day) : new Date(now + hour.ahead * minute);
  const isGone = +said <= now && dayNumber(day) === dayNumber(now);
  // "At 8" is the next time that it is eight; "Saturday" the next one whose hour is still to come.
  const next = () =>
    (time && !told?.ahead && !ofMorning.test(question.text) && laterToday(said, now, !hour)) ||
    onDay(startOfDay(now, told?.ahead ? 7 : 1));
  const at = isGone ? next() : said;
  if (+at <= now) return whenIsIt(basis);
  return sure(basis, {
    type: 'create_reminder',
    summary: what,
    payload: { title: what, headline: what, at: at.toISOString() },
    fields: [
      ...field(
        t('وقت', 'Time', 'الوقت'),
        t(
          `${formatJalaliDateLong(at, language)}، ${timeOfDay(at)}`,
          `${formatJalaliDateLong(at, language)}, ${timeOfDay(at)}`,
          `${formatJalaliDateLong(at, language)}، ${timeOfDay(at)}`,
        ),
      ),
    ],
  });
}
