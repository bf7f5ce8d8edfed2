// Links from outside: notifications, messages, answers of the assistant and old web addresses name places in their own
// ways. Here they become locations of the app, and are opened.
import type { NotificationNavKind } from '#core/model/enums.ts';
import { goToRoute, matchRoute, mayOpen, pushRoute } from './navigator.ts';
import { findInFeatures } from './registered-features.ts';
import { parseUrl, readLocation } from './route.ts';

/** Addresses of the old web site and what replaced them. */
const legacyPaths: Readonly<Record<string, string>> = {
  '/reports/story': '/app/reports?tab=narrative&range=month',
  '/daraei/new': '/app/daraei',
  '/upcoming': '/app/calendar',
  '/recurring/new': '/app/recurring',
  '/sms/senders': '/app/sms-settings',
  '/aghsat/new': '/app/aghsat',
};

const withoutEndSlash = (path: string) => path.replace(/(?<=.)\/$/, '');

/** The location that a link means, whatever site it names; undefined when it means none. */
export function normalizeAppLink(link: string | null | undefined): string | undefined {
  let text = (link ?? '').trim();
  if (/^https?:\/\//.test(text)) {
    const url = parseUrl(text);
    if (!url) return;
    text = url.pathname + url.search;
  }
  return /^\/(?:app(?:[/?]|$)|invite\/|unit-invite\/)/.test(text) ? text : normalizeAppRoute(text);
}

/** The same for a path alone. */
function normalizeAppRoute(path: string | null | undefined): string | undefined {
  const text = (path ?? '').trim();
  const url = text.startsWith('/') ? readLocation(text) : undefined;
  if (!url) return;
  if (url.pathname.startsWith('/app')) return text;
  const replaced = legacyPaths[withoutEndSlash(url.pathname)];
  if (!replaced) return `/app${url.pathname}${url.search}`;
  const target = readLocation(replaced)!;
  for (const [name, value] of url.searchParams) target.searchParams.set(name, value);
  return target.pathname + target.search;
}

export interface NotificationNav {
  readonly location: string;
  /** A section is gone to, any other page opens on top. */
  readonly kind: NotificationNavKind;
}

const notificationCentre: NotificationNav = { location: '/app/notifications', kind: 'push' };

/** Where a link leads; to the notification centre when the app has no such page. */
export function resolveNotificationRoute(link: string | null | undefined): NotificationNav {
  const url = readLocation(normalizeAppLink(link) ?? '');
  if (!url) return notificationCentre;
  const path = withoutEndSlash(url.pathname);
  const page = matchRoute(path).at(-1);
  if (!page && path !== '/app') return notificationCentre;
  return { location: path + url.search, kind: !page || page.route.section === page.pattern ? 'go' : 'push' };
}

/** Where a link leads inside the app; undefined when that is nowhere. */
export function locationOfLink(link: string | null | undefined): string | undefined {
  const target = resolveNotificationRoute(link);
  return target === notificationCentre ? undefined : target.location;
}

/** Opens a link inside the app; false when it leads nowhere. */
export function openAppLink(link: string | null | undefined): boolean {
  const target = resolveNotificationRoute(link);
  if (target === notificationCentre) return false;
  open(target);
  return true;
}

/** The same for a link inside a text: every page opens on top, so that the way back leads to where one was reading. */
export function openLinkInText(link: string): boolean {
  const location = locationOfLink(link);
  if (location) void pushRoute(location);
  return location !== undefined;
}

/** The same for what came by itself: it opens only a page that is built and that the person may see. */
export function openOfferedLink(link: string | null | undefined): boolean {
  const { location } = resolveNotificationRoute(link);
  const name = matchRoute(readLocation(location)!.pathname).at(-1)?.route.name;
  // The pages of the console are not among those of the features, and are offered to who uses them.
  const isBuilt =
    !name || location.startsWith('/app/admin') || findInFeatures((feature) => feature.pages, name) !== undefined;
  return isBuilt && mayOpen(location) && openAppLink(link);
}

function open({ location, kind }: NotificationNav) {
  if (kind === 'go') goToRoute(location);
  else void pushRoute(location);
}

/** What may be handed to the browser or another app; anything else could run as a program. */
const outsideSchemes = ['http:', 'https:', 'mailto:', 'tel:'];

/** Opens an address outside the app; false when it is none. */
export function openOutside(address: string): boolean {
  const url = parseUrl(address);
  if (!url || !outsideSchemes.includes(url.protocol)) return false;
  if (url.protocol.startsWith('http')) window.open(url, '_blank', 'noopener,noreferrer');
  // The phone's other apps open above this one; an iPhone would leave an empty tab behind.
  else location.href = url.href;
  return true;
}
