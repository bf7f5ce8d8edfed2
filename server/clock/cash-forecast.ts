// Warns once a month when the accounts will not cover what falls due until its end.
import { startOfDay } from '#core/model/day-number.ts';
import { addMonths, isoDateText, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount, rialCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { ratesAt } from '../market/rates.ts';
import { remindersOfDues } from './reminders-of-dues.ts';
import type { Source } from './telling.ts';

/**
 * In the server's local time; before it the forecast stays silent.
 */
const hour = 9;

/**
 * Sets what falls due from today until the end of the Persian month against the sum of all
 * balances, and gives one warning or none. The key names the first day of the next month, so it is
 * the same on all days of this one.
 */
export const cashForecast: Source = (household, { until }) => {
  const accounts = household.recordsOf('hesab-banki', HesabBanki);
  // Who records no movements of accounts has balances that say nothing.
  if (new Date(until).getHours() < hour || !accounts.some(({ lastTransactionAt }) => lastTransactionAt)) return [];
  // From midnight, so what is due today still counts, while older dues are left out.
  const today = startOfDay(until);
  const nextMonth = jalaliMonthStart(addMonths(yearMonthOf(until), 1));
  const rates = ratesAt(household.db, until);
  const dues = remindersOfDues(household, new Date(until))
    .filter(({ date }) => new Date(date) >= today && new Date(date) < nextMonth)
    .reduce((sum, { flow, amount, currencyId }) => {
      // A due without an amount, or in a currency without a rate, counts as nothing.
      const rials = rates.inRials(amount ?? 0, currencyId) ?? 0;
      // What comes in until then pays for some of it.
      return sum + (flow === 'out' ? rials : flow === 'in' ? -rials : 0);
    }, 0);
  const balance = accounts.reduce((sum, { mojodi }) => sum + readAmount(mojodi), 0);
  const shortfall = dues - balance;
  // Dues of 50 million against a balance of 30 million are 20 million short. The first condition
  // matters for overdrawn accounts: a balance of -5 with nothing due would give a shortfall of 5,
  // but there is nothing to warn of.
  if (dues <= 0 || shortfall <= 0) return [];
  const { t, money } = household;
  const missing = money.own(shortfall, rialCurrencyId);
  return [
    {
      key: `cash ${isoDateText(nextMonth)}`,
      news: {
        event: 'cash.forecast_short',
        type: 'warning',
        title: t('پول این ماه کم می‌آید', 'Money will run short this month', 'المال لن يكفي هذا الشهر'),
        message: t(
          `برای سررسیدهای این ماه ${missing} کم داری.`,
          `You are ${missing} short for what falls due this month.`,
          `ينقصك ${missing} لمستحقات هذا الشهر.`,
        ),
        payload: {
          shortfallRial: shortfall,
          duesRial: dues,
          balanceRial: balance,
          monthEnd: isoDateText(startOfDay(nextMonth, -1)),
        },
      },
    },
  ];
};
