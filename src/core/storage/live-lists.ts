// Live lists: read once, then patched with what changed. Records that did not change stay the same objects, so whoever
// compares by identity has nothing to do.
import { type Atom, atom } from 'jotai';
import { equal } from '#core/model/equal.ts';
import { type Exchange, exchangeEntries, sortNewestFirst } from '#core/model/newest-first.ts';
import type { Doc } from '#core/model/record.ts';
import { now } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { askWithinPeriod, listsChanged, storeOpened } from './connection.ts';
import { decode } from './decode.ts';
import { StoreError } from './errors.ts';
import type { ListChange, ListPart } from './lists.ts';
import { queueList } from './store.ts';

type Changes<T> = Map<string, T | null>;

const mostExchanges = 200;

/** What is on the device of a list, by id, in the order in which it was read and came in. */
type Held<T> = Map<string, T>;

/** Takes the changes in. Gives the list with them in it; the very same list when they change nothing. */
function patchList<T extends object>(list: readonly T[], held: Held<T>, changes: Changes<T>): readonly T[] {
  const exchanges: Exchange<T>[] = [];
  for (const [id, change] of changes) {
    const before = held.get(id);
    if (before ? change && equal(before, change) : !change) continue;
    if (change) held.set(id, change);
    else held.delete(id);
    exchanges.push([before, change]);
  }
  if (exchanges.length === 0) return list;
  return exchanges.length > mostExchanges ? sortNewestFirst([...held.values()]) : exchangeEntries(list, exchanges);
}

/** What came from the server is shown in strides, so that a long download does not redraw the page at every step. */
const strideMs = 250;

/** From so many entries on it takes a moment to work out everything that follows from a list. */
const longFrom = 1000;

/** Completes when the page has drawn what it knows by now; out of sight it draws nothing. */
const nextPicture = () =>
  new Promise<void>((resolve) => {
    if (globalThis.document?.hidden) return resolve();
    globalThis.requestAnimationFrame?.(() => setTimeout(resolve));
    setTimeout(resolve, 50);
  });

interface Follower {
  restart(): void;
  catchUp(): void;
  /** Gives a promise when it does not show everything at once. */
  take(change: ListChange, own: boolean): Promise<void> | undefined;
}

const lists = new Map<string, Follower>();
listsChanged.listen(({ changes, own, waitUntil }) => {
  for (const change of changes) {
    const shown = lists.get(change.list)?.take(change, own);
    if (shown) waitUntil(shown);
  }
});
/** Reads again what is being watched, after the store changed behind the lists. */
export function restartLists() {
  for (const list of lists.values()) list.restart();
}
storeOpened.listen(restartLists);

/** Shows at once what came in so far, for whoever is about to say that everything is here. */
export function catchUpLists() {
  for (const list of lists.values()) list.catchUp();
}

/** The list as one signed-in period sees it. */
interface Period<T> {
  /** After a failure the next chance is when the store opens or somebody signs in. */
  state: 'waiting' | 'reading' | 'whole' | 'failed';
  /** What came in while the list was being read, or since it was last shown. */
  pending: Changes<T>;
  readonly held: Held<T>;
  stride?: ReturnType<typeof setTimeout> | undefined;
}

const idOfRecord = (entry: unknown) => (entry as { readonly id: string }).id;

export interface LiveList<T> {
  /** Newest first; undefined until the whole list was read for the first time. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  /** The same, but of a long list its newest entries already while the others are still being read. */
  readonly beginningProvider: Atom<readonly T[] | undefined>;
  /** The same, but as soon as everything of the last year and a month is there; so it stays until the whole is. */
  readonly lastYearProvider: Atom<readonly T[] | undefined>;
  /** The same with another year, for what is compared with the year before. */
  readonly lastYearsProvider: Atom<readonly T[] | undefined>;
}

const day = 86_400_000;
const lastYearMs = (366 + 31) * day;
const lastYearsMs = lastYearMs + 366 * day;

/**
 * @param name of the collection; each has one live list
 * @param read gives null for what cannot be shown
 */
export function liveList<T extends object>(
  name: string,
  idOf: (entry: T) => string = idOfRecord,
  read: (entry: Doc) => T | null = (entry) => decode(name, entry) as T | null,
): LiveList<T> {
  const shown = atom<{ readonly entries: readonly T[]; readonly isWhole: boolean } | undefined>(undefined);
  /** The list with what the person has just changed, for a moment until `shown` has it too. */
  const early = atom<readonly T[] | undefined>(undefined);
  const lastYear = atom<readonly T[] | undefined>(undefined);
  const lastYears = atom<readonly T[] | undefined>(undefined);
  const periods = new WeakMap<AppStore, Period<T>>();
  /** Not so the queue: balances join it with what the server said of the accounts at the same moment. */
  const followsLater = ({ state, held }: Period<T>) => state === 'whole' && held.size >= longFrom && name !== queueList;
  const readAll = ({ entries }: ListPart) => (JSON.parse(entries) as Doc[]).map(read).filter((entry) => entry !== null);

  function show(store: AppStore, period: Period<T>) {
    clearTimeout(period.stride);
    period.stride = undefined;
    if (period.state !== 'whole' || periods.get(store) !== period) return;
    const before = store.get(shown)!.entries;
    const entries = patched(store, period);
    if (entries !== before) store.set(shown, { entries, isWhole: true });
    store.set(early, undefined);
  }

  function patched(store: AppStore, period: Period<T>): readonly T[] {
    const entries = patchList(store.get(early) ?? store.get(shown)!.entries, period.held, period.pending);
    period.pending = new Map();
    return entries;
  }

  /** One's own change stands among the newest at once; sums, charts and whatever else follows come a picture later. */
  async function showEarly(store: AppStore, period: Period<T>) {
    store.set(early, patched(store, period));
    await nextPicture();
    show(store, period);
  }

  async function start(store: AppStore) {
    const before = periods.get(store)?.held;
    const held: Held<T> = new Map();
    const stretches = [
      [lastYear, new Date(now() - lastYearMs).toISOString()],
      [lastYears, new Date(now() - lastYearsMs).toISOString()],
    ] as const;
    const period: Period<T> = { state: 'waiting', pending: new Map(), held };
    periods.set(store, period);
    try {
      const ask = askWithinPeriod();
      let coming = ask('readList', name);
      for (let isWhole = false; !isWhole; ) {
        const part = await coming;
        period.state = 'reading';
        isWhole = !part.next;
        // The worker reads the next part while this one is taken in.
        if (part.next) coming = ask('readList', name, part.next);
        for (const entry of readAll(part)) {
          const same = before?.get(idOf(entry));
          held.set(idOf(entry), same && equal(same, entry) ? same : entry);
        }
        if (isWhole || store.get(shown)?.isWhole) continue;
        if (!store.get(shown)) store.set(shown, { entries: [...held.values()], isWhole });
        for (const [stretch, since] of stretches)
          if (!store.get(stretch) && part.next!.date < since) store.set(stretch, [...held.values()]);
      }
      if (periods.get(store) !== period) return;
      period.state = 'whole';
      store.set(early, undefined);
      store.set(shown, { entries: sortNewestFirst([...held.values()]), isWhole: true });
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
    catchUp() {
      const period = periods.get(appStore());
      if (period) show(appStore(), period);
    },
    take({ ids, entries }, own) {
      const store = appStore();
      const period = periods.get(store);
      if (!period || period.state === 'failed') return;
      const changed: (Doc | null)[] = JSON.parse(entries);
      ids.forEach((id, index) => {
        const entry = changed[index];
        period.pending.set(id, entry ? read(entry) : null);
      });
      if (!own) period.stride ??= setTimeout(() => show(store, period), strideMs);
      else if (store.get(shown)?.isWhole === false) renewBeginning(store);
      else if (followsLater(period)) return showEarly(store, period);
      else show(store, period);
    },
  });

  const followed = atom((get) => {
    const list = get(shown);
    const state = periods.get(appStore())?.state ?? 'failed';
    if (!list && get(signedInUserProvider) && state === 'failed') start(appStore());
    return list;
  });
  const wholeOr = (stretch: Atom<readonly T[] | undefined>) =>
    atom((get) => {
      const list = get(followed);
      return list?.isWhole ? list.entries : get(stretch);
    });
  return {
    listProvider: atom((get) => {
      const list = get(followed);
      return list?.isWhole ? list.entries : undefined;
    }),
    beginningProvider: atom((get) => {
      const list = get(followed);
      return get(early) ?? list?.entries;
    }),
    lastYearProvider: wholeOr(lastYear),
    lastYearsProvider: wholeOr(lastYears),
  };
}
