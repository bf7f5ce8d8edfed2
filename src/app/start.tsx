// Start-up: everything that the first frame needs without waiting, in a fixed order; then the app appears.
import { createRoot } from 'react-dom/client';
import { finishLogOut, followOtherTabs, loadInitialSession } from '#core/auth/index.ts';
import { currentPageProvider, pageOpened, startNavigation } from '#core/navigation/navigator.ts';
import { matchPath, readLocation } from '#core/navigation/route.ts';
import { openTokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { openKeyValueStore } from '#core/platform/key-value-store.ts';
import { connectNotifications } from '#core/platform/notifications.ts';
import { connectPhone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { isSomebodyExpected } from '#core/state/first-sight.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { sessionControllerProvider } from '#core/state/session.ts';
import { beginWorkerAhead } from '#core/storage/worker-ahead.ts';
import { crashReporter, loadTelemetry, screenCounter, startTelemetry } from '#core/telemetry/index.ts';
import { ignoreStrayTaps } from '#core/ui/buttons/stray-taps.ts';
import { loadAllIcons } from '#core/ui/icons/icon.tsx';
import { AppRoot } from './app-root.tsx';
import { connectHistory } from './browser-history.ts';
import { catchStrayErrors, reportFailedStart, reportUiError } from './error-reports.ts';
import { firstLocation, followLinks, startLink } from './incoming-links.ts';
import { prepare } from './later.tsx';
import { giveWayToNewer } from './missing-code.ts';
import { navigationRules } from './navigation-rules.ts';
import { bottomArea } from './open-pages.tsx';
import { preparePage } from './page-content.tsx';
import { routes } from './routes.ts';
import { afterFirstScreen, registerServiceWorker } from './service-worker-registration.ts';
import '#core/ui/theme/theme.css';

declare global {
  /** Written into the page itself: shows the message of a failed start. */
  var startFailed: () => void;
}

export const start = () => bootstrap().catch(reportFailedStart);

async function bootstrap() {
  catchStrayErrors();
  connectPhone();
  connectNotifications();
  const preferences = await openKeyValueStore();
  if (isSomebodyExpected(preferences)) fetchAhead();
  loadTelemetry(preferences);
  pageOpened.listen(({ path, pattern }) => {
    crashReporter.currentRoute = path;
    screenCounter.recordView(pattern);
  });
  const tokens = await openTokenStore();
  const session = await loadInitialSession(tokens, preferences);
  startAppStore(
    [
      override(appEnvironmentProvider, buildEnvironment(location.origin)),
      override(kvStoreProvider, preferences),
      override(tokenStoreProvider, tokens),
      startNavigation(navigationRules, firstLocation()),
    ],
    [override(sessionControllerProvider, session)],
  );
  if (session.kind === 'signedIn') openStore(true).catch(() => {});
  else void finishLogOut();
  startTelemetry();
  connectHistory();
  ignoreStrayTaps();
  followLinks();
  followOtherTabs();
  await prepareFirstPage().catch(() => {});
  createRoot(document.getElementById('root')!, {
    onUncaughtError: reportUiError,
    onCaughtError: reportUiError,
    onRecoverableError: reportUiError,
  }).render(<AppRoot />);
  registerServiceWorker();
  if (session.kind !== 'signedIn') setTimeout(beginWorkerAhead, afterFirstScreen);
}

/** The records come to hand while the first page is being fetched. */
const openStore = (isSignedIn = false) =>
  import('#core/storage/index.ts').then(({ openLocalStore, outdatedApp, readMarks }) => {
    outdatedApp.giveWay = giveWayToNewer;
    const opened = openLocalStore();
    if (isSignedIn) readMarks();
    return opened;
  });

/** What the first page needs comes all at once, while it is still being found out who is signed in. */
function fetchAhead() {
  const asked = matchPath(routes, readLocation(startLink())?.pathname ?? '/').at(-1);
  const page = asked?.pattern.startsWith('/app/') ? asked.route.name : 'home';
  const parts = [openStore(), preparePage(page), prepare(bottomArea)];
  // Whoever needs a part asks again, and says so when it cannot be had.
  for (const part of parts) part.catch(() => {});
  // Home has its own.
  if (page !== 'home') loadAllIcons();
}

/** The first page appears whole. Without its code the app appears all the same and says so. */
async function prepareFirstPage() {
  const { name, aboveShell } = appStore().get(currentPageProvider)!.route;
  await Promise.all([preparePage(name), !aboveShell && prepare(bottomArea)]);
}
