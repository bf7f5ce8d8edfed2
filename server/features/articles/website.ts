// The state of the website, for whoever looks after it.
import type { Routes } from '#server/api/server.ts';
import { requirePermission } from '#server/people/people.ts';
import { buildSite, builds, siteCards, tellReaders } from './site/build.ts';

export const websiteRoutes: Routes = (app, server) => {
  const { db } = server;
  /** Since the server was started. */
  const startedAt = new Date().toISOString();

  // The permission is checked before anything is read, so a refused person learns nothing of the
  // builds.
  app.get('/admin/website/status', ({ person, protocol, host }) => {
    requirePermission(person, 'website_deploy');
    const { planned, last } = builds(db);
    // Failed builds count too. One that has not finished has NULL in finishedAt, which the
    // comparison leaves out.
    const { count } = db.sql.get`SELECT count(*) AS count FROM siteBuild WHERE finishedAt >= ${startedAt}`!;
    // The newest build that succeeded, which need not be the last one: after a failure, `last`
    // carries the error while `release` still names the good build before it.
    const live = db.sql
      .get`SELECT id, finishedAt FROM siteBuild WHERE finishedAt IS NOT NULL AND error IS NULL ORDER BY id DESC LIMIT 1`;
    return {
      data: {
        configured: true,
        reachable: true,
        message: '',
        building: false,
        queued: false,
        scheduled: planned !== undefined,
        builds: count,
        startedAt: null,
        release: live ? `${live.id}` : '',
        articles: siteCards(db).length,
        siteUrl: `${protocol}://${host}/blog`,
        last: last
          ? {
              finishedAt: last.finishedAt,
              ok: last.error === null,
              exitCode: last.error ? '1' : '0',
              log: last.error ?? '',
            }
          : null,
      },
    };
  });

  app.post('/admin/website/deploy', (request) => {
    const { person } = request;
    requirePermission(person, 'website_deploy');
    // The build has ended when this returns, so the answer is "done" or "failed". Readers are told
    // in both cases.
    const { error } = buildSite(db);
    tellReaders(server);
    return { data: { accepted: error === null, status: error === null ? 'done' : 'failed', message: error ?? '' } };
  });
};
