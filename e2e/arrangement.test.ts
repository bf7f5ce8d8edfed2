// The sections that a person pins to the bottom bar: theirs on every phone, also when they were arranged on the train.
import { expect } from 'vitest';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

test('sections arranged without a network stay so, and the other phone follows once there is one', async () => {
  const phones = [await world.newPhone(), await world.newPhone()] as const;
  // Locators look the buttons up anew on each use, so these two stay good after the reload and
  // after each change of the bar.
  const [here, there] = phones.map(({ page }) =>
    page.getByRole('navigation', { name: 'بخش‌های اصلی' }).getByRole('button'),
  );
  for (const phone of phones) await phone.signIn('09123000031');
  // The two lists differ in their second and third places, which are swapped.
  const usual = ['خانه', 'دارایی', 'اقساط', 'نمای بازار', 'بیشتر'];
  const mine = ['خانه', 'اقساط', 'دارایی', 'نمای بازار', 'بیشتر'];
  await expect.poll(() => there!.allInnerTexts()).toEqual(usual);

  const [{ page, context, ...phone }] = phones;
  await phone.goOffline();
  await here!.last().click();
  await page.getByRole('button', { name: 'ویرایش' }).click();
  // The bar runs from right to left, so ArrowLeft moves a tile one place towards the end: from
  // second to third.
  await page.getByRole('button', { name: 'جابه‌جایی دارایی با کلیدهای جهت' }).first().press('ArrowLeft');
  await expect.poll(() => here!.allInnerTexts()).toEqual(mine);
  expect(await page.getByText('انجام نشد').count()).toBe(0);
  // Still offline, so the new order can only come from what this phone has kept.
  await page.reload();
  await expect.poll(() => here!.allInnerTexts()).toEqual(mine);
  expect(await there!.allInnerTexts()).toEqual(usual);

  await context.setOffline(false);
  await expect.poll(() => there!.allInnerTexts()).toEqual(mine);
  expect(await here!.allInnerTexts()).toEqual(mine);

  // Both arrange the same once more: who comes second is told, and can keep theirs.
  const arrange = async (place: number, tile: string) => {
    const hands = handsOf(phones[place]!);
    await hands.press('بیشتر');
    await hands.press('ویرایش');
    await hands.button(`جابه‌جایی ${tile} با کلیدهای جهت`).first().press('ArrowLeft');
    await hands.press('تمام');
    await phones[place]!.page.goBack();
  };
  // This is the context of the first phone only; the second stays online, so its change can reach
  // the server first.
  await context.setOffline(true);
  // Starting from the order in "mine", this move brings the first phone back to the usual order,
  // which is why "usual" is expected on both phones at the end.
  await arrange(0, 'اقساط');
  // The wait begins before the change is made, so the request cannot slip by. Only a request with
  // a body counts, as one that merely reads the layout has none.
  const sent = phones[1].page.waitForRequest(
    (request) => /services-layout/.test(request.url()) && !!request.postData(),
  );
  await arrange(1, 'دارایی');
  const theirs = ['خانه', 'اقساط', 'نمای بازار', 'دارایی', 'بیشتر'];
  await expect.poll(() => there!.allInnerTexts()).toEqual(theirs);
  // Theirs is the first to arrive.
  await (await sent).response();
  await context.setOffline(false);
  const keepMine = page.getByRole('button', { name: 'تغییر من بماند' });
  await keepMine.waitFor();
  // Until somebody chooses, the first phone shows the order that arrived first, not its own.
  await expect.poll(() => here!.allInnerTexts()).toEqual(theirs);
  await keepMine.click();
  await expect.poll(() => there!.allInnerTexts()).toEqual(usual);
  await expect.poll(() => here!.allInnerTexts()).toEqual(usual);
});
