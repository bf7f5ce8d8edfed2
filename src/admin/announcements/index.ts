// Where the office writes what it tells households.
import { sendsKept } from '#admin/editor/index.ts';
import type { Feature } from '#core/navigation/index.ts';

/**
 * The store and both screens sit behind import() calls, so listing this area does not load them;
 * each is fetched when its function is first called.
 */
export const area: Feature = {
  effects: [sendsKept(() => import('./store/announcements.ts').then((module) => module.writtenAnnouncements))],
  pages: {
    'admin-announcements': () => import('./views/list-screen.tsx').then((module) => module.ListScreen),
    'admin-announcement-editor': () => import('./views/editor-screen.tsx').then((module) => module.EditorScreen),
  },
};
