// The real store in its worker: killed in the middle of writing, damaged, full, and wanted by two tabs.
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { cdp, commands } from 'vitest/browser';
import type { Doc } from '#core/model/record.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { HttpClientException } from '#core/network/index.ts';
import type { AskStore } from './connection.ts';
import type { Reply } from './local-store.ts';
import type { StoreOwnership } from './ownership.ts';
import { openSetAside } from './set-aside.ts';
import type { SetAside } from './store-answers.ts';
import { chanceFrom, Device, live, readDocs, settleDown } from './testing/device-model.ts';
import { HouseholdServer } from './testing/household-server.ts';
import { answerWith } from './testing/server-model.ts';
import { openWorkerPort, type WorkerPort } from './worker-port.ts';

/**
 * Taken before the global is replaced, so that the class below extends the real constructor and
 * the iPhone test can begin a worker without changing `worker` or `workerScript`.
 */
const PlainWorker = Worker;
let worker: Worker | undefined;
let workerScript = '';
// Files are slow in the private window that tests run in, and so is opening them again and again.
vi.stubGlobal(
  'Worker',
  class extends PlainWorker {
    /**
     * The latest worker is kept because a test has to terminate it from outside, and its script's
     * address because another test imports that script into a worker of its own.
     */
    constructor(...args: ConstructorParameters<typeof PlainWorker>) {
      super(...args);
      worker = this;
      workerScript = String(args[0]);
    }
  },
);

let port: WorkerPort | undefined;
let reports: SetAside[] = [];
const name = 'varnudex-test';

async function open() {
  port = await openWorkerPort((report) => reports.push(report), name);
}
/**
 * `port` is looked up at each call, so after a reopening the same `ask` talks to the new worker. A
 * refusal comes through as a rejection.
 */
const ask = (async (call, ...args) => (await port!.call(call, args, new Date().toISOString())).value) as AskStore;

// The file keeps its name from test to test, so what the last one left is wiped. `reports` is
// emptied before the opening, so that a report made while opening still counts for the test.
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  reports = [];
  await open();
  await ask('wipe');
});
afterEach(() => port!.close());

const list = (of: string) => readDocs(ask, of);
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const expense = (id: string, description = '') => Transaction.read({ id, mablagh: '10', description });

/** The real local server, in which a new household begins. */
async function openLocalServer(mobile: string): Promise<HouseholdServer> {
  await commands.callServer('/auth/mobile/check', { mobile });
  const code = await commands.lastCode(mobile);
  const session = await commands.callServer('/auth/register/mobile/verify', { mobile, code });
  const { token } = (session.body as { data: { token: string } }).data;
  return new HouseholdServer(async (path, body) => {
    const { status, body: answer } = await commands.callServer(path, body, token);
    // A status from 300 up is thrown with its status and body, so a refusal cannot be mistaken for
    // a document.
    if (status >= 300) throw new HttpClientException('badResponse', `status ${status}`, answerWith(status, answer));
    return (answer as { data: Doc }).data;
  });
}

// Each call must bear being done twice: the killed worker may have finished the write before it
// died, and the same call is then made again.
test('an app that is killed in the middle of anything loses nothing, and agrees with the server in the end', async () => {
  const chance = chanceFrom(3);
  let mayDie = true;
  let deaths = 0;
  /** The person does again what they saw no answer to. */
  const askMortal = (async (call, ...args) => {
    if (mayDie && chance.happens(0.08)) {
      // The reply is not awaited, as it may never come. The wait of 0 to 50 ms lets the death fall
      // before, during or after the write.
      port!.call(call, args, new Date().toISOString());
      await wait(chance.of([0, 5, 20, 50]));
      worker!.terminate();
      deaths++;
      await open();
    }
    return ask(call, ...args);
  }) as AskStore;
  const server = await openLocalServer('09125550001');
  const device = new Device('a', askMortal, chance);
  await live([device], server, chance, 12);
  // From here on no worker dies, so the last rounds of syncing can run to their end before the two
  // sides are compared.
  mayDie = false;
  await settleDown([device], server, 2);
  await commands.closeServer();
  // Without at least two deaths the run would have proved nothing about being killed.
  expect(deaths).toBeGreaterThan(1);
  expect(reports).toEqual([]);
});

/** Writes into the file behind SQLite's back; every file of the pool begins with a page of its own. */
async function overwrite(from: number, data: Uint8Array<ArrayBuffer>) {
  const root = await navigator.storage.getDirectory();
  const pool = await (await root.getDirectoryHandle(`.${name}`)).getDirectoryHandle('.opaque');
  for await (const file of pool.values() as AsyncIterable<FileSystemFileHandle>) {
    const { size } = await file.getFile();
    // Small files of the pool are passed over; only one of at least 100,000 bytes is taken for the
    // database.
    if (size < 100_000) continue;
    // Without `keepExistingData` the writing would begin with an empty file and lose everything
    // around the patch. The callers close the port first, because a file with an open sync access
    // handle cannot be opened for writing.
    const writable = await file.createWritable({ keepExistingData: true });
    await writable.write({ type: 'write', position: 4096 + from, data });
    await writable.close();
  }
}

const noise = (length: number) => new Uint8Array(length).fill(0xaa);
/**
 * 400 descriptions of 300 characters are 120,000 characters, which brings the file above the size
 * that `overwrite` looks for.
 */
const many = Array.from({ length: 400 }, (_, index) => ({ id: `old${index}`, description: 'x'.repeat(300) }));

// The noise covers bytes 240,000 to 320,000 of the database and leaves its header whole. The four
// bytes at 60 read as version 9, since SQLite stores its header numbers with the highest byte
// first.
test.each([
  { why: 'damaged', from: 240_000, data: noise(80_000) },
  // Where SQLite keeps the version of the tables.
  { why: 'newer', from: 60, data: new Uint8Array([0, 0, 0, 9]) },
])('a $why file is set aside, and what was not sent yet is carried over', async ({ why, from, data }) => {
  // Only this record waits for the server. The 400 that follow are taken as the server's own, so
  // `rescued` is 1 and not 401.
  await ask('create', 'transaction', [expense('new', 'Bread')]);
  await ask('take', 'transaction', many);
  await port!.close();
  await overwrite(from, data);
  await open();
  // Damage in the middle may show only when those pages are read, so the list is read once.
  // Whether that call itself fails does not matter here.
  await ask('readList', 'transaction').catch(() => {});
  expect(reports).toMatchObject([{ why, file: expect.any(String), rescued: 1 }]);
  expect((await openSetAside())!.size).toBeGreaterThan(100_000);
  expect(await list('transaction')).toMatchObject([{ id: 'new', description: 'Bread' }]);
  expect((await ask('nextBatch')).map(({ entityId }) => entityId)).toEqual(['new']);
  // The 400 taken records went with the old file. A cursor that outlived them would claim that
  // they are still here.
  expect(await ask('cursors')).toMatchObject({ transaction: null });
});

test('what is asked while the file is still being opened is answered once it is, also after a second try', async () => {
  await ask('create', 'transaction', [expense('new')]);
  await port!.close();
  await overwrite(60, new Uint8Array([0, 0, 0, 9]));
  // The call is made inside the callback, before `openWorkerPort` has resolved, and its promise is
  // kept to be awaited later. The version 9 written above makes the first opening fail, so the
  // call has to outlast the second one as well.
  let early: Promise<Reply> | undefined;
  port = await openWorkerPort(
    (report) => reports.push(report),
    name,
    (begun) => {
      early = begun.call('find', ['transaction', 'new'], '');
    },
  );
  expect((await early)!.value).toMatchObject({ id: 'new' });
  expect(reports).toMatchObject([{ why: 'newer' }]);
});

test('a file that is no database any more is replaced', async () => {
  await ask('take', 'transaction', many);
  await port!.close();
  // This covers the first 4096 bytes of the database with its header. Nothing can be read from it,
  // so `rescued` is undefined and not a count.
  await overwrite(0, noise(4096));
  await open();
  expect(reports).toMatchObject([{ why: 'damaged', rescued: undefined }]);
  await ask('create', 'transaction', [expense('next')]);
});

test('a page that was left while it made the folder of the store does not shut the next one out', async () => {
  await port!.close();
  const home = await navigator.storage.getDirectory();
  // A name of its own keeps the half-made folder apart from the store of the other tests. It holds
  // a single empty file, as if the page had left while the pool was being filled.
  const folder = await home.getDirectoryHandle('.varnudex-half', { create: true });
  const files = await folder.getDirectoryHandle('.opaque', { create: true });
  await files.getFileHandle('only-one', { create: true });
  port = await openWorkerPort((report) => reports.push(report), 'varnudex-half');
  await ask('create', 'transaction', [expense('first')]);
  expect(await list('transaction')).toHaveLength(1);
});

test('on a full disk a save is refused with its reason, and nothing of it is written', async () => {
  // Called without a size, it lifts the limit again.
  const quota = (quotaSize?: number) =>
    cdp().send('Storage.overrideQuotaForOrigin', { origin: location.origin, quotaSize });
  await ask('create', 'transaction', [expense('first')]);
  await quota(1);
  await expect(
    ask(
      'create',
      'transaction',
      Array.from({ length: 2000 }, (_, index) => expense(`more${index}`, 'x'.repeat(500))),
    ),
  ).rejects.toMatchObject({ reason: 'full' });
  await quota();
  expect(await list('transaction')).toMatchObject([{ id: 'first' }]);
  // The queue still holds only the first change, so neither the 2000 records nor their operations
  // were left behind by the refused save.
  expect(await list('queue')).toHaveLength(1);
  await ask('create', 'transaction', [expense('second')]);
});

test('a file that an iPhone closed while the app slept is opened anew, and nothing is lost', async () => {
  await port!.close();
  // An import is evaluated before the lines below it, so the patch applies to handles taken after
  // the worker's script has run. Each is remembered, to be closed later behind SQLite's back.
  const script = `
    import ${JSON.stringify(workerScript)};
    const { createSyncAccessHandle } = FileSystemFileHandle.prototype;
    const files = [];
    FileSystemFileHandle.prototype.createSyncAccessHandle = async function () {
      const file = await createSyncAccessHandle.call(this);
      files.push(file);
      return file;
    };
    const phone = new BroadcastChannel('phone');
    phone.onmessage = () => {
      for (const file of files) file.close();
      phone.postMessage('asleep');
    };`;
  const address = URL.createObjectURL(new Blob([script], { type: 'text/javascript' }));
  // The test relies on `open` taking up the worker from this global instead of beginning one.
  globalThis.begunStoreWorker = new PlainWorker(address, { type: 'module', name });
  await open();
  await ask('create', 'transaction', [expense('before')]);

  const phone = new BroadcastChannel('phone');
  // The listener is in place before the message goes out. A channel does not hear its own
  // messages, so only the worker's answer, sent once all handles are closed, resolves this.
  const asleep = new Promise((resolve) => phone.addEventListener('message', resolve));
  phone.postMessage('sleep');
  await asleep;
  phone.close();

  // Both calls are under way when the closed file is noticed. Neither may be lost or overtake the
  // other, which the order in the list and in the batch shows.
  await Promise.all(['first', 'second'].map((id) => ask('create', 'transaction', [expense(id)])));
  expect((await list('transaction')).map(({ id }) => id)).toEqual(['before', 'first', 'second']);
  expect((await ask('nextBatch')).map(({ entityId }) => entityId)).toEqual(['before', 'first', 'second']);
  expect(reports).toEqual([]);
});

test('a page that was left frees the file, also where the browser keeps it in memory', async () => {
  await ask('create', 'transaction', [expense('before')]);
  // The port is not closed by the test: this event alone must make the old worker let go of the
  // file, or the new one could not open it.
  dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }));
  await open();
  expect(await list('transaction')).toHaveLength(1);
});

/** Another tab of the same browser: a frame with modules of its own. */
async function openTab() {
  const frame = document.createElement('iframe');
  frame.srcdoc = `<script type="module">
    import { appStore } from '/src/core/state/app-store.ts';
    import { SignedIn, sessionControllerProvider } from '/src/core/state/session.ts';
    import * as storage from '/src/core/storage/index.ts';
    appStore().set(sessionControllerProvider, SignedIn({ userId: 'parisa' }));
    parent.tabs.push({ ...storage, ownership: () => appStore().get(storage.storeOwnershipProvider) });
  </script>`;
  // The array must be on the window before the frame is attached, as the frame pushes into
  // `parent.tabs`. It is new for each tab, so the wait below ends with this frame's entry.
  const { tabs } = Object.assign(window, { tabs: [] as Tab[] });
  document.body.append(frame);
  await vi.waitUntil(() => tabs.length > 0, { timeout: 30_000 });
  return { ...tabs[0]!, close: () => frame.remove() };
}
/**
 * `ownership` is a function so that each call reads the present state, not the one at loading.
 */
type Tab = typeof import('./index.ts') & { readonly ownership: () => StoreOwnership };

test('the store follows the person from tab to tab, and comes back when the other tab is closed', async () => {
  const first = await openTab();
  const person = (id: string) => ({ id, firstName: id, lastName: null, email: null, phoneNumbers: [] });
  await first.openLocalStore();
  await first.collections.contract.create(person('a'));
  const second = await openTab();
  // Not awaited yet, because the first tab still holds the store; that happens after
  // `takeStoreHere`.
  const opened = second.openLocalStore();
  await vi.waitUntil(() => second.ownership() === 'elsewhere', { timeout: 30_000 });
  await expect(second.collections.contract.create(person('b'))).rejects.toMatchObject({ reason: 'elsewhere' });

  second.takeStoreHere();
  await opened;
  expect([first.ownership(), second.ownership()]).toEqual(['elsewhere', 'here']);
  // The second tab finds what the first one wrote, so both work on the same data.
  expect(await second.collections.contract.find('a')).toMatchObject({ firstName: 'a' });
  await second.collections.contract.create(person('b'));

  second.close();
  // The first tab asks for nothing here: the store has to come back to it by itself.
  await vi.waitUntil(() => first.ownership() === 'here', { timeout: 30_000 });
  expect(await first.collections.contract.find('b')).toMatchObject({ firstName: 'b' });
  await first.wipeLocalData();
  first.close();
});
