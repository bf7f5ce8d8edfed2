/*
 * Checks how categories are grouped below their parents, including broken parent links, where each
 * category must still appear once.
 */
import { expect, test } from 'vitest';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { categoryGroups } from './category-tree.ts';

const category = (id: string, more = {}) => TransactionCategory.read({ id, name: id, ...more });

// In the third case b is itself a child, so c cannot go below it. In the circle both have a parent
// that has a parent, so both stand alone.
test.each([
  [
    'by their order, then by name',
    [category('b'), category('z', { sortOrder: -1 }), category('a'), category('x', { parentId: 'b' })],
    ['z', 'a', 'b: x'],
  ],
  ['one whose parent is gone stands for itself', [category('a', { parentId: 'gone' })], ['a']],
  [
    'two phones made a third level: nothing is lost',
    [category('a'), category('b', { parentId: 'a' }), category('c', { parentId: 'b' })],
    ['a: b', 'c'],
  ],
  [
    'two phones made a circle: nothing is lost',
    [category('a', { parentId: 'b' }), category('b', { parentId: 'a' })],
    ['a', 'b'],
  ],
])('%s', (_name, categories, expected) => {
  // Writes a group as its parent's id followed by its children's, as in "b: x".
  const seen = categoryGroups(categories).map(({ parent, children }) =>
    [parent.id, ...children.map(({ id }) => id)].join(': '),
  );
  expect(seen).toEqual(expected);
});
