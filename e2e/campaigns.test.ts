// The office writes to a group of people, and sees whether they read it; one of them has her phone open.
import { expect } from 'vitest';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const [root, owner] = ['09121234831', '09121234832'];
const { db, faults } = world.server;

for (const mobile of [root, owner]) world.register(mobile);
// The role opens the office's pages to this person. The first names matter as well, since they
// replace {name} in the message.
editPerson(db, findPersonByMobile(db, root)!.id, { firstName: 'مدیر', role: 'root' });
editPerson(db, findPersonByMobile(db, owner)!.id, { firstName: 'نرگس' });

test('a message of a campaign comes with the name of its reader, opens its page, and is counted as opened', async ({
  phone,
  hands,
}) => {
  const { press, shows, sheet, button } = hands;
  // Opened before the campaign exists, so the message has to reach a page that is already showing.
  const hers = await world.phoneOf(owner, '/app/notifications');
  const her = handsOf(hers);

  // Nobody is told that sending is off while nobody knows.
  faults.plan({ path: '/admin/campaign/settings', status: 500 });
  // The failing settings request is planned before this sign-in, because the page opened here is
  // the one that would ask for them.
  await phone.signIn(root, '/app/admin/campaigns');
  await press('کمپین جدید');
  const form = sheet('کمپین جدید');
  await form.getByText('برای ذخیره لازم است: عنوان کمپین، مرحله‌ی ۱').waitFor();
  await form.getByLabel('عنوان کمپین').fill('طلا');
  await press(/^نوع/);
  await sheet('نوع')
    .getByText(/^یک‌باره/)
    .click();
  for (const stepper of ['در روز چندم پس از پیوستن یا شروع', 'گروه مقایسه (٪)', 'ساعت ارسال (تهران)']) {
    // Home takes a spinbutton to its lowest value. With no comparison group, the only reader
    // cannot be left out.
    await form.getByRole('spinbutton', { name: stepper }).press('Home');
  }
  await form.getByLabel('عنوان پیام').fill('طلا داری؟');
  await form.getByLabel('متن پیام').fill('، طلایت را با قیمت امروز ثبت کن.');
  // The text starts with a comma, and the cursor goes in front of it, so that the inserted {name}
  // gives "مدیر، …" in the preview and "نرگس، …" for the reader.
  await form.getByLabel('متن پیام').press('Control+Home');
  await press('{name}');
  await form.getByLabel(/^صفحه‌ای که باز می‌شود/).fill('/app/daraei');
  await press(/^شروع/);
  await press('تأیید');
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await shows('الان ۱ نفر در این گروه‌اند');
  await shows('مدیر، طلایت را با قیمت امروز ثبت کن.');
  // Counted only after the preview has appeared, when the page has had time to make the false
  // claim.
  expect(await phone.page.getByText('ارسال خاموش است').count()).toBe(0);

  faults.clear();
  await press('فعال‌سازی');
  await phone.page.getByRole('alertdialog').getByRole('button', { name: 'فعال‌سازی' }).click();
  await button('توقف').waitFor();
  await press('بازگشت');
  await press('تنظیمات ارسال');
  // Activating the campaign is not enough: real sending has its own switch, turned on last.
  await sheet('تنظیمات ارسال').getByText('ارسال واقعی (کلید اصلی)').click();

  await her.press(/نرگس، طلایت را با قیمت امروز ثبت کن/);
  await hers.page.waitForURL('**/app/daraei');
  // What the app noted leaves it when it is shown again.
  await Promise.all([
    hers.page.waitForResponse('**/telemetry/event'),
    hers.page.evaluate(() => (varnuPhone as unknown as { resume(): void }).resume()),
  ]);

  await phone.page.keyboard.press('Escape');
  await press(/^طلا/);
  await button('توقف').waitFor();
  // Her opening has been answered by the server above, so the figures fetched now include it.
  await phone.page.getByRole('button', { name: 'تازه‌سازی' }).last().press('Enter');
  await shows('از ۱ نفر، ۱ نفر پیام گرفتند، ۱ نفر بازش کردند و ۰ نفر به هدف رسیدند');
});
