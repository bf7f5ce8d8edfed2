/*
 * Checks what a plan still lacks, the terms that are stored for it and the guess of who it is owed
 * to. Plans are read from plain objects by the record's own reader, so a row names just the fields
 * that matter to it. The days are fixed, with 1405/10/9 as today where the first due date is
 * worked out.
 */
import { expect, test } from 'vitest';
import { jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { guessCounterparty, monthlyTerms, needsSetup, setupSteps } from './setup.ts';

const plan = (more: object = {}) => Aghsat.read({ id: 'p', title: 'x', mablaghKol: '1000', ...more });
const rest = ['sync', 'reminder', 'done'];
const terms = { mablaghMahane: '5', ruzSarresid: 3 };

// The last three rows need no setup, being received or settled, yet their steps still begin with
// 'taraf': setupSteps looks at what is missing and not at whether the plan is open.
test.each([
  [{}, true, ['taraf', ...rest]],
  [{ tarafNoe: 'banki' }, true, ['account', ...rest]],
  [{ tarafNoe: 'banki', hesabBankiId: 'card' }, false, [...rest]],
  [{ tarafNoe: 'store', aghsatShakhs: { ...terms, ruzSarresid: null } }, true, ['terms', ...rest]],
  [{ tarafNoe: 'shakhs', aghsatShakhs: terms }, false, [...rest]],
  [{ tarafNoe: 'store', aghsatBanki: { teadadAghsat: 12 } }, false, [...rest]],
  [{ jahat: 'talab' }, false, ['taraf', ...rest]],
  [{ mablaghPardakhtShode: '999.5' }, false, ['taraf', ...rest]],
  [{ tedadAghsatPardakhtShode: 12, aghsatBanki: { teadadAghsat: 12 } }, false, ['taraf', ...rest]],
])('%o', (more, needs, steps) => {
  expect(needsSetup(plan(more))).toBe(needs);
  expect(setupSteps(plan(more), [])).toEqual(steps);
});

test('the server hears of the monthly terms, whatever kind the plan had', () => {
  const asked = plan({ tarafNoe: 'store', aghsatType: 'banki' });
  // The terms are spread last, so their aghsatType 'shakhs' replaces 'banki'.
  expect(Aghsat.body({ ...asked, ...monthlyTerms(asked, '5', 3, 0) }).aghsatShakhs).toMatchObject(terms);
});

// Day 3 of month 10 is past on the 9th, so it moves to month 11, unless the plan named a day that
// was itself past: then 1405/9/3 stays late.
test.each([
  ['later this month', 12, null, [1405, 10, 12]],
  ['today', 9, null, [1405, 10, 9]],
  ['next month when it has passed', 3, null, [1405, 11, 3]],
  ['in the month that it names', 3, jalaliToDate(1406, 2, 11), [1406, 2, 3]],
  ['after today, though it names an earlier day', 3, jalaliToDate(1405, 10, 20), [1405, 11, 3]],
  ['as late as it was', 3, jalaliToDate(1405, 9, 20), [1405, 9, 3]],
])('a purchase with a monthly amount is first due %s', (_when, day, named, due) => {
  const dated = plan(named ? { aghsatShakhs: { reminderDate: named.toISOString() } } : {});
  const { aghsatShakhs } = monthlyTerms(dated, '5', day, jalaliToDate(1405, 10, 9));
  const first = toJalali(aghsatShakhs!.reminderDate!);
  expect([first.year, first.month, first.day]).toEqual(due);
});

// Store words are tried first, so a loan for a washing machine goes to the store. The word for
// amount begins like the one for sofa, and must not count as it.
test.each([
  ['وام خرید لباسشویی', 'store'],
  ['وام مسکن', 'banki'],
  ['قرض الحسنه‌ی عمه', 'banki'],
  ['مبل راحتی', 'store'],
  ['وام، مبلغ ۲۰ میلیون', 'banki'],
  ['بدهی', undefined],
])('%s is probably owed to %s', (title, guess) => {
  expect(guessCounterparty(plan({ title }))).toBe(guess);
});
