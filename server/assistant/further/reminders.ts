// "یه ماه قبلش یادم بنداز", "نه یکشنبه", "یادم بنداز فردا بدم": a reminder of what was spoken of, or another time for one.
import { addMonths, formatJalaliDateLong, jalaliToDate, timeOfDay, toJalali } from '#core/model/jalali.ts';
import type { Reading } from '../reading.ts';
import { givenAt, type Outcome, type Talk } from '../talk.ts';
import { readFor } from '../understand.ts';
import { hourIn, type SpokenHour } from '../words/clock.ts';
import { wordsOf } from '../words/spelling.ts';
import { openForm } from './open-form.ts';
import { firstOf } from './roads.ts';
import { entryTold, has, isForm, nameTold, typed } from './told.ts';

/**
 * Each word is tested by itself, so this lists what may stand beside a new day or hour without
 * making the message about something else.
 */
const puttingOff =
  /^(?:نه|ببخشید|پس|بذارش|بزارش|بذار|بزار|بندازش|ببرش|کن|بکنش|باشه|بشه|برای|واسه|به|منظورم|اشتباه|شد|گفتم|همین|همون|بهتره|خوبه|عوض|عوضش|تغییر|تغییرش|بده)$/u;
/**
 * Lets a figure such as «۶ و نیم» count as an hour even when it was not read as a plain count.
 */
const ofQuarters = /\sو\s(?:نیم|نصف|ربع)$/u;
/** "نه ۶", "بکنش ۶ و نیم" */
function hourAlone(reading: Reading): SpokenHour | undefined {
  // Works for exactly one figure and no time. The figure is put after «ساعت» and read again by
  // hourIn, so that a bare number follows the same rules as a spoken hour.
  const { words, times, counts, amounts } = reading;
  const [figure, ...others] = [...counts, ...amounts];
  const isHour = counts.some(({ unit, value }) => unit === '' && value <= 24);
  if (!figure || others.length + times.length > 0) return;
  const said = typed(reading, figure);
  const hour = isHour || ofQuarters.test(said) ? hourIn(wordsOf(`ساعت ${said}`)) : undefined;
  if (hour === undefined || hour === 'unread') return;
  // The positions hourIn gives belong to the rebuilt phrase, so they are replaced by those of the
  // figure in the real message. otherMoment needs these to tell which words are accounted for.
  return { ...hour, said: new Set(words.flatMap((_, at) => (at >= figure.from && at < figure.to ? at : []))) };
}
/**
 * Hours of the day are counted here in minutes from midnight.
 */
const noon = 12 * 60;
const twoDigits = (count: number) => String(count).padStart(2, '0');

/** "نه یکشنبه", "نه ساعت ۱۱", "بذارش برای دوشنبه عصر ساعت ۵" after a reminder. */
function otherMoment(talk: Talk, reading: Reading): Outcome | undefined {
  const { words, times, text } = reading;
  const [time, ...others] = times;
  const hour = hourIn(words) ?? hourAlone(reading);
  // Needs a day or an hour, at most one time, and an hour that could be read and is not one
  // counted ahead from now.
  if (hour === 'unread' || hour?.ahead !== undefined || !(time || hour) || others.length > 0) return;
  const isSaid = (at: number) => hour?.said.has(at) || (time !== undefined && at >= time.from && at < time.to);
  // One word that belongs neither to the moment nor to puttingOff ends this road, since the
  // message then says more than a new time.
  const isAlone = words.every(({ word }, at) => isSaid(at) || puttingOff.test(word));
  const form = isAlone ? openForm(talk) : undefined;
  const { type, payload } = form?.answer.action ?? {};
  if (!form || type !== 'create_reminder') return;
  const before = new Date(String(payload?.at));
  // If only an hour was said, the day stays that of the open reminder.
  const day = time ? typed(reading, time) : formatJalaliDateLong(before, 'fa');
  // "نه ۶" after five in the afternoon
  const isLater = (hour?.ofDay ?? noon) < noon && before.getHours() >= 12 && !/صبح/u.test(text);
  // With the old reminder at 17:00, «نه ۶» gives 360 minutes, which becomes 1080 and so 18:00.
  // «صبح» in the message keeps it at 06:00. With no hour said, ofDay stays undefined and the old
  // clock time is kept below.
  const ofDay = hour?.ofDay === undefined ? undefined : hour.ofDay + (isLater ? noon : 0);
  const clock =
    ofDay === undefined ? timeOfDay(before) : `${twoDigits(Math.floor(ofDay / 60))}:${twoDigits(ofDay % 60)}`;
  // The whole reminder is said again in one sentence and asked with no earlier turns, so day, hour
  // and title must all be in it.
  const anew = `${day} ساعت ${clock} یادم بنداز ${String(payload?.title)}`;
  const outcome = talk.askedAt([], anew);
  // `replaces` carries the id of the turn that held the old form, which ties the new form to it.
  return isForm(outcome) ? { ...outcome, said: [anew], replaces: form.turn.id } : undefined;
}

/**
 * The lookahead at the end keeps the pattern from stopping in the middle of a longer word.
 */
const before = /(?:(?:پیش|قبل)\s(?:از\s)?(?:آن|اون|این|موعد\S*|سررسید\S*)|قبلش|پیشش)(?!\p{L})/u;

/** "دو روز قبلش یادم بنداز" after a cheque. */
function remindBefore(talk: Talk, reading: Reading): Outcome | undefined {
  const name = has(reading, 'remind') && before.test(reading.text) ? nameTold(talk) : undefined;
  if (!name) return;
  // «دو روز قبلش یادم بنداز» becomes «دو روز پیش از ... یادم بنداز» with the told name in the gap,
  // so the distance in time stays as it was typed.
  const anew = reading.text.replace(before, `پیش از ${name}`);
  const outcome = talk.askedAt([], anew.replace(/یادآوری (?:شود|فرمایید|بفرمایید)/u, 'یادآوری کن'));
  // "خرج خانه" is an account, and no "اینترنت خانه" that falls due.
  const title = outcome.answer?.action?.summary ?? '';
  // Everything up to the opening quote and the closing quote itself are dropped on both sides
  // before comparing. One name may be longer than the other, so either may contain the other.
  const own = name.replace(/^.*«|»/gu, '');
  const isOfThat = title.includes(own) || own.includes(title.replace(/^.*«|»/gu, ''));
  return isForm(outcome) && isOfThat ? { ...outcome, said: [] } : undefined;
}

/**
 * The deed must end the message, because the missing object is put right in front of it.
 */
const bareDeed = /(?<!\p{L})(?:بد(?:م|یم)|بپرداز(?:م|یم)|پرداخت کن(?:م|یم)|واریز کن(?:م|یم)|تسویه کن(?:م|یم))\s*$/u;

/** "یادم بنداز فردا بدم" after a debt. */
function remindToPay(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, pieces, amounts } = reading;
  // A piece or an amount would mean that the message names its own object, and then nothing has to
  // be borrowed from the talk.
  const isBare = has(reading, 'remind') && bareDeed.test(text) && pieces.length + amounts.length === 0;
  const title = isBare ? (entryTold(talk)?.thing.title ?? nameTold(talk)) : undefined;
  // «یادم بنداز فردا بدم» gets the title and «رو» before «بدم». The replacement is a function, so
  // a dollar sign in a title is taken literally.
  const outcome =
    title &&
    talk.askedAt(
      [],
      text.replace(bareDeed, (deed) => `${title.replace(/[«»]/g, '')} رو ${deed}`),
    );
  return outcome && isForm(outcome) ? { ...outcome, said: [] } : undefined;
}

/**
 * The promise must stand right before the reminder words, which the lookahead leaves in the text.
 */
const promised = /(?<!\p{L})می[\s\u200c]?(?:دم|دیم|دهم)\s(?=یادم|یادآوری)/u;

/** "فردا میدم یادم بنداز" after an instalment */
function remindOfPromise(talk: Talk, { text, pieces, amounts }: Reading): Outcome | undefined {
  const isBare = promised.test(text) && pieces.length + amounts.length === 0;
  const title = isBare ? nameTold(talk)?.replace(/[«»]/g, '') : undefined;
  // The promise is cut out and comes back at the end as what to be reminded of: «فردا میدم یادم
  // بنداز» turns into «فردا یادم بنداز ... رو بدم».
  const outcome = title && talk.askedAt([], `${text.replace(promised, '')} ${title} رو بدم`);
  return outcome && isForm(outcome) ? { ...outcome, said: [] } : undefined;
}

/**
 * At most three words may stand between the pronoun and the reminder word, so a longer message is
 * not taken for this.
 */
const onlyThat =
  /^(?:(?:خب|باشه|پس)\s)?(?:این|اون|آن|همین|همون|همان)(?:و|\s(?:رو|را))?\s(?=(?:\S+\s){0,3}?(?:یادم|یادآوری|خبرم))/u;

/** "اونو یادم بنداز" after what is most urgent. */
function remindOfThat(talk: Talk, { text, pieces }: Reading): Outcome | undefined {
  const title = onlyThat.test(text) && pieces.length === 0 ? nameTold(talk)?.replace(/[«»]/g, '') : undefined;
  const outcome = title && talk.askedAt([], text.replace(onlyThat, `${title} رو `));
  return outcome && isForm(outcome) ? { ...outcome, said: [] } : undefined;
}

const earlier = /(?<!\p{L})(یه|یک|دو|سه)\s(ماه|هفته)\s(?:قبل|پیش|جلوتر|زودتر)(?:ش|\sاز\s(?:اون|آن))?(?!\p{L})/u;
const reminding =
  /(?<!\p{L})(?:(?:بهم|به من|یه|لطفاً?|باید)\s)?(?:یادم\s(?:بنداز|بیار|باشه)\S*|خبرم\s(?:کن|بده)\S*|(?:یادآوری|یادآور)\s?(?:کن|شو|بذار|بزار|بساز)\S*|(?:خبر|هشدار)\s?(?:بده|کن|بذار)\S*|بگو|بگید)(?:\sکه)?(?!\p{L})/u;
/**
 * Must hold each count word that `earlier` and `afterwards` can capture, as both lookups go
 * without a check for undefined.
 */
const numbers: Readonly<Record<string, number>> = { یه: 1, یک: 1, دو: 2, سه: 3 };

/** "یه ماه قبلش خبرم کن" after until when something runs. */
function remindedBefore(talk: Talk, reading: Reading): Outcome | undefined {
  const [, many = '', unit] = has(reading, 'remind', 'alert') ? (earlier.exec(reading.text) ?? []) : [];
  const told = unit ? (givenAt(talk)?.answer?.text ?? '') : '';
  const name = told ? nameTold(talk) : undefined;
  // The date comes from reading the text of the given answer again. It has to hold exactly one
  // time, or it would be unclear which one to count back from.
  const [time, ...others] = name ? readFor(talk.listener, told).times : [];
  const { now } = talk.listener.basis;
  const period = time?.period.ahead ?? time?.period;
  if (!period || others.length > 0 || +period.to <= now) return;
  // The period's end is exclusive. One millisecond less keeps the date on its last day instead of
  // the day after.
  const end = new Date(+period.to - 1);
  const { year, month, day } = toJalali(end);
  const back = numbers[many]!;
  const then = addMonths({ year, month }, -back);
  // The day is cut to fit the earlier month: 30 Azar less one month gives 29 Aban. From the
  // seventh month on the limit is 29, which fits even a short Esfand. Weeks are plain spans of
  // seven days.
  const at =
    unit === 'ماه'
      ? jalaliToDate(then.year, then.month, Math.min(day, then.month > 6 ? 29 : 31))
      : new Date(+end - back * 7 * 86_400_000);
  // Counting back can land in the past, and no reminder is proposed for that.
  if (+at <= now) return;
  const what = reading.text.replace(earlier, '').replace(reminding, '').trim();
  // More than two words left over are taken as the user's own message. Anything shorter is likely
  // a remnant, and the told name is used instead.
  const isSaid = what.split(/\s+/).length > 2;
  const outcome = talk.askedAt([], `${formatJalaliDateLong(at, 'fa')} یادم بنداز ${isSaid ? what : name}`);
  return outcome.answer?.action?.type === 'create_reminder' ? { ...outcome, said: [] } : undefined;
}

const afterwards = /(?<!\p{L})(?:(یه|یک|دو|سه)\s)?(روز|هفته)\s?(?:ی\s)?(?:بعدش|بعد از (?:اون|آن)|پس از آن)(?!\p{L})/u;

/** "یه روز بعدش یادم بنداز چک کنم" after when an instalment comes. */
function remindedAfter(talk: Talk, reading: Reading): Outcome | undefined {
  // Without a count word, «روز بعدش» means one day.
  const [, many = 'یک', unit] = has(reading, 'remind', 'alert') ? (afterwards.exec(reading.text) ?? []) : [];
  const told = unit ? (givenAt(talk)?.answer?.text ?? '') : '';
  const { now } = talk.listener.basis;
  const days = told ? readFor(talk.listener, told).times.map(({ period }) => period.ahead ?? period) : [];
  // Unlike remindedBefore, this accepts several times in the answer and takes the first single day
  // that is still to come.
  const day = days.find(({ kind, from }) => kind === 'day' && +from > now);
  if (!day) return;
  // Counted from the start of that day: «دو هفته بعدش» adds 2 * 7 days.
  const at = new Date(+day.from + numbers[many]! * (unit === 'روز' ? 1 : 7) * 86_400_000);
  const what = reading.text.replace(afterwards, '').replace(reminding, '').trim();
  const outcome = talk.askedAt([], `${formatJalaliDateLong(at, 'fa')} یادم بنداز ${what || nameTold(talk)}`);
  return outcome.answer?.action?.type === 'create_reminder' ? { ...outcome, said: [] } : undefined;
}

/**
 * «یه ماه قبلش» fits both `earlier` and `before`, so remindedBefore is listed ahead of
 * remindBefore. «دو روز قبلش» fits only the latter, as `earlier` knows months and weeks alone.
 */
export const reminded = firstOf([
  remindedAfter,
  remindedBefore,
  remindBefore,
  remindOfThat,
  remindOfPromise,
  remindToPay,
  otherMoment,
]);
