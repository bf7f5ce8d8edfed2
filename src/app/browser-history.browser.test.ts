// The phone's back button, as the browser presses it.
import { atom } from 'jotai';
import { beforeAll, expect, test, vi } from 'vitest';
import { currentPageProvider, goToRoute, onBack, pushRoute, startNavigation } from '#core/navigation/navigator.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { connectHistory } from './browser-history.ts';
import { routes } from './routes.ts';

/**
 * Drives the navigator and the browser's history against each other and checks that the page shown
 * and the address agree. The tests share one app store and one history, set up once, so their
 * order matters: the first ends at the home page, where the second begins.
 */
const shown = () => appStore().get(currentPageProvider)?.location;
/** The address follows a moment later, as the browser allows. */
const arrivesAt = (path: string) =>
  vi.waitFor(() => {
    expect(shown()).toBe(path);
    expect(location.pathname + location.search).toBe(path);
  });

beforeAll(() => {
  // No roots, no redirects and nothing forbidden: only the steps back and forward decide what is
  // shown.
  const rules = {
    routes,
    roots: atom(new Set<string>()),
    redirect: () => undefined,
    allows: () => true,
    watch: () => {},
  };
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore(localStorage)),
    startNavigation(rules, () => '/app/home'),
  ]);
  // Has to follow the start of the store, from which the first adjustment reads the current page.
  connectHistory();
});

test('back closes the sheet, then the page, then returns to the section before; forward opens the page again', async () => {
  await arrivesAt('/app/home');
  goToRoute('/app/daraei');
  await arrivesAt('/app/daraei');
  const closed = pushRoute('/app/accounts/7?tab=all');
  await arrivesAt('/app/accounts/7?tab=all');
  // The handler reads forget only when back is pressed, and by then the constant below is set.
  const sheet = vi.fn(() => {
    forget();
    return true;
  });
  const forget = onBack(sheet);
  // The sheet leaves the address as it is, so there is nothing to wait for by path. The pause lets
  // the queued adjustment add the sheet's entry before back is pressed.
  await new Promise((resolve) => setTimeout(resolve, 50));

  history.back();
  await vi.waitFor(() => expect(sheet).toHaveBeenCalledOnce());
  await arrivesAt('/app/accounts/7?tab=all');
  history.back();
  await arrivesAt('/app/daraei');
  // A page left by the back button settles its promise without a result.
  expect(await closed).toBeUndefined();
  history.forward();
  await arrivesAt('/app/accounts/7?tab=all');
  // A jump over two entries arrives as a single popstate, which goBackBy turns into two steps
  // back.
  history.go(-2);
  await arrivesAt('/app/home');
});

test('a sheet that closes by itself and the page it leads to leave one step between them', async () => {
  const before = history.state.index;
  const forget = onBack(() => true);
  await vi.waitFor(() => expect(history.state.index).toBe(before + 1));
  // Closing and pushing in the same turn lead to one adjustment. If the index was 1, the sheet
  // made it 2, and the page takes over that entry instead of adding a third.
  forget();
  void pushRoute('/app/profile');
  await arrivesAt('/app/profile');
  expect(history.state.index).toBe(before + 1);
  history.back();
  await arrivesAt('/app/home');
});

test.each(['https://other.example/app/home', '//other.example', 'varnudex://nowhere', 'javascript:alert(1)'])(
  'a link to %s leaves the way back whole',
  async (link) => {
    goToRoute('/app/home');
    // The page shown keeps the link as given, while the address falls back to the bare root, as
    // pushState throws for another origin.
    goToRoute(link);
    expect(shown()).toBe(link);
    await vi.waitFor(() => expect(location.pathname).toBe('/'));
    history.back();
    await arrivesAt('/app/home');
  },
);
