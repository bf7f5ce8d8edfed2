// A page of the app as data, and the match of a location against the table of them. Matching minds letter case; a
// trailing slash or a percent-encoded letter leads to the same route, so a right is asked of the route, not of the text.
import { matchRoutes } from 'react-router';

export interface Route {
  /** Absolute for a top entry, relative to its parent for a child; ":name" matches one segment. */
  readonly path: string;
  readonly name: string;
  readonly caseSensitive: true;
  /** The page covers the shell and its bottom bar. */
  readonly aboveShell: boolean;
  /** The page belongs to this section of the shell. */
  readonly section?: string;
  /** What the person's role must allow; `when` asks it only of one value of a path parameter. */
  readonly permission?: string;
  readonly permissionWhen?: { readonly [parameterValue: string]: string };
  /** Never put on top of another page: going there starts afresh. */
  readonly standsAlone?: boolean;
  /** Leads elsewhere when it gives a location. */
  readonly redirect?: (query: URLSearchParams) => string | undefined;
  /** False for an entry that only redirects. */
  readonly hasPage: boolean;
  readonly children?: Route[];
}

export interface RouteMatch {
  readonly route: Route;
  /** The pattern of the whole chain, such as /app/aghsat/:id. */
  readonly pattern: string;
  readonly path: string;
  readonly params: Readonly<Record<string, string>>;
}

/** Stands in for a location that no page has. */
export const notFoundRoute: Route = {
  path: '*',
  name: 'not-found',
  caseSensitive: true,
  aboveShell: true,
  hasPage: true,
};

const base = 'http://varnu';

/** Reads a location or a link of the app's own scheme; undefined when it is neither. */
export function readLocation(location: string): URL | undefined {
  if (!/^(?:\/(?![/\\])|varnudex:)/.test(location)) return;
  return URL.parse(location, base) ?? undefined;
}

/** The chain of routes that a path leads through, the list before the detail; empty when there is no such page. */
export function matchPath(routes: readonly Route[], path: string): readonly RouteMatch[] {
  const matches = matchRoutes(routes as Route[], path) ?? [];
  let pattern = '';
  return matches.map(({ route, params, pathname }) => {
    pattern = route.path.startsWith('/') ? route.path : `${pattern}/${route.path}`;
    return { route, pattern, path: pathname, params: params as Record<string, string> };
  });
}

/** The code that a page asks for, if any. */
export const permissionOf = ({ route, params }: RouteMatch): string | undefined =>
  Object.values(params)
    .map((value) => route.permissionWhen?.[value])
    .find(Boolean) ?? route.permission;
