// What the app costs while nobody touches it.
import type { BrowserContext } from 'playwright-core';
import { household, newPhone, row } from './phones.ts';
import type { Reading } from './readings.ts';

/** Processor time of the whole browser, in seconds, in the minute that begins half a minute after the last touch. */
export async function restingHome(): Promise<Reading> {
  const { page, context } = await household();
  await page.goto('/app/home');
  await page.locator(row).first().waitFor();
  const spent = await restingMinute(context);
  // The browser is never quite still by itself.
  const empty = (await newPhone()).context;
  const alone = await restingMinute(empty);
  await empty.close();
  const heaviest = spent.toSorted((a, b) => b.time - a.time).slice(0, 3);
  return {
    value: sumOf(spent),
    mainly: [
      `an empty page takes ${sumOf(alone).toFixed(1)} s`,
      ...heaviest.map(({ type, time }) => `${type} ${time.toFixed(1)} s`),
    ].join(', '),
  };
}

interface ProcessTime {
  readonly type: string;
  readonly time: number;
}

const sumOf = (processes: readonly ProcessTime[]) => processes.reduce((sum, { time }) => sum + time, 0);

async function restingMinute(context: BrowserContext): Promise<readonly ProcessTime[]> {
  const [page] = context.pages();
  const session = await context.browser()!.newBrowserCDPSession();
  const read = async () => (await session.send('SystemInfo.getProcessInfo')).processInfo;
  await page!.waitForTimeout(30_000);
  const before = new Map((await read()).map(({ id, cpuTime }) => [id, cpuTime]));
  await page!.waitForTimeout(60_000);
  const spent = (await read()).map(({ id, type, cpuTime }) => ({ type, time: cpuTime - (before.get(id) ?? 0) }));
  await session.detach();
  return spent;
}
