/*
 * Checks that `iconFromKey` understands several forms of key and falls back to 'label_outline' for
 * unknown ones.
 */
import { expect, test } from 'vitest';
import { iconFromKey } from './icon-keys.ts';

// 'constructor' exists on every plain object, so a careless lookup would find something there.
test.each([
  ['13', 'home'],
  ['-1', 'savings'],
  ['fa-solid fa-wallet', 'account_balance_wallet'],
  ['Wallet', 'label_outline'],
  ['constructor', 'label_outline'],
  ['', 'label_outline'],
])('the key "%s" means %s', (key, icon) => {
  expect(iconFromKey(key)).toBe(icon);
});
