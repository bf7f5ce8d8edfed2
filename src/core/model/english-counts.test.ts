/*
 * Checks that withEnglishCounts puts the noun after a count of 1, and its verb, into the singular,
 * and leaves other texts as they are.
 */
import { expect, test } from 'vitest';
import { withEnglishCounts } from './english-counts.ts';

// Rows with two equal texts must stay unchanged: there the 1 ends a longer number such as 21 or
// 5.1, stands inside a quoted name, or doesn't count the noun, as in 1 of 24.
test.each([
  ['1 transactions', '1 transaction'],
  ['1 new notifications', '1 new notification'],
  ['1 subcategories', '1 subcategory'],
  ['1 transactions are not recorded yet', '1 transaction is not recorded yet'],
  ['1 people', '1 person'],
  ['1 categories still have no answer', '1 category still has no answer'],
  ['1 changes haven’t reached the server', '1 change hasn’t reached the server'],
  ['1 photos weren’t saved', '1 photo wasn’t saved'],
  ['21 transactions have no category', '21 transactions have no category'],
  ['2,001 items', '2,001 items'],
  ['5.1 months', '5.1 months'],
  ['1 of 24 installments', '1 of 24 installments'],
  ['All 1 of your assets have a price', 'All 1 of your assets have a price'],
  ['Delete “Week 1 expenses”?', 'Delete “Week 1 expenses”?'],
  ['1 payments for “Room 1 items”', '1 payment for “Room 1 items”'],
  ['on 1 Dey items', 'on 1 Dey items'],
])('%s becomes %s', (text, right) => {
  expect(withEnglishCounts(text)).toBe(right);
});
