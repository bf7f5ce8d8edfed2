// One run of the synchronisation: sends what was changed here, then reads what changed elsewhere.

import { docOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import { type ApiClient, type ApiError, apiErrorOf, HttpClientException, unwrapData } from '#core/network/index.ts';
import type { AskStore } from './connection.ts';
import { StoreError } from './errors.ts';
import type { RestReplayOp } from './request-queue.ts';
import type { RequestOutcome } from './requests.ts';
import { type Cursor, type PulledPage, refusalOf } from './store-calls.ts';
import { acknowledge, type Overview, type PullAnswer, pull, pullAll, push } from './sync-wire.ts';
import type { OpAnswer } from './verdicts.ts';

export interface SyncRunResult {
  readonly pushError: ApiError | undefined;
  readonly pullError: ApiError | undefined;
  /** The kinds of records that the server changed here. */
  readonly changed: ReadonlySet<string>;
  /** The server's clock when it was last heard, in epoch milliseconds; undefined when it was not or does not say. */
  readonly serverTime: number | undefined;
  /** There was more to read than one run takes; the next one goes on. */
  readonly isPartial: boolean;
}

export interface SyncWorld {
  readonly ask: AskStore;
  readonly client: ApiClient;
  /** A change that the server keeps refusing was taken back. */
  readonly onGivenUp: (op: GivenUp) => void;
}

export interface GivenUp extends RestReplayOp {
  /** Why, in the server's words, if it had any. */
  readonly reason: string | undefined;
  /** Others changed the same meanwhile. */
  readonly isDisputed: boolean;
  /** Others deleted the record that it was to change. */
  readonly isDeleted: boolean;
}

export async function runSync(world: SyncWorld): Promise<SyncRunResult> {
  const { ask, client } = world;
  const changed = new Set<string>();
  await ask('requeue');
  const pushError = await failureOf('sync push failed (continuing to pull)', () => sendOperations(world, changed));
  await failureOf('afterPush (rest-replay) failed', async () => void (await replayRequests(world)));
  const pulled = await pullEverything(world, changed);
  const acks = await ask('pendingAcks');
  if (acks.length > 0) {
    // The server remembers them until it hears from us; the next run tells it again.
    const isTold = await acknowledge(client, acks).then(
      () => true,
      () => false,
    );
    if (isTold) await ask('acknowledged', acks);
  }
  const { error: pullError, isPartial, serverTime } = pulled;
  return { pushError, pullError, changed, isPartial, serverTime };
}

/** The store's own refusals end the run; what the network does to one step leaves the next ones their chance. */
async function failureOf(warning: string, step: () => Promise<void>): Promise<ApiError | undefined> {
  try {
    await step();
  } catch (error) {
    if (error instanceof StoreError) throw error;
    console.warn(warning, error);
    return apiErrorOf(error);
  }
}

async function sendOperations({ ask, client }: SyncWorld, changed: Set<string>) {
  try {
    for (;;) {
      const ops = await ask('nextBatch');
      if (ops.length === 0) return;
      const answers = await pushSafely(client, ops);
      for (const kind of await ask('settle', answers)) changed.add(kind);
    }
  } finally {
    await ask('requeue');
  }
}

/**
 * When one operation makes the server refuse the whole batch, each goes by itself, so that only that one fails. One on which
 * the server itself breaks gets no answer and stays queued.
 */
async function pushSafely(client: ApiClient, ops: Parameters<typeof push>[1]): Promise<OpAnswer[]> {
  try {
    return await push(client, ops);
  } catch (error) {
    const response = error instanceof HttpClientException ? error.response : undefined;
    if (!response || ![400, 413, 422, 500].includes(response.status)) throw error;
    if (ops.length > 1) {
      const answers: OpAnswer[] = [];
      for (const op of ops) {
        const alone = await pushSafely(client, [op]).catch((thrown) => {
          if (isBroken(thrown)) return [];
          throw thrown;
        });
        answers.push(...alone);
      }
      // A server that breaks on everything is not asked any further.
      if (answers.length === 0) throw error;
      return answers;
    }
    if (isBroken(error)) throw error;
    const message = isDoc(response.body) ? response.body.message : undefined;
    return [refusalOf(ops[0]!.opId, typeof message === 'string' ? message : null)];
  }
}

const isBroken = (error: unknown) => error instanceof HttpClientException && error.response?.status === 500;

interface Replay {
  /** How many requests the server answered. */
  readonly answered: number;
  /** The server could not be reached, or did not know us at the moment; that says nothing about the request. */
  readonly isCutOff: boolean;
}

/** Sends the photos that wait, one after the other. Takes as long as the line needs, so nothing else waits for it. */
export const sendFiles = (world: SyncWorld): Promise<Replay> => replayRequests(world, true);

async function replayRequests({ ask, client, onGivenUp }: SyncWorld, withFile = false): Promise<Replay> {
  const tried: string[] = [];
  for (;;) {
    const op = await ask('nextRequest', tried, withFile);
    if (!op) return { answered: tried.length, isCutOff: false };
    const form = withFile ? formOf(op, await ask('file', op.entityId)) : undefined;
    const outcome = await sendRequest(client, op, form ?? op.body);
    if (!outcome) return { answered: tried.length, isCutOff: true };
    tried.push(op.opId);
    if (!(await ask('settleRequest', op.opId, outcome)) || outcome.accepted) continue;
    const { reason, present, gone } = outcome;
    onGivenUp({ ...op, reason, isDisputed: present !== undefined, isDeleted: gone && op.kind === 'update' });
  }
}

function formOf({ body, file }: RestReplayOp, bytes: Uint8Array = new Uint8Array()): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(body ?? {})) form.set(name, String(value));
  form.set('file', new File([new Uint8Array(bytes)], file!));
  return form;
}

async function sendRequest(client: ApiClient, op: RestReplayOp, sent: unknown): Promise<RequestOutcome | undefined> {
  try {
    // By this id the server knows a request that comes a second time because its answer was lost.
    const options = { headers: { 'X-Op-Id': op.opId }, skipRetry: true };
    const { body } = await client.request(op.path, sent ?? {}, undefined, options);
    const entity = unwrapData(body);
    return { accepted: true, entity: isDoc(entity) ? entity : null };
  } catch (error) {
    if (!(error instanceof HttpClientException)) throw error;
    const status = error.response?.status ?? 0;
    if (status < 400 || status >= 500 || [401, 408, 429].includes(status)) return;
    const answer = error.response?.body;
    // Not our server's words: some network stands in between. A photo is sent once and then given up, so it waits.
    if (op.file !== undefined && status !== 413 && !isDoc(answer)) return;
    const { message, present } = docOf(answer);
    const reason = typeof message === 'string' ? message : undefined;
    return { accepted: false, gone: status === 404, reason, present: isDoc(present) ? present : undefined };
  }
}

const kinds = Object.keys(syncedKinds);
const maxPages = 50;
const pagesAtOnce = 5;

/** A server without the call for everything at once is asked kind by kind until the app starts anew. */
let canPullAll = true;

async function pullEverything({ ask, client }: SyncWorld, changed: Set<string>) {
  const cursors = await ask('cursors');
  let overview: Overview = { pages: new Map(), serverTime: undefined };
  if (canPullAll) {
    try {
      overview = await pullAll(client, cursors);
    } catch (error) {
      const response = error instanceof HttpClientException ? error.response : undefined;
      // Whoever is not there will not answer for each kind either.
      if (!response && apiErrorOf(error).kind === 'network') {
        return { error: apiErrorOf(error), isPartial: false, serverTime: undefined };
      }
      if (response?.status === 404 || response?.status === 405) canPullAll = false;
      else console.warn('sync pull-all failed; falling back per entity', error);
    }
  }
  let failure: ApiError | undefined;
  let isPartial = false;
  for (const kind of kinds) {
    const first = overview.pages.get(kind);
    if (first === null) continue;
    const error = await failureOf(`sync pull failed for "${kind}"`, async () => {
      const isDone = await pullKind({ ask, client }, kind, cursors[kind]!, first, changed);
      isPartial ||= !isDone;
    });
    failure ??= error;
  }
  if (!failure) await ask('finishPull', !isPartial);
  return { error: failure, isPartial, serverTime: overview.serverTime };
}

/** Gives false when there was more than one run may read. */
async function pullKind(
  { ask, client }: Pick<SyncWorld, 'ask' | 'client'>,
  kind: string,
  from: Cursor,
  first: PullAnswer | undefined,
  changed: Set<string>,
): Promise<boolean> {
  let since = from;
  let coming: Promise<readonly PulledAnswer[]> | undefined = pullPages(client, kind, from, first);
  for (let count = 0; count < maxPages; ) {
    const pages: readonly PulledAnswer[] = await (coming ?? pullPages(client, kind, since));
    const { next, hasMore } = pages.at(-1)!;
    count += pages.length;
    // The next pages travel while the store takes in these.
    coming = hasMore && count < maxPages ? pullPages(client, kind, next) : undefined;
    coming?.catch(() => {});
    since = (await ask('applyPages', pages)).at(-1) ?? null;
    if (pages.some(({ records }) => records.length > 0)) changed.add(kind);
    // The cursor was taken back meanwhile, to read something again.
    if (since !== next) coming = undefined;
    else if (!hasMore) return true;
  }
  console.warn(`Pull safety cap hit for entity "${kind}".`);
  return false;
}

type PulledAnswer = PullAnswer & PulledPage;

/** As many as the store takes in at once; fewer when there are no more, or when the network fails on the way. */
async function pullPages(
  client: ApiClient,
  kind: string,
  from: Cursor,
  first?: PullAnswer,
): Promise<readonly PulledAnswer[]> {
  let page = first ?? (await pull(client, kind, from));
  const pages = [{ kind, since: from, ...page }];
  while (page.hasMore && pages.length < pagesAtOnce) {
    const since = page.next;
    try {
      page = await pull(client, kind, since);
    } catch {
      break;
    }
    pages.push({ kind, since, ...page });
  }
  return pages;
}
