// One tab has the store at a time. The others say so and may ask for it; a tab that is asked lets go in good order.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';

export type StoreOwnership = 'opening' | 'here' | 'elsewhere' | 'failed';

const lockName = 'varnu-store';
/** A page that has just been reloaded may hold the lock a moment longer: no reason to speak of another tab. */
const patienceMs = 700;

let ownership: StoreOwnership = 'opening';
const announced = atom<StoreOwnership | undefined>(undefined);

/** Whether this tab has the store. */
export const storeOwnershipProvider = atom((get) => get(announced) ?? ownership);

function setOwnership(value: StoreOwnership) {
  ownership = value;
  appStore().set(announced, value);
}

export interface StoreKeeper {
  open(): Promise<void>;
  close(): Promise<void>;
  /** Another tab has the store. */
  refuseCalls(): void;
}

let channel: BroadcastChannel | undefined;

/**
 * Waits for the store, opens it and keeps it until another tab asks. Then it closes the store and waits again, so the
 * store comes back by itself when the other tab is gone.
 */
export async function holdStore(keeper: StoreKeeper) {
  let asked = new AbortController();
  channel = new BroadcastChannel(lockName);
  // Whoever has the store lets go; whoever waits for it goes to the end of the line.
  channel.addEventListener('message', () => asked.abort());
  const isElsewhere = () => {
    setOwnership('elsewhere');
    keeper.refuseCalls();
  };
  for (;;) {
    asked = new AbortController();
    const { signal } = asked;
    let isWaiting = true;
    // A busy phone may be late although nobody else has the store.
    const look = async () => {
      const isTaken = (await navigator.locks.query()).held?.some(({ name }) => name === lockName);
      if (!isWaiting) return;
      if (isTaken) isElsewhere();
      else setTimeout(look, patienceMs);
    };
    setTimeout(look, patienceMs);
    const held = async () => {
      isWaiting = false;
      await keeper.open();
      setOwnership('here');
      if (!signal.aborted) await new Promise((resolve) => signal.addEventListener('abort', resolve));
      isElsewhere();
      await keeper.close();
    };
    try {
      await navigator.locks.request(lockName, { signal }, held);
    } catch (error) {
      isWaiting = false;
      if (signal.aborted) continue;
      setOwnership('failed');
      throw error;
    }
  }
}

/** "Use here": asks the tab that has the store to let go; the store then opens by itself. */
export const takeStoreHere = () => channel?.postMessage('release');
