// Every page of the app, as a household sees it. A new page joins by itself.
import { routes } from '#app/routes.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import type { Route } from '#core/navigation/route.ts';
import type { Phone, World } from './world.ts';

/** Records whose part of the address is called otherwise than their kind. */
const kinds: Readonly<Record<string, string>> = { accounts: 'hesab-banki' };

/** Long roads go through the app in parts, side by side. */
const parts = {
  daily: /^\/app\/(?:home|transactions|categories|accounts|budgets|bank-sms|sms-)/,
  plans: /^\/app\/(?:aghsat|chek|talab|recurring|calendar|reminders|hadaf|shared-goals|dong|plan|checkin|timeline)/,
};
export type Part = keyof typeof parts | 'rest';

const partOf = (address: string) =>
  (Object.keys(parts) as (keyof typeof parts)[]).find((part) => parts[part].test(address)) ?? 'rest';

/** The addresses of all pages or of a part of them, a detail page with a record of the household. */
export function pagesOf(world: World, mobile: string, part?: Part): readonly string[] {
  const { sql } = world.server.db;
  const group = sql.get`SELECT dongId FROM dongMember WHERE mobile = ${mobile} ORDER BY rowid`;
  const building = sql.get`SELECT building.id FROM building JOIN person ON person.id = managerId WHERE mobile = ${mobile}`;
  const idIn = (path: string) => {
    if (path.startsWith('/app/dong/')) return String(group?.dongId);
    if (path.startsWith('/app/buildings/')) return String(building?.id);
    const parts = path.split('/').map((part) => kinds[part] ?? part);
    const kind = parts.find((part) => part in syncedKinds);
    return String((kind && world.recordsOf(mobile, kind)[0]?.id) ?? '1');
  };
  const addressesOf = (list: readonly Route[], parent = ''): string[] =>
    list.flatMap(({ path: part, hasPage, children = [] }) => {
      const path = part.startsWith('/') ? part : `${parent}/${part}`;
      return [...(hasPage ? [path.replace(/:\w+/g, idIn(path))] : []), ...addressesOf(children, path)];
    });
  return addressesOf(routes)
    .filter((address) => address.startsWith('/app/') && !address.startsWith('/app/admin'))
    .filter((address) => !part || partOf(address) === part);
}

/** Opens one after the other without starting anew, and visits each as soon as it shows its content. */
export async function walkPages({ page }: Phone, addresses: readonly string[], visit: (address: string) => unknown) {
  for (const address of addresses) {
    await page.evaluate(async (link) => {
      const shown = () => [...document.querySelectorAll('main')].find((main) => main.checkVisibility());
      const before = shown();
      const wasHere = location.pathname === link;
      (window as unknown as { varnuPhone: { openLink(link: string): void } }).varnuPhone.openLink(link);
      const isReady = () => {
        const now = shown();
        return (wasHere || now !== before) && now?.textContent && !now.querySelector('.skeleton-bar, [aria-busy=true]');
      };
      for (const end = Date.now() + 20_000; !isReady() && Date.now() < end; ) await new Promise(requestAnimationFrame);
    }, address);
    await visit(address);
  }
}

/** All that the page says, also to those who cannot see it; without what everybody knows, like the price of gold. */
export const wordsOn = ({ page }: Phone): Promise<readonly string[]> =>
  page.evaluate(() => {
    const spoken = ['aria-label', 'aria-valuetext', 'aria-description', 'title', 'alt', 'placeholder'];
    const visible = [...document.querySelectorAll('body *')].filter(
      (element) => element.checkVisibility() && !element.closest('[data-public=true]'),
    );
    return visible.flatMap((element) => [
      ...[...element.childNodes].flatMap((node) => (node.nodeType === Node.TEXT_NODE ? [node.nodeValue ?? ''] : [])),
      ...spoken.flatMap((name) => element.getAttribute(name) ?? []),
      // A slider says its value in words.
      ...(element instanceof HTMLInputElement && element.type !== 'range' ? [element.value] : []),
    ]);
  });
