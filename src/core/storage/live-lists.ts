// Live lists: read once, then patched with what changed. Records that did not change stay the same objects, so whoever
// compares by identity has nothing to do.
import { type Atom, atom, type Getter, type Setter } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { equal } from '#core/model/equal.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { type Exchange, exchangeEntries, sortNewestFirst } from '#core/model/newest-first.ts';
import type { Doc } from '#core/model/record.ts';
import { now } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { askWithinPeriod, listsChanged, storeOpened } from './connection.ts';
import { decode } from './decode.ts';
import { StoreError } from './errors.ts';
import type { ListChange, ListPart } from './lists.ts';

type Changes<T> = Map<string, T | null>;

const mostExchanges = 200;

/** What is on the device of a list, by id, in the order in which it was read and came in. */
type Held<T> = Map<string, T>;

/** Gives what took the place of what. */
function takeIn<T extends object>(held: Held<T>, changes: Changes<T>): readonly Exchange<T>[] {
  const exchanges: Exchange<T>[] = [];
  for (const [id, change] of changes) {
    const before = held.get(id);
    if (before ? change && equal(before, change) : !change) continue;
    if (change) held.set(id, change);
    else held.delete(id);
    exchanges.push([before, change]);
  }
  changes.clear();
  return exchanges;
}

/** What came from the server is shown in strides, so that a long download does not redraw the page at every step. */
const strideMs = 250;

/** The one of which a household has thousands. */
const longList = 'transaction';

/** From so many entries on it takes a moment to work out everything that follows from a list. */
const longFrom = 1000;

/** A slow phone needs a while for a picture; a page that is covered draws none. */
const longestPictureMs = 250;

/** Completes when the page has drawn what it knows by now; out of sight it draws nothing. */
const nextPicture = () =>
  new Promise<void>((resolve) => {
    if (globalThis.document?.hidden) return resolve();
    globalThis.requestAnimationFrame?.(() => setTimeout(resolve));
    setTimeout(resolve, longestPictureMs);
  });

interface Follower {
  restart(): void;
  take(change: ListChange): void;
  /** One's own change stands among the newest at once. Gives whether the whole list is to follow a picture later. */
  showEarly(): boolean;
  show(get: Getter, set: Setter): void;
}

const lists = new Map<string, Follower>();

/** In one step: what joins several lists is worked out once, and never sees one change without the other. */
const showAll = atom(null, (get, set) => {
  for (const list of lists.values()) list.show(get, set);
});

let stride: ReturnType<typeof setTimeout> | undefined;

/** Shows at once what came in so far, for whoever is about to say that everything is here. */
export function catchUpLists() {
  clearTimeout(stride);
  stride = undefined;
  appStore().set(showAll);
}

listsChanged.listen(({ changes, own, waitUntil }) => {
  const changed = changes.flatMap((change) => {
    const list = lists.get(change.list);
    list?.take(change);
    return list ?? [];
  });
  if (!own) stride ??= setTimeout(catchUpLists, strideMs);
  // Sums, charts and whatever else follows from a long list would hold the row up.
  else if (changed.filter((list) => list.showEarly()).length > 0) waitUntil(nextPicture().then(catchUpLists));
  else catchUpLists();
});

/** Reads again what is being watched, after the store changed behind the lists. */
export function restartLists() {
  for (const list of lists.values()) list.restart();
}
storeOpened.listen(restartLists);

/** The list as one signed-in period sees it. */
interface Period<T> {
  /** After a failure the next chance is when the store opens or somebody signs in. */
  state: 'waiting' | 'reading' | 'whole' | 'failed';
  /** What came in while the list was being read, or since it was last shown. */
  readonly pending: Changes<T>;
  readonly held: Held<T>;
}

const idOfRecord = (entry: unknown) => (entry as { readonly id: string }).id;

export interface LiveList<T> {
  /** Newest first; undefined until the whole list was read for the first time. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  /** The same, but of a long list its newest entries already while the others are still being read. */
  readonly beginningProvider: Atom<readonly T[] | undefined>;
  /** The same, but as soon as everything of this month and the one before is there; so it stays until the whole is. */
  readonly lastMonthsProvider: Atom<readonly T[] | undefined>;
  /** The same with everything of the last year and a month. */
  readonly lastYearProvider: Atom<readonly T[] | undefined>;
  /** The same with another year, for what is compared with the year before. */
  readonly lastYearsProvider: Atom<readonly T[] | undefined>;
}

const lastYearMs = (366 + 31) * dayMs;
const lastYearsMs = lastYearMs + 366 * dayMs;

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
  const lastMonths = atom<readonly T[] | undefined>(undefined);
  const lastYear = atom<readonly T[] | undefined>(undefined);
  const lastYears = atom<readonly T[] | undefined>(undefined);
  const periods = new WeakMap<AppStore, Period<T>>();
  const readAll = ({ entries }: ListPart) => (JSON.parse(entries) as Doc[]).map(read).filter((entry) => entry !== null);

  /** The list with what came in; the very same list when that changes nothing. */
  function patched(get: Getter, { held, pending }: Period<T>): readonly T[] {
    const list = get(early) ?? get(shown)!.entries;
    const exchanges = takeIn(held, pending);
    if (exchanges.length === 0) return list;
    return exchanges.length > mostExchanges ? sortNewestFirst([...held.values()]) : exchangeEntries(list, exchanges);
  }

  async function start(store: AppStore) {
    const before = periods.get(store)?.held;
    const held: Held<T> = new Map();
    const stretches = [
      [lastMonths, jalaliMonthStart(addMonths(yearMonthOf(now()), -1)).toISOString()],
      [lastYear, new Date(now() - lastYearMs).toISOString()],
      [lastYears, new Date(now() - lastYearsMs).toISOString()],
    ] as const;
    const period: Period<T> = { state: 'waiting', pending: new Map(), held };
    periods.set(store, period);
    try {
      const ask = askWithinPeriod();
      let coming = ask('readList', name);
      // A page that is busy with its first picture need not come back for it.
      let second = name === longList ? ask('readList', name, 'first') : undefined;
      second?.catch(() => {});
      for (let isWhole = false; !isWhole; ) {
        const part = await coming;
        period.state = 'reading';
        isWhole = !part.next;
        // The worker reads the next part while this one is taken in.
        if (part.next) coming = second ?? ask('readList', name, part.next);
        second = undefined;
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
      takeIn(held, period.pending);
      store.set(shown, { entries: sortNewestFirst([...held.values()]), isWhole: true });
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
    take({ ids, entries }) {
      const period = periods.get(appStore());
      if (!period || period.state === 'failed') return;
      const changed: (Doc | null)[] = JSON.parse(entries);
      ids.forEach((id, index) => {
        const entry = changed[index];
        period.pending.set(id, entry ? read(entry) : null);
      });
    },
    showEarly() {
      const store = appStore();
      const period = periods.get(store);
      if (period && store.get(shown)?.isWhole === false) renewBeginning(store);
      if (period?.state !== 'whole' || period.held.size < longFrom) return false;
      store.set(early, patched(store.get, period));
      return true;
    },
    show(get, set) {
      const period = periods.get(appStore());
      if (period?.state !== 'whole') return;
      const before = get(shown)!.entries;
      const entries = patched(get, period);
      if (entries !== before) set(shown, { entries, isWhole: true });
      set(early, undefined);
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
    lastMonthsProvider: wholeOr(lastMonths),
    lastYearProvider: wholeOr(lastYear),
    lastYearsProvider: wholeOr(lastYears),
  };
}
