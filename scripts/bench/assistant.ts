// From the tap that sends a question to the first words of its answer.
import { household } from './phones.ts';
import { type Reading, repeat } from './readings.ts';

/** Runs in the page, from before the tap on. */
const timeUntilWords = () =>
  new Promise<Reading>((resolve) => {
    let tapped = 0;
    addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true });
    const look = () =>
      document.querySelector('[data-chat]')?.textContent.includes('تومان')
        ? resolve({ value: performance.now() - tapped, mainly: 'working out the answer' })
        : requestAnimationFrame(look);
    requestAnimationFrame(look);
  });

export async function firstWordTime() {
  const { page } = await household();
  return repeat(9, async () => {
    await page.goto('/app/assistant/chat?new=1');
    await page.getByRole('textbox').filter({ visible: true }).fill('این ماه چقدر خرج کردم؟');
    await page.waitForTimeout(3000);
    const time = page.evaluate(timeUntilWords);
    await page.getByRole('button', { name: 'فرستادن' }).click();
    return time;
  });
}
