// Where the office writes the articles of the blog.
import { sendsKept } from '#admin/editor/index.ts';
import type { Feature } from '#core/navigation/index.ts';

/**
 * Names the article list and editor pages and gives sendsKept the article store, each behind a
 * dynamic import that runs only when its function is called.
 */
export const area: Feature = {
  effects: [sendsKept(() => import('./store/articles.ts').then((module) => module.writtenArticles))],
  pages: {
    'admin-articles': () => import('./views/list-screen.tsx').then((module) => module.ListScreen),
    'admin-article-editor': () => import('./views/editor-screen.tsx').then((module) => module.EditorScreen),
  },
};
