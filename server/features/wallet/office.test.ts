/*
 * Runs the reward and invitation rules against a started server, with one device acting for the
 * office and one for an ordinary person. The office sets rewards, tiers, conditions and limits
 * through the admin routes, the person records transactions, claims or invites, and the outcome is
 * mostly read back as a wallet balance. Amounts go in as coins and come back as rials, ten to the
 * coin, so a reward of 5 shows as 50. The steps within a test build on one another, since the
 * balance adds up from step to step.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let office: Awaited<ReturnType<typeof world.deviceAs>>;
let home: Awaited<ReturnType<typeof world.device>>;
// Balances are compared as exact sums, so coins earned in one test must not carry over into the
// next.
beforeEach(async () => {
  world = await startServer();
  office = await world.deviceAs('09120000311', 'root');
  home = await world.device('09120000312');
});
afterEach(() => world.app.close());

const tariffs = '/admin/padash/tarif';
/**
 * The default device is looked up at each call, so it is the one made for the running test.
 */
const balance = async (device = home) => (await device.send('/kifpool')).data.mandeRial;
const record = (device: Awaited<ReturnType<typeof world.device>>, at = new Date()) =>
  device.push('create', 'transaction', newId(), {
    mablagh: '1000',
    transactionType: 'hazine',
    tarikh: at.toISOString(),
  });

test('a claim is paid what it was promised, whatever became of the reward since', async () => {
  const refused: [body: object, sentence: string][] = [
    [{ onvan: ' ', mablagh: 5 }, 'still missing'],
    [{ onvan: 'A', noe: 'dasti', mablagh: 'much' }, 'more than 0'],
    [{ onvan: 'A', noe: 'dasti', mablagh: 0.5 }, 'whole number'],
    [{ onvan: 'A', noe: 'dasti', mablagh: 5, link: 'javascript:alert(1)' }, 'leads nowhere'],
    [{ onvan: 'A', noe: 'khodkar', mablagh: 5 }, 'what is to be counted'],
    // Everybody has done it less than once.
    [{ onvan: 'A', noe: 'khodkar', mablagh: 5, shartKey: 'hadaf', shartMeghdar: -1 }, 'at least once'],
  ];
  // Matching a fragment of the message makes sure that each body fails for its own reason and is
  // not merely refused.
  for (const [body, sentence] of refused) expect((await office.send(tariffs, body)).message).toContain(sentence);

  const { id } = (await office.send(tariffs, { onvan: 'Photo', noe: 'dasti', mablagh: 5000, link: 'varnu.ir' })).data;
  const shown = (await home.send('/padash')).data.padashha;
  expect(shown.find((reward: { id: string }) => reward.id === id)).toMatchObject({
    onvan: 'Photo',
    mablaghRial: 50_000,
  });
  // What came with the app is said in the language of the reader until somebody renames it.
  expect(shown[0]).toMatchObject({ onvan: 'A month of keeping track' });
  // Only the title is sent; the 100,000 rials expected below show that a field left out keeps its
  // value.
  await office.send(tariffs, { id: shown[0].id, onvan: 'یک ماه کامل' });
  expect((await home.send('/padash')).data.padashha[0]).toMatchObject({ onvan: 'یک ماه کامل', mablaghRial: 100_000 });

  const claim = { padashId: id, madrak: 'here', opId: 'a' };
  // Claimed while the reward stands at 5,000 coins, which fixes the 50,000 rials paid at the end.
  const claimId = (await home.send('/padash/darkhast', claim)).data.id;
  // A tenfold raise is answered with a question. After the cut to 500 coins and the deletion that
  // follow, a claim that looked up its reward anew would find 5,000 rials or nothing.
  expect((await office.send(tariffs, { id, mablagh: 50_000 })).message).toContain('5,000 VarnuCoin and becomes 50,000');
  await office.send(tariffs, { id, mablagh: 500 });
  await office.send(`${tariffs}/delete/${id}`, {});
  const [waiting] = (await office.send('/admin/padash/daryaft?vaziat=darkhast&page=1&limit=25')).data.data;
  expect(waiting).toMatchObject({ id: claimId, tarif: { onvan: 'Photo', mablaghRial: 50_000, link: 'varnu.ir' } });
  expect((await office.send(`/admin/padash/daryaft/${claimId}/madrak-tasvir`)).status).toBe(404);
  await office.send(`/admin/padash/daryaft/${claimId}/taeed`, {});
  expect(await balance()).toBe(50_000);
  expect((await office.send('/admin/padash/daryaft?vaziat=darkhast')).data.total).toBe(0);
});

test('a new monthly reward is not paid for the month before it', async () => {
  const lastMonth = jalaliMonthStart(addMonths(yearMonthOf(Date.now()), -1));
  await record(home, lastMonth);
  await record(home);
  const monthly = { noe: 'khodkar', tekrar: 'mahane', mablagh: 5, shartKey: 'transaction', shartMeghdar: 1 };
  const { id } = (await office.send(tariffs, { ...monthly, onvan: 'Once a month' })).data;
  // Both months hold a transaction, but only the current one is paid: 5 coins, 50 rials. Paying
  // for last month too would give 100.
  expect(await balance()).toBe(50);
  // In the month after the one in which it was made, that one can still be paid.
  world.server.db.sql.run`UPDATE record SET madeAt = ${lastMonth.toISOString()} WHERE id = ${id}`;
  expect(await balance()).toBe(100);
  // A correction pays nobody anew.
  for (const tekrar of ['yekbar', 'mahane']) {
    await office.send(tariffs, { id, tekrar });
    expect(await balance()).toBe(100);
  }
});

test('a reward for once that becomes a monthly one is paid again only with the next month', async () => {
  await record(home);
  const once = { noe: 'khodkar', tekrar: 'yekbar', mablagh: 5, shartKey: 'transaction', shartMeghdar: 1 };
  // The transaction above already fulfils this reward, so without the x-sure header the office is
  // asked first.
  const asked = await office.send(tariffs, { ...once, onvan: 'Once' });
  expect([asked.status, asked.message]).toEqual([
    428,
    expect.stringMatching(/^Already 1 person has earned this: 5 VarnuCoin/),
  ]);
  // Nobody is paid for earlier deeds unless the office wants it.
  await office.send(tariffs, { ...once, onvan: 'From now on', gozashte: false });
  expect(await balance()).toBe(0);
  await record(home);
  expect(await balance()).toBe(50);
  // The same body with x-sure goes through and does pay for the earlier deeds, 50 rials on top of
  // the 50.
  const { id } = (await office.send(tariffs, { ...once, onvan: 'Once' }, { 'x-sure': 'yes' })).data;
  expect(await balance()).toBe(100);
  await office.send(tariffs, { id, tekrar: 'mahane' });
  expect(await balance()).toBe(100);
});

test('a bonus that is moved to another number of friends is not paid twice', async () => {
  // With nothing paid for each friend, the inviter's balance shows the tier bonus alone.
  await office.send('/admin/moaref/tanzimat', { padashHarDaavat: 0 });
  const tiers = '/admin/moaref/pelekan';
  const { id } = (await office.send(tiers, { tedad: 1, padash: 5 })).data;
  const { code } = (await home.send('/moaref/vaziat')).data;
  const bring = async (mobile: string) => {
    const friend = await world.device(mobile);
    await friend.send('/moaref/sabt', { code });
    for (const _ of [1, 2, 3]) await record(friend);
  };
  await bring('09120000331');
  expect(await balance()).toBe(50);
  await office.send(tiers, { id, tedad: 2 });
  await office.send(tiers, { tedad: 1, padash: 5 });
  // Two confirmed friends now reach both tiers. payBoth recognises the moved one by its id and the
  // new one by the number 1, both from the first payment, so the balance stays at 50.
  await bring('09120000332');
  expect(await balance()).toBe(50);
});

test('invitations are paid by the rules of the office, within its limits, and by nobody without a condition', async () => {
  const save = (body: object) => office.send('/admin/moaref/tanzimat', body);
  for (const wrong of [{ sagfPadash: 'a lot' }, { sagfKol: 1.5 }, { faal: 'perhaps' }, { linkPaye: 'tel:' }]) {
    expect((await save(wrong)).status).toBe(422);
  }
  expect((await save({ padashHarDaavat: 2500, sagfPadash: 4000, sagfRozane: 2 })).data).toMatchObject({
    faal: true,
    padashHarDaavatRial: 25_000,
    sagfPadashRial: 40_000,
  });
  const tier = { tedad: 3, padash: 1 };
  expect((await office.send('/admin/moaref/pelekan', tier)).message).toContain('There is a tier');

  // A zero too many.
  expect((await save({ padashHarDaavat: 25_000 })).status).toBe(428);

  const [condition] = (await office.send('/admin/moaref/shart')).data.data;
  // A count of -3 would be reached by somebody who has done nothing, since a friend is done at
  // that count or above.
  const never = { id: condition.id, meghdar: -3 };
  expect((await office.send('/admin/moaref/shart', never)).message).toContain('at least once');
  // With this condition off none is left, and confirmFriend wants at least one; a check of an
  // empty list alone would count every friend as done.
  await office.send('/admin/moaref/shart', { id: condition.id, faal: false });
  const { code } = (await home.send('/moaref/vaziat')).data;
  const friends = [];
  for (const number of [1, 2, 3]) {
    const friend = await world.device(`0912000032${number}`);
    await friend.send('/moaref/sabt', { code });
    await record(friend);
    friends.push(friend);
  }
  expect(await balance()).toBe(0);
  await office.send('/admin/moaref/shart', { id: condition.id, faal: true, meghdar: 2 });
  // One after another, as the order decides who is paid: the first brings 25,000 rials, the second
  // the 15,000 left of 40,000, and the third meets the limit of two a day.
  for (const friend of friends) await record(friend);
  // The second one brought what was left below the limit; the third has to wait for tomorrow.
  expect(await balance()).toBe(40_000);
  expect((await home.send('/moaref/vaziat')).data.tedadTaeed).toBe(2);
});
