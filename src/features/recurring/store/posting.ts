// Recurring payments that record themselves: whatever fell due while the app was closed is recorded when it opens, once
// this phone knows what the others did.
import { dueOccurrences, nextOccurrence, transactionOfOccurrence } from '#core/model/occurrences.ts';
import { recordsItself } from '#core/model/recurring.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { todayProvider } from '#core/state/today.ts';
import { changeTogether, collections, heardUntilProvider, requestSync, whenRead } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { checkedTransaction } from '#features/transactions/index.ts';
import { occurrenceKey } from '../logic/occurrences.ts';

const rules = collections['recurring-transaction'];

async function post(id: string, until: Date) {
  // The list follows the store a moment later.
  const rule = await rules.find(id);
  const due = rule && recordsItself(rule) ? dueOccurrences(rule, until) : [];
  const last = due.at(-1);
  if (!rule || !last) return;
  const transactions = await Promise.all(
    due.map(async (date) =>
      checkedTransaction(transactionOfOccurrence(rule, await occurrenceKey(rule.id, date), date)),
    ),
  );
  const next = { ...rule, nextRunAt: nextOccurrence(rule, last).toISOString(), lastRunAt: last.toISOString() };
  // Another phone may record the same at this moment, or somebody corrected or deleted it there.
  await changeTogether(['createUnlessKnown', 'transaction', transactions], ['save', 'recurring-transaction', [next]]);
}

export function postRecurringPayments(store: AppStore): () => void {
  let running = false;
  const run = async () => {
    const heardUntil = store.get(heardUntilProvider);
    if (running || heardUntil === undefined) return;
    running = true;
    const until = new Date(Math.min(now(), heardUntil));
    const wanted = (await whenRead(rules.listProvider)).filter(
      ({ id }) => !store.get(pendingDeletionIdsProvider).has(id),
    );
    for (const { id } of wanted) {
      // One that fails waits for the next occasion and keeps no other from being recorded.
      await post(id, until).catch((error) => console.warn('a recurring payment was not recorded', error));
    }
    running = false;
  };
  const stops = [
    store.sub(heardUntilProvider, run),
    store.sub(rules.listProvider, run),
    store.sub(todayProvider, () => requestSync()),
  ];
  void run();
  return () => {
    for (const stop of stops) stop();
  };
}
