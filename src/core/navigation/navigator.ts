// How the app moves between its pages. Every navigation runs through one pipeline, outside rendering: a link becomes a
// location, the rules decide (who is signed in, what the role allows), then the page stacks change.
import { type Atom, atom } from 'jotai';
import { Signal } from '#core/platform/phone.ts';
import { type AppStore, appStore, type Override } from '#core/state/app-store.ts';
import {
  allPages,
  goTo,
  homeLocation,
  keepPages,
  moveTo,
  noPages,
  openPage,
  type PageStacks,
  pop,
  previousSection,
  push,
  sectionPages,
  showSection,
  stepsBack,
  topPage,
} from './page-stack.ts';
import { matchPath, notFoundRoute, queryOf, type Route, type RouteMatch, readLocation } from './route.ts';

export interface NavigationRules {
  readonly routes: readonly Route[];
  /** The pages that the bottom bar leads to; they have no way back. */
  readonly roots: Atom<ReadonlySet<string>>;
  /** Where to go instead, or undefined to stay. */
  redirect(url: URL, page: RouteMatch | undefined, store: AppStore): string | undefined;
  /** Whether a page may stay open, or lie below the one that was asked for. */
  allows(page: RouteMatch, query: URLSearchParams, store: AppStore): boolean;
  /** Calls back whenever the answers of the two above may have changed. */
  watch(store: AppStore, changed: () => void): void;
}

const redirectLimit = 5;

const stacksAtom = atom<PageStacks>(noPages);
export const pageStacksProvider = atom((get) => get(stacksAtom));
/** The page that the person sees. */
export const currentPageProvider = atom((get) => topPage(get(stacksAtom)));

export const rootRoutesProvider = atom((get) => get(rules.roots));

/** A page was gone to or put on top. */
export const pageOpened = new Signal<RouteMatch>();
/** The pages or the overlays above them changed. */
export const stepsChanged = new Signal();

let rules: NavigationRules;
const backHandlers: (() => boolean)[] = [];

/** A start-up value: each store begins with the page that `first` names. */
export function startNavigation(given: NavigationRules, first: () => string): Override {
  rules = given;
  return (store) => {
    go(store, first());
    rules.watch(store, () => recheck(store));
  };
}

export const matchRoute = (path: string) => matchPath(rules.routes, path);

/** The rights that open some page below a path. */
export const rightsBelow = (path: string): readonly string[] =>
  rules.routes.flatMap((route) => (route.path.startsWith(`${path}/`) ? (route.permission ?? []) : []));

/** Whether the role of the person allows the page of a location. */
export function mayOpen(location: string): boolean {
  const url = readLocation(location);
  const page = url && matchRoute(url.pathname).at(-1);
  return !page || rules.allows(page, url.searchParams, appStore());
}

export function goToRoute(location: string, extra?: unknown): void {
  go(appStore(), location, extra);
}

export function pushRoute<R>(location: string, extra?: unknown): Promise<R | undefined> {
  const store = appStore();
  const { chain, location: target } = resolve(store, location);
  const match = chain.at(-1)!;
  if (match.route.standsAlone) {
    go(store, target, extra);
    return Promise.resolve(undefined);
  }
  return new Promise((close) => {
    const page = openPage(match, target, extra, close as (result: unknown) => void);
    show(store, push(store.get(stacksAtom), page));
    pageOpened.send(match);
  });
}

/** Closes the page on top and hands its result to whoever pushed it. */
export function popRoute(result?: unknown): void {
  const store = appStore();
  const stacks = store.get(stacksAtom);
  const next = pop(stacks) ?? previousSection(stacks);
  topPage(stacks)?.close?.(result);
  if (next) show(store, next);
  else leaveFor('/');
}

/** Shows a section as it was left; its own tab once more leads back to its first page. */
export function goToSection(section: string): void {
  const store = appStore();
  const stacks = store.get(stacksAtom);
  if (section === stacks.section || !stacks.sections[section]?.length) go(store, section);
  else show(store, showSection(stacks, section));
}

/** Another address for a page that is open, as after it did what the old one asked for. */
export function changeAddress(pageId: number, location: string): void {
  const store = appStore();
  store.set(stacksAtom, moveTo(store.get(stacksAtom), pageId, location));
  stepsChanged.send();
}

/** Open overlays, and pages with steps of their own, take the way back first, the newest before all. */
export function onBack(handler: () => boolean): () => void {
  backHandlers.push(handler);
  stepsChanged.send();
  return () => {
    const index = backHandlers.indexOf(handler);
    if (index < 0) return;
    backHandlers.splice(index, 1);
    stepsChanged.send();
  };
}

/** One step back, as the phone's own button takes it; false when only leaving the app is left. */
export function stepBack(): boolean {
  if (backHandlers.toReversed().some((handler) => handler())) return true;
  if (stepsBack(appStore().get(stacksAtom)) === 0) return false;
  popRoute();
  return true;
}

/** What a page's back button does; the fallback counts when there is nothing to return to. */
export function goBack(fallback = '/'): void {
  if (!stepBack()) leaveFor(fallback);
}

/** The section that is left this way is not one to come back to. */
function leaveFor(location: string) {
  const store = appStore();
  store.set(stacksAtom, { ...store.get(stacksAtom), visited: [] });
  go(store, location);
}

export const remainingSteps = () => backHandlers.length + stepsBack(appStore().get(stacksAtom));

function show(store: AppStore, next: PageStacks) {
  const before = allPages(store.get(stacksAtom));
  store.set(stacksAtom, next);
  const open = new Set(allPages(next));
  for (const page of before) if (!open.has(page)) page.close?.(undefined);
  stepsChanged.send();
}

function go(store: AppStore, wanted: string, extra?: unknown) {
  const { chain, location } = resolve(store, wanted);
  const match = chain.at(-1)!;
  const below = chain
    .slice(0, -1)
    .filter((page) => page.route.hasPage && rules.allows(page, new URLSearchParams(), store));
  const pages = [...below.map((page) => openPage(page, page.path)), openPage(match, location, extra)];
  const stacks = store.get(stacksAtom);
  const startsOutside = location.startsWith('/app') && !pages.some((page) => page.route.section);
  const ground = startsOutside && sectionPages(stacks).length === 0 ? goTo(stacks, [homePage()]) : stacks;
  show(store, goTo(ground, pages));
  pageOpened.send(match);
}

const homePage = () => openPage(matchRoute(homeLocation)[0]!, homeLocation);

/** Follows links and redirects to the page that will be shown. */
function resolve(store: AppStore, wanted: string): { location: string; chain: readonly RouteMatch[] } {
  let location = wanted;
  for (let redirects = 0; redirects <= redirectLimit; redirects++) {
    const url = readLocation(location);
    if (!url) break;
    const chain = url.protocol === 'varnudex:' ? [] : matchRoute(url.pathname);
    const match = chain.at(-1);
    const next = rules.redirect(url, match, store) ?? match?.route.redirect?.(url.searchParams);
    if (next === undefined || next === location) {
      if (match?.route.hasPage) return { location, chain };
      break;
    }
    location = next;
  }
  return { location, chain: [{ route: notFoundRoute, pattern: location, path: location, params: {} }] };
}

/**
 * Someone signed in, a role changed, or the features came: closes what is no longer allowed and moves on from where nobody
 * may stay.
 */
function recheck(store: AppStore) {
  const stacks = store.get(stacksAtom);
  const shown = topPage(stacks);
  const { location, chain } = resolve(store, shown?.location ?? '/');
  const kept = keepPages(stacks, (page) => rules.allows(page, queryOf(page.location), store));
  if (kept !== stacks) show(store, kept);
  if (location !== shown?.location || chain.at(-1)!.route !== shown.route) go(store, location);
}
