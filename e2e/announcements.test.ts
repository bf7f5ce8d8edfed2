// The office announces something, puts it right and takes it back, while a household has its phone open.
import { provideStaff } from '#server/demo/staff.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const [, root] = provideStaff(world.server.db);

test('an announcement is written, published, corrected and taken back', async ({ phone, hands }) => {
  await phone.signIn('09125000201', '/app/announcements');
  await hands.shows('اطلاعیه‌ای نیست');

  const desk = await world.phoneOf(root!, '/app/admin/announcements');
  const atDesk = handsOf(desk);
  await atDesk.press('اطلاعیه‌ی جدید');
  await desk.page.getByLabel('عنوان اطلاعیه').fill('قطعی سرویس');
  await desk.page.keyboard.press('Enter');
  await desk.page.keyboard.type('سرویس ۱۲ آذر قطع است');
  await atDesk.press('انتشار');
  await atDesk.press('انتشار و ارسال اعلان');
  // From the notification to the text.
  await hands.press(/^قطعی سرویس/);
  const sheet = hands.sheet('قطعی سرویس');
  await sheet.getByText('سرویس ۱۲ آذر قطع است').waitFor();
  await sheet.getByRole('button', { name: 'بستن' }).click();
  // The phone lies there, with the page open.
  await hands.shows('چند لحظه پیش');
  await phone.page.evaluate(() => varnuPhone.setNow(Date.now() + 3 * 3_600_000));
  await hands.shows('۳ ساعت پیش');
  await phone.page.evaluate(() => varnuPhone.setNow(undefined));

  // A link that leads nowhere stays inside.
  const text = desk.page.getByRole('textbox', { name: 'متن اطلاعیه…' });
  await text.click();
  await desk.page.keyboard.press('Control+End');
  await desk.page.keyboard.type(' [گزارش](/app/report)');
  await atDesk.shows('همه‌ی لینک‌ها به جایی باز می‌شوند');
  await desk.page.keyboard.press('Backspace');
  await desk.page.keyboard.type('s)');
  await atDesk.press('اعمال تغییرات');
  // The list on the phone follows.
  await hands.press(/قطعی سرویس.*گزارش/s);
  await sheet.getByRole('link', { name: 'گزارش' }).waitFor();
  await sheet.getByRole('button', { name: 'بستن' }).click();

  // With its text deleted it can be taken back all the same.
  await text.click();
  await desk.page.keyboard.press('Control+a');
  await desk.page.keyboard.press('Delete');
  await atDesk.press('لغو انتشار');
  await hands.shows('اطلاعیه‌ای نیست');
});
