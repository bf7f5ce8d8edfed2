/*
 * Checks that the first day of the coming Persian year is listed the day before.
 */
import { expect, test } from 'vitest';
import { officialHolidays } from './wages.ts';

test('the holidays of the new year are known before it begins', () => {
  const days = officialHolidays(+new Date('2027-03-20T12:00')).map(({ doc }) => doc.holidayDate);
  expect(days).toContain('2027-03-21');
});
