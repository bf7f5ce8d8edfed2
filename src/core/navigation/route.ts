// A page of the app as data, and the match of a location against the table of them. Matching minds letter case; a
// trailing slash or a percent-encoded letter leads to the same route, so a right is asked of the route, not of the text.

export interface Route {
  /** Absolute for a top entry, relative to its parent for a child; ":name" matches one segment. */
  readonly path: string;
  readonly name: string;
  /** The page covers the shell and its bottom bar. */
  readonly aboveShell: boolean;
  /** The page belongs to this section of the shell. */
  readonly section?: string;
  /** What the person's role must allow. */
  readonly permission?: string;
  /** What it must allow instead when a path parameter has a certain value. */
  readonly permissionWhen?: { readonly [parameterValue: string]: string };
  /** Never put on top of another page: going there starts afresh. */
  readonly standsAlone?: boolean;
  /** Leads elsewhere when it gives a location. */
  readonly redirect?: (query: URLSearchParams) => string | undefined;
  /** False for an entry that only redirects. */
  readonly hasPage: boolean;
  /** Tried in order, so names come before parameters. */
  readonly children?: readonly Route[];
}

export type Rights = Pick<Route, 'permission' | 'permissionWhen'>;
export type RouteDetails = Rights & Partial<Pick<Route, 'redirect' | 'standsAlone' | 'hasPage' | 'aboveShell'>>;

/** A page that covers the shell, and with it the round button: one that has an action of its own says that it does not. */
export const page = (path: string, name: string, more: RouteDetails = {}, children: readonly Route[] = []): Route => ({
  path,
  name,
  aboveShell: true,
  hasPage: true,
  ...more,
  children,
});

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
  aboveShell: true,
  hasPage: true,
};

const base = 'http://varnu';

export const parseUrl = (text: string, from?: string) => (URL.canParse(text, from) ? new URL(text, from) : undefined);

/** Reads a location or a link of the app's own scheme; undefined when it is neither. */
export function readLocation(location: string): URL | undefined {
  return /^(?:\/(?![/\\])|varnudex:)/.test(location) ? parseUrl(location, base) : undefined;
}

export const queryOf = (location: string) => readLocation(location)?.searchParams ?? new URLSearchParams();

const segmentsOf = (path: string) => path.split('/').filter(Boolean);

/** The chain of routes that a path leads through, the list before the detail; empty when there is no such page. */
export const matchPath = (routes: readonly Route[], path: string): readonly RouteMatch[] =>
  matchFrom({ pattern: '', path: '', params: {} }, routes, segmentsOf(path)) ?? [];

function matchFrom(
  parent: Omit<RouteMatch, 'route'>,
  routes: readonly Route[],
  segments: readonly string[],
): readonly RouteMatch[] | undefined {
  for (const route of routes) {
    const names = segmentsOf(route.path);
    const taken = segments.slice(0, names.length);
    const params = readParams(names, taken);
    if (!params) continue;
    const match = {
      route,
      pattern: `${parent.pattern}/${names.join('/')}`,
      path: `${parent.path}/${taken.join('/')}`,
      params: { ...parent.params, ...params },
    };
    const rest = segments.slice(names.length);
    const below = rest.length > 0 ? matchFrom(match, route.children ?? [], rest) : [];
    if (below) return [match, ...below];
  }
}

/** The values of the parameters; undefined when the segments are others. */
function readParams(names: readonly string[], segments: readonly string[]): Record<string, string> | undefined {
  const params: Record<string, string> = {};
  for (const [index, name] of names.entries()) {
    const text = decode(segments[index]);
    if (text === undefined) return;
    if (name.startsWith(':')) params[name.slice(1)] = text;
    else if (name !== text) return;
  }
  return params;
}

function decode(segment: string | undefined): string | undefined {
  try {
    return segment && decodeURIComponent(segment);
  } catch {}
}

/** The code that a page asks for, if any. */
export const permissionOf = ({ route, params }: RouteMatch): string | undefined =>
  Object.values(params)
    .map((value) => route.permissionWhen?.[value])
    .find(Boolean) ?? route.permission;
