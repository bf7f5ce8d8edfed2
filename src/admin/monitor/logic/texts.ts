// Figures and moments as the monitor writes them, each in one way.
import { dayNumber } from '#core/model/day-number.ts';
import { fileSizeText } from '#core/model/file-size.ts';
import { formatNumber, formatRoughPercent, localizedDigits, toLatinDigits } from '#core/model/format.ts';
import { formatJalaliDate, formatJalaliDateTime, formatJalaliDayMonth, timeOfDay } from '#core/model/jalali.ts';
import type { AppLanguage, Texts, TextTriple } from '#core/model/language.ts';
import { relativeTimeText } from '#core/model/relative-time.ts';
import type { ReadableColor } from '#core/ui/theme/palette.ts';

/** What a text needs of its reader. */
export interface Writing {
  readonly t: Texts;
  readonly language: AppLanguage;
}

/** Stands for what nobody knows. */
export const unknownFigure = '—';

export const countText = (value: number, { language }: Writing): string => formatNumber(value, { language });

/** For a number within a text, which follows it in Arabic and gets its digits with the whole. */
export const inText = (value: number): string => toLatinDigits(formatNumber(value));

const counted =
  (...names: TextTriple) =>
  (value: number, writing: Writing): string => {
    const [persian, english, arabic] = names.map((name) => `${inText(value)} ${name}`) as [string, string, string];
    return writing.t(persian, english, arabic);
  };
export const requestsText = counted('درخواست', 'requests', 'طلبات');
export const callsText = counted('فراخوانی', 'calls', 'استدعاءات');
export const usersText = counted('کاربر', 'users', 'مستخدمين');
export const errorsText = counted('خطا', 'errors', 'أخطاء');
export const timesText = counted('بار', 'times', 'مرات');
export const rowsText = counted('ردیف', 'rows', 'صفوف');

export const percentText = (value: number, { language }: Writing): string => formatRoughPercent(value, language);

export const msText = (ms: number, writing: Writing): string => {
  const time = countText(Math.round(ms), writing);
  return writing.t(`${time} میلی‌ثانیه`, `${time} ms`, `${time} مللي ثانية`);
};

export const bytesText = (bytes: number, { language }: Writing): string =>
  fileSizeText(bytes, language) || `${localizedDigits('0', language)} B`;

/** From the largest unit that it fills: "2 minutes" for 150 seconds. */
export function durationText(seconds: number, { t }: Writing): string {
  const whole = Math.round(seconds);
  const [minutes, hours, days] = [60, 3600, 86_400].map((unit) => Math.floor(whole / unit)) as [number, number, number];
  if (days > 0) return t(`${days} روز`, `${days} days`, `${days} أيام`);
  if (hours > 0) return t(`${hours} ساعت`, `${hours} hours`, `${hours} ساعات`);
  if (minutes > 0) return t(`${minutes} دقیقه`, `${minutes} minutes`, `${minutes} دقائق`);
  return t(`${whole} ثانیه`, `${whole} seconds`, `${whole} ثوانٍ`);
}

/** Of work that takes less than a second, the milliseconds. */
export const workTimeText = (ms: number | null, writing: Writing): string =>
  ms === null ? unknownFigure : ms < 1000 ? msText(ms, writing) : durationText(ms / 1000, writing);

/** For how long the server has been up: to the hour for days, to the minute for hours. */
export function uptimeText(seconds: number, writing: Writing): string {
  const whole = Math.round(seconds);
  const [unit, part] = whole >= 86_400 ? [86_400, 3600] : [3600, 60];
  const rest = whole % unit;
  if (whole < unit || rest < part) return durationText(whole, writing);
  const [large, small] = [whole - rest, rest].map((time) => durationText(time, writing)) as [string, string];
  return writing.t(`${large} و ${small}`, `${large} ${small}`, `${large} و${small}`);
}

export const agoText = (moment: string | null, { language }: Writing, now = Date.now()): string =>
  moment ? relativeTimeText(moment, language, now) : unknownFigure;

export const dayText = (day: string | null, { language }: Writing): string =>
  day ? formatJalaliDate(day, language) : unknownFigure;

export const momentText = (moment: string | null, { language }: Writing): string =>
  moment ? formatJalaliDateTime(moment, language) : '';

/** Of another day with that day: what failed last night did not fail tonight. */
export function clockText(moment: string | null, { t, language }: Writing, now = Date.now()): string {
  if (!moment) return '';
  const clock = localizedDigits(timeOfDay(moment), language);
  if (dayNumber(moment) === dayNumber(now)) return clock;
  return `${formatJalaliDayMonth(moment, language)}${t('،', ',', '،')} ${clock}`;
}

/** The name of a bar: an hour, or the day and the month. */
export function barText(label: string, { language }: Writing): string {
  if (!/^\d{4}-\d\d-\d\d/.test(label)) return localizedDigits(label, language);
  return formatJalaliDayMonth(new Date(`${label.slice(0, 10)}T12:00:00`), language);
}

/** Good below the first limit, bad from the second on. It follows the figure itself, not what is written of it. */
export const toneOf = (value: number, warnAt: number, badAt: number): 'success' | 'warning' | 'danger' =>
  value >= badAt ? 'danger' : value >= warnAt ? 'warning' : 'success';

export const statusTone = (status: number): ReadableColor =>
  status >= 500 ? 'danger' : status >= 400 ? 'warning' : status >= 300 ? 'info' : 'success';

/** Of "2xx" and the like. */
export const classTone = (statusClass: string): ReadableColor =>
  /^[2-5]xx$/.test(statusClass) ? statusTone(Number(statusClass[0]) * 100) : 'textMuted';

const methodTones: Readonly<Record<string, ReadableColor>> = {
  GET: 'info',
  POST: 'success',
  PUT: 'warning',
  PATCH: 'warning',
  DELETE: 'danger',
};
export const methodTone = (method: string): ReadableColor => methodTones[method] ?? 'textMuted';
