import { afterAll, beforeAll, expect, test } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { openWorld, type Phone, type World } from './world.ts';

const mobile = '09121110181';
const today = startOfDay(Date.now());
const day = 86_400_000;

let world: World;
let phone: Phone;
beforeAll(async () => {
  world = await openWorld();
  world.register(mobile);
  const { db } = world.server;
  const cheque = (id: string, days: number, mablagh: string, chekType: string) => {
    const tarikhSarRasid = startOfDay(today, days).toISOString();
    const doc = { tarikhSarRasid, mablagh, chekType, tarafHesabName: id, currencyId: tomanCurrencyId };
    return { kind: 'chek', id, doc };
  };
  const owner = findPersonByMobile(db, mobile)!.id;
  // With enough money nothing else has to be told at the same time.
  const [{ id, ...wallet }] = world.recordsOf(mobile, 'hesab-banki') as [Doc & { id: string }];
  db.transaction(() =>
    changeRecords(db, owner, [
      { kind: 'hesab-banki', id, doc: { ...wallet, mojodiAvaliye: '500000000' } },
      cheque('دبستان نور', 0, '24000000', 'pardakhti'),
      cheque('رضا کاظمی', -1, '8000000', 'daryafti'),
    ]),
  );
  phone = await world.newPhone();
  await phone.signIn(mobile, '/app/calendar');
});
afterAll(() => world.close());

const seen = (text: string | RegExp) => phone.page.getByText(text).locator('visible=true').first().waitFor();
const button = (name: string | RegExp) => phone.page.getByRole('button', { name }).locator('visible=true').first();

test('the calendar counts what is to pay, celebrates when nothing is late, and home tells the dues of each day', async () => {
  const { page } = phone;
  const caughtUp = page.getByText('همه‌چیز به‌موقع پرداخت شده!');
  await seen('۲۴٬۰۰۰٬۰۰۰ تومان');
  await button('۱ عقب‌افتاده').click();
  await button(/رضا کاظمی/).click();
  expect(await caughtUp.count()).toBe(0);
  await button('وصول شد').click();
  await page.getByRole('dialog', { name: 'وصول چک' }).getByRole('button', { name: 'وصول شد' }).click();
  await seen('وصول‌شده');
  await button('بازگشت').click();
  await caughtUp.waitFor();

  const clock = { after: new Date(+today + 8 * 3_600_000), until: new Date(+today + 10 * 3_600_000) };
  const headers = { 'content-type': 'application/json' };
  await fetch(`${world.home}/__local/clock`, { method: 'POST', headers, body: JSON.stringify(clock) });
  await seen('چک «دبستان نور» امروز سررسید می‌شود');

  await page.evaluate(
    (tomorrow) => {
      const { varnuPhone } = window as unknown as {
        varnuPhone: { openLink(to: string): void; setNow(now: number): void };
      };
      varnuPhone.openLink('/app/home');
      varnuPhone.setNow(tomorrow);
    },
    +today + 1.5 * day,
  );
  const sheet = page.getByRole('dialog', { name: 'سررسیدهای نزدیک' });
  await sheet.getByRole('button', { name: /دبستان نور.*عقب‌افتاده.*۲۴٬۰۰۰٬۰۰۰ تومان/ }).waitFor();
  await sheet.getByRole('button', { name: 'باشه' }).click();
  await sheet.waitFor({ state: 'detached' });
  expect(phone.errors).toEqual([]);
});
