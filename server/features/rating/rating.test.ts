/*
 * Checks the rating from two sides. The table calls the model's rule directly, with a fixed clock,
 * for when a person may be asked without having opened the question. The second test goes through
 * the server with a bad rating and its comment, and follows the comment into the conversation it
 * begins. It also sends the same request twice, to show that a repeat has no second effect.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { AppRating, mayAskToRate, readRatingPolicy } from '#core/model/rating.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

/**
 * A fixed moment keeps the distances in the table exact: the put-off dates lie 14 days and 1 day
 * before it, on whatever day the tests run.
 */
const now = Date.parse('2026-05-20T12:00:00.000Z');
test.each([
  ['nobody asked yet', {}, true],
  ['put off two weeks ago', { porside: 1, porsideAt: '2026-05-06T12:00:00.000Z' }, true],
  ['put off yesterday', { porside: 1, porsideAt: '2026-05-19T12:00:00.000Z' }, false],
  ['asked often enough', { porside: 3, porsideAt: '2025-05-06T12:00:00.000Z' }, false],
  ['answered', { setare: 2 }, false],
  ['wants no questions', { digarNapors: true }, false],
])('%s: asked by itself %s', (_, answered, isAsked) => {
  // The policy comes from loose values, a number as text and a negative one. The rows show that
  // three askings still reach the cap and that a wait still applies after yesterday.
  const policy = readRatingPolicy({ saghfPorsesh: '3', ruzhaTaAskBad: -1 });
  expect(mayAskToRate(AppRating.read({ id: 'a', ...answered }), policy, now)).toBe(isAsked);
});

test('a complaint reaches the support team once, with its stars', async () => {
  const device = await world.device('09121110063');
  const answer = { noe: 'answered', dargah: 'bazaar', appVersion: '1.0.54.0', platform: 'android' };
  // Both sends carry the same x-op-id, as when a phone repeats a request whose answer it never
  // got.
  const complain = () =>
    device.send('/app-rating', { ...answer, setare: 2, nazar: ' کند است ' }, { 'x-op-id': 'complaint' });
  expect((await device.send('/app-rating?dargah=bazaar')).data).toMatchObject({
    faal: true,
    vaziat: { setare: null, mojazBePorsesh: true },
    forushgah: { noe: 'bazaar' },
  });
  await complain();
  const { data } = await complain();
  expect(data.vaziat).toMatchObject({ setare: 2, mojazBePorsesh: false });
  const conversations = (await device.send('/chat/conversations?type=feedback')).data;
  // Matching against an array also checks its length, so a second conversation from the repeated
  // send would fail here. The spaces around the comment are gone as well.
  expect(conversations).toMatchObject([{ id: data.vaziat.conversationId, lastMessagePreview: 'کند است' }]);
  // Six stars are refused outright and not cut down to five.
  expect((await device.send('/app-rating', { ...answer, setare: 6 })).status).toBe(422);
});
