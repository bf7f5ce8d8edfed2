// Help with writing: by plain rules, by language models that answer, fail and stay silent, and without any of it.
import { expect } from 'vitest';
import { startStandIn } from '#server/ai/stand-in.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { test, world } from './road.ts';

/**
 * Destructuring skips the first entry and takes the second, which the test signs in with as a
 * mobile number. It is added to the shared world's database before the test body runs.
 */
const [, root] = provideStaff(world.server.db);

test('an announcement is mended by rules, then written by models', async ({ phone, hands }) => {
  const { page } = phone;
  const choose = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  await phone.signIn(root!, '/app/admin/announcements/new');
  await page.getByLabel('عنوان اطلاعیه').fill('خبر');
  await page.keyboard.press('Enter');
  // The keyboard types into whatever has the focus, so Enter must have left the title first. The
  // words hold an Arabic yeh and a plain space. The rules turn them into a Persian yeh and a
  // zero-width non-joiner.
  await page.keyboard.type('مي روم');
  const ask = async (kind: string) => {
    await hands.press('دستیار هوشمند نگارش');
    await hands.press(kind);
    await hands.press('بنویس');
  };
  await ask('ویرایش نگارشی');
  await hands.shows(/قاعده‌های ساده، بدون مدل/);
  await hands.press('جایگزین متن');
  const text = page.getByRole('textbox', { name: /متن اطلاعیه/ });
  await expect.poll(() => text.innerText()).toBe('می‌روم');

  // A title is taken back by itself; the text stays.
  await ask('پیشنهاد عنوان');
  await hands.press('استفاده');
  await hands.press('بازگرداندن');
  await expect.poll(() => page.getByLabel('عنوان اطلاعیه').inputValue()).toBe('خبر');
  // Taking the title back must not undo the mended body. One look is enough here, since the poll
  // above has already seen the title return.
  expect(await text.innerText()).toBe('می‌روم');

  const standIn = await startStandIn();
  await hands.press('دستیار هوشمند نگارش');
  await hands.press('تنظیمات هوش مصنوعی');
  await choose('مدل اختصاصی');
  const setModel = async (model: string) => {
    // The looser match also finds the field of the fallback model, whose label begins with the
    // same words, hence the first.
    await page.getByLabel('شناسه‌ی مدل', { exact: false }).first().fill(model);
  };
  await page.getByLabel('نشانی سرویس').fill(standIn.baseUrl);
  await setModel('busy');
  await page.getByLabel('کلید API').fill('secret-1234');
  await page.getByLabel('شناسه‌ی مدل جایگزین').fill('ok');
  await page.keyboard.press('Enter');
  await hands.press('تست همه‌ی مدل‌ها');
  await hands.shows('محدودیت درخواست');
  await hands.press('ذخیره');

  await hands.press('دستیار هوشمند نگارش');
  await hands.press('نوشتن از موضوع');
  await page.getByLabel('موضوع اطلاعیه').fill('گزارش ماهانه');
  await hands.press('بنویس');
  // The first model is busy, so an answer signed by ok shows that the fallback was asked.
  await hands.shows(/پاسخ از .?ok/);
  await hands.press('درج در محل مکان‌نما');
  await expect.poll(() => text.innerText()).toMatch(/می‌روم[\s\S]*گزارش/);

  // Who cancels ends the call everywhere.
  await hands.press('دستیار هوشمند نگارش');
  await hands.press('تنظیمات هوش مصنوعی');
  await hands.shows(/کلید ذخیره‌شده با .?1234.? تمام می‌شود/);
  await setModel('silent');
  await hands.press('ذخیره');
  await ask('ویرایش نگارشی');
  // A running second counter proves that the call is under way before it is cancelled.
  await hands.shows('۱ ثانیه');
  await hands.press('انصراف');
  await expect.poll(() => standIn.sent.at(-1)).toMatchObject({ body: { model: 'silent' }, isAbandoned: true });

  await standIn.close();
  await hands.press('بنویس');
  await hands.shows(/هیچ مدلی جواب نداد/);
});
