// The desk of the article writer: keywords, rules, links and models, and the articles that the server writes.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-article-writer': () => import('./views/writer-screen.tsx').then((module) => module.WriterScreen),
    'admin-article-writer-skill': () => import('./views/skill-screen.tsx').then((module) => module.SkillScreen),
  },
};
