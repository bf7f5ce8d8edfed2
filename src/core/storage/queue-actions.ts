// The queue in the person's hands: look for what the server lacks, send it again, give it up, or begin afresh. What was
// changed goes out, or comes back, with a run that is asked for at once.
import { apiClientProvider, apiErrorOf } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { askStore } from './connection.ts';
import { wipeLocalData } from './local-data.ts';
import type { RecordKey } from './store-calls.ts';
import type { SyncAuditResult } from './sync-check.ts';
import type { SyncRunResult } from './sync-run.ts';
import { requestSync, syncFresh } from './sync-schedule.ts';
import { pull } from './sync-wire.ts';

const sent = async <T>(change: Promise<T>): Promise<T> => {
  const result = await change;
  requestSync({ now: true });
  return result;
};

/** Sends refused changes again as they are. */
export const retryQueued = (...opIds: readonly string[]): Promise<void> => sent(askStore('retry', opIds));

/** Gives changes up; the server's version of their records comes back. */
export const discardQueued = (...opIds: readonly string[]): Promise<void> => sent(askStore('discard', opIds));

/** The records that the server does not have as they stand here; those dated before `since` are left out. */
export const scanUnsynced = (since: number | null): Promise<SyncAuditResult> => askStore('scan', since);

/** Queues records anew, whole, whatever the server knows of them; gives the number of those that were queued. */
export const queueAgain = (...records: readonly RecordKey[]): Promise<number> =>
  sent(
    askStore(
      'queueAgain',
      records.map(({ collection, id }) => ({ collection, id })),
    ),
  );

/** Gives a record up with all its changes; if the server has it, it comes back from there. */
export const discardRecord = (collection: string, id: string): Promise<void> =>
  sent(askStore('discardRecord', collection, id));

/** One run after another until everything has been read. */
async function syncWhole(): Promise<SyncRunResult> {
  for (;;) {
    const result = await syncFresh();
    if (!result.isPartial || result.pullError) return result;
  }
}

/** Reads everything from the server anew; what is here stays until its newer version arrives. */
export async function fetchEverythingAgain(): Promise<SyncRunResult> {
  await askStore('forgetCursors');
  return syncWhole();
}

/** Empties the device and fills it from the server, but only when the server answers; else nothing is touched. */
export async function resetLocalData(): Promise<SyncRunResult> {
  try {
    await pull(appStore().get(apiClientProvider), 'currency', null);
  } catch (error) {
    return {
      changed: new Set(),
      isPartial: false,
      serverTime: undefined,
      pushError: undefined,
      pullError: apiErrorOf(error),
    };
  }
  await wipeLocalData();
  return syncWhole();
}
