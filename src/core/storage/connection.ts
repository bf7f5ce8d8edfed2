// The page's end of the store: sends the calls in order, each in the name of the signed-in person, and hands on what
// they changed.
import { now, Signal } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { StoreError, type StoreRefusal } from './errors.ts';
import type { ListChange } from './lists.ts';
import type { Reply } from './local-store.ts';
import type { CallName, StoreCalls } from './store-calls.ts';

/** The store on the other side: a worker with the file, or one in memory in a test. */
export interface StorePort {
  call(name: CallName, args: readonly unknown[], now: string, user?: string): Promise<Reply>;
}

export type AskStore = <K extends CallName>(name: K, ...args: Parameters<StoreCalls[K]>) => ReturnType<StoreCalls[K]>;

export interface ListsChange {
  readonly changes: readonly ListChange[];
  /** False for what came from the server. */
  readonly own: boolean;
  /** Whoever made the change goes on only then: it counts on seeing it. */
  waitUntil(shown: Promise<unknown>): void;
}

/** What a call changed in the lists that the page follows. */
export const listsChanged = new Signal<ListsChange>();
/** The store was opened, for the first time or after another tab had it. */
export const storeOpened = new Signal();

let opening = Promise.withResolvers<StorePort>();
let openPort: StorePort | undefined;
let isOpen = false;
let wipes = 0;

/** Ends the wait of the calls that came before, and settles it for those that follow. */
function settle(settleOne: (calls: PromiseWithResolvers<StorePort>) => void) {
  settleOne(opening);
  opening = Promise.withResolvers();
  opening.promise.catch(() => {});
  settleOne(opening);
}

/** The file is being opened: what the page asks by now lies before the store already when it is open. */
export function storeOpens(port: StorePort) {
  openPort = port;
  settle((calls) => calls.resolve(port));
}

export function storeIsOpen(port: StorePort) {
  storeOpens(port);
  isOpen = true;
  storeOpened.send();
}

export function storeIsClosed(reason: StoreRefusal) {
  openPort = undefined;
  isOpen = false;
  settle((calls) => calls.reject(new StoreError(reason)));
}

/** Waits through the time in which another tab has the store. */
export async function whenOpen(): Promise<void> {
  if (isOpen) return;
  const { promise, resolve } = Promise.withResolvers<void>();
  const stop = storeOpened.listen(resolve);
  await promise;
  stop();
}

/** What may be asked while nobody is signed in. */
const ofNobody: readonly CallName[] = ['wipe', 'countUnsent'];

async function ask(name: CallName, args: readonly unknown[]): Promise<unknown> {
  const user = appStore().get(signedInUserProvider)?.userId;
  const time = new Date(now()).toISOString();
  if (!user && !ofNobody.includes(name)) throw new StoreError('signedOut');
  // It works while the page does.
  const port = openPort ?? (await opening.promise);
  const { value, changes } = await port.call(name, args, time, user);
  if (changes.length > 0) {
    const shown: Promise<unknown>[] = [];
    listsChanged.send({ changes, own: name !== 'applyPages', waitUntil: (promise) => shown.push(promise) });
    if (shown.length > 0) await Promise.all(shown);
  }
  return value;
}

export const askStore: AskStore = (name, ...args) => ask(name, args) as never;

/** Emptied in one step; work that began before cannot fill the store again. */
export async function wipeStore() {
  wipes++;
  await askStore('wipe');
}

/** For work that takes a while: its calls are refused once the store was wiped or another person's time began. */
export function askWithinPeriod(): AskStore {
  const period = appStore();
  const begun = wipes;
  return (name, ...args) => {
    if (appStore() !== period || wipes !== begun) throw new StoreError('signedOut');
    return askStore(name, ...args);
  };
}
