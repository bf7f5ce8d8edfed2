// The person's alerts as all screens read them.
import { atom } from 'jotai';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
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

/** One watched number. */
export interface WatchedItem {
  /** As "hesab_mojodi". */
  readonly source: string;
  /** Of the record that is watched. Where several stand for the same thing, the first one is named by new alerts. */
  readonly ids?: readonly string[];
}

export const alertsOf = (alerts: readonly Hoshdar[], { source, ids }: WatchedItem): readonly Hoshdar[] =>
  alerts.filter(({ manba, marjaId }) => manba === source && (!ids || ids.includes(marjaId ?? '')));

/** What can be watched of everything that is owned. */
export const portfolioSources = ['portfolio_arzesh', 'portfolio_sood'] as const;
