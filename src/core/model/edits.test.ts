/*
 * Checks how edits that began on the same state are laid over what others saved meanwhile: by
 * lateEdit for a form, by withEdit for a sent edit and by mergedChanges for two phones.
 */
import { expect, test } from 'vitest';
import { lateEdit, mergedChanges, withEdit } from './edits.ts';
import { TransactionCategory } from './records/transaction-category.ts';

const plain = { fields: {}, together: [] };
/**
 * A change to either of the two carries both along.
 */
const money = { fields: {}, together: [['mablagh', 'currencyId']] };

test('an edit changes what the person changed, and nothing that others changed meanwhile', () => {
  const opened = { name: 'Card', balance: '500', tags: ['home'] };
  const now = { name: 'Card', balance: '700', tags: ['home', 'rent'] };
  const edited = { ...opened, name: 'Salary', tags: ['home'] };
  // Balance and tags equal what was opened, so 700 and the added tag stay.
  expect(lateEdit(plain, edited, opened, now)).toEqual({ ...now, name: 'Salary' });
  expect(lateEdit(plain, edited, opened, undefined)).toEqual(edited);
});

test('an amount keeps the currency in which it was entered', () => {
  const opened = { mablagh: '500', currencyId: 'toman', description: 'Dinner' };
  const now = { mablagh: '5000', currencyId: 'rial', description: 'Dinner with mum' };
  // Only the number was edited, yet toman comes with it; otherwise 600 would be read as rials.
  expect(lateEdit(money, { ...opened, mablagh: '600' }, opened, now)).toEqual({
    ...now,
    mablagh: '600',
    currencyId: 'toman',
  });
  expect(lateEdit(money, { ...opened, description: 'Lunch' }, opened, now)).toEqual({ ...now, description: 'Lunch' });
});

test('who was told of the others’ amount in another currency is not told again', () => {
  // Both sides left 5 rial, for 6 and for 7 toman. Only the amounts clash, but the currency is
  // disputed beside them.
  const sent = { mablagh: '6', currencyId: 'toman', before: { mablagh: '5', currencyId: 'rial' } };
  const now = { mablagh: '7', currencyId: 'toman' };
  const lay = (state: typeof now, fields: object) => ({ ...state, ...fields });
  const { disputed } = withEdit(money, now, sent, lay);
  const present = Object.fromEntries(disputed.map((name) => [name, now[name as keyof typeof now]]));
  // The second try begins from 7 toman, so the others changed nothing since. With the amount alone
  // brought up to date, the currency would still differ and 6 against 7 would be disputed again.
  const again = withEdit(money, now, { ...sent, before: { ...sent.before, ...present } }, lay);
  expect(again).toEqual({ state: { mablagh: '6', currencyId: 'toman' }, disputed: [] });
});

test('two phones that arranged the same list are not asked about it, but are about a name', () => {
  const before = { name: 'Food', sortOrder: 1 };
  // Both moved it away from 1, and the third argument, 3, holds over 2.
  expect(mergedChanges(TransactionCategory, before, { ...before, sortOrder: 3 }, { ...before, sortOrder: 2 })).toEqual({
    sortOrder: 3,
  });
  expect(
    mergedChanges(TransactionCategory, before, { ...before, name: 'Meals' }, { ...before, name: 'Groceries' }),
  ).toBeUndefined();
});
