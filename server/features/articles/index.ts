// Articles: written at the office, read on the website and as stories in the app.
import type { Feature } from '#server/api/feature.ts';
import { runJob } from '#server/http/happenings.ts';
import { articleKind } from './articles.ts';
import { provideFirstArticles } from './first-articles.ts';
import { pictureRoutes } from './pictures/routes.ts';
import { readerRoutes, siteRoutes } from './public.ts';
import { articleRoutes } from './routes.ts';
import { publishWhatIsDue } from './scheduled.ts';
import { buildSite, isBuildDue, tellReaders } from './site/build.ts';
import { websiteRoutes } from './website.ts';
import { assistRoutes } from './writer/assist.ts';
import { resumeJobs } from './writer/jobs.ts';
import { writerRoutes } from './writer/routes.ts';
import { serviceRoutes } from './writer/service-routes.ts';

/**
 * In milliseconds, as setInterval takes it.
 */
const second = 1000;

export const feature: Feature = {
  routes: [articleRoutes, pictureRoutes, assistRoutes, writerRoutes, serviceRoutes, websiteRoutes],
  openRoutes: [readerRoutes],
  pages: [siteRoutes],
  prepare: provideFirstArticles,
  passes: publishWhatIsDue,
  // Starts what has to run beside the requests. The function it returns has to be called at the
  // end: until then the interval goes on firing and keeps the process alive, and the resumed jobs
  // are not told to stop.
  begins(server) {
    const { db, happenings, realtime } = server;
    // Each tick first asks isBuildDue and mostly has nothing more to do, so a build asked for
    // elsewhere needs no timer of its own.
    const timer = setInterval(() => {
      if (!isBuildDue(db)) return;
      void runJob(happenings, 'website.build', () => {
        const { error } = buildSite(db);
        // buildSite gives its error back as a value. Thrown here, it reaches runJob as a failure
        // of the job.
        if (error) throw new Error(error);
      });
      realtime.tellAll('notification.table', { tableName: articleKind });
      tellReaders(server);
    }, second);
    const endJobs = resumeJobs(server);
    return () => {
      clearInterval(timer);
      endJobs();
    };
  },
};
