import { accountAs, counted, isTraded, named, sumAs, thingIn, tradedAs } from './holdings.ts';
import type { Meant, Way } from './ways.ts';

const isPresent =
  /(?<!پول )(?:کادو|هدیه|پاتختی|پاگشا|چشم.?روشنی)|(?:واسه|برای|برا) (?:عروسی|تولد|عقد)|هدية|gift|present/iu;

const isAll = /(?<!\p{L})(?:همشو?|همه[\s‌]?اش|همه[\s‌]?ش|همشونو|کلشو?)(?!\p{L})/u;

const isOne = /^(?:یک|یه|ی|یکی|یدونه)(?!\p{L})(?! گرم)/u;

const eachOf = (what: string, count = '') => (/گرم/u.test(count) ? 'گرمی' : isTraded(what) ? 'دانه‌ای' : 'هر کدام');

/** "یه ربع سکه از پاسارگاد خریدم ۴۸ تومن": how many, of what, for how much, and which account it touched. */
const deal =
  (verb: string, side: string): Way =>
  (meant: Meant) => {
    const { text, marks } = meant;
    const { count, amount, each, account, to, when, due } = marks;
    // "۱۰۰ یورو" may be one mark.
    const what = marks.what ?? (isTraded(count ?? '') ? '' : thingIn(meant));
    // A swap has two sides.
    // "غرامين وربع" is understood as it was typed.
    if (what === undefined || /عوض|معاوضه|(?:غرام|كيلو)\S*\s?و\s?ربع/u.test(text)) return;
    return [
      count
        ? counted(count, tradedAs(what))
        : `${verb === 'فروختم' && isAll.test(text) ? 'همه ' : ''}${named(tradedAs(what))} را`,
      verb,
      each && !isOne.test(count ?? '') ? `${eachOf(what, count)} ${each}` : (each ?? amount),
      !each && !amount && /(?<!\p{L})به (?:قیمت|نرخ|بها)ی? (?:روز|امروز|بازار)/u.test(text) && 'به قیمت روز',
      account && `${side} ${accountAs(account)}`,
      to && `برای ${to}`,
      verb === 'خریدم' && isPresent.test(text) && 'برای کادو',
      due && /چک|شيك|cheque|check/iu.test(text) && `با چک ${due}`,
      when,
    ]
      .filter(Boolean)
      .join(' ');
  };

const isAccount =
  /(?<!\p{L})(?:پس[\s‌]?انداز|حساب|بانک|کارت|سپرده|صندوق (?:طلا|سهام)|پاسارگاد|ملی|ملت|صادرات)(?!\p{L})/u;

const isDay = /دیروز|دیشب|پریروز|امروز|امشب|شنبه|جمعه|[\d۰-۹]/u;

/** "ریختم پس‌انداز برا لپ‌تاپ" names an account, "همشو بذار برای صندلی ماشین" the goal. */
const takenOut = /(?:از|من) (?:هدف|قلک).*(?:برداشت|برداشتیم|بردار(?!\p{L}))|(?:^|\s)سحب\S* .*(?:هدف|حصالة)/u;

const putAside: Way = ({ text, marks: { what, what2, to, account, amount, when = '' } }) => {
  if (takenOut.test(text)) return;
  const sum = amount && sumAs(amount);
  const thing = what ?? what2;
  if (sum && to && !thing && isAccount.test(to))
    return [sum, account && `از ${accountAs(account)}`, `به ${accountAs(to)} منتقل کردم`].filter(Boolean).join(' ');
  const goal = (to && !(thing && isAccount.test(to)) ? to : thing)?.replace(/^(?:قلک|صندوق|هدف|پول) /u, '');
  const day = isDay.test(when) ? `${when} ` : '';
  if (!goal) return sum && `${day}${sum} کنار گذاشتم`;
  const source = account ? `از ${accountAs(account)} ` : '';
  return sum ? `${day}${source}${sum} برای ${goal} کنار گذاشتم` : `به هدف ${goal} واریز کردم`;
};

/** Gold, coins and dollars that changed hands, and money that was put towards a goal. */
export const toldDeals: ReadonlyMap<string, readonly Way[]> = new Map([
  ['t.bought', [deal('خریدم', 'از')]],
  ['t.sold', [deal('فروختم', 'به')]],
  ['t.put_aside', [putAside]],
]);
