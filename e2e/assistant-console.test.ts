// How the office teaches the assistant: what people asked in vain is answered in the same words and in others, a word that they
// explained is learnt, and nothing else goes wrong by it.
import { expect } from 'vitest';
import { provideStaff } from '#server/demo/staff.ts';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

const newChat = '/app/assistant/chat?new=1';

const [, root] = provideStaff(world.server.db);

/**
 * Returns once the question is sent, not when it is answered, so callers wait for the answer's
 * text themselves.
 */
async function ask({ page }: Phone, question: string) {
  await page.getByRole('textbox', { name: 'از دستیار بپرس…' }).fill(question);
  await page.getByRole('button', { name: 'فرستادن' }).click();
}

/** However the assistant says so. */
const notUnderstood = /این را نمی‌دانم/;

/** To the question before an important step. */
const agreeOn =
  ({ page }: Phone) =>
  (name: string) =>
    page.getByRole('alertdialog').getByRole('button', { name }).click();

test('what two people asked in vain is answered once the office wrote it down', async ({ phone, hands }) => {
  const { page } = phone;
  const { press, shows } = hands;
  const agree = agreeOn(phone);
  // The exact name matters, as otherwise a part of a longer name would match as well.
  const tab = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  const home = await world.newPhone();
  await home.signIn('09121110337', newChat);
  await ask(home, 'شعر حافظ رو برام بخون');
  await home.page.getByText(notUnderstood).waitFor();
  await phone.signIn(root!, newChat);
  // Another person and other words, yet the console must count both as one gap with two users.
  await ask(phone, 'یه شعر حافظ برام بخون');
  await shows(notUnderstood);

  await page.goto('/app/admin/assistant');
  await tab('بی‌جواب‌ها');
  await shows('۲ کاربر');
  await press('تبدیل به دانش');
  const sheet = hands.sheet('دانش تازه');
  // The form proposes the wording of the person who asked first.
  expect(await sheet.getByLabel('سؤال').inputValue()).toBe('شعر حافظ رو برام بخون');
  await sheet.getByLabel('پاسخ').fill('دیوان او را باز کن.');
  await sheet.getByRole('button', { name: 'ذخیره' }).click();
  await shows('شکافی نیست');

  await tab('دانش');
  // The vectors are built, and shown as ready, before the question is asked again.
  await press('ساخت بردارها');
  await agree('ساخت بردارها');
  await shows('برداری‌شده');
  // The first phone now uses the second one's wording, which is not the question that was saved,
  // so an answer can't come from comparing the sentences letter by letter.
  await ask(home, 'یه شعر حافظ برام بخون');
  await home.page.getByText('دیوان او را باز کن.').waitFor();
});

test('a forbidden word that is still being typed counts, and the prompt outlives a look at the map', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const { press, shows } = hands;
  const agree = agreeOn(phone);
  const tab = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  await phone.signIn(root!, '/app/admin/assistant');
  await tab('نیت‌ها');
  await press(/^next_installment/);
  await page.getByRole('button', { name: 'ویرایش' }).last().click();
  const sheet = hands.sheet('ویرایش نیت');
  await sheet.getByRole('button', { name: 'قانون واژگانی' }).click();
  // The word is saved straight from the field, without a key or button that would add it to the
  // list first.
  await sheet.getByLabel('ممنوعه').fill('قسط');
  await sheet.getByRole('button', { name: 'ذخیره' }).click();
  await page.getByLabel('سؤال').last().fill('قسط بعدی کیه؟');
  await press('تست کن');
  await shows('واژه‌ی ممنوعه‌ی موجود در جمله: قسط');

  const text = page.getByLabel('متن پیوست');
  // Each version has to be confirmed in the alert dialog before it counts. The notice is awaited
  // so that the next step finds it stored.
  const goLive = async (words: string) => {
    await text.fill(words);
    await press('ذخیره و زنده کردن');
    await agree('ذخیره و زنده کردن');
    await shows('نسخه‌ی تازه ذخیره و زنده شد');
  };
  await tab('دستور');
  await text.fill('کوتاه');
  await tab('نقشه');
  await tab('دستور');
  // The text was never saved; it only has to outlast the switch to another tab and back.
  expect(await text.inputValue()).toBe('کوتاه');
  await goLive('کوتاه بگو');
  await goLive('بلند بگو');
  await press('بازگرداندن');
  await agree('بازگرداندن');
  // Two versions went live, so restoring brings back the first of them. The text then equals what
  // is live, which leaves nothing to save and the button disabled.
  await expect.poll(() => text.inputValue()).toBe('کوتاه بگو');
  expect(await page.getByRole('button', { name: 'ذخیره و زنده کردن' }).isDisabled()).toBe(true);
});
