/*
 * Checks that a given category is translated, while a name that people typed themselves passes
 * through each of the three naming functions unchanged, even one that objects inherit.
 */
import { expect, test } from 'vitest';
import { currencyName } from './currency-names.ts';
import { givenName } from './given-names.ts';
import { tradedName } from './traded-names.ts';

test('whatever people call their own things, they are called so in every language', () => {
  expect(givenName('transaction-category', 'نان', 'en')).toBe('Bread');
  // Every object has a member of this name.
  const typed = 'constructor';
  const called = [givenName('transaction-category', typed, 'en'), tradedName(typed, 'ar')];
  expect([...called, currencyName({ id: 'own', name: typed }, 'en')]).toEqual([typed, typed, typed]);
});
