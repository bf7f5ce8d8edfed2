// What a page of the household's records shows: above it how the synchronisation stands, and who pulls it down asks for
// what is new.
import type { ReactNode } from 'react';
import { requestSync } from '#core/storage/index.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { SyncBanner } from './sync-banner.tsx';

export const SyncedContent = ({ children }: { children: ReactNode }) => (
  <>
    <SyncBanner />
    <PullToRefresh onRefresh={async () => requestSync({ now: true })}>{children}</PullToRefresh>
  </>
);
