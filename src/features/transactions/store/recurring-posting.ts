// Recurring payments that record themselves: whatever fell due while the app was closed is recorded when it opens.
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { now, resumed } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { collections, syncStatusProvider } from '#core/storage/index.ts';
import {
  dueOccurrences,
  nextOccurrence,
  occurrenceKey,
  recordsItself,
  transactionOfOccurrence,
} from '#features/recurring/index.ts';
import { createTransaction } from './changes.ts';

const rules = collections['recurring-transaction'];

async function post(rule: RecurringTransaction) {
  const due = dueOccurrences(rule, new Date(now()));
  const last = due.at(-1);
  if (!last) return;
  for (const date of due) {
    const id = await occurrenceKey(rule.id, date);
    // Another device, or the person, may have been there first.
    if (!(await collections.transaction.find(id))) await createTransaction(transactionOfOccurrence(rule, id, date));
  }
  await rules.save({ ...rule, nextRunAt: nextOccurrence(rule, last).toISOString(), lastRunAt: last.toISOString() });
}

export function postRecurringPayments(store: AppStore): () => void {
  let running = false;
  const run = async () => {
    const { lastSynced, phase } = store.get(syncStatusProvider);
    // What another device recorded has to be here first.
    if (running || lastSynced === undefined || phase === 'running') return;
    running = true;
    for (const rule of (store.get(rules.listProvider) ?? []).filter(recordsItself)) {
      // One that fails waits for the next occasion and keeps no other from being recorded.
      await post(rule).catch(() => {});
    }
    running = false;
  };
  const stops = [resumed.listen(run), store.sub(rules.listProvider, run), store.sub(syncStatusProvider, run)];
  void run();
  return () => {
    for (const stop of stops) stop();
  };
}
