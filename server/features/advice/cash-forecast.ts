// Warns once a month when the accounts will not cover what falls due until its end.
import { startOfDay } from '#core/model/day-number.ts';
import { addMonths, isoDateText, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { roundAway } from '#core/model/round.ts';
import type { Source } from '#server/api/telling.ts';
import { adviceFor } from './advice.ts';

/**
 * In the server's local time, as getHours reads it; before this hour nothing is told.
 */
const hour = 9;

export const cashForecast: Source = (household, { until }) => {
  const accounts = household.recordsOf('hesab-banki', HesabBanki);
  // Who records no movements of accounts has balances that say nothing.
  if (new Date(until).getHours() < hour || !accounts.some(({ lastTransactionAt }) => lastTransactionAt)) return [];
  const { atHand, toPayThisMonth: dues, comingThisMonth } = adviceFor(household, until);
  // Money set aside can't pay the dues. With 500 at hand, 100 of it set aside, 700 due and 200
  // still coming, 700 - 400 - 200 = 100 is missing.
  const balance = atHand.rials - atHand.setAside;
  const shortfall = roundAway(dues - balance - comingThisMonth);
  // The dues are checked on their own, because an overdrawn account gives a shortfall without
  // them: a balance of -50 with nothing due would come out as 50.
  if (dues <= 0 || shortfall <= 0) return [];
  // Stays the same on every day of the month, so the key below does too, and repeated runs produce
  // the same one until the month changes.
  const nextMonth = jalaliMonthStart(addMonths(yearMonthOf(until), 1));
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
          duesRial: roundAway(dues),
          balanceRial: roundAway(balance),
          monthEnd: isoDateText(startOfDay(nextMonth, -1)),
        },
      },
    },
  ];
};
