// The worker that owns the store's file. It answers the page's calls one after the other.
import type { StoreRefusal } from './errors.ts';
import { LocalStore, type Reply } from './local-store.ts';
import { rescueUnsent, restoreUnsent } from './rescue.ts';
import { keepSetAside } from './set-aside.ts';
import { NewerStoreError } from './sql-database.ts';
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
  | { readonly id: number; readonly error: unknown };

const damageCodes = [11, 26];
const fullCodes = [10, 13];
const lockedFileErrors = ['NoModificationAllowedError', 'InvalidStateError'];

let file: StoreFile | undefined;
let store: LocalStore | undefined;

const codeOf = (error: unknown) => ((error as { resultCode?: number }).resultCode ?? 0) & 0xff;

async function open(): Promise<SetAside | undefined> {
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
  try {
    store = new LocalStore(file.open());
  } catch (error) {
    if (error instanceof NewerStoreError) return setAside('newer');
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

async function answer(request: WorkerRequest): Promise<WorkerReply> {
  const { id } = request;
  if (request.name === 'open') return { id, value: await open(), changes: [] };
  if (request.name === 'close') {
    store?.close();
    file?.release();
    return { id, value: undefined, changes: [] };
  }
  try {
    return { id, ...store!.call(request.name, request.args, request.now, request.user) };
  } catch (error) {
    const code = codeOf(error);
    const detail = String((error as Error).message);
    if (fullCodes.includes(code)) return { id, refused: 'full', detail };
    if (damageCodes.includes(code)) return { id, refused: 'damaged', detail, setAside: await setAside('damaged') };
    return { id, error };
  }
}

let turn = Promise.resolve();
addEventListener('message', ({ data }: MessageEvent<WorkerRequest>) => {
  turn = turn.then(async () => postMessage(await answer(data).catch((error: unknown) => ({ id: data.id, error }))));
});
