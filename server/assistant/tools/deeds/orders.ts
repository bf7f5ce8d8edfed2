// What somebody wants done with a record: "حذفش کن", "ببرش رو هشت تومن", "بنداز خرداد", "لطفاً لغو شود".

import type { Reading } from '../../reading.ts';
import { isAskedIn } from '../../words/asking.ts';
import { withoutOwner } from '../../words/endings.ts';
import { callIn } from './call.ts';
import { type Clause, clausesOf, isPersian } from './clauses.ts';
import { sumsIn } from './mistaken.ts';

export type Order = 'remove' | 'keep' | 'more' | 'less' | 'set' | 'change';

const listed = (words: string): ReadonlySet<string> => new Set(words.trim().split(/\s+/));

/** With a verb that merely helps: "حذف کن", "پاک بشه". */
const removing = listed('پاک حذف لغو کنسل قطع متوقف باطل تعطیل خاموش بیخیال');
const changing = listed('تغییر عوض اصلاح ویرایش درست تبدیل تنظیم تعیین جابجا منتقل موکول');
const raising = listed('زیاد زیادتر بیشتر بالا بالاتر اضافه افزایش');
const lowering = listed('کم کمتر پایین پایینتر کاهش');
/** These say it all by themselves: "ببر", "برسون", "بنداز". */
const setting = listed('کرد برد رسوند گذاشت انداخت زد داد اورد نوشت ساخت');
const helping = listed('کرد شد گشت گردید نمود فرمود داد برد اورد');
const wishing = listed('میخوام میخوایم میخواستم میخواستیم خواستم باید میشه لطفا لطفاً ممنون خواهشا بیزحمت');

/** "یه زنگ بزن", "خبر بده": these ask to be called back. */
const calling = listed('زنگ خبر تلنگر هشدار یادم بهم به الارم ندا صدا پیام پیامک');
const saying = /^(?:گفت|میگفت|میگه|میگن|میگم)/;
/** Somebody wants it, and does not tell of it. */
export function isOrder({ deed, from, to }: Clause, { words }: Pick<Reading, 'words'>): boolean {
  if (deed?.tense !== 'wish' || calling.has(deed.noun)) return false;
  // "قصاب گفت بعدا بده" is somebody else's order.
  if (words.slice(Math.max(0, from - 1), deed.at).some(({ word }) => saying.test(word))) return false;
  if (deed.who === 'you') return true;
  // "حذف بشه", "میخوام حذف کنم"
  const isPassive = deed.who === 'he' && /^(?:شد|گشت|گردید|بود)$/.test(deed.verb);
  return isPassive || (deed.who === 'me' && words.slice(from, to).some(({ word }) => wishing.has(word)));
}

export function orderIn(clause: Clause, { words }: Pick<Reading, 'words'>): Order | undefined {
  const { deed, from, to } = clause;
  if (!deed || !isOrder(clause, { words })) return;
  const { verb, isNot } = deed;
  const said = words.slice(from, to).map(({ word }) => withoutOwner(word));
  const has = (all: ReadonlySet<string>) => said.some((word) => all.has(word));
  const isRemoving =
    // "از پس‌انداز پول بردارم", "از هدف کیش ۵ تومن بردار" take money, and no record away.
    (verb === 'برداشت' && deed.who !== 'me' && !words.some(({ word }) => word === 'از')) ||
    (verb === 'زد' && deed.noun === 'خط') ||
    (verb === 'اورد' && deed.noun === 'در') ||
    verb === 'دراورد' ||
    verb === 'بست' ||
    (helping.has(verb) && has(removing));
  if (isRemoving) return isNot ? 'keep' : 'remove';
  // "دیگه هر ماه ننویسش"
  const isStopped = /^(?:نوشت|زد|کرد)$/.test(verb) && /^(?:ثبت|دیگه|ماه|خودت|خودکار|)$/.test(deed.noun);
  if (isNot) return isStopped ? 'remove' : undefined;
  if (has(raising)) return 'more';
  if (has(lowering)) return 'less';
  if (has(changing) && helping.has(verb)) return 'change';
  // "باید یه تومن بهش بدم" is for me to do.
  const isMade = deed.who === 'he' && verb === 'شد' && deed.noun !== '';
  // "میخوام برای قهوه بودجه بذارم"
  const isMyWish = /^(?:گذاشت|ساخت)$/.test(verb) && said.some((word) => /^میخوا(?:م|یم)$/.test(word));
  return isMade || isMyWish || (deed.who === 'you' && setting.has(verb)) ? 'set' : undefined;
}

const wrongly = /نادرست|صفر اضاف|صفر زیاد|اشتباه(?:ی)? (?:زد|ثبت|نوشت)/u;
/** "۵۰۰ بنداز رو لپ‌تاپ" */
const puttingBy =
  /(?:بنداز|بذار|بزار|بگذار|بریز)\S*\s(?:رو|روی|تو|توی)\s|(?:این ماه|ماهی|بودجه).*\sبش(?:ه|ود)\s+[\d۰-۹]/u;
/** "۱۳۰ بود نه ۳۰۰" */
const notSo = /بود(?:ه)? نه\s+(?:[\d۰-۹]|یک|دو|سه|چهار|پنج|شش|هفت|هشت|ده|بیست|سی|چهل|صد)|غلط (?:رف|زد|نوشت)/u;

/** "اون ۶۲۰ تومن مرغ اشتباهه، ۵۶۰ بود", "اسنپ ۳۸۷ بود، من ۳۷۸ زدم" */
const isSumWrong = (reading: Reading): boolean =>
  /اشتباه|غلط|نادرست|(?:نوشت|زد)(?:م|ی)\s.*\s(?:ولی|اما)\s.*(?<!\p{L})بوده?(?!\p{L})|(?<!\p{L})بوده?(?!\p{L}).*\sمن\s[\d۰-۹]\S*(?:\s\S+)?\s(?:زدم|نوشتم|زدی|نوشتی)(?!\p{L})/u.test(
    reading.text,
  ) && sumsIn(reading).mistaken !== undefined;

/** What was recorded is to go or to change, or money to go to something. */
export const isMending = (reading: Reading): boolean => {
  const { text } = reading;
  if (isAskedIn(text) || !isPersian(text)) return false;
  // "اشتباه نوشتم، ۴۵۰ بود" after a proposal mends that one.
  const isWrong = wrongly.test(text) || notSo.test(text) || isSumWrong(reading);
  if ((isWrong && !reading.corrected) || puttingBy.test(text)) return true;
  return clausesOf(reading).some((clause) => /^(?:remove|change)$/.test(orderIn(clause, reading) ?? ''));
};

/** Somebody wants something done, and does not merely tell of it. */
export const isWanted = (reading: Reading): boolean =>
  isMending(reading) ||
  (!isAskedIn(reading.text) &&
    isPersian(reading.text) &&
    (callIn(reading) !== undefined || clausesOf(reading).some((clause) => orderIn(clause, reading) !== undefined)));

/** "نوشته بودم ۴۸۰ ولی ۴۵۰ است، اصلاح بفرمایید" */
export const mendsSum = (reading: Reading): boolean =>
  !reading.corrected && isMending(reading) && sumsIn(reading).mistaken !== undefined;
