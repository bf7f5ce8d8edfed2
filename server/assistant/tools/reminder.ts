// "فردا ساعت ۵ عصر یادم بنداز زنگ بزنم": what to remember, and when.

import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong, formatJalaliDateTime, timeOfDay } from '#core/model/jalali.ts';
import { Reminder, ReminderDaily } from '#core/model/records/reminder.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import { type Answer, listed } from '../tool.ts';
import { hourIn } from '../words/clock.ts';
import type { Period } from '../words/times.ts';
import { entriesOf } from './ledger/entries.ts';
import { meantIn } from './ledger/meant.ts';
import { field, oneDayOf, sure } from './proposing.ts';
import { sayingsOf } from './things/asked.ts';
import { titleOf } from './title.ts';

/** What the person still wants to be reminded of, the next one first, and what rings every day. */
export function reminders(question: Question): Answer | undefined {
  const { t, recordsOf, language } = question.basis;
  const named = question.allNamed('reminder').map(({ id }) => id);
  const isMeant = ({ id }: { readonly id: string }) => named.length === 0 || named.includes(id);
  const dated = recordsOf('reminder', Reminder)
    .filter(({ active, doneAt, at }) => active && !doneAt && at)
    .filter(isMeant)
    .sort((a, b) => Date.parse(a.at!) - Date.parse(b.at!))
    .map(({ title, at }) => `${title}: ${formatJalaliDateTime(at!, language)}`);
  const daily = recordsOf('reminder_daily', ReminderDaily)
    .filter(({ active, title }) => active && title.trim())
    .filter(isMeant)
    .map(({ title, timeOfDay }) =>
      t(`${title}: هر روز ${timeOfDay}`, `${title}: every day at ${timeOfDay}`, `${title}: كل يوم ${timeOfDay}`),
    );
  const all = [...dated, ...daily];
  return {
    text: all.length > 0 ? listed(all) : t('یادآوری نداری.', 'You have no reminders.', 'لا تذكيرات لديك.'),
    links: [{ title: t('یادآورها', 'Reminders', 'التذكيرات'), route: '/app/reminders' }],
  };
}

const usualHour = 9 * 60;
const minute = 60_000;

/** The sentence without the time and the words that only ask to be reminded, as it was typed. */
function whatOf({ reading }: Question, gone: ReadonlySet<number>): string {
  const { words, text, times, heard, corrected = [], talk = [] } = reading;
  // What was said to put it right is nothing to remember.
  const [mended] = corrected;
  const aside = mended ? talk.filter(({ from }) => from > mended.from) : [];
  const isGone = (at: number) =>
    gone.has(at) ||
    [...times, ...corrected, ...aside].some(({ from, to }) => at >= from && at < to) ||
    heard.some(({ from, to, marks }) => marks.includes('remind') && at >= from && at < to);
  const left = words.flatMap((word, at) => (isGone(at) ? [] : [{ ...word, at }]));
  return left
    .map(({ from, to }) => text.slice(from, to))
    .join(' ')
    .replace(
      /^(?:(?:که|بهم بگو|بهم بگید|بهم خبر بده|بهم زنگ بزن|خبرم کن|حواسم باشه|فراموش نکنم|فراموش نکنیم|فرمایید|بفرمایید|نمایید|یه|یک|بزار|ست کن|تنظیم کن|ثبت کن|برای|واسه|لطفا|لطفاً|به من|برام|برایم|کن|کنید|کنین|بذار|بده|to|that|please|أن|ب)\s+)+/iu,
      '',
    )
    .replace(/(?:\s+(?:to|که|نه|at|on))+$/iu, '')
    .trim();
}

interface BeforeDue {
  readonly day: Date;
  readonly title: string;
  /** The words that only say before what. */
  readonly said: ReadonlySet<number>;
}

const linking = /^(?:از|چک|قسط|سررسید|سررسیدش|موعد|موعدش|وام|بدهی)$/;

/** "دو روز قبل چک مدرسه", "یه روز قبل از قسط ماشین": counted from when that is due. */
function beforeDue({ basis, reading }: Question): BeforeDue | undefined {
  const { words, times } = reading;
  const [time] = times;
  const isBefore =
    time?.period.kind === 'day' && words.slice(time.from, time.to).some(({ word }) => /^قبل(?:ش)?$/.test(word));
  const meant = isBefore ? meantIn(reading, sayingsOf(reading), entriesOf(basis)) : undefined;
  const [entry, ...others] = meant?.entries ?? [];
  const due = entry?.dues.find(({ date }) => dayNumber(date) >= dayNumber(basis.now));
  if (!time || !due || others.length > 0) return;
  const said = new Set(meant!.places);
  for (const place of meant!.places) for (let at = place - 1; linking.test(words[at]?.word ?? ''); at--) said.add(at);
  return {
    title: entry!.thing.title,
    day: startOfDay(due.date, dayNumber(time.period.from) - dayNumber(basis.now)),
    said,
  };
}

/** "تا ۲۰ دی وقت داره": on its last day. */
const deadlineOf = (time: Period, now: number): Period =>
  time.kind === 'span' && +time.from <= now && +time.to > now
    ? { ...time, kind: 'day', from: startOfDay(time.to, -1) }
    : time;

export const repeated = ({ t }: Basis): Answer => ({
  text: t(
    'یادآور تکراری را در صفحه‌ی یادآورها بگذار.',
    'Set a reminder that repeats on the page of reminders.',
    'ضع تذكيرًا متكررًا في صفحة التذكيرات.',
  ),
  links: [{ title: t('یادآورها', 'Reminders', 'التذكيرات'), route: '/app/reminders' }],
  isAsking: true,
});

export function reminder(question: Question): Answer | undefined {
  const { basis, reading } = question;
  // "چه یادآوری‌هایی دارم؟" sets none.
  if (question.has('list', 'which', 'count') && question.has('own') && reading.times.length === 0) return;
  if (question.has('aDay', 'aWeek', 'aMonth', 'aYear')) return repeated(basis);
  return remindOf(question, { when: question, relative: beforeDue(question) });
}

interface Called {
  /** The part of the sentence that says when. */
  readonly when: Question;
  /** The day that was counted from another. */
  readonly relative?: BeforeDue | undefined;
  /** Else it is what remains of the sentence. */
  readonly title?: string;
}

export function remindOf(question: Question, { when, relative, title }: Called): Answer | undefined {
  const { basis } = question;
  const { t, now, language } = basis;
  const hour = hourIn(when.reading.words);
  const told = oneDayOf(when);
  const time = told && deadlineOf(told.ahead ?? told, now);
  const isUnread =
    hour === 'unread' ||
    (when.reading.times.length > 0 && !time && !relative) ||
    (time !== undefined && time.kind !== 'day' && !relative) ||
    (when.has('before') && !relative);
  const whenIsIt: Answer = {
    text: t(
      'وقتش را نفهمیدم؛ بگو چه روزی و چه ساعتی یادت بیندازم.',
      'I did not get the time. Say on which day and at what time to remind you.',
      'لم أفهم الوقت. قل في أي يوم وساعة أذكّرك.',
    ),
    isAsking: true,
  };
  // "وقتی حقوقم اومد خبرم کن": nobody knows on which day that is.
  const isSupposed =
    !hour && !time && !relative && /^(?:اگه|اگر|وقتی|هر\s?وقت|when|if|once|إذا|لما|عندما)\s/u.test(question.text);
  if (isUnread || isSupposed) return whenIsIt;
  const gone = new Set([...(hour?.said ?? []), ...(relative?.said ?? [])]);
  // "قبض آب آمده، مهلتش ۲۵ دی است" orders nothing, and yet has to be remembered.
  const isOrdered = question.has('remind') || !/مهلت|هنوز/u.test(question.text);
  const own = isOrdered ? whatOf(question, gone) : titleOf(question, () => false);
  const what = title ?? (own || (relative?.title ?? ''));
  if (!what || /^(?:بذار|بزار|بساز)$/u.test(what)) {
    question.takeAll();
    return {
      text: t('چه چیزی را و چه وقت یادت بیندازم؟', 'What should I remind you of, and when?', 'بماذا أذكّرك ومتى؟'),
      isAsking: true,
    };
  }
  question.takeAll();
  const onDay = (day: Date) => new Date(+startOfDay(day) + (hour?.ofDay ?? usualHour) * minute);
  const day = relative?.day ?? time?.from ?? startOfDay(now);
  const said = hour?.ahead === undefined ? onDay(day) : new Date(now + hour.ahead * minute);
  // "At 8" is the next time that it is eight; "Saturday" the next one whose hour is still to come.
  const isToday = dayNumber(day) === dayNumber(now);
  const at = +said <= now && isToday ? onDay(startOfDay(now, time?.ahead && time.from !== day ? 7 : 1)) : said;
  if (+at <= now) return whenIsIt;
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
