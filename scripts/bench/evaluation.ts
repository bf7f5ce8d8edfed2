// The assistant is evaluated right after the server's start: how long that holds up everybody else.
import { parentPort, Worker } from 'node:worker_threads';
import { provideStaff } from '#server/demo/staff.ts';
import { startServer } from '#server/testing.ts';
import { timed } from './management.ts';
import { type Reading, repeat } from './readings.ts';

/** In a thread of its own, where nobody has asked the assistant anything yet. */
export const evaluationHold = () =>
  repeat(
    5,
    () =>
      new Promise<Reading>((resolve, reject) => {
        const thread = new Worker(new URL(import.meta.url));
        thread.once('error', reject).once('message', (reading: Reading) => {
          resolve(reading);
          void thread.terminate();
        });
      }),
  );

async function evaluateOnce() {
  const { server, device } = await startServer();
  const [, root] = provideStaff(server.db);
  const { send } = await device(root!);
  const { held, ms } = await timed('/assistant/console/intents/eval', send);
  parentPort!.postMessage({ value: held, mainly: `one step of ${ms.toFixed(0)} ms in all` } satisfies Reading);
}

if (parentPort) await evaluateOnce();
