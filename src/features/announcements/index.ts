// What the office tells households.
import type { Feature } from '#core/navigation/index.ts';

/**
 * Views are imported only when a page or a notice is opened, so registering the feature does not
 * load them.
 */
export const feature: Feature = {
  pages: {
    announcements: () => import('./views/announcements-screen.tsx').then((module) => module.AnnouncementsScreen),
  },
  openers: {
    'system.announcement': async (notice) => (await import('./views/open.tsx')).openNotice(notice),
  },
};
