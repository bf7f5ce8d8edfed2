import { afterAll, beforeAll, expect, test } from 'vitest';
import { openWorld, type Phone, type World } from './world.ts';

const mobile = '09121234017';

let world: World;
let phone: Phone;
beforeAll(async () => {
  world = await openWorld();
  phone = await world.newPhone();
  await phone.signIn(mobile);
});
afterAll(() => world.close());

function handsOf({ page }: Phone) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).locator('visible=true');
  return {
    button,
    open: (link: string) =>
      page.evaluate(
        (to) => (window as unknown as { varnuPhone: { openLink(to: string): void } }).varnuPhone.openLink(to),
        link,
      ),
    seen: (text: string | RegExp) => page.getByText(text).locator('visible=true').first().waitFor(),
    sheet: (name: string) => page.getByRole('dialog', { name, exact: true }),
  };
}

const planNamed = (title: string) => world.recordsOf(mobile, 'aghsat').find((plan) => plan.title === title);
const balance = () => Number(world.recordsOf(mobile, 'hesab-banki')[0]!.mojodi);

test('a loan keeps its principal and rate, costs what is paid on it, and of two payments made offline the first stays', async () => {
  const { page } = phone;
  const { button, open, seen, sheet } = handsOf(phone);
  const before = balance();
  await open('/app/aghsat');
  await button('آره، بریم').click();
  const form = sheet('قسط جدید');
  const type = (field: string, text: string) => form.getByRole('textbox', { name: field }).fill(text);
  await form.getByRole('radio', { name: 'بانک' }).click();
  await type('عنوان', 'وام خانه');
  await form.getByText('محاسبه از روی نرخ سود', { exact: true }).click();
  await type('اصل وام', '100000000');
  await type('نرخ سود', '23');
  await type('تعداد اقساط', '36');
  await seen('۱۳۵٬۴۵۸٬۳۳۳ تومان');
  await form.getByRole('button', { name: /^حساب بانکی/ }).click();
  await sheet('حساب بانکی')
    .getByRole('button', { name: /^کیف پول نقدی/ })
    .click();
  await form.getByRole('button', { name: 'بعدی' }).click();
  await form.getByRole('button', { name: /^تاریخ اولین سررسید/ }).click();
  await page.getByRole('listbox', { name: 'سال' }).press('ArrowUp');
  await button('تأیید').click();
  await type('تعداد اقساط پرداخت‌شده', '12');
  await form.getByRole('button', { name: 'بعدی' }).click();
  await form.getByText('ثبت خودکار تراکنش هر قسط').click();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  await seen('قسط ۱۲ از ۳۶');
  await expect
    .poll(() => planNamed('وام خانه'))
    .toMatchObject({ aghsatBanki: { mablaghVam: '100000000', soodDarsad: '23' }, tedadAghsatPardakhtShode: 12 });
  expect(balance()).toBe(before);

  const pay = async (amount?: string) => {
    await button('ثبت پرداخت').first().click();
    const payment = sheet('ثبت پرداخت قسط');
    if (amount) await payment.getByLabel('مبلغ پرداخت').fill(amount);
    await payment.getByRole('button', { name: 'ذخیره' }).click();
    await payment.waitFor({ state: 'detached' });
  };
  await open(`/app/aghsat/${planNamed('وام خانه')!.id}`);
  await seen('۳٬۷۶۲٬۷۳۱ تومان');
  await pay();
  await seen('۱۳/۳۶');
  await expect.poll(() => balance() - before).toBe(-37_627_310);

  await phone.goOffline();
  await pay('1000000');
  await pay('500000');
  await open('/app/sync-center');
  await seen('۵۰۰٬۰۰۰ تومان');
  await open(`/app/aghsat/${planNamed('وام خانه')!.id}`);
  await page.getByRole('radio', { name: 'اقساط' }).click();
  await seen('۱٬۵۰۰٬۰۰۰ تومان از ۳٬۷۶۲٬۷۳۱ تومان پرداخت شده');
  await button('حذف').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await seen('۱٬۰۰۰٬۰۰۰ تومان از ۳٬۷۶۲٬۷۳۱ تومان پرداخت شده');
  await phone.context.setOffline(false);
  await expect.poll(() => balance() - before).toBe(-47_627_310);
  expect(Number(planNamed('وام خانه')!.mablaghPardakhtShode)).toBe(13 * 3_762_731 + 1_000_000);
  expect(phone.errors).toEqual([]);
});

test('the analysis of a loan says what paying more brings, and speaks of gold until the person puts that away', async () => {
  const { page } = phone;
  const { button, open, seen, sheet } = handsOf(phone);
  await open(`/app/aghsat/${planNamed('وام خانه')!.id}`);
  await page.getByRole('radio', { name: 'تحلیل' }).click();
  await page.getByRole('slider', { name: 'یا هر ماه کمی بیشتر بده' }).fill('2');
  await seen(/ ماه زودتر تمام می‌شود$/);
  const debtInGold = page.getByRole('heading', { name: 'بدهی‌ات به طلا' });
  await debtInGold.waitFor();
  await button('تنظیمات این کارت').click();
  await sheet('بدهی‌ات را با چه بسنجیم؟').getByRole('button', { name: 'این کارت را نمی‌خواهم' }).click();
  await debtInGold.waitFor({ state: 'detached' });
  await button('بازگرداندن').click();
  await debtInGold.waitFor();
  expect(phone.errors).toEqual([]);
});

test('a loan that is paid off leaves its installment for a goal', async () => {
  const { button, open, sheet } = handsOf(phone);
  const { title, id, mablaghKol, mablaghPardakhtShode } = planNamed('وام خانه')!;
  await open(`/app/aghsat/${id}`);
  await button('ثبت پرداخت').first().click();
  const payment = sheet('ثبت پرداخت قسط');
  await payment.getByLabel('مبلغ پرداخت').fill(String(Number(mablaghKol) - Number(mablaghPardakhtShode)));
  await payment.getByRole('button', { name: 'ذخیره' }).click();
  await button('ساخت هدف پس‌انداز').click();
  await phone.page.getByRole('dialog').getByRole('button', { name: 'ذخیره' }).click();
  await expect
    .poll(() => world.recordsOf(mobile, 'hadaf')[0])
    .toMatchObject({ onvan: `پس‌انداز به‌جای ${title}`, meghdar: '45152772', mahaneBarname: '3762731' });
  expect(phone.errors).toEqual([]);
});
