// How the app stands with its server, in one word for every screen that tells the person.
import { atom } from 'jotai';
import { onlineProvider } from '#core/network/index.ts';
import { type SyncOverview, syncStatusProvider } from '#core/storage/index.ts';

export type ConnectionLevel = 'online' | 'offline' | 'serverUnreachable' | 'syncing' | 'pending';

export interface ConnectionStatus {
  readonly level: ConnectionLevel;
  /** Changes that the server refused. */
  readonly failedCount: number;
  readonly lastSyncedAt: number | undefined;
}

function connectionLevelOf(online: boolean, { phase, pending, failed }: SyncOverview): ConnectionLevel {
  if (!online) return 'offline';
  if (phase === 'running') return 'syncing';
  if (phase === 'failure') return 'serverUnreachable';
  return pending + failed > 0 ? 'pending' : 'online';
}

export const connectionStatusProvider = atom((get): ConnectionStatus => {
  const sync = get(syncStatusProvider);
  return {
    level: connectionLevelOf(get(onlineProvider), sync),
    failedCount: sync.failed,
    lastSyncedAt: sync.lastSynced,
  };
});

/**
 * What is saved now cannot leave the device: there is no network, or the last attempt failed. Otherwise it is with the
 * server in a moment, and nobody needs to be told.
 */
export const isCutOffProvider = atom((get) => !get(onlineProvider) || get(syncStatusProvider).error !== undefined);
