/*
 * Checks the filters, the search, the order of the list and the forecast by month against one
 * small set of cheques around a fixed day. Since the day is passed in, the results do not depend
 * on the clock. Most checks compare ids in order, so a changed order fails as well as a wrong
 * choice.
 */
import { expect, test } from 'vitest';
import { jalaliToDate } from '#core/model/jalali.ts';
import { CurrencyRates } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import { chequeFilters, filterCheques, findCheques, lateFirst } from './cheque-list.ts';
import { chequeForecast, heaviestMonth } from './forecast.ts';

const today = jalaliToDate(1405, 10, 9);
const cheque = (id: string, month: number, day: number, more: object = {}) =>
  Chek.read({ id, mablagh: '24000000', tarikhSarRasid: jalaliToDate(1405, month, day).toISOString(), ...more });
const cheques = [
  cheque('late', 10, 1, { tarafHesabName: 'رضا كاظمي' }),
  cheque('today', 10, 9, { shomareChek: '418802' }),
  cheque('soon', 10, 12, { description: 'School' }),
  cheque('far', 12, 1, { mablagh: '90000000' }),
  cheque('done', 9, 1, { vaziat: 'vosul_shode' }),
];
const ids = (found: readonly Chek[]) => found.map(({ id }) => id);

test('each filter shows its own', () => {
  // The rows follow the order of the filters: open, today, week, overdue, done.
  expect(chequeFilters.map((filter) => ids(filterCheques(cheques, filter, today)))).toEqual([
    ['late', 'today', 'soon', 'far'],
    ['today'],
    ['today', 'soon'],
    ['late'],
    ['done'],
  ]);
  // Only the late one moves. The others keep the reversed order, as toSorted is stable.
  expect(ids(lateFirst(cheques.toReversed(), today))).toEqual(['late', 'done', 'far', 'soon', 'today']);
});

test.each([
  ['کاظمی', ['late']],
  ['۴۱۸', ['today']],
  ['school', ['soon']],
  ['۹۰٬۰۰۰٬۰۰۰', ['far']],
  ['  ', ids(cheques)],
])('a search for «%s» finds %j', (query, found) => {
  expect(ids(findCheques(cheques, query))).toEqual(found);
});

test('the forecast runs to the last month with a cheque and names the dearest; one month alone needs none', () => {
  const rates = new CurrencyRates();
  const inRials = (amount: number, currencyId: string) => rates.inRials(amount, currencyId);
  const months = chequeForecast(
    [...cheques, cheque('next year', 10, 1, { tarikhSarRasid: '2028-03-01' })],
    inRials,
    today,
  );
  // Month 11 has no cheque and is filled with zero. The one of 2028 lies more than twelve months
  // ahead and is dropped, and the settled one is not counted.
  expect(months.map(({ month, count }) => [month, count])).toEqual([
    [10, 3],
    [11, 0],
    [12, 1],
  ]);
  // One cheque of 90,000,000 outweighs three of 24,000,000, which make 72,000,000.
  expect(heaviestMonth(months)?.month).toBe(12);
  expect(chequeForecast(cheques.slice(0, 3), inRials, today)).toEqual([]);
});
