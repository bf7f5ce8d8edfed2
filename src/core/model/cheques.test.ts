/*
 * Checks when a cheque counts as late or near, and how open cheques add up by month. All cases are
 * measured from one fixed day, 9 Dey 1405, so the results don't depend on the clock.
 */
import { expect, test } from 'vitest';
import { chequesByMonth, isChequeDueWithin, isChequeOverdue } from './cheques.ts';
import { jalaliToDate } from './jalali.ts';
import { CurrencyRates, tomanCurrencyId } from './money.ts';
import { Chek } from './records/chek.ts';

const today = jalaliToDate(1405, 10, 9);
const rates = new CurrencyRates();
const inRials = (amount: number, currencyId: string) => rates.inRials(amount, currencyId);
/**
 * The extra fields come last, so a case can replace any of the defaults.
 */
const cheque = (month: number, day: number, more: object = {}) =>
  Chek.read({ id: 'c', mablagh: '100', tarikhSarRasid: jalaliToDate(1405, month, day).toISOString(), ...more });

// Seven days ahead still counts as near, eight does not. A cheque at the bank stays open and can
// be late, while a bounced or voided one is neither.
test.each([
  ['yesterday', cheque(10, 8), true, false],
  ['today', cheque(10, 9), false, true],
  ['in a week', cheque(10, 16), false, true],
  ['in eight days', cheque(10, 17), false, false],
  ['yesterday, at the bank', cheque(10, 8, { vaziat: 'dar_vosul' }), true, false],
  ['yesterday, bounced', cheque(10, 8, { vaziat: 'bargashti' }), false, false],
  ['today, voided', cheque(10, 9, { vaziat: 'batel' }), false, false],
])('a cheque due %s', (_case, one, isOverdue, isNear) => {
  expect([isChequeOverdue(one, today), isChequeDueWithin(one, 7, today)]).toEqual([isOverdue, isNear]);
});

test('months count what is late now, in one money, and nothing that is settled or of no worth', () => {
  const cheques = [
    cheque(8, 1),
    cheque(10, 30, { currencyId: tomanCurrencyId }),
    cheque(12, 29),
    cheque(11, 1, { vaziat: 'vosul_shode' }),
    cheque(11, 1, { currencyId: 'nobody knows' }),
  ];
  // Month 0 holds the late 100 rials and 100 tomans, which are 1,000 rials. Month 1 is absent
  // because one of its cheques is cleared and the other has no known worth.
  expect([...chequesByMonth(cheques, inRials, today)]).toEqual([
    [0, { total: 1100, count: 2 }],
    [2, { total: 100, count: 1 }],
  ]);
});
