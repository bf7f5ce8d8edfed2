/*
 * Checks the rules behind the dues screens with plain values, without a store or a screen. Each
 * test builds its dues with one shared helper, all placed around one fixed day, hands them to a
 * pure function and compares the whole result. As that day is passed in as an argument, the
 * outcome does not depend on the clock.
 */
import { expect, test } from 'vitest';
import type { UpcomingDues } from '#core/live/upcoming-dues.ts';
import type { DueEntry } from '#core/model/due.ts';
import { CalendarEventKind } from '#core/model/enums.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { textsIn } from '#core/model/language.ts';
import { CurrencyRates, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { isCaughtUp } from './caught-up.ts';
import { duesWithin, sectionsOfDues } from './coming-dues.ts';
import { dueDaysOf, sumOfDues } from './due-month.ts';
import { windowOf } from './home-card.ts';
import { withToggledKind } from './kinds.ts';

/**
 * Days 1 to 4 of month 7 are late, 5 is today, and later ones are still ahead.
 */
const today = jalaliToDate(1404, 7, 5);
/**
 * The id is the day too, so two dues of one day share it unless `more` says otherwise.
 */
const on = (day: number, more: Partial<DueEntry> = {}): DueEntry => ({
  kind: 'chek',
  id: String(day),
  title: '',
  date: jalaliToDate(1404, 7, day),
  currencyId: tomanCurrencyId,
  flow: 'out',
  opens: '/app/chek',
  ...more,
});

test('only what goes out is to pay, each amount in its own money', () => {
  const dues = [
    on(4, { amount: 24_000_000 }),
    on(5, { amount: 14_000_000, flow: 'in' }),
    on(6, { amount: 10_000_000, currencyId: rialCurrencyId }),
    on(7, { amount: 5, currencyId: null }),
    on(8, { amount: 3_000_000, flow: 'none' }),
    on(9),
  ];
  // In rial: 24,000,000 toman are 240,000,000, plus 10,000,000 rial, plus 5 without a currency,
  // taken as rial. Days 5 and 8 do not go out, and day 9 has no amount, yet all six are counted.
  const sum = { count: 6, overdue: 1, toPay: 250_000_005, isEstimate: false };
  expect(sumOfDues(dues, new CurrencyRates(), today)).toEqual(sum);
});

test('a month holds its own days, each with its dues in the order of their kinds', () => {
  // The first and the last due lie one day outside month 7, on either side of it.
  const dues = [
    on(1, { date: jalaliToDate(1404, 6, 31) }),
    on(5, { kind: 'reminder' }),
    on(5, { kind: 'aghsat' }),
    on(30),
    on(1, { date: jalaliToDate(1404, 8, 1) }),
  ];
  // Spread into pairs, so that the order of the days is compared as well.
  const days = [...dueDaysOf(dues, { year: 1404, month: 7 })].map(([day, list]) => [day, list.map(({ kind }) => kind)]);
  expect(days).toEqual([
    [5, ['aghsat', 'reminder']],
    [30, ['chek']],
  ]);
});

test('the next days begin with all that is late', () => {
  // From day 5, seven days reach up to and including day 12, so day 13 drops out, while days 1 and
  // 4 stay however late they are.
  const dues = duesWithin([on(1), on(4), on(5), on(6), on(12), on(13)], 7, today);
  const titles = sectionsOfDues(dues, today, textsIn.en).map(({ title, dues: list }) => [title, list.length]);
  expect(titles).toEqual([
    ['Overdue', 2],
    ['Today', 1],
    ['Tomorrow', 1],
    ['In 7 days', 1],
  ]);
});

test.each<[string, UpcomingDues, readonly unknown[] | undefined, boolean]>([
  ['everything is in time', { dues: [on(5)], state: 'known' }, [], true],
  ['something is late', { dues: [on(4), on(5)], state: 'known' }, [], false],
  ['a debt is late', { dues: [on(5)], state: 'known' }, ['debt'], false],
  ['the debts are being read', { dues: [on(5)], state: 'known' }, undefined, false],
  ['a feature has not told yet', { dues: [on(5)], state: 'loading' }, [], false],
  ['a feature could not tell', { dues: [on(5)], state: 'failed' }, [], false],
  ['there is nothing to pay', { dues: [], state: 'known' }, [], false],
])('all caught up? %s', (_name, dues, debts, expected) => {
  // Debts that are undefined are still being read, which differs from an empty list.
  expect(isCaughtUp(dues, debts, today)).toBe(expected);
});

test('the last kind in view stays', () => {
  // With one kind taken away, the second toggle has to append it at the end, not at its old place.
  const without = withToggledKind(CalendarEventKind, 'chek');
  expect(withToggledKind(without, 'chek').at(-1)).toBe('chek');
  expect(withToggledKind(['hadaf'], 'hadaf')).toEqual(['hadaf']);
});

test.each([
  [14, 14],
  [10, 7],
  ['14', 7],
  [undefined, 7],
])('a card set to %o days looks %i days ahead', (days, expected) => {
  // Only a number among the offered windows counts: 10 is none of them and '14' is a string, so
  // both fall back to 7.
  expect(windowOf({ config: { days } })).toBe(expected);
});
