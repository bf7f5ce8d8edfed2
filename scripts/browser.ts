// Finds a Chromium on this machine and starts it; shared by the browser tests, the bench and the screenshots.
import { accessSync, constants } from 'node:fs';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { type BrowserContext, type BrowserContextOptions, type CDPSession, chromium, type Page } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The path of a Chromium: the setting CHROMIUM, else the first one on PATH. */
export function findChromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      const file = join(folder, name);
      try {
        accessSync(file, constants.X_OK);
        return file;
      } catch {}
    }
  }
}

/** Keeps Chromium from calling home, which a closed network answers with many refusals. */
export const quietFlags = ['--disable-quic', '--no-first-run', '--disable-background-networking', '--disable-sync'];

/** With tools attached Chromium would read the whole script again for each error that is made, which no user's does. */
const fastErrors = '--js-flags=--no-enable-lazy-source-positions';

/** A phone as most of our users hold it. */
const phoneScreen: BrowserContextOptions = {
  viewport: { width: 412, height: 915 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'fa-IR',
  timezoneId: 'Asia/Tehran',
};

/**
 * Opens a browser with a profile of its own on disk, as a person has it, and closes it with its context. In a private
 * window the app's local store would be many times slower.
 */
export async function openPhone(options: BrowserContextOptions = {}): Promise<BrowserContext> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('No Chromium found: install one or name it in the setting CHROMIUM.');
  const profile = await mkdtemp(join(tmpdir(), 'varnu-phone-'));
  const settings = { executablePath, args: [...quietFlags, fastErrors], ...phoneScreen, ...options };
  const context = await chromium.launchPersistentContext(profile, settings);
  context.on('close', () => rm(profile, { recursive: true, force: true, maxRetries: 5 }).catch(() => {}));
  await keepOffline(context);
  return context;
}

const network = (offline: boolean) => ({ offline, latency: 0, downloadThroughput: -1, uploadThroughput: -1 });

/**
 * Chromium tells each new document that it is online, though nothing gets through; no phone without a network does. What
 * is told here holds for every later page, too, until it is taken back.
 */
async function keepOffline(context: BrowserContext) {
  let offline = false;
  const lines = new Set<CDPSession>();
  // A page that closes meanwhile needs no answer, and an older Chromium has not forgotten.
  const tell = (line: CDPSession) => line.send('Network.overrideNetworkState', network(offline)).catch(() => {});
  const setOffline = context.setOffline.bind(context);
  context.setOffline = async (wanted) => {
    offline = wanted;
    await setOffline(wanted);
    // Only now, when something gets through again: who hears it asks at once.
    if (!offline) await Promise.all([...lines].map(tell));
  };
  const watch = async (page: Page) => {
    const line = await context.newCDPSession(page);
    lines.add(line);
    page.on('close', () => lines.delete(line));
    page.on('framenavigated', (frame) => {
      if (offline && frame === page.mainFrame()) tell(line);
    });
  };
  context.on('page', (page) => watch(page).catch(() => {}));
  await Promise.all(context.pages().map(watch));
}

/** Sets a preference of the app before its first script runs. */
export const presetPreference = (page: Page, key: string, value: string | boolean | number) =>
  page.addInitScript(([name, text]) => localStorage.setItem(name!, text!), [`varnu.kv${key}`, JSON.stringify(value)]);
