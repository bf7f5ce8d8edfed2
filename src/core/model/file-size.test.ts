/*
 * Pins the text of a size where units change.
 */
import { expect, test } from 'vitest';
import { fileSizeText } from './file-size.ts';

// 1048575 bytes still count as KB and round up to 1024, because the unit is picked before
// rounding.
test.each([
  [0, '', ''],
  [1023, '1023 B', '۱۰۲۳ B'],
  [1024, '1.0 KB', '۱٫۰ KB'],
  [102_400, '100 KB', '۱۰۰ KB'],
  [1_048_575, '1024 KB', '۱۰۲۴ KB'],
  [1_048_576, '1.0 MB', '۱٫۰ MB'],
  [2 ** 41, '2048 GB', '۲۰۴۸ GB'],
])('%i bytes', (bytes, english, persian) => {
  expect(fileSizeText(bytes, 'en')).toBe(english);
  expect(fileSizeText(bytes, 'fa')).toBe(persian);
});
