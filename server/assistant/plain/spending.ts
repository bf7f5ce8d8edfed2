import { waysIn } from './ways.ts';

export const spending = waysIn(`
  spent.sum | {when?} چقدر (برای {what}) (و {what2}) (از {account}) خرج کردیم؟ | {who} {when?} چقدر (برای {what}) (از {account}) خرج کرد؟
  spent.rate | {per:ماهی} چقدر (برای {what}) خرج می‌کنیم؟ | {who} {per:ماهی} چقدر (برای {what}) خرج می‌کند؟
  spent.count | {when?} چند بار {what} خریدیم؟ | {who} {when?} چند بار {what} خرید؟
  spent.list | خرج‌های {what?} {when?} را نشان بده | خرج‌های بالای {amount} {when?} را نشان بده
  spent.top | {when?} بیشتر خرج کجا رفت؟
  spent.largest | بزرگ‌ترین خرج {what?} {when?} چه بود؟
  spent.compare | خرج {what?} {when?} نسبت به {when2:ماه پیش} بیشتر شده؟
  spent.versus | {when?} برای {what} بیشتر خرج کردیم یا {what2}؟ | {when?} {who} بیشتر خرج کرد یا {who2}؟
  spent.months | خرج {what?} (و {what2}) {when?} ماه به ماه
  spent.share | {what} چند درصد خرج {when?} است؟
  spent.why | چرا خرج {what?} {when?} زیاد شد؟
  spent.find | پرداخت {amount} {when?} برای چه بود؟
  spent.twice | خرج تکراری داریم؟
  spent.unfiled | چند خرج بدون دسته داریم؟
  spent.rise | خرج کدام دسته بیشتر از همه زیاد شده؟
`);
