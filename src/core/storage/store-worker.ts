// The worker that owns the store's file. It answers the page's calls one after the other. What it needs for that is fetched
// side by side: SQLite's code is being compiled while the scripts are still on their way.
import type { WorkerReply, WorkerRequest } from './store-answers.ts';

import('./sqlite-code.ts').catch(() => {});
const answers = import('./store-answers.ts');
// The page hears of it as of any error of its worker, and begins another one.
answers.catch(reportError);

let turn = Promise.resolve();
addEventListener('message', ({ data }: MessageEvent<WorkerRequest>) => {
  turn = turn.then(async () => {
    const { answer } = await answers;
    postMessage(await answer(data).catch((error: unknown): WorkerReply => ({ id: data.id, error })));
  });
});
