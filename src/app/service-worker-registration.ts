// Lets the built app open without the network from the second visit on.
import { onlineChanged, resumed } from '#core/platform/phone.ts';

/** The first screen comes first; then there is time to keep the rest of the app. */
const startAfter = 3000;

export function registerServiceWorker() {
  if (!import.meta.env.PROD || !navigator.serviceWorker) return;
  setTimeout(() => {
    void keepApp();
    resumed.listen(keepApp);
    onlineChanged.listen((isOnline) => isOnline && keepApp());
  }, startAfter);
}

async function keepApp() {
  const { serviceWorker } = navigator;
  try {
    await serviceWorker.register('/service-worker.js');
    const { active } = await serviceWorker.ready;
    active?.postMessage('keep');
  } catch (error) {
    console.warn('The app will not open offline.', error);
  }
}
