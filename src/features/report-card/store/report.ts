// The reports of the last months, each asked for when it is looked at.
import { atom } from 'jotai';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, type YearMonth } from '#core/model/jalali.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { guardApiCall } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { monthInTehran, timesOfMonth } from '../logic/month.ts';
import { readMonthReport } from '../logic/report.ts';

/**
 * In milliseconds, as freshFor is given below.
 */
const aMinute = 60_000;

/**
 * Takes year and month as two plain numbers and not as a YearMonth object, so that equal months
 * are named by equal arguments even when the objects are newly made.
 */
const reportIn = serverSnapshots((year: number, month: number) => ({
  basis: localeControllerProvider,
  load: (client) => {
    // The clock is read at each load, so for the running month the end of the range moves on with
    // every request; for a past month it stays at the start of the next.
    const { from, to } = timesOfMonth({ year, month }, now());
    const query = { from: from.toISOString(), to: to.toISOString() };
    return guardApiCall(readMonthReport, () => client.get('/telemetry/karnameh', query));
  },
  freshFor: aMinute,
}));
export const reportOf = ({ year, month }: YearMonth) => reportIn(year, month);

/**
 * Counts only the months before the present one, hence the + 1 where the list is built.
 */
const earlier = 3;

/** The present one, and up to three before it in which the household was here. */
export const reportMonthsProvider = atom((get): readonly YearMonth[] => {
  // The value is not used; reading it makes this atom work again when the day changes, since now()
  // alone gives it nothing to depend on.
  get(todayProvider);
  const present = monthInTehran(now());
  // Until the advice is there, infinity lets no earlier month pass, and only the present one is
  // offered.
  const first = get(adviceProvider)?.diary.first ?? Number.POSITIVE_INFINITY;
  // Newest first. An earlier month stays if the next one starts after the first diary day, so that
  // day lies in it or before it. With the present month 10 and a first day in the middle of month
  // 8, months 10, 9 and 8 stay, and 7 goes because month 8 started before that day.
  return Array.from({ length: earlier + 1 }, (_, back) => addMonths(present, -back)).filter(
    (month, back) => back === 0 || dayNumber(jalaliMonthStart(addMonths(month, 1))) > first,
  );
});
