// What floats at the foot of home hides no part of a figure or a button: of half an amount one reads another amount.
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { presetPreference } from '../scripts/browser.ts';
import { placeEveryCard } from './every-card.ts';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

const floating = '[data-page-action] button, [data-page-action] nav, main .sticky > button';

/** Scrolls home to that part of its length, and back a little, which brings the bar into sight. */
const restAt = async ({ page }: Phone, share: number) => {
  for (const beyond of [80, 0]) {
    await page.evaluate(
      ([part, more]) => {
        const home = document.querySelector('main')!;
        home.scrollTop = (home.scrollHeight - home.clientHeight) * part! + more!;
      },
      [share, beyond],
    );
    await page.waitForTimeout(300);
  }
};

/** Words of which one part is seen and another lies below something that floats. */
const halfCovered = ({ page }: Phone) =>
  page.evaluate((selector) => {
    const texts = document.createTreeWalker(document.querySelector('main')!, NodeFilter.SHOW_TEXT);
    const range = document.createRange();
    const covered: string[] = [];
    while (texts.nextNode()) {
      const text = texts.currentNode as Text;
      const own = text.parentElement!;
      if (!text.data.trim() || own.closest('[inert], .sr-only') || own.closest(selector)) continue;
      range.selectNodeContents(text);
      for (const { left, top, width, height } of range.getClientRects()) {
        const seen = [0.02, 0.25, 0.5, 0.75, 0.98].map((part) =>
          document.elementFromPoint(left + width * part, top + height / 2),
        );
        const isOver = seen.some((element) => element?.closest(selector));
        if (isOver && seen.some((element) => element && own.contains(element))) covered.push(text.data);
      }
    }
    return covered;
  }, floating);

test('nothing that floats over home lies on words, in any language and with large text', async ({ phone }) => {
  const mobile = provideFamily(world.server.db);
  placeEveryCard(world.server.db, mobile);
  await phone.signIn(mobile);
  const faults: string[] = [];
  for (const language of ['fa', 'en', 'ar']) {
    await presetPreference(phone.page, 'pref.language', language);
    await phone.page.reload();
    await phone.page.locator('[data-card=transactions]').waitFor();
    for (const size of ['100%', '200%']) {
      await phone.page.addStyleTag({ content: `html { font-size: ${size} !important }` });
      for (let part = 0; part < 10; part++) {
        await restAt(phone, part / 9);
        for (const text of await halfCovered(phone)) faults.push(`${language} ${size} ${part}: ${text}`);
      }
    }
  }
  expect(faults).toEqual([]);
});
