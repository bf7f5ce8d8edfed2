// Stands in the place of a list without records until everything was fetched once: only then it is known to be empty.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { onlineProvider } from '#core/network/online.ts';
import { requestSync } from '#core/storage/index.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { ErrorStateView, OfflineDataNotice } from '#core/ui/messages/state-panels.tsx';
import { firstFetchProvider } from './first-fetch.ts';

export interface FirstFetchProps {
  /** The list is still being read on the phone. */
  loading: boolean;
  /** What an empty list says. */
  children: ReactNode;
}

export function FirstFetch({ loading, children }: FirstFetchProps) {
  const online = useAtomValue(onlineProvider);
  const state = useAtomValue(firstFetchProvider);
  if (loading || state === 'running') return <LoadingSkeleton blocks={3} padding="none" />;
  if (state === 'failed' && !online) return <OfflineDataNotice />;
  if (state === 'failed') return <ErrorStateView onRetry={() => requestSync({ now: true })} />;
  return children;
}
