import { counted, isTraded, tradedAs } from './holdings.ts';
import type { Meant, Way } from './ways.ts';

const isPresent = /(?<!پول )(?:کادو|هدیه|پاتختی|پاگشا|چشم.?روشنی)|(?:واسه|برای|برا) (?:عروسی|تولد|عقد)/u;

const isAll = /(?<!\p{L})(?:هم[هش]ش?و?|همشونو)(?!\p{L})/u;

const eachOf = (what: string, count = '') => (/گرم/u.test(count) ? 'گرمی' : isTraded(what) ? 'دانه‌ای' : 'هر کدام');

/** "یه ربع سکه از پاسارگاد خریدم ۴۸ تومن": how many, of what, for how much, and which account it touched. */
const deal =
  (verb: string, side: string): Way =>
  ({ marks: { what, count, amount, each, account, to, when, due }, text }: Meant) => {
    // A swap has two sides.
    if (!what || /عوض|معاوضه/u.test(text)) return;
    return [
      count ? counted(count, tradedAs(what)) : `${isAll.test(text) ? 'همه ' : ''}${tradedAs(what)} را`,
      verb,
      each ? `${eachOf(what, count)} ${each}` : amount,
      account && `${side} ${/^(?:حساب|کارت|کیف|بانک|نقد)/u.test(account) ? '' : 'حساب '}${account}`,
      to && `برای ${to}`,
      verb === 'خریدم' && isPresent.test(text) && 'برای کادو',
      due && /چک/u.test(text) && `با چک ${due}`,
      when,
    ]
      .filter(Boolean)
      .join(' ');
  };

/** "دو تومن", "۵۰۰", "ده تا": money, whatever is left out. */
const sumOf = (amount: string) => (/\p{L}{3}/u.test(amount) ? amount : `${amount.replace(/ ?تا$/u, '')} تومن`);

const putAside: Way = ({ marks: { what, to, amount } }) => {
  const goal = what ?? to;
  return goal && (amount ? `${sumOf(amount)} برای ${goal} کنار گذاشتم` : `برای ${goal} کنار گذاشتم`);
};

/** Gold, coins and dollars that changed hands, and money that was put towards a goal. */
export const toldDeals: ReadonlyMap<string, readonly Way[]> = new Map([
  ['t.bought', [deal('خریدم', 'از')]],
  ['t.sold', [deal('فروختم', 'به')]],
  ['t.put_aside', [putAside]],
]);
