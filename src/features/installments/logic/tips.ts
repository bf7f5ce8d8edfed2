// The tips of the page, each with the situation that it tells of.
import { type AccountShortfall, shortfallSignature } from '#core/model/installments/account-shortfalls.ts';
import { type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { HeavyMonth } from './heavy-month.ts';
import type { Tip } from './page-prefs.ts';

/**
 * The month is not padded, so month 7 of 1404 gives "1404-7". Such texts can be compared for
 * equality but do not sort by date.
 */
const monthText = ({ year, month }: YearMonth) => `${year}-${month}`;

export const pressureTip = (today: When): Tip => ({ key: 'pressure', situation: monthText(yearMonthOf(today)) });
export const heavyMonthTip = (month: HeavyMonth): Tip => ({ key: 'heavyMonth', situation: monthText(month) });
/**
 * The account's id is in the key, so two accounts give two tips.
 */
export const shortfallTip = (shortfall: AccountShortfall): Tip => ({
  key: `shortfall:${shortfall.accountId}`,
  situation: shortfallSignature(shortfall),
});
