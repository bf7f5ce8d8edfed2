// The market view with as many live prices as a real market has.
import { fillMarket } from '#server/features/market/assets.ts';
import { household } from './phones.ts';
import { once, type Reading, repeat } from './readings.ts';
import { longestTask } from './tasks.ts';

const types = 3000;
const tickMs = 5000;

const market = once(async () => {
  fillMarket(types);
  const { page, context } = await household();
  await page.goto('/app/price-board');
  await page.getByRole('radio', { name: 'همه', exact: true }).click({ timeout: 60_000 });
  // The tenth visible tile stands for a list that is really drawn, not just begun.
  await page.locator('main li').filter({ visible: true }).nth(9).waitFor();
  await page.waitForTimeout(tickMs);
  return { page, context };
});

export async function marketScrollTask() {
  const { page, context } = await market();
  const session = await context.newCDPSession(page);
  // The slowing belongs to this session and ends when it is detached, which matters because
  // marketRedraws uses the same page.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.mouse.move(200, 500);
  const reading = await repeat(5, () =>
    longestTask(page, async () => {
      // One round scrolls 40 times 600, so 24,000 pixels, over at least two seconds. The next
      // round goes on from there instead of returning to the top, so it meets other tiles.
      for (let turn = 0; turn < 40; turn++) {
        await page.mouse.wheel(0, 600);
        await page.waitForTimeout(50);
      }
    }),
  );
  await session.detach();
  return reading;
}

/** Runs in the page: how many tiles change until the time is over. */
const countRedrawn = (milliseconds: number) =>
  new Promise<number>((resolve) => {
    const redrawn = new Set<Element | null | undefined>();
    const observer = new MutationObserver((changes) => {
      // A changed text node has no closest of its own, so the search starts at its parent. The set
      // counts a tile once, however often it changes.
      for (const { target } of changes) redrawn.add(target.parentElement?.closest('main li'));
    });
    observer.observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true });
    setTimeout(() => resolve(redrawn.size), milliseconds);
  });

export async function marketRedraws(): Promise<Reading> {
  const { page } = await market();
  // Watches for 10 seconds, twice tickMs, without touching the page.
  return { value: await page.evaluate(countRedrawn, 2 * tickMs), mainly: 'tiles that nobody sees' };
}
