// Opens the store's file in a worker of its own.
import type { StorePort } from './connection.ts';
import { StoreError } from './errors.ts';
import type { Reply } from './local-store.ts';
import type { SetAside, WorkerReply, WorkerRequest } from './store-answers.ts';
import { takeWorker, usualName } from './worker-ahead.ts';

export interface WorkerPort extends StorePort {
  close(): Promise<void>;
}

/** The store was changed by a newer version of the app: true when that one is about to start in this one's place. */
export const outdatedApp = { giveWay: async () => false };

export async function openWorkerPort(onSetAside: (report: SetAside) => void, name = usualName): Promise<WorkerPort> {
  const worker = takeWorker(name);
  const waiting = new Map<number, PromiseWithResolvers<Reply>>();
  let count = 0;

  const send = (name: WorkerRequest['name'], args: readonly unknown[] = [], now = '', user?: string) => {
    const answer = Promise.withResolvers<Reply>();
    const request: WorkerRequest = { id: ++count, name, args, now, user };
    waiting.set(request.id, answer);
    worker.postMessage(request);
    return answer.promise;
  };

  worker.addEventListener('message', ({ data }: MessageEvent<WorkerReply>) => {
    const answer = waiting.get(data.id)!;
    waiting.delete(data.id);
    if ('error' in data) answer.reject(data.error);
    else if ('refused' in data) {
      answer.reject(new StoreError(data.refused, data.detail));
      if (data.setAside) onSetAside(data.setAside);
    } else answer.resolve(data);
  });
  worker.addEventListener('error', (event) => {
    reportError(event.error ?? event.message);
    for (const answer of waiting.values()) answer.reject(new StoreError('unavailable', event.message));
    waiting.clear();
  });

  try {
    let { value } = await send('open');
    if (value === 'newer') {
      if (await outdatedApp.giveWay()) await new Promise(() => {});
      ({ value } = await send('open', [true]));
    }
    if (value) onSetAside(value as SetAside);
  } catch (error) {
    worker.terminate();
    throw error;
  }
  return {
    call: send,
    async close() {
      await send('close');
      worker.terminate();
    },
  };
}
