// From the tap on the month before to its report.
import { household } from './phones.ts';
import { type Reading, repeat } from './readings.ts';
import { slowed } from './slowed.ts';

/** Runs in the page, from before the tap on. */
const timeUntilMonth = () =>
  new Promise<Reading>((resolve) => {
    const month = () =>
      [...document.querySelectorAll('main section')].find((card) => card.textContent.startsWith('تراز ماه'))
        ?.textContent;
    // Read before the tap, as any later difference in the card's text ends the measurement. The
    // text must therefore have settled by then, which the long wait in monthTime allows for.
    const before = month();
    let tapped = 0;
    addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true });
    const look = () =>
      month() === before
        ? requestAnimationFrame(look)
        : resolve({ value: performance.now() - tapped, mainly: 'working out and drawing the month' });
    requestAnimationFrame(look);
  });

export async function monthTime() {
  const { page, context } = await household();
  await page.goto('/app/reports?tab=details');
  await page.getByText('تراز ماه').waitFor({ timeout: 120_000 });
  await page.waitForTimeout(10_000);
  const previous = page.getByRole('button', { name: 'قبلی' }).filter({ visible: true });
  return slowed(context, 4, () =>
    repeat(9, async () => {
      // Not awaited yet: the page has to be listening before the click, and the promise resolves
      // only after it. Each round goes one month further back, so nine rounds show nine different
      // months.
      const time = page.evaluate(timeUntilMonth);
      await previous.click();
      return time;
    }),
  );
}
