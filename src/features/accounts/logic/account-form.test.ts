/*
 * Follows an account from the stored record into the form and back, without any sheet. `fill`
 * starts a form, lays the changes of a person over it and turns the result into a record; most
 * tests compare that record with what was stored. The amounts are chosen so that tomans, rials and
 * dollars give different numbers, which shows when a conversion is left out or made twice.
 */
import { expect, test } from 'vitest';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Currency } from '#core/model/records/currency.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import {
  type AccountForm,
  accountOfForm,
  canSaveAccountForm,
  chooseCurrency,
  isCardNumberWrong,
  newAccount,
  startAccountForm,
} from './account-form.ts';

/**
 * Only dollars have a rate here; `xyz` stands for a currency without one.
 */
const rates = new CurrencyRates(null, [{ fromCurrencyId: 'usd', toCurrencyId: rialCurrencyId, rate: 600_000 }]);
const openedAt = new Date('2026-03-01T08:00:00Z');

/**
 * One `editing` serves both steps, because `accountOfForm` compares the balance text with the one
 * that the form began with. Without an account it is a new one.
 */
function fill(account: HesabBanki | undefined, changes: Partial<AccountForm>, displayCurrencyId = tomanCurrencyId) {
  const editing = { account: account ?? newAccount('a'), isNew: !account, openedAt, displayCurrencyId, rates };
  return accountOfForm({ ...startAccountForm(editing), ...changes }, editing);
}

/**
 * 12345 rials are 1234.5 tomans, which the form can only show rounded: saving the shown text would
 * lose rials.
 */
const stored = HesabBanki.read({
  id: 'a',
  name: 'Old',
  bank: 'mellat',
  mojodiAvaliye: '12345',
  mojodi: '999',
  updatedAt: '2026-02-01T00:00:00Z',
});

test('a new account is what was entered, in rials', () => {
  expect(fill(undefined, { name: ' کیف پول ', balanceText: '450000' })).toMatchObject({
    name: 'کیف پول',
    bank: '',
    shomareCard: null,
    mojodiAvaliye: '4500000',
    mojodiAvaliyeTarikh: openedAt.toISOString(),
    rang: '',
    noe: 'cash',
    currencyId: null,
  });
  expect(fill(undefined, { balanceText: '450000' }, rialCurrencyId).mojodiAvaliye).toBe('450000');
  expect(fill(undefined, { balanceText: '' }).mojodiAvaliye).toBe('0');
  // The bank comes from the first digits of the number, and the chosen type wins over the guess.
  const card = fill(undefined, { name: 'x', cardText: '6219 8610', type: 'credit' });
  expect(card).toMatchObject({ bank: 'saman', shomareCard: '62198610', noe: 'credit' });
});

test('a dollar account is filled in in dollars, and says what they are worth', () => {
  const dollars = { balanceText: '12.5', currencyId: 'usd' };
  // 12.5 dollars at 600,000 rials are 7,500,000 rials.
  const opening = { mojodiAvaliye: '7500000', mojodiAvaliyeArzi: '12.5', currencyId: 'usd' };
  expect(fill(undefined, dollars)).toMatchObject(opening);
  expect(fill(stored, dollars)).toMatchObject(opening);
  // Without a rate the rials become 0, but the entered amount is kept.
  const unknownRate = { mojodiAvaliye: '0', mojodiAvaliyeArzi: '12.5', currencyId: 'xyz' };
  expect(fill(undefined, { ...dollars, currencyId: 'xyz' })).toMatchObject(unknownRate);
  const held = { ...stored, ...opening };
  // Neither balance nor currency was touched, so the stored opening is not worked out again.
  expect(fill(held, { name: 'New' })).toMatchObject(opening);
  // Back in tomans the account is counted in rials: 20 tomans are 200, and the foreign amount is
  // cleared.
  expect(fill(held, { balanceText: '20', currencyId: tomanCurrencyId })).toMatchObject({
    mojodiAvaliye: '200',
    mojodiAvaliyeArzi: null,
    currencyId: tomanCurrencyId,
  });
});

test('an account that turns out to be one of dollars tells its balance in them; typed digits stay', () => {
  // 6,000,000 rials show as 600,000 tomans, or as 10 dollars.
  const account = { ...stored, mojodiAvaliye: '6000000' };
  const editing = { account, isNew: false, openedAt, displayCurrencyId: tomanCurrencyId, rates };
  const dollar = Currency.read({ id: 'usd', name: 'دلار', decimalPlaces: 2 });
  const form = startAccountForm(editing);
  expect(form.balanceText).toBe('600000');
  expect(chooseCurrency(form, editing, dollar).balanceText).toBe('10');
  expect(chooseCurrency({ ...form, balanceText: '1200' }, editing, dollar).balanceText).toBe('1200');
});

test('what was not touched stays to the rial, and so does the bank of an account without a card', () => {
  // The colour is the one other difference: a null in the record becomes the empty text of the
  // form.
  expect(fill(stored, { name: 'New' })).toEqual({ ...stored, name: 'New', rang: '' });
  // Shown as 1235 tomans; typing the same again changes nothing.
  expect(fill(stored, { balanceText: '1235' }).mojodiAvaliye).toBe('12345');
  expect(fill(stored, { balanceText: '1236' })).toMatchObject({
    mojodiAvaliye: '12360',
    // A date that nobody chose would take away everything that was before it.
    mojodiAvaliyeTarikh: null,
    mojodi: '999',
  });
  // A touched card number decides the bank, even against the stored one.
  expect(fill(stored, { cardText: '6037 99' }).bank).toBe('melli');
});

test('only a complete card number can be wrong', () => {
  const form = { ...startAccountForm({ account: stored, isNew: false, openedAt, displayCurrencyId: null, rates }) };
  expect(canSaveAccountForm({ ...form, name: ' ' })).toBe(false);
  // Fifteen digits are still incomplete, so they do not keep anybody from saving; the sixteenth
  // makes the number one that can be checked.
  expect(canSaveAccountForm({ ...form, cardText: '6104 3378 1234 567' })).toBe(true);
  expect(isCardNumberWrong({ ...form, cardText: '6104 3378 1234 5679' })).toBe(true);
  expect(canSaveAccountForm({ ...form, cardText: '6104 3378 1234 5679' })).toBe(false);
});
