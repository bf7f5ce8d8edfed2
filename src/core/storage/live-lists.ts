// Live lists: read once, then patched with what changed. Records that did not change stay the same objects, so whoever
// compares by identity has nothing to do.
import { type Atom, atom } from 'jotai';
import { equal } from '#core/model/equal.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { askWithinPeriod, listsChanged, storeOpened } from './connection.ts';
import { StoreError } from './errors.ts';
import type { ListChange } from './local-store.ts';

type Changes<T> = Map<string, T | null>;

/** The list with the changes in it; the very same list when they change nothing. */
export function patchList<T>(list: readonly T[], changes: Changes<T>, idOf: (entry: T) => string): readonly T[] {
  const fresh = new Map(changes);
  const patched: T[] = [];
  let changed = false;
  for (const held of list) {
    const change = fresh.get(idOf(held));
    if (change === undefined) patched.push(held);
    else {
      fresh.delete(idOf(held));
      const isSame = change !== null && equal(held, change);
      if (change !== null) patched.push(isSame ? held : change);
      changed ||= !isSame;
    }
  }
  for (const added of fresh.values()) {
    if (added !== null) patched.push(added);
    changed ||= added !== null;
  }
  return changed ? patched : list;
}

/** What came from the server is shown in strides, so that a long download does not redraw the page at every step. */
const strideMs = 250;

interface LiveList {
  restart(): void;
  take(change: ListChange, own: boolean): void;
}

const lists = new Map<string, LiveList>();
listsChanged.listen(({ changes, own }) => {
  for (const change of changes) lists.get(change.list)?.take(change, own);
});
/** Reads again what is being watched, after the store changed behind the lists. */
export function restartLists() {
  for (const list of lists.values()) list.restart();
}
storeOpened.listen(restartLists);

/** The list as one signed-in period sees it. */
interface Period<T> {
  /** What came in since the list was last shown. */
  pending: Changes<T>;
  stride?: ReturnType<typeof setTimeout> | undefined;
  /** The store could not be read; the next chance is when it opens or somebody signs in. */
  failed?: true;
}

/** Null for a document that does not decode, which is named and left out. */
export function decodeDoc<T>(name: string, read: (doc: unknown) => T, doc: string): T | null {
  try {
    return read(JSON.parse(doc));
  } catch (error) {
    // The record's content stays out of the log.
    console.warn(`skipped unparsable ${name} row`, error instanceof TypeError ? error.message : '');
    return null;
  }
}

/** @param name of the collection; each has one live list */
export function liveList<T>(
  name: string,
  read: (doc: unknown) => T,
  idOf: (entry: T) => string,
): Atom<readonly T[] | undefined> {
  const shown = atom<readonly T[] | undefined>(undefined);
  const periods = new WeakMap<AppStore, Period<T>>();

  const decode = (doc: string) => decodeDoc(name, read, doc);

  function show(store: AppStore, period: Period<T>) {
    clearTimeout(period.stride);
    period.stride = undefined;
    const list = store.get(shown);
    if (!list) return;
    store.set(shown, patchList(list, period.pending, idOf));
    period.pending = new Map();
  }

  async function start(store: AppStore) {
    const period: Period<T> = { pending: new Map() };
    periods.set(store, period);
    try {
      const ask = askWithinPeriod();
      const entries = new Map<string, T>();
      let next = ask('readList', name, 0);
      for (let last: number | undefined = 0; last !== undefined; ) {
        const part = await next;
        last = part.last;
        // The worker reads the next stretch while this one is decoded.
        if (last !== undefined) next = ask('readList', name, last);
        for (const doc of part.docs) {
          const entry = decode(doc);
          if (entry !== null) entries.set(idOf(entry), entry);
        }
      }
      if (periods.get(store) !== period) return;
      const before = store.get(shown);
      const found = [...entries.values()];
      store.set(shown, before ? reuse(before, found, idOf) : found);
      show(store, period);
    } catch (error) {
      period.failed = true;
      if (!(error instanceof StoreError)) console.error(`the list ${name} could not be read`, error);
    }
  }

  lists.set(name, {
    restart() {
      if (periods.has(appStore())) start(appStore());
    },
    take({ ids, docs }, own) {
      const store = appStore();
      const period = periods.get(store);
      if (!period || period.failed) return;
      ids.forEach((id, index) => {
        const doc = docs[index];
        period.pending.set(id, doc == null ? null : decode(doc));
      });
      if (own) show(store, period);
      else period.stride ??= setTimeout(() => show(store, period), strideMs);
    },
  });

  return atom((get) => {
    const list = get(shown);
    const period = periods.get(appStore());
    if (!list && get(signedInUserProvider) && (!period || period.failed)) start(appStore());
    return list;
  });
}

function reuse<T>(before: readonly T[], found: readonly T[], idOf: (entry: T) => string): readonly T[] {
  const held = new Map(before.map((entry) => [idOf(entry), entry]));
  return found.map((entry) => {
    const same = held.get(idOf(entry));
    return same !== undefined && equal(same, entry) ? same : entry;
  });
}
