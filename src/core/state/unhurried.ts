// What only tells something about the records follows them a moment later: no tap waits for a sentence. All of it moves in one
// step, so that no two sentences speak of different moments. A deferred atom.
import { type Atom, atom, type Getter, type Setter } from 'jotai';
import { appStore } from './app-store.ts';

/** By then the row is there, and the form has gone. */
const laterMs = 300;

type Follow = (get: Getter, set: Setter) => void;

const behind = new Set<Follow>();

const followAll = atom(null, (get, set) => {
  for (const follow of behind) follow(get, set);
  behind.clear();
});

export const followNow = () => appStore().set(followAll);

function followLater(follow: Follow) {
  if (behind.size === 0) setTimeout(followNow, laterMs);
  behind.add(follow);
}

/** The value that a source had a moment ago. What is known for the first time is there at once. */
export function unhurried<T>(source: Atom<T>): Atom<T> {
  /** Null while nobody watches: whoever asks then is told the latest. */
  const shown = atom<{ readonly value: T } | null>(null);
  const follow: Follow = (get, set) => get(shown) && set(shown, { value: get(source) });
  shown.onMount = (show) => {
    const store = appStore();
    const stop = store.sub(source, () => {
      if (store.get(shown)?.value === undefined) show({ value: store.get(source) });
      else followLater(follow);
    });
    show({ value: store.get(source) });
    return () => {
      stop();
      behind.delete(follow);
      show(null);
    };
  };
  return atom((get) => {
    const held = get(shown);
    return held ? held.value : get(source);
  });
}
