// The worker that owns the store's file. It answers the page's calls one after the other. What it needs for that is fetched
// side by side: SQLite's code is being compiled while the scripts are still on their way.
import address from '@sqlite.org/sqlite-wasm/sqlite3.wasm?url';
import type { WorkerReply, WorkerRequest } from './store-answers.ts';

declare global {
  /** The code of SQLite as the browser compiled it, where somebody began with it ahead. */
  var sqliteCode: Promise<WebAssembly.Module> | undefined;
}

interface GivenCode {
  readonly code: WebAssembly.Module | undefined;
}

/** The page that began this worker may have begun with the code, too. */
const given = Promise.withResolvers<WebAssembly.Module | undefined>();
if (location.hash !== '#given') given.resolve(undefined);
globalThis.sqliteCode = given.promise.then((code) => code ?? WebAssembly.compileStreaming(fetch(address)));
// Whoever needs it hears of a failure.
globalThis.sqliteCode.catch(() => {});

const answers = import('./store-answers.ts');
// The page hears of it as of any error of its worker, and begins another one.
answers.catch(reportError);

let turn = Promise.resolve();
addEventListener('message', ({ data }: MessageEvent<WorkerRequest | GivenCode>) => {
  if ('code' in data) return given.resolve(data.code);
  turn = turn.then(async () => {
    const { answer } = await answers;
    postMessage(await answer(data).catch((error: unknown): WorkerReply => ({ id: data.id, error })));
  });
});
