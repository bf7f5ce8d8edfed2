/*
 * Counts the met rules of sample passwords, in which Persian letters pass as "something else".
 */
import { expect, test } from 'vitest';
import { countMetPasswordRules } from './password-rules.ts';

test.each([
  ['Varnu1403', 4],
  ['Varnu1403!', 5],
  ['رمزعبورم', 2],
  ['Aa1 ', 4],
  ['', 0],
])('the password %j meets %i rules', (password, met) => {
  expect(countMetPasswordRules(password)).toBe(met);
});
