/*
 * Plays the alerts through a running server as a phone would: a record is pushed, the server is
 * made to look by letTimePass, and the notifications that this look added are compared. One server
 * serves the whole run, so every test takes a mobile number of its own to get its own device and
 * records. The stored state of an alert is read by sync, because a look may change it without
 * telling anybody.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { letTimePass } from '#server/clock/clock.ts';
import { assets } from '#server/features/market/assets.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

async function household(mobile: string) {
  const device = await world.device(mobile);
  const alertsNow = async () => {
    const { data } = await device.send('/sync/pull-all', { cursors: { hoshdar: 0 } });
    return data.entities.hoshdar.changes.map((change: { data: object }) => change.data);
  };
  return {
    ...device,
    alertsNow,
    /** What it is told when the server looks now. */
    async hear(until = Date.now()) {
      // Counted before the look, since the list also holds what was told earlier. Sorted by
      // createdAt the older ones come first, so slicing off this many leaves the news of this
      // look.
      const before = (await device.send('/notification')).data.data.length;
      letTimePass(world.server, { until });
      const { data } = await device.send('/notification?sort=createdAt');
      return data.data.slice(before);
    },
  };
}

test('an account that drops below a sum is told once, in the money of the household', async () => {
  const { push, hear, alertsNow, send } = await household('09121110091');
  await push('create', 'hesab-banki', 'card', { name: 'Card', bank: 'melli', mojodiAvaliye: '200000000' });
  // Accounts are watched in rials, so this threshold is 5,000,000 Toman.
  const watch = { manba: 'hesab_mojodi', marjaId: 'card', shart: 'kamtar', astane: '50000000.0' };
  await push('create', 'hoshdar', 'low', watch);
  const { data } = await send('/hoshdar/meghdar?manba=hesab_mojodi&marjaId=card');
  expect(data).toMatchObject({ ok: true, meghdar: '200000000', vahed: 'rial' });
  expect(await alertsNow()).toMatchObject([{ vaziat: 'amade', astane: '50000000.0', meghdarPaye: '200000000' }]);
  expect(await hear()).toEqual([]);

  // 16,000,000 Toman are 160,000,000 rials, which leaves 40,000,000 of 200,000,000 and so less
  // than the 50,000,000 of the alert. The texts below say the same sums in Toman.
  const spent = { mablagh: '16000000', currencyId: tomanCurrencyId, transactionType: 'hazine', hesabBankiId: 'card' };
  await push('create', 'transaction', 'sofa', { ...spent, tarikh: new Date().toISOString() });
  expect(await hear()).toMatchObject([
    {
      event: 'hoshdar.triggered',
      title: 'Card balance dropped below 5,000,000 Toman',
      message: 'It is 4,000,000 Toman now.',
      payload: { manba: 'hesab_mojodi', marjaId: 'card', hoshdarId: 'low' },
    },
  ]);
  expect(await alertsNow()).toMatchObject([{ vaziat: 'shellik_shode', akharinMeghdar: '40000000', tedadShellik: 1 }]);
  // The balance is still too low, but a level rings when it is crossed, not while it lasts.
  expect(await hear()).toEqual([]);
});

test('a price that was there before the alert is no news, also after the alert was switched on again', async () => {
  const { push, hear, alertsNow } = await household('09121110092');
  const dollar = assets.find(({ code }) => code === 'usd_market')!;
  const price = priceAt(dollar.code, Date.now())!;
  // The threshold lies 1000 below the present price, so the condition holds from the start.
  const watch = { manba: 'daraei_gheymat', marjaId: dollar.id, shart: 'bishtar', astane: String(price - 1000) };
  await push('create', 'hoshdar', 'dollar', watch);
  // No look has happened yet: withFreshStart already marks the alert as met while the push is
  // stored.
  expect(await alertsNow()).toMatchObject([{ vaziat: 'shellik_shode' }]);
  expect(await hear()).toEqual([]);
  await push('update', 'hoshdar', 'dollar', { faal: false });
  // Switching on starts the alert anew from the present price. The condition is met at that moment
  // too, so it again counts as known and does not ring.
  await push('update', 'hoshdar', 'dollar', { faal: true });
  expect(await hear()).toEqual([]);
  const [alert] = await alertsNow();
  expect(alert.tedadShellik ?? 0).toBe(0);
});

test('a budget is spoken of once for each step that it takes in a month', async () => {
  const { push, hear, send, alertsNow } = await household('09121110093');
  const categories = (await send('/sync/pull-all', { cursors: { 'transaction-category': 0 } })).data.entities;
  const bread = categories['transaction-category'].changes.find(
    (change: { data: { name: string } }) => change.data.name === 'نان',
  );
  const cap = { categoryId: bread.id, currencyId: tomanCurrencyId, amount: '1000000' };
  // The opId becomes the id of the budget, and the alert below names it as its marjaId.
  expect((await send('/transaction-budget', { ...cap, opId: 'bread' })).status).toBe(200);
  // Gives every transaction an id of its own, so that a later one does not overwrite an earlier
  // one.
  let count = 0;
  const spend = (toman: number) =>
    push('create', 'transaction', `bread ${count++}`, {
      mablagh: String(toman),
      currencyId: tomanCurrencyId,
      transactionType: 'hazine',
      categoryId: bread.id,
      tarikh: new Date().toISOString(),
    });
  // The alert at half rings in the same look as the first step of the budget. Its event is left
  // out here, as is budget.pace, so that the steps are compared alone.
  const kinds = async () =>
    (await hear())
      .map(({ event }: { event: string }) => event)
      .filter((event: string) => event.startsWith('budget.') && event !== 'budget.pace');
  await push('create', 'hoshdar', 'half', { manba: 'masraf_budget', marjaId: 'bread', astane: '50.0' });
  // The spending climbs to 80%, then 90%, then 110% of 1,000,000. The second stays within the step
  // already told, the third passes the limit.
  await spend(800_000);
  expect(await kinds()).toEqual(['budget.near_limit']);
  await spend(100_000);
  expect(await kinds()).toEqual([]);
  await spend(200_000);
  expect(await kinds()).toEqual(['budget.exceeded']);
  expect(await kinds()).toEqual([]);

  // Of a budget that is gone nothing can be said to be met.
  expect(await alertsNow()).toMatchObject([{ vaziat: 'shellik_shode' }]);
  // Without the budget there is no value, so judge sets the met alert back to ready. The count of
  // its rings stays at 1.
  await send('/transaction-budget/delete/bread', {});
  expect(await hear()).toEqual([]);
  expect(await alertsNow()).toMatchObject([{ vaziat: 'amade', tedadShellik: 1 }]);

  // One that is made again for the same category is watched in its place.
  await send('/transaction-budget', { ...cap, amount: '4000000', opId: 'bread again' });
  // This look is needed: 1,100,000 of 4,000,000 is 27.5%, and the alert takes that as its new
  // beginning. Without it the next look would be the first with a value, and a first value does
  // not ring.
  expect(await hear()).toEqual([]);
  // 2,100,000 of 4,000,000 is 52.5%, which crosses the 50 of the alert.
  await spend(1_000_000);
  expect(await hear()).toContainEqual(expect.objectContaining({ event: 'hoshdar.triggered' }));
  // The look has also stored the id of the new budget in the alert, while the count went on from
  // 1.
  expect(await alertsNow()).toMatchObject([{ marjaId: 'bread again', vaziat: 'shellik_shode', tedadShellik: 2 }]);
});
