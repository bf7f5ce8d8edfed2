// Measures how long the device takes to take in a full download, against the bare insertion of the same rows into the same
// SQLite. Nothing in the app loads this; scripts/bench.ts builds it by itself.
import type { ApiClient } from '#core/network/index.ts';
import type { AskStore } from '../connection.ts';
import { runSync } from '../sync-run.ts';
import { openWorkerPort } from '../worker-port.ts';
import type { BareRow } from './bench-worker.ts';

const pageSize = 500;

let answers: readonly string[] = [];

/** Makes the answers of the server ready. Gives the time of the bare insertion: one transaction, one prepared statement. */
export async function prepareIntake(count: number): Promise<number> {
  const rows = Array.from({ length: count }, (_, index) => rowOf(index));
  answers = answersOf(rows);
  return insertBare(rows);
}

/** The time from the first answer of the server to the last record on the device. */
export async function takeIn(): Promise<number> {
  const port = await openWorkerPort(() => {}, 'varnudex-bench');
  const ask = (async (name, ...args) => (await port.call(name, args, new Date().toISOString())).value) as AskStore;
  await ask('wipe');
  const start = performance.now();
  const world = { ask, client: clientFrom(answers), onGivenUp: () => {} };
  while ((await runSync(world)).isPartial);
  const time = performance.now() - start;
  await ask('wipe');
  await port.close();
  return time;
}

function rowOf(index: number): BareRow {
  const id = crypto.randomUUID();
  const version = new Date(1_700_000_000_000 + index * 60_000).toISOString();
  const doc = {
    id,
    mablagh: String(index * 1000),
    karmozd: '0',
    currencyId: '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e',
    transactionType: 'hazine',
    tarikh: version,
    categoryId: crypto.randomUUID(),
    hesabBankiId: crypto.randomUUID(),
    description: `خرید روزانه از فروشگاه ${index}`,
    includeInReport: true,
    tags: ['خانه'],
    updatedAt: version,
  };
  return { id, version, doc: JSON.stringify(doc) };
}

function insertBare(rows: readonly BareRow[]): Promise<number> {
  const worker = new Worker(new URL('./bench-worker.ts', import.meta.url), { type: 'module' });
  return new Promise((resolve, reject) => {
    worker.addEventListener('message', ({ data }: MessageEvent<number>) => {
      worker.terminate();
      resolve(data);
    });
    worker.addEventListener('error', ({ message }) => reject(new Error(message)));
    worker.postMessage(rows);
  });
}

/** The pages as texts, which the client decodes as it would those of the network. */
const answersOf = (rows: readonly BareRow[]): readonly string[] =>
  Array.from({ length: Math.ceil(rows.length / pageSize) }, (_, page) => {
    const start = page * pageSize;
    const changes = rows.slice(start, start + pageSize).map(({ id, version, doc }, index) => ({
      id,
      seq: start + index + 1,
      updatedAt: version,
      data: JSON.parse(doc),
    }));
    const reached = start + changes.length;
    return JSON.stringify({ data: { changes, nextCursor: { seq: reached }, hasMore: reached < rows.length } });
  });

function clientFrom(answers: readonly string[]): ApiClient {
  const request: ApiClient['request'] = async (path, body) => {
    const { entity, sinceSeq = 0 } = (body ?? {}) as { entity?: string; sinceSeq?: number };
    const answer = entity === 'transaction' ? answers[sinceSeq / pageSize] : undefined;
    const text = path === '/sync/pull' ? (answer ?? '{"data":{"changes":[],"nextCursor":{"seq":0}}}') : '{"data":{}}';
    return { status: 200, headers: new Headers(), body: JSON.parse(text) };
  };
  const unused = (): never => {
    throw new Error('not part of the synchronisation');
  };
  return { request, get: unused, put: unused, delete: unused, stream: unused };
}
