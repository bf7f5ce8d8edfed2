// Where a road failed can be seen: what each phone showed then is written down, with a picture in `.shots`.
import { join, relative } from 'node:path';
import { afterEach } from 'vitest';
import { phones } from './world.ts';

declare module 'vitest' {
  interface TaskMeta {
    /** Taken where the test failed. */
    pictures?: string[];
  }
}

const root = join(import.meta.dirname, '..');

afterEach(async ({ task }) => {
  if (task.result?.state !== 'fail') return;
  const pages = [...phones].flatMap((context) => context.pages());
  task.meta.pictures = [];
  for (const [index, page] of pages.entries()) {
    const text = await page.locator('body').innerText().catch(String);
    console.error(`Phone ${index + 1} at ${page.url()}:\n${text.replace(/\s*\n\s*/g, ' | ').slice(-1500)}`);
    // A name of its own for each failure: a second try must not paint over the first.
    const path = join(root, '.shots', `${task.id}-${Date.now().toString(36)}-${index + 1}.png`);
    const taken = await page.screenshot({ path }).catch(() => undefined);
    if (taken) task.meta.pictures.push(relative(root, path));
  }
});
