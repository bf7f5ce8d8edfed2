// A job, a long day and a night: what they pay, also after a correction and while amounts are hidden.
import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { newId } from '#core/model/ids.ts';
import { presetPreference } from '../scripts/browser.ts';
import { test, world } from './road.ts';

test('a month of work is paid by its hours', async ({ phone, hands }) => {
  const { page } = phone;
  const { press, sheet, shows, open } = hands;
  const mobile = '09121290001';
  world.register(mobile);
  const hesabBankiId = world.recordsOf(mobile, 'hesab-banki')[0]!.id;
  // The sender is tied to the account, so a message from it can be booked there. The message below
  // spells the name BankX, so upper and lower case must not matter.
  const sender = { name: '', sender: 'BANKX', isActive: true, hesabBankiId };
  world.write(mobile, { kind: 'sms-sender', id: newId(), doc: sender });
  // The permission and the preference are laid down before signing in, so that the app finds both
  // at its first start.
  await page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
  await presetPreference(page, 'sms.autoCapture.v2', '1');
  await phone.signIn(mobile);
  await open('/app/payroll');
  await press('افزودن شغل');
  await press('افزودن شغل');
  const job = sheet('شغل جدید');
  await job.getByLabel('نام کارفرما').fill('کارگاه');
  await job.getByLabel('حقوق پایه ماهانه').fill('22000000');
  await job.getByRole('spinbutton', { name: 'تعداد فرزندان' }).press('ArrowUp');
  await job.getByText('ثبت حقوق به‌عنوان درآمد').click();
  await job.getByRole('button', { name: 'ذخیره' }).click();
  await job.waitFor({ state: 'detached' });
  await page.goBack();

  const choose = async (form: Locator, field: string, time: string) => {
    // The times are in Persian digits, as the options are: ۰۸:۰۰ gives the names ۰۸ and ۰۰ to look
    // for in the two lists.
    const [hour, minute] = time.split(':');
    await form.getByRole('button', { name: new RegExp(`^${field}`) }).click();
    const picker = sheet(/^انتخاب.? ساعت$/);
    await picker.getByRole('listbox', { name: 'ساعت' }).getByRole('option', { name: hour, exact: true }).click();
    await picker.getByRole('listbox', { name: 'دقیقه' }).getByRole('option', { name: minute, exact: true }).click();
    await picker.getByRole('button', { name: 'تأیید' }).click();
    // The same picker serves arrival and departure. If the first were still closing, the next
    // choice could land in it.
    await picker.waitFor({ state: 'detached' });
  };
  // The first shift is 10 hours within one day. The second passes midnight, 2 hours before it and
  // 6 after, and must come to 8 rather than a negative time. Together they make the 18 looked for
  // below.
  for (const [from, to, hours] of [
    ['۰۸:۰۰', '۱۸:۰۰', '۱۰٫۰ ساعت'],
    ['۲۲:۰۰', '۰۶:۰۰', '۸٫۰ ساعت'],
  ] as const) {
    await press('ثبت شیفت');
    const form = sheet('ثبت شیفت');
    await form.getByRole('button', { name: 'افزودن ورود/خروج' }).click();
    await choose(form, 'ورود', from);
    await choose(form, 'خروج', to);
    await form.getByText(hours).waitFor();
    await form.getByRole('button', { name: 'ذخیره' }).click();
    await form.waitFor({ state: 'detached' });
  }
  await shows('۱۸٫۰۰ ساعت');

  await open('/app/payroll/payslip');
  await shows('۴۶۷٬۶۰۰ تومان');
  await shows('۲۸۰٬۰۰۰ تومان');
  await shows('حق اولاد');
  const card = await page.getByText('خالص پرداختی').locator('xpath=..').textContent();
  // The first run of Persian digits and separators in the card is the amount. It is kept as
  // written, so that the list of transactions can be searched for the very same text.
  const net = card!.match(/[۰-۹٬]+/)![0];
  const incomes = () =>
    world.recordsOf(mobile, 'transaction').filter(({ transactionType }) => transactionType === 'daramad');
  // The bank writes in rials.
  await phone.receive(
    'BankX',
    `واریز ${toLatinDigits(net).replace(/\D/g, '')}0 ریال\nمانده 512,000,000 ریال\nساعت 10:15`,
  );
  // The income from the message must exist before the payslip is recorded by hand, or there would
  // be nothing to recognise as the same payment.
  await expect.poll(() => incomes().length).toBe(1);
  await open('/app/transactions');
  await shows(new RegExp(net));
  await open('/app/payroll/payslip');
  await press('ثبت به‌عنوان تراکنش درآمد');
  await sheet(/دسته/).getByRole('button', { name: 'حقوق', exact: true }).first().click();
  const day = sheet('کِی واریز شد؟');
  await day.getByRole('button', { name: 'تأیید' }).click();
  // The bank told of it before: it stands once.
  await expect.poll(() => incomes().map(({ source }) => source)).toEqual(['manual']);
  // Nor can the same month be recorded twice.
  await day.waitFor({ state: 'detached' });
  await press('ثبت به‌عنوان تراکنش درآمد');
  await shows('این حقوق ثبت شده است');
  expect(incomes()).toHaveLength(1);
  expect(phone.errors).toEqual([]);
});
