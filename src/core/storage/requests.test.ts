/*
 * Runs the queue of plain requests against an in-memory store and a model server, through the same
 * `ask` calls for changes and syncs. One store serves the whole run, so it is wiped before each
 * test, while the server and the list of given-up requests are made anew. Reminders stand for
 * records that a request creates, edits or deletes itself; installment plans stand for records
 * that a request about something else alters. The checks compare what the device shows, what still
 * waits and, after random histories, what the server holds.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { type ApiClient, HttpClientException } from '#core/network/index.ts';
import type { RestReplayOp } from './request-queue.ts';
import { byRequest } from './requested-collections.ts';
import type { NewRequest } from './requests.ts';
import { runSync } from './sync-run.ts';
import { chanceFrom, readDocs } from './testing/device-model.ts';
import { memoryStore } from './testing/memory-store.ts';
import { answerWith, clientOf, ServerModel } from './testing/server-model.ts';

const ask = memoryStore();
const list = (name: string) => readDocs(ask, name);

let server: ServerModel;
let givenUp: RestReplayOp[];
/**
 * `givenUp` is looked up when the callback runs, so each test fills the array that `beforeEach`
 * assigned last.
 */
const sync = (client: ApiClient) => runSync({ ask, client, onGivenUp: (op) => givenUp.push(op) });

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  server = new ServerModel();
  givenUp = [];
  await ask('wipe');
});

/** As a collection does it: the record on the device and its request in one step. */
function change(kind: 'create' | 'update' | 'delete', id: string, title = '') {
  const end = { create: '', update: `/edit/${id}`, delete: `/delete/${id}` }[kind];
  // Null makes the store delete the record; the request then has a null body, too.
  const doc = kind === 'delete' ? null : { id, title };
  return ask('change', 'reminder', id, doc, {
    collection: 'reminder',
    entityId: id,
    kind,
    path: `/reminder${end}`,
    body: doc && { title },
  });
}

test('whatever gets lost on the way, the server has each record once and as the person left it', async () => {
  for (let seed = 0; seed < 60; seed++) {
    const chance = chanceFrom(seed);
    server = new ServerModel();
    // Every history counts its ids from local-1 again, so leftovers of the previous one would
    // collide with them.
    await ask('wipe');
    let words = 0;
    // Titles are never used twice within a history, so they can stand for the records: updating
    // word1 to word2 turns {word1} into {word2}.
    const meant = new Set<unknown>();
    const act = async () => {
      const record = chance.of(await list('reminder'));
      const title = `word${++words}`;
      // With a record at hand, 40% of the acts create, 24% delete and 36% update; an empty list
      // leaves only creating.
      if (!record || chance.happens(0.4)) {
        await change('create', `local-${words}`, title);
        meant.add(title);
        return;
      }
      meant.delete(record.title);
      if (chance.happens(0.4)) await change('delete', record.id as string);
      else {
        await change('update', record.id as string, title);
        meant.add(title);
      }
    };
    for (let step = 0; step < 12; step++) {
      if (chance.happens(0.6)) await act();
      else {
        const loss = () => chance.of(['request lost', 'answer lost', undefined, undefined] as const);
        await sync(
          clientOf(server, async () => {
            // A change may come in the middle of a run, when an earlier request for the same
            // record is already marked as sent and can no longer be merged or dropped.
            if (chance.happens(0.3)) await act();
            return loss();
          }),
        );
      }
    }
    await sync(clientOf(server));
    await sync(clientOf(server));
    // Sorted arrays keep doubles, so a record that the server made twice fails the comparison.
    const titles = (docs: readonly Doc[]) => docs.map(({ title }) => title).sort();
    expect(titles(server.present('reminder')), `server after history ${seed}`).toEqual([...meant].sort());
    expect(titles(await list('reminder')), `device after history ${seed}`).toEqual([...meant].sort());
    expect(await list('queue')).toEqual([]);
  }
});

const refusing = (status: number | undefined): ApiClient => ({
  ...clientOf(server),
  async request(path, body, query, options) {
    // Edits from the outbox still get through; only the plain requests fail.
    if (path.startsWith('/sync/')) return clientOf(server).request(path, body, query, options);
    if (status === undefined) throw new HttpClientException('timeout', 'silence');
    throw new HttpClientException('badResponse', 'refused', answerWith(status));
  },
});

/** A plan of installments: a payment adds to what was paid, and a second one may fill what the first began. */
const plan = (title: string, ...parts: readonly [payment: string, amount: number][]) => {
  const mablagh = String(parts.reduce((sum, [, amount]) => sum + amount, 0));
  // Every payment goes into the same item, so 300 and 200 give one item of 500, not two.
  const items = parts.length > 0 ? [{ id: 'first', mablagh }] : [];
  return Aghsat.read({ id: 'a', title, mablaghPardakhtShode: mablagh, items });
};
const requestOf = (kind: 'create' | 'delete', payment: string): NewRequest => ({
  collection: 'aghsat-pardakht',
  entityId: payment,
  kind,
  path: kind === 'create' ? '/aghsat/pardakht/a' : `/aghsat/items/delete/${payment}`,
});
const pay = (kind: 'create' | 'delete', payment: string, after: Aghsat) =>
  ask('together', [byRequest('aghsat', after, requestOf(kind, payment))]);
const plans = () => list('aghsat');

test.each([
  ['silence', undefined, 0],
  ['an expired login', 401, 0],
  ['an overloaded server', 503, 0],
  ['too many requests', 429, 0],
  ['a refusal', 422, 1],
])('%s takes %s back after five runs: %s times', async (_what, status, times) => {
  // The plan must be held before the payment: `changeByRequest` takes the state to go back to from
  // the device.
  await ask('take', 'aghsat', [Aghsat.toJson(plan('Car'))]);
  await pay('create', 'p1', plan('Car', ['p1', 300]));
  // The fifth refusal gives the change up; the sixth run shows that it is not reported again.
  for (let run = 0; run < 6; run++) await sync(refusing(status));
  expect(givenUp).toHaveLength(times);
  expect(await plans()).toMatchObject([{ mablaghPardakhtShode: times > 0 ? '0' : '300' }]);
  expect(await list('queue')).toHaveLength(1 - times);
});

describe('of two payments that wait', () => {
  const both = plan('Our car', ['p1', 300], ['p2', 200]);
  beforeEach(async () => {
    await ask('take', 'aghsat', [Aghsat.toJson(plan('Car'))]);
    await pay('create', 'p1', plan('Car', ['p1', 300]));
    // This edit waits in the outbox, between the two payments.
    await ask('save', 'aghsat', [plan('Our car', ['p1', 300])]);
    await pay('create', 'p2', both);
  });
  const opOf = async (payment: string) => (await list('queue')).find(({ entityId }) => entityId === payment)!;

  test.each([
    ['p1', ['p2', 200]],
    ['p2', ['p1', 300]],
  ] as const)('%s can be given up first, then the other, and an edit between them stays', async (first, other) => {
    await ask('discard', [(await opOf(first)).opId as string]);
    // With p1 given up first, 500 becomes 200, and the snapshots of p2 change from 300 and 500 to
    // 0 and 200. Otherwise giving up p2 next would lead back to 300.
    expect(await plans()).toMatchObject([plan('Our car', [...other])]);
    await ask('discard', [(await opOf(other[0])).opId as string]);
    expect(await plans()).toMatchObject([{ title: 'Our car', mablaghPardakhtShode: '0', items: [] }]);
    expect(await list('queue')).toMatchObject([{ entity: 'aghsat', kind: 'update' }]);
  });

  test('the one that is deleted again was never sent, and the other one arrives', async () => {
    await pay('delete', 'p1', plan('Our car', ['p2', 200]));
    // Neither the creation of p1 nor its deletion is left; `a` is the edit of the title.
    expect((await list('queue')).map(({ entityId }) => entityId)).toEqual(['a', 'p2']);
    await ask('discard', [(await opOf('p2')).opId as string]);
    expect(await plans()).toMatchObject([{ title: 'Our car', mablaghPardakhtShode: '0', items: [] }]);
  });

  test('both that the server refuses are taken back, and the edit arrives', async () => {
    // The payments have different entity ids, so neither holds the other back and both use up
    // their five attempts in the same runs.
    for (let run = 0; run < 5; run++) await sync(refusing(400));
    expect(givenUp).toHaveLength(2);
    expect(await plans()).toMatchObject([{ title: 'Our car', mablaghPardakhtShode: '0' }]);
  });
});

test('the mirrored list of a resource leaves alone what still waits to be sent', async () => {
  await ask('mirror', 'reminder', [
    { id: 'a', title: 'old' },
    { id: 'b', title: 'gone' },
  ]);
  await change('update', 'a', 'mine');
  await change('create', 'c', 'new');
  // `b` goes because nothing about it waits; `c` stays although the server's list lacks it, since
  // its creation is still queued.
  await ask('mirror', 'reminder', [{ id: 'a', title: 'theirs' }]);
  expect(await list('reminder')).toMatchObject([{ title: 'mine' }, { title: 'new' }]);
});
