// How long ago something happened, in words.
import { dayNumber } from './day-number.ts';
import { formatJalaliDateLong, type When } from './jalali.ts';
import { type AppLanguage, textsIn } from './language.ts';
import { words } from './words.ts';

/** Arabic has a form of its own for one, for two and for a few. */
const arabicTime = new Intl.RelativeTimeFormat('ar', { numeric: 'auto' });

/** A time ahead reads like one past. Older than a week: the date. */
export function relativeTimeText(time: When, language: AppLanguage, now: number): string {
  const t = textsIn[language];
  const seconds = Math.floor(Math.abs(now - +new Date(time)) / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (minutes < 1) return t('چند لحظه پیش', 'just now', 'قبل لحظات');
  if (hours < 1) return t(`${minutes} دقیقه پیش`, `${minutes} min ago`, arabicTime.format(-minutes, 'minute'));
  if (hours < 24) return t(`${hours} ساعت پیش`, `${hours} hr ago`, arabicTime.format(-hours, 'hour'));
  // Yesterday ends at midnight and not a day after the hour.
  const days = Math.abs(dayNumber(now) - dayNumber(time));
  if (days === 1) return t('دیروز', 'yesterday', 'أمس');
  if (days >= 7) return formatJalaliDateLong(time, language);
  return t(`${days} روز پیش`, `${days} days ago`, arabicTime.format(-days, 'day'));
}

/** The day on which something happened: today, yesterday, then the date. */
export function dayText(day: When, language: AppLanguage, today: When): string {
  const daysAgo = dayNumber(today) - dayNumber(day);
  if (daysAgo === 0) return textsIn[language](...words.today);
  if (daysAgo === 1) return textsIn[language](...words.yesterday);
  return formatJalaliDateLong(day, language);
}
