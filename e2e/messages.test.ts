// What the office sends to many reaches an open phone, and can be read there.
import { provideStaff } from '#server/demo/staff.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

/**
 * Takes the second entry of what the staff seeding returns; it is used below to sign in at the
 * desk.
 */
const [, root] = provideStaff(world.server.db);

test('a quick broadcast is read on the phone, and a look at the settings loses no text', async ({ phone, hands }) => {
  // The reader signs in before the broadcast is sent, so the message has to reach a phone already
  // in use.
  await phone.signIn('09125000321');
  // The desk is a second phone with hands of its own: plain `press` and `shows` act there, `hands`
  // on the reader's phone.
  const desk = await world.phoneOf(root!, '/app/admin/announcements');
  const { press, shows, sheet, open } = handsOf(desk);
  await press('اعلان سریع');
  const form = sheet('اعلان سریع');
  await form.getByRole('textbox', { name: 'عنوان' }).fill('خبر کوتاه');
  await form.getByRole('textbox', { name: 'پیام' }).fill('امشب نیم ساعت در دسترس نیستیم.');
  await form.getByRole('button', { name: 'ارسال' }).click();
  await shows('اطلاعیه فرستاده شد');
  await hands.open('/app/notifications');
  await hands.press(/خبر کوتاه/);
  await hands.sheet('خبر کوتاه').getByText('امشب نیم ساعت در دسترس نیستیم.').waitFor();

  await open('/app/admin/sms');
  const text = desk.page.getByRole('textbox', { name: 'پیام' });
  // Typed once and never again. The message sent further down depends on this text surviving the
  // visit to the settings.
  await text.fill('سلام');
  await desk.page.getByRole('radio', { name: 'تنظیمات' }).click();
  await shows('درگاه پشتیبان');
  await desk.page.getByRole('radio', { name: 'ارسال انبوه' }).click();
  // The same number in Persian and in Latin digits, parted by a Persian comma, and then 123, which
  // is no mobile number. The doubles merge and the last is dropped, which leaves one recipient.
  await desk.page.getByRole('textbox', { name: 'گیرندگان' }).fill('۰۹۱۲۵۰۰۰۳۲۱، 09125000321\n123');
  await press('ارسال');
  await desk.page.getByRole('alertdialog').getByText('۱ گیرنده').waitFor();
  await desk.page.getByRole('alertdialog').getByRole('button', { name: 'ارسال' }).click();
  await shows('۱ پیام در صف ارسال رفت');
  await open('/app/admin/sms-result');
  await shows('۰۹۱۲۵۰۰۰۳۲۱');
  // Numbers are sought as they are shown.
  await press(/^جست‌وجو/);
  // A beginning that matches nobody shows first that the search really filters; the full number
  // alone would look the same in an unfiltered list.
  await desk.page.keyboard.type('۰۹۱۲۹۹');
  await shows('چیزی پیدا نشد');
  // Selects the old search text so that the next typing replaces it instead of adding to it.
  await desk.page.keyboard.press('Control+A');
  await desk.page.keyboard.type('۰۹۱۲۵۰۰۰۳۲۱');
  await shows('۰۹۱۲۵۰۰۰۳۲۱');
});
