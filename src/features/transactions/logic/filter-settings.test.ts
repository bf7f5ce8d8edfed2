/*
 * Takes filters into a card's settings and back, then reads settings of the wrong shape.
 */
import { expect, test } from 'vitest';
import { everyTransaction, type TransactionFilter } from './filter.ts';
import { filterOfSettings, settingsWithFilter } from './filter-settings.ts';

const chosen: TransactionFilter = { ...everyTransaction, type: 'expense', categoryIds: new Set(['food', 'car']) };

test('a card remembers its filter, but no window of time', () => {
  const settings = settingsWithFilter({ size: 'small' }, { ...chosen, from: new Date() });
  // The ids come out sorted, car before food, so the order of choosing makes no difference to what
  // is stored.
  expect(settings).toEqual({
    size: 'small',
    filter: { type: 'expense', report: 'all', categoryIds: ['car', 'food'], accountIds: [] },
  });
  expect(filterOfSettings(settings)).toEqual(chosen);
  // Without its window this filter asks for nothing, so the whole entry goes.
  expect(settingsWithFilter(settings, { ...everyTransaction, to: new Date() })).toEqual({ size: 'small' });
});

test('damaged settings filter nothing away', () => {
  expect(
    filterOfSettings({ filter: { type: 'toString', report: 3, categoryIds: [1, 'food'], accountIds: 'x' } }),
  ).toEqual({ ...everyTransaction, categoryIds: new Set(['food']) });
  expect(filterOfSettings({ filter: 'all' })).toEqual(everyTransaction);
});
