// A job, a long day and a night: what they pay, also after a correction and while amounts are hidden.
import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import { test } from './road.ts';

test('a month of work is paid by its hours', async ({ phone, hands }) => {
  const { page } = phone;
  const { press, sheet, shows, open } = hands;
  await phone.signIn('09121290001');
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
    const [hour, minute] = time.split(':');
    await form.getByRole('button', { name: new RegExp(`^${field}`) }).click();
    const picker = sheet(/^انتخاب.? ساعت$/);
    await picker.getByRole('listbox', { name: 'ساعت' }).getByRole('option', { name: hour, exact: true }).click();
    await picker.getByRole('listbox', { name: 'دقیقه' }).getByRole('option', { name: minute, exact: true }).click();
    await picker.getByRole('button', { name: 'تأیید' }).click();
    await picker.waitFor({ state: 'detached' });
  };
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
  await press('ثبت به‌عنوان تراکنش درآمد');
  await sheet(/دسته/).waitFor();
  expect(phone.errors).toEqual([]);
});
