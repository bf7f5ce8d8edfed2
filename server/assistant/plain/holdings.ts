// What is owned and traded, in the words of the market: a "سکه تمام بهار" is a "سکه امامی", and two of them are "دو تا". Names stand
// in guillemets, so that nothing else is heard in them.
import type { Meant } from './ways.ts';

const names: readonly (readonly [said: RegExp, name: string])[] = [
  [/^(?:سهام|سهم|بورس)(?:ا|م|مون|مان|ها|و)?$/u, 'صندوق سهام'],
  [/^سهام خودرو/u, 'سهام شرکت خودرو'],
  [/صندوق|سهام|سهم/u, ''],
  [/پارسیان|سکه[\s‌]?(?:ی )?گرمی/u, 'سکه پارسیان'],
  [/ربع/u, 'ربع‌سکه'],
  [/نیم[\s‌]?سکه/u, 'نیم‌سکه'],
  [/امامی|تمام|سکه.*بهار/u, 'سکه امامی'],
  [/^گرم (?:طلا|۱۸)|آب[\s‌]?شده|دست دوم|هج?یج?ده$|^سرویس|^نیم[\s‌]?ست/u, 'طلا'],
  [/^طلا(?:ها|های|هام|هامو|مون|ی زینتی)$/u, 'طلا'],
  [/^(?:مثقال|مظنه)$/u, 'مثقال طلا'],
  [/^دلار/u, 'دلار'],
  [/^لیر/u, 'لیر ترکیه'],
];

export const tradedAs = (what: string): string => names.find(([said]) => said.test(what))?.[1] || what;

/** "سکه" in the house are those of all kinds. */
export const heldAs = (what: string): string =>
  /^سکه(?:[\s‌]?(?:م|مون|مونو|ها|های|هام|هامو|هامون|هامونو|هایی))?$/u.test(what) ? 'سکه‌ها' : tradedAs(what);

/** Of jewels only the weight is known. */
export const isGold = (what: string): boolean => /طلا|النگو|گردنبند|انگشتر|گوشواره|دستبند|زنجیر|پلاک/u.test(what);
export const isTraded = (what: string): boolean =>
  isGold(what) || /سکه|ربع|امامی|دلار|یورو|تتر|لیر|سهم|سهام|صندوق/u.test(what);

const spoken = /(?<!\p{L})(?:ربع[\s‌]?سکه|نیم[\s‌]?سکه|سکه|طلا|دلار|یورو|ماشین|زمین|باغ|آپارتمان|صندوق)/u;

/** Who asks in few words is heard even where nothing was marked. */
export const thingIn = ({ marks, text }: Meant): string | undefined =>
  marks.what ?? marks.what2 ?? text.match(spoken)?.[0];

export const named = (name: string): string => `«${name}»`;

const counts: readonly (readonly [said: RegExp, count: string])[] = [
  // "نصف گرم" is no half of what is owned.
  [/^نصف(?! (?:گرم|مثقال))/u, 'نصف'],
  [/^(?:یکی|یه ?دونه|یدونه|یه$|ی$)/u, 'یک'],
  [/^(?:دو ?تا|هر ?دو)/u, 'دو تا'],
  [/^سه ?تا/u, 'سه تا'],
  [/^هزار/u, '۱۰۰۰ تا'],
];

/** "یکیشو" of the coins, "چهار گرمه" of gold, "۵۰۰ تا" of the dollars. */
export function counted(count: string | undefined, name: string): string {
  if (!count) return named(name);
  const plain =
    counts.find(([said]) => said.test(count))?.[1] ?? count.replace(/^یه /u, 'یک ').replace(/گرمه$/u, 'گرم');
  return `${name === 'دلار' ? plain.replace(/ ?تا$/u, '') : plain} ${name && named(name)}`.trim();
}

/** "پس‌انداز" alone is also what is saved, and "حقوقم" what is earned. */
export const accountAs = (said: string): string =>
  /^حقوق(?:م| خودم)$/u.test(said) ? 'حساب خودم' : said.replace(/^(?=پس|کیف)/u, 'حساب ');

const isMoney = /هزار|میلیون|ملیون|میلیارد|توم[اـ]?ن|الف|ریال|[\s\d۰-۹][مت]$/u;

/** "۵۰۰", "ده تا", "یه میل": money, whatever is left out. */
export function sumAs(amount: string): string {
  const said = amount.replace(/ ?تا$/u, '').replace(/میل$/u, 'میلیون');
  return isMoney.test(said) ? said : `${said} تومن`;
}
