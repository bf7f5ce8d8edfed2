// From a key in the search of transactions to the picture in which its letter stands.
import { household, row } from './phones.ts';
import { type Reading, repeat } from './readings.ts';
import { slowed } from './slowed.ts';

/** Runs in the page, from before the key on. */
const timeUntilShown = () =>
  new Promise<Reading>((resolve) =>
    addEventListener(
      'keydown',
      ({ timeStamp }) =>
        requestAnimationFrame(() =>
          setTimeout(() => resolve({ value: performance.now() - timeStamp, mainly: 'what the page did meanwhile' })),
        ),
      { capture: true, once: true },
    ),
  );

export async function searchKeyTime() {
  const { page, context } = await household();
  await page.goto('/app/transactions');
  await page.locator(row).first().waitFor();
  // Until the whole list is here and ready to be searched.
  await page.waitForTimeout(10_000);
  await page.getByRole('button', { name: 'جست‌وجوی تراکنش‌ها…' }).first().click();
  const letters = [...'نان سنگک'];
  return slowed(context, 4, () =>
    repeat(letters.length, async () => {
      const time = page.evaluate(timeUntilShown);
      await page.keyboard.type(letters.shift()!);
      return time;
    }),
  );
}
