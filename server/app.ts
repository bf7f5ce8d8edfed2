// Puts the server together: the API under /api/v1, the stand-ins under /__local, the built app everywhere else.
import Fastify, { type FastifyInstance } from 'fastify';
import { longestSlug } from '#core/model/articles.ts';
import { tellChangedRecords } from '#server/api/record-news.ts';
import { createServer, requireSession, type Server, signedInWith } from '#server/api/server.ts';
import { seedEverybody } from '#server/given/household.ts';
import { noteCalls, routeOf } from '#server/http/note-calls.ts';
import { isForUs, strangeName } from '#server/http/own-host.ts';
import { readJsonBodies } from '#server/http/read-json.ts';
import { answerError, languageOf, notFound } from '#server/http/refusal.ts';
import { answerRepeats } from '#server/http/repeats.ts';
import { serveApp } from '#server/http/static.ts';
import { noteLanguage } from '#server/people/language.ts';
import { provideRoles } from '#server/people/roles.ts';
import { openDatabase } from '#server/store/database.ts';
import { asker } from '#server/store/edits.ts';
import { whereWritable } from '#server/store/unwritable.ts';
import { features } from './feature-list.ts';
import { localRoutes } from './local.ts';

/**
 * Builds the whole server in a fixed order and hands it back ready but not yet listening. The
 * database is opened and filled first, then hooks, then routes in nested scopes, where each scope
 * adds its own checks to those around it. Realtime connections are attached last and are the first
 * thing to go when the app closes.
 */
interface Options {
  /** Where the data is kept; only in memory when left out. */
  readonly dataDir?: string | undefined;
  /** The folder of the built app. */
  readonly appDir?: string | undefined;
}

export async function buildApp({ dataDir, appDir }: Options = {}): Promise<{ app: FastifyInstance; server: Server }> {
  const db = openDatabase(
    dataDir,
    features.map(({ records = {} }) => records),
  );
  const server = createServer(db, features);
  // Seeding, roles and each feature's own preparation share one transaction, in this order, so a
  // `prepare` can count on what the first two have written.
  whereWritable(() =>
    db.transaction(() => {
      seedEverybody(db);
      provideRoles(db);
      for (const { prepare } of features) prepare?.(db);
    }),
  );

  // The longest part of an address is the name of an article, with the number that it may have been given; a letter can be two.
  const routerOptions = { ignoreTrailingSlash: true, maxParamLength: 2 * longestSlug + 10 };
  const app = Fastify({ forceCloseConnections: true, routerOptions });
  // Set on the root before any scope is registered, so it also covers the API, the pages and the
  // local routes.
  app.addHook('onRequest', async ({ raw }) => {
    if (!isForUs(raw)) throw strangeName;
  });
  readJsonBodies(app);
  app.setErrorHandler(answerError);
  // Without a built app, an unknown path rejects with `notFound`, which ends in the error handler
  // set above.
  app.setNotFoundHandler(appDir ? serveApp(appDir) : () => Promise.reject(notFound));
  app.register(
    async (api) => {
      api.addHook('onRequest', (request, reply) => server.faults.meet(request, reply));
      noteCalls(api, db, server.happenings);
      tellChangedRecords(api, server);
      api.addHook('onSend', (request, reply, answer) => server.faults.part(request, reply, answer));
      // Open routes sit outside the `members` scope below, so its session check does not touch
      // them.
      for (const add of features.flatMap(({ openRoutes = [] }) => openRoutes)) add(api, server);
      api.register(async (members) => {
        members.addHook('onRequest', async (request) => {
          requireSession(server, request);
          noteLanguage(db, request.person.id, languageOf(request));
        });
        // Needs `request.person`, which the `onRequest` hook above has set. Passing `done` to
        // `run` lets the rest of the request go on inside that context.
        members.addHook('preHandler', ({ person, ip, method, routeOptions }, _reply, done) => {
          asker.run({ personId: person.id, ip, method, route: routeOf(routeOptions) }, done);
        });
        answerRepeats(members, db);
        for (const add of features.flatMap(({ routes = [] }) => routes)) add(members, server);
      });
    },
    { prefix: '/api/v1' },
  );
  for (const add of features.flatMap(({ pages = [] }) => pages)) add(app, server);
  app.register(async (local) => localRoutes(local, server), { prefix: '/__local' });
  // These connections bypass the route hooks, so the token is checked here by the same function.
  server.realtime.attach(app.server, (token) => signedInWith(server, token));
  // Fastify runs `preClose` before it waits for the HTTP server to finish, and `onClose` after
  // that. Thus long-lived connections cannot hold up the shutdown, and the database stays open for
  // requests still under way.
  app.addHook('preClose', async () => server.realtime.close());
  app.addHook('onClose', async () => db.close());
  await app.ready();
  return { app, server };
}
