/*
 * Runs the shared-goal routes against a started server, where each device acts for the person
 * behind one phone number. The tests push goals as records, then invite, accept, deposit and leave
 * over HTTP, and read the outcome back from the lists, the members and the notifications. One
 * server serves them all, so each test takes numbers of its own. Within a test the steps build on
 * each other and can't change places.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { letTimePass } from '#server/clock/clock.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

const [hers, his, another, unknown] = ['09121110071', '09121110072', '09121110073', '09121110074'];

test('two people save for one goal, and money whose answer was lost is booked once', async () => {
  const [narges, reza] = [await world.device(hers!), await world.device(his!)];
  const goal = { onvan: 'Laptop', vahedType: 'toman', meghdar: '64000000' };
  await narges.push('create', 'hadaf', 'laptop', goal);
  const own = { hadafId: 'laptop', tarikh: new Date().toISOString(), vahedType: 'toman', meghdar: '12000000' };
  await narges.push('create', 'hadaf-variz', 'own', own);

  const invite = (mobile: string) => narges.send('/hadaf/laptop/members/invite', { displayName: 'Reza', mobile });
  // Her own number is refused as bad input, while asking Reza twice is a conflict: a pending
  // invitation already counts as active.
  expect((await invite(hers!)).status).toBe(422);
  expect((await invite(his!)).data).toMatchObject({ userExists: true });
  expect((await invite(his!)).status).toBe(409);

  // Until he accepts he sees the invitation and nothing else.
  const [invitation] = (await reza.send('/hadaf/shared')).data.items;
  // Her 12,000,000 toman are 120,000,000 rials. Of 64,000,000 toman that is 18.75 percent, shown
  // as 19.
  expect(invitation).toMatchObject({ onvan: 'Laptop', status: 'pending', savedRial: 120_000_000, pct: 19 });
  expect((await reza.send('/hadaf/laptop/members')).status).toBe(404);
  // An invitation is answered only from the invited number, so even the owner of the goal gets a
  // 404.
  expect((await narges.send(`/hadaf/members/accept/${invitation.memberId}`, {})).status).toBe(404);
  await reza.send(`/hadaf/members/accept/${invitation.memberId}`, {});

  const share = { amountRial: 30_000_000, tarikh: new Date().toISOString() };
  // Neither try carries a record id, so the shared operation id alone keeps the 30,000,000 from
  // being booked twice.
  for (let tries = 0; tries < 2; tries++) {
    await reza.send('/hadaf/laptop/members/deposit', share, { 'x-op-id': 'share' });
  }
  // Its answer was lost, too, and then he typed another amount.
  for (const amountRial of [10_000_000, 20_000_000]) {
    // The same record id comes with two amounts, so the 20,000,000 replace the 10,000,000.
    // Together with the first share that makes 50,000,000 rials in two deposits.
    await reza.send('/hadaf/laptop/members/deposit', { ...share, id: 'second', amountRial });
  }
  expect((await reza.send('/hadaf/laptop/members/deposit', { amountRial: -5 })).status).toBe(422);
  // The id belongs to the deposit that the owner made herself, and a member can't overwrite it.
  expect((await reza.send('/hadaf/laptop/members/deposit', { ...share, id: 'own' })).status).toBe(422);
  const { members } = (await narges.send('/hadaf/laptop/members')).data;
  expect(members).toMatchObject([
    { role: 'owner', isMe: true, contributionRial: 120_000_000, count: 1 },
    { displayName: 'Reza', status: 'accepted', contributionRial: 50_000_000, count: 2 },
  ]);

  // The news came while she read the app in one language, and reads well in another.
  const news = (await narges.send('/notification', undefined, { lang: 'ar' })).data.data;
  expect(news).toContainEqual(expect.objectContaining({ message: expect.stringContaining('أودع Reza') }));

  await reza.send('/hadaf/laptop/members/leave', {});
  expect((await reza.send('/hadaf/shared')).data.items).toEqual([]);
  // The deposit route answers somebody who left with 409, where the member list would say 404.
  expect((await reza.send('/hadaf/laptop/members/deposit', share)).status).toBe(409);
});

test('whoever has no account yet is invited by message and finds the invitation later', async () => {
  const narges = await world.device(another!);
  await narges.push('create', 'hadaf', 'trip', { onvan: 'Trip', vahedType: 'toman', meghdar: '9000000' });
  const answer = await narges.send('/hadaf/trip/members/invite', { displayName: 'Mina', mobile: unknown });
  expect(answer.data).toMatchObject({ userExists: false });
  expect(world.server.network.lastTo(unknown!)?.body).toContain('Trip');
  // The account comes into being after the invitation, which is found all the same because it is
  // kept by phone number.
  const mina = await world.device(unknown!);
  expect((await mina.send('/hadaf/shared')).data.items).toMatchObject([{ onvan: 'Trip', status: 'pending' }]);
  // A goal that is gone ends what was shared of it.
  await narges.push('delete', 'hadaf', 'trip');
  expect((await mina.send('/hadaf/shared')).data.items).toEqual([]);
});

test('who put money into a goal hears how it ended, and still reads what they gave; it is no saving of its owner', async () => {
  const [owner, friend] = [await world.device('09121110075'), await world.device('09121110076')];
  await owner.push('create', 'hadaf', 'boat', { onvan: 'Boat', vahedType: 'toman', meghdar: '9000000' });
  await owner.send('/hadaf/boat/members/invite', { displayName: 'Sara', mobile: '09121110076' });
  const shared = async () => (await friend.send('/hadaf/shared')).data.items;
  await friend.send(`/hadaf/members/accept/${(await shared())[0].memberId}`, {});
  await friend.send('/hadaf/boat/members/deposit', { amountRial: 12_000_000, tarikh: new Date().toISOString() });
  // The friend's 12,000,000 rials lie in the owner's books, but her weekly check-in must not
  // praise her for them.
  expect((await owner.send('/checkin/week')).data.goals).toMatchObject([{ title: 'Boat', weekDepositRial: 0 }]);

  // Taken before the deletion, so that the deletion falls after the moment handed to the clock
  // below.
  const before = Date.now();
  await owner.push('delete', 'hadaf', 'boat');
  // Unlike the trip above, this deleted goal stays in the list, because the friend has put money
  // into it.
  expect(await shared()).toMatchObject([{ onvan: 'Boat', ended: 'deleted', myContributionRial: 12_000_000 }]);
  letTimePass(world.server, { after: before - 1 });
  const { data } = (await friend.send('/notification')).data;
  expect(data).toContainEqual(expect.objectContaining({ title: expect.stringContaining('deleted “Boat”') }));
  // Leaving has to work for a deleted goal too, otherwise it could never be cleared from the list.
  await friend.send('/hadaf/boat/members/leave', {});
  expect(await shared()).toEqual([]);
});
