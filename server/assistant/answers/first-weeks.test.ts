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
// One server and one device serve every test here, so what a test pushes stays in the books for
// those below it. A new payment put higher up changes the sums that later tests expect.
beforeAll(async () => {
  world = await startServer();
  device = await world.device(mobile);
});
afterAll(() => world.app.close());

/** What the last of them gets. */
function ask(...questions: readonly string[]): string {
  const { db } = world.server;
  // All questions of one call share a session id made from their own words, so a follow-up runs in
  // the same session as the question before it.
  const typed = { sessionId: questions.join(), page: nowhere, story: null, choice: null, clarified: null, saved: [] };
  const person = findPersonByMobile(db, mobile)!;
  // The questions are answered in order and only the last text is returned. At least one is
  // needed, as the `!` would hide an undefined.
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
  // This has to be asked before the loan to the brother is pushed: with bread alone, nothing that
  // went out falls outside spending.
  expect(ask('how much did we spend this month')).not.toContain('Reports');
  await device.push('create', 'transaction', 'lent', { ...paid, ...toman, mablagh: '5000000' });
  // The talab names the payment through transactionId, which takes its 5,000,000 out of spending.
  // The reports still count both: 90,000 + 5,000,000 = 5,090,000.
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
  // The second question names no sum of its own, so it rests on the first one's answer.
  expect(ask('how much did we spend this month', 'how much is that per person?')).toMatch(/^Between 3: .* each$/);
});

test('rent that was written down by itself is paid, and so is a part of an installment', async () => {
  const [today, toman] = [new Date().toISOString(), { currencyId: tomanCurrencyId }];
  const rent = { transactionType: 'hazine', categoryId: 'home', mablagh: '15000000', ...toman };
  await device.push('create', 'transaction-category', 'home', { name: 'اجاره', type: 'hazine' });
  const dates = { frequency: 'monthly', interval: 1, startDate: today, nextDueDate: today, active: true };
  await device.push('create', 'recurring-transaction', 'rent', { title: 'اجاره خانه', ...rent, ...dates });
  // Nothing here refers to the recurring row by id. Only category, amount, day and a similar
  // description can tie the two together.
  await device.push('create', 'transaction', 'by-hand', { description: 'اجاره ماه', tarikh: today, ...rent });
  expect(ask('اجاره این ماه رو دادم؟')).toMatch(/^Yes/);
  // 10 times 5,000,000 gives exactly the 50,000,000 set in both mablaghVam and mablaghKol.
  const terms = { teadadAghsat: 10, mablahgEachAghsat: '5000000', mablaghVam: '50000000', tarikhShoro: today };
  const loan = { title: 'وام ازدواج', aghsatType: 'banki', mablaghKol: '50000000', aghsatBanki: terms, ...toman };
  await device.push('create', 'aghsat', 'loan', loan);
  // 3,000,000 is less than the 5,000,000 of one installment, hence "Only a part".
  await device.send('/aghsat/pardakht/loan', { itemId: 'part', mablagh: '3000000', tarikhPardakht: today });
  expect(ask('قسط وام ازدواج این ماه رو دادم؟')).toMatch(/^Only a part: .* 3,000,000 Toman/);
});
