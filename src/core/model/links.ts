// Links inside content that people wrote: each leads into the app, out of it, or nowhere.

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

/** The office writes addresses as people say them. */
export function wholeLink(link: string): string {
  const address = link.trim();
  return !address || URL.canParse(address) || address.startsWith('/') ? address : `https://${address}`;
}

/** A route that climbs out of its place leads nowhere, in whatever way its dots and slashes are written. */
function appRoute(route: string): LinkTarget | undefined {
  const path = route
    .split('?')[0]!
    .replace(/%2e/gi, '.')
    .replace(/%2f|%5c|\\/gi, '/');
  return path.split('/').some((part) => part === '.' || part === '..') ? undefined : { kind: 'app', route };
}
