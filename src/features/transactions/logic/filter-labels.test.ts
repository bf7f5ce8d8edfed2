/*
 * Lays one or two conditions at a time over the filter that lets everything through, and compares
 * the labels with the expected English ones. The same rows check that `isFilterActive` and the
 * labels agree.
 */
import { expect, test } from 'vitest';
import { everyTransaction, isFilterActive, type TransactionFilter } from './filter.ts';
import { filterLabels } from './filter-labels.ts';

const categories = [
  { id: 'home', name: 'Home', parentId: null },
  { id: 'rent', name: 'Rent', parentId: 'home' },
];
/**
 * Months count from zero, so this is 21 March 2025, the first day of 1404.
 */
const day = new Date(2025, 2, 21);

// Rent is left out beside Home, its parent, but named when chosen alone.
test.each<[Partial<TransactionFilter>, readonly string[]]>([
  [{}, []],
  [{ type: 'transfer' }, ['Transfer']],
  [{ report: 'excluded' }, ['Excluded from reports']],
  [{ uncategorizedOnly: true }, ['Uncategorised']],
  [{ categoryIds: new Set(['home', 'rent']) }, ['Home']],
  [{ categoryIds: new Set(['rent']) }, ['Rent']],
  [{ accountIds: new Set(['card']) }, ['Card']],
  [{ relatedIds: new Set(['x']) }, ['Related items']],
  [{ from: day, to: day }, ['1 Farvardin 1404 – 1 Farvardin 1404']],
  [{ from: day }, ['From 1 Farvardin 1404']],
  [{ to: day }, ['Until 1 Farvardin 1404']],
])('%j is called %j', (part, labels) => {
  const filter = { ...everyTransaction, ...part };
  expect(filterLabels(filter, 'en', categories, [{ id: 'card', name: 'Card' }])).toEqual(labels);
  // No filter works without a name.
  expect(isFilterActive(filter)).toBe(labels.length > 0);
});
