/*
 * Checks which earlier titles complete a typed beginning, in what order, and what comes with them.
 * All cases ask one shared history for expenses.
 */
import { expect, test } from 'vitest';
import { emptyEngine, historyItemOf } from '#core/model/filing/history.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { titleCompletionsFor } from './title-completions.ts';

const today = 20_000;
const item = (description: string, age: number, more: object = {}) =>
  historyItemOf(
    Transaction.read({
      id: 'x',
      description,
      categoryId: 'move',
      hesabBankiId: 'card',
      mablagh: '100',
      tarikh: new Date((today - age) * 86_400_000).toISOString(),
      ...more,
    }),
  );
/**
 * The three spellings of taxi fall into one group, and the newest lends its title. Its misc
 * category is passed over, and its cash account loses to card by one against two.
 */
const history = [
  item('taxi', 300),
  item('Taxi ', 3, { mablagh: '250', categoryId: 'misc', hesabBankiId: 'cash' }),
  item('TAXI', 200, { mablagh: '150' }),
  item('metro taxi', 1),
  item('tax', 9),
  item('tailor', 350),
  item('taxi', 0, { transactionType: 'daramad' }),
  item('syntax', 0),
];
const complete = (typed: string) =>
  titleCompletionsFor(
    { ...emptyEngine, today, history, miscIds: new Set(['misc']) },
    typed,
    'hazine',
    ({ amount }) => amount,
  );

// A match at the start of a title scores 1000 extra, so metro taxi comes fourth for "ta" and is
// cut off. What was typed in full is not offered again.
test.each([
  ['t', []],
  ['ta', ['Taxi', 'tax', 'tailor']],
  ['tax', ['Taxi', 'metro taxi']],
  ['taxi', ['metro taxi']],
  ['met', ['metro taxi']],
])('"%s" is completed to %j', (typed, titles) => {
  expect(complete(typed).map(({ title }) => title)).toEqual(titles);
});

test('a title comes with its usual category and account and the range of its amounts', () => {
  expect(complete('ta')[0]).toEqual({
    title: 'Taxi',
    categoryId: 'move',
    accountId: 'card',
    smallestAmount: 100,
    largestAmount: 250,
  });
});

// Slips are tried only when no title has a word beginning this way and the typed one is unknown.
test.each([
  ['tialor', ['tailor']],
  ['tailr', ['tailor']],
  ['txi', []],
  ['taxy', []],
])('the slip "%s" is put right to %j', (typed, titles) => {
  expect(complete(typed).map(({ title }) => title)).toEqual(titles);
});
