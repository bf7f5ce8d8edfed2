// "از وقتی جابه‌جا شدیم چقدر خرج کردیم": a time that nobody wrote down is asked for.
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';

export const isSinceEvent = ({ reading, text }: Question): boolean =>
  reading.times.length === 0 && /از (?:وقتی|روزی|زمانی)/u.test(text);

export function sinceWhen({ basis: { t }, takeAll }: Question): Answer {
  takeAll();
  return {
    text: t(
      'روزش ثبت نشده است. از چه تاریخی حساب کنم؟',
      'That day is not recorded. Since which date shall I count?',
      'ذلك اليوم غير مسجّل. منذ أي تاريخ أحسب؟',
    ),
    isAsking: true,
  };
}
