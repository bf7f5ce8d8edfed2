// Help where the question arises: the guide finds a topic by the words people use, and its tour leads through the page.
import { expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { test, world } from './road.ts';

const newcomer = '09121234971';
const saver = '09121234972';
const beginner = '09121234973';
world.register(newcomer);
world.register(saver);
world.register(beginner);
world.write(saver, {
  kind: 'hadaf',
  id: newId(),
  doc: { onvan: 'سفر کیش', meghdar: '90000000', vahedType: 'toman', vaziat: 'faal' },
});

const day = 86_400_000;
const tarikhAvalinSarresid = new Date(Date.now() + day).toISOString();
const aghsatBanki = { teadadAghsat: 12, mablahgEachAghsat: '100000', tarikhAvalinSarresid };
const loan = { title: 'وام', aghsatType: 'banki', mablaghKol: '1200000', currencyId: tomanCurrencyId, aghsatBanki };
world.write(beginner, { kind: 'aghsat', id: newId(), doc: loan });

test('whoever makes the first of a kind is led through its form, once', async ({ phone, hands }) => {
  const { page } = phone;
  const card = page.locator('[data-tour-card]');
  const { id } = findPersonByMobile(world.server.db, beginner)!;
  writeSetting(world.server.db, id, '/onboarding', { version: 1, cardDismissed: false, seenHints: ['tour.app-tour'] });
  await phone.signIn(beginner);
  // What home tells stays open there, also when a link leads away.
  await page.evaluate((tomorrow) => varnuPhone.setNow(tomorrow), Date.now() + day);
  await hands.sheet('سررسیدهای نزدیک').waitFor();
  await hands.open('/app/chek');
  await hands.shows('می‌خوای با هم شروع کنیم به ثبت چک‌هات؟');
  await hands.press('چک جدید');
  const step = (name: string) => card.getByRole('heading', { name, exact: true }).waitFor();
  // The form holds the focus, and yet the keyboard gets to the card.
  const goOn = async () => {
    await page.keyboard.press('Shift+Tab');
    await page.keyboard.press('Enter');
  };
  // What the form has guessed is asked for, and chosen by keyboard, too.
  await step('پرداختی یا دریافتی');
  await page.keyboard.press('ArrowLeft');
  await hands.sheet('چک جدید').getByRole('radio', { name: 'دریافتی', checked: true }).waitFor();
  await goOn();
  await card.getByText('این را حتماً پر کن').waitFor();
  await page.keyboard.type('50000');
  await goOn();
  for (const guessed of ['تاریخ سررسید', 'بانک']) {
    await step(guessed);
    await goOn();
  }
  await step('ذخیره کن');
  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });
  await hands.sheet('چک جدید').getByRole('button', { name: 'انصراف' }).click();
  await hands.press('چک جدید');
  await hands.sheet('چک جدید').waitFor();
  await page.waitForTimeout(1000);
  expect(await card.count()).toBe(0);
});

test('a first transaction that is saved before its tour gets there is still told as saved', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const card = page.locator('[data-tour-card]');
  await phone.signIn(newcomer, '/app/guide');
  await hands.press('جست‌وجو در راهنما…');
  await page.keyboard.type('کارت به کارت');
  await hands.press('تراکنش‌ها');
  await hands.press('شروع تور');

  await card.getByRole('heading', { name: 'شروع کنیم' }).waitFor();
  await hands.press('تراکنش');
  await card.getByRole('heading', { name: 'نوع تراکنش' }).waitFor();
  const form = hands.sheet('تراکنش جدید');
  await form.getByLabel('مبلغ').fill('50000');
  await form.getByRole('button', { name: /^دسته / }).click();
  await hands.sheet('دسته').getByRole('button', { name: 'نان', exact: true }).first().click();
  await form.getByRole('button', { name: /^حساب بانکی/ }).click();
  await hands
    .sheet('حساب بانکی')
    .getByRole('button', { name: /^کیف پول نقدی/ })
    .click();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await card.getByRole('heading', { name: 'ثبت شد' }).waitFor();
  await card.getByRole('button', { name: 'بعدی' }).click();
  await card.getByRole('heading', { name: 'جست‌وجو و فیلتر' }).waitFor();
  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });
});

test('the keyboard alone walks a tour into a page and back to the list', async ({ phone }) => {
  const { page } = phone;
  const card = page.locator('[data-tour-card]');
  await page.setViewportSize({ width: 360, height: 740 });
  await phone.signIn(saver, '/app/guide/hadaf');
  await page.getByRole('button', { name: 'شروع تور' }).press('Enter');

  for (const heading of ['راهنما', 'در جریان و بسته‌شده', 'هر هدف', 'بعدی را اضافه کن']) {
    await card.getByRole('heading', { name: heading, exact: true }).waitFor();
    await card.getByRole('button', { name: 'بعدی' }).press('Enter');
  }
  await card.getByRole('heading', { name: 'برو داخل' }).waitFor();
  await page
    .getByRole('button', { name: /سفر کیش/ })
    .first()
    .press('Enter');
  for (const heading of ['راه تا هدف', 'واریزها', 'واریز', 'کارهای دیگر']) {
    await card.getByRole('heading', { name: heading, exact: true }).waitFor();
    await card.getByRole('button', { name: 'بعدی' }).press('Enter');
  }
  await card.getByRole('heading', { name: 'تمام شد' }).waitFor();
  await card.getByRole('button', { name: 'پایان' }).press('Enter');
  await card.waitFor({ state: 'detached' });
  await page.waitForURL('**/app/hadaf');
});

test('the way back ends a tour and leaves its page open', async ({ phone, hands }) => {
  const { page } = phone;
  await phone.signIn(saver, '/app/guide/budgets');
  await hands.press('شروع تور');
  const card = page.locator('[data-tour-card]');
  await card.getByRole('heading', { name: 'شروع کنیم' }).waitFor();
  await page.goBack();
  await card.waitFor({ state: 'detached' });
  expect(new URL(page.url()).pathname).toBe('/app/budgets');
});
