// Links inside content that people wrote: articles, announcements, answers. Each leads into the app, out of it, or
// nowhere.
import { openAppLink, openOutside } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '../messages/toast.tsx';

export type LinkTarget =
  { readonly kind: 'app'; readonly route: string } | { readonly kind: 'outside'; readonly url: URL };

/** The part of an outside address that must not be empty. */
const outsideParts: Readonly<Record<string, 'host' | 'pathname'>> = {
  'http:': 'host',
  'https:': 'host',
  'mailto:': 'pathname',
  'tel:': 'pathname',
};

/** Where a link leads; undefined when it cannot be opened. */
export function classifyLink(link: string): LinkTarget | undefined {
  const text = link.trim();
  if (/^\/app(?:[/?]|$)/.test(text)) return appRoute(text);
  const url = URL.parse(text);
  if (!url) return;
  if (url.protocol === 'varnudex:') {
    const { host, pathname, search } = url;
    return host ? appRoute(`/app/${host}${pathname === '/' ? '' : pathname}${search}`) : undefined;
  }
  const part = outsideParts[url.protocol];
  return part && url[part] ? { kind: 'outside', url } : undefined;
}

/** A route that climbs out of its place leads nowhere, in whatever way its dots and slashes are written. */
function appRoute(route: string): LinkTarget | undefined {
  const path = route
    .split('?')[0]!
    .replace(/%2e/gi, '.')
    .replace(/%2f|%5c|\\/gi, '/');
  return path.split('/').some((part) => part === '.' || part === '..') ? undefined : { kind: 'app', route };
}

export function openExternalLink(link: string) {
  const target = classifyLink(link);
  const isOpen = target?.kind === 'app' ? openAppLink(target.route) : target && openOutside(target.url.href);
  if (isOpen) return;
  const title = target
    ? tr('این لینک باز نشد', "Couldn't open this link", 'تعذّر فتح هذا الرابط')
    : tr('این لینک معتبر نیست', "This link isn't valid", 'هذا الرابط غير صالح');
  showToast({ kind: 'danger', icon: 'link_off', title });
}
