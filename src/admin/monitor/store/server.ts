// What the office decides about the server: its thresholds, and how much of its logs stays.
import { docOf, numberOrNull } from '#core/model/json.ts';
import { apiClientProvider, ask, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { PurgePreview, Settings } from '../logic/reports.ts';
import { logSizesProvider, settingsProvider } from './reports.ts';

export async function saveSettings(settings: object, signal: AbortSignal) {
  const { get, set } = appStore();
  const answer = await guardApiCall(Settings.read, () =>
    get(apiClientProvider).put('/monitor/config', settings, { signal }),
  );
  if (answer.ok) void set(settingsProvider, { value: answer.value });
  return answer;
}

export const previewPurge = (days: number) => ask(PurgePreview.read, '/monitor/logs/preview', { olderThanDays: days });

export interface PurgeOutcome {
  readonly rows: number;
  /** The logs that are done. */
  readonly done: readonly string[];
  readonly hasFailed: boolean;
}

/** Much is deleted at once: who gives up early says "failed" of what is being done. */
const timeoutMs = 60_000;

const deletedRows = (answer: unknown) =>
  Object.values(docOf(docOf(answer).deleted)).reduce<number>((sum, rows) => sum + (numberOrNull(rows) ?? 0), 0);

/**
 * One log after the other, until one fails. What has gone by then is gone: the sizes are read again in any case.
 * @param names null for all of them at once
 */
export async function purgeLogs(names: readonly string[] | null, days: number): Promise<PurgeOutcome> {
  const { get, set } = appStore();
  const done: string[] = [];
  let rows = 0;
  let hasFailed = false;
  for (const name of names ?? [undefined]) {
    const query = { olderThanDays: days, table: name };
    const answer = await guardApiCall(deletedRows, () =>
      get(apiClientProvider).delete('/monitor/logs', query, { timeoutMs }),
    );
    hasFailed = !answer.ok;
    if (!answer.ok) break;
    rows += answer.value;
    if (name) done.push(name);
  }
  await set(logSizesProvider, 'now');
  return { rows, done, hasFailed };
}
