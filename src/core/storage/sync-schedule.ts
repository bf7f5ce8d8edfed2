// Decides when the device and the server are brought together: soon after a change, at once when somebody signs in, comes
// back to the app or gets a network, and again after a failure, less and less often.
import { atom } from 'jotai';
import { type ApiError, apiClientProvider } from '#core/network/index.ts';
import { now, onlineChanged, resumed, Signal } from '#core/platform/phone.ts';
import { patienceMs } from '#core/platform/silence.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { followNow } from '#core/state/unhurried.ts';
import { askStore, askWithinPeriod, storeOpened } from './connection.ts';
import { StoreError } from './errors.ts';
import { catchUpLists } from './live-lists.ts';
import { type GivenUp, runSync, type SyncRunResult, type SyncWorld, sendFiles } from './sync-run.ts';

export type SyncPhase = 'idle' | 'running' | 'success' | 'failure';

export const scheduleProvider = atom<{ readonly phase: SyncPhase; readonly error: ApiError | undefined }>({
  phase: 'idle',
  error: undefined,
});
/** When everything was last read from the server, and whether it ever was to the end. */
export const marksProvider = atom<{ readonly lastSynced: number | undefined; readonly bootstrapped: boolean }>({
  lastSynced: undefined,
  bootstrapped: false,
});
/** Whether the device has ever read everything, so that what is missing here is missing everywhere. */
export const bootstrappedProvider = atom((get) => get(marksProvider).bootstrapped);
/** How many runs changed each kind of record since this period began. */
export const collectionChangeCountsProvider = atom<ReadonlyMap<string, number>>(new Map());

/**
 * Until when this device knows what the server knows, by the server's own clock: what happens by itself may happen up to
 * then, whatever time the phone believes it is. Undefined until everything was read once since the app was opened.
 */
export const heardUntilProvider = atom<number | undefined>(undefined);

/** The server refused a change for good, and the device went back to how it was. */
export const changeGivenUp = new Signal<GivenUp>();

const nothing = { changed: new Set<string>(), isPartial: false, pushError: undefined, serverTime: undefined };

/** The server answered a run. */
const heard = new Signal();

function presentWorld(): SyncWorld {
  const client = appStore().get(apiClientProvider);
  const request: typeof client.request = async (...asked) => {
    const answer = await client.request(...asked);
    heard.send();
    return answer;
  };
  return { ask: askWithinPeriod(), client: { ...client, request }, onGivenUp: (op) => changeGivenUp.send(op) };
}

/** A run may wait for minutes. Whoever looks learns earlier that the server is silent, and at once that it is back. */
function tellSilence(period: AppStore): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      period.set(scheduleProvider, { phase: 'failure', error: { kind: 'network' } });
    }, patienceMs);
  };
  const stop = heard.listen(() => {
    period.set(scheduleProvider, (held) => (held.error ? { phase: 'running', error: undefined } : held));
    wait();
  });
  wait();
  return () => {
    clearTimeout(timer);
    stop();
  };
}

async function run(): Promise<SyncRunResult> {
  const period = appStore();
  if (!period.get(signedInUserProvider)) return { ...nothing, pullError: { kind: 'unauthorized' } };
  const world = presentWorld();
  const { ask } = world;
  try {
    const result = await runSync(world);
    const marks = await ask('marks');
    catchUpLists();
    // From now on it counts as known what the household has: nothing may tell of a moment ago.
    if (marks.bootstrapped && !period.get(bootstrappedProvider)) followNow();
    period.set(marksProvider, marks);
    if (!result.pullError && !result.isPartial) period.set(heardUntilProvider, result.serverTime ?? now());
    if (result.changed.size > 0) {
      period.set(collectionChangeCountsProvider, (counts) => {
        const next = new Map(counts);
        for (const kind of result.changed) next.set(kind, (next.get(kind) ?? 0) + 1);
        return next;
      });
    }
    return result;
  } catch (cause) {
    return { ...nothing, pullError: { kind: 'unknown', cause } };
  }
}

let current: Promise<SyncRunResult> | undefined;
let following: Promise<SyncRunResult> | undefined;

function begin(): Promise<SyncRunResult> {
  current = run().finally(() => {
    current = undefined;
  });
  return current;
}

/** The result of a run that begins now or, while one is under way, right after it. */
export function syncFresh(): Promise<SyncRunResult> {
  if (!current) return begin();
  following ??= current.then(() => {
    following = undefined;
    return begin();
  });
  return following;
}

const debounceMs = 800;
const retryDelaysMs = [5_000, 10_000, 20_000, 40_000, 60_000];

let isStarted = false;
let debounce: ReturnType<typeof setTimeout> | undefined;
let retry: ReturnType<typeof setTimeout> | undefined;
let failures = 0;
let underWay = 0;

/** Asks for a run: shortly after the last of several changes, or at once. */
export function requestSync({ now = false }: { readonly now?: boolean } = {}) {
  if (!isStarted) return;
  clearTimeout(debounce);
  debounce = setTimeout(scheduledRun, now ? 0 : debounceMs, now);
}

/** @param isAskedFor whoever tries again sees that something happens; else the last failure holds until the server answers */
async function scheduledRun(isAskedFor = false) {
  const period = appStore();
  if (!period.get(signedInUserProvider)) return;
  underWay++;
  period.set(scheduleProvider, ({ error }) => ({ phase: 'running', error: isAskedFor ? undefined : error }));
  const stopTelling = tellSilence(period);
  const { pullError, pushError, isPartial } = await syncFresh();
  stopTelling();
  underWay--;
  if (appStore() !== period || !isStarted) return;
  const error = pullError ?? pushError;
  period.set(scheduleProvider, { phase: underWay > 0 ? 'running' : error ? 'failure' : 'success', error });
  clearTimeout(retry);
  if (error) tryLater();
  else {
    if (isPartial) requestSync({ now: true });
    void sendPhotos(period);
  }
}

function tryLater() {
  clearTimeout(retry);
  retry = setTimeout(scheduledRun, retryDelaysMs[Math.min(failures, retryDelaysMs.length - 1)]);
  failures++;
}

/** The periods whose photos are on their way. */
const sending = new WeakSet<AppStore>();

/** They travel beside the runs: on a weak line they must not hold up a payment, nor what others changed. */
async function sendPhotos(period: AppStore) {
  if (sending.has(period)) return;
  sending.add(period);
  try {
    const { answered, isCutOff } = await sendFiles(presentWorld());
    if (appStore() !== period || !isStarted) return;
    if (isCutOff) return tryLater();
    failures = 0;
    // The records now count them.
    if (answered > 0) requestSync({ now: true });
  } catch (error) {
    if (!(error instanceof StoreError)) throw error;
  } finally {
    sending.delete(period);
  }
}

/** Whoever has records here may be shown them as soon as this is known. */
export async function readMarks() {
  const period = appStore();
  try {
    period.set(marksProvider, await askStore('marks'));
  } catch (error) {
    if (!(error instanceof StoreError)) throw error;
  }
}

function tryAfresh() {
  failures = 0;
  clearTimeout(retry);
  requestSync({ now: true });
}

/** Keeps the device in step until the returned function is called. */
export function startSync(): () => void {
  isStarted = true;
  const stops = [
    resumed.listen(() => {
      clearTimeout(debounce);
      void scheduledRun();
    }),
    onlineChanged.listen((online) => online && tryAfresh()),
    // Calls that waited for the store go on by themselves.
    storeOpened.listen(() => underWay === 0 && tryAfresh()),
  ];
  if (!appStore().get(bootstrappedProvider)) readMarks();
  tryAfresh();
  return () => {
    isStarted = false;
    clearTimeout(debounce);
    clearTimeout(retry);
    for (const stop of stops) stop();
  };
}
