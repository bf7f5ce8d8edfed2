import { afterAll, beforeAll, expect, test } from 'vitest';
import { routes } from '#app/routes.ts';
import type { Route } from '#core/navigation/route.ts';
import { provideFamily, provideStaff } from '#server/demo.ts';
import { allows, type Role } from '#server/permissions.ts';
import { openWorld, type Phone, type World } from './world.ts';

let world: World;
let member: string;
let staff: string;
beforeAll(async () => {
  world = await openWorld();
  member = provideFamily(world.server.db);
  [staff] = provideStaff(world.server.db) as [string];
});
afterAll(() => world.close());

interface Address {
  readonly path: string;
  readonly route: Route;
}

/** Every address of the app, with "1" for each parameter. */
const addressesOf = (list: readonly Route[], parent = ''): Address[] =>
  list.flatMap((route) => {
    const path = route.path.startsWith('/') ? route.path : `${parent}/${route.path.replace(/:\w+/g, '1')}`;
    return [{ path: path.replace(/:\w+/g, '1'), route }, ...addressesOf(route.children ?? [], path)];
  });

type Way = readonly [asked: string, reached: string];

/** Follows links inside the app and gives those that led elsewhere than expected or to a page with nothing on it. */
const strayed = ({ page }: Phone, ways: readonly Way[]) =>
  page.evaluate(async (all) => {
    const failures: string[] = [];
    for (const [asked, reached] of all) {
      varnuPhone.openLink(asked);
      const shown = () =>
        [...document.querySelectorAll('main')].find((main) => main.checkVisibility())?.innerText ?? '';
      const at = () => location.pathname + location.search;
      const isThere = () => at() === reached && shown().trim() !== '' && !shown().includes('چنین صفحه‌ای نیست');
      const until = Date.now() + 3000;
      while (!isThere() && Date.now() < until) await new Promise((resolve) => setTimeout(resolve, 5));
      if (!isThere()) failures.push(`${asked} → ${at()}: ${shown().slice(0, 80)}`);
    }
    return failures;
  }, ways);

const waysOf = (role: Role | undefined): Way[] =>
  addressesOf(routes).map(({ path, route: { permission, hasPage } }) => {
    if (!role) return [path, /^\/(?:app|$)/.test(path) ? '/auth/login' : path];
    const isRefused = permission && !allows(role, permission);
    return [path, path === '/' || path === '/auth/login' || !hasPage || isRefused ? '/app/home' : path];
  });

test('every address opens its page or leads where the guard sends it, whoever asks', async () => {
  const phone = await world.newPhone();
  await phone.page.goto('/');
  expect(await strayed(phone, waysOf(undefined))).toEqual([]);
  await phone.signIn(member);
  expect(await strayed(phone, waysOf('member'))).toEqual([]);
  const office = await world.newPhone();
  await office.signIn(staff);
  expect(await strayed(office, waysOf('staff'))).toEqual([]);
  expect([...phone.errors, ...office.errors]).toEqual([]);
});
