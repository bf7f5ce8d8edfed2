// Puts the server together: the API under /api/v1, the stand-ins under /__local, the built app everywhere else.
import Fastify, { type FastifyInstance } from 'fastify';
import { openDatabase } from './database.ts';
import { answerError, notFound } from './refusal.ts';
import { answerRepeats } from './repeats.ts';
import { bankAccountRoutes } from './routes/accounts.ts';
import { authRoutes } from './routes/auth.ts';
import { categoryRoutes } from './routes/categories.ts';
import { dueRoutes } from './routes/dues.ts';
import { goalRoutes } from './routes/goals.ts';
import { localRoutes } from './routes/local.ts';
import { marketRoutes } from './routes/market.ts';
import { moneyRoutes } from './routes/money.ts';
import { notificationRoutes } from './routes/notifications.ts';
import { personRoutes } from './routes/person.ts';
import { securityRoutes } from './routes/security.ts';
import { syncRoutes } from './routes/sync.ts';
import { telemetryRoutes } from './routes/telemetry.ts';
import { seedEverybody } from './seed.ts';
import { createServer, type Routes, requireSession, type Server, signedInWith } from './server.ts';
import { serveApp } from './static.ts';

interface Options {
  /** Where the data is kept; only in memory when left out. */
  readonly dataDir?: string | undefined;
  /** The folder of the built app. */
  readonly appDir?: string | undefined;
}

const openRoutes: readonly Routes[] = [authRoutes, telemetryRoutes];
const memberRoutes: readonly Routes[] = [
  securityRoutes,
  personRoutes,
  syncRoutes,
  moneyRoutes,
  marketRoutes,
  categoryRoutes,
  bankAccountRoutes,
  notificationRoutes,
  dueRoutes,
  goalRoutes,
];

export async function buildApp({ dataDir, appDir }: Options = {}): Promise<{ app: FastifyInstance; server: Server }> {
  const db = openDatabase(dataDir);
  const server = createServer(db);
  db.transaction(() => seedEverybody(db));

  const app = Fastify({ forceCloseConnections: true });
  // A change without details may come with an empty body.
  const readJson = app.getDefaultJsonParser('error', 'error');
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (request, body, done) =>
    body === '' ? done(null) : readJson(request, String(body), done),
  );
  app.setErrorHandler(answerError);
  app.setNotFoundHandler(appDir ? serveApp(appDir) : () => Promise.reject(notFound));
  app.register(
    async (api) => {
      api.addHook('onRequest', (request, reply) => server.faults.meet(request, reply));
      api.addHook('onSend', (request, reply) => server.faults.part(request, reply));
      for (const add of openRoutes) add(api, server);
      api.register(async (members) => {
        members.addHook('onRequest', async (request) => requireSession(server, request));
        answerRepeats(members, db);
        for (const add of memberRoutes) add(members, server);
      });
    },
    { prefix: '/api/v1' },
  );
  app.register(async (local) => localRoutes(local, server), { prefix: '/__local' });
  server.realtime.attach(app.server, (token) => signedInWith(server, token));
  app.addHook('preClose', async () => server.realtime.close());
  app.addHook('onClose', async () => db.close());
  await app.ready();
  return { app, server };
}
