// A house with one purse: its manager charges the units, one owner has the app already, another comes with the invitation, and
// both sides agree on what is paid.
import { expect } from 'vitest';
import { slip } from '#server/demo/receipts.ts';
import { test, world } from './road.ts';
import { handsOf, type Phone } from './world.ts';

const [hers, kavehs, elhams] = ['09121234611', '09121234612', '09121234613'];

type Hands = ReturnType<typeof handsOf>;

/** Fills in a form by its labels and saves it. */
async function fillIn(hands: Hands, title: string, fields: Readonly<Record<string, string>>) {
  const sheet = hands.sheet(title);
  // An empty text clears its field, and an empty record of fields only saves the form as it
  // stands.
  for (const [label, text] of Object.entries(fields)) await sheet.getByLabel(label).first().fill(text);
  await sheet.getByRole('button', { name: 'ذخیره' }).click();
  // The form has to be gone before the next step, which may look for a label or button that it
  // also holds.
  await sheet.waitFor({ state: 'detached' });
}

async function declare({ page }: Phone, hands: Hands, seed: number) {
  await hands.press('پرداخت کردم');
  const sheet = hands.sheet('اعلام پرداخت');
  // The wait starts before the click that opens the chooser and is awaited only afterwards.
  // Awaited here it would hang, and started after the click it could miss the event.
  const picker = page.waitForEvent('filechooser');
  await sheet.getByRole('button', { name: 'افزودن رسید (اختیاری)' }).click();
  await hands.press('گالری');
  await (await picker).setFiles({ name: 'slip.png', mimeType: 'image/png', buffer: slip(seed) });
  // Saving before the picture is shown could send the payment without its receipt.
  await sheet.getByRole('img', { name: 'رسید' }).waitFor();
  await sheet.getByRole('button', { name: 'ذخیره' }).click();
  await sheet.waitFor({ state: 'detached' });
}

test('a repair is charged by area, declared, rejected, paid, and never looks settled before', async () => {
  // All three phones stay open throughout, so that what one person does can be watched arriving at
  // the others.
  const [narges, kaveh, elham] = [await world.newPhone(), await world.newPhone(), await world.newPhone()];
  const [she, he, third] = [handsOf(narges), handsOf(kaveh), handsOf(elham)];
  // Only Kaveh is registered at this point, so the two invitations below take different ways: his
  // reaches him inside the app, hers needs a link.
  world.register(kavehs!);
  await narges.signIn(hers!, '/app/buildings');
  await she.press('ساختمان جدید');
  await fillIn(she, 'ساختمان جدید', {
    'نام ساختمان': 'یاس',
    آدرس: 'ونک',
    پلاک: '۱۲',
    'سال ساخت (اختیاری)': '۹۳',
    'متراژ پیش‌فرض هر واحد (اختیاری)': '۱۰۰',
  });
  await she.press('یاس');
  // The two digits ۹۳ typed for the year of construction were completed to 1393.
  await she.shows('۱۳۹۳');

  await narges.page.getByRole('radio', { name: /^واحدها/ }).click();
  // They are numbered as they come.
  for (const area of ['۸۰', '', '۱۲۰']) {
    await she.press('واحد');
    // The unit without an area counts with the building's default of 100. The weights are thus 80,
    // 100 and 120, together 300, on which the amounts of the charge below rest.
    await fillIn(she, 'واحد جدید', { 'متراژ (اختیاری)': area });
  }
  // Leaves the form open and returns it, because the result of the invitation is read there. The
  // caller has to close it before inviting again.
  const invite = async (unit: string, mobile: string) => {
    const row = narges.page.locator('[data-row]').filter({ hasText: unit });
    await row.getByRole('button', { name: 'کارهای بیشتر' }).press('Enter');
    await she.press('ویرایش');
    const form = she.sheet('ویرایش واحد');
    await form.getByLabel('شماره تماس مالک').fill(mobile);
    await form.getByRole('button', { name: 'تعیین مالک' }).click();
    return form;
  };
  // Kaveh's own number with country code and spaces; it has to be recognised as the registered
  // 09121234612.
  const known = await invite('واحد ۲', '+98 912 123 4612');
  await she.shows(/^دعوتِ مالکیت برای/);
  await known.getByRole('button', { name: 'انصراف' }).click();
  const unknown = await invite('واحد ۳', elhams!);
  // The link is shown in the form, so it is read before the form is closed.
  const link = await unknown.getByText(/unit-invite/).innerText();
  await unknown.getByRole('button', { name: 'انصراف' }).click();

  await kaveh.signIn(kavehs!, '/app/notifications');
  await he.shows('دعوت به یک واحد');
  await kaveh.page
    .getByRole('button', { name: /دعوت به یک واحد/ })
    .first()
    .click();
  await he.press('این واحدِ من است');
  await he.shows('یاس');

  // She has no account: the invitation waits until she has signed up.
  world.register(elhams!);
  await elham.page.goto(link);
  await third.press('ورود به وارنو');
  await elham.page.getByLabel('شماره موبایل').fill(elhams!);
  await third.press('ورود به وارنو');
  await third.shows('کد تأیید ارسال شد به');
  // The code is fetched only after the page says that it was sent, since before that there may be
  // none. It is typed without naming a field, so the page must have put the focus there itself.
  await elham.page.keyboard.type(await world.lastCode(elhams!));
  await third.press('این واحدِ من است');
  await third.press('یاس');
  await third.shows('تسویه هستید');

  await narges.page.getByRole('radio', { name: /^مالی/ }).click();
  await she.press('دسته‌ی جدید');
  await fillIn(she, 'دسته‌ی جدید', { 'نام دسته': 'آسانسور' });
  await she.press('تراکنش ساختمان');
  await she.sheet('تراکنش ساختمان').getByLabel('مبلغ').first().fill('9000000');
  await narges.page.getByRole('button', { name: /^نحوه‌ی تقسیم/ }).click();
  await she.sheet('نحوه‌ی تقسیم بین واحدها').getByRole('option', { name: /متراژ/ }).click();
  // 9,000,000 rials over 300 square metres are 30,000 each: 80 give 2,400,000, the default 100
  // give 3,000,000 and 120 give 3,600,000.
  await she.shows('۲٬۴۰۰٬۰۰۰ ریال');
  await she.shows('۳٬۶۰۰٬۰۰۰ ریال');
  // Amount and division are set already, so this only saves and waits for the form to go.
  await fillIn(she, 'تراکنش ساختمان', {});

  await he.press('یاس');
  await he.shows('۳٬۰۰۰٬۰۰۰ ریال');
  await kaveh.goOffline();
  // Loaded anew without a network, the page can show the charge only from what the phone has kept.
  await kaveh.page.reload();
  await he.shows('شارژ پرداخت‌نشده‌ی شما');
  await he.shows('۳٬۰۰۰٬۰۰۰ ریال');
  await kaveh.context.setOffline(false);

  // Planned before the declaration, so that its first answer is the one that gets lost.
  world.server.faults.plan({ path: '/building/transaction-unit/pay/', times: 1, lose: 'answer' });
  await declare(kaveh, he, 1);
  // Declaring already takes the debt off his page, before the manager has decided. Her rejection
  // below puts it back.
  await he.shows('تسویه هستید');
  // What waits for her is where its notification leads.
  await she.open('/app/notifications');
  await narges.page
    .getByRole('button', { name: /یک پرداخت را تأیید کن/ })
    .first()
    .click();
  // This locator is resolved at each use, so it serves for the rejection now and for the approval
  // of the second payment later.
  const shares = she.sheet('آسانسور');
  await shares.getByRole('button', { name: 'رد پرداخت' }).click();
  const rejection = she.sheet('این پرداخت را رد می‌کنید؟');
  await rejection.getByLabel('دلیل رد').fill('کمتر بود');
  await rejection.getByRole('button', { name: 'رد پرداخت' }).click();
  // The debt has to be back on his page before he can declare a payment again.
  await he.shows('شارژ پرداخت‌نشده‌ی شما');
  await declare(kaveh, he, 2);
  await shares.getByRole('button', { name: 'تأیید پرداخت' }).click();
  await shares.getByText('پرداخت‌شده').waitFor();
  await narges.page.keyboard.press('Escape');
  await narges.page.getByRole('radio', { name: /^نمای کلی/ }).click();
  // One share of three is paid: 3,000,000 of 9,000,000.
  await she.shows('۳۳٪');

  // Both payments were told, and each once, though an answer was lost.
  const told = world.recordsOf(hers!, 'notification').filter(({ event }) => event === 'building.payment');
  // One for each declaration. If the repeated request after the lost answer had been told as well,
  // there would be three.
  expect(told).toHaveLength(2);

  await third.press('خروج از ساختمان');
  await elham.page.getByRole('alertdialog').getByRole('button', { name: 'خروج از ساختمان' }).click();
  await third.shows('از ساختمان خارج شدید.');
  // The reload shows that her leaving holds beyond the page that she left from.
  await elham.page.reload();
  await third.shows('می‌خوای اولین ساختمانت رو ثبت کنی؟');
  // Her departure does not touch the charge: 2,400,000 and 3,600,000 are still unpaid, and the
  // paid share stays at 33%.
  await she.shows('۶٬۰۰۰٬۰۰۰ ریال');
  expect(await narges.page.getByText('۳۳٪').count()).toBe(1);

  // A wrong charge can go although it was paid: she is told by whom, and he is told what he had paid.
  await narges.page.getByRole('radio', { name: /^مالی/ }).click();
  const charge = narges.page.locator('[data-row]').filter({ hasText: '۹٬۰۰۰٬۰۰۰' });
  await charge.getByRole('button', { name: 'کارهای بیشتر' }).press('Enter');
  await she.press('حذف');
  const question = narges.page.getByRole('alertdialog');
  // Unit 2 is the one whose payment was approved, so the question has to name it before the charge
  // is deleted.
  await question.getByText(/واحد ۲/).waitFor();
  await question.getByRole('button', { name: 'حذف' }).click();
  // Settled this time because the charge is gone, not because it was paid.
  await he.shows('تسویه هستید');
  await expect
    .poll(() => world.recordsOf(kavehs!, 'notification').map(({ event }) => event))
    .toContain('building.charge_deleted');
  await narges.page.getByRole('radio', { name: /^نمای کلی/ }).click();

  // She owns nothing there: once another one manages it, its page is none of hers.
  await she.press('تغییر مدیرِ ساختمان');
  // Elham has left, which leaves Kaveh as the owner to choose; his page gets the manager's button
  // at the end.
  await she.sheet('تغییر مدیرِ ساختمان').getByRole('button', { name: /مالک/ }).click();
  await she.shows('می‌خوای اولین ساختمانت رو ثبت کنی؟');
  await he.button('تغییر مدیرِ ساختمان').waitFor();
});
