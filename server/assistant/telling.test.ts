/*
 * Checks that whoever a sentence is spoken to is dropped from it, while a person it tells about
 * stays.
 */
import { expect, test } from 'vitest';
import { withoutSpokenTo } from './telling.ts';

// "مامان" goes where "جان" shows she is spoken to, but stays where "بهش" points back to her.
test.each([
  ['يمه شگد صرفنا هالشهر؟', 'شگد صرفنا هالشهر؟'],
  ['يا أخي كم صرفنا', 'كم صرفنا'],
  ['این هفته چقدر خرج کردیم مادر', 'این هفته چقدر خرج کردیم'],
  ['مامان جان قبض برق چقدر بود؟', 'قبض برق چقدر بود؟'],
  ['hey buddy how much did we spend', 'how much did we spend'],
  ['ابا اعرف جم دخلنا', 'جم دخلنا'],
  // Of them somebody speaks.
  ['آقا رضا چقدر بهمون بدهکاره', 'آقا رضا چقدر بهمون بدهکاره'],
  ['مامان چقدر بهش بدهکاریم', 'مامان چقدر بهش بدهکاریم'],
  ['mate owes me 200', 'mate owes me 200'],
  ['how much did we give mom', 'how much did we give mom'],
])('%s', (text, rest) => {
  expect(withoutSpokenTo(text)).toBe(rest);
});
