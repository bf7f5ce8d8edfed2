// A flat is found on the map, judged by what is for sale around it, and written down; also by the keyboard alone, with
// covered amounts and without a network.
import { expect } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { test, world } from './road.ts';

const mobile = '09121290101';
/**
 * Reads the server's own record anew on each call, so expect.poll can retry it. Before the first
 * save there is no record and the result is undefined; line by line use such as kept().id relies
 * on an earlier poll having succeeded.
 */
const kept = () => world.recordsOf(mobile, 'property')[0]!;

test('a flat keeps what it cost, and is worth what its surroundings say', async ({ phone, hands }) => {
  const { page } = phone;
  const { press, sheet, shows, open } = hands;
  await phone.signIn(mobile);
  await open('/app/property');
  await press('ملک جدید');
  const form = sheet('ملک جدید');
  // Persian digits with the Persian decimal mark, as a person would type them.
  await form.getByLabel('متراژ').fill('۸۵٫۵');
  await form.getByRole('button', { name: /^موقعیت/ }).click();
  await page.getByPlaceholder('جست‌وجوی استان، شهر یا محله…').fill('ونک');
  await press(/^ونک/);
  await shows('۳۵.۷۵۷۰۰، ۵۱.۴۱۰۰۰');
  await press('تأیید موقعیت');
  await form.getByText('قیمت کل', { exact: true }).click();
  // The words just clicked label more than one control, so the last match is taken as the field
  // for the amount.
  await form.getByLabel('قیمت کل').last().fill('5000000000');
  await form.getByRole('button', { name: 'برآورد قیمت بازار' }).click();
  // Fourteen or more digits and separators means at least ۱۰٬۰۰۰٬۰۰۰٬۰۰۰. The price just typed,
  // five billion, takes only 13 characters, so it cannot be mistaken for the estimate.
  const estimate = await form
    .getByText(/^[۰-۹٬]{14,} تومان$/)
    .first()
    .innerText();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  // The estimate has to outlive the form, while the record below still holds the price that was
  // paid.
  await shows(estimate);
  await expect.poll(kept).toMatchObject({ buyPriceTotal: '5000000000', currencyId: tomanCurrencyId });

  await open(`/app/property/${kept().id}`);
  await press('ویرایش ملک');
  const again = sheet('ویرایش ملک');
  await again.getByLabel('متراژ').fill('90');
  await again.getByRole('button', { name: 'ذخیره' }).click();
  await again.waitFor({ state: 'detached' });
  // Changing the area alone must leave the purchase price as it was.
  await expect.poll(kept).toMatchObject({ area: '90', buyPriceTotal: '5000000000' });

  await press('برآورد مجدد');
  await press('دیدن آگهی‌های مشابه روی نقشه');
  await page
    .getByRole('button', { name: /^قیمت هر متر: [۰-۹٬]{10,} تومان$/ })
    .first()
    .press('Enter');
  await shows(/متر دورتر$/);
  expect(phone.errors).toEqual([]);
});

test('the map obeys the arrow keys, and a mark on it the Enter key', async ({ phone, hands }) => {
  const { page } = phone;
  const { shows, open, press } = hands;
  const flat = { propertyType: 'villa', area: '120', buyPriceTotal: '900', currencyId: rialCurrencyId };
  world.register('09121290102');
  world.write('09121290102', { kind: 'property', id: 'one', doc: { ...flat, latitude: 31.89, longitude: 54.355 } });
  await phone.signIn('09121290102');
  // Storage belongs to the site's origin, so this comes after sign-in; the page load that follows
  // lets the app start with amounts covered.
  await page.evaluate(() => localStorage.setItem('varnu.kvhome.hideBalance', 'true'));
  await page.goto('/app/property');
  await page.getByRole('application').focus();
  const mark = page.getByRole('button', { name: 'ویلایی، ••••••' });
  // Measured before the key press, to have something to compare with.
  const before = await mark.boundingBox();
  await page.keyboard.press('ArrowRight');
  // Looking further right moves what is on the map to the left, so x must shrink. It is polled
  // because the map may still be moving when the key press returns.
  await expect.poll(async () => (await mark.boundingBox())!.x).toBeLessThan(before!.x);
  await mark.press('Enter');
  await page.getByRole('status').getByText('ویلایی').waitFor();
  await page.getByRole('status').getByRole('button').press('Enter');
  await shows('جزئیات ملک');
  // Neither currency's name may be visible, since a visible one would mean an uncovered amount.
  expect(
    await page
      .getByText(/تومان|﷼/)
      .filter({ visible: true })
      .count(),
  ).toBe(0);

  await phone.goOffline();
  await open('/app/property/one/map');
  // Zooming in needs pictures at another scale, which cannot be fetched now.
  await press('نزدیک‌تر');
  await shows('تصویر نقشه نیامد');
});

test('a phone that never showed a map has none, and says so without a network', async ({ phone, hands }) => {
  const { shows, open } = hands;
  world.register('09121290103');
  const doc = { area: '50', latitude: 35.7, longitude: 51.4, title: 'خانه' };
  world.write('09121290103', { kind: 'property', id: 'one', doc });
  await phone.signIn('09121290103');
  // The network goes before the property page is first opened, so no map has been loaded yet.
  await phone.goOffline();
  await open('/app/property');
  await shows('نقشه هنوز اینجا نیست');
  await phone.context.setOffline(false);
  // The flat must appear once the network is back, without a reload by the test.
  await phone.page.getByRole('button', { name: /^خانه/ }).waitFor();
});
