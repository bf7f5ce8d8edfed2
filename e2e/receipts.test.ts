/*
 * Follows receipt photos from the gallery picker through a phone without a network to the server,
 * and on to a second phone. takePicture makes real JPEG files in the browser, and addReceipt hands
 * them to the app through its file chooser. The first test closes the page before reconnecting, so
 * the photos can only come from what the phone stored. The second removes the expense on the
 * server while its photos still wait, and expects them to be offered to the person. Each test has
 * its own mobile number, which keeps their records apart.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { test, world } from './road.ts';
import { fillInExpense, recordExpense } from './world.ts';

const mobile = '09121234593';

/**
 * Draws inside the page, because the canvas and its JPEG encoder belong to the browser. Only the
 * top left quarter is painted: for 800 by 600 that is 400 by 300.
 */
async function takePicture(page: Page, width: number, height: number) {
  const bytes = await page.evaluate(
    async ([x, y]) => {
      const canvas = new OffscreenCanvas(x!, y!);
      const brush = canvas.getContext('2d')!;
      brush.fillStyle = 'teal';
      brush.fillRect(0, 0, x! / 2, y! / 2);
      const file = await canvas.convertToBlob({ type: 'image/jpeg' });
      // A blob cannot be handed from the page to the test, but a plain array of numbers can; it
      // becomes a Buffer again below.
      return [...new Uint8Array(await file.arrayBuffer())];
    },
    [width, height],
  );
  return { name: 'image.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(bytes) };
}

/**
 * With several buttons of one name, the last in the document is taken, such as one in a dialog on
 * top. A pattern ignores exact.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();

async function addReceipt(page: Page, file: { name: string; mimeType: string; buffer: Buffer }) {
  await button(page, 'افزودن تصویر رسید').click();
  // Listening starts before the click that opens the chooser, or the event could be missed. It is
  // awaited only after that click, since waiting here would block it.
  const picker = page.waitForEvent('filechooser');
  await button(page, 'انتخاب از گالری').click();
  await (await picker).setFiles(file);
}

test('photos taken without a network outlive the app, reach the server once, and the second phone', async ({
  phone,
}) => {
  await phone.signIn(mobile);
  // The second one as a phone's camera gives it: twelve megapixels.
  const pictures = [await takePicture(phone.page, 800, 600), await takePicture(phone.page, 4000, 3000)];
  const form = await fillInExpense(phone.page, 'تعمیر کولر', '50000');
  await phone.goOffline();
  await form.getByRole('button', { name: 'گزینه‌های پیشرفته' }).click();
  // A file that is no picture is refused in words and adds nothing: the count below still starts
  // at 1.
  await addReceipt(phone.page, { name: 'bill.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') });
  await phone.page.getByText('این فایل به‌عنوان عکس باز نشد').waitFor();
  for (const [place, picture] of pictures.entries()) {
    await addReceipt(phone.page, picture);
    await button(phone.page, 'افزودن به تراکنش').click();
    // Waits until this photo is in the form before the next is added.
    await expect.poll(() => form.getByRole('button', { name: 'نمایش رسید' }).count()).toBe(place + 1);
  }
  await form.getByRole('button', { name: 'ذخیره' }).click();
  await form.waitFor({ state: 'detached' });
  // Only the page closes. Its context lives on with its storage, still offline, so the new page
  // must find both photos there.
  await phone.page.close();

  const page = await phone.context.newPage();
  await page.goto('/app/transactions');
  await page.getByRole('img', { name: '۲ عکس رسید' }).waitFor();
  await phone.context.setOffline(false);
  // One expense with two photos gives [2]. An expense sent twice would give [2, 2], and a lost
  // photo [1].
  await expect.poll(() => world.recordsOf(mobile, 'transaction').map(({ rasidCount }) => rasidCount)).toEqual([2]);

  const second = await world.newPhone();
  await second.signIn(mobile, '/app/transactions');
  await second.page.getByRole('img', { name: '۲ عکس رسید' }).waitFor();
  await second.page
    .getByRole('button', { name: /تعمیر کولر/ })
    .first()
    .click();
  await button(second.page, 'نمایش رسید').click();
  const viewer = second.page.getByRole('dialog', { name: 'عکس‌ها' });
  await viewer.getByText('۲ از ۲').waitFor();
  const shown = viewer.getByRole('img', { name: '۲ از ۲' });
  // The camera picture was 4000 wide and arrives at half that. The width is polled because it is 0
  // until the image has loaded.
  await expect.poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(2000);
  // The next picture lies to the left: the right arrow leads back.
  await second.page.keyboard.press('ArrowRight');
  await viewer.getByText('۱ از ۲').waitFor();
  await viewer.getByRole('button', { name: 'حذف' }).click();
  await second.page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click();
  await viewer.getByText('۱ از ۲').waitFor({ state: 'detached' });
  // Undo must bring back the deleted photo, and with it the count of two.
  await button(second.page, 'بازگرداندن').click();
  await viewer.getByText('۱ از ۲').waitFor();
  // Going back closes the viewer alone; the form beneath it stays open.
  await second.page.goBack();
  await viewer.waitFor({ state: 'detached' });
  await second.page.getByRole('dialog', { name: 'ویرایش تراکنش' }).waitFor();
});

test('photos that have lost their expense are all offered, also after a restart, until the person has decided', async ({
  phone,
}) => {
  const person = '09121234594';
  await phone.signIn(person);
  const picture = await takePicture(phone.page, 400, 300);
  await recordExpense(phone, 'شیشه‌بر', '50000');
  // The expense has to be on the server before the network goes, because its id is read from there
  // later.
  await expect.poll(() => world.recordsOf(person, 'transaction')).toHaveLength(1);
  await phone.goOffline();
  await phone.page.goto('/app/transactions');
  await phone.page
    .getByRole('button', { name: /شیشه‌بر/ })
    .first()
    .click();
  const form = phone.page.getByRole('dialog', { name: 'ویرایش تراکنش' });
  await form.getByRole('button', { name: 'گزینه‌های پیشرفته' }).click();
  for (const count of [1, 2, 3]) {
    await addReceipt(phone.page, picture);
    await button(phone.page, 'آپلود تصویر').click();
    // The same picture is added three times and must count three times, so equal content is not
    // merged.
    await expect.poll(() => form.getByRole('button', { name: 'نمایش رسید' }).count()).toBe(count);
  }
  await form.getByRole('button', { name: 'انصراف' }).click();
  await form.waitFor({ state: 'detached' });
  const [expense] = world.recordsOf(person, 'transaction');
  // A null document removes the expense while the phone is offline and cannot know.
  world.write(person, { kind: 'transaction', id: expense!.id as string, doc: null });
  await phone.context.setOffline(false);
  const offer = phone.page.getByRole('dialog', { name: '۳ عکس ثبت نشد' });
  await offer.waitFor();
  // The offer must come back after a reload, as nobody has decided yet.
  await phone.page.reload();
  await offer.waitFor();
  const saved: string[] = [];
  // The listener is in place before the button is pressed, so that no early download is missed.
  phone.page.on('download', (download) => saved.push(download.suggestedFilename()));
  await offer.getByRole('button', { name: 'ذخیره در گوشی' }).click();
  await expect.poll(() => saved.length).toBe(3);
  await offer.waitFor({ state: 'detached' });
});
