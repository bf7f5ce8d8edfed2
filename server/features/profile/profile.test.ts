/*
 * Runs the profile routes through a real server, with devices that send requests as the app would.
 * The tests share one server, and each signs in with a number of its own, so what one saves does
 * not show up in another. Within a test the order of requests matters, because later expectations
 * rest on what earlier ones stored. They cover layouts, notification choices, the profile and the
 * facts told to the assistant.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('a saved layout is kept, told apart by its version and reset', async () => {
  const device = await world.device('09121110061');
  expect((await device.send('/home-layout')).data).toMatchObject({ hasPrefs: false, layout: null });
  const layout = { version: 2, widgets: [{ id: '1', key: 'balance' }], hidden: [] };
  // A layout has to be an object, so a plain text is refused and nothing is stored.
  expect((await device.send('/home-layout', { layout: 'none' })).status).toBe(422);
  const { data: saved } = await device.send('/home-layout', { layout });
  expect(saved).toMatchObject({ hasPrefs: true, layout });
  expect((await device.send(`/home-layout?since=${saved.updatedAt}`)).data).toMatchObject({ unchanged: true });
  // 'old' matches no stored time, so the start call brings the whole layout. The 3 days come from
  // the record itself, as this person never saved a reminder choice.
  const { data: sections } = await device.send(`/app/bootstrap?homeLayoutSince=old`);
  expect(sections).toMatchObject({ homeLayout: { data: { layout } }, reminderPref: { data: { dueDaysBefore: 3 } } });
  await device.send('/home-layout/reset', {});
  expect((await device.send('/home-layout')).data.hasPrefs).toBe(false);
});

test('choices keep their shape, whatever is sent', async () => {
  const device = await world.device('09121110062');
  // 'no' is not a boolean, so the starting value stays; `groups` is fixed by the server, and
  // `more` is no known choice.
  const sent = { pushEnabled: 'no', mutedPush: ['dong'], quietFrom: '22:00', groups: [], more: 1 };
  const { data } = await device.send('/notification/pref', sent);
  expect(data).toMatchObject({ pushEnabled: true, mutedPush: ['dong'], quietFrom: '22:00' });
  expect(data.groups.length).toBeGreaterThan(3);
  expect(data).not.toHaveProperty('more');
  // A choice that is not sent keeps what was saved before.
  const later = await device.send('/notification/pref', { pushEnabled: false });
  expect(later.data).toMatchObject({ pushEnabled: false, mutedPush: ['dong'], quietFrom: '22:00' });
  // One item that is not a text makes the whole list unfit, and the saved list stays.
  const unreadable = await device.send('/notification/pref', { mutedPush: [{}] });
  expect(unreadable.data).toMatchObject({ mutedPush: ['dong'] });
});

test('a person changes name and currency, but not the number that signs them in', async () => {
  const device = await world.device('09121110063');
  const name = { firstName: 'Sara', lastName: 'Karimi' };
  expect((await device.send('/profile', { ...name, mobile: '09121110064' })).status).toBe(422);
  expect((await device.send('/profile', { ...name, mobile: '09121110063' })).data).toMatchObject(name);
  expect((await device.send('/profile')).data).toMatchObject({ ...name, mobile: '09121110063', roleType: 'user' });
  // A first name sent alone clears the last name.
  expect((await device.send('/profile', { firstName: 'Sara' })).data).toMatchObject({ lastName: null });
});

test('what an answer makes pointless is forgotten with it, whoever asked', async () => {
  const device = await world.device('09121110065');
  const tell = (key: string, value: unknown) => device.send('/assistant/facts', { key, value });
  const known = async () => (await device.send('/assistant/facts')).data.map(({ key }: { key: string }) => key);
  // The facts are told one after another, since each request rewrites the stored set.
  for (const [key, value] of Object.entries({ housing_status: 'tenant', ejare_amount: 9e6, household_size: 3 })) {
    await tell(key, value);
  }
  await tell('housing_status', 'owner');
  // Being an owner drops the rent but not the household size. A fact told again keeps its place,
  // so the order can be checked too.
  expect(await known()).toEqual(['housing_status', 'household_size']);
  // What is told outright counts, whether or not anybody would have asked.
  await tell('ejare_amount', 4e6);
  expect(await known()).toContain('ejare_amount');
});

test('of two phones whose forms were open, the second one is told what the first one answered', async () => {
  const device = await world.device('09121110066');
  const tell = (value: number, before: unknown) =>
    device.send('/assistant/facts', { key: 'household_size', value, before });
  await tell(3, null);
  // The second phone still believes there is no answer, but 3 is held and differs from its 4, so
  // it is told the 3.
  expect(await tell(4, null)).toMatchObject({ status: 409, present: { household_size: 3 } });
  // The same stale form passes when it brings the answer that is already held.
  expect((await tell(3, null)).status).toBe(200);
  expect((await tell(4, 3)).status).toBe(200);
});
