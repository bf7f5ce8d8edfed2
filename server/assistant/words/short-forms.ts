// As people type in a hurry: "چن شد", "ی چیزی ک خریدم", "۳۵۰ت".
import { spelled, type Word } from './spelling.ts';

const table = `
  یه: ی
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
  چنده: چنه چنس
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

/** @param isName what the household writes just so stays */
export const spelledOut = (words: readonly Word[], isName: (word: string) => boolean): readonly Word[] =>
  words.map((one, at) => {
    // "۳۵۰ت"
    const isToman = one.word === 'ت' && /^\d/.test(words[at - 1]?.word ?? '');
    const meant = isToman ? 'تومن' : whole.get(one.word);
    return meant && !isName(one.word) ? { ...one, word: meant } : one;
  });
