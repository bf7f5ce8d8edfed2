// A phone goes from one build to the next, both made from the present sources; the later one adds a table to the store.
import { cp, mkdtemp, rename, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build, type Plugin } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { builtApp, openWorld, recordExpense, type World } from './world.ts';

/**
 * Makes the later build differ in two ways: the store gets one more version, and the page carries
 * a mark to tell the builds apart. Running before other plugins lets it search the source as it
 * was written.
 */
const laterVersion: Plugin = {
  name: 'later-version',
  enforce: 'pre',
  transform(code, id) {
    if (!id.endsWith('/storage/sql-database.ts')) return;
    // Adds an entry before the first `];` after the list's start, across lines if need be: `const
    // versions = [a, b];` becomes `const versions = [a, b, ['CREATE TABLE of_later (id TEXT)']];`.
    const later = code.replace(/(const versions = \[.*?)\];/s, "$1, ['CREATE TABLE of_later (id TEXT)']];");
    // Without this both builds would have the same store, and the test would pass without trying
    // an upgrade.
    if (later === code) throw new Error('The versions of the store were not found.');
    return later;
  },
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'build', content: 'next' } }],
};

let folder: string;
let world: World;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'varnu-builds-'));
  // A copy, so that nothing in this test touches the build that other tests use.
  await cp(builtApp, join(folder, 'first'), { recursive: true });
  // Vite bundles workers with a plugin list of their own, so the plugin is passed twice; otherwise
  // code in a worker would keep the old list of versions.
  const plugins = [laterVersion];
  await build({
    logLevel: 'error',
    plugins,
    worker: { plugins: () => plugins },
    build: { outDir: join(folder, 'next') },
  });
  // The world is opened on the link `served`, so the link has to exist first.
  await serve('first');
  world = await openWorld(join(folder, 'served'));
});
afterAll(async () => {
  await world.close();
  await rm(folder, { recursive: true });
});

async function serve(name: 'first' | 'next') {
  // A link cannot be made over an existing one, but a rename replaces it in one step, so `served`
  // is never missing. The target is relative to the folder that holds the link.
  await symlink(name, join(folder, 'coming'));
  await rename(join(folder, 'coming'), join(folder, 'served'));
}

/**
 * Gives 1 on a page of the later build and 0 on the first.
 */
const isNext = (page: Page) => page.locator('meta[name=build]').count();

/** Runs in the page: the builds on the phone, and how many of them are whole. */
async function countBuilds() {
  // A build counts as whole when its own cache answers for `/`. This function is sent to the
  // browser as text, so it cannot use anything from this module.
  const names = (await caches.keys()).filter((name) => name.startsWith('build-'));
  const entrances = await Promise.all(names.map((cacheName) => caches.match('/', { cacheName })));
  return [names.length, entrances.filter(Boolean).length];
}
/**
 * Returns the polling assertion itself; callers add the matcher and await it. Storing a whole
 * build may take a while, hence the long limit.
 */
const builds = (page: Page) => expect.poll(() => page.evaluate(countBuilds), { timeout: 60_000 });

async function openHome(page: Page, title: string) {
  await page.goto('/app/home');
  await page.getByText(title).first().waitFor();
}

test('the next build opens once it is whole on the phone, and the household is never out of reach', async () => {
  const phone = await world.newPhone();
  const { page, context, errors } = phone;
  await phone.signIn('09125100001');
  await recordExpense(phone, 'نان سنگک', '1000');
  await phone.keepApp();

  // The new build comes only in part, then the network is gone.
  const lastFile = join(folder, 'next', 'icon.svg');
  // With one file away the next build cannot be fetched completely: its cache exists but has no
  // entrance, which gives two builds and one whole.
  await rename(lastFile, `${lastFile}.away`);
  await serve('next');
  await openHome(page, 'نان سنگک');
  await builds(page).toEqual([2, 1]);
  await context.setOffline(true);
  await openHome(page, 'نان سنگک');
  await recordExpense(phone, 'شیر', '2000');
  // Even after a fresh load without a network the phone stays with the first build and can record.
  expect(await isNext(page)).toBe(0);

  await rename(`${lastFile}.away`, lastFile);
  await context.setOffline(false);
  await builds(page).toEqual([2, 2]);
  // The first page stays open on the old build while a second one starts with the new, so both
  // versions meet at one store.
  const later = await context.newPage();
  await later.goto('/app/home');
  expect(await isNext(later)).toBe(1);
  await later.getByRole('button', { name: 'ادامه در اینجا' }).click();
  // The milk was recorded offline under the first build; the later one has to find it after adding
  // its table.
  await later.getByText('شیر').first().waitFor();
  await context.setOffline(true);

  // The earlier one cannot read the store any more and makes way, too.
  await page.getByRole('button', { name: 'ادامه در اینجا' }).click();
  // The old page must reload into the next build by itself. It then asks once more whether to go
  // on here, as the other page had taken over.
  await expect.poll(() => isNext(page), { timeout: 30_000 }).toBe(1);
  await page.getByRole('button', { name: 'ادامه در اینجا' }).click();
  await page.getByRole('button', { name: 'ادامه در اینجا' }).waitFor({ state: 'detached' });
  await page.getByText('نان سنگک').first().waitFor();
  // The records must have been carried over by the upgrade, not thrown away and fetched again.
  expect(await page.getByText('دوباره از سرور خوانده می‌شود').count()).toBe(0);
  expect(errors).toEqual([]);
  await context.close();
});

test('on a phone that is nearly full the copies of the app make room for records', async () => {
  // The test before left the next build in place, so the link is turned back.
  await serve('first');
  const phone = await world.newPhone();
  const { page, context } = phone;
  await phone.signIn('09125100002');
  await phone.keepApp();
  // Less than what lies there: a save has room only where the app gives some up.
  const { usage } = await page.evaluate(() => navigator.storage.estimate());
  const session = await context.newCDPSession(page);
  // The limit lies 4,000,000 bytes below what is already used, so no save fits until something is
  // freed.
  await session.send('Storage.overrideQuotaForOrigin', { origin: world.home, quotaSize: usage! - 4_000_000 });
  await openHome(page, 'تراکنش');
  for (const title of ['نان', 'شیر', 'پنیر']) await recordExpense(phone, title, '1000');
  // A fresh load shows that the last expense was really stored and not just held by the page.
  await openHome(page, 'پنیر');
  await context.close();
});
