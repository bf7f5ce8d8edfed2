// Money tells the truth: whatever is entered, in whichever currency, phone and server hold the same to the rial.
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { fillInExpense, openWorld, type Phone, type World } from './world.ts';

const mobile = '09121234590';

const tomans = (rials: number) => `${Math.round(rials / 10).toLocaleString('fa-IR')} تومان`;

let world: World;
let phone: Phone;
let page: Page;
const button = (name: string) => page.getByRole('button', { name, exact: true });
const showsTotal = (rials: number) => page.getByText(tomans(rials)).first().waitFor();
/** What all accounts hold on the server. */
const held = () => world.recordsOf(mobile, 'hesab-banki').reduce((sum, { mojodi }) => sum + Number(mojodi), 0);

beforeAll(async () => {
  world = await openWorld();
  world.register(mobile);
  const { db } = world.server;
  const wallet = world.recordsOf(mobile, 'hesab-banki')[0]!;
  const account = { bank: '', noe: 'card', mojodiAvaliye: '50000000' };
  const spent = { mablagh: '20000000', transactionType: 'hazine', tarikh: '2026-01-01T08:00:00.000Z' };
  db.transaction(() =>
    changeRecords(db, findPersonByMobile(db, mobile)!.id, [
      { kind: 'hesab-banki', id: wallet.id as string, doc: { ...account, name: wallet.name } },
      { kind: 'hesab-banki', id: 'old', doc: { ...account, name: 'قدیمی' } },
      { kind: 'transaction', id: 'earlier', doc: { ...spent, hesabBankiId: 'old' } },
    ]),
  );
  phone = await world.newPhone();
  page = phone.page;
  await phone.signIn(mobile);
  await showsTotal(80_000_000);
});
afterAll(() => world.close());

test('dollars count in rials, offline at the last rate and for good at that of their day', async () => {
  await phone.goOffline();
  const chooseDollars = async (form: Locator) => {
    await form.getByRole('button', { name: /^ارز/ }).click();
    await page.getByRole('dialog', { name: /^ارز/ }).getByText('دلار آمریکا').click();
  };
  await button('حساب جدید').click();
  const account = page.getByRole('dialog', { name: 'حساب جدید' });
  await account.getByLabel('نام حساب').fill('سفر');
  await chooseDollars(account);
  await account.getByLabel('موجودیِ امروز').fill('100.50');
  const worth = /[۰-۹٬]+ تومان/.exec(await account.getByText('با آخرین نرخ').innerText())![0];
  await account.getByRole('button', { name: 'ذخیره' }).click();
  await account.waitFor({ state: 'detached' });
  await page.getByText(worth).first().waitFor();

  const expense = await fillInExpense(page, 'کتاب', '12');
  await expense.getByText('گزینه‌های پیشرفته').click();
  await chooseDollars(expense);
  await expense.getByLabel('مبلغ').fill('12.50');
  await expense.getByRole('button', { name: 'ذخیره' }).click();
  await expense.waitFor({ state: 'detached' });

  await phone.context.setOffline(false);
  const book = () => world.recordsOf(mobile, 'transaction').find(({ description }) => description === 'کتاب');
  await expect.poll(book).toMatchObject({ mablagh: '12.50', rialMablagh: expect.stringMatching(/^\d{7,}$/) });
  const trip = world.recordsOf(mobile, 'hesab-banki').find(({ name }) => name === 'سفر')!;
  expect(tomans(Number(trip.mojodi))).toBe(worth);
  expect(held()).toBe(80_000_000 + Number(trip.mojodi) - Number(book()!.rialMablagh));
  await showsTotal(held());
});

test('an account that is completed late holds what it held, and a deleted category says what goes with it', async () => {
  const before = held();
  // The news that there is a network again stands over the card, and stays while a mouse is on it.
  await page.mouse.move(200, 600);
  await page.getByText('اتصال برقرار شد').waitFor({ state: 'hidden' });
  // Beside the button on the card that completes the account, too.
  await button('قدیمی').click({ position: { x: 20, y: 100 } });
  await page.getByRole('button', { name: /تکمیل/ }).last().click();
  await expect.poll(() => page.getByRole('textbox', { name: /^موجودی اولیه/ }).inputValue()).toBe('۳٬۰۰۰٬۰۰۰');
  await button('ذخیره').click();
  await button('تمام').click();
  const old = () => world.recordsOf(mobile, 'hesab-banki').find(({ id }) => id === 'old');
  await expect.poll(old).toMatchObject({ mojodiAvaliye: '30000000', mojodi: '30000000' });
  expect(held()).toBe(before);

  await page.goto('/app/categories');
  const sheet = page.getByRole('dialog');
  const askToDelete = async (category: string) => {
    await button(`کارهای دیگر با ${category}`).click();
    await button('حذف').click();
  };
  await askToDelete('میوه و سبزی');
  await sheet.getByText('در این دسته تراکنشی نیست').waitFor();
  expect(await sheet.getByRole('button', { name: 'حذف دسته' }).isEnabled()).toBe(true);
  await button('بستن').click();
  await askToDelete('نان');
  await sheet.getByText('۱ تراکنشِ این دسته هم حذف و موجودیِ حساب‌ها عوض می‌شود').waitFor();
  await sheet.getByText('می‌دانم').click();
  await sheet.getByRole('button', { name: 'حذف دسته' }).click();
  await expect.poll(() => world.recordsOf(mobile, 'transaction')).toHaveLength(1);
  expect(held()).toBeGreaterThan(before);
  await page.goto('/app/home');
  await showsTotal(held());
  expect(phone.errors).toEqual([]);
});
