import { readFile } from 'node:fs/promises';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { expect } from 'vitest';
import { test } from './road.ts';

test('without a network a report is made, seen, shared and left again', async ({ phone, hands }) => {
  const { page } = phone;
  const { press } = hands;
  const makeReport = async () => {
    await page.goto('/app/categories');
    await press('بیشتر');
    await press('خروجی');
    await press('خروجی گرفتن');
    await page.locator('main canvas').first().waitFor();
  };
  await phone.signIn('09121234590');
  await phone.keepApp();
  // What makes reports stays on the phone from the first one on.
  await makeReport();
  await phone.goOffline();
  await makeReport();
  expect(new URL(page.url()).pathname).toBe('/app/pdf-preview');

  const [download] = await Promise.all([page.waitForEvent('download'), press('اشتراک‌گذاری')]);
  expect(download.suggestedFilename()).toBe('categories-report.pdf');
  const data = new Uint8Array(await readFile(await download.path()));
  const { items } = await (await (await getDocument({ data }).promise).getPage(1)).getTextContent();
  expect(items.map((item) => ('str' in item ? item.str : '')).join(' ')).toContain('تاکسی');

  // Back leads past the sheet to the page from which the report was asked for.
  await press('بازگشت');
  await page.waitForURL('**/app/categories');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
});
