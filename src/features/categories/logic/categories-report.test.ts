import { expect, test } from 'vitest';
import { textsIn } from '#core/model/language.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { buildCategoriesReport } from './categories-report.ts';

test('categories are counted by kind and listed by kind and name', () => {
  const of = (name: string, type: string, isPublic = false) =>
    TransactionCategory.read({ id: name, name, type, isPublic });
  const categories = [of('  ', 'hazine'), of('نان', 'hazine', true), of('آب', 'hazine'), of('حقوق', 'daramad')];
  const report = buildCategoriesReport(categories, textsIn.en, 0);
  expect(report.summary.map(({ value }) => value)).toEqual(['۴', '۳', '۱']);
  expect(report.rows).toEqual([
    ['۱', 'حقوق', 'Income', 'Private'],
    ['۲', 'No name', 'Expense', 'Private'],
    ['۳', 'آب', 'Expense', 'Private'],
    ['۴', 'نان', 'Expense', 'Public'],
  ]);
});
