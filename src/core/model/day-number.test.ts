import { afterEach, expect, test } from 'vitest';
import { dayAsHeld, dayHere } from './day-number.ts';
import { isoDateText } from './jalali.ts';

const home = process.env.TZ;
afterEach(() => {
  process.env.TZ = home;
});

test.each(['Asia/Tehran', 'Europe/Berlin', 'America/Los_Angeles', 'Asia/Tokyo'])(
  'a due of the last day of the year is one of that day in %s, and what is picked there is held alike',
  (zone) => {
    process.env.TZ = zone;
    const held = '2027-03-19T20:30:00.000Z';
    const here = dayHere(held);
    expect(isoDateText(here)).toBe('2027-03-20');
    expect(here).toBe(new Date(2027, 2, 20).toISOString());
    expect([dayAsHeld(here), dayHere(here)]).toEqual([held, here]);
    // A moment of the day, a day without a zone, and one of the years in which Tehran changed its clocks.
    for (const other of ['2027-03-19T20:31:00.000Z', '2027-03-20T00:00:00.000', '2021-07-01T19:30:00.000Z']) {
      expect([dayHere(other), dayAsHeld(other)]).toEqual([other, other]);
    }
  },
);
