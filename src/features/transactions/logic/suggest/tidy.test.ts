/*
 * Checks what is offered for tidying up and how the accuracy score follows from it. Items are
 * built by filed and put into an engine that knows misc as a category that tells nothing. The same
 * scattered titles serve both the proposals and the score, which counts what scatteredTitles wants
 * moved as faults.
 */
import { expect, test } from 'vitest';
import { emptyEngine, historyItemOf } from '#core/model/filing/history.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { dataAccuracyOf } from './data-accuracy.ts';
import { scatteredTitles, tidyItems } from './tidy.ts';

const today = 20_000;
/**
 * Ids must differ, because what was set aside and what is explained are both looked up by id.
 */
let lastId = 0;
const filed = (categoryId: string | null, description: string, age = 0, more: object = {}) =>
  historyItemOf(
    Transaction.read({
      id: `${++lastId}`,
      categoryId,
      description,
      tarikh: new Date((today - age) * 86_400_000).toISOString(),
      ...more,
    }),
  );
const engineOf = (...history: readonly ReturnType<typeof filed>[]) => ({
  ...emptyEngine,
  today,
  history,
  miscIds: new Set(['misc']),
});

test('the queue asks about what is unsorted, the newest first, and never about what was set aside', () => {
  const aside = filed('misc', 'aside');
  // The older item stands before the newer one, so the expected order cannot come from the history
  // as given.
  const engine = engineOf(
    filed('misc', 'older', 9),
    filed(null, 'newer', 2),
    filed('food', 'sorted'),
    filed(null, 'too old', 366),
    filed(null, 'transfer', 1, { transactionType: 'enteghal' }),
    aside,
  );
  const items = tidyItems(engine, (id) => id === aside.transaction.id);
  expect(items.map(({ transaction }) => transaction.description)).toEqual(['newer', 'older']);
});

const proposalsFor = (...history: readonly ReturnType<typeof filed>[]) => {
  const titles = scatteredTitles(engineOf());
  history.forEach(titles.add);
  return titles.proposals();
};

/**
 * Only the first four form one group: misc counts as unsorted, and the income gets a key of its
 * own. Three of four in move is a share of 0.75, above the 0.6 needed.
 */
const scattered = [
  filed('move', 'اسنپ ۱۲۰۰۰', 4),
  filed('move', '۹۰۰۰ اسنپ', 3),
  filed('move', 'اسنپ!', 1),
  filed('food', 'اسنپ', 2),
  filed('misc', 'اسنپ', 0),
  filed('salary', 'اسنپ', 0, { transactionType: 'daramad' }),
];

test('a title whose transactions mostly lie in one category wants the others there', () => {
  expect(proposalsFor(...scattered)).toMatchObject([
    { title: 'اسنپ!', categoryId: 'move', count: 3, toMove: [{ categoryId: 'food' }] },
  ]);
  // One in each category: neither has the two that make a home.
  expect(proposalsFor(filed('move', 'اسنپ'), filed('food', 'اسنپ'))).toEqual([]);
});

const none = new Set<string>();

test('the score falls with what is unsorted or scattered in the last three months', () => {
  const sorted = (count: number) => Array.from({ length: count }, () => filed('food', 'نان'));
  expect(dataAccuracyOf(engineOf(...sorted(9), filed(null, 'نان', 91)), none)).toBeUndefined();
  expect(dataAccuracyOf(engineOf(...sorted(10)), none)).toEqual({ score: 100, reasons: [] });
  const unsorted = [filed(null, 'a'), filed(null, 'b'), filed('misc', 'c')];
  // Ten recent items with three unsorted and one to move make four faults, hence 60; explaining
  // one of them leaves three, hence 70.
  const engine = engineOf(...sorted(3), ...scattered.slice(0, 4), ...unsorted);
  expect(dataAccuracyOf(engine, none)).toEqual({
    score: 60,
    reasons: [
      { code: 'uncategorised', count: 2 },
      { code: 'misc', count: 1 },
      { code: 'inconsistent', count: 1 },
    ],
  });
  // A cheque that was cashed tells itself what it was.
  expect(dataAccuracyOf(engine, new Set([unsorted[2]!.transaction.id]))?.score).toBe(70);
});
