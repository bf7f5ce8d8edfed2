// For tests: a phone of a household whose store talks to the real server.
import type { Doc } from '#core/model/record.ts';
import type { RecordOf, SyncedKind } from '#core/model/synced-kinds.ts';
import { HttpClientException } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { runSync, sendFiles } from '../sync-run.ts';
import { readDocs } from './device-model.ts';
import { memoryStore } from './memory-store.ts';
import { clientOf } from './server-model.ts';

type Send = (path: string, body?: object) => Promise<{ readonly status: number; readonly data: unknown }>;

/** @param send as the person who holds it is signed in by now */
export function householdPhone(send: Send) {
  const ask = memoryStore();
  const find = async <K extends SyncedKind>(kind: K, id: string) => (await ask('find', kind, id)) as RecordOf<K>;
  const answer = async (path: string, body: Doc) => (await send(path, body)).data;
  const plain = { ...clientOf({ answer }), ...clientTo(send) };
  return {
    ask,
    find,
    /** As it stands on the screen. */
    list: (kind: string) => readDocs(ask, kind),
    queue: () => readDocs(ask, 'queue'),
    async edit<K extends SyncedKind>(kind: K, id: string, change: Partial<RecordOf<K>>) {
      await ask('save', kind, [{ ...(await find(kind, id)), ...change } as RecordOf<K>]);
    },
    /** @param heard so many answers come before the first one that is lost */
    async sync(loss?: 'answer lost', heard = 0) {
      let left = heard;
      const losing = clientOf({ answer }, async () => (left-- > 0 ? undefined : loss));
      const request: typeof plain.request = (path, ...rest) =>
        (path === '/sync/push' ? losing : plain).request(path, ...rest);
      await runSync({ ask, client: { ...plain, request }, onGivenUp: () => {} });
    },
    /** The network is gone before anything could be read. */
    async send() {
      const request: typeof plain.request = async (path, ...rest) => {
        if (path.startsWith('/sync/pull')) throw new HttpClientException('connectionError', path);
        return plain.request(path, ...rest);
      };
      await runSync({ ask, client: { ...plain, request }, onGivenUp: () => {} });
    },
    sendFiles: () => sendFiles({ ask, client: plain, onGivenUp: () => {} }),
  };
}
export type HouseholdPhone = ReturnType<typeof householdPhone>;
