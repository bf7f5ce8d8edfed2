// Articles: written at the office, read on the website and as stories in the app.
import type { Feature } from '#server/api/feature.ts';
import { provideFirstArticles } from './first-articles.ts';
import { readerRoutes, siteRoutes } from './public.ts';
import { articleRoutes } from './routes.ts';
import { publishWhatIsDue } from './scheduled.ts';
import { buildWhenDue } from './site/build.ts';
import { websiteRoutes } from './website.ts';

const second = 1000;

export const feature: Feature = {
  routes: [articleRoutes, websiteRoutes],
  openRoutes: [readerRoutes],
  pages: [siteRoutes],
  prepare: provideFirstArticles,
  passes: publishWhatIsDue,
  begins({ db }) {
    const timer = setInterval(() => buildWhenDue(db), second);
    return () => clearInterval(timer);
  },
};
