// Widgets on the phone's first screen: they follow what is recorded, and tell nothing that is hidden or somebody's who left.
import { expect } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { test, world } from './road.ts';
import { handsOf, recordExpense } from './world.ts';

const mobile = '09121234611';
world.register(mobile);
{
  // The id is taken out because `write` wants it beside the document, not in it. The rest of the
  // account is written back unchanged.
  const [{ id, ...wallet }] = world.recordsOf(mobile, 'hesab-banki') as [Doc & { id: string }];
  // Stored as 50,000,000 and shown as a tenth of it, 5,000,000. After the expense of 200,000 the
  // card must read 4,800,000.
  world.write(mobile, { kind: 'hesab-banki', id, doc: { ...wallet, mojodiAvaliye: '50000000' } });
}
/**
 * The tests share this phone and run on from each other: the card placed in the first is the one
 * read in the others.
 */
const phone = await world.phoneOf(mobile, '/app/home');
const { page } = phone;
const { press, open, shows } = handsOf(phone);

/** All that the phone was told, as it lies outside the app. */
const told = () =>
  page.evaluate(() => JSON.stringify((varnuPhone as unknown as { widgets: { content: object } }).widgets.content));
/**
 * Reads what is drawn on the first screen, whereas `told` reads the data behind it.
 */
const widgets = () => page.locator('main ul').filter({ visible: true }).innerText();

test('a card of home stands on the first screen and follows each expense', async () => {
  await press(/^گزینه‌های /);
  await press(/^به صفحه‌ی اصلی گوشی/);
  await press('افزودن به صفحه‌ی ویجت‌ها');
  await press('افزودن');
  await open('/widgets');
  await expect.poll(widgets).toContain('۵٬۰۰۰٬۰۰۰');
  await open('/app/home');
  await recordExpense(phone, 'نان تازه', '200000');
  await open('/widgets');
  await expect.poll(widgets).toContain('۴٬۸۰۰٬۰۰۰');
});

test('it speaks of the present month and in the language of the app', async () => {
  // No month has more than 31 days, so 32 days ahead is certainly a later one, and the 200,000
  // spent now must leave the card.
  await page.evaluate(() => varnuPhone.setNow(Date.now() + 32 * 86_400_000));
  await expect.poll(widgets).not.toContain('۲۰۰٬۰۰۰');
  await page.evaluate(() => {
    // Gives the phone its real clock back. The language is stored as JSON, hence the quotes within
    // the quotes, and takes effect with the reload.
    varnuPhone.setNow(undefined);
    localStorage.setItem('varnu.kvpref.language', '"en"');
  });
  await page.reload();
  await expect.poll(widgets).toContain('4,800,000 Toman');
});

test('hidden amounts leave the first screen, and everything does with who logs out', async () => {
  // The buttons below are searched by their Persian names.
  await page.evaluate(() => localStorage.setItem('varnu.kvpref.language', '"fa"'));
  await page.goto('/app/home');
  await press('پنهان کردن مبلغ');
  // Matches the balance in Persian or Latin digits, with or without separators: ۴٬۸۰۰٬۰۰۰,
  // 4,800,000 and 4800000. The amount must be absent from the data itself, not just covered when
  // drawn.
  await expect.poll(told).not.toMatch(/[۴4][٬,]?[۸8][۰0]{2}[٬,]?[۰0]{3}/);
  await open('/widgets');
  await expect.poll(widgets).toContain('••••••');

  await page.goto('/app/profile');
  await press('خروج از حساب');
  await page.getByRole('alertdialog').getByRole('button', { name: 'خروج از حساب' }).click();
  await page.waitForURL('**/auth/login');
  // After logging out an empty object is left, so nothing about the person lies outside the app.
  expect(await told()).toBe('{}');
  await page.goto('/widgets');
  await shows('برای دیدنش وارد وارنو شو');
});
