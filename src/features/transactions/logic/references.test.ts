/*
 * Checks which category and accounts a transaction ends up with once its references are matched
 * against the records at hand. An empty list means that nothing is known yet, so what was given
 * stays, whereas a list that lacks the id makes the reference give way.
 */
import { expect, test } from 'vitest';
import { expenseMiscCategoryId } from '#core/model/misc-category.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { MissingCategoryError, resolveReferences } from './references.ts';

const category = (id: string, more = {}) => TransactionCategory.read({ id, ...more });
const food = category('food');
const misc = category('misc', { templateId: expenseMiscCategoryId });
const salary = category('salary', { type: 'daramad' });
const offered = category('offered', { isPublic: true });

// In the second row `food` stands before `misc`, so the misc category must win by its template and
// not by its place. In the third there is none, and `salary` is passed over because it is for
// incomes.
test.each([
  ['a category of its type stays', 'food', 'hazine', [misc, food], 'food'],
  ['one for incomes gives way to the misc one', 'salary', 'hazine', [food, misc, salary], 'misc'],
  ['one that is gone gives way to the first where there is no misc one', 'gone', 'hazine', [salary, food], 'food'],
  ['one that is offered to everybody is not the own', 'offered', 'daramad', [offered, salary], 'salary'],
  ['before any own category is known, the given one counts', 'food', 'hazine', [offered], 'food'],
  ['a transfer does without', null, 'enteghal', [food], null],
])('%s', (_name, categoryId, transactionType, categories, expected) => {
  const transaction = Transaction.read({ id: 'x', categoryId, transactionType });
  expect(resolveReferences(transaction, categories, []).categoryId).toBe(expected);
});

test('what nobody has filed lies where it likely belongs, and a choice stays', () => {
  const filed = (categoryId: string | null, likelyId: string) =>
    resolveReferences(Transaction.read({ id: 'x', categoryId }), [misc, food], [], likelyId).categoryId;
  // A likely category fills a gap but does not replace `misc` when that was chosen, and a likely
  // one that is not in the list falls back to `misc`.
  expect([filed(null, 'food'), filed('misc', 'food'), filed(null, 'gone')]).toEqual(['food', 'misc', 'misc']);
});

test('an expense that can be given no category is refused', () => {
  const expense = Transaction.read({ id: 'x' });
  expect(() => resolveReferences(expense, [], [])).toThrow(MissingCategoryError);
  // A category for incomes is no way out for an expense, so this fails just as the empty list
  // does.
  expect(() => resolveReferences(expense, [salary], [])).toThrow(MissingCategoryError);
});

test('an account that is gone is let go of; before any is known both stay', () => {
  // The given category keeps the call from throwing, as no categories are passed below.
  const transfer = Transaction.read({ id: 'x', categoryId: 'c', hesabBankiId: 'card', hesabBankiMaghsadId: 'gone' });
  const accounts = [HesabBanki.read({ id: 'card' })];
  expect(resolveReferences(transfer, [], accounts)).toEqual({ ...transfer, hesabBankiMaghsadId: null });
  expect(resolveReferences(transfer, [], [])).toEqual(transfer);
});
