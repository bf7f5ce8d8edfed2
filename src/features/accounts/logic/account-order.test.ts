/*
 * Covers both ways of ordering accounts: sorted by waiting messages and last change, or arranged
 * by the person. An arrangement holds every account in `order` and marks the shown ones in
 * `chosen`, so most checks go through `arrangedIds`, which joins the two.
 */
import { expect, test } from 'vitest';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import {
  accountsInOrder,
  arrangedIds,
  arrangementOf,
  asThisMorning,
  chosenAccountIds,
  reorderAccounts,
  toggleAccount,
} from './account-order.ts';

const accounts = ['a', 'b', 'c', 'd'].map((id) => HesabBanki.read({ id }));

test('accounts with waiting messages come first, then the last changed one, those without a date last', () => {
  const [a, b, c] = accounts as [HesabBanki, HesabBanki, HesabBanki];
  const changed = [a, { ...b, updatedAt: '2026-01-01T00:00:00Z' }, { ...c, updatedAt: '2026-02-01T00:00:00Z' }];
  const ids = (...waiting: string[]) =>
    accountsInOrder(changed, new Map(waiting.map((id) => [id, 1]))).map(({ id }) => id);
  expect(ids()).toEqual(['c', 'b', 'a']);
  // Both wait, so the date decides between them; `c` is newer but has nothing waiting.
  expect(ids('a', 'b')).toEqual(['b', 'a', 'c']);
  // A new one comes first, until tomorrow the others stay.
  expect(asThisMorning(changed, ['b', 'a']).map(({ id }) => id)).toEqual(['c', 'b', 'a']);
});

test('a choice keeps its order and forgets deleted accounts', () => {
  expect(chosenAccountIds({ accountIds: [], accountId: 'b' })).toEqual(['b']);
  const arrangement = arrangementOf(accounts, ['c', 'gone', 'a']);
  expect(arrangement.order).toEqual(['c', 'a', 'b', 'd']);
  expect(arrangedIds(toggleAccount(arrangement, 'd'))).toEqual(['c', 'a', 'd']);
  // Leaving `c` out keeps its place; choosing it again moves it behind `a`, the only one still
  // chosen.
  expect(arrangedIds(toggleAccount(toggleAccount(arrangement, 'c'), 'c'))).toEqual(['a', 'c']);
  // All four ids are given, yet the earlier choice of two stays.
  expect(arrangedIds(reorderAccounts(arrangement, ['a', 'b', 'c', 'd']))).toEqual(['a', 'c']);
});

test('moving accounts without a choice arranges them all', () => {
  expect(arrangedIds(reorderAccounts(arrangementOf(accounts, []), ['b', 'a', 'c', 'd']))).toEqual(['b', 'a', 'c', 'd']);
});
