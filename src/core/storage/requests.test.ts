import { beforeEach, expect, test, vi } from 'vitest';
import type { Doc } from '#core/model/record.ts';
import { type ApiClient, HttpClientException } from '#core/network/index.ts';
import { chanceFrom, readDocs } from './device-model.ts';
import type { NewRequest, RestReplayOp } from './requests.ts';
import { answerWith, clientOf, ServerModel } from './server-model.ts';
import { runSync } from './sync-run.ts';
import { memoryStore } from './testing.ts';

const ask = memoryStore();
const list = (name: string) => readDocs(ask, name);

let server: ServerModel;
let givenUp: RestReplayOp[];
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
  const doc = kind === 'delete' ? null : { id, title };
  return ask('change', 'reminder', id, doc, {
    collection: 'reminder',
    entityId: id,
    kind,
    path: `/reminder${end}`,
    body: doc && { title },
  });
}

test('whatever gets lost on the way, the server has each record once and as the person left it', {
  timeout: 60_000,
}, async () => {
  for (let seed = 0; seed < 60; seed++) {
    const chance = chanceFrom(seed);
    server = new ServerModel();
    await ask('wipe');
    let words = 0;
    const meant = new Set<unknown>();
    const act = async () => {
      const record = chance.of(await list('reminder'));
      const title = `word${++words}`;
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
            if (chance.happens(0.3)) await act();
            return loss();
          }),
        );
      }
    }
    await sync(clientOf(server));
    await sync(clientOf(server));
    const titles = (docs: readonly Doc[]) => docs.map(({ title }) => title).sort();
    expect(titles(server.present('reminder')), `server after history ${seed}`).toEqual([...meant].sort());
    expect(titles(await list('reminder')), `device after history ${seed}`).toEqual([...meant].sort());
    expect(await list('queue')).toEqual([]);
  }
});

const refusing = (status: number | undefined): ApiClient => ({
  ...clientOf(server),
  async request(path, body, query, options) {
    if (path.startsWith('/sync/')) return clientOf(server).request(path, body, query, options);
    if (status === undefined) throw new HttpClientException('timeout', 'silence');
    throw new HttpClientException('badResponse', 'refused', answerWith(status));
  },
});

const payment: NewRequest = {
  collection: 'aghsat-pardakht',
  entityId: 'p1',
  kind: 'create',
  path: '/aghsat/pardakht/a',
};
const pay = (title: string) => ask('change', 'aghsat', 'a', { id: 'a', title }, { ...payment, entityId: `p${title}` });

test.each([
  ['silence', undefined, 0],
  ['an expired login', 401, 0],
  ['an overloaded server', 503, 0],
  ['too many requests', 429, 0],
  ['a refusal', 422, 1],
])('%s takes %s back after five runs: %s times', async (_what, status, times) => {
  await ask('take', 'aghsat', [{ id: 'a', title: '0' }]);
  await pay('1');
  for (let run = 0; run < 6; run++) await sync(refusing(status));
  expect(givenUp).toHaveLength(times);
  expect(await list('aghsat')).toMatchObject([{ title: times > 0 ? '0' : '1' }]);
  expect(await list('queue')).toHaveLength(1 - times);
});

test('two refused payments lead back to before both', async () => {
  await ask('take', 'aghsat', [{ id: 'a', title: '0' }]);
  await pay('1');
  await pay('2');
  for (let run = 0; run < 5; run++) await sync(refusing(400));
  expect(await list('aghsat')).toMatchObject([{ title: '0' }]);
  expect(givenUp).toHaveLength(2);
});

test('the mirrored list of a resource leaves alone what still waits to be sent', async () => {
  await ask('mirror', 'reminder', [
    { id: 'a', title: 'old' },
    { id: 'b', title: 'gone' },
  ]);
  await change('update', 'a', 'mine');
  await change('create', 'c', 'new');
  await ask('mirror', 'reminder', [{ id: 'a', title: 'theirs' }]);
  expect(await list('reminder')).toMatchObject([{ title: 'mine' }, { title: 'new' }]);
});
