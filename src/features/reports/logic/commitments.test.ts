/*
 * Checks the day on which a charge counts as paid: that of the payment where it is known, the due
 * day while confirmation is awaited, and nothing at all while it is pending.
 */
import { expect, test } from 'vitest';
import { isoDateText, jalaliToDate } from '#core/model/jalali.ts';
import { OwnCharge } from '#core/model/records/building.ts';
import { paidCharge } from './commitments.ts';

const lastOfEsfand = jalaliToDate(1405, 12, 29).toISOString();
const inFarvardin = jalaliToDate(1406, 1, 4).toISOString();

test.each([
  ['paid', inFarvardin, '2027-03-24'],
  ['waiting_confirmation', null, '2027-03-20'],
  ['pending', null, undefined],
])('a charge of the last day of the year that is %s', (status, paidAt, day) => {
  const unit = { unitNumber: 2, building: { id: 'yas', name: 'Yas' } };
  const charge = OwnCharge.read({ id: 'c', mablagh: '1500000', status, dueDate: lastOfEsfand, paidAt, unit });
  // An empty list stands for a charge that is no commitment yet.
  expect(paidCharge(charge).map(({ date, rials }) => [isoDateText(date), rials])).toEqual(
    day ? [[day, 1_500_000]] : [],
  );
});
