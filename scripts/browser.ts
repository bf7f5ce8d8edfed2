// Finds a Chromium on this machine and starts it; shared by the browser tests, the bench and the screenshots.
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';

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

export async function launchBrowser(): Promise<Browser> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error('No Chromium found: install one or name it in the setting CHROMIUM.');
  return chromium.launch({ executablePath, args: quietFlags });
}

/** A phone as most of our users hold it. */
export const phoneScreen: BrowserContextOptions = {
  viewport: { width: 412, height: 915 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'fa-IR',
  timezoneId: 'Asia/Tehran',
};

/** Sets a preference of the app before its first script runs. */
export const presetPreference = (page: Page, key: string, value: string | boolean | number) =>
  page.addInitScript(([name, text]) => localStorage.setItem(name!, text!), [`varnu.kv${key}`, JSON.stringify(value)]);
