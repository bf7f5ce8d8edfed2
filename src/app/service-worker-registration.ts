// Lets the built app open without the network from the second visit on.

/** The first screen comes first; then there is time to keep the rest of the app. */
const startAfter = 3000;

export function registerServiceWorker() {
  const { serviceWorker } = navigator;
  if (!import.meta.env.PROD || !serviceWorker) return;
  setTimeout(async () => {
    try {
      await serviceWorker.register('/service-worker.js');
      const { active } = await serviceWorker.ready;
      active?.postMessage('started');
    } catch (error) {
      console.warn('The app will not open offline.', error);
    }
  }, startAfter);
}
