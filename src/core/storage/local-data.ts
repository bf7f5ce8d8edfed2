// Opening the store on this device, emptying it, and what is to be said when it had to be given up.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { askStore, storeIsClosed, storeIsOpen, storeOpens, whenOpen, wipeStore } from './connection.ts';
import { StoreError } from './errors.ts';
import { restartLists } from './live-lists.ts';
import { holdStore, type StoreKeeper, takeStoreHere } from './ownership.ts';
import { removeSetAside } from './set-aside.ts';
import type { SetAside } from './store-answers.ts';
import { requestSync } from './sync-schedule.ts';
import { openWorkerPort, type WorkerPort } from './worker-port.ts';

/** The store may be opened before anybody's period begins. */
let notice: SetAside | undefined;
const told = atom<{ readonly notice: SetAside | undefined } | undefined>(undefined);

/** Set after a store that could not be used was replaced by a fresh one; setting it to undefined dismisses it. */
export const storeNoticeProvider = atom(
  (get) => (get(told) ?? { notice }).notice,
  (_get, set, value: SetAside | undefined) => {
    notice = value;
    set(told, { notice });
  },
);

let isHeld = false;

function hold() {
  if (isHeld) return;
  isHeld = true;
  let port: WorkerPort | undefined;
  const keeper: StoreKeeper = {
    async open() {
      port = await openWorkerPort(reportSetAside, undefined, storeOpens);
      storeIsOpen(port);
    },
    refuseCalls: () => storeIsClosed('elsewhere'),
    close: async () => port?.close(),
  };
  holdStore(keeper).catch((error) => {
    storeIsClosed('unavailable');
    console.error('the local store could not be opened', error);
  });
  // The page was left, and its store with it.
  addEventListener('pageshow', ({ persisted }) => persisted && location.reload());
  // Unsent changes live only here: the browser must not clear them away when space runs low.
  navigator.storage?.persist().catch(() => {});
}

function reportSetAside(report: SetAside) {
  appStore().set(storeNoticeProvider, report);
  // After the refusals of the calls that met the damage.
  setTimeout(restartLists);
  requestSync({ now: true });
}

/** Resolves once the store is open in this tab; why it is not yet, the ownership provider says. */
export async function openLocalStore(): Promise<void> {
  hold();
  await whenOpen();
}

/** For work that must be done in this tab, also when another one has the store. */
async function withStoreHere<T>(work: () => Promise<T>): Promise<T> {
  hold();
  try {
    return await work();
  } catch (error) {
    if (!(error instanceof StoreError) || error.reason !== 'elsewhere') throw error;
    takeStoreHere();
    await whenOpen();
    return work();
  }
}

/** How many changes on this device the server does not have, also while nobody is signed in. */
export const countUnsent = () => withStoreHere(() => askStore('countUnsent'));

/** Empties the device: records, queued changes, how far it had read, and what was left of a damaged store. */
export async function wipeLocalData(): Promise<void> {
  await withStoreHere(wipeStore);
  await removeSetAside();
  restartLists();
}
