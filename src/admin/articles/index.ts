// Where the office writes the articles of the blog.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-articles': () => import('./views/list-screen.tsx').then((module) => module.ListScreen),
    'admin-article-editor': () => import('./views/editor-screen.tsx').then((module) => module.EditorScreen),
  },
};
