// Work that follows a change when a burst of them is over: a pull, an import of messages, several taps. A debounced effect.
import type { Atom } from 'jotai';
import type { AppStore } from '#core/state/app-store.ts';

const quietMs = 5000;

/** Until the returned function is called. */
export function whenQuiet(store: AppStore, changed: Atom<unknown>, work: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(work, quietMs);
  };
  const stop = store.sub(changed, wait);
  wait();
  return () => {
    clearTimeout(timer);
    stop();
  };
}
