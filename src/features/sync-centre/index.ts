// The synchronisation in the person's hands: what waits for the server, what it refused, and what can be done about it.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    'sync-center': () => import('./views/sync-centre-screen.tsx').then((module) => module.SyncCentreScreen),
    'sync-audit': () => import('./views/sync-audit-screen.tsx').then((module) => module.SyncAuditScreen),
  },
  tours: { 'offline-sync': async (start) => (await import('./tour.ts')).syncCentreTour(start) },
};

export { SyncBanner } from './views/sync-banner.tsx';
export { SyncedContent } from './views/synced-content.tsx';
