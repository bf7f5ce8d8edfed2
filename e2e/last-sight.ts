// Where a road failed can be seen: what each phone showed then is written down, with a picture in `.shots`.
import { join } from 'node:path';
import { afterEach } from 'vitest';
import { phones } from './world.ts';

const folder = join(import.meta.dirname, '..', '.shots');

afterEach(async ({ task }) => {
  if (task.result?.state !== 'fail') return;
  const pages = [...phones].flatMap((context) => context.pages());
  for (const [index, page] of pages.entries()) {
    const text = await page.locator('body').innerText().catch(String);
    console.error(`Phone ${index + 1} at ${page.url()}:\n${text.replace(/\s*\n\s*/g, ' | ').slice(-1500)}`);
    await page.screenshot({ path: join(folder, `${task.id}-${index + 1}.png`) }).catch(() => {});
  }
});
