// Slows a whole browser as a cheap phone would: all of its processes are stopped and continued in turns. The browser's own
// way of slowing reaches the page alone, not its workers, the network or the disk.
import { Worker, workerData } from 'node:worker_threads';
import type { BrowserContext } from 'playwright-core';

interface Turns {
  /** The browser's processes form a group under the first one's id. */
  readonly group: number;
  readonly times: number;
  readonly ended: Int32Array;
}

/** In milliseconds: short enough for every frame to be late, long enough for some work to be done. */
const workingTurn = 5;

/** Does the work while the context's browser runs so many times slower. */
export async function slowed<T>(context: BrowserContext, times: number, work: () => Promise<T>): Promise<T> {
  const session = await context.browser()!.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  await session.detach();
  const group = processInfo.find(({ type }) => type === 'browser')!.id;
  const ended = new Int32Array(new SharedArrayBuffer(4));
  // In a thread of its own: the local server's work in this one must not stretch the turns.
  const thread = new Worker(new URL(import.meta.url), { workerData: { group, times, ended } satisfies Turns });
  const stopped = new Promise((resolve, reject) => thread.once('exit', resolve).once('error', reject));
  try {
    return await Promise.race([work(), stopped.then(() => Promise.reject(new Error('The browser was not slowed.')))]);
  } finally {
    Atomics.store(ended, 0, 1);
    Atomics.notify(ended, 0);
    await stopped;
  }
}

function takeTurns({ group, times, ended }: Turns) {
  const isWanted = (milliseconds: number) => Atomics.wait(ended, 0, 0, milliseconds) === 'timed-out';
  let isGoing = true;
  while (isGoing) {
    process.kill(-group, 'SIGSTOP');
    isGoing = isWanted(workingTurn * (times - 1));
    process.kill(-group, 'SIGCONT');
    isGoing &&= isWanted(workingTurn);
  }
}

if (workerData?.group) takeTurns(workerData);
