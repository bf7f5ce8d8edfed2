// Measures what a person feels, on the built app with a household of 50,000 transactions. Words on the command line
// choose figures by a part of their name.
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Locator, Page } from 'playwright-core';
import { build, preview } from 'vite';
import type * as StoreBench from '#core/storage/bench.ts';
import { provideCrowd } from '#server/demo.ts';
import { fillInExpense, openWorld } from '../e2e/world.ts';
import { openPhone } from './browser.ts';

const transactions = 50_000;
const rounds = 5;

interface Figure {
  readonly name: string;
  readonly unit: string;
  readonly goal: number;
  measure(): Promise<number>;
}

const once = <T>(start: () => Promise<T>) => {
  let started: Promise<T> | undefined;
  return () => {
    started ??= start();
    return started;
  };
};

const world = once(openWorld);

/** The page of a phone that has been signed in for long: everything is on it. */
const household = once(async () => {
  const { server, newPhone } = await world();
  const phone = await newPhone();
  await phone.signIn(provideCrowd(server.db, transactions));
  await firstRow(phone.page).waitFor({ timeout: 120_000 });
  await phone.page.waitForTimeout(10_000);
  return phone.page;
});

const median = (values: readonly number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

async function repeat(times: number, measure: () => Promise<number>) {
  const values: number[] = [];
  for (let round = 0; round < times; round++) values.push(await measure());
  return median(values);
}

/** The first transaction shown, known by its signed amount. */
const firstRow = (page: Page) => page.getByText(/^[-+] [۰-۹]/).first();

async function slowDown(page: Page, rate: number) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
  return session;
}

/** Milliseconds from the start of the navigation until the element can be used. */
async function timeUntil(page: Page, element: Locator) {
  await element.waitFor();
  return page.evaluate(() => performance.now());
}

async function signInBytes() {
  const { page, context } = await (await world()).newPhone();
  const session = await context.newCDPSession(page);
  await session.send('Network.enable');
  const scripts = new Set<string>();
  let bytes = 0;
  session.on('Network.responseReceived', ({ requestId, response }) => {
    if (/javascript/.test(response.mimeType)) scripts.add(requestId);
  });
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength;
  });
  await page.goto('/auth/login', { waitUntil: 'networkidle' });
  await context.close();
  return bytes / 1024;
}

const signInTime = () =>
  repeat(rounds, async () => {
    const { page, context } = await (await world()).newPhone();
    await slowDown(page, 4);
    await page.goto('/auth/login', { waitUntil: 'commit' });
    const time = await timeUntil(page, page.getByLabel('شماره موبایل'));
    await context.close();
    return time;
  });

const homeTime = async () => {
  const page = await household();
  return repeat(rounds, async () => {
    const session = await slowDown(page, 4);
    await page.goto('/app/home', { waitUntil: 'commit' });
    const time = await timeUntil(page, firstRow(page));
    await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    return time;
  });
};

const saveTime = async () => {
  const page = await household();
  return repeat(rounds, async () => {
    const title = `bench ${Math.random()}`;
    const form = await fillInExpense(page, title, '1000');
    const time = page.evaluate(
      (wanted) =>
        new Promise<number>((resolve) => {
          let tapped = 0;
          addEventListener('click', ({ timeStamp }) => (tapped = timeStamp), { capture: true, once: true });
          const look = () => {
            const isShown = [...document.querySelectorAll('main')].some((page) => page.textContent.includes(wanted));
            if (isShown) resolve(performance.now() - tapped);
            else requestAnimationFrame(look);
          };
          requestAnimationFrame(look);
        }),
      title,
    );
    await form.getByRole('button', { name: 'ذخیره' }).click();
    const taken = await time;
    await form.waitFor({ state: 'detached' });
    return taken;
  });
};

interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** Processor time in microseconds. */
  readonly tdur?: number;
}

/** The longest task of the page meanwhile, in processor time: a busy machine does not count. */
async function longestTask(page: Page, work: () => Promise<unknown>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  const events: TraceEvent[] = [];
  session.on('Tracing.dataCollected', ({ value }) => events.push(...(value as unknown as TraceEvent[])));
  // What was done before leaves nothing to clear away.
  await session.send('HeapProfiler.collectGarbage');
  await session.send('Tracing.start', { categories: '-*,toplevel,blink.user_timing' });
  await page.evaluate(() => performance.mark('the page'));
  await work();
  const complete = new Promise((resolve) => session.once('Tracing.tracingComplete', resolve));
  await session.send('Tracing.end');
  await complete;
  await session.detach();
  const { pid, tid } = events.find(({ name }) => name === 'the page')!;
  const tasks = events.filter((event) => event.pid === pid && event.tid === tid && event.name.endsWith('RunTask'));
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / 1000;
}

async function scrollTask() {
  const page = await household();
  await page.goto('/app/transactions');
  await firstRow(page).waitFor();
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
async function withPage<T>(input: string, address: string, measure: (page: Page) => Promise<T>): Promise<T> {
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
  withPage('src/core/storage/bench.ts', '/', async (page) => {
    const bench = await page.evaluateHandle((address): Promise<typeof StoreBench> => import(address), '/bench.js');
    const takeIn = () => bench.evaluate((store) => store.takeIn());
    const ratio = await repeat(3, async () => {
      const bare = await bench.evaluate((store, count) => store.prepareIntake(count), transactions);
      return (await takeIn()) / bare;
    });
    // By itself: being watched takes time.
    return { ratio, longest: await longestTask(page, takeIn) };
  }),
);

/** Each kind of chart for many points, drawn in anew at every tap. */
const chartTask = () =>
  withPage('catalogue.html', '/catalogue.html?only=charts', async (page) => {
    // Looking for the buttons is work on the page too, and none of a chart's.
    const places: { x: number; y: number }[] = [];
    for (const kind of ['compact', 'sparkline', 'price']) {
      const button = page.getByText(kind, { exact: true }).first();
      await button.scrollIntoViewIfNeeded();
      places.push((await button.boundingBox())!);
    }
    return repeat(rounds, () =>
      longestTask(page, async () => {
        for (const { x, y } of places) {
          await page.mouse.click(x + 5, y + 5);
          await page.waitForTimeout(500);
        }
      }),
    );
  });

const figures: readonly Figure[] = [
  { name: 'sign-in page: JavaScript over the wire', unit: 'KB', goal: 200, measure: signInBytes },
  { name: 'sign-in page: usable, processor slowed 4×', unit: 'ms', goal: 1500, measure: signInTime },
  { name: 'signed-in start: usable home, slowed 4×', unit: 'ms', goal: 1500, measure: homeTime },
  { name: 'tap on Save to the new row', unit: 'ms', goal: 100, measure: saveTime },
  { name: 'scrolling the list: longest task', unit: 'ms', goal: 50, measure: scrollTask },
  { name: 'drawing 1,000 points: longest task', unit: 'ms', goal: 16, measure: chartTask },
  {
    name: 'full pull of 50,000 over a bare bulk insertion',
    unit: '×',
    goal: 1.5,
    measure: async () => (await intake()).ratio,
  },
  {
    name: 'full pull of 50,000: longest task on the page',
    unit: 'ms',
    goal: 50,
    measure: async () => (await intake()).longest,
  },
];

const wanted = process.argv.slice(2);
let missed = 0;
for (const { name, unit, goal, measure } of figures) {
  if (wanted.length > 0 && !wanted.some((word) => name.includes(word))) continue;
  const value = await measure();
  const isMet = value <= goal;
  if (!isMet) missed++;
  console.log(
    `${isMet ? 'met   ' : 'MISSED'}  ${name.padEnd(46)} ${value.toFixed(1).padStart(8)} ${unit}  (goal ${goal})`,
  );
}
console.log(missed === 0 ? 'Every goal is met.' : `${missed} missed.`);
await (await world()).close();
