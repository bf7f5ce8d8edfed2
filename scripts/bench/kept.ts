// The app as it lies on the phone: what has to come first, what it keeps, and how it starts when the line is late.
import type { RequestListener } from 'node:http';
import { household, newPhone, row, world } from './phones.ts';
import { type Reading, repeat } from './readings.ts';
import { isShown, open } from './starts.ts';

const lateMs = 3000;

/** Every answer of the server, the app's own files included, comes so much later. */
async function withLateLine<T>(work: () => Promise<T>): Promise<T> {
  const { server } = (await world()).app;
  const [answer] = server.listeners('request') as [RequestListener];
  server.removeAllListeners('request');
  server.on('request', (...call) => setTimeout(answer, lateMs, ...call));
  try {
    return await work();
  } finally {
    server.removeAllListeners('request');
    server.on('request', answer);
  }
}

/** How much later home stands than without any line. */
export async function lateLineTime(): Promise<Reading> {
  const phone = await household();
  await phone.keepApp();
  const start = () => repeat(5, () => open(phone, '/app/home', isShown, row));
  await phone.context.setOffline(true);
  const alone = await start();
  await phone.context.setOffline(false);
  const late = await withLateLine(start);
  return { value: Math.max(late.value - alone.value, 0), mainly: late.mainly };
}

/** In megabytes. */
export async function keptWeight(): Promise<Reading> {
  const { page, keepApp } = await household();
  await keepApp();
  const files = await page.evaluate(async () => {
    const kept: { path: string; size: number }[] = [];
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      for (const request of await cache.keys()) {
        const { size } = await (await cache.match(request, { ignoreVary: true }))!.blob();
        kept.push({ path: new URL(request.url).pathname, size });
      }
    }
    return kept;
  });
  const heaviest = files.toSorted((a, b) => b.size - a.size).slice(0, 4);
  return {
    value: files.reduce((sum, { size }) => sum + size, 0) / 1e6,
    mainly: heaviest.map(({ path, size }) => `${path.split('/').at(-1)} ${(size / 1e6).toFixed(1)} MB`).join(', '),
  };
}

/** In kilobytes as they travel. */
export async function firstDownload(): Promise<Reading> {
  const { page, context } = await newPhone();
  await page.goto('/auth/login');
  await page.locator('main input').first().waitFor();
  await page.evaluate(() => document.fonts.ready);
  const files = await page.evaluate(() =>
    [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')].map((entry) => ({
      name: entry.name.split('/').at(-1)!,
      size: (entry as PerformanceResourceTiming).transferSize / 1024,
    })),
  );
  await context.close();
  const heaviest = files.toSorted((a, b) => b.size - a.size).slice(0, 4);
  return {
    value: files.reduce((sum, { size }) => sum + size, 0),
    mainly: heaviest.map(({ name, size }) => `${name} ${size.toFixed(0)} KB`).join(', '),
  };
}
