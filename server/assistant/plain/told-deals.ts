import { counted, isTraded, tradedAs } from './holdings.ts';
import type { Meant, Way } from './ways.ts';

const isPresent =
  /(?<!پول )(?:کادو|هدیه|پاتختی|پاگشا|چشم.?روشنی)|(?:واسه|برای|برا) (?:عروسی|تولد|عقد)|هدية|gift|present/iu;

const isAll = /(?<!\p{L})(?:همشو?|همه[\s‌]?اش|همه[\s‌]?ش|همشونو|کلشو?)(?!\p{L})/u;

const eachOf = (what: string, count = '') => (/گرم/u.test(count) ? 'گرمی' : isTraded(what) ? 'دانه‌ای' : 'هر کدام');

/** "پس‌انداز" alone is also what is saved, and "حقوقم" what is earned. */
const accountOf = (said: string) => (/^حقوق(?:م| خودم)$/u.test(said) ? 'حساب خودم' : said.replace(/^پس/u, 'حساب پس'));

/** "یه ربع سکه از پاسارگاد خریدم ۴۸ تومن": how many, of what, for how much, and which account it touched. */
const deal =
  (verb: string, side: string): Way =>
  ({ marks: { what, count, amount, each, account, to, when, due }, text }: Meant) => {
    // A swap has two sides.
    if (!what || /عوض|معاوضه/u.test(text)) return;
    return [
      count
        ? counted(count, tradedAs(what))
        : `${verb === 'فروختم' && isAll.test(text) ? 'همه ' : ''}${tradedAs(what)} را`,
      verb,
      each ? `${eachOf(what, count)} ${each}` : amount,
      account && `${side} ${accountOf(account)}`,
      to && `برای ${to}`,
      verb === 'خریدم' && isPresent.test(text) && 'برای کادو',
      due && /چک|شيك|cheque|check/iu.test(text) && `با چک ${due}`,
      when,
    ]
      .filter(Boolean)
      .join(' ');
  };

const isMoney = /هزار|میلیون|ملیون|میلیارد|توم[اـ]?ن|الف|ریال| م$/u;

/** "۵۰۰", "ده تا", "یه میل": money, whatever is left out. */
function sumOf(amount: string): string {
  const said = amount.replace(/ ?تا$/u, '').replace(/میل$/u, 'میلیون');
  return isMoney.test(said) ? said : `${said} تومن`;
}

const isAccount = /پس[\s‌]?انداز|حساب|بانک|کارت|سپرده|صندوق|پاسارگاد|ملی|ملت|صادرات/u;

/** "ریختم پس‌انداز برا لپ‌تاپ" names an account, "همشو بذار برای صندلی ماشین" the goal. */
const putAside: Way = ({ marks: { what, to, amount } }) => {
  const goal = (to && !(what && isAccount.test(to)) ? to : what)?.replace(/^(?:قلک|صندوق|هدف|پول) /u, '');
  return goal && (amount ? `${sumOf(amount)} برای ${goal} کنار گذاشتم` : `به هدف ${goal} واریز کردم`);
};

/** Gold, coins and dollars that changed hands, and money that was put towards a goal. */
export const toldDeals: ReadonlyMap<string, readonly Way[]> = new Map([
  ['t.bought', [deal('خریدم', 'از')]],
  ['t.sold', [deal('فروختم', 'به')]],
  ['t.put_aside', [putAside]],
]);
