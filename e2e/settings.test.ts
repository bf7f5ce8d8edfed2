/*
 * Walks through what a signed-in person does in the settings: profile, theme and language,
 * password, logging out, a new release and a complaint. The tests share the world of road.ts, so
 * each signs in with a number of its own. They press what is on the page, then look at the page
 * again or straight into the server's records. Faults and a lost network are set just before the
 * step they are meant for. The release record concerns everybody, so its test marks it deleted
 * before the next phone signs in.
 */
import { expect } from 'vitest';
import { threadsOf } from '#server/features/support/threads.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { everybody, writeRecord } from '#server/store/records.ts';
import { test, world } from './road.ts';
import { recordExpense } from './world.ts';

test('language, theme and name are changed from home, and stay', async ({ phone }) => {
  const { page } = phone;
  await phone.signIn('09125000001');
  await page.getByRole('button', { name: 'پروفایل' }).click();
  await page.getByRole('button', { name: 'ویرایش پروفایل' }).click();
  await page.getByLabel('نام', { exact: true }).fill('لیلا');
  await page.getByRole('button', { name: 'ذخیره' }).click();
  await page.getByRole('heading', { name: 'لیلا' }).waitFor();

  await page.getByText('تم تیره').click();
  await page.getByRole('button', { name: 'زبان' }).click();
  await page.getByRole('button', { name: 'English' }).click();
  await page.getByText('Dark theme').waitFor();
  await page.reload();
  await page.getByText('Dark theme').waitFor();
  await page.getByRole('heading', { name: 'لیلا' }).waitFor();
  // Read after the reload, so both values come from what was kept and not from the press itself.
  // English runs from left to right.
  expect(await page.evaluate(() => [document.documentElement.dir, document.documentElement.dataset.theme])).toEqual([
    'ltr',
    'dark',
  ]);
});

test('a password is changed also when nobody learns of it, and one that is not says why', async ({ phone }) => {
  const { page } = phone;
  await phone.signIn('09125000003');
  await page.goto('/app/security');
  // An empty `current` leaves its field alone, as at the first call, when the account has no
  // password yet. The form is handed back right after saving, and the caller decides whether it
  // should vanish or stay.
  const change = async (current = '', next = 'Sangak-1403') => {
    await page.getByRole('button', { name: 'تغییر رمز عبور' }).click();
    const form = page.getByRole('dialog', { name: 'تغییر رمز عبور' });
    if (current) await form.getByLabel('رمز فعلی', { exact: true }).fill(current);
    for (const field of await form.locator('input[autocomplete="new-password"]').all()) await field.fill(next);
    await form.getByRole('button', { name: 'ذخیره' }).click();
    return form;
  };
  await (await change()).waitFor({ state: 'detached' });
  // The server takes the new password, but its answer is lost once. The form must still close,
  // although a second try would name a current password that is no longer right.
  world.server.faults.plan({ path: '/profile/change-password', times: 1, lose: 'answer' });
  await (await change('Sangak-1403', 'Lavash-1403')).waitFor({ state: 'detached' });
  // By now the password is Lavash-1403, so this one is refused and the form has to stay.
  const form = await change('Barbari-1403');
  await page.getByText('رمز درست نیست.').waitFor();
  expect(await form.isVisible()).toBe(true);
});

test('logging out names what would be lost, then nothing of it is left', async ({ phone }) => {
  const { page, context } = phone;
  const mobile = '09125000002';
  // As on an iPhone, whose browser knows no notifications.
  await page.addInitScript(() => {
    Reflect.deleteProperty(window, 'Notification');
    Reflect.deleteProperty(ServiceWorkerRegistration.prototype, 'getNotifications');
  });
  await phone.signIn(mobile);
  await page.getByText('راه‌اندازی وارنو').waitFor();
  await phone.goOffline();
  await recordExpense(phone, 'نان سنگک', '250000');
  await page.getByText('نان سنگک').waitFor();

  // By the keyboard: the message about the saved expense still covers the button.
  await page.getByRole('button', { name: 'پروفایل' }).press('Enter');
  const logOut = page.getByRole('button', { name: 'خروج از حساب' });
  await logOut.click();
  const question = page.getByRole('alertdialog', { name: 'خروج از حساب؟' });
  // One expense was written offline, hence one change. Closing the question must leave the person
  // signed in, or the same button could not be pressed again below.
  await question.getByText('۱ تغییر هنوز به سرور نرسیده').waitFor();
  await question.getByRole('button', { name: 'بستن' }).click();
  await question.waitFor({ state: 'detached' });

  await logOut.click();
  await question.getByRole('button', { name: 'خروج از حساب' }).click();
  await page.waitForURL('**/auth/login');
  // The network comes back only after logging out. An expense that had survived on the phone could
  // be sent at the next sign-in, and would then stand in the server's records.
  await context.setOffline(false);
  await phone.signInByHand(mobile);
  await page.getByText('راه‌اندازی وارنو').waitFor();
  expect(world.recordsOf(mobile, 'transaction')).toEqual([]);
});

test('a required release can be put off, and waits in the settings', async ({ phone, hands }) => {
  const { page } = phone;
  const downloadLinks = [{ kind: 'bazaar', label: '', url: '', enabled: true }];
  const release = { version: '1.0.99', versionCode: 99, isActive: true, forceUpdate: true, downloadLinks };
  writeRecord(world.server.db, everybody, 'android-version', 'release', { doc: release });
  const sheet = hands.sheet('به‌روزرسانی');
  await phone.signIn('09125000004');
  await sheet.getByText('الزامی').waitFor();
  await sheet.getByRole('button', { name: 'بعداً' }).click();
  await sheet.waitFor({ state: 'detached' });

  await page.goto('/app/profile');
  await hands.press(/به‌روزرسانی به نسخه‌ی ۱.۰.۹۹/);
  await sheet.getByRole('button', { name: 'به‌روزرسانی از بازار' }).waitFor();
  writeRecord(world.server.db, everybody, 'android-version', 'release', { doc: release, deleted: true });
});

test('a complaint stays in its field until it has arrived', async ({ phone, hands }) => {
  const mobile = '09125000005';
  await phone.signIn(mobile, '/app/profile');
  await hands.press('امتیاز به وارنو');
  // A low rating, 2, brings up the sheet that asks what was wrong.
  await hands.sheet('وارنو برایت چطور بوده؟').getByRole('radio', { name: '2' }).press('Space');
  await hands.press('تأیید امتیاز');
  const sheet = hands.sheet('چه چیزی اذیتت کرده؟');
  await sheet.getByRole('textbox').fill('پیامک بانکم را نمی‌شناسد');
  await phone.context.setOffline(true);
  await sheet.getByRole('button', { name: 'ارسال' }).click();
  await hands.shows('فرستاده نشد');
  await phone.context.setOffline(false);
  // Nothing is typed again, so the text must have outlived the failed try. The single thread on
  // the server then shows that the first try left none behind.
  await sheet.getByRole('button', { name: 'ارسال' }).click();
  await hands.sheet('پیامت رسید').waitFor();
  const { id } = findPersonByMobile(world.server.db, mobile)!;
  expect(threadsOf(world.server.db, id, 'feedback')).toHaveLength(1);
});
