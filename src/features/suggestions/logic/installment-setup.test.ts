/*
 * Checks which plans still need setting up, in which steps, and whom a title points to. Plans are
 * built from one bare record, so each row shows just the fields that change the outcome.
 */
import { expect, test } from 'vitest';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { guessCounterparty, monthlyTerms, needsSetup, setupSteps } from './installment-setup.ts';

const plan = (more: object = {}) => Aghsat.read({ id: 'p', title: 'x', mablaghKol: '1000', ...more });
const terms = { mablaghMahane: '5', ruzSarresid: 3 };

test.each([
  [{}, true, ['taraf', 'sync', 'done']],
  [{ tarafNoe: 'banki' }, true, ['account', 'sync', 'done']],
  [{ tarafNoe: 'banki', hesabBankiId: 'card' }, false, ['sync', 'done']],
  [{ tarafNoe: 'store', aghsatShakhs: { ...terms, ruzSarresid: null } }, true, ['terms', 'sync', 'done']],
  [{ tarafNoe: 'shakhs', aghsatShakhs: terms }, false, ['sync', 'done']],
  [{ tarafNoe: 'store', aghsatBanki: { teadadAghsat: 12 } }, false, ['sync', 'done']],
  [{ jahat: 'talab' }, false, ['taraf', 'sync', 'done']],
  [{ mablaghPardakhtShode: '999.5' }, false, ['taraf', 'sync', 'done']],
  [{ tedadAghsatPardakhtShode: 12, aghsatBanki: { teadadAghsat: 12 } }, false, ['taraf', 'sync', 'done']],
])('%o', (more, needs, steps) => {
  // Being settled or owed to the person stops the need, yet the steps still name what is missing.
  // With 999.5 of 1000 paid, the 0.5 left counts as nothing.
  expect(needsSetup(plan(more))).toBe(needs);
  expect(setupSteps(plan(more), [])).toEqual(steps);
});

test('the server hears of the monthly terms, whatever kind the plan had', () => {
  const asked = plan({ tarafNoe: 'store', aghsatType: 'banki' });
  expect(Aghsat.body({ ...asked, ...monthlyTerms(asked, '5', 3) }).aghsatShakhs).toMatchObject(terms);
});

test.each([
  ['وام خرید لباسشویی', 'store'],
  ['وام مسکن', 'banki'],
  ['قرض الحسنه‌ی عمه', 'banki'],
  ['بدهی', undefined],
])('%s is probably owed to %s', (title, guess) => {
  // Store words are tried before bank words, so a loan for buying a washing machine goes to the
  // store.
  expect(guessCounterparty(plan({ title }))).toBe(guess);
});
