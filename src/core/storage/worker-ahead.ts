// The worker that holds the store's file. It may begin long before the store is opened; whoever signs in loads this, and
// nothing else of the store.

export const usualName = 'varnudex';

declare global {
  /** The page itself may have begun it, before the app's scripts were here. */
  var begunStoreWorker: Worker | undefined;
}

const newWorker = (name: string) => new Worker(new URL('./store-worker.ts', import.meta.url), { type: 'module', name });

let isTaken = false;

/** Fetches all that the store needs to open, so that who signs in can go on without a network at once. */
export function beginWorkerAhead() {
  if (isTaken) return;
  globalThis.begunStoreWorker ??= newWorker(usualName);
  globalThis.begunStoreWorker.onerror = () => {
    globalThis.begunStoreWorker = undefined;
  };
}

export function takeWorker(name: string): Worker {
  isTaken = true;
  const begun = globalThis.begunStoreWorker;
  globalThis.begunStoreWorker = undefined;
  return begun ?? newWorker(name);
}
