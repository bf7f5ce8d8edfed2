/*
 * Follows one bank loan from its creation to its last payment, on one phone that the three tests
 * share. The first test creates the loan and pays on it with and without a network, the second
 * reads its analysis, and the third pays the rest and turns the freed installment into a goal.
 * They must run in this order, because each finds the loan by its title on the server. What the
 * screen says is compared with the plan and the account balance held there. Screen and plan count
 * in tomans, the account in rials.
 */
import { expect } from 'vitest';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const mobile = '09121234017';

const phone = await world.phoneOf(mobile);
const { page } = phone;
const { press, shows, sheet, open } = handsOf(phone);

/**
 * Reads the server anew at each call and gives undefined until the plan has arrived there, so the
 * first use after saving has to poll.
 */
const planNamed = (title: string) => world.recordsOf(mobile, 'aghsat').find((plan) => plan.title === title);
const balance = () => Number(world.recordsOf(mobile, 'hesab-banki')[0]!.mojodi);

test('a loan keeps its principal and rate, costs what is paid on it, and of two payments made offline the first stays', async () => {
  const before = balance();
  await open('/app/aghsat');
  await press('آره، بریم');
  const form = sheet('قسط جدید');
  const type = (field: string, text: string) => form.getByRole('textbox', { name: field }).fill(text);
  await form.getByRole('radio', { name: 'بانک' }).click();
  await type('عنوان', 'وام خانه');
  await form.getByText('محاسبه از روی نرخ سود', { exact: true }).click();
  await type('اصل وام', '100000000');
  await type('نرخ سود', '23');
  await type('تعداد اقساط', '36');
  // Interest is 100,000,000 × 23% × 37 / 24 = 35,458,333, which with the principal makes
  // 135,458,333. Over 36 installments that is 3,762,731 each, the amount expected further down.
  await shows('۱۳۵٬۴۵۸٬۳۳۳ تومان');
  await form.getByRole('button', { name: /^حساب بانکی/ }).click();
  await sheet('حساب بانکی')
    .getByRole('button', { name: /^کیف پول نقدی/ })
    .click();
  await form.getByRole('button', { name: 'بعدی' }).click();
  await form.getByRole('button', { name: /^تاریخ اولین سررسید/ }).click();
  await page.getByRole('listbox', { name: 'سال' }).press('ArrowUp');
  await press('تأیید');
  await type('تعداد اقساط پرداخت‌شده', '12');
  await form.getByRole('button', { name: 'بعدی' }).click();
  await form.getByText('ثبت خودکار تراکنش هر قسط').click();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  await shows('۱۲ از ۳۶ قسط پرداخت شده');
  await expect
    .poll(() => planNamed('وام خانه'))
    .toMatchObject({ aghsatBanki: { mablaghVam: '100000000', soodDarsad: '23' }, tedadAghsatPardakhtShode: 12 });
  // The twelve installments entered as already paid lie in the past: they count in the plan but
  // must not touch the account. The poll above makes sure that the plan has reached the server
  // before this single look.
  expect(balance()).toBe(before);

  // Without an amount the form keeps the one it offers, a full installment. Waiting for the sheet
  // to go keeps the next payment from meeting the old form.
  const pay = async (amount?: string) => {
    await press('ثبت پرداخت');
    const payment = sheet('ثبت پرداخت قسط');
    if (amount) await payment.getByLabel('مبلغ پرداخت').fill(amount);
    await payment.getByRole('button', { name: 'ذخیره' }).click();
    await payment.waitFor({ state: 'detached' });
  };
  await open(`/app/aghsat/${planNamed('وام خانه')!.id}`);
  await shows('۳٬۷۶۲٬۷۳۱ تومان');
  await pay();
  await shows('۱۳/۳۶');
  // One installment of 3,762,731 tomans is 37,627,310 rials off the account.
  await expect.poll(() => balance() - before).toBe(-37_627_310);

  await phone.goOffline();
  // Two part payments on the fourteenth installment, both waiting on the phone: 1,000,000 +
  // 500,000 of 3,762,731.
  await pay('1000000');
  await pay('500000');
  await open('/app/sync-center');
  await shows('۵۰۰٬۰۰۰ تومان');
  // The id still comes from the server although the phone is offline; that works because the plan
  // was synced earlier.
  await open(`/app/aghsat/${planNamed('وام خانه')!.id}`);
  await page.getByRole('radio', { name: 'اقساط' }).click();
  await shows('۱٬۵۰۰٬۰۰۰ تومان از ۳٬۷۶۲٬۷۳۱ تومان پرداخت شده');
  // Takes away the later payment before it was ever sent, and the 1,000,000 before it has to
  // survive.
  await press('حذف');
  await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await shows('۱٬۰۰۰٬۰۰۰ تومان از ۳٬۷۶۲٬۷۳۱ تومان پرداخت شده');
  await phone.context.setOffline(false);
  // 37,627,310 rials and the surviving 10,000,000. The deleted payment would have added another
  // 5,000,000.
  await expect.poll(() => balance() - before).toBe(-47_627_310);
  // Thirteen full installments, twelve of them entered at creation, and the part payment:
  // 48,915,503 + 1,000,000 = 49,915,503 tomans.
  expect(Number(planNamed('وام خانه')!.mablaghPardakhtShode)).toBe(13 * 3_762_731 + 1_000_000);
});

test('the analysis of a loan says what paying more brings, and speaks of gold until the person puts that away', async () => {
  await open(`/app/aghsat/${planNamed('وام خانه')!.id}`);
  await page.getByRole('radio', { name: 'تحلیل' }).click();
  await page.getByRole('slider', { name: 'یا هر ماه کمی بیشتر بده' }).fill('2');
  await shows(/ ماه زودتر تمام می‌شود$/);
  const debtInGold = page.getByRole('heading', { name: 'بدهی‌ات به طلا' });
  await debtInGold.waitFor();
  // The card is put away in its own settings and brought back by undo, so the loan ends this test
  // as it began.
  await press('تنظیمات این کارت');
  await sheet('بدهی‌ات را با چه بسنجیم؟').getByRole('button', { name: 'این کارت را نمی‌خواهم' }).click();
  await debtInGold.waitFor({ state: 'detached' });
  await press('بازگرداندن');
  await debtInGold.waitFor();
});

test('a loan that is paid off leaves its installment for a goal', async () => {
  // Read before the payment: the title is needed for the name of the goal, and the two sums give
  // exactly what is still owed.
  const { title, id, mablaghKol, mablaghPardakhtShode } = planNamed('وام خانه')!;
  await open(`/app/aghsat/${id}`);
  await press('ثبت پرداخت');
  const payment = sheet('ثبت پرداخت قسط');
  await payment.getByLabel('مبلغ پرداخت').fill(String(Number(mablaghKol) - Number(mablaghPardakhtShode)));
  await payment.getByRole('button', { name: 'ذخیره' }).click();
  await press('ساخت هدف پس‌انداز');
  await page.getByRole('dialog').getByRole('button', { name: 'ذخیره' }).click();
  // The goal takes over the installment of 3,762,731 a month, and its target is twelve of them:
  // 45,152,772.
  await expect
    .poll(() => world.recordsOf(mobile, 'hadaf')[0])
    .toMatchObject({ onvan: `پس‌انداز به‌جای ${title}`, meghdar: '45152772', mahaneBarname: '3762731' });
});
