// Live lists: read once, then patched with what changed. Records that did not change stay the same objects, so whoever
// compares by identity has nothing to do.
import { type Atom, atom } from 'jotai';
import { equal } from '#core/model/equal.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { askWithinPeriod, listsChanged, storeOpened } from './connection.ts';
import { StoreError } from './errors.ts';
import type { ListChange, ListPart } from './lists.ts';

type Changes<T> = Map<string, T | null>;

/** The list with the changes in it; the very same list when they change nothing. */
function patchList<T>(list: readonly T[], changes: Changes<T>, idOf: (entry: T) => string): readonly T[] {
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

interface Follower {
  restart(): void;
  take(change: ListChange, own: boolean): void;
}

const lists = new Map<string, Follower>();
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
  /** After a failure the next chance is when the store opens or somebody signs in. */
  state: 'waiting' | 'read' | 'failed';
  /** What came in since the list was last shown. */
  pending: Changes<T>;
  stride?: ReturnType<typeof setTimeout> | undefined;
}

const idOfRecord = (entry: unknown) => (entry as { readonly id: string }).id;

export interface LiveList<T> {
  /** Undefined until the whole list was read for the first time. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  /** The same, but of a long list its newest entries already while the others are still being read. */
  readonly beginningProvider: Atom<readonly T[] | undefined>;
}

/**
 * @param name of the collection; each has one live list
 * @param read for collections that the store does not decode itself
 */
export function liveList<T>(
  name: string,
  idOf: (entry: T) => string = idOfRecord,
  read: (entry: unknown) => T = (entry) => entry as T,
): LiveList<T> {
  const shown = atom<{ readonly entries: readonly T[]; readonly isWhole: boolean } | undefined>(undefined);
  const periods = new WeakMap<AppStore, Period<T>>();
  const readAll = ({ entries }: ListPart) => (JSON.parse(entries) as unknown[]).map(read);

  function show(store: AppStore, period: Period<T>) {
    clearTimeout(period.stride);
    period.stride = undefined;
    const list = store.get(shown);
    if (!list?.isWhole || period.pending.size === 0) return;
    const entries = patchList(list.entries, period.pending, idOf);
    if (entries !== list.entries) store.set(shown, { entries, isWhole: true });
    period.pending = new Map();
  }

  async function start(store: AppStore) {
    const period: Period<T> = { state: 'waiting', pending: new Map() };
    periods.set(store, period);
    try {
      const ask = askWithinPeriod();
      const found = new Map<string, T>();
      let coming = ask('readList', name);
      for (let isWhole = false; !isWhole; ) {
        const part = await coming;
        period.state = 'read';
        isWhole = !part.next;
        // The worker reads the next part while this one is taken in.
        if (part.next) coming = ask('readList', name, part.next);
        for (const entry of readAll(part)) found.set(idOf(entry), entry);
        if (!isWhole && !store.get(shown)) store.set(shown, { entries: [...found.values()], isWhole });
      }
      if (periods.get(store) !== period) return;
      const before = store.get(shown);
      const entries = [...found.values()];
      store.set(shown, { entries: before?.isWhole ? reuse(before.entries, entries, idOf) : entries, isWhole: true });
      show(store, period);
    } catch (error) {
      period.state = 'failed';
      if (!(error instanceof StoreError)) console.error(`the list ${name} could not be read`, error);
    }
  }

  /** A change may bring another record among the newest. */
  async function renewBeginning(store: AppStore) {
    try {
      const entries = readAll(await askWithinPeriod()('readList', name));
      if (!store.get(shown)?.isWhole) store.set(shown, { entries, isWhole: false });
    } catch (error) {
      if (!(error instanceof StoreError)) throw error;
    }
  }

  lists.set(name, {
    restart() {
      const period = periods.get(appStore());
      if (period && period.state !== 'waiting') start(appStore());
    },
    take({ ids, entries }, own) {
      const store = appStore();
      const period = periods.get(store);
      if (!period || period.state === 'failed') return;
      const changed: unknown[] = JSON.parse(entries);
      ids.forEach((id, index) => {
        period.pending.set(id, changed[index] === null ? null : read(changed[index]));
      });
      if (!own) period.stride ??= setTimeout(() => show(store, period), strideMs);
      else if (store.get(shown)?.isWhole === false) renewBeginning(store);
      else show(store, period);
    },
  });

  const followed = atom((get) => {
    const list = get(shown);
    const state = periods.get(appStore())?.state ?? 'failed';
    if (!list && get(signedInUserProvider) && state === 'failed') start(appStore());
    return list;
  });
  return {
    listProvider: atom((get) => {
      const list = get(followed);
      return list?.isWhole ? list.entries : undefined;
    }),
    beginningProvider: atom((get) => get(followed)?.entries),
  };
}

function reuse<T>(before: readonly T[], found: readonly T[], idOf: (entry: T) => string): readonly T[] {
  const held = new Map(before.map((entry) => [idOf(entry), entry]));
  return found.map((entry) => {
    const same = held.get(idOf(entry));
    return same !== undefined && equal(same, entry) ? same : entry;
  });
}
