// As people type in a hurry: "چن شد", "ی چیزی ک خریدم", "۳۵۰ت".
import { spelled, type Word } from './spelling.ts';

const table = `
  یه: ی
  کردم: کرذم کدرم
  کردیم: کریدم کدریم کردبم
  دادیم: دایدم دادبم
  گرفتیم: گرفیتم گرفتبم
  که: ک
  به: ب
  چه: چ
  اگه: اگ
  نه: ن
  خیلی: خ خعلی
  واسه: واس
  مگه: مگ
  یعنی: ینی
  هنوز: هنو هنووز
  دیگه: دگ دگه دیگ دیه
  نیست: نی نیس
  رفت: رف
  رفته: رقته
  فروخت: فروخ
  گرفت: گرف
  ریخت: ریخ
  فکر: فک
  صبح: صب
  فقط: فق
  وقت: وق وخ
  دفعه: دفه
  بهم: بم
  جمع: جم
  هست: هس
  باید: باس بایس باهاس
  چند: چن چنتومن
  چنده: چنه چنس چندس چندست
  چقدره: چقده چقدس
  امروز: امرو
  دیروز: دیرو
  دیشب: دیشبی
  میخوام: میخام
  میخواد: میخاد
  میخوایم: میخایم
  خواستم: خاستم
  آخری: اخری
`;
const whole: ReadonlyMap<string, string> = new Map(
  table
    .trim()
    .split('\n')
    .flatMap((line) => {
      const [meant = '', short = ''] = line.split(':').map((part) => part.trim());
      return short.split(' ').map((one) => [spelled(one), spelled(meant)] as const);
    }),
);

/** Written to a number: "130ت", "۲م", "۱.۵ش". */
const behindNumber: ReadonlyMap<string, string> = new Map([
  ['ت', 'تومن'],
  ['م', 'میلیون'],
  ['ش', ''],
  ['شو', ''],
]);
const isNumber = ({ word }: Word) => /^\d/.test(word);

const mostDays = 31;

/** @param isName what the household writes just so stays */
export const spelledOut = (words: readonly Word[], isName: (word: string) => boolean): readonly Word[] =>
  words.flatMap((one, at) => {
    const number = words[at - 1];
    const behind = number && isNumber(number) ? behindNumber.get(one.word) : undefined;
    // "بابا ۲م زد", "۱۴ م" and "۱۶.۴م" are millions, "۲۸م" beside another figure is a day.
    const isSurelyMoney =
      number !== undefined &&
      (number.to < one.from || !Number.isInteger(Number(number.word)) || Number(number.word) > mostDays);
    const isDay =
      one.word === 'م' &&
      !isSurelyMoney &&
      (Number(number?.word) > 9 || words.some((other) => other !== number && isNumber(other)));
    if (behind !== undefined && !isDay) return behind ? [{ ...one, word: behind }] : [];
    const meant = whole.get(one.word);
    return [meant && !isName(one.word) ? { ...one, word: meant } : one];
  });
