// How long it takes until somebody sees what they opened the app for, with everything slowed four times.
import type { Page } from 'playwright-core';
import type { Phone } from '../../e2e/world.ts';
import { household, newPhone, row, world } from './phones.ts';
import { type Reading, repeat } from './readings.ts';
import { slowed } from './slowed.ts';

const rounds = 5;

/**
 * From the start of the navigation until the page itself finds what is looked for. Nothing of the app runs before: it is
 * opened as after a while.
 */
export async function open(
  { page, context }: Phone,
  address: string,
  isThere: (wanted: string) => boolean,
  wanted = '',
) {
  await page.goto('about:blank');
  const tools = await context.newCDPSession(page);
  await page.waitForTimeout(1000);
  const search = `new Promise((resolve) => {
    const look = () => (${isThere})(${JSON.stringify(wanted)}) ? resolve(performance.now()) : requestAnimationFrame(look);
    look();
  })`;
  return slowed(context, 4, async (): Promise<Reading> => {
    await page.goto(address, { waitUntil: 'commit' });
    // Playwright's own way of waiting would have the page compile a script larger than most of the app's.
    const { result } = await tools.send('Runtime.evaluate', { expression: search, awaitPromise: true });
    const value = Number(result.value);
    return { value, mainly: await page.evaluate(stepsUntil, value) };
  });
}

export const isShown = (selector: string) => document.querySelector(selector) !== null;

/** Runs in the page. */
function stepsUntil(end: number): string {
  const loads = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
  const scripts = loads.filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd < end);
  const answers = storeAnswers.filter((time) => time < end);
  const stretch = (what: string, from?: number, to?: number) =>
    from && to ? `${what} from ${from.toFixed(0)} to ${to.toFixed(0)} ms` : `no ${what}`;
  return [
    stretch('scripts', scripts[0]?.startTime, Math.max(...scripts.map(({ responseEnd }) => responseEnd))),
    stretch('answers of the store', answers[0], answers.at(-1)),
  ].join(', ');
}

/** The scripts that the page had fetched by then, in kilobytes as they travel. */
async function weightOfScripts(page: Page, end = Number.POSITIVE_INFINITY): Promise<Reading> {
  const addresses = await page.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).map(({ name, responseEnd }) => ({
      name,
      responseEnd,
    })),
  );
  // The store's worker stands in nobody's way.
  const scripts = addresses.filter(
    ({ name, responseEnd }) => name.endsWith('.js') && !name.includes('worker') && responseEnd <= end,
  );
  const weights = await Promise.all(
    [...new Set(scripts.map(({ name }) => name))].map(async (address) => {
      const { headers } = await fetch(address, { headers: { 'accept-encoding': 'br' } });
      return { file: address.split('/').at(-1)!, weight: Number(headers.get('content-length')) / 1024 };
    }),
  );
  const heaviest = weights.toSorted((a, b) => b.weight - a.weight).slice(0, 4);
  return {
    value: weights.reduce((sum, { weight }) => sum + weight, 0),
    mainly: heaviest.map(({ file, weight }) => `${file} ${weight.toFixed(0)} KB`).join(', '),
  };
}

export async function signInWeight() {
  const { page, context } = await newPhone();
  await page.goto('/auth/login', { waitUntil: 'networkidle' });
  const weight = await weightOfScripts(page);
  await context.close();
  return weight;
}

export const signInTime = () =>
  repeat(rounds, async () => {
    const phone = await newPhone();
    const time = await open(phone, '/auth/login', isShown, 'main input');
    await phone.context.close();
    return time;
  });

export async function homeTime() {
  const phone = await household();
  return repeat(rounds, () => open(phone, '/app/home', isShown, row));
}

export async function homeWeight() {
  const phone = await household();
  const { value } = await open(phone, '/app/home', isShown, row);
  return weightOfScripts(phone.page, value);
}

/** A link to the oldest transaction is carried out, and leaves the address, once the page knows all of them. */
export async function wholeListTime() {
  const phone = await household();
  const all = (await world()).recordsOf(phone.mobile, 'transaction');
  const oldest = all.reduce((a, b) => (String(a.tarikh) < String(b.tarikh) ? a : b));
  const address = `/app/transactions?open=${oldest.id}`;
  return repeat(rounds, () => open(phone, address, () => !location.search.includes('open=')));
}

export async function newestRowsTime() {
  const phone = await household();
  return repeat(rounds, () => open(phone, '/app/transactions', isShown, row));
}

const isMonthShown = (title: string) =>
  [...document.querySelectorAll('main section')].some(({ textContent }) => textContent.startsWith(title));

export async function reportTime() {
  const phone = await household();
  return repeat(rounds, () => open(phone, '/app/reports?tab=details', isMonthShown, 'تراز ماه'));
}
