// Alerts: set in the money in which the household counts, told once when the number gets there, and opened by a tap.
import { afterAll, beforeAll, expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { startClock } from '#server/clock/clock.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { test, world } from './road.ts';

const mobile = '09121110950';
const card = newId();

let stopClock: () => void;
/**
 * Writes on the server, past the phone, so what the page shows afterwards has to reach it from
 * there. The person is looked up on each call and must already be registered.
 */
const write = (kind: string, id: string, doc: Doc) =>
  world.server.db.transaction(() =>
    changeRecords(world.server.db, findPersonByMobile(world.server.db, mobile)!.id, [{ kind, id, doc }]),
  );

beforeAll(async () => {
  world.register(mobile);
  // The opening balance is ten times the toman figure: 200000000 here is the 20,000,000 toman that
  // the form shows below.
  write('hesab-banki', card, { name: 'کارت', bank: 'melli', mojodiAvaliye: '200000000', noe: 'card' });
  stopClock = startClock(world.server);
});
// The clock works on the server of this world, so it stops before the world closes.
afterAll(() => {
  stopClock();
  return world.close();
});

test('an account that runs low is told within seconds, once, and a tap leads to its alert', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const { press } = hands;
  await phone.signIn(mobile, '/app/hoshdar');

  await press('هشدار جدید');
  const form = page.getByRole('dialog', { name: 'هشدار جدید' });
  await form.getByRole('button', { name: /^موجودی حساب/ }).click();
  await form.getByRole('button', { name: /^کدام حساب/ }).click();
  await page.getByRole('dialog', { name: 'کدام حساب؟' }).getByRole('button', { name: /کارت$/ }).click();
  await form.getByText('۲۰٬۰۰۰٬۰۰۰ تومان').waitFor();
  await form.getByRole('radio', { name: 'افتاد زیر' }).click();
  await form.getByLabel('مبلغ هشدار').fill('۵۰۰۰۰۰۰');
  await form.getByText('وقتی موجودی کارت زیر ۵٬۰۰۰٬۰۰۰ تومان بیاید، خبرت می‌کنیم.').waitFor();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  // Index 1 is the second visible match, so a single one does not end the wait.
  await page.getByText('در انتظار').locator('visible=true').nth(1).waitFor();
  // The 5,000,000 toman typed above are stored tenfold, as a decimal string.
  await expect
    .poll(() => world.recordsOf(mobile, 'hoshdar'))
    .toMatchObject([{ astane: '50000000.0', vaziat: 'amade' }]);

  // Unlike the balance, this amount is in toman, as its currency says: 20,000,000 − 16,000,000
  // leaves 4,000,000, which is under the limit of 5,000,000.
  const spent = { mablagh: '16000000', currencyId: tomanCurrencyId, transactionType: 'hazine', hesabBankiId: card };
  write('transaction', newId(), { ...spent, tarikh: new Date().toISOString() });
  await page.getByText('موجودی کارت به زیر ۵٬۰۰۰٬۰۰۰ تومان آمد').waitFor();
  await press('باز کردن');
  await page.getByRole('dialog', { name: 'ویرایش هشدار' }).getByText('۴٬۰۰۰٬۰۰۰ تومان').first().waitFor();
  await page.keyboard.press('Escape');
  await page.getByText('۱ مورد همین حالا برقرار است').waitFor();

  // A second expense takes the balance from 4,000,000 to 3,000,000, still under the limit. The new
  // balance must be on the page before the notifications are counted, or the count could come too
  // early to catch a second one.
  write('transaction', newId(), { ...spent, mablagh: '1000000', tarikh: new Date().toISOString() });
  await page.getByText('۳٬۰۰۰٬۰۰۰ تومان').locator('visible=true').first().waitFor();
  expect(world.recordsOf(mobile, 'notification').filter(({ event }) => event === 'hoshdar.triggered')).toHaveLength(1);
});
