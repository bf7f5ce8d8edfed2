// Tells the developers once that somebody has begun: with a first account, and with a first transaction.
import type { SetupTaskId } from '#core/model/enums.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import type { SetupTask } from '../logic/setup.ts';

const events: Readonly<Partial<Record<SetupTaskId, string>>> = { account: 'turn_on', transaction: 'core_activated' };

export function noteMilestones(tasks: readonly SetupTask[]) {
  const preferences = appStore().get(kvStoreProvider);
  for (const { id, isDone } of tasks) {
    const event = events[id];
    const flag = `product_events.${event}_fired`;
    if (!event || !isDone || preferences.getBool(flag)) continue;
    void preferences.setBool(flag, true);
    trackEvent(event);
  }
}
