// The website with the blog: what of it is live, and when it was last laid out.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-website': () => import('./views/website-screen.tsx').then((module) => module.WebsiteScreen),
  },
};
