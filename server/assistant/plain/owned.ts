import { waysIn } from './ways.ts';

/** What the household owns, and what it costs today. */
export const owned = waysIn(`
  asset.count | چقدر {what} داریم؟
  asset.worth | ارزش {what} ما چقدر است؟ | {count} {what} را چند می‌خرند؟
  asset.profit | {what} ما سود کرده یا ضرر؟
  asset.paid | {what} را چند خریدیم؟
  asset.enough | با پول {account} می‌شود {what} خرید؟
  assets.all | روی هم چقدر دارایی داریم؟
  assets.net | دارایی منهای بدهی چقدر است؟
  price.now | قیمت {what} امروز چند است؟
  price.then | قیمت {what} {when} چند بود؟
  price.change | قیمت {what} {when?} بالا رفته یا پایین آمده؟
`);
