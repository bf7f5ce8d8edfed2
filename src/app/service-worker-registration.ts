// Keeps the built app on the phone. From the second start on it opens from there, and a new build with the start after
// the one in which it has come.
import { onlineChanged, resumed } from '#core/platform/phone.ts';

/** In ms. The first screen comes first, its fonts included; then there is time for the rest of the app. */
export const afterFirstScreen = 3000;

export function registerServiceWorker() {
  setTimeout(() => {
    void keepApp();
    resumed.listen(keepApp);
    onlineChanged.listen((isOnline) => isOnline && keepApp());
  }, afterFirstScreen);
}

/** Completes when the server's newest build is whole on the phone, so that the next start opens it; false when it is not. */
export async function keepApp(): Promise<boolean> {
  const { serviceWorker } = navigator;
  if (!import.meta.env.PROD || !serviceWorker) return false;
  try {
    const registration = await serviceWorker.register('/service-worker.js');
    // Without a network the one that is here goes on.
    await registration.update().catch(() => {});
    const worker = registration.installing ?? registration.waiting ?? registration.active!;
    await whenActive(worker);
    const { port1, port2 } = new MessageChannel();
    worker.postMessage('keep', [port2]);
    return await new Promise((resolve) => {
      port1.onmessage = ({ data }) => resolve(data);
      // The browser may end the worker while it fetches.
      port1.addEventListener('close', () => resolve(false));
    });
  } catch (error) {
    console.warn('The app will not open offline.', error);
    return false;
  }
}

/** A new one waits until the one before has answered its last question, and must not be kept waiting by further ones. */
const whenActive = (worker: ServiceWorker) =>
  new Promise<void>((resolve) => {
    const look = () => ['activated', 'redundant'].includes(worker.state) && resolve();
    worker.addEventListener('statechange', look);
    look();
  });
