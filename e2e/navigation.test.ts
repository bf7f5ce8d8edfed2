import { afterAll, beforeAll, expect, test } from 'vitest';
import { routes } from '#app/routes.ts';
import type { Route } from '#core/navigation/route.ts';
import { provideFamily, provideStaff } from '#server/demo.ts';
import { allows, type Role } from '#server/permissions.ts';
import { openWorld, type Phone, recordExpense, type World } from './world.ts';

let world: World;
/** The phone of a member whose household has something in it. */
let phone: Phone;
beforeAll(async () => {
  world = await openWorld();
  phone = await world.newPhone();
  await phone.signIn(provideFamily(world.server.db));
});
afterAll(() => world.close());

const button = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true });
const openLink = ({ page }: Phone, link: string) => page.evaluate((asked) => varnuPhone.openLink(asked), link);

interface Address {
  readonly path: string;
  readonly route: Route;
}

/** Every address of the app, with "1" for each parameter. */
const addressesOf = (list: readonly Route[], parent = ''): Address[] =>
  list.flatMap((route) => {
    const path = (route.path.startsWith('/') ? route.path : `${parent}/${route.path}`).replace(/:\w+/g, '1');
    return [{ path, route }, ...addressesOf(route.children ?? [], path)];
  });

type Way = readonly [asked: string, reached: string];

/** Where every address leads, by what the server says that the role may do. */
const waysOf = (role: Role | undefined): Way[] =>
  addressesOf(routes).map(({ path, route: { permission, hasPage } }) => {
    if (!role) return [path, /^\/(?:app|$)/.test(path) ? '/auth/login' : path];
    const isRefused = permission && !allows(role, permission);
    return [path, path === '/' || path === '/auth/login' || !hasPage || isRefused ? '/app/home' : path];
  });

/** Follows links inside the app and gives those that led elsewhere, or to a page with nothing on it. */
const strayed = ({ page }: Phone, ways: readonly Way[]) =>
  page.evaluate(async (all) => {
    const failures: string[] = [];
    const shown = () => [...document.querySelectorAll('main')].find((main) => main.checkVisibility());
    const at = () => location.pathname + location.search;
    for (const [asked, reached] of all) {
      const before = at() === reached ? undefined : shown();
      const isThere = () => at() === reached && shown() !== before && shown()?.textContent;
      varnuPhone.openLink(asked);
      for (const end = Date.now() + 5000; !isThere() && Date.now() < end; ) await new Promise(requestAnimationFrame);
      if (!isThere() || shown()?.textContent.includes('خطایی رخ داد')) failures.push(`${asked} → ${at()}`);
    }
    return failures;
  }, ways);

test('every address opens its page or leads where the guard sends it, whoever asks', async () => {
  expect(await strayed(phone, waysOf('member'))).toEqual([]);
  const office = await world.newPhone();
  await office.page.goto('/');
  expect(await strayed(office, waysOf(undefined))).toEqual([]);
  await office.signIn(provideStaff(world.server.db)[0]!);
  expect(await strayed(office, waysOf('staff'))).toEqual([]);
  expect([...phone.errors, ...office.errors]).toEqual([]);
  await office.context.close();
});

test('an address written in another way does not get past a right', async () => {
  const disguises = [
    '/app/admin/users/',
    '/app//admin/users',
    '/app/%61dmin/users',
    '/app/home/../admin/users',
    '/app/open?to=/app/admin/users',
    '/app/open?to=%20/app/%2561dmin/users/',
  ];
  expect(
    await strayed(
      phone,
      disguises.map((address) => [address, '/app/home']),
    ),
  ).toEqual([]);
  await openLink(phone, '/APP/admin/users');
  await phone.page.getByText('چنین صفحه‌ای نیست').waitFor();
  await openLink(phone, '/app/open?to=/app/open?to=/app/admin/users');
  await phone.page.getByText('یافت نشد').waitFor();
});

test('back closes the sheet, then the page, leads to the section before, and leaves only at a second press', async () => {
  const mine = await world.newPhone();
  const { page } = mine;
  await mine.signIn('09124000001');
  await button(mine, 'دارایی').click();
  await button(mine, 'اقساط').click();
  await button(mine, 'بیشتر').click();
  const sheet = page.getByRole('dialog');
  await sheet.waitFor();
  await page.goBack();
  await sheet.waitFor({ state: 'detached' });
  expect(page.url()).toContain('/app/aghsat');
  await page.goBack();
  await page.waitForURL('**/app/daraei');
  await page.goBack();
  await page.waitForURL('**/app/home');
  await button(mine, 'پروفایل').click();
  await page.waitForURL('**/app/profile');
  await button(mine, 'بازگشت').click();
  await page.waitForURL('**/app/home');

  const hint = page.getByText('برای خروج یک بار دیگه');
  await page.goBack();
  await hint.waitFor();
  await hint.waitFor({ state: 'detached' });
  await page.goBack();
  await hint.waitFor();
  expect(page.url()).toContain('/app/home');
  await page.goBack();
  await page.waitForURL('about:blank');
  expect(mine.errors).toEqual([]);
  await mine.context.close();
});
