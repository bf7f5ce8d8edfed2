// Coins are booked once, for what was really done, and only when the right person says so.
import { afterEach, beforeEach, expect, test } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { everybody } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { startServer } from '#server/testing.ts';

/**
 * Replaced before each test, so no coins, claims or settings pass from one test to the next.
 * Helpers must read it when they run, not when they are defined.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeEach(async () => {
  world = await startServer();
});
afterEach(() => world.app.close());

type Device = Awaited<ReturnType<typeof world.device>>;
const [host, friend, staff] = ['09120000301', '09120000302', '09120000303'];

const balanceOf = async ({ send }: Device) => (await send('/kifpool')).data.mandeRial;
const statusOf = async ({ send }: Device) => (await send('/moaref/vaziat')).data;

/**
 * Each expense gets a new id and so counts as one more; they are sent one after the other.
 */
async function record(device: Device, count: number) {
  for (let done = 0; done < count; done++) {
    const doc = { mablagh: '1000', transactionType: 'hazine', tarikh: new Date().toISOString() };
    await device.push('create', 'transaction', newId(), doc);
  }
}

test('a friend who takes the first steps brings both their coins, once', async () => {
  const nargess = await world.device(host);
  const reza = await world.device(friend);
  const { code, padashHarDaavatRial } = await statusOf(nargess);
  expect((await world.call(`/moaref/peek/${code}`)).data).toEqual({ motabar: true });
  // The code is sent in lower case first and as it was given afterwards: both must lead to the
  // same invite.
  expect(await reza.send('/moaref/sabt', { code: code.toLowerCase() })).toMatchObject({ status: 200 });
  // The answer was lost and the app tries again.
  expect(await reza.send('/moaref/sabt', { code })).toMatchObject({ status: 200 });

  // Two of the three steps that are asked for: the invite is still waiting and nobody has coins
  // from it. The host must not learn the number of the friend either.
  await record(reza, 2);
  const [waiting] = (await statusOf(nargess)).daavatha;
  expect(waiting).toMatchObject({ vaziat: 'sabt_shode', pishraftFeli: 2, pishraftHadaf: 3, nam: '' });
  expect(JSON.stringify(waiting)).not.toContain(friend);
  expect(await balanceOf(nargess)).toBe(0);

  // Now there are six, well past the three. The host still gets the amount of one invite, and a
  // single entry is booked for it.
  await record(reza, 4);
  expect(await statusOf(nargess)).toMatchObject({
    tedadTaeed: 1,
    kasbShodeRial: padashHarDaavatRial,
    mandeRial: padashHarDaavatRial,
    daavatha: [{ vaziat: 'taeed_shode' }],
  });
  expect((await nargess.send('/moaref/etebar')).data).toHaveLength(1);
  expect(await balanceOf(reza)).toBeGreaterThan(0);
  expect(await statusOf(reza)).toMatchObject({ moarefeMan: code, mohlatSabtKod: null });
});

// Each refusal leaves this person without an inviter, and the later tries depend on that.
test('a code that cannot be entered is refused with a sentence', async () => {
  const nargess = await world.device(host);
  const reza = await world.device(friend);
  const [own, others] = [(await statusOf(reza)).code, (await statusOf(nargess)).code];
  const enter = async (code: string) => (await reza.send('/moaref/sabt', { code })).message;
  expect(await enter(own)).toBe('This is your own code.');
  // The guest joins with the code of the friend first. If the friend could then enter the code of
  // the guest, each would have invited the other.
  const guest = await world.device('09120000304');
  await guest.send('/moaref/sabt', { code: own });
  expect(await enter((await statusOf(guest)).code)).toBe('This friend came with your own code.');
  expect(await enter('K7QM2XZ9')).toBe('This invite code was not found.');

  const { db } = world.server;
  writeSetting(db, everybody, 'moaref', { faal: false });
  expect(await enter(others)).toContain('paused');
  // Switched on again, so that the last refusal comes from the time that has passed and not from
  // the pause.
  writeSetting(db, everybody, 'moaref', { faal: true });

  // The account is made eight days old directly in the table, which puts it past the time for
  // entering a code.
  const eightDaysAgo = new Date(Date.now() - 8 * 86_400_000).toISOString();
  db.sql.run`UPDATE person SET createdAt = ${eightDaysAgo} WHERE mobile = ${friend}`;
  expect(await enter(others)).toContain('has passed');
});

test('what is counted is paid when it is reached, and once a month', async () => {
  const nargess = await world.device(host);
  // Asking for the list also pays what was earned, so the answer to the twentieth record already
  // says 'taeed'.
  const rewardOf = async () => {
    const { padashha } = (await nargess.send('/padash')).data;
    return padashha.find(({ id }: { id: string }) => id === 'monthly-records');
  };
  await record(nargess, 19);
  expect(await rewardOf()).toMatchObject({ vaziat: 'none', pishraftFeli: 19, pishraftHadaf: 20 });
  await record(nargess, 1);
  const { mablaghRial, vaziat } = await rewardOf();
  expect(vaziat).toBe('taeed');
  expect(await balanceOf(nargess)).toBe(mablaghRial);
  // Reading the balance runs the payment again. The second look shows that the month is not paid
  // twice.
  expect(await balanceOf(nargess)).toBe(mablaghRial);
});

test('a claim is made once, decided once by the office, and can be made again after a refusal', async () => {
  const nargess = await world.device(host);
  const office = await world.device(staff);
  // The person must exist before the role can be changed, so the device is made first.
  editPerson(world.server.db, findPersonByMobile(world.server.db, staff)!.id, { role: 'staff' });
  // A refused request carries no claim, and the result is then undefined.
  const claim = async (opId: string) =>
    (await nargess.send('/padash/darkhast', { padashId: 'opinion', madrak: 'nargess', opId })).data?.id;
  const decide = (id: string, decision: string, by = office) =>
    by.send(`/admin/padash/daryaft/${id}/${decision}`, { dalil: 'نیست' });

  const first = await claim('a');
  expect(await claim('a')).toBe(first);
  // While the first claim waits for a decision, another opId gives back that same claim and does
  // not make a second one.
  expect(await claim('b')).toBe(first);
  expect((await decide(first, 'taeed', nargess)).status).toBe(403);
  expect((await decide(first, 'rad')).status).toBe(200);
  // A decision is final: approving after the refusal is a conflict, and no coins are booked.
  expect((await decide(first, 'taeed')).status).toBe(409);
  expect(await balanceOf(nargess)).toBe(0);
  // An old try whose answer was lost does not claim anew.
  expect(await claim('a')).toBe(first);

  // After the refusal a new opId makes a new claim, while the old one above still leads to the
  // refused claim.
  const second = await claim('c');
  expect(second).not.toBe(first);
  expect((await decide(second, 'taeed')).status).toBe(200);
  expect((await decide(second, 'taeed')).status).toBe(409);
  expect(await balanceOf(nargess)).toBe(200_000);
  // Once it has been paid, the reward cannot be claimed again, not even with a new opId.
  expect(await claim('d')).toBeUndefined();
  const { id } = findPersonByMobile(world.server.db, host)!;
  // The two rows are those of 'a' and 'c'; 'b' and 'd' left none.
  expect(world.server.db.sql.get`SELECT count(*) AS count FROM rewardClaim WHERE owner = ${id}`!.count).toBe(2);
});
