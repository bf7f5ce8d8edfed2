/*
 * Drives a running server through its routes the way several phones would, following groups that
 * share bills from the first invitation to the last debt. One server serves all the tests and
 * keeps its data between them, so each test signs in with mobile numbers of its own. A device
 * sends requests as a person who has signed in, while world.call sends them without an account.
 * Within a test the steps build on each other, and the expected balances are running totals, so
 * moving or removing a step changes the numbers after it.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

type Device = Awaited<ReturnType<typeof world.device>>;

/**
 * Lists the members of all groups of the person, so a second group would show up as additional
 * entries.
 */
const membersIn = async ({ send }: Device) => (await send('/dong-member')).data;
const expensesIn = async ({ send }: Device, dongId: string) =>
  (await send(`/dong-transaction?q[dongId]=${dongId}`)).data;
/**
 * Above zero the person is owed money, below zero they owe it.
 */
const netOf = async ({ send }: Device) => (await send('/dong/summary')).data.net;

test('three people share a trip: what one paid, what another pays back, and who says no', async () => {
  const [hers, his, third] = ['09121110081', '09121110082', '09121110083'];
  const narges = await world.device(hers!);
  const { data: group } = await narges.send('/dong', { id: 'trip', title: 'Tri' });
  // The answer was lost; the same group comes again, corrected.
  await narges.send('/dong', { id: 'trip', title: ' Trip ' });
  // A single entry shows that the repeated request changed the first group and did not found a
  // second one.
  expect(await membersIn(narges)).toMatchObject([{ isOwner: true, status: 'accepted', dongId: group.id }]);

  const invite = (displayName: string, mobile: string) =>
    narges.send('/dong-member/invite', { dongId: group.id, displayName, mobile });
  // Nobody has signed up with this number yet, so the link goes to the phone, where lastTo finds
  // it further down.
  expect((await invite('Reza', his!)).data).toMatchObject({ userExists: false });
  await invite('Mina', third!);
  // The first invitation is not answered yet, and that is enough to refuse another.
  expect((await invite('Reza', his!)).status).toBe(409);
  expect(world.server.network.lastTo(his!)?.body).toContain(`/invite/${group.inviteCode}`);

  // The order is that of joining: a founded the group, b and c were invited one after the other.
  const [a, b, c] = (await membersIn(narges)).map(({ id }: { id: string }) => id);
  const share = (to: string, mablagh: string) => ({ title: 'Villa', mablagh, fromDongMemberId: a, toDongMemberId: to });
  // The shares come to 666667. The remaining 333333 of the 1000000 are what a bears, and they
  // stand in no share.
  const villa = {
    id: 'villa',
    dongId: group.id,
    title: 'Villa',
    mablagh: '1000000',
    transactionIds: [],
    items: [share(b, '333333'), share(c, '333334')],
  };
  // The request that follows has another x-op-id but the same expense id, and it is this id that
  // makes the route treat it as an edit.
  await narges.send('/dong-transaction', villa, { 'x-op-id': 'first' });
  // The answer was lost; the same expense comes again, corrected.
  expect(
    (await narges.send('/dong-transaction', { ...villa, title: 'The villa' }, { 'x-op-id': 'second' })).status,
  ).toBe(200);
  // Still one expense, now with the corrected title.
  expect(await expensesIn(narges, group.id)).toMatchObject([{ title: 'The villa', mablagh: 1_000_000 }]);
  expect(await netOf(narges)).toBe(666_667);
  // Nobody owes more than was paid, and nobody owes a part of a rial.
  for (const items of [[share(b, '900000'), share(c, '100001')], [share(b, '0.5')], [share('stranger', '5')]]) {
    // The first pair is one rial above the whole, the second is no whole number, and the third
    // goes to somebody outside the group.
    expect((await narges.send('/dong-transaction', { ...villa, id: 'other', items })).status).toBe(422);
  }

  // He follows the link, signs up with the number that was invited, and is the member that waited for him.
  expect((await world.call(`/dong/join/${group.inviteCode.toLowerCase()}`)).data).toMatchObject({
    title: 'Trip',
    memberCount: 3,
    isMember: false,
  });
  const reza = await world.device(his!);
  // Having signed up with the invited number is not enough; until the invitation is accepted, the
  // group can't be found.
  expect((await reza.send(`/dong-transaction?q[dongId]=${group.id}`)).status).toBe(404);
  await reza.send(`/dong/join/${group.inviteCode}`, {});
  expect((await membersIn(reza)).map(({ displayName }: { displayName: string }) => displayName)).toContain('Reza');
  // Joining took over the waiting entry, so there are still three members and not four.
  expect(await membersIn(reza)).toHaveLength(3);
  expect(await netOf(reza)).toBe(-333_333);

  const [{ items }] = await expensesIn(reza, group.id);
  // Pays the share of b unless another id is given. Without paidBefore the field is missing from
  // the JSON, and the server skips that comparison.
  const pay = (device: Device, amount: number, opId: string, paidBefore?: string, id = items[0].id) =>
    device.send(
      '/dong-transaction/pay/villa',
      { items: [{ id, mablaghPardakhtShode: String(amount), paidBefore }] },
      { 'x-op-id': opId },
    );
  // Sent twice with the same x-op-id and counted once, as the balance below shows.
  for (let tries = 0; tries < 2; tries++) await pay(reza, 166_667, 'half', '0');
  // No answer had reached him when he typed another amount.
  expect((await pay(reza, 100_000, 'less', '0')).status).toBe(409);
  // 333333 less 166667. The refused 100000 left no trace.
  expect(await netOf(reza)).toBe(-166_666);
  // One rial more than what is left; as no paidBefore is sent, it is the amount that is refused.
  expect((await pay(reza, 166_667, 'too much')).status).toBe(409);
  // The share is owed to her, so it is not hers to pay, although she manages the group.
  expect((await pay(narges, 5, 'not hers')).status).toBe(403);
  // 666667 less the 166667 that came back.
  expect(await netOf(narges)).toBe(500_000);
  // Not even the manager may touch an expense once a part of it was paid.
  for (const change of ['edit', 'delete']) {
    expect((await narges.send(`/dong-transaction/${change}/villa`, villa)).status).toBe(409);
  }

  // Who says no owes what was shared before, and takes part in nothing new.
  const mina = await world.device(third!);
  await mina.send(`/dong-member/reject/${c}`, {});
  expect((await mina.send('/dong')).data).toEqual([]);
  // Has the same shares as the villa, and c, who just said no, bears one of them.
  expect((await narges.send('/dong-transaction', { ...villa, id: 'dinner' })).status).toBe(409);
  // The old share still counts after the rejection: 166666 from b and 333334 from c.
  expect(await netOf(narges)).toBe(500_000);

  // Taking out who has shares only sets them aside: they see what they still owe, and nothing that comes after it.
  expect((await membersIn(reza)).find(({ id }: { id: string }) => id === a).mobile).toBe(null);
  // b bears a share of the villa, so the entry is set inactive and not removed.
  await narges.send(`/dong-member/delete/${b}`, {});
  expect((await membersIn(narges)).find(({ id }: { id: string }) => id === b)).toMatchObject({ isActive: false });
  await narges.send('/dong-member/invite', { dongId: group.id, displayName: 'Sara', mobile: '09121110086' });
  // The newest member stands last in the list.
  const sara = (await membersIn(narges)).at(-1).id;
  expect((await narges.send('/dong-transaction', { ...villa, id: 'gift', items: [share(sara, '9')] })).status).toBe(
    200,
  );
  // The group now has a gift as well, but b takes no part in it and sees the villa alone.
  expect(await expensesIn(reza, group.id)).toMatchObject([{ id: 'villa' }]);
  // The link does not bring back somebody who was taken out.
  expect((await reza.send(`/dong/join/${group.inviteCode}`, {})).status).toBe(409);
  expect((await reza.send(`/dong-member/delete/${a}`, {})).status).toBe(403);
});

test('who founded a group and handed it over is a member like the others, and manages nothing once taken out', async () => {
  const [narges, reza] = [await world.device('09121110087'), await world.device('09121110088')];
  const { data: group } = await narges.send('/dong', { title: 'Rent' });
  await reza.send(`/dong/join/${group.inviteCode}`, {});
  const [a, b] = (await membersIn(narges)).map(({ id }: { id: string }) => id);
  // From here on b manages the group, and a has no more rights than any other member.
  await narges.send(`/dong-member/make-owner/${b}`, {});
  expect((await narges.send(`/dong-member/display-name/${b}`, { displayName: 'R' })).status).toBe(403);

  // b pays the 30000000 and a owes half of it.
  const items = [{ mablagh: '15000000', fromDongMemberId: b, toDongMemberId: a }];
  const rent = { id: 'rent', dongId: group.id, title: 'Rent', mablagh: '30000000', items };
  await reza.send('/dong-transaction', rent);
  // The share keeps a in the group as an inactive member, so the tries below meet a 403 and not
  // the 404 of an outsider.
  await reza.send(`/dong-member/delete/${a}`, {});
  const tries = [
    ['/dong-transaction/edit/rent', { ...rent, items: [{ ...items[0], mablagh: '1' }] }],
    ['/dong-transaction/delete/rent', {}],
    [`/dong-member/reactivate/${a}`, {}],
    [`/dong/edit/${group.id}`, { title: 'Mine' }],
    [`/dong/delete/${group.id}`, {}],
  ] as const;
  // The path is passed as the message, so a failure names the route that let the change through.
  for (const [path, body] of tries) expect((await narges.send(path, body)).status, path).toBe(403);
  // Still the full half: the edit that would have made it 1 was not stored.
  expect(await netOf(narges)).toBe(-15_000_000);
});

test('whoever owes or is owed something else than before hears of it', async () => {
  const [narges, reza] = [await world.device('09121110095'), await world.device('09121110096')];
  const { data: group } = await narges.send('/dong', { title: 'Rent' });
  await reza.send(`/dong/join/${group.inviteCode}`, {});
  const [a, b] = (await membersIn(narges)).map(({ id }: { id: string }) => id);
  // Only the share and the title vary; the whole stays at 3000000 and a stays the payer.
  const rent = (mablagh: string, title = 'May') => ({
    id: 'may',
    dongId: group.id,
    title,
    mablagh: '3000000',
    items: [{ mablagh, fromDongMemberId: a, toDongMemberId: b }],
  });
  await narges.send('/dong-transaction', rent('1000000'));
  const heard = async () =>
    (await reza.send('/notification?sort=createdAt')).data.data.map(({ message }: { message: string }) => message);
  // Joining and the first expense may have left messages, so only what comes after this point is
  // compared.
  const before = (await heard()).length;
  await narges.send('/dong-transaction/edit/may', rent('1000000', 'June'));
  // The title changed but no amount did, and so nobody is told.
  expect(await heard()).toHaveLength(before);
  await narges.send('/dong-transaction/edit/may', rent('1500000', 'June'));
  await narges.send('/dong-transaction/delete/may', {});
  // One message for the higher share and one for the deletion. The title June in the second shows
  // that the silent edit was stored all the same.
  expect((await heard()).slice(before)).toEqual([
    expect.stringContaining('1,500,000'),
    expect.stringContaining('deleted “June”'),
  ]);
});

test('a transaction is split once, and can be split again when its expense is gone', async () => {
  const narges = await world.device('09121110084');
  const { data: group } = await narges.send('/dong', { title: 'Home' });
  await narges.send('/dong-member/invite', { dongId: group.id, displayName: 'Amir', mobile: '09121110085' });
  const [a, b] = (await membersIn(narges)).map(({ id }: { id: string }) => id);
  const dinner = { mablagh: '12000', transactionType: 'hazine', tarikh: new Date().toISOString() };
  // The transaction has to be on the server before it can be split; an id that is not there gives
  // the 409 expected below.
  await narges.push('create', 'transaction', 'dinner', dinner);
  const split = (id: string, transactionId: string) =>
    narges.send('/dong-transaction', {
      id,
      dongId: group.id,
      title: 'Dinner',
      mablagh: '120000',
      transactionIds: [transactionId],
      items: [{ mablagh: '60000', fromDongMemberId: a, toDongMemberId: b }],
    });
  // Searches the answer as text, so it does not matter where in it the marked transaction stands.
  const markOf = async () => {
    const { data } = await narges.send('/transaction');
    return JSON.stringify(data).includes('"dongTransactionId":"one"');
  };

  expect((await split('one', 'unknown')).status).toBe(409);
  expect((await split('one', 'dinner')).status).toBe(200);
  // Another expense, but the same transaction, which already belongs to the first.
  expect((await split('two', 'dinner')).status).toBe(409);
  expect(await markOf()).toBe(true);
  // Deleting the group takes its expenses along, and with them the mark on the transaction.
  await narges.send(`/dong/delete/${group.id}`, {});
  expect(await markOf()).toBe(false);
  expect((await world.call(`/dong/join/${group.inviteCode}`)).status).toBe(404);
});

test('what one member typed stays short on the phones of the others', async () => {
  const [narges, reza] = [await world.device('09121110078'), await world.device('09121110079')];
  // Used as the title of the group, as a member's name and as the title of an expense, which are
  // the texts that others get to see.
  const long = 'x'.repeat(200_000);
  const { data: group } = await narges.send('/dong', { title: long });
  await reza.send(`/dong/join/${group.inviteCode}`, { displayName: long });
  const [a, b] = (await membersIn(narges)).map(({ id }: { id: string }) => id);
  const items = [{ mablagh: '1000', fromDongMemberId: b, toDongMemberId: a }];
  await reza.send('/dong-transaction', { dongId: group.id, title: long, items });
  const lists = ['/dong', '/dong-member', `/dong-transaction?q[dongId]=${group.id}`, '/notification'];
  const seen = await Promise.all(lists.map((path) => narges.send(path)));
  // All four answers together have to fit into 10000 characters, while the text in full would be
  // 20 times that on its own.
  expect(JSON.stringify(seen).length).toBeLessThan(10_000);
});

test('nobody finds an invitation by trying', async () => {
  // One more than the number of tries that are answered.
  const tries = Array.from({ length: 21 }, (_, number) => `GUESS${number}`);
  const answers: number[] = [];
  // One after the other, because the position of each answer matters below.
  for (const code of tries) answers.push((await world.call(`/dong/join/${code}`)).status);
  expect(new Set(answers.slice(0, 20))).toEqual(new Set([404]));
  expect(answers.at(-1)).toBe(429);
  // A code of another kind is refused as well, so both kinds draw on the same allowance. Calls
  // without an account that follow in this file may meet it too.
  expect((await world.call('/moaref/peek/K7QM2XZ')).status).toBe(429);
});

test('who was paid back by somebody without the app says so, and what both had paid is set off', async () => {
  const narges = await world.device('09121110181');
  const { data: group } = await narges.send('/dong', { id: 'villa trip', title: 'Villa' });
  await narges.send('/dong-member/invite', { dongId: group.id, displayName: 'Sara', mobile: '09121110182' });
  const [own, sara] = (await membersIn(narges)).map(({ id }: { id: string }) => id);
  const pay = (id: string, from: string, to: string, mablagh: string) =>
    narges.send('/dong-transaction', {
      id,
      dongId: group.id,
      title: id,
      mablagh,
      transactionIds: [],
      items: [{ mablagh, fromDongMemberId: from, toDongMemberId: to }],
    });
  await pay('house', own, sara, '8000000');
  await pay('food', sara, own, '3000000');
  // net is what the phone believes is owed on balance, and amount is what was handed over. Without
  // an amount, the whole balance is settled.
  const settle = (net: string, amount?: string) => narges.send(`/dong-member/settle/${sara}`, { net, amount });
  // A phone that had not heard of the food.
  expect((await settle('8000000')).status).toBe(409);
  // Sara has no app, and gave a part of it.
  expect((await settle('5000000', '6000000')).status).toBe(422);
  // 8000000 one way and 3000000 the other leave 5000000, and 2000000 of that are now paid.
  expect((await settle('5000000', '2000000')).status).toBe(200);
  expect(await netOf(narges)).toBe(3_000_000);
  expect((await settle('3000000')).status).toBe(200);
  expect(await netOf(narges)).toBe(0);
  // Nothing is left in either direction: the two debts were closed, not just equal in size.
  expect(await membersIn(narges)).toMatchObject([{ bedehkarMablagh: 0, bestankarMablagh: 0 }, { bedehkarMablagh: 0 }]);
});
