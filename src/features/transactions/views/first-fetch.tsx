// Stands in the place of a list without records until everything was fetched once: only then it is known to be empty.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { onlineProvider } from '#core/network/online.ts';
import { requestSync, syncStatusProvider } from '#core/storage/index.ts';
import { LoadingSkeleton } from '#core/ui/loading-skeleton.tsx';
import { ErrorStateView, OfflineDataNotice } from '#core/ui/state-panels.tsx';

export interface FirstFetchProps {
  /** The list is still being read on the phone. */
  loading: boolean;
  /** What an empty list says. */
  children: ReactNode;
}

export function FirstFetch({ loading, children }: FirstFetchProps) {
  const online = useAtomValue(onlineProvider);
  const { phase, lastSynced } = useAtomValue(syncStatusProvider);
  const neverFetched = lastSynced === undefined;
  if (loading || (neverFetched && phase === 'running')) return <LoadingSkeleton blocks={3} padding="none" />;
  if (neverFetched && !online) return <OfflineDataNotice />;
  if (neverFetched && phase === 'failure') return <ErrorStateView onRetry={() => requestSync({ now: true })} />;
  return children;
}
