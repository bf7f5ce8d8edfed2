// How long ago something happened, in words.
import { toPersianDigits } from './format.ts';
import { formatJalaliDate, type When } from './jalali.ts';
import type { AppLanguage } from './language.ts';

/** A time ahead reads like one past. Older than a week: the date. */
export function relativeTimeText(time: When, language: AppLanguage, now: number): string {
  const seconds = Math.floor(Math.abs(now - +new Date(time)) / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  const say = (persian: string, english: string) => (language === 'fa' ? toPersianDigits(persian) : english);
  if (minutes < 1) return say('چند لحظه پیش', 'just now');
  if (hours < 1) return say(`${minutes} دقیقه پیش`, `${minutes} min ago`);
  if (days < 1) return say(`${hours} ساعت پیش`, `${hours} hr ago`);
  if (days === 1) return say('دیروز', 'yesterday');
  return days < 7 ? say(`${days} روز پیش`, `${days} days ago`) : formatJalaliDate(time);
}
