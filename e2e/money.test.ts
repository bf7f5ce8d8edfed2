// Money tells the truth: whatever is entered, in whichever currency, phone and server hold the same to the rial.
import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import { rialCurrencyId } from '#core/model/money.ts';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { fillInExpense, handsOf } from './world.ts';

const mobile = '09121234590';

/**
 * Accounts are kept in rials and shown in tomans: 80,000,000 becomes 8,000,000 with Persian digits
 * and separators.
 */
const tomans = (rials: number) => `${Math.round(rials / 10).toLocaleString('fa-IR')} تومان`;

/** What all accounts hold on the server. */
const held = () => world.recordsOf(mobile, 'hesab-banki').reduce((sum, { mojodi }) => sum + Number(mojodi), 0);

// The records are written before the phone opens, so its first view already has them. The first
// two tests then share this phone and its accounts.
world.register(mobile);
const wallet = world.recordsOf(mobile, 'hesab-banki')[0]!;
/**
 * Two accounts open with 50,000,000 rials each and 20,000,000 was spent from the old one, which
 * leaves the 80,000,000 awaited below.
 */
const card = { bank: '', noe: 'card', mojodiAvaliye: '50000000' };
const spent = { mablagh: '20000000', transactionType: 'hazine', tarikh: '2026-01-01T08:00:00.000Z' };
world.write(
  mobile,
  { kind: 'hesab-banki', id: wallet.id as string, doc: { ...card, name: wallet.name } },
  { kind: 'hesab-banki', id: 'old', doc: { ...card, name: 'قدیمی' } },
  { kind: 'transaction', id: 'earlier', doc: { ...spent, hesabBankiId: 'old' } },
);
const phone = await world.phoneOf(mobile);
const { page } = phone;
const { button, press, shows, sheet } = handsOf(phone);
await shows(tomans(80_000_000));

test('dollars count in rials, offline at the last rate and for good at that of their day', async () => {
  await phone.goOffline();
  // The form and the list of currencies are separate sheets, so the choice is looked for outside
  // the form. It serves the account as well as the expense.
  const chooseDollars = async (form: Locator) => {
    await form.getByRole('button', { name: /^ارز/ }).click();
    await sheet(/^ارز/).getByText('دلار آمریکا').click();
  };
  await press('حساب جدید');
  const account = sheet('حساب جدید');
  await account.getByLabel('نام حساب').fill('سفر');
  await chooseDollars(account);
  await account.getByLabel('موجودیِ امروز').fill('100.50');
  // Keeps the worth that the phone worked out while offline, to be compared with the server's
  // figure after the sync.
  const worth = /[۰-۹٬]+ تومان/.exec(await account.getByText('با آخرین نرخ').innerText())![0];
  await account.getByRole('button', { name: 'ذخیره' }).click();
  await account.waitFor({ state: 'detached' });
  await shows(/^۱۰۰٫۵ دلار/);
  // The round button comes back with the top of the page.
  await page.evaluate(() => {
    for (const main of document.querySelectorAll('main')) main.scrollTo(0, 0);
  });

  const expense = await fillInExpense(page, 'کتاب', '12');
  await expense.getByText('گزینه‌های پیشرفته').click();
  await chooseDollars(expense);
  // The plain 12 is replaced once dollars are chosen.
  await expense.getByLabel('مبلغ').fill('12.50');
  await expense.getByRole('button', { name: 'ذخیره' }).click();
  await expense.waitFor({ state: 'detached' });

  await phone.context.setOffline(false);
  // Undefined until the offline expense has reached the server, hence the polling.
  const book = () => world.recordsOf(mobile, 'transaction').find(({ description }) => description === 'کتاب');
  // The amount stays as typed, in dollars, and the server adds its worth in rials. At least seven
  // digits rule out a bare 12.50 taken for rials.
  await expect.poll(book).toMatchObject({ mablagh: '12.50', rialMablagh: expect.stringMatching(/^\d{7,}$/) });
  const trip = world.recordsOf(mobile, 'hesab-banki').find(({ name }) => name === 'سفر')!;
  // The opening amount loses its trailing zero, from 100.50 to 100.5. The balance equals it, so
  // the book was paid from another account.
  expect(trip).toMatchObject({ mojodiAvaliyeArzi: '100.5', mojodiArzi: '100.5' });
  expect(tomans(Number(trip.mojodi))).toBe(worth);
  // Dollars enter the total by their worth in rials: 80,000,000 plus the travel account less the
  // book. The screen must then show the same sum.
  expect(held()).toBe(80_000_000 + Number(trip.mojodi) - Number(book()!.rialMablagh));
  await shows(tomans(held()));
});

test('an account that is completed late holds what it held, and a deleted category says what goes with it', async () => {
  const before = held();
  // The news that there is a network again stands over the card, and stays while a mouse is on it.
  await page.mouse.move(200, 600);
  await page.getByText('اتصال برقرار شد').waitFor({ state: 'hidden' });
  // Beside the button on the card that completes the account, too.
  await button('قدیمی').click({ position: { x: 20, y: 100 } });
  await page.getByRole('button', { name: /تکمیل/ }).last().click();
  // The offered opening balance is what the account holds today: 50,000,000 less 20,000,000 rials,
  // shown as 3,000,000 tomans.
  await expect.poll(() => page.getByRole('textbox', { name: /^موجودی اولیه/ }).inputValue()).toBe('۳٬۰۰۰٬۰۰۰');
  await press('ذخیره');
  await press('تمام');
  const old = () => world.recordsOf(mobile, 'hesab-banki').find(({ id }) => id === 'old');
  // Opening and current balance are now equal. Were the earlier expense taken off once more, the
  // account would fall to 10,000,000.
  await expect.poll(old).toMatchObject({ mojodiAvaliye: '30000000', mojodi: '30000000' });
  expect(held()).toBe(before);

  await page.goto('/app/categories');
  await press('ویرایش دسته‌ها');
  const question = page.getByRole('dialog');
  const askToDelete = async (category: string) => {
    await press(`کارهای دیگر با ${category}`);
    await press('حذف');
  };
  // An empty category needs no confirmation, so its delete button is enabled at once.
  await askToDelete('میوه و سبزی');
  await question.getByText('در این دسته تراکنشی نیست').waitFor();
  expect(await question.getByRole('button', { name: 'حذف دسته' }).isEnabled()).toBe(true);
  await press('بستن');
  await askToDelete('نان');
  await question.getByText('۱ تراکنشِ این دسته هم حذف و موجودیِ حساب‌ها عوض می‌شود').waitFor();
  // With a transaction at stake the consequence has to be acknowledged before deleting.
  await question.getByText('می‌دانم').click();
  await question.getByRole('button', { name: 'حذف دسته' }).click();
  // Wait until the book is gone from the server; the earlier expense is the one that stays. Only
  // then does the total include the money given back.
  await expect.poll(() => world.recordsOf(mobile, 'transaction')).toHaveLength(1);
  expect(held()).toBeGreaterThan(before);
  await page.goto('/app/home');
  const cash = world.recordsOf(mobile, 'hesab-banki').find(({ id }) => id === wallet.id)!;
  await shows(tomans(Number(cash.mojodi)));
});

test('while nobody knows what a dollar is worth, the total says that it lacks them', async () => {
  const { faults } = world.server;
  // Set before the new phone opens, so that it has never seen a rate, unlike the first phone.
  faults.plan({ path: '/daraei/currency-rates', status: 503 });
  const { page: other } = await world.phoneOf(mobile, '/app/home');
  await other.getByText('بدون حساب‌های ارزی؛ نرخ ارز هنوز نرسیده').waitFor();
  faults.clear();
  // Once rates can be fetched again, a reload must bring the full total, dollars included.
  await other.reload();
  await other.getByText(tomans(held()), { exact: true }).first().waitFor();
});

test('who counts in rials sees what a new rent comes to before it is saved', async () => {
  const tenant = '09121234591';
  world.register(tenant);
  const { db } = world.server;
  // The currency is set before this person's phone opens, so the pages start out in rials.
  editPerson(db, findPersonByMobile(db, tenant)!.id, { currencyId: rialCurrencyId });
  const theirs = handsOf(await world.phoneOf(tenant, '/?link=/app/financial-facts'));
  await theirs.press('اجاره‌ی ماهانه');
  const form = theirs.sheet('اجاره‌ی ماهانه');
  await form.getByRole('textbox').fill('15000000');
  // The field takes tomans even here: 15,000,000 typed reads as 150,000,000 rials, and it does so
  // before saving.
  await form.getByText('۱۵۰٬۰۰۰٬۰۰۰ ریال').waitFor();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  await theirs.shows('۱۵۰٬۰۰۰٬۰۰۰ ریال');
});
