/*
 * Starts one test server, saves 27 as a person's payday through a device, then puts two Persian
 * questions straight to answerTo and expects a reply that names that day.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { answerTo } from '../chat.ts';
import { nowhere } from '../listener.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test.each(['کی حقوق می‌گیرم؟', 'حقوقم کی میاد؟'])(
  '%s: on the day that was told, before any wage came',
  async (question) => {
    const device = await world.device('09121110091');
    await device.send('/assistant/facts', { key: 'payday_day', value: 27 });
    const { db } = world.server;
    // The question doubles as the session id, so the two cases do not share a session.
    const asked = {
      question,
      sessionId: question,
      page: nowhere,
      story: null,
      choice: null,
      clarified: null,
      saved: [],
    };
    expect(answerTo(db, findPersonByMobile(db, '09121110091')!, asked).answer.text).toMatch(
      /^The next wage comes on 27 /,
    );
  },
);
