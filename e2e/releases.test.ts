// The office brings out a release of the Android app while a household has its phone open, and reads how people like it.
import { randomBytes } from 'node:crypto';
import { expect } from 'vitest';
import { provideStaff } from '#server/demo/staff.ts';
import { everybody, writeRecord } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const [helper] = provideStaff(world.server.db) as [string];
const { faults } = world.server;

test('unhappy people are read first, and the office settles whom the app asks', async ({ phone, hands }) => {
  const answer = (id: string, setare: number, nazar: string) =>
    writeRecord(world.server.db, everybody, 'app-rating', id, {
      doc: { setare, nazar, answeredAt: new Date().toISOString(), dargah: 'myket' },
    });
  answer('one', 5, 'عالی است');
  answer('other', 2, 'کند باز می‌شود');
  await phone.signIn(helper, '/app/admin/app-rating');
  await hands.shows('کند باز می‌شود');
  expect(await phone.page.getByText('عالی است').count()).toBe(0);
  await phone.page.getByRole('radio', { name: 'همه' }).press('Space');
  await hands.shows('عالی است');

  // From 4 stars to 5: whoever gives 4 is asked why.
  const threshold = phone.page.getByRole('spinbutton', { name: 'آستانه رضایت' });
  await threshold.press('ArrowUp');
  await hands.press('ذخیره');
  await hands.shows('ذخیره شد');
  expect(findSetting(world.server.db, everybody, 'appRating')?.value).toMatchObject({ siasat: { astaneMosbat: 5 } });
});

test('a release is written down, its file paused and sent on, and a household is offered it', async ({
  phone,
  hands,
}) => {
  await phone.signIn('09125000211', '/app/profile');
  const desk = await world.phoneOf(helper, '/app/admin/android-versions');
  const { button, press, shows, sheet } = handsOf(desk);
  await press('نسخه‌ی جدید');
  const form = sheet('نسخه‌ی جدید');
  await form.getByLabel('نسخه (مثلاً').fill('۱.۰.۵۵');
  await form.getByRole('textbox', { name: 'مورد ۱' }).fill('حساب‌های مشترک');
  await form.getByRole('button', { name: 'ذخیره' }).click();

  const file = randomBytes(6.5 * 1024 * 1024);
  file.write('PK');
  const apk = { name: 'Varnu.APK', mimeType: '', buffer: file };
  // Its middle is full of switches.
  await button(/^نسخه ۱\.۰\.۵۵/).press('Enter');
  const chooser = desk.page.waitForEvent('filechooser');
  await press('آپلود APK');
  // The last parts do not arrive before it is paused, and what the server says then is lost at first.
  faults.plan({ path: '/attachment/upload-session/', delayMs: 1500, times: 8 });
  await (await chooser).setFiles(apk);
  await press('توقف');
  await shows('متوقف شده');
  faults.clear();
  faults.plan({ path: '/attachment/upload-session/', lose: 'answer', times: 3 });
  await press('ادامه');
  await shows('آپلود APK نسخه ۱.۰.۵۵ کامل شد');
  await press('فعال');

  // It waits in the settings, and comes between nobody and what they do.
  await hands.press(/به‌روزرسانی به نسخه‌ی ۱\.۰\.۵۵/);
  await hands.shows('نسخه‌ی جدیدی در دسترس است');
  const installed = await fetch(`${world.home}/api/v1/android-version/latest/apk`);
  expect(file.equals(Buffer.from(await installed.arrayBuffer()))).toBe(true);
});
