/*
 * Checks which records come out of a filled-in category form. Each case opens the form for a new
 * or existing category, changes some fields and compares the records to be saved, including
 * subcategories that change along. The samples are shared, and the clock is fixed so that dates
 * can be compared exactly.
 */
import { expect, test } from 'vitest';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import {
  type CategoryEditing,
  type CategoryForm,
  categoriesOfForm,
  newCategory,
  startCategoryForm,
} from './category-form.ts';

const category = (id: string, more = {}) => TransactionCategory.read({ id, name: id, ...more });
const now = new Date('2026-03-01T10:00:00Z');
const before = '2025-01-01T00:00:00.000Z';
const house = category('house', { sortOrder: 0 });
const rent = category('rent', { parentId: 'house', isNeed: true, isNeedSetAt: before });
/**
 * Its sort order of 4 leaves a gap, so that the place of a new sibling cannot come from counting
 * alone.
 */
const pay = category('pay', { type: 'daramad', sortOrder: 4 });
const categories = [house, rent, pay];

/**
 * Without an argument the form is for a new category, which is not among the existing ones.
 */
const editing = (edited?: TransactionCategory): CategoryEditing => ({
  category: edited ?? newCategory('new'),
  isNew: !edited,
  categories,
});
/**
 * Runs the real path, starting the form and then building the records, with the changes laid over
 * in between.
 */
const saved = (of: CategoryEditing, changes: Partial<CategoryForm>, start = {}) =>
  categoriesOfForm({ ...startCategoryForm(of, start), ...changes }, of, now);

// One sibling has order 4, so the place is max(1, 4 + 1) = 5.
test('a new category goes behind the others of its level', () => {
  expect(saved(editing(), { name: ' Bonus ' }, { type: 'daramad' })).toMatchObject([
    { id: 'new', name: 'Bonus', type: 'daramad', parentId: null, sortOrder: 5, isNeedSetAt: null },
  ]);
});

// The parent's daramad wins over the hazine asked for, and with no siblings the place is 0.
test('a subcategory begins with the type of its parent', () => {
  expect(saved(editing(), { name: 'Gift' }, { parentId: 'pay', type: 'hazine' })).toMatchObject([
    { type: 'daramad', parentId: 'pay', sortOrder: 0 },
  ]);
});

test('subcategories follow their parent to another type', () => {
  expect(saved(editing(house), { type: 'daramad' })).toMatchObject([
    { id: 'house', type: 'daramad' },
    { id: 'rent', type: 'daramad', isNeed: true },
  ]);
});

// The date moves when the answer changes or is the first one.
test.each([
  ['the same answer keeps its date', rent, 'need', { isNeed: true, isNeedSetAt: before }],
  ['another answer counts from now', rent, 'want', { isNeed: false, isNeedSetAt: now.toISOString() }],
  ['the first answer counts from now', house, 'want', { isNeed: false, isNeedSetAt: now.toISOString() }],
  ['no answer leaves the question open', house, 'unknown', { isNeed: false, isNeedSetAt: null }],
] as const)('need or want: %s', (_name, edited, need, expected) => {
  expect(saved(editing(edited), { need })[0]).toMatchObject(expected);
});
