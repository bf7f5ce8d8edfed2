/*
 * Walks the pages of daily money on a narrow phone with doubled text and reports each word that
 * the layout splits across lines. A function run inside the browser measures where the pieces of a
 * word lie, and the test collects its findings together with the address of the page. Family,
 * cards, screen width and language are set before the sign-in, the text size after it.
 */
import { expect } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { presetPreference } from '../scripts/browser.ts';
import { placeEveryCard } from './every-card.ts';
import { pagesOf, walkPages } from './pages.ts';
import { test, world } from './road.ts';
import type { Phone } from './world.ts';

/** Words that begin on one line and end on another. */
const brokenWords = ({ page }: Phone) =>
  page.evaluate(() => {
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    const broken: string[] = [];
    while (texts.nextNode()) {
      // Text that is invisible, hidden from assistive technology or meant for screen readers alone
      // is skipped, since nobody sees it break.
      const text = texts.currentNode as Text;
      const isRead =
        text.parentElement!.checkVisibility() && !text.parentElement!.closest('[aria-hidden=true], .sr-only');
      // Runs of three or more letters, marks or digits count as words. The match index and the
      // range offsets both count UTF-16 units, so they fit together.
      for (const { 0: word, index } of isRead ? text.data.matchAll(/[\p{L}\p{M}\p{N}]{3,}/gu) : []) {
        const range = document.createRange();
        range.setStart(text, index);
        range.setEnd(text, index + word.length);
        // Slivers up to one pixel wide are dropped, as they are no visible part of a word.
        const boxes = [...range.getClientRects()].filter(({ width }) => width > 1);
        // A piece that starts below the first one, with two pixels of tolerance, lies on another
        // line. With no boxes `some` is false at once, so `boxes[0]` is never read from an empty
        // list.
        if (boxes.some(({ top }) => top > boxes[0]!.bottom - 2)) broken.push(word);
      }
    }
    return broken;
  });

test('with text twice as large a narrow phone breaks no word on the pages of daily money', async ({ phone }) => {
  const mobile = provideFamily(world.server.db);
  placeEveryCard(world.server.db, mobile);
  await phone.page.setViewportSize({ width: 360, height: 800 });
  await presetPreference(phone.page, 'pref.language', 'en');
  await phone.signIn(mobile);
  // The style belongs to the loaded document and would be lost if the page were loaded anew.
  await phone.page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  // Collected rather than asserted one by one, so a failure names the broken words of the whole
  // walk.
  const faults: string[] = [];
  await walkPages(phone, pagesOf(world, mobile, 'daily'), async (address) => {
    for (const word of await brokenWords(phone)) faults.push(`${address}: ${word}`);
  });
  expect(faults).toEqual([]);
});
