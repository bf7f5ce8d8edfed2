// Opens the store's file in a worker of its own.
import { type StorePort, storeOpened } from './connection.ts';
import { StoreError } from './errors.ts';
import type { Reply } from './local-store.ts';
import type { SetAside, WorkerReply, WorkerRequest } from './store-answers.ts';
import { takeWorker, usualName } from './worker-ahead.ts';

export interface WorkerPort extends StorePort {
  close(): Promise<void>;
}

/** The store was changed by a newer version of the app: true when that one is about to start in this one's place. */
export const outdatedApp = { giveWay: async () => false };

/** @param onBegun gets the port while the file is still being opened: what is asked of it then is answered right after */
export async function openWorkerPort(
  onSetAside: (report: SetAside) => void,
  name = usualName,
  onBegun?: (port: StorePort) => void,
): Promise<WorkerPort> {
  const waiting = new Map<number, PromiseWithResolvers<Reply | undefined> & { readonly request: WorkerRequest }>();
  let count = 0;
  const opened = Promise.withResolvers<void>();
  opened.promise.catch(() => {});

  const send = (name: WorkerRequest['name'], args: readonly unknown[] = [], now = '', user?: string) => {
    const answer = Promise.withResolvers<Reply | undefined>();
    const request: WorkerRequest = { id: ++count, name, args, now, user };
    waiting.set(request.id, { ...answer, request });
    worker.postMessage(request);
    return answer.promise;
  };
  /** The worker has no answer while the store is shut to this version of the app. */
  const call: StorePort['call'] = async (...request) => {
    const reply = await send(...request);
    if (reply) return reply;
    await opened.promise;
    return (await send(...request))!;
  };
  const refuseAll = (detail: string) => {
    for (const answer of waiting.values()) answer.reject(new StoreError('unavailable', detail));
    waiting.clear();
  };

  function begin(): Worker {
    const worker = takeWorker(name);
    worker.addEventListener('message', ({ data }: MessageEvent<WorkerReply>) => {
      if ('wasClosed' in data) return beginAnew();
      const answer = waiting.get(data.id)!;
      waiting.delete(data.id);
      if ('error' in data) answer.reject(data.error);
      else if ('refused' in data) {
        answer.reject(new StoreError(data.refused, data.detail));
        if (data.setAside) onSetAside(data.setAside);
      } else answer.resolve('value' in data ? data : undefined);
    });
    worker.addEventListener('error', (event) => {
      reportError(event.error ?? event.message);
      refuseAll(event.message);
    });
    return worker;
  }
  let worker = begin();
  // Safari keeps a page that was left in memory, its workers included: nobody else could open the file.
  const leave = ({ persisted }: PageTransitionEvent) => persisted && worker.terminate();
  addEventListener('pagehide', leave);

  const open = async (isLast: boolean) => (await send('open', [isLast]))!.value as SetAside | 'newer' | undefined;

  /** A fresh worker opens the file and answers what still waits. */
  function beginAnew() {
    worker.terminate();
    const unanswered = [...waiting.values()];
    worker = begin();
    open(false).then(
      (setAside) => {
        if (setAside) onSetAside(setAside as SetAside);
        storeOpened.send();
      },
      (error) => refuseAll(String(error)),
    );
    for (const { request } of unanswered) worker.postMessage(request);
  }

  try {
    const first = open(false);
    onBegun?.({ call });
    let setAside = await first;
    if (setAside === 'newer') {
      if (await outdatedApp.giveWay()) await new Promise(() => {});
      setAside = await open(true);
    }
    if (setAside) onSetAside(setAside as SetAside);
    opened.resolve();
  } catch (error) {
    worker.terminate();
    opened.reject(new StoreError('unavailable'));
    refuseAll('');
    throw error;
  }
  return {
    call,
    async close() {
      await send('close');
      worker.terminate();
      removeEventListener('pagehide', leave);
    },
  };
}
