/*
 * Seeds a household with one cheque due today and one a day late, then follows both through the
 * calendar and through what home announces. The records are written while the module loads, so
 * they exist before the phone signs in. The late cheque is cashed first, since the calendar
 * celebrates once nothing is late; the other stays open for the announcements. Those depend on the
 * time, so the test sets the server's window first and moves the phone's clock afterwards.
 */
import { expect } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { test, world } from './road.ts';

const mobile = '09121110181';
const today = startOfDay(Date.now());
const day = 86_400_000;

world.register(mobile);
{
  const cheque = (id: string, days: number, mablagh: string, chekType: string) => {
    const tarikhSarRasid = startOfDay(today, days).toISOString();
    const doc = { tarikhSarRasid, mablagh, chekType, tarafHesabName: id, currencyId: tomanCurrencyId };
    return { kind: 'chek', id, doc };
  };
  // With enough money nothing else has to be told at the same time.
  const [{ id, ...wallet }] = world.recordsOf(mobile, 'hesab-banki') as [Doc & { id: string }];
  // The wallet is written back with its other fields, so that just its opening balance changes.
  world.write(
    mobile,
    { kind: 'hesab-banki', id, doc: { ...wallet, mojodiAvaliye: '500000000' } },
    cheque('دبستان نور', 0, '24000000', 'pardakhti'),
    cheque('رضا کاظمی', -1, '8000000', 'daryafti'),
  );
}

test('the calendar counts what is to pay, celebrates when nothing is late, and home tells the dues of each day', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const { press, shows, sheet } = hands;
  await phone.signIn(mobile, '/app/calendar');
  const caughtUp = page.getByText('همه‌چیز سر وقت است!');
  await shows('۲۴٬۰۰۰٬۰۰۰ تومان');
  await press('۱ عقب‌افتاده');
  await press(/رضا کاظمی/);
  // This looks once without waiting; the same locator is awaited after the cashing.
  expect(await caughtUp.count()).toBe(0);
  await press('وصول شد');
  await sheet('وصول چک').getByRole('button', { name: 'وصول شد' }).click();
  await shows('وصول‌شده');
  await press('بازگشت');
  await caughtUp.waitFor();

  // The household has just begun: on its first day dues are announced from then on.
  const until = Math.max(+today + 10 * 3_600_000, Date.now() + 60_000);
  // Started at 7:00 the window ends at 10:00, started at 15:00 at 15:01, so its end is still
  // ahead.
  const clock = { after: new Date(+today + 8 * 3_600_000), until: new Date(until) };
  const headers = { 'content-type': 'application/json' };
  // It is said for a few seconds only.
  const isTold = shows('چک «دبستان نور» امروز سررسید می‌شود');
  await fetch(`${world.home}/__local/clock`, { method: 'POST', headers, body: JSON.stringify(clock) });
  await isTold;

  // One and a half days after today's start is noon tomorrow, when the cheque due today is late.
  await page.evaluate(
    (tomorrow) => {
      varnuPhone.openLink('/app/home');
      varnuPhone.setNow(tomorrow);
    },
    +today + 1.5 * day,
  );
  const news = sheet('سررسیدهای نزدیک');
  await news.getByRole('button', { name: /دبستان نور.*عقب‌افتاده.*۲۴٬۰۰۰٬۰۰۰ تومان/ }).waitFor();
  await news.getByRole('button', { name: 'باشه' }).click();
  await news.waitFor({ state: 'detached' });
});
