// What is owned and traded, in the words of the market: a "سکه تمام بهار" is a "سکه امامی", and two of them are "دو تا".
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

const spoken = /(?<!\p{L})(?:ربع[\s‌]?سکه|نیم[\s‌]?سکه|سکه|طلا|دلار|یورو)/u;

/** Who asks for a price in few words is heard even where nothing was marked. */
export const heldIn = ({ marks, text }: Meant): string | undefined => {
  const what = marks.what ?? text.match(spoken)?.[0];
  return what && tradedAs(what);
};

const counts: readonly (readonly [said: RegExp, count: string])[] = [
  [/^نصف/u, 'نصف'],
  [/^(?:یکی|یه ?دونه|ی$)/u, 'یک'],
  [/^(?:دو ?تا|هر ?دو)/u, 'دو تا'],
  [/^سه ?تا/u, 'سه تا'],
  [/^هزار/u, '۱۰۰۰ تا'],
];

/** "یکیشو" of the coins, "چهار گرمه" of gold, "۵۰۰ تا" of the dollars. */
export function counted(count: string | undefined, name: string): string {
  if (!count) return name;
  const plain = counts.find(([said]) => said.test(count))?.[1] ?? count.replace(/گرمه$/u, 'گرم');
  return `${name === 'دلار' ? plain.replace(/ ?تا$/u, '') : plain} ${name}`;
}
