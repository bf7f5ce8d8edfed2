// When a rent goes up: a year after it last did, unless its contract ends on a day of its own. The first rent that somebody
// entered says nothing of when they moved in.
import { isRentName } from '../advice/flow-words.ts';
import { dayNumber } from '../day-number.ts';
import { addJalaliMonths, type When } from '../jalali.ts';
import { amountForCurrencyScale, type CurrencyRates, readAmount } from '../money.ts';
import type { RecurringTransaction } from '../records/recurring-transaction.ts';
import type { Transaction } from '../records/transaction.ts';
import { flowOfRule, isRuleEnded } from '../recurring.ts';
import type { CategoriesById } from './spending.ts';

export interface RentRenewal {
  readonly ruleId: string;
  /** As the person called it; may be empty. */
  readonly title: string;
  readonly date: Date;
  /** What it is now. */
  readonly rials: number;
  /** By how much it went up the last time: 0.2 is a fifth. Null while that is not known. */
  readonly rise: number | null;
}

const isRent = ({ title, categoryId }: RecurringTransaction, categories: CategoriesById) =>
  isRentName(`${title} ${categories.get(categoryId ?? '')?.name}`);

/** The day itself is none, also when it is still to come. */
function nextAnniversary(of: string, now: When): Date {
  let date = addJalaliMonths(of, 12);
  for (let years = 2; dayNumber(date) <= dayNumber(now); years++) date = addJalaliMonths(of, 12 * years);
  return date;
}

interface Known {
  readonly categories: CategoriesById;
  readonly rates: CurrencyRates;
  /** The newest first. */
  readonly past: readonly Transaction[];
}

export const rentRenewalsOf = (
  rules: readonly RecurringTransaction[],
  { categories, rates, past }: Known,
  now: When,
): readonly RentRenewal[] =>
  rules
    .filter((rule) => flowOfRule(rule) === 'out' && !isRuleEnded(rule) && isRent(rule, categories))
    .flatMap((rule) => {
      const payments = past.filter(({ recurringTransactionId }) => recurringTransactionId === rule.id);
      // In its own money: a rent in dollars does not rise with the rate.
      const amounts = payments.map(({ mablagh, currencyId }) =>
        amountForCurrencyScale(readAmount(mablagh), currencyId),
      );
      const changed = payments.findIndex(
        (_, index) => index + 1 < amounts.length && amounts[index] !== amounts[index + 1],
      );
      const changedOn = payments[changed]?.tarikh;
      if (!rule.endDate && !changedOn) return [];
      const rise = changed < 0 ? 0 : amounts[changed]! / amounts[changed + 1]! - 1;
      return {
        ruleId: rule.id,
        title: rule.title?.trim() ?? '',
        date: rule.endDate ? new Date(rule.endDate) : nextAnniversary(changedOn!, now),
        rials: rates.inRials(readAmount(rule.mablagh), rule.currencyId) ?? 0,
        rise: rise > 0 && Number.isFinite(rise) ? rise : null,
      };
    });
