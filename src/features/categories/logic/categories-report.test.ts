/*
 * Checks the exported report's counts, order and wording on four categories, in English.
 */
import { expect, test } from 'vitest';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { buildCategoriesReport } from './categories-report.ts';

test('categories are counted by kind and listed by kind and name', () => {
  const of = (name: string, type: string, isPublic = false) =>
    TransactionCategory.read({ id: name, name, type, isPublic });
  // The blank name becomes "No name" and sorts first among the expenses.
  const categories = [of('  ', 'hazine'), of('نان', 'hazine', true), of('آب', 'hazine'), of('حقوق', 'daramad')];
  const report = buildCategoriesReport(categories, 'en', 0);
  // Four in all, three of type hazine, and 4 - 3 = 1 income.
  expect(report.summary.map(({ value }) => value)).toEqual(['4', '3', '1']);
  expect(report.rows).toEqual([
    ['1', 'حقوق', 'Income', 'Private'],
    ['2', 'No name', 'Expense', 'Private'],
    ['3', 'آب', 'Expense', 'Private'],
    ['4', 'نان', 'Expense', 'Public'],
  ]);
});
