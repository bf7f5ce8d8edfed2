// One budget on two phones: a form on one of them was opened before the other changed it.
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { HttpClientException } from '#core/model/api-error.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { startServer } from '#server/testing.ts';
import { guardApiCall } from './api-result.ts';
import { accepted } from './calls.ts';
import { sendEdit } from './edits.ts';
import { clientTo } from './testing.ts';

/**
 * One server serves all tests here; what keeps them apart is the device made anew before each.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

const path = '/transaction-budget/edit/food';
const before = { categoryId: 'food', currencyId: tomanCurrencyId, amount: '5000000', isActive: true };
let device: Awaited<ReturnType<typeof world.device>>;
/**
 * Raised before use, so each test gets a number of its own and can create "food" again. The
 * leading zero is added as text, since a number can't hold it.
 */
let mobile = 9121110190;
beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
  await device.push('create', 'transaction-category', 'food', { name: 'Food' });
  await device.send('/transaction-budget', { ...before, opId: 'food' });
});

/**
 * Goes straight to the server, past sendEdit. The nested "before" is always the first state, so
 * this fits only as the first change of a test.
 */
const saveElsewhere = (changes: Doc) => device.send(path, { ...before, ...changes, before });
const held = async () => (await device.send('/transaction-budget')).data[0].budget;

/** @param lost what the network loses of the first try */
function openForm(lost?: 'request' | 'answer') {
  // Made once for each form and handed to all its saves, while "before" stays what the form was
  // opened with.
  const opened = {};
  let tries = 0;
  const client = clientTo(async (to, body) => {
    const isLost = lost && tries++ === 0;
    // A lost request never reaches the server; a lost answer means that the change was already
    // carried out. The form sees the same timeout in both cases.
    const answer = isLost && lost === 'request' ? undefined : await device.send(to, body);
    if (isLost || !answer) throw new HttpClientException('timeout', to);
    return answer;
  });
  // The whole form is handed over, with untouched fields as they were on opening.
  return (changes: Doc) =>
    sendEdit(opened, before, { ...before, ...changes }, (body) =>
      guardApiCall(accepted, () => client.request(path, body)),
    );
}

test('what each phone changed stays', async () => {
  const save = openForm();
  await saveElsewhere({ amount: '8000000' });
  expect(await save({ isActive: false })).toMatchObject({ ok: true });
  // The form still held 5,000,000 when it was saved, yet the 8,000,000 from elsewhere stays,
  // because only isActive differs from "before".
  expect(await held()).toMatchObject({ amount: 8_000_000, isActive: false });
});

test('who changed the same is told, and decides by saving again', async () => {
  const save = openForm();
  await saveElsewhere({ amount: '8000000' });
  const refusal = { message: expect.stringContaining('changed elsewhere') };
  expect(await save({ amount: '6000000' })).toMatchObject({ ok: false, error: refusal });
  expect(await held()).toMatchObject({ amount: 8_000_000 });
  // The very same save now passes: the refusal before it has told the person of the 8,000,000.
  expect(await save({ amount: '6000000' })).toMatchObject({ ok: true });
  expect(await held()).toMatchObject({ amount: 6_000_000 });
});

test.each([
  ['request', '6000000'],
  ['answer', '6000000'],
  ['request', '7000000'],
  ['answer', '7000000'],
  // Back to what it was: also then the first try must not stay.
  ['request', before.amount],
  ['answer', before.amount],
] as const)('when the %s of a first try was lost, the %s typed then is what counts', async (lost, amount) => {
  const save = openForm(lost);
  expect(await save({ amount: '6000000' })).toMatchObject({ ok: false });
  // After a lost answer the server already holds 6,000,000. Typing 5,000,000 then equals "before"
  // and looks like no change, but it still has to replace the 6,000,000.
  expect(await save({ amount })).toMatchObject({ ok: true });
  expect(await held()).toMatchObject({ amount: Number(amount) });
});
