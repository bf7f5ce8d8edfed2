// Where a navigation really leads: links find their page, nobody sees the app without signing in, and a role opens only
// its own pages. Asked by the matched pattern, so another way of writing a location leads to the same answer.
import { matchRoute } from '#core/navigation/navigator.ts';
import { homeLocation } from '#core/navigation/page-stack.ts';
import { permissionOf, type RouteMatch, readLocation } from '#core/navigation/route.ts';
import type { SessionState } from '#core/state/session.ts';

export interface Visitor {
  readonly session: SessionState;
  /** Whether the role allows a permission code; everything while the role is not known. */
  allows(code: string): boolean;
}

const loginLocation = '/auth/login';
const publicPages = /^\/(?:invite|unit-invite)\b|^\/(?:_debug|_gallery|widgets)$/;

/** Sections that a link may name by one word. */
const namedSections: ReadonlySet<string> = new Set([
  'home',
  'reports',
  'budgets',
  'hadaf',
  'aghsat',
  'calendar',
  'dong',
  'daraei',
  'transactions',
]);

export function redirect(url: URL, page: RouteMatch | undefined, visitor: Visitor): string | undefined {
  const link = linkTarget(url);
  if (link !== undefined) return link === url.pathname ? undefined : link;
  const path = page?.pattern ?? url.pathname;
  const { session } = visitor;
  if (session.kind === 'loading' || publicPages.test(path)) return;
  const signedIn = session.kind === 'signedIn';
  if (path === '/' || path === '/app') return signedIn ? homeLocation : loginLocation;
  if (path.startsWith('/app')) {
    if (!signedIn) return loginLocation;
    return page && !mayOpen(page, url.searchParams, visitor) ? homeLocation : undefined;
  }
  if (signedIn && path.startsWith('/auth')) return returnLocation(url.searchParams.get('from'));
}

/** What a link of the app's own scheme, or a web link, stands for. */
function linkTarget(url: URL): string | undefined {
  const host = url.protocol === 'varnudex:' ? url.host : '';
  const parts = [host, ...url.pathname.split('/')].filter(Boolean);
  const after = (word: string) => {
    const index = parts.indexOf(word);
    return index >= 0 ? parts[index + 1] : undefined;
  };
  const unit = after('unit-invite');
  if (unit) return `/unit-invite/${unit}`;
  if (parts[0] === 'price-board') {
    const asset = parts[1]?.replace(/[&+]/g, encodeURIComponent);
    return `/app/price-board${asset ? `?open=${asset}` : ''}`;
  }
  if (parts.length === 1 && namedSections.has(parts[0]!)) return `/app/${parts[0]}`;
  const code = after('invite');
  if (code) return `/invite/${code}`;
}

/** A page of the app asked for before signing in; never another site and never sign-in again. */
const returnLocation = (from: string | null) =>
  from && readLocation(from)?.pathname.startsWith('/') && !from.startsWith('/auth') ? from : homeLocation;

export function mayOpen(page: RouteMatch, query: URLSearchParams, visitor: Visitor): boolean {
  const target = page.route.name === 'shell-overlay' ? readLocation(query.get('to')?.trim() ?? '') : undefined;
  const asked = target ? matchRoute(target.pathname).at(-1) : page;
  const code = asked && permissionOf(asked);
  return !code || visitor.allows(code);
}
