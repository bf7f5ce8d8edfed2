// From a key in the search of transactions to the picture in which its letter stands.
import { household, row } from './phones.ts';
import { type Reading, repeat } from './readings.ts';
import { slowed } from './slowed.ts';

declare global {
  var keyShown: Promise<Reading>;
}

/** Runs in the page, before the key. */
function watchKey() {
  globalThis.keyShown = new Promise((resolve) =>
    addEventListener(
      'keydown',
      ({ timeStamp }) =>
        requestAnimationFrame(() =>
          setTimeout(() => resolve({ value: performance.now() - timeStamp, mainly: 'what the page did meanwhile' })),
        ),
      { capture: true, once: true },
    ),
  );
}

export async function searchKeyTime() {
  const { page, context } = await household();
  await page.goto('/app/transactions');
  await page.locator(row).first().waitFor();
  // Until the whole list is here and ready to be searched.
  await page.waitForTimeout(10_000);
  await page.getByRole('button', { name: 'جست‌وجوی تراکنش‌ها…' }).first().click();
  const letters = [...'نان سنگک'];
  // Playwright has no keys for Persian letters: it would put them in without one.
  const keys = await context.newCDPSession(page);
  return slowed(context, 4, () =>
    repeat(letters.length, async () => {
      await page.evaluate(watchKey);
      const key = letters.shift()!;
      await keys.send('Input.dispatchKeyEvent', { type: 'keyDown', key, text: key });
      await keys.send('Input.dispatchKeyEvent', { type: 'keyUp', key });
      return page.evaluate(() => keyShown);
    }),
  );
}
