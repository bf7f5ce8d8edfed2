/*
 * Drives a running server through a device, as a household would, and checks what becomes of
 * records whose category is deleted, what is learnt from titles, and how well the filing is
 * scored. One server serves all tests, but before each of them a new mobile number signs in and
 * gets the same few categories and a card. Tests therefore share no records and may reuse ids such
 * as "food". Changes go in through the device; results are read from its answers or straight from
 * the store.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { expenseMiscCategoryId } from '#core/model/misc-category.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * Raised before each test, so the first one runs as 09121110031. `records` looks up the household
 * by the present value.
 */
let mobile = 9121110030;
/** The household's records of a kind by their id. */
const records = (kind: string) =>
  new Map(
    listRecords(world.server.db, findPersonByMobile(world.server.db, `0${mobile}`)!.id, kind).map((r) => [r.id, r.doc]),
  );

beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  const category = (id: string, more = {}) => device.push('create', 'transaction-category', id, { name: id, ...more });
  await category('food');
  await category('bread', { parentId: 'food' });
  await category('fun');
  await category('pay', { type: 'daramad' });
  await device.push('create', 'hesab-banki', 'card', { name: 'Card', mojodiAvaliye: '1000' });
});

/**
 * Dated a day back, so that it lies safely inside the window that filingOf reads, which ends at
 * the present moment.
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

test.each([
  ['another', 'fun', 'fun'],
  ['itself', 'food', 'misc'],
  ['nobody known', 'none', 'misc'],
  ['nobody', undefined, 'misc'],
])('a deleted category that names %s as its replacement leaves no record behind', async (_, replacementId, home) => {
  // One purchase is there when the category goes and has to be moved; the other arrives
  // afterwards, as from a device that has not heard of the deletion.
  await buy('before', 'Baguette', 'food');
  await device.push('delete', 'transaction-category', 'food', { id: 'food', replacementId });
  await buy('after', 'Baguette', 'food');
  await device.push('create', 'transaction-category', 'fruit', { name: 'fruit', parentId: 'food' });
  // Found by its template, because its id is not known to the test.
  const misc = [...records('transaction-category')].find(([, doc]) => doc.templateId === expenseMiscCategoryId)![0];
  for (const id of ['before', 'after']) {
    expect(records('transaction').get(id)).toMatchObject({ categoryId: home === 'misc' ? misc : home });
  }
  // Subcategories do not follow the replacement: both end without a parent, even when "fun" takes
  // the place of "food".
  for (const id of ['bread', 'fruit']) expect(records('transaction-category').get(id)).not.toHaveProperty('parentId');
});

test('habits tell where a title belongs, what strayed and how well all is filed', async () => {
  for (let day = 0; day < 8; day++) await buy(`b${day}`, 'نان سنگک', 'bread');
  // Written with the Arabic kaf instead of the Persian one, and still the same title. Of nine
  // purchases under it eight are in "bread", which makes that its home; a single "Cinema" is no
  // habit, and no income bears the title.
  await buy('stray', 'نان سنگك', 'fun');
  await buy('alone', 'Cinema', 'fun');
  const suggest = async (description: string, type = 'hazine') =>
    (await device.send('/transaction/suggest-category', { description, tags: [], type })).data.categoryId;
  expect([await suggest('نان سنگک'), await suggest('Cinema'), await suggest('نان سنگک', 'daramad')]).toEqual([
    'bread',
    null,
    null,
  ]);
  expect((await device.send('/transaction-category/watch', {})).data.suggestions).toMatchObject([
    { kind: 'move', categoryId: 'fun', targetCategoryId: 'bread', txIds: ['stray'] },
  ]);
  // Eight, the stray and the cinema make ten, just enough for a score. One in ten is inconsistent,
  // hence 90.
  expect((await device.send('/insights/snapshot')).data.dataAccuracy).toEqual({
    score: 90,
    reasons: [{ code: 'inconsistent', count: 1, pct: 10 }],
  });
  // Without a category, and yet it is known what it was.
  await buy('school', '', '');
  const cheque = { vaziat: 'vosul_shode', tarikhSarRasid: new Date().toISOString(), transactionId: 'school' };
  await device.push('create', 'chek', 'cheque', { mablagh: '1', ...cheque });
  // The cheque explains the purchase, which is then no fault but still counts in the total: 1 of
  // 11 is 9 percent, hence 91. Unexplained it would be 2 of 11, and the score 82.
  expect((await device.send('/insights/snapshot')).data.dataAccuracy.score).toBe(91);
});

// The last name tells nothing either way, which must stay undefined and not turn into false.
test.each([
  ['خرید نان', true],
  ['کافه', false],
  ['چیز', undefined],
])('whether «%s» is a need: %s', async (name, isNeed) => {
  const { data } = await device.send(`/transaction-category/need-guess?name=${encodeURIComponent(name)}`);
  expect(data.isNeed).toBe(isNeed);
});
