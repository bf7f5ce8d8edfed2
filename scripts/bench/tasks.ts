// How long the page is held up at a time: a longer task than a few frames is felt under the finger.
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build, preview } from 'vite';
import type * as StoreBench from '#core/storage/testing/bench.ts';
import { openPhone } from '../browser.ts';
import { household, row, transactions } from './phones.ts';
import { once, type Reading, repeat } from './readings.ts';

interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  readonly ts: number;
  /** Processor time in microseconds. */
  readonly tdur?: number;
}

/** The longest task of the page meanwhile, in processor time: a busy machine does not count. */
export async function longestTask(page: Page, work: () => Promise<unknown>): Promise<Reading> {
  const session = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  session.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  // What was done before leaves nothing to clear away.
  await session.send('HeapProfiler.collectGarbage');
  await session.send('Tracing.start', { categories: '-*,toplevel,blink.user_timing,devtools.timeline' });
  await page.evaluate(() => performance.mark('the page'));
  await work();
  const complete = new Promise((resolve) => session.once('Tracing.tracingComplete', resolve));
  await session.send('Tracing.end');
  await complete;
  await session.detach();
  const { pid, tid } = events.find(({ name }) => name === 'the page')!;
  const ofPage = events
    .filter((event) => event.pid === pid && event.tid === tid)
    .toSorted((a, b) => (b.tdur ?? 0) - (a.tdur ?? 0));
  const { ts, tdur = 0 } = ofPage.find(({ name }) => name.endsWith('RunTask'))!;
  const parts = ofPage.filter((event) => event.ts > ts && event.ts < ts + tdur && !event.name.includes('Task'));
  return {
    value: tdur / 1000,
    mainly: parts
      .slice(0, 3)
      .map((part) => `${part.name} ${((part.tdur ?? 0) / 1000).toFixed(0)} ms`)
      .join(', '),
  };
}

export async function scrollTask() {
  const { page } = await household();
  await page.goto('/app/transactions');
  await page.locator(row).first().waitFor();
  await page.waitForTimeout(5000);
  await page.mouse.move(200, 500);
  return repeat(3, () =>
    longestTask(page, async () => {
      for (let turn = 0; turn < 40; turn++) {
        await page.mouse.wheel(0, 900);
        await page.waitForTimeout(50);
      }
    }),
  );
}

/** Builds a page that the app does not carry, opens it and closes it again. */
export async function withPage<T>(input: string, address: string, measure: (page: Page) => Promise<T>): Promise<T> {
  const outDir = await mkdtemp(join(tmpdir(), 'varnu-bench-'));
  const output = { entryFileNames: '[name].js' };
  const rollupOptions = { input, preserveEntrySignatures: 'strict' as const, output };
  await build({ logLevel: 'error', build: { outDir, manifest: false, sourcemap: false, rollupOptions } });
  await writeFile(join(outDir, 'index.html'), '<!doctype html>');
  const server = await preview({ build: { outDir }, preview: { port: 0, host: 'localhost' } });
  const phone = await openPhone();
  const page = phone.pages()[0]!;
  await page.goto(new URL(address, server.resolvedUrls!.local[0]).href);
  const result = await measure(page);
  await phone.close();
  await server.close();
  await rm(outDir, { recursive: true });
  return result;
}

/** The store's own measurement. */
const intake = once(() =>
  withPage('src/core/storage/testing/bench.ts', '/', async (page) => {
    const bench = await page.evaluateHandle((address): Promise<typeof StoreBench> => import(address), '/bench.js');
    const takeIn = () => bench.evaluate((store) => store.takeIn());
    const ratio = await repeat(3, async () => {
      const bare = await bench.evaluate((store, count) => store.prepareIntake(count), transactions);
      const whole = await takeIn();
      return { value: whole / bare, mainly: `${whole.toFixed(0)} ms, the bare insertion ${bare.toFixed(0)} ms` };
    });
    // By itself: being watched takes time.
    return { ratio, longest: await longestTask(page, takeIn) };
  }),
);

export const intakeRatio = async () => (await intake()).ratio;
export const intakeTask = async () => (await intake()).longest;

/** Each kind of chart for many points, drawn in anew at every tap. */
export const chartTask = () =>
  withPage('catalogue.html', '/catalogue.html?only=charts', async (page) => {
    // Looking for the buttons is work on the page too, and none of a chart's.
    const places: { x: number; y: number }[] = [];
    for (const kind of ['compact', 'sparkline', 'price']) {
      const button = page.getByText(kind, { exact: true }).first();
      await button.scrollIntoViewIfNeeded();
      places.push((await button.boundingBox())!);
    }
    return repeat(5, () =>
      longestTask(page, async () => {
        for (const { x, y } of places) {
          // A finger rests on a button, so that pressing it and what the tap then draws are two tasks.
          await page.mouse.click(x + 5, y + 5, { delay: 80 });
          await page.waitForTimeout(500);
        }
      }),
    );
  });
