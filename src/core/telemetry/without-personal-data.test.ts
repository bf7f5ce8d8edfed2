/*
 * Each row compares the whole cleaned text, so it pins what must survive as well as what is
 * masked. In the last row the query is cut only up to the colon, and 482913 stays because it
 * follows one.
 */
import { expect, test } from 'vitest';
import { withoutPersonalData } from './without-personal-data.ts';

test.each([
  [
    "Cannot read properties of undefined (reading 'mablagh')",
    "Cannot read properties of undefined (reading 'mablagh')",
  ],
  ['Cannot find "hesab-banki"', 'Cannot find "hesab-banki"'],
  ['Unexpected token, "{"name":"Sara","n":1}" is not valid JSON', 'Unexpected token, "…" is not valid JSON'],
  ['transaction of 1,250,000 by 0912 345 6789', 'transaction of … by …'],
  ['مانده ۱۲۵۰۰۰۰ for sara@mail.example.ir', '… … for …'],
  ['Bearer eyJhbGciOiJIUzI1NiJ9_c2FyYQ', 'Bearer …'],
  [
    'at save (http://localhost:5173/assets/index-B83IKLP1.js?v=12:1:482913)',
    'at save (http://localhost:5173/assets/index-B83IKLP1.js?…:1:482913)',
  ],
])('%s', (text, clean) => {
  expect(withoutPersonalData(text)).toBe(clean);
});
