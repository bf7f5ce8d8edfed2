// Puts the server together: the API under /api/v1, the stand-ins under /__local, the built app everywhere else.
import Fastify, { type FastifyInstance } from 'fastify';
import { openDatabase } from './database.ts';
import { answerError, notFound } from './refusal.ts';
import { accountRoutes, authRoutes } from './routes/auth.ts';
import { localRoutes } from './routes/local.ts';
import { moneyRoutes } from './routes/money.ts';
import { personRoutes } from './routes/person.ts';
import { syncRoutes } from './routes/sync.ts';
import { seedEverybody } from './seed.ts';
import { createServer, type Routes, requireSession, type Server } from './server.ts';
import { serveApp } from './static.ts';

interface Options {
  /** Where the data is kept; only in memory when left out. */
  readonly dataDir?: string | undefined;
  /** The folder of the built app. */
  readonly appDir?: string | undefined;
}

const openRoutes: readonly Routes[] = [authRoutes];
const memberRoutes: readonly Routes[] = [accountRoutes, personRoutes, syncRoutes, moneyRoutes];

export async function buildApp({ dataDir, appDir }: Options = {}): Promise<{ app: FastifyInstance; server: Server }> {
  const db = openDatabase(dataDir);
  const server = createServer(db);
  db.transaction(() => seedEverybody(db));

  const app = Fastify({ forceCloseConnections: true });
  app.setErrorHandler(answerError);
  app.addHook('onClose', () => db.close());
  app.setNotFoundHandler(appDir ? serveApp(appDir) : () => Promise.reject(notFound));
  app.register(
    async (open) => {
      for (const add of openRoutes) add(open, server);
    },
    { prefix: '/api/v1' },
  );
  app.register(
    async (members) => {
      members.addHook('onRequest', async (request) => requireSession(request, server));
      for (const add of memberRoutes) add(members, server);
    },
    { prefix: '/api/v1' },
  );
  app.register(async (local) => localRoutes(local, server), { prefix: '/__local' });
  await app.ready();
  return { app, server };
}
