// Articles are written one after the other, in the order in which they were asked for. What a stop of the server interrupts
// begins again with the next start.
import type { JobStatus, WritingJob } from '#core/model/records/article-writing.ts';
import type { Server } from '#server/api/server.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { ideas, jobs } from './office.ts';
import { writeArticle } from './write-article.ts';

type Working = Pick<Server, 'db' | 'happenings' | 'realtime'>;

/** The job under way, and what ends it. */
const underWay = new WeakMap<Database, { readonly id: string; readonly stop: AbortController }>();
const closed = new WeakSet<Database>();

/** Only what is known anew is written, and open pages of the office hear of it. */
function note({ db, realtime }: Working, id: string, changes: Partial<WritingJob>) {
  db.transaction(() => jobs.write(db, { ...jobs.get(db, id), ...changes }, true));
  realtime.tellAll('notification.table', { tableName: jobs.kind });
}

const now = () => new Date().toISOString();

/** Works off what waits; whoever calls it while somebody does need not wait. */
export async function workOff(server: Working) {
  const { db } = server;
  if (underWay.has(db) || closed.has(db)) return;
  for (;;) {
    const [next] = jobs
      .all(db)
      .filter(({ status }) => status === 'queued')
      .sort((a, b) => Date.parse(a.createdAt ?? '') - Date.parse(b.createdAt ?? ''));
    if (!next) return;
    const stop = new AbortController();
    underWay.set(db, { id: next.id, stop });
    try {
      await work(server, next, stop.signal);
    } finally {
      underWay.delete(db);
    }
    if (closed.has(db)) return;
  }
}

async function work(server: Working, job: WritingJob, signal: AbortSignal) {
  const { db } = server;
  const { id } = job;
  note(server, id, { status: 'running', startedAt: now(), finishedAt: null, error: null });
  try {
    const begin = (stage: string, detail?: string) => {
      signal.throwIfAborted();
      note(server, id, { stage: detail ? `${stage}:${detail}` : stage });
    };
    const result = await writeArticle(server, job, { signal, begin });
    if (!signal.aborted) note(server, id, { ...result, stage: null, finishedAt: now() });
  } catch (error) {
    // Its state was told by whoever ended it, or by the next start.
    if (signal.aborted || closed.has(db)) return;
    if (!(error instanceof Error)) throw error;
    note(server, id, { status: 'failed', error: error.message, stage: null, finishedAt: now() });
  }
}

/** Once the server runs; gives what ends it. */
export function resumeJobs(server: Working): () => void {
  const { db } = server;
  for (const { id, status } of jobs.all(db)) {
    if (status === 'running') note(server, id, { status: 'queued', stage: null });
  }
  void workOff(server);
  return () => endJobs(server);
}

export function endJobs({ db }: Pick<Server, 'db'>) {
  closed.add(db);
  underWay.get(db)?.stop.abort();
}

type Order = 'cancel' | 'retry' | 'force';
const orders: Readonly<Record<Order, { readonly from: readonly JobStatus[]; readonly to: Partial<WritingJob> }>> = {
  cancel: { from: ['queued', 'running'], to: { status: 'canceled', stage: null } },
  retry: { from: ['failed'], to: { status: 'queued', error: null } },
  force: { from: ['conflict'], to: { status: 'queued', force: true, conflictArticleId: null } },
};

export const isOrder = (name: string): name is Order => Object.hasOwn(orders, name);

/** Refused where the job stands otherwise by now. */
export function order(server: Working, name: Order, id: string): WritingJob {
  const { db } = server;
  const { from, to } = orders[name];
  if (!from.includes(jobs.get(db, id).status)) throw standsOtherwise;
  note(server, id, { ...to, finishedAt: name === 'cancel' ? now() : null });
  const running = underWay.get(db);
  if (name === 'cancel' && running?.id === id) running.stop.abort();
  void workOff(server);
  return jobs.get(db, id);
}

/** Its idea is no longer open. Runs inside a transaction. */
export function noteUsed(db: Database, job: WritingJob) {
  const idea = job.suggestionId && ideas.find(db, job.suggestionId);
  if (idea) ideas.write(db, { ...idea, status: 'used', jobId: job.id });
}

const standsOtherwise = new Refusal(409, (t) =>
  t(
    'این کار در این میان به مرحله‌ی دیگری رسیده است.',
    'This job has moved on in the meantime.',
    'انتقلت هذه المهمة إلى مرحلة أخرى في هذه الأثناء.',
  ),
);
