/*
 * Follows what happens to transactions, cheques and child categories when categories are deleted,
 * merged, assigned in bulk or suggested from habit. One server serves all tests, but before each
 * of them a new household is made under the next mobile number, with the same four categories and
 * one account. Requests go through that household's device, while stored records are read straight
 * from the database, so that the tests see what was kept and not just what was answered.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { findPersonByMobile } from './people.ts';
import { listRecords } from './records.ts';
import { startServer } from './testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * Kept as a number without its leading zero so that it can count up; the zero is put back wherever
 * it is used.
 */
let mobile = 9121110030;
/** The household's records of a kind by their id. */
const records = (kind: string) =>
  new Map(
    listRecords(world.server.db, findPersonByMobile(world.server.db, `0${mobile}`)!.id, kind).map((r) => [r.id, r.doc]),
  );

beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  // The pushes are awaited one by one, so that "food" is there before "bread" names it as its
  // parent.
  const category = (id: string, more = {}) => device.push('create', 'transaction-category', id, { name: id, ...more });
  await category('food');
  await category('bread', { parentId: 'food' });
  await category('fun');
  await category('pay', { type: 'daramad' });
  await device.push('create', 'hesab-banki', 'card', { name: 'Card', mojodiAvaliye: '1000' });
});

/**
 * Dated a day back, so it has already happened, and paid from the card, whose balance is checked
 * later.
 */
async function buy(id: string, description: string, categoryId?: string) {
  const tarikh = new Date(Date.now() - 86_400_000).toISOString();
  await device.push('create', 'transaction', id, {
    mablagh: '10',
    description,
    categoryId,
    hesabBankiId: 'card',
    tarikh,
  });
}

test('a category goes with its transactions into another one, or takes them along', async () => {
  await buy('t1', 'Baguette', 'food');
  await buy('t2', 'Toast', 'bread');
  await device.push('create', 'chek', 'c1', { tarikhSarRasid: '2026-03-01T00:00:00Z', categoryId: 'food' });
  const remove = (id: string, replacementCategoryId: string | null) =>
    device.send(`/transaction-category/delete-with-replace/${id}`, { replacementCategoryId });
  // Refused are a category of the other type, here income for expenses, and the category itself.
  expect((await remove('food', 'pay')).status).toBe(422);
  expect((await remove('food', 'food')).status).toBe(422);
  expect((await remove('none', null)).status).toBe(404);

  expect((await remove('food', 'fun')).status).toBe(200);
  expect(records('transaction').get('t1')).toMatchObject({ categoryId: 'fun' });
  expect(records('chek').get('c1')).toMatchObject({ categoryId: 'fun' });
  expect(records('transaction-category').has('food')).toBe(false);
  // The child stays and moves to the top; it does not go under the replacement.
  expect(records('transaction-category').get('bread')).not.toHaveProperty('parentId');

  // With nothing in its place, the category takes its transactions along: t1, which had just come
  // from "food". The cheque stays and only loses its category.
  await remove('fun', null);
  expect([...records('transaction').keys()]).toEqual(['t2']);
  expect(records('chek').get('c1')).not.toHaveProperty('categoryId');
  // Both purchases had left 1000 - 10 - 10 = 980; with t1 gone its 10 are back.
  expect(records('hesab-banki').get('card')).toMatchObject({ mojodi: '990' });
});

test('many transactions are filed at once, but only under a category of their type', async () => {
  await buy('t1', 'Toast', 'food');
  await buy('t2', 'Toast', 'fun');
  await device.send('/transaction/bulk-categorize', { ids: ['t1', 't2', 'none'], categoryId: 'pay' });
  expect(records('transaction').get('t1')).toMatchObject({ categoryId: 'food' });
  // The unknown id "none" does not keep the others from being filed.
  await device.send('/transaction/bulk-categorize', { ids: ['t1', 't2', 'none'], categoryId: 'bread' });
  await device.send('/transaction-category/move', { fromCategoryId: 'bread', toCategoryId: 'fun' });
  for (const id of ['t1', 't2']) expect(records('transaction').get(id)).toMatchObject({ categoryId: 'fun' });
});

test('habits tell where a title belongs, what strayed and how well all is filed', async () => {
  for (let day = 0; day < 8; day++) await buy(`b${day}`, 'نان سنگک', 'bread');
  // Written with the Arabic kaf instead of the Persian one, and still the same title.
  await buy('stray', 'نان سنگك', 'fun');
  await buy('alone', 'Cinema', 'fun');
  const suggest = async (description: string, type = 'hazine') =>
    (await device.send('/transaction/suggest-category', { description, tags: [], type })).data.categoryId;
  // Eight purchases make a habit, a single one does not, and a habit of spending says nothing
  // about income.
  expect([await suggest('نان سنگک'), await suggest('Cinema'), await suggest('نان سنگک', 'daramad')]).toEqual([
    'bread',
    null,
    null,
  ]);
  expect((await device.send('/transaction-category/watch', {})).data.suggestions).toMatchObject([
    { kind: 'move', categoryId: 'fun', targetCategoryId: 'bread', txIds: ['stray'] },
  ]);
  // One of ten purchases strayed: 10 percent, which leaves a score of 90.
  expect((await device.send('/insights/snapshot')).data.dataAccuracy).toEqual({
    score: 90,
    reasons: [{ code: 'inconsistent', count: 1, pct: 10 }],
  });
});

// Undefined stands for a name that allows no guess either way.
test.each([
  ['خرید نان', true],
  ['کافه', false],
  ['چیز', undefined],
])('whether «%s» is a need: %s', async (name, isNeed) => {
  const { data } = await device.send(`/transaction-category/need-guess?name=${encodeURIComponent(name)}`);
  expect(data.isNeed).toBe(isNeed);
});
