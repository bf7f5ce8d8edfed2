// The four calls of the sync protocol. Answers are read with care: a part that makes no sense is left out and named, the
// rest goes on.
import { listIn } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { type ApiClient, unwrapData } from '#core/network/index.ts';
import type { OutboxRow } from './outbox.ts';
import type { ServerRecord } from './records.ts';
import type { Cursor } from './store-calls.ts';
import type { OpAnswer } from './verdicts.ts';

export interface PullAnswer {
  readonly records: readonly ServerRecord[];
  /**
   * Equals the cursor that was asked with when the page names no position and no change carries a
   * higher `seq`.
   */
  readonly next: Cursor;
  readonly hasMore: boolean;
}

const pageSize = 500;
/**
 * For the two calls that may carry many records at once, `push` and `pullAll`; `pull` and
 * `acknowledge` set no time limit of their own.
 */
const longWait = { timeoutMs: 60_000, repeatable: true } as const;

/**
 * Takes the promise itself, so a request that rejects passes through to the caller. Only an answer
 * that is no object at all throws here; smaller damage is left to the callers.
 */
const answerOf = async (response: ReturnType<ApiClient['request']>): Promise<Doc> => {
  const answer = unwrapData((await response).body);
  if (!isDoc(answer)) throw new TypeError('the server’s answer is no object');
  return answer;
};
const docOrNull = (value: unknown) => (isDoc(value) ? value : null);

export async function push(
  client: ApiClient,
  ops: readonly (OutboxRow & { readonly body: Doc })[],
): Promise<OpAnswer[]> {
  // A null `baseVersion` spreads as nothing, so the key is missing from the operation instead of
  // being sent as null.
  const sent = ops.map(({ opId, entity, entityId, kind, body, baseVersion }) => ({
    opId,
    entity,
    entityId,
    kind,
    payload: body,
    ...(baseVersion !== null && { baseVersion }),
  }));
  const answer = await answerOf(client.request('/sync/push', { ops: sent }, undefined, longWait));
  // An empty list is a valid answer, a missing one is not: without it no operation sent could be
  // matched with its outcome.
  if (!Array.isArray(answer.results)) throw new TypeError('the answer to a push has no results');
  return answer.results.filter(isDoc).map((result) => ({
    opId: String(result.opId),
    status: String(result.status),
    version: typeof result.version === 'string' ? result.version : null,
    serverEntity: docOrNull(result.serverEntity),
    sideEffects: Object.fromEntries(
      Object.entries(docOrNull(result.sideEffects) ?? {}).map(([kind, docs]) => [kind, listIn(docs).filter(isDoc)]),
    ),
    current: docOrNull(result.current),
    isNeeded: result.reason === 'needed',
    error: typeof result.error === 'string' ? result.error : null,
  }));
}

/** The next page of one kind. */
export const pull = async (client: ApiClient, kind: string, since: Cursor): Promise<PullAnswer> =>
  readPage(
    kind,
    since,
    await answerOf(
      client.request(
        '/sync/pull',
        { entity: kind, limit: pageSize, ...(since !== null && { sinceSeq: since }) },
        undefined,
        {
          repeatable: true,
        },
      ),
    ),
  );

export interface Overview {
  /** The first page of every kind that has something new; null for a kind without news. */
  readonly pages: ReadonlyMap<string, PullAnswer | null>;
  /** The server's clock, in epoch milliseconds; undefined when it does not say. */
  readonly serverTime: number | undefined;
}

export async function pullAll(client: ApiClient, cursors: Readonly<Record<string, Cursor>>): Promise<Overview> {
  const answer = await answerOf(client.request('/sync/pull-all', { cursors, limit: pageSize }, undefined, longWait));
  // The skipped kinds go in first, so a kind that is also among the entities ends up with its
  // page, not with null.
  const pages = new Map<string, PullAnswer | null>(listIn(answer.skipped).map((kind) => [String(kind), null]));
  for (const [kind, page] of Object.entries(docOrNull(answer.entities) ?? {})) {
    // Tests for the key, not the value, because a null cursor is valid. A kind that was not asked
    // for is ignored.
    if (isDoc(page) && kind in cursors) pages.set(kind, readPage(kind, cursors[kind]!, page));
  }
  // A missing time becomes the text 'undefined', which parses to NaN and is given back as
  // undefined.
  const serverTime = Date.parse(String(answer.serverTime));
  return { pages, serverTime: Number.isNaN(serverTime) ? undefined : serverTime };
}

function readPage(kind: string, since: Cursor, page: Doc): PullAnswer {
  const changes = listIn(page.changes);
  const records = changes.flatMap((change) => {
    const record = readChange(change);
    if (!record) console.warn(`skipped poison change ${kind}/${isDoc(change) ? change.id : ''}`);
    return record ?? [];
  });
  // Without a cursor the device would read the same page for ever.
  const reached = isDoc(page.nextCursor) ? page.nextCursor.seq : undefined;
  // The server's own position wins, cut to a whole number: 41.9 gives 41. Otherwise the changes
  // themselves tell how far the page went, including those skipped above, so that an unreadable
  // one does not hold the cursor back.
  const next = typeof reached === 'number' ? Math.trunc(reached) : highestSeq(changes, since);
  // A cursor that has not moved ends the paging, whatever the server says: since 500 and next 500
  // give false.
  return { records, next, hasMore: page.hasMore === true && next !== since };
}

function readChange(change: unknown): ServerRecord | undefined {
  if (!isDoc(change) || typeof change.id !== 'string') return;
  const { id, data, updatedAt, deletedAt } = change;
  // Comes before the check of `data`, so a deletion needs neither content nor `updatedAt`.
  if (deletedAt != null) return { id, doc: null, version: '' };
  if (isDoc(data) && typeof updatedAt === 'string') return { id, doc: data, version: updatedAt };
}

/**
 * Starts from `since` and never falls below it: since 12 with seqs 10 and 11 stays 12, null with 7
 * and 9 gives 9, and an empty page gives `since` back.
 */
const highestSeq = (changes: readonly unknown[], since: Cursor): Cursor =>
  changes.reduce<Cursor>(
    (highest, change) =>
      isDoc(change) && typeof change.seq === 'number' ? Math.max(highest ?? 0, change.seq) : highest,
    since,
  );

export const acknowledge = (client: ApiClient, ackedOpIds: readonly string[]) =>
  client.request('/sync/ack', { ackedOpIds }, undefined, { repeatable: true });
