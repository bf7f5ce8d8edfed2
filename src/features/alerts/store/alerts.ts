// The person's alerts as all screens read them.
import { atom } from 'jotai';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import type { WatchedItem } from '#core/navigation/index.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { mostTellingFirst } from '../logic/order.ts';

/** What is met now first; without those whose deletion waits for its undo. Undefined until they are read. */
export const alertsProvider = atom((get): readonly Hoshdar[] | undefined => {
  const alerts = get(collections.hoshdar.listProvider);
  const deleted = get(pendingDeletionIdsProvider);
  return alerts && mostTellingFirst(alerts.filter(({ id }) => !deleted.has(id)));
});

export const activeAlertsProvider = atom((get) => get(alertsProvider)?.filter(({ faal }) => faal));

export const alertsOf = (alerts: readonly Hoshdar[], { source, ids }: WatchedItem): readonly Hoshdar[] =>
  alerts.filter(({ manba, marjaId }) => manba === source && (!ids || ids.includes(marjaId ?? '')));

/** What can be watched of everything that is owned. */
export const portfolioSources = ['portfolio_arzesh', 'portfolio_sood'] as const;
