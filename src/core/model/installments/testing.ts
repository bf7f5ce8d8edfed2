// Plans and days for tests.
import { jalaliToDate } from '../jalali.ts';
import { tomanCurrencyId } from '../money.ts';
import type { Doc } from '../record.ts';
import { Aghsat } from '../records/aghsat.ts';
import { estimateBankLoan } from './loan-estimate.ts';
import type { InRials } from './plan.ts';

export const day = jalaliToDate;
/**
 * The text is in UTC, so east of Greenwich its date part names the day before, though the moment
 * is still the local start of the day.
 */
export const dayText = (...date: Parameters<typeof jalaliToDate>) => jalaliToDate(...date).toISOString();

/**
 * Plans made here share this id; a test that holds several at once has to give others through
 * `more`.
 */
const id = '0b2c1d3e-1111-4111-8111-00000000fffe';

/** A loan of so many tomans, as the form makes it. */
export function loanOf(principal: number, rate: number, count: number, first: Date | null, more: Doc = {}): Aghsat {
  // Throws when the estimate yields nothing, so the numbers must make a valid loan.
  const { total, monthly } = estimateBankLoan(principal, rate, count)!;
  const terms = {
    teadadAghsat: count,
    mablahgEachAghsat: String(monthly),
    mablaghVam: String(principal),
    soodDarsad: String(rate),
    tarikhAvalinSarresid: first?.toISOString(),
  };
  // `more` comes last and replaces whole fields: an aghsatBanki in it drops all the terms above
  // instead of merging with them.
  return Aghsat.read({
    id,
    mablaghKol: String(Math.round(total)),
    currencyId: tomanCurrencyId,
    aghsatBanki: terms,
    ...more,
  });
}

/** A purchase, or whatever is owed without the terms of a bank. */
export const purchaseOf = (total: number, aghsatShakhs: Doc = {}, more: Doc = {}): Aghsat =>
  Aghsat.read({
    id,
    aghsatType: 'shakhs',
    mablaghKol: String(total),
    currencyId: tomanCurrencyId,
    aghsatShakhs,
    ...more,
  });

/**
 * Fixed rates: a toman is ten rials, 'nobody knows' stands for a currency without a rate, and
 * other amounts pass unchanged.
 */
export const inRials: InRials = (amount, currencyId) =>
  currencyId === 'nobody knows' ? null : currencyId === tomanCurrencyId ? amount * 10 : amount;
