// From the tap on Save to the new row, at full speed.
import { fillInExpense } from '../../e2e/world.ts';
import { household, row } from './phones.ts';
import { type Reading, repeat } from './readings.ts';

/** Runs in the page, from before the tap on. */
const timeUntilShown = (title: string) =>
  new Promise<Reading>((resolve) => {
    let tapped = 0;
    addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true });
    const look = () => {
      const isThere = [...document.querySelectorAll('main')].some((page) => page.textContent.includes(title));
      if (!isThere) return requestAnimationFrame(look);
      const stored = storeAnswers.find((time) => time > tapped)! - tapped;
      resolve({ value: performance.now() - tapped, mainly: `stored after ${stored.toFixed(0)} ms` });
    };
    requestAnimationFrame(look);
  });

export async function saveTime() {
  const { page } = await household();
  await page.goto('/app/home');
  await page.locator(row).first().waitFor();
  await page.waitForTimeout(10_000);
  return repeat(9, async () => {
    const title = `bench ${Math.random()}`;
    const form = await fillInExpense(page, title, '1000');
    const time = page.evaluate(timeUntilShown, title);
    await form.getByRole('button', { name: 'ذخیره' }).click();
    const taken = await time;
    await form.waitFor({ state: 'detached' });
    // The browser still steps back over the closed form, which would break off the opening of another page.
    await page.waitForTimeout(500);
    return taken;
  });
}
