/*
 * Runs the whole way of a rating through a started server: three people send their reactions, then
 * a staff device reads the figures and changes the policy. The steps build on each other, since
 * the statistics count what the people sent before, and the later question about a fourth person
 * depends on the policy saved just above it. The reset at the end shows that the default cap is
 * back.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('the office reads what people answered, and settles whom the app asks', async () => {
  const staff = await world.deviceAs('09121110062', 'staff');
  // Sends the reactions one after another, because each builds on the stored rating, and returns
  // the status as that person's device then reads it.
  const say = async (mobile: string, ...said: object[]) => {
    const device = await world.device(mobile);
    for (const one of said) await device.send('/app-rating', { dargah: 'bazaar', appVersion: '1.0.54', ...one });
    return (await device.send('/app-rating')).data;
  };
  await say('09121110064', { noe: 'shown' }, { noe: 'answered', setare: 5 }, { noe: 'store_opened' });
  await say('09121110065', { noe: 'shown' }, { noe: 'answered', setare: 2, nazar: 'کند است' });
  await say('09121110066', { noe: 'shown' }, { noe: 'never' });

  const { data } = await staff.send('/admin/app-rating/stats');
  // Three people were shown the question and two gave stars, so the mean is (5 + 2) / 2 = 3.5. The
  // one who said never counts as asked but not as an answer.
  expect(data).toMatchObject({
    porside: 3,
    pasokhDade: 2,
    miangin: 3.5,
    beForushgahRaft: 1,
    digarNapors: 1,
    baMatn: 1,
    astaneMosbat: 4,
    dargahha: [{ dargah: 'bazaar', tedad: 2, miangin: 3.5 }],
  });
  expect(data.ravand).toHaveLength(30);
  // The trend ends with today, where both answers fall.
  expect(data.ravand.at(-1)).toMatchObject({ tedad: 2 });
  const unhappy = (await staff.send('/admin/app-rating?maxSetare=3')).data;
  expect(unhappy).toMatchObject({ total: 1, data: [{ setare: 2, nazar: 'کند است' }] });
  expect(unhappy.data[0].conversationId).toBeTruthy();

  const config = '/admin/app-rating/config';
  // Zero lies outside the limits of the policy, so the save is refused and the defaults still hold
  // for the next steps.
  expect((await staff.send(config, { saghfPorsesh: 0 })).status).toBe(422);
  // Each of two colleagues changes one number.
  await staff.send(config, { saghfPorsesh: 1, before: { saghfPorsesh: 3, astaneMosbat: 4 }, astaneMosbat: 4 });
  // This colleague still sees 3 for saghfPorsesh and sends it back unchanged. Compared with
  // before, it is no edit, so the 1 saved by the other stays and astaneMosbat alone becomes 5.
  await staff.send(config, { saghfPorsesh: 3, before: { saghfPorsesh: 3, astaneMosbat: 4 }, astaneMosbat: 5 });
  expect((await staff.send(config)).data).toMatchObject({
    faal: true,
    isCustom: true,
    siasat: { saghfPorsesh: 1, astaneMosbat: 5 },
  });
  // With the cap at 1, being shown the question once is enough not to be asked again.
  expect((await say('09121110067', { noe: 'shown' })).vaziat.mojazBePorsesh).toBe(false);
  expect((await staff.send(`${config}/reset`, {})).data).toMatchObject({
    isCustom: false,
    siasat: { saghfPorsesh: 3 },
  });
});
