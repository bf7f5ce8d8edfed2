// What the store's worker does: opens the file, answers the page's calls, and saves what it can of a damaged store.
import type { StoreRefusal } from './errors.ts';
import { dropBuildsBefore, dropOldestBuild } from './kept-builds.ts';
import { LocalStore, type Reply } from './local-store.ts';
import { rescueUnsent, restoreUnsent } from './rescue.ts';
import { keepSetAside } from './set-aside.ts';
import { isOfEarlierVersion, NewerStoreError, type SqlDatabase } from './sql-database.ts';
import { openStoreFile, type StoreFile } from './sqlite-file.ts';
import type { CallName } from './store-calls.ts';

export interface WorkerRequest {
  readonly id: number;
  readonly name: CallName | 'open' | 'close';
  readonly args: readonly unknown[];
  readonly now: string;
  readonly user: string | undefined;
}

/** A store that could not be used any more was set aside; everything is fetched afresh. */
export interface SetAside {
  readonly why: 'damaged' | 'newer';
  /** The copy in the origin's private file system; none when there was no room for it. */
  readonly file: string | undefined;
  /** Changes that had not reached the server and were carried over; undefined when they could not be read. */
  readonly rescued: number | undefined;
}

export type WorkerReply =
  | ({ readonly id: number } & Reply)
  | { readonly id: number; readonly refused: StoreRefusal; readonly detail: string; readonly setAside?: SetAside }
  | { readonly id: number; readonly error: unknown }
  /** Nothing can be said yet. */
  | { readonly id: number; readonly isOpen: false }
  /** Another worker has to open the file, and to answer this and what follows. */
  | { readonly id: number; readonly wasClosed: true };

const damageCodes = [11, 26];
const ioError = 10;
const fullCodes = [ioError, 13];
const lockedFileErrors = ['NoModificationAllowedError', 'InvalidStateError'];

let file: StoreFile | undefined;
let store: LocalStore | undefined;

const codeOf = (error: unknown) => ((error as { resultCode?: number }).resultCode ?? 0) & 0xff;

/** Of a file that the browser closed the first sign is an error like that of a full disk. */
const wasClosed = (error: unknown) =>
  (codeOf(error) === ioError || (error as Error).name === 'InvalidStateError') && !!file?.wasClosed();

const isFull = (error: unknown) =>
  (error as Error).name === 'QuotaExceededError' || (fullCodes.includes(codeOf(error)) && !wasClosed(error));

/** Copies of the app give way to records, one after the other. */
async function withRoom<T>(work: () => T | Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await work();
    } catch (error) {
      if (!isFull(error) || !(await dropOldestBuild())) throw error;
    }
  }
}

async function openFile() {
  // The worker of a page that has just gone may hold the file a moment longer.
  for (let patience = 40; !file; patience--) {
    try {
      // Named by the page, so that a measurement can have a store of its own.
      file = await openStoreFile(self.name);
    } catch (error) {
      if (patience === 0 || !lockedFileErrors.includes((error as Error).name)) throw error;
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
  }
}

async function openStore() {
  const db = file!.open();
  if (isEarlier(db)) await dropBuildsBefore(location.href);
  store = new LocalStore(db);
}

function isEarlier(db: SqlDatabase): boolean {
  try {
    return isOfEarlierVersion(db);
  } catch (error) {
    db.close();
    throw error;
  }
}

/** @param isLast whether no newer version of the app can be had, to which the store would belong */
async function open(isLast: boolean): Promise<SetAside | 'newer' | undefined> {
  await withRoom(openFile);
  try {
    await withRoom(openStore);
  } catch (error) {
    if (error instanceof NewerStoreError) return isLast ? setAside('newer') : 'newer';
    if (damageCodes.includes(codeOf(error))) return setAside('damaged');
    throw error;
  }
}

async function setAside(why: SetAside['why']): Promise<SetAside> {
  store?.close();
  const unsent = rescueUnsent(() => file!.open());
  const name = await keepSetAside(file!.read());
  file!.remove();
  const db = file!.open();
  store = new LocalStore(db);
  if (unsent) restoreUnsent(db, unsent);
  return { why, file: name, rescued: unsent?.count };
}

export async function answer(request: WorkerRequest): Promise<WorkerReply> {
  const { id } = request;
  if (request.name === 'open') return { id, value: await open(request.args[0] === true), changes: [] };
  if (request.name === 'close') {
    store?.close();
    file?.release();
    return { id, value: undefined, changes: [] };
  }
  const present = store;
  if (!present) return { id, isOpen: false };
  try {
    const { name, args, now, user } = request;
    return { id, ...(await withRoom(() => present.call(name, args, now, user))) };
  } catch (error) {
    const code = codeOf(error);
    const detail = String((error as Error).message);
    if (wasClosed(error)) return { id, wasClosed: true };
    if (isFull(error)) return { id, refused: 'full', detail };
    if (damageCodes.includes(code)) return { id, refused: 'damaged', detail, setAside: await setAside('damaged') };
    return { id, error };
  }
}
