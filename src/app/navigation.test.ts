// The way through the app as a person walks it: links, rights, sections, pages on top of each other, the way back.
import { atom } from 'jotai';
import { beforeEach, expect, test } from 'vitest';
import { normalizeAppLink, openLinkInText, resolveNotificationRoute } from '#core/navigation/links.ts';
import {
  currentPageProvider,
  goBack,
  goToRoute,
  goToSection,
  onBack,
  pageStacksProvider,
  popRoute,
  pushRoute,
  remainingSteps,
  startNavigation,
  stepBack,
} from '#core/navigation/navigator.ts';
import { allPages } from '#core/navigation/page-stack.ts';
import { appStore, startAppStore } from '#core/state/app-store.ts';
import { type SessionState, SignedIn, SignedOut, sessionControllerProvider } from '#core/state/session.ts';
import { mayOpen, redirect } from './redirect.ts';
import { routes } from './routes.ts';

/**
 * The signed-in session that tests start with unless they call start themselves.
 */
const person = SignedIn({ userId: '1', firstName: 'سارا', mobile: '0912', lastName: null, hasPassword: false });
/**
 * Takes the place of the permission set: everything, or a list of codes. Being an atom, it can
 * change in the middle of a test and set off the navigation's watch.
 */
const rightsProvider = atom<readonly string[] | 'all'>('all');

/**
 * Builds a new store and starts the navigation in it with the app's real routes, redirect and
 * mayOpen. Rights and session are set before startNavigation, because the first location is
 * already judged by them. A test that calls this again leaves the store of beforeEach behind.
 */
function start(session: SessionState, rights: readonly string[] | 'all' = 'all', first = '/') {
  // A function, so that each check reads the session and the rights of that moment; a visitor
  // built once would miss a later sign-in or a lost right.
  const visitor = () => {
    const held = appStore().get(rightsProvider);
    return {
      session: appStore().get(sessionControllerProvider),
      allows: (code: string) => held === 'all' || held.includes(code),
    };
  };
  startAppStore([]);
  appStore().set(rightsProvider, rights);
  appStore().set(sessionControllerProvider, session);
  startNavigation(
    {
      routes,
      roots: atom(new Set<string>()),
      redirect: (url, page) => redirect(url, page, visitor()),
      allows: (page, query) => mayOpen(page, query, visitor()),
      watch(store, changed) {
        store.sub(sessionControllerProvider, changed);
        store.sub(rightsProvider, changed);
      },
    },
    () => first,
  )(appStore());
}

/**
 * The whole location with its query, whereas shownPage gives the name of the route that matched.
 */
const shown = () => appStore().get(currentPageProvider)?.location;
const shownPage = () => appStore().get(currentPageProvider)?.route.name;

beforeEach(() => start(person));

// The target after 'from' counts when it lies inside the app; another host or the sign-in page
// itself gives way to home. In 'gold&silver' the ampersand has to become %26, or it would begin a
// second parameter. A filled 'open' on dong turns into the detail's path, 42 into /app/dong/42,
// while an empty one stays as it is.
test.each([
  ['/', '/app/home'],
  ['/auth/login', '/app/home'],
  ['/auth/login?from=/app/budgets?open=3', '/app/budgets?open=3'],
  ['/auth/login?from=//other.site', '/app/home'],
  ['/auth/login?from=/auth/login', '/app/home'],
  ['varnudex://dong', '/app/dong'],
  ['varnudex://price-board/USD', '/app/price-board?open=USD'],
  ['/price-board/gold&silver', '/app/price-board?open=gold%26silver'],
  ['varnudex://unit-invite/k7', '/unit-invite/k7'],
  ['/app/moaref/invite/x9', '/invite/x9'],
  ['/app/services', '/app/home'],
  ['/app/dong?open=42', '/app/dong/42'],
  ['/app/dong?open=', '/app/dong?open='],
  ['/app/kifpool?tab=daavat', '/app/moaref'],
  ['/app/daraei/my-types', '/app/daraei/my-types'],
])('%s leads a signed-in person to %s', (asked, reached) => {
  goToRoute(asked);
  expect(shown()).toBe(reached);
});

// Fixed words must win over the place of an id: 'calendar' is a page of its own, 7 is a detail.
// Paths are case-sensitive, so /APP/home is not found.
test.each([
  ['/app/daraei/my-types', 'daraei-my-types'],
  ['/app/aghsat/calendar', 'aghsat-calendar'],
  ['/app/aghsat/7', 'aghsat-detail'],
  ['/app/conversation/7/compose', 'conversation-compose'],
  ['/APP/home', 'not-found'],
  ['//other.site', 'not-found'],
  ['/app/nowhere', 'not-found'],
])('%s opens the page %s', (asked, name) => {
  goToRoute(asked);
  expect(shownPage()).toBe(name);
});

test('signed out, only the entrance and invitations are open; signing in leads on', () => {
  start(SignedOut, 'all', '/app/hadaf/12');
  expect(shown()).toBe('/auth/login');
  // %61 is the letter a, so this is /app/home in another spelling and must be refused like it.
  goToRoute('/%61pp/home');
  expect(shown()).toBe('/auth/login');
  goToRoute('/invite/abc');
  expect(shown()).toBe('/invite/abc');
  goToRoute('/');
  // Nothing navigates here: the change of the session atom alone, through watch, moves the person
  // on from the entrance.
  appStore().set(sessionControllerProvider, person);
  expect(shown()).toBe('/app/home');
});

// One right guards a page however its address is written: with a slash at the end, with an encoded
// letter, or as the target of /app/open, even after an encoded space.
test.each([
  '/app/admin/users',
  '/app/admin/users/',
  '/app/%61dmin/users',
  '/app/open?to=/app/admin/users',
  '/app/open?to=%20/app/admin/users',
  '/app/admin/campaigns/9',
  '/app/admin/articles/new',
])('%s is refused without the right to it', (asked) => {
  start(person, []);
  goToRoute(asked);
  expect(shown()).toBe('/app/home');
});

// Going to a detail usually lays its list below it. Here the list is not allowed, so one step back
// from the detail ends at home.
test('a detail opens without the right to its list, which then does not lie below it', () => {
  start(person, []);
  goToRoute('/app/hadaf/12');
  expect(shownPage()).toBe('hadaf-detail');
  popRoute();
  expect(shown()).toBe('/app/home');
});

test('a role that loses a right closes what it opened', () => {
  goToRoute('/app/chek/3');
  goToRoute('/app/budgets');
  pushRoute('/app/open?to=/app/admin/users');
  pushRoute('/app/profile');
  pushRoute('/app/admin/users');
  // Setting the rights is all that happens; the watch has to do the closing. The check and its
  // list go, as does the pile of pushed pages, including the profile that lay between two others.
  // Budgets stays open in its section although home is shown.
  appStore().set(rightsProvider, ['transaction_menu']);
  expect(shown()).toBe('/app/home');
  expect(allPages(appStore().get(pageStacksProvider)).map((page) => page.path)).toEqual(['/app/home', '/app/budgets']);
});

test('going to a detail puts its list below it, and a page keeps its identity while it is open', () => {
  goToRoute('/app/property/5/map');
  // Found while it lies under the property and its map, before it has been shown at all. The
  // checks below use toBe, so they ask for this very object and not for an equal one.
  const list = allPages(appStore().get(pageStacksProvider)).find((page) => page.route.name === 'property');
  popRoute();
  expect(shown()).toBe('/app/property/5');
  popRoute();
  expect(appStore().get(currentPageProvider)).toBe(list);
  // Leaving for another section and returning must not build the list anew.
  goToRoute('/app/home');
  goToSection('/app/property');
  expect(appStore().get(currentPageProvider)).toBe(list);
});

// pushRoute gives a promise for the result. Going elsewhere has to settle it too, with undefined,
// or whoever awaits it would wait for good.
test('a pushed page hands its result back, and nothing when it is left in another way', async () => {
  const chosen = pushRoute<string>('/app/property/pick-location');
  popRoute('here');
  expect(await chosen).toBe('here');
  const dropped = pushRoute('/app/profile');
  goToRoute('/app/aghsat');
  expect(await dropped).toBeUndefined();
});

test('tidying up stays inside its section, and its tab leads back to the list', () => {
  goToRoute('/app/transactions');
  pushRoute('/app/transactions/tidy');
  // Pages that cover all sections lie in 'above'. An empty list shows that the pushed page went
  // into the stack of its own section.
  expect(appStore().get(pageStacksProvider).above).toEqual([]);
  goToSection('/app/transactions');
  expect(shown()).toBe('/app/transactions');
});

test('the way back: overlay, page, sections in the order of their visits, then out', () => {
  goToRoute('/app/daraei');
  goToRoute('/app/aghsat');
  goToRoute('/app/aghsat/4');
  let sheet = true;
  // Returning true says that this step back is used up, so the page beneath stays. The handler
  // takes itself off, otherwise it would swallow the next step as well.
  const forget = onBack(() => {
    sheet = false;
    forget();
    return true;
  });
  // One step for the sheet, one from the detail to its list, and two through the earlier sections,
  // daraei and home.
  expect(remainingSteps()).toBe(4);
  // The first entry is still the detail, because that step closed just the sheet. A step that
  // found nothing to do would put false into the list.
  const way = [0, 1, 2, 3].map(() => stepBack() && shown());
  expect(sheet).toBe(false);
  expect(way).toEqual(['/app/aghsat/4', '/app/aghsat', '/app/daraei', '/app/home']);
  expect(stepBack()).toBe(false);
});

// Budgets is a main page, and going there in the usual way would leave the conversation. Opened
// from a text it has to lie on top, so that one pop returns to the text. An address without a page
// opens nothing and gives false.
test('a link inside a text leads back to the text, also from a main page', () => {
  goToRoute('/app/support');
  void pushRoute('/app/conversation/5');
  expect(openLinkInText('/app/budgets')).toBe(true);
  expect(shown()).toBe('/app/budgets');
  popRoute();
  expect(shown()).toBe('/app/conversation/5');
  expect(openLinkInText('/nowhere')).toBe(false);
});

// Nothing was visited before the link, yet goBack has to lead somewhere, so it leads home. The
// page that was left must not lie behind home, or stepBack would return to it.
test('the back button of a page that a link opened leads home, and from there only out', () => {
  start(person, 'all', '/app/hadaf');
  goBack();
  expect(shown()).toBe('/app/home');
  expect(stepBack()).toBe(false);
});

// The second visit to daraei drops aghsat, which came after the first, instead of adding daraei
// twice; calendar then follows daraei.
test('coming back to a section cuts the way back there', () => {
  for (const section of ['daraei', 'aghsat', 'daraei', 'calendar']) goToRoute(`/app/${section}`);
  expect(appStore().get(pageStacksProvider).visited).toEqual(['/app/home', '/app/daraei', '/app/calendar']);
});

// Short paths gain the /app prefix or their present address, and spaces around a link are dropped.
// '/application' begins with the same letters as '/app' but is left alone. Other schemes, other
// hosts and an empty link give undefined.
test.each([
  ['https://varnu.example/app/budgets?open=5', '/app/budgets?open=5'],
  ['/reports/story?range=week', '/app/reports?tab=narrative&range=week'],
  ['/aghsat/new/', '/app/aghsat'],
  ['/settings?x=1', '/app/settings?x=1'],
  [' /invite/k9 ', '/invite/k9'],
  ['/application', '/application'],
  ['javascript:alert(1)', undefined],
  ['//other.site/app/home', undefined],
  ['', undefined],
])('the link %s means %s', (link, location) => {
  expect(normalizeAppLink(link)).toBe(location);
});

// 'go' switches to a main page, 'push' lays the page over what is open, so that the way back leads
// there. A notification without a link opens the list of notifications.
test.each([
  ['/app/hadaf/', '/app/hadaf', 'go'],
  ['/app/hadaf/7', '/app/hadaf/7', 'push'],
  ['/app/daraei/my-types', '/app/daraei/my-types', 'go'],
  ['/upcoming', '/app/calendar', 'go'],
  ['/', '/app', 'go'],
  ['/settings', '/app/notifications', 'push'],
  [undefined, '/app/notifications', 'push'],
] as const)('a notification with the link %s opens %s', (link, location, kind) => {
  expect(resolveNotificationRoute(link)).toEqual({ location, kind });
});
