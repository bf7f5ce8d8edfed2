// What two phones of one household do to the same record, each before it has heard of the other.
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { startServer } from '#server/testing.ts';
import { byRequest } from './requested-collections.ts';
import { readDocs } from './testing/device-model.ts';
import { householdPhone } from './testing/household-phone.ts';

/**
 * Lets two phones of one household change the same records against the real server, then checks
 * what each of them shows and what still waits in its queue. Both send through the device that is
 * signed in for the current test, but each has a store of its own. Before each test a new
 * household starts with three records made on his phone and synchronised to hers. The order of
 * edits and runs is the point of each test: whoever synchronises second meets a version they have
 * not seen.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * The device is looked up at each call. The phones are made while the file loads, before anyone is
 * signed in, and have to follow when the next test signs in a new device.
 */
const phone = () => householdPhone((...call) => device.send(...call));
const [his, hers] = [phone(), phone()];
let households = 0;
const dinner = Transaction.read({ id: 'dinner', mablagh: '500', currencyId: 'toman', description: 'Dinner' });
const day = (date: number) => new Date(Date.UTC(2026, 0, date)).toISOString();
const rent = RecurringTransaction.read({ id: 'rent', title: 'Rent', startDate: day(1), nextRunAt: day(1) });

async function syncBoth() {
  // He goes first, so hers is the change that comes too late. His second run fetches what she sent
  // in between.
  for (const { sync } of [his, hers, his]) await sync();
}

beforeEach(async () => {
  // A new number for each test, hence a household that no earlier test has written to. The count
  // is padded to four digits to keep the length the same.
  device = await world.device(`0912111${String(++households).padStart(4, '0')}`);
  // The stores outlive a single test, so records and queues of the previous one have to go before
  // the new household begins.
  for (const { ask } of [his, hers]) await ask('wipe');
  await his.ask('create', 'transaction', [dinner]);
  await his.ask('create', 'recurring-transaction', [rent]);
  await his.ask('create', 'hesab-banki', [HesabBanki.read({ id: 'card', name: 'Card' })]);
  await syncBoth();
});

test('changes of different fields come together, and nobody is asked', async () => {
  await his.edit('transaction', 'dinner', { mablagh: '600' });
  // Both edits start from the same version. She touches neither the amount nor anything that
  // belongs to it, so her change can go on top of his.
  await hers.edit('transaction', 'dinner', { description: 'Dinner with mum', tags: ['family'] });
  await syncBoth();
  for (const { find, queue } of [his, hers]) {
    const both = { mablagh: '600', description: 'Dinner with mum', tags: ['family'] };
    expect(await find('transaction', 'dinner')).toMatchObject(both);
    expect(await queue()).toEqual([]);
  }
});

test.each([
  ['an amount and its currency', { mablagh: '600' }, { currencyId: 'rial' }],
  ['the type and the accounts', { hesabBankiId: 'card' }, { transactionType: 'daramad' }],
])('%s mean something only together: the second one is asked', async (_what, one, other) => {
  await his.edit('transaction', 'dinner', one);
  await hers.edit('transaction', 'dinner', other);
  await syncBoth();
  // The fields differ, yet joining them would make something that neither meant, such as 600 in
  // rial. Her phone shows his version, and her own change waits in the queue until she decides.
  expect(await hers.find('transaction', 'dinner')).toMatchObject({ ...dinner, ...one });
  expect(await hers.queue()).toMatchObject([{ lastError: 'conflict', payload: other }]);
});

test('after a lost answer the next edit does not undo what the other one changed meanwhile', async () => {
  await his.edit('transaction', 'dinner', { description: 'Supper' });
  await his.sync('answer lost');
  // The server already has 'Supper', but his phone does not know it. When the first edit turns out
  // to have arrived, the amount must build on what that edit made, not on her later text, or her
  // words would be undone.
  await his.edit('transaction', 'dinner', { mablagh: '700' });
  await hers.sync();
  await hers.edit('transaction', 'dinner', { description: 'Supper with mum' });
  await hers.sync();
  await syncBoth();
  expect(await hers.find('transaction', 'dinner')).toMatchObject({ mablagh: '700', description: 'Supper with mum' });
});

test('a record whose deletion lost its answer is back when the other one made it again', async () => {
  await his.ask('remove', 'hesab-banki', ['card']);
  await his.sync('answer lost');
  // She sends her card anew while his phone still waits for a verdict on a deletion that the
  // server has long carried out. Sent again, that deletion must not end the new card.
  await hers.ask('queueAgain', [{ collection: 'hesab-banki', id: 'card' }]);
  await hers.sync();
  // This run reads past the news of it.
  await his.sync('answer lost');
  await his.sync();
  expect(await his.find('hesab-banki', 'card')).toMatchObject({ name: 'Card' });
});

test('a refused edit outlives the next edit, also after the other one changed the record', async () => {
  // Not a number, so the server refuses it and the edit stays in his queue as failed.
  await his.edit('transaction', 'dinner', { mablagh: 'many' });
  await his.sync();
  await hers.edit('transaction', 'dinner', { tags: ['family'] });
  await syncBoth();
  await his.edit('transaction', 'dinner', { description: 'Supper' });
  await his.sync();
  expect(await his.queue()).toMatchObject([{ status: 'failed', payload: { mablagh: 'many' } }]);
  // The refused amount is not shown: the record keeps the server's 500, while the new description
  // went out as a change of its own.
  expect(await his.find('transaction', 'dinner')).toMatchObject({ mablagh: '500', description: 'Supper' });
});

test('a deletion does not end newer work that the person has not seen, and they may insist', async () => {
  // Her 900 reaches the server, and his phone still shows 500 when he deletes.
  await hers.edit('transaction', 'dinner', { mablagh: '900' });
  await hers.sync();
  // An edit of his own that the deletion replaces does not count as having seen hers.
  await his.edit('transaction', 'dinner', { description: 'Supper' });
  await his.ask('remove', 'transaction', ['dinner']);
  await his.sync();
  expect(await readDocs(his.ask, 'transaction')).toMatchObject([{ id: 'dinner', mablagh: '900' }]);
  const [refused] = await his.queue();
  expect(refused).toMatchObject({ kind: 'delete', lastError: 'conflict' });
  // The refusal gave the deletion her version as its new base and brought the record back to his
  // screen. Sent again, it is a decision made in knowledge of the 900.
  await his.ask('retry', [refused!.opId as string]);
  await syncBoth();
  expect(await readDocs(hers.ask, 'transaction')).toEqual([]);
});

test('an account in use is kept with words of its own, and a payment that only moved on is deleted', async () => {
  await hers.edit('transaction', 'dinner', { hesabBankiId: 'card' });
  // Only the dates of the run move, which nobody typed in. Such a change does not stand in the way
  // of his deletion, unlike an edit of the title would.
  await hers.edit('recurring-transaction', 'rent', { nextRunAt: day(31), lastRunAt: day(1) });
  await hers.sync();
  await his.ask('remove', 'hesab-banki', ['card']);
  await his.ask('remove', 'recurring-transaction', ['rent']);
  await his.sync();
  // The list has to match in length, too: the account is the one entry left, so the deletion of
  // the payment has gone through. The word 'needed' sets this apart from a conflict, as nobody
  // changed the account.
  expect(await his.queue()).toMatchObject([{ entity: 'hesab-banki', lastError: 'needed' }]);
  await hers.sync();
  expect(await readDocs(hers.ask, 'recurring-transaction')).toEqual([]);
});

const recorded = Transaction.read({ id: 'rent 1', mablagh: '5000' });
/**
 * Both phones make the record under the same id, so it is one record to the server however often
 * it is recorded.
 */
const record = ({ ask }: typeof his) => ask('together', [['createUnlessKnown', 'transaction', [recorded]]]);

test.each([
  ['corrected', () => his.edit('transaction', recorded.id, { mablagh: '5200' }), '5200'],
  ['deleted', () => his.ask('remove', 'transaction', [recorded.id]), undefined],
])('a payment that records itself on a second phone leaves alone what was %s', async (_what, change, mablagh) => {
  await record(his);
  await change();
  // She has not heard of his record yet and makes her own with 5000. Arriving second, it must
  // neither undo his 5200 nor bring back what he deleted.
  await record(hers);
  await syncBoth();
  for (const { ask } of [his, hers]) {
    // After a deletion nothing is found, and the missing amount equals the undefined in the table.
    const found = (await readDocs(ask, 'transaction')).find(({ id }) => id === recorded.id);
    expect(found?.mablagh).toBe(mablagh);
  }
});

test('what both record by hand is there once, as the first one corrected it, and can be recorded anew', async () => {
  const cash = ({ ask }: typeof his) => ask('together', [['createUnlessPresent', 'transaction', [recorded]]]);
  await cash(his);
  await his.edit('transaction', recorded.id, { mablagh: '5200' });
  await cash(hers);
  await syncBoth();
  for (const { find } of [his, hers]) expect(await find('transaction', recorded.id)).toMatchObject({ mablagh: '5200' });
  await his.ask('remove', 'transaction', [recorded.id]);
  await syncBoth();
  // The deletion has reached her by now. Unlike createUnlessKnown in the test before, this call
  // may make the record again, and it starts from 5000, not from the corrected 5200.
  await cash(hers);
  await syncBoth();
  expect(await his.find('transaction', recorded.id)).toMatchObject({ mablagh: '5000' });
});

test('who takes back what the other one recorded, too, takes back only their own', async () => {
  const cash = ({ ask }: typeof his) => ask('together', [['createUnlessPresent', 'transaction', [recorded]]]);
  await cash(his);
  await cash(hers);
  await his.sync();
  // Her own record has not left the phone yet, while his is on the server already. Taking hers
  // back must not turn into a deletion of his.
  await hers.ask('remove', 'transaction', [recorded.id]);
  await syncBoth();
  for (const { find } of [his, hers]) expect(await find('transaction', recorded.id)).toMatchObject({ mablagh: '5000' });
});

test('what was paid for a plan is spent, though the plan was deleted before it ever left the phone', async () => {
  const plan = Aghsat.read({ id: 'loan', title: 'Loan', hesabBankiId: 'card', mablaghKol: '900' });
  const request = {
    collection: 'aghsat-pardakht',
    entityId: 'p1',
    kind: 'create',
    path: '/aghsat/pardakht/loan',
  } as const;
  const body = { itemId: 'p1', mablagh: '300', tarikhPardakht: day(1), sabtTarakonesh: true };
  await his.ask('create', 'aghsat', [plan]);
  await his.ask('together', [byRequest('aghsat', plan, { ...request, body })]);
  // The plan, its payment and its deletion all come before the first run. Dropping the payment
  // together with the plan would lose money that was really spent.
  await his.ask('remove', 'aghsat', ['loan']);
  await syncBoth();
  await his.sync();
  expect(await hers.find('aghsat', 'loan')).toBeUndefined();
  // The transaction bears the id of the payment and the account of the plan, although the plan
  // itself is gone.
  expect(await his.find('transaction', 'p1')).toMatchObject({ mablagh: '300', hesabBankiId: 'card' });
  expect(await his.queue()).toEqual([]);
});

test('who pays the same installment second is told, and may have paid indeed', async () => {
  const request = { collection: 'aghsat-pardakht', kind: 'create', path: '/aghsat/pardakht/loan' } as const;
  const pay = async ({ ask, find }: typeof his, entityId: string) => {
    // The body tells what the payer saw as paid so far. Both say '0', which no longer holds for
    // hers once his 300000 is in.
    const body = { itemId: entityId, mablagh: '300000', tarikhPardakht: day(1), mablaghPardakhtShode: '0' };
    await ask('together', [byRequest('aghsat', await find('aghsat', 'loan'), { ...request, entityId, body })]);
  };
  await his.ask('create', 'aghsat', [Aghsat.read({ id: 'loan', title: 'Loan', mablaghKol: '900000' })]);
  await syncBoth();
  await pay(his, 'p1');
  await pay(hers, 'p2');
  await syncBoth();
  const [refused] = await hers.queue();
  expect(refused).toMatchObject({ status: 'failed', lastError: expect.stringContaining('recorded elsewhere') });
  expect(await his.find('aghsat', 'loan')).toMatchObject({ mablaghPardakhtShode: '300000' });
  // She insists that hers was a payment of its own, so it is added to his: 300000 and 300000 make
  // 600000.
  await hers.ask('retry', [refused!.opId as string]);
  for (let run = 0; run < 2; run++) await hers.sync();
  expect(await hers.find('aghsat', 'loan')).toMatchObject({ mablaghPardakhtShode: '600000' });
  expect(await hers.queue()).toEqual([]);
});

test('an edit that arrives while the deletion waits for its undo is no change by somebody else', async () => {
  await his.edit('transaction', 'dinner', { mablagh: '600' });
  await his.ask('holdDeletion', {
    id: 'd',
    message: 'Deleted',
    changes: [['remove', 'transaction', ['dinner'], null]],
  });
  // This moves the version on the server, but by his own edit. The deletion that waits has to move
  // along with it, or it would seem to be decided on an outdated record and be refused.
  await his.sync();
  await his.ask('carryOutDeletion', 'd', []);
  await syncBoth();
  expect([await his.find('transaction', 'dinner'), await hers.find('transaction', 'dinner')]).toEqual([
    undefined,
    undefined,
  ]);
});

test.each([
  ['came into an edit of his on its way', {}],
  ['says the same as an edit of his, and more', { description: 'Supper' }],
])('what %s is not ended by a deletion that waited for its undo', async (_what, same) => {
  await hers.edit('transaction', 'dinner', { mablagh: '900', ...same });
  await hers.sync();
  await his.edit('transaction', 'dinner', { description: 'Supper' });
  // Decided while his phone still shows 500. Whatever becomes of his edit in the next run, he has
  // not seen her 900 at this point.
  await his.ask('holdDeletion', { id: 'd', message: 'Deleted', changes: [['remove', 'transaction', ['dinner']]] });
  // The first push is answered, and a further one in the same run would lose its answer. Her
  // version may thus come in through the verdict on his own edit, which must not make it look like
  // his work.
  await his.sync('answer lost', 1);
  await his.ask('carryOutDeletion', 'd', []);
  await syncBoth();
  expect(await hers.find('transaction', 'dinner')).toMatchObject({ mablagh: '900', description: 'Supper' });
});

test('a deletion that was decided before the record had left the phone does not end what the other one corrected', async () => {
  await record(his);
  // The server has no version of the record yet, so the deletion has none to stand on. It may take
  // the version that his own sending makes, but not the one that her correction makes later.
  await his.ask('holdDeletion', { id: 'd', message: 'Deleted', changes: [['remove', 'transaction', [recorded.id]]] });
  await his.sync();
  await hers.sync();
  await hers.edit('transaction', recorded.id, { mablagh: '5200' });
  await hers.sync();
  await his.ask('carryOutDeletion', 'd', []);
  await syncBoth();
  expect(await hers.find('transaction', recorded.id)).toMatchObject({ mablagh: '5200' });
});
