/*
 * Runs one set of choices through `filterQuery` and `filterNames`, with the values built by
 * `toggled` and `daysText` as the fields build them.
 */
import { atom } from 'jotai';
import { expect, test } from 'vitest';
import { daysText, filterNames, filterQuery, type ListFilter, toggled } from './list-filters.ts';

const filters: readonly ListFilter[] = [
  {
    kind: 'segments',
    key: 'status',
    label: ['وضعیت', 'Status', 'الحالة'],
    options: { never: ['هرگز', 'Never', 'أبدًا'] },
    // The chosen key becomes the name of the parameter, so "never" asks for `never=true` and not
    // for a `q[status]`.
    query: (status) => ({ [status]: 'true' }),
  },
  { kind: 'pick', key: 'roleId', label: ['نقش', 'Role', 'الدور'], options: atom([]) },
  { kind: 'several', key: 'category', label: ['دسته', 'Category', 'الفئة'], options: atom([]) },
  { kind: 'days', key: 'createdAt', label: ['تاریخ', 'Date', 'التاريخ'] },
];

test('filters become what the server is asked, and the last day counts whole', () => {
  expect(filterQuery(filters, {})).toEqual({});
  const chosen = {
    status: 'never',
    roleId: 'R',
    category: toggled(toggled('arz,khodro', 'tala'), 'khodro'),
    createdAt: daysText([null, new Date(2026, 2, 21)]),
  };
  // "tala" is added and "khodro" taken out again, which leaves "arz,tala". The missing first day
  // leaves an empty place in the range, hence the four slashes.
  expect(filterQuery(filters, chosen)).toEqual({
    never: 'true',
    'q[roleId]': 'eq//R',
    'q[category]': 'in//arz,tala',
    'q[createdAt]': `range////${new Date(2026, 2, 21, 23, 59, 59, 999).toISOString()}`,
  });
  // Taking out the only category gives undefined, so "Category" is absent. The status is named by
  // its fixed option, the role by its label, as its options are an atom.
  expect(filterNames(filters, { ...chosen, category: toggled('tala', 'tala') }).map(([, english]) => english)).toEqual([
    'Never',
    'Role',
    'Date',
  ]);
});
