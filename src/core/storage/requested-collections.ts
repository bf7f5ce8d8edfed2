// Records of resources that the sync protocol does not carry. Their changes are on the device at once too, and travel as a
// request each; the whole list is read again when a screen asks for it.
import type { Atom } from 'jotai';
import { lateEdit } from '#core/model/edits.ts';
import { type Doc, isDoc, type RecordType } from '#core/model/record.ts';
import type { RecordOf, SingleKind, SyncedKind } from '#core/model/synced-kinds.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import { type ApiResult, apiClientProvider, guardApiCall, type Query } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { askStore, askWithinPeriod } from './connection.ts';
import { type LaterDeletion, laterDeletion } from './later-deletions.ts';
import { liveList } from './live-lists.ts';
import type { NewRequest } from './requests.ts';
import type { JointChange } from './store-calls.ts';
import { requestSync } from './sync-schedule.ts';

export interface RequestedCollection<T> {
  /** The live list; undefined until it was read for the first time. */
  readonly listProvider: Atom<readonly T[] | undefined>;
  find(id: string): Promise<T | undefined>;
  create(record: T): Promise<void>;
  /** @param opened the record as it was when the person began to change it */
  save(edited: T, opened: T): Promise<void>;
  remove(id: string): Promise<void>;
  /** One that waits for its undo, also when the app is closed meanwhile. */
  deletion(id: string): LaterDeletion;
  /** Takes in the server's list; records with a change that still waits stay as they are here. */
  refresh(query?: Query): Promise<ApiResult<readonly Doc[]>>;
}

/** @param path of the resource, without the leading "/", for example "reminder/custom" */
export function requestedCollection<T extends { readonly id: string }>(
  name: SingleKind,
  path: string,
  type: RecordType<T>,
): RequestedCollection<T> {
  const requestOf = (id: string, kind: 'create' | 'update' | 'delete', end: string, body: Doc | null = null) => ({
    collection: name,
    entityId: id,
    kind,
    path: `/${path}${end}`,
    body,
  });
  const change = async (id: string, record: T | null, request: NewRequest) => {
    await askStore('change', name, id, record && type.toJson(record), request);
    requestSync();
  };
  const find = async (id: string) => {
    const doc = await askStore('find', name, id);
    return doc === undefined ? undefined : type.read(doc);
  };
  const deletionOf = (id: string) => requestOf(id, 'delete', `/delete/${id}`);
  return {
    listProvider: liveList(name, ({ id }) => id, type.read).listProvider,
    find,
    // Under its own id a new record is the same one here and there, also while the answer is under way or lost.
    create: (record) =>
      change(record.id, record, requestOf(record.id, 'create', '', { id: record.id, ...type.body(record) })),
    async save(edited, opened) {
      const { id } = edited;
      const held = (await find(id)) ?? opened;
      const record = lateEdit(type, edited, opened, held);
      const body = { ...type.body(record), before: type.body(held) };
      await change(id, record, requestOf(id, 'update', `/edit/${id}`, body));
    },
    remove: (id) => change(id, null, deletionOf(id)),
    deletion: (id) => laterDeletion(['change', name, id, null, deletionOf(id)]),
    async refresh(query) {
      const ask = askWithinPeriod();
      const answer = await guardApiCall(readDocs, () => appStore().get(apiClientProvider).get(`/${path}`, query));
      if (answer.ok) await ask('mirror', name, answer.value);
      return answer;
    },
  };
}

/** Lists may be wrapped once more, with the numbers of their page. */
function readDocs(value: unknown): readonly Doc[] {
  const list = isDoc(value) ? value.data : value;
  if (!Array.isArray(list)) throw new TypeError('the answer holds no list');
  return list.filter((doc) => isDoc(doc) && typeof doc.id === 'string');
}

/**
 * For `changeTogether`: a synchronised record whose change the server makes itself on a request, such as the payment of an
 * installment. When the server refuses or the person gives it up, only this change is taken out of the record again.
 * @param request its entityId names the change (the payment), so that a request to delete that one takes it back unsent
 */
export const byRequest = <K extends SyncedKind>(kind: K, record: RecordOf<K>, request: NewRequest): JointChange => [
  'change',
  kind,
  record.id,
  (syncedKinds[kind].record as RecordType<RecordOf<K>>).toJson(record),
  request,
];

/** Queues a request that changes nothing here; `replacesUnsent` when only the latest of its kind counts. */
export async function queueAction(collection: string, key: string, path: string, body: Doc, replacesUnsent = false) {
  await askStore('request', { collection, entityId: key, kind: 'action', path, body, replacesUnsent });
  requestSync();
}
