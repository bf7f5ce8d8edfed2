// Where every address of the app leads, by who asks for it.
import { routes } from '#app/routes.ts';
import type { Route } from '#core/navigation/route.ts';
import { systemRoles } from '#server/people/permissions.ts';
import type { Phone } from './world.ts';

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
export const waysOf = (role?: 'member' | 'staff'): Way[] => {
  const allowed: readonly string[] = systemRoles.find(({ id }) => id === role)?.permissions ?? [];
  return addressesOf(routes).map(({ path, route: { permission, hasPage, redirect } }) => {
    if (!role) return [path, /^\/(?:app|$)/.test(path) ? '/auth/login' : path];
    const isRefused = permission && !allowed.includes(permission);
    if (path === '/' || path === '/auth/login' || isRefused) return [path, '/app/home'];
    return [path, (!hasPage && redirect?.(new URLSearchParams())?.replace(/\?$/, '')) || path];
  });
};

/** Follows links inside the app and gives the first that led elsewhere, or to a page with nothing on it. */
export const strayed = ({ page }: Phone, ways: readonly Way[]) =>
  page.evaluate(async (all) => {
    const failures: string[] = [];
    const shown = () => [...document.querySelectorAll('main')].find((main) => main.checkVisibility());
    const at = () => location.pathname + location.search;
    for (const [asked, reached] of all) {
      if (failures.length === 5) break;
      const before = at() === reached ? undefined : shown();
      const isThere = () => at() === reached && shown() !== before && shown()?.textContent;
      varnuPhone.openLink(asked);
      // The address follows in the next moment.
      await new Promise((resolve) => setTimeout(resolve));
      for (const end = Date.now() + 30_000; !isThere() && Date.now() < end; ) await new Promise(requestAnimationFrame);
      if (!isThere() || shown()?.textContent.includes('خطایی رخ داد')) failures.push(`${asked} → ${at()}`);
    }
    return failures;
  }, ways);
