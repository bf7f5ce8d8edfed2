// What a person arranged or chose for all their devices, as one document that the server keeps: layouts, preferences.
// A change shows here at once, also without a network, and travels in the queue of changes.
import { type ApiResult, apiErrorOf, guardApiCall } from '#core/network/index.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import type { PendingOp } from '#core/storage/index.ts';
import { plainCopy, serverSnapshot } from './server-snapshot.ts';

export interface DocumentSource<T> {
  /** The preference that holds the copy on this device. */
  readonly key: string;
  /** Where the server keeps it, as "/services-layout". */
  readonly path: string;
  /** Where it tells it, when not there. */
  readonly toldAt?: { readonly path: string; readonly query: Readonly<Record<string, string | number>> };
  /** The name by which the server tells that another device changed it. */
  readonly table: string;
  /** Reads the copy, and the server's answer where that has another form. */
  readonly read: (value: unknown) => T;
  readonly readAnswer?: (value: unknown) => T;
  /** How the copy is written; as it is without it. */
  readonly toCopy?: (value: T) => unknown;
  /** What the server is sent. */
  readonly toBody: (value: T) => object;
}

/** The kind under which its changes stand in the queue. */
const kind = 'settings';

/** The app's first script knows the layout of its bar, and must not carry the store for that. */
const storage = () => import('#core/storage/index.ts');

export function serverDocument<T>(source: DocumentSource<T>) {
  const { key, path, toldAt = { path, query: {} }, table, read, readAnswer = read, toCopy, toBody } = source;
  let queueing: Promise<unknown> = Promise.resolve();
  const send = async (to: string, body: object) => {
    queueing = storage().then(({ queueAction }) => queueAction(kind, path, to, { ...body }, true));
    await queueing;
  };
  const isOwn = ({ entity, entityId, status }: PendingOp) =>
    entity === kind && entityId === path && status !== 'failed';
  const isWaiting = async () => {
    await queueing.catch(() => {});
    const { queueProvider, whenRead } = await storage();
    return (await whenRead(queueProvider)).some(isOwn);
  };

  const provider = serverSnapshot<T>({
    async load(client, held) {
      void followQueue();
      // The server's copy is the older one until the change has arrived.
      if (held !== undefined && (await isWaiting())) return { ok: true, value: held };
      return guardApiCall(readAnswer, () => client.get(toldAt.path, toldAt.query));
    },
    freshFor: 60_000,
    copy: plainCopy(key, read, toCopy),
    table,
  });

  /** Once the server has it, its copy may hold what another device changed meanwhile. */
  let followed: AppStore | undefined;
  async function followQueue() {
    const app = appStore();
    if (followed === app) return;
    followed = app;
    const { queueProvider } = await storage();
    let waited = false;
    const look = () => {
      const waits = app.get(queueProvider)?.some(isOwn) ?? waited;
      if (waited && !waits) void app.set(provider, 'now');
      waited = waits;
    };
    app.sub(queueProvider, look);
    look();
  }

  /** Shows the value and queues what tells the server. */
  async function put(value: T, to: string, body: object): Promise<ApiResult<T>> {
    void appStore().set(provider, { value });
    void followQueue();
    try {
      await send(to, body);
      return { ok: true, value };
    } catch (error) {
      return { ok: false, error: apiErrorOf(error) };
    }
  }

  return {
    provider,
    /**
     * Fails only when the change could not be kept, or when this device never learned what the document holds and the
     * server cannot say it now: an edit of a guess would destroy the real one.
     * @param asShown what the person saw of it, where that says more than the document
     */
    async change(edit: (held: T) => T, asShown = (held: T) => held): Promise<ApiResult<T>> {
      const store = appStore();
      if (store.get(provider).value === undefined) await store.set(provider, 'now');
      const { value, error = { kind: 'network' } } = store.get(provider);
      if (value === undefined) return { ok: false, error };
      const began = asShown(value);
      const changed = edit(began);
      return put(changed, path, { ...toBody(changed), before: toBody(began) });
    },
    /** Back to what the server gives somebody who never changed it. */
    reset: (usual: T) => put(usual, `${path}/reset`, {}),
  };
}
