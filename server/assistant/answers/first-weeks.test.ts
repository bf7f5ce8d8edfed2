// A household that has just come: it told little, and wrote down a few days.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { answerTo } from '../chat.ts';
import { nowhere } from '../listener.ts';

const mobile = '09121110091';
let world: Awaited<ReturnType<typeof startServer>>;
let device: Awaited<ReturnType<(typeof world)['device']>>;
beforeAll(async () => {
  world = await startServer();
  device = await world.device(mobile);
});
afterAll(() => world.app.close());

/** What the last of them gets. */
function ask(...questions: readonly string[]): string {
  const { db } = world.server;
  const typed = { sessionId: questions.join(), page: nowhere, story: null, choice: null, clarified: null, saved: [] };
  const person = findPersonByMobile(db, mobile)!;
  return questions.map((question) => answerTo(db, person, { ...typed, question }).answer.text).at(-1)!;
}

test.each(['کی حقوق می‌گیرم؟', 'حقوقم کی میاد؟'])(
  '%s: on the day that was told, before any wage came',
  async (question) => {
    await device.send('/assistant/facts', { key: 'payday_day', value: 27 });
    expect(ask(question)).toMatch(/^The next wage comes on 27 /);
  },
);

test('what is no spending, though it went out, is told beside the sum: the reports show both', async () => {
  const paid = { transactionType: 'hazine', tarikh: new Date().toISOString(), includeInReport: true };
  const toman = { currencyId: tomanCurrencyId };
  await device.push('create', 'transaction', 'bread', { ...paid, ...toman, mablagh: '90000' });
  expect(ask('how much did we spend this month')).not.toContain('Reports');
  await device.push('create', 'transaction', 'lent', { ...paid, ...toman, mablagh: '5000000' });
  await device.push('create', 'talab', 'brother', { no: 'talab', mablagh: '5000000', transactionId: 'lent', ...toman });
  const text = ask('how much did we spend this month');
  expect(text).toContain('90,000 Toman was spent');
  expect(text).toContain('Reports show 5,090,000 Toman; 5,000,000 Toman of it is not spending');
});

test('what was spent is not held against weeks before the household came', () => {
  expect(ask('did we spend more this month than last month?')).toContain('your records begin on');
});

test('what each costs is told for as many as live on the money', async () => {
  await device.send('/assistant/facts', { key: 'household_size', value: 3 });
  expect(ask('how much did we spend this month', 'how much is that per person?')).toMatch(/^Between 3: .* each$/);
});
