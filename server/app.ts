// Puts the server together: the API under /api/v1, the stand-ins under /__local, the built app everywhere else.
import Fastify, { type FastifyInstance } from 'fastify';
import { provideAssistant } from './assistant/office.ts';
import { seedEverybody } from './demo/seed.ts';
import { noteCalls, routeOf } from './http/note-calls.ts';
import { isForUs, strangeName } from './http/own-host.ts';
import { readJsonBodies } from './http/read-json.ts';
import { tellChangedRecords } from './http/record-news.ts';
import { answerError, languageOf, notFound } from './http/refusal.ts';
import { answerRepeats } from './http/repeats.ts';
import { serveApp } from './http/static.ts';
import { noteLanguage } from './people/language.ts';
import { provideRoles } from './people/roles.ts';
import { bankAccountRoutes } from './routes/accounts.ts';
import { alertRoutes } from './routes/alerts.ts';
import { announcementRoutes } from './routes/announcements.ts';
import { articleRoutes, blogRoutes } from './routes/articles.ts';
import { assetRoutes } from './routes/assets.ts';
import { assistantRoutes } from './routes/assistant.ts';
import { attachmentRoutes } from './routes/attachments.ts';
import { authRoutes } from './routes/auth.ts';
import { budgetRoutes } from './routes/budgets.ts';
import { buildingChargeRoutes } from './routes/building-charges.ts';
import { buildingPeopleRoutes, unitInvitationRoutes } from './routes/building-people.ts';
import { buildingRoutes } from './routes/buildings.ts';
import { categoryRoutes } from './routes/categories.ts';
import { chatRoutes } from './routes/chat.ts';
import { checkinRoutes } from './routes/checkin.ts';
import { groupInvitationRoutes, groupRoutes } from './routes/dong.ts';
import { groupExpenseRoutes } from './routes/dong-expenses.ts';
import { groupMemberRoutes } from './routes/dong-members.ts';
import { dueRoutes } from './routes/dues.ts';
import { goalTemplateRoutes } from './routes/goal-templates.ts';
import { goalRoutes } from './routes/goals.ts';
import { insightRoutes } from './routes/insights.ts';
import { installmentRoutes } from './routes/installments.ts';
import { localRoutes } from './routes/local.ts';
import { logRoutes } from './routes/logs.ts';
import { mapPictureRoutes, mapRoutes } from './routes/map.ts';
import { marketRoutes } from './routes/market.ts';
import { moneyRoutes } from './routes/money.ts';
import { notificationRoutes } from './routes/notifications.ts';
import { officeCounterRoutes } from './routes/office-counters.ts';
import { personRoutes } from './routes/person.ts';
import { planRoutes } from './routes/plan.ts';
import { propertyRoutes } from './routes/property.ts';
import { rankRoutes } from './routes/rank.ts';
import { ratingRoutes } from './routes/rating.ts';
import { ratingOfficeRoutes } from './routes/rating-office.ts';
import { referenceRoutes } from './routes/reference.ts';
import { currencyRateRoutes } from './routes/reference-rates.ts';
import { openReferralRoutes, referralRoutes } from './routes/referral.ts';
import { releaseDownloadRoutes, releaseUploadRoutes } from './routes/release-files.ts';
import { releaseRoutes } from './routes/releases.ts';
import { roleRoutes } from './routes/roles.ts';
import { securityRoutes } from './routes/security.ts';
import { sharedGoalRoutes } from './routes/shared-goals.ts';
import { supportRoutes } from './routes/support.ts';
import { syncRoutes } from './routes/sync.ts';
import { telemetryRoutes } from './routes/telemetry.ts';
import { timelineRoutes } from './routes/timeline.ts';
import { userRoutes } from './routes/users.ts';
import { walletRoutes } from './routes/wallet.ts';
import { createServer, type Routes, requireSession, type Server, signedInWith } from './server.ts';
import { openDatabase } from './store/database.ts';
import { asker } from './store/edits.ts';
import { bookForgotten } from './store/rebooking.ts';

interface Options {
  /** Where the data is kept; only in memory when left out. */
  readonly dataDir?: string | undefined;
  /** The folder of the built app. */
  readonly appDir?: string | undefined;
}

const openRoutes: readonly Routes[] = [
  authRoutes,
  telemetryRoutes,
  articleRoutes,
  groupInvitationRoutes,
  openReferralRoutes,
  unitInvitationRoutes,
  releaseDownloadRoutes,
];
/** What only a signed-in person reaches. */
export const memberRoutes: readonly Routes[] = [
  securityRoutes,
  personRoutes,
  syncRoutes,
  moneyRoutes,
  marketRoutes,
  assetRoutes,
  categoryRoutes,
  bankAccountRoutes,
  notificationRoutes,
  dueRoutes,
  goalRoutes,
  goalTemplateRoutes,
  sharedGoalRoutes,
  planRoutes,
  checkinRoutes,
  timelineRoutes,
  installmentRoutes,
  insightRoutes,
  rankRoutes,
  budgetRoutes,
  alertRoutes,
  attachmentRoutes,
  groupRoutes,
  groupMemberRoutes,
  groupExpenseRoutes,
  buildingRoutes,
  buildingChargeRoutes,
  buildingPeopleRoutes,
  referralRoutes,
  walletRoutes,
  referenceRoutes,
  currencyRateRoutes,
  roleRoutes,
  userRoutes,
  officeCounterRoutes,
  logRoutes,
  chatRoutes,
  supportRoutes,
  assistantRoutes,
  propertyRoutes,
  mapRoutes,
  releaseRoutes,
  releaseUploadRoutes,
  announcementRoutes,
  ratingRoutes,
  ratingOfficeRoutes,
];

export async function buildApp({ dataDir, appDir }: Options = {}): Promise<{ app: FastifyInstance; server: Server }> {
  const db = openDatabase(dataDir);
  const server = createServer(db);
  db.transaction(() => {
    seedEverybody(db);
    provideRoles(db);
    provideAssistant(db);
    bookForgotten(db);
  });

  const app = Fastify({ forceCloseConnections: true });
  app.addHook('onRequest', async ({ raw }) => {
    if (!isForUs(raw)) throw strangeName;
  });
  readJsonBodies(app);
  app.setErrorHandler(answerError);
  app.setNotFoundHandler(appDir ? serveApp(appDir) : () => Promise.reject(notFound));
  app.register(
    async (api) => {
      api.addHook('onRequest', (request, reply) => server.faults.meet(request, reply));
      noteCalls(api, db);
      tellChangedRecords(api, server);
      api.addHook('onSend', (request, reply, answer) => server.faults.part(request, reply, answer));
      for (const add of openRoutes) add(api, server);
      api.register(async (members) => {
        members.addHook('onRequest', async (request) => {
          requireSession(server, request);
          noteLanguage(db, request.person.id, languageOf(request));
        });
        members.addHook('preHandler', ({ person, ip, method, routeOptions }, _reply, done) => {
          asker.run({ personId: person.id, ip, method, route: routeOf(routeOptions) }, done);
        });
        answerRepeats(members, db);
        for (const add of memberRoutes) add(members, server);
      });
    },
    { prefix: '/api/v1' },
  );
  blogRoutes(app, server);
  mapPictureRoutes(app, server);
  app.register(async (local) => localRoutes(local, server), { prefix: '/__local' });
  server.realtime.attach(app.server, (token) => signedInWith(server, token));
  app.addHook('preClose', async () => server.realtime.close());
  app.addHook('onClose', async () => db.close());
  await app.ready();
  return { app, server };
}
