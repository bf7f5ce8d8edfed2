/*
 * Checks that the code comes out in Latin digits and without spaces, query or surrounding message,
 * however it was pasted.
 */
import { expect, test } from 'vitest';
import { inviteCodeIn } from './invite-code.ts';

test.each([
  ['K7QM2XZ', 'K7QM2XZ'],
  [' K۷QM۲XZ ', 'K7QM2XZ'],
  ['https://varnu.ir/invite/K7QM2XZ?utm=1', 'K7QM2XZ'],
  ['به گروه دنگ من بپیوند:\nhttps://varnu.ir/invite/K7QM2XZ\nمنتظرم', 'K7QM2XZ'],
  ['https://varnu.ir/invite/', ''],
])('the code in %j is %j', (text, code) => {
  expect(inviteCodeIn(text)).toBe(code);
});
