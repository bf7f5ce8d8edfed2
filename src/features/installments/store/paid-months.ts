// What was paid on all debts in each month. Only the server knows what foreign money was worth on the day of a payment.
import { atom } from 'jotai';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { paymentTotalsByMonth } from '#core/model/installments/report.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import { AghsatMonthTotal } from '#core/model/records/aghsat-report.ts';
import { inRialsProvider } from '#core/money/index.ts';
import { guardApiCall } from '#core/network/index.ts';
import { changesOf } from '#core/storage/index.ts';
import { debtPlansProvider } from './plans.ts';

function readMonths(answer: unknown): readonly AghsatMonthTotal[] {
  if (!Array.isArray(answer)) throw new TypeError('a list of months expected');
  return answer.map(AghsatMonthTotal.read);
}

const monthsOfServerProvider = serverSnapshot({
  load: (client) => guardApiCall(readMonths, () => client.get('/aghsat/report/monthly')),
  freshFor: 600_000,
  basis: changesOf('aghsat'),
});

const countIn = (months: readonly AghsatMonthTotal[]) => months.reduce((count, { itemCount }) => count + itemCount, 0);

/** The oldest first. */
export const paidMonthsProvider = atom((get): readonly AghsatMonthTotal[] => {
  const plans = get(debtPlansProvider);
  const here = paymentTotalsByMonth(plans, get(inRialsProvider));
  if (plans.every(({ currencyId }) => !currencyId || isHomeCurrency(currencyId))) return here;
  const there = get(monthsOfServerProvider).value ?? [];
  // A payment that is still on its way is missing there.
  return countIn(there) === countIn(here) ? there : here;
});
