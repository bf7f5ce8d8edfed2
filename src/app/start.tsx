// Start-up: everything that the first frame needs without waiting, in a fixed order; then the app appears.
import { createRoot } from 'react-dom/client';
import { loadInitialSession, openTokenStore } from '#core/auth/index.ts';
import { startNavigation } from '#core/navigation/navigator.ts';
import { tokenStoreProvider } from '#core/network/index.ts';
import { openKeyValueStore } from '#core/platform/key-value-store.ts';
import { connectPhone } from '#core/platform/phone.ts';
import { override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { sessionControllerProvider } from '#core/state/session.ts';
import { AppRoot } from './app-root.tsx';
import { connectHistory } from './browser-history.ts';
import { catchStrayErrors, reportUiError } from './error-reports.ts';
import { navigationRules } from './navigation-rules.ts';
import { registerServiceWorker } from './service-worker-registration.ts';
import '#core/ui/theme/theme.css';

declare global {
  /** Written into the page itself: shows the message of a failed start. */
  var startFailed: () => void;
}

export async function start() {
  try {
    await bootstrap();
  } catch (error) {
    console.error('The app could not start.', error);
    startFailed();
  }
}

async function bootstrap() {
  catchStrayErrors();
  connectPhone();
  const preferences = await openKeyValueStore();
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
  connectHistory();
  createRoot(document.getElementById('root')!, {
    onUncaughtError: reportUiError,
    onCaughtError: reportUiError,
    onRecoverableError: reportUiError,
  }).render(<AppRoot />);
  registerServiceWorker();
}

/** The first signed-in period begins at the link that opened the app, every later one at the entrance. */
function firstLocation() {
  let asked: string | undefined = location.pathname + location.search;
  return () => {
    const first = asked ?? '/';
    asked = undefined;
    return first;
  };
}
