// One run of the synchronisation: sends what was changed here, then reads what changed elsewhere.

import { isDoc } from '#core/model/record.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import { type ApiClient, type ApiError, apiErrorOf, HttpClientException, unwrapData } from '#core/network/index.ts';
import type { AskStore } from './connection.ts';
import { StoreError } from './errors.ts';
import type { OpAnswer } from './outbox.ts';
import type { RequestOutcome, RestReplayOp } from './requests.ts';
import { type Cursor, refusalOf } from './store-calls.ts';
import { acknowledge, type PullAnswer, pull, pullAll, push } from './sync-wire.ts';

export interface SyncRunResult {
  readonly pushError: ApiError | undefined;
  readonly pullError: ApiError | undefined;
  /** The kinds of records that the server changed here. */
  readonly changed: ReadonlySet<string>;
  /** There was more to read than one run takes; the next one goes on. */
  readonly isPartial: boolean;
}

export interface SyncWorld {
  readonly ask: AskStore;
  readonly client: ApiClient;
  /** A change that the server keeps refusing was taken back. */
  readonly onGivenUp: (op: RestReplayOp) => void;
}

export async function runSync(world: SyncWorld): Promise<SyncRunResult> {
  const { ask, client } = world;
  const changed = new Set<string>();
  await ask('requeue');
  const pushError = await failureOf('sync push failed (continuing to pull)', () => sendOperations(world, changed));
  await failureOf('afterPush (rest-replay) failed', () => replayRequests(world));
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
  return { pushError, pullError: pulled.error, changed, isPartial: pulled.isPartial };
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

/** When one operation makes the server refuse the whole batch, each goes by itself, so that only that one fails. */
async function pushSafely(client: ApiClient, ops: Parameters<typeof push>[1]): Promise<OpAnswer[]> {
  try {
    return await push(client, ops);
  } catch (error) {
    const response = error instanceof HttpClientException ? error.response : undefined;
    if (!response || ![400, 413, 422].includes(response.status)) throw error;
    if (ops.length > 1) {
      const answers: OpAnswer[] = [];
      for (const op of ops) answers.push(...(await pushSafely(client, [op])));
      return answers;
    }
    const message = isDoc(response.body) ? response.body.message : undefined;
    return [refusalOf(ops[0]!.opId, typeof message === 'string' ? message : null)];
  }
}

async function replayRequests({ ask, client, onGivenUp }: SyncWorld) {
  const tried: string[] = [];
  for (;;) {
    const op = await ask('nextRequest', tried);
    if (!op) return;
    tried.push(op.opId);
    const outcome = await sendRequest(client, op);
    // The server cannot be reached or does not know us at the moment; that says nothing about the request.
    if (!outcome) return;
    if (await ask('settleRequest', op.opId, outcome)) onGivenUp(op);
  }
}

async function sendRequest(client: ApiClient, op: RestReplayOp): Promise<RequestOutcome | undefined> {
  try {
    // By this id the server knows a request that comes a second time because its answer was lost.
    const options = { headers: { 'X-Op-Id': op.opId }, skipRetry: true };
    const { body } = await client.request(op.path, op.body ?? {}, undefined, options);
    const entity = unwrapData(body);
    return { accepted: true, entity: isDoc(entity) ? entity : null };
  } catch (error) {
    if (!(error instanceof HttpClientException)) throw error;
    const status = error.response?.status ?? 0;
    if (status < 400 || status >= 500 || [401, 408, 429].includes(status)) return;
    return { accepted: false, gone: status === 404 };
  }
}

const kinds = Object.keys(syncedKinds);
const maxPages = 50;

/** A server without the call for everything at once is asked kind by kind until the app starts anew. */
let canPullAll = true;

async function pullEverything({ ask, client }: SyncWorld, changed: Set<string>) {
  const cursors = await ask('cursors');
  let firstPages = new Map<string, PullAnswer | null>();
  if (canPullAll) {
    try {
      firstPages = await pullAll(client, cursors);
    } catch (error) {
      const status = error instanceof HttpClientException ? error.response?.status : undefined;
      if (status === 404 || status === 405) canPullAll = false;
      else console.warn('sync pull-all failed; falling back per entity', error);
    }
  }
  let failure: ApiError | undefined;
  let isPartial = false;
  for (const kind of kinds) {
    const first = firstPages.get(kind);
    if (first === null) continue;
    const error = await failureOf(`sync pull failed for "${kind}"`, async () => {
      const isDone = await pullKind({ ask, client }, kind, cursors[kind]!, first, changed);
      isPartial ||= !isDone;
    });
    failure ??= error;
  }
  if (!failure) await ask('finishPull', !isPartial);
  return { error: failure, isPartial };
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
  let page = first ?? (await pull(client, kind, since));
  for (let count = 1; ; count++) {
    // The next page travels while the store takes in this one.
    const following = page.hasMore && count < maxPages ? pull(client, kind, page.next) : undefined;
    following?.catch(() => {});
    const [reached] = await ask('applyPages', [{ kind, since, next: page.next, records: page.records }]);
    if (page.records.length > 0) changed.add(kind);
    // The cursor was taken back meanwhile, to read something again.
    const isMoved = reached !== page.next;
    if (!isMoved && !page.hasMore) return true;
    if (count === maxPages) {
      console.warn(`Pull safety cap hit for entity "${kind}".`);
      return false;
    }
    since = reached!;
    page = isMoved ? await pull(client, kind, since) : await following!;
  }
}
