/*
 * Checks which right opens which route by asking a running test server as people with different
 * roles. The routes come from the feature list itself, so a new one is tried without being written
 * down here. A table pairs the closed ones with their rights: the first test compares it with what
 * a household is refused, then takes away and gives the rights one at a time. The second test goes
 * the other way and looks for rights that nothing asks for. Both share one server, and only the
 * answer 403 counts as a refusal.
 */
import { globSync, readFileSync } from 'node:fs';
import Fastify from 'fastify';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import { everyPermission, openedBy } from '#server/people/permissions.ts';
import { rightsOf } from '#server/people/roles.ts';
import { features } from './feature-list.ts';
import { startServer } from './testing.ts';

/**
 * Set only once beforeAll has run, so the helpers below may read it inside a test but not while
 * the file loads. Both tests use this one server, and what the first writes is still there in the
 * second.
 */
let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

/**
 * For lists whose four routes and rights follow one pattern: list('/role', 'role') gives GET /role
 * with role_list, POST /role with role_create, and the edit and delete routes with role_update and
 * role_delete. Path and right are given apart because they can differ, as /official-holiday and
 * official_holiday do. A list that departs from the pattern is written out in the table instead.
 */
const list = (path: string, right: string) => ({
  [`GET ${path}`]: `${right}_list`,
  [`POST ${path}`]: `${right}_create`,
  [`POST ${path}/edit/:id`]: `${right}_update`,
  [`POST ${path}/delete/:id`]: `${right}_delete`,
});

/**
 * The ends of the routes that create, change and delete; the empty one leaves the bare path. For
 * the article writer's links they make three POST routes beside the one GET.
 */
const changes = ['', '/edit/:id', '/delete/:id'];
/** A list of the article writer: who may open its desk reads it, another right changes it. */
const articleWriter = (name: string, right: string, ...ends: readonly string[]) => ({
  [`GET /admin/article/ai/${name}`]: 'article_ai_menu',
  ...Object.fromEntries(ends.map((end) => [`POST /admin/article/ai/${name}${end}`, right])),
});

/**
 * The prefix is put before the first fourteen names only. The last three are joined on after that
 * step because they are whole paths already; moved into the list above, they would become
 * /analytics/admin and so on, and match no route.
 */
const reports = [
  ...['overview', 'growth', 'engagement', 'lifecycle', 'funnel', 'features', 'activity', 'platforms', 'acquisition'],
  ...['revenue', 'referral', 'support', 'retention', 'strategy'],
]
  .map((name) => `/analytics/${name}`)
  .concat('/admin/product/insights', '/admin/analytics/modules', '/admin/analytics/north-star');

/**
 * What follows /monitor in the path, where the empty one is GET /monitor itself. Parameters must
 * be spelled as the route declares them, since the table is compared with the declared paths as
 * text. Only reading is meant here: GET /monitor/config needs monitor_view, while PUT on the same
 * path has another right in the table.
 */
const monitorReports = [
  '',
  '/events',
  '/daily',
  '/business',
  '/suspicious',
  '/otp-abuse',
  '/day-users',
  '/users',
  '/user-activity',
  '/platforms',
  '/heatmap',
  '/screens',
  '/error-groups',
  '/error-groups/:fingerprint',
  '/services',
  '/services/detail',
  '/endpoint-activity',
  '/traffic',
  '/errors',
  '/vitals-history',
  '/jobs',
  '/dependencies',
  '/sync',
  '/alert-history',
  '/infra',
  '/log-size',
  '/logs/preview',
  '/config',
];

/**
 * The ends come without a leading slash, unlike those of the article writer, as the slash is part
 * of the pattern here. So 'knowledge' joined with '/edit/:id' gives
 * /assistant/console/knowledge/edit/:id.
 */
const assistantConsole = (method: 'GET' | 'POST' | 'PUT', right: string, ...ends: readonly string[]) =>
  Object.fromEntries(ends.map((end) => [`${method} /assistant/console/${end}`, right]));

/** Every route that is closed to households, and the one right that opens it. */
const office: Readonly<Record<string, string>> = {
  ...list('/user', 'user'),
  'GET /user/stats': 'user_list',
  'POST /user/enable/:id': 'user_enable',
  ...list('/role', 'role'),
  'GET /admin/verification-code': 'verification_code_list',
  'POST /admin/verification-code/delete/:id': 'verification_code_delete',
  ...list('/currency', 'currency'),
  ...list('/wage-policy', 'wage_policy'),
  ...list('/official-holiday', 'official_holiday'),
  ...list('/admin/currency-rate', 'currency_rate'),
  'POST /admin/currency-rate/fetch/:id': 'currency_rate_fetch',
  ...list('/map-provider', 'map_provider'),
  'GET /property/crawl/stats': 'map_provider_menu',
  ...list('/admin/kifpool/tamas', 'kifpool_tamas'),
  'POST /select-list/ravesh_pardakht': 'select_list_ravesh_pardakht_create',
  'POST /select-list/ravesh_pardakht/edit/:id': 'select_list_ravesh_pardakht_update',
  'POST /select-list/ravesh_pardakht/delete/:id': 'select_list_ravesh_pardakht_delete',
  ...list('/admin/android-version', 'android_version'),
  'GET /admin/android-version/stats': 'android_version_list',
  'GET /admin/android-version/store-links': 'android_version_list',
  'POST /admin/android-version/store-links': 'android_version_update',
  'POST /admin/android-version/toggle-active/:id': 'android_version_update',
  'POST /admin/android-version/toggle-force-update/:id': 'android_version_update',
  'POST /attachment/upload-session/start': 'android_version_update',
  'GET /attachment/upload-session/:id': 'android_version_update',
  'POST /attachment/upload-session/:id/chunk/:number': 'android_version_update',
  'POST /attachment/upload-session/:id/complete': 'android_version_update',
  'POST /attachment/upload-session/:id/cancel': 'android_version_update',
  'GET /admin/app-rating': 'app_rating_list',
  'GET /admin/app-rating/stats': 'app_rating_list',
  'GET /admin/app-rating/config': 'app_rating_list',
  'POST /admin/app-rating/config': 'app_rating_update',
  'POST /admin/app-rating/config/reset': 'app_rating_update',
  ...list('/admin/announcement', 'announcement'),
  'GET /admin/announcement/:id': 'announcement_list',
  'POST /admin/announcement/publish/:id': 'announcement_publish',
  'POST /admin/announcement/unpublish/:id': 'announcement_publish',
  'GET /admin/announcement/ai/status': 'announcement_ai_assist',
  'POST /admin/announcement/ai/assist': 'announcement_ai_assist',
  'GET /admin/ai-profile/announcement': 'announcement_ai_setting',
  'POST /admin/ai-profile/announcement': 'announcement_ai_setting',
  'POST /admin/ai-profile/announcement/reset': 'announcement_ai_setting',
  'POST /admin/ai-profile/announcement/test': 'announcement_ai_setting',
  ...list('/admin/article', 'article'),
  'GET /admin/article/:id': 'article_list',
  'GET /admin/article/media/:id': 'article_list',
  'POST /admin/article/publish/:id': 'article_publish',
  'POST /admin/article/unpublish/:id': 'article_publish',
  'POST /admin/article/schedule/:id': 'article_publish',
  'GET /admin/article/ai/status': 'article_create',
  'POST /admin/article/ai/assist': 'article_create',
  ...Object.fromEntries(
    ['generate', 'recompose', 'attach', 'edit', 'upload'].map((name) => [
      `POST /admin/article/ai/image/${name}/:id`,
      'article_update',
    ]),
  ),
  'GET /admin/article/ai/image': 'article_update',
  ...articleWriter('keyword', 'article_ai_keyword', ...changes, '/import'),
  ...articleWriter('skill', 'article_ai_skill', ...changes, '/duplicate/:id', '/set-default/:id'),
  'GET /admin/article/ai/skill/:id': 'article_ai_menu',
  ...articleWriter('link', 'article_ai_link', ...changes),
  'GET /admin/article/ai/link/catalog': 'article_ai_menu',
  ...articleWriter('job', 'article_ai_generate', '', '/:order/:id'),
  'GET /admin/article/ai/suggestion': 'article_ai_menu',
  'POST /admin/article/ai/suggest': 'article_ai_generate',
  'POST /admin/article/ai/suggestion/dismiss/:id': 'article_ai_generate',
  ...articleWriter('image-model', 'article_ai_setting', ...changes, '/reorder', '/enable/:id', '/test/:id'),
  'GET /admin/article/ai/setting': 'article_ai_setting',
  ...Object.fromEntries(
    ['', '/delete', '/test'].map((end) => [`POST /admin/article/ai/setting${end}`, 'article_ai_setting']),
  ),
  'GET /admin/website/status': 'website_deploy',
  'POST /admin/website/deploy': 'website_deploy',
  ...list('/admin/daraei-type', 'daraei_type'),
  'GET /admin/daraei-type/stats': 'daraei_type_list',
  'GET /admin/daraei-type/fetcher-providers': 'daraei_type_list',
  'GET /admin/daraei-type/price-history-daily/:id': 'daraei_type_price_history',
  'POST /admin/daraei-type/fetch-price/:id': 'daraei_type_fetch_price',
  'POST /admin/daraei-type/set-price/:id': 'daraei_type_set_price',
  ...Object.fromEntries(reports.map((path) => [`GET ${path}`, 'analytics_view'])),
  'GET /audit-log': 'audit_log_menu',
  'GET /audit-api-log': 'audit_api_log_menu',
  'GET /event-log': 'event_log_menu',
  'GET /queue': 'queue_list',
  'GET /queue/stats': 'queue_list',
  'GET /audit-api-log/dashboard': 'audit_api_log_dashboard',
  ...Object.fromEntries(monitorReports.map((path) => [`GET /monitor${path}`, 'monitor_view'])),
  'POST /monitor/error-groups/:fingerprint/status': 'monitor_manage',
  'PUT /monitor/config': 'monitor_purge_logs',
  'DELETE /monitor/logs': 'monitor_purge_logs',
  'GET /admin/padash/tarif': 'padash_tarif_list',
  'POST /admin/padash/tarif': 'padash_tarif_create',
  'POST /admin/padash/tarif/edit/:id': 'padash_tarif_update',
  'POST /admin/padash/tarif/delete/:id': 'padash_tarif_delete',
  ...Object.fromEntries(
    ['pelekan', 'shart'].flatMap((name) =>
      [
        `GET /admin/moaref/${name}`,
        ...['', '/edit/:id', '/delete/:id'].map((end) => `POST /admin/moaref/${name}${end}`),
      ].map((route) => [route, 'moaref_tanzimat']),
    ),
  ),
  ...list('/admin/campaign', 'campaign'),
  ...Object.fromEntries(
    ['settings', 'groups', ':id', ':id/preview', ':id/results'].map((end) => [
      `GET /admin/campaign/${end}`,
      'campaign_list',
    ]),
  ),
  'POST /admin/campaign/settings': 'campaign_update',
  'POST /admin/campaign/:id/status': 'campaign_update',
  'GET /sms-result': 'sms_result_menu',
  'POST /admin/sms-result/check-recent': 'sms_result_menu',
  'POST /admin/sms-result/check/:id': 'sms_result_menu',
  'POST /admin/sms/bulk': 'sms_bulk_send',
  'GET /admin/sms/tanzimat': 'sms_tanzimat',
  'POST /admin/sms/tanzimat': 'sms_tanzimat',
  'POST /notification/announce': 'notification_announce',
  'GET /admin/moaref/tanzimat': 'moaref_tanzimat',
  'POST /admin/moaref/tanzimat': 'moaref_tanzimat',
  'GET /admin/padash/daryaft': 'padash_darkhast_menu',
  'GET /admin/padash/daryaft/:id/madrak-tasvir': 'padash_darkhast_menu',
  'POST /admin/padash/daryaft/:id/taeed': 'padash_darkhast_taeed',
  'POST /admin/padash/daryaft/:id/rad': 'padash_darkhast_rad',
  ...assistantConsole(
    'GET',
    'assistant_console',
    ...['switches', 'stats', 'knowledge', 'knowledge/export', 'gaps', 'feedback', 'feedback/:id', 'prompt', 'map'],
    ...['models', 'intents', 'intents/eval', 'distill/proposals'],
  ),
  ...assistantConsole('POST', 'assistant_console', 'knowledge/test', 'intents/test'),
  ...assistantConsole('PUT', 'assistant_prompt', 'switches', 'prompt'),
  ...assistantConsole(
    'POST',
    'assistant_prompt',
    ...['knowledge', 'models', 'intents'].flatMap((name) => changes.map((end) => name + end)),
    ...['knowledge/import', 'knowledge/embed', 'gaps/dismiss', 'feedback/review/:id', 'prompt/restore/:id'],
    ...['models/enable/:id', 'models/reorder', 'models/probe/:id', 'intents/enable/:id', 'distill/run'],
    ...['distill/proposals/:id/approve', 'distill/proposals/:id/reject', 'distill/runs/:id/rollback'],
  ),
  'GET /support/inbox': 'support_inbox',
  'POST /support/ticket/status/:id': 'support_inbox',
  'POST /support/ticket/priority/:id': 'support_inbox',
  'POST /support/ticket/claim/:id': 'support_inbox',
  'GET /support/saved-replies': 'support_inbox',
  'POST /support/saved-reply/used/:id': 'support_inbox',
  'POST /support/saved-reply': 'ticket_manage',
  'POST /support/saved-reply/edit/:id': 'ticket_manage',
  'POST /support/saved-reply/delete/:id': 'ticket_manage',
};

/** What no route asks for opens a page or a button of the app, or lets phones push their records. */
function isAskedElsewhere(): (right: string) => boolean {
  // Kinds are written with hyphens and rights with underscores, so a kind a-b accounts for
  // a_b_create, a_b_update and a_b_delete. Other endings, such as _list or _menu, are not cut off,
  // and a right with one of these has to be found in a route or in the app.
  const pushed = Object.keys(syncedKinds).map((kind) => kind.replaceAll('-', '_'));
  // The pattern is relative to the folder that the tests are started in. Tests are left out, or a
  // right that only a test mentions would pass as used.
  const app = globSync('src/**/*.{ts,tsx}', { exclude: ['**/*.test.*'] }).map((file) => readFileSync(file, 'utf8'));
  // The quotes belong to the search: without them a right would also be found inside a longer
  // name. A right that the app puts together from pieces, or writes in double quotes, is not
  // found.
  return (right) =>
    pushed.includes(right.replace(/_(?:create|update|delete)$/, '')) || app.some((text) => text.includes(`'${right}'`));
}

/** These would end the session that asks. */
const partings = ['POST /auth/logout', 'DELETE /profile/sessions/revoke-all'];

/**
 * Gives the routes as "METHOD /path", the form of the table's keys. They are added once more to a
 * second, bare Fastify that answers nobody and is only there to be listened to; the requests
 * themselves go to the app of the shared server.
 */
async function allRoutes(): Promise<readonly string[]> {
  const routes: string[] = [];
  const listening = Fastify();
  // Has to come before the routes are added, because Fastify calls this hook only for those that
  // are declared after it.
  listening.addHook('onRoute', ({ method, url }) => {
    // A route may name one method or an array of them; flat makes a list of both, so GET and POST
    // on one path become two entries.
    routes.push(...[method].flat().map((one) => `${one} ${url}`));
  });
  // Features without routes of their own count as an empty list.
  for (const add of features.flatMap(({ routes = [] }) => routes)) add(listening, world.server);
  // Also those that read bodies of their own kind.
  await listening.ready();
  // HEAD routes are left out, as the table has none. The partings would sign the device out in the
  // middle of the loop, and its later requests would no longer tell anything about rights.
  return routes.filter((route) => !route.startsWith('HEAD') && !partings.includes(route));
}

type Device = Awaited<ReturnType<typeof world.device>>;

/**
 * Asks one route as this device and tells whether it was turned away for want of a right. The
 * request is a real one: where the right suffices, the handler runs with what it is given here.
 */
async function isRefused({ headers }: Device, route: string) {
  const [method, path] = route.split(' ') as ['GET' | 'POST', string];
  // The declared paths lack the prefix /api/v1, so it is added here. Each parameter becomes the
  // word none: /role/edit/:id is asked as /api/v1/role/edit/none.
  const url = `/api/v1${path.replace(/:\w+/g, 'none')}`;
  // Other methods than GET send an empty object as their body. The cast above names only GET and
  // POST, but PUT and DELETE pass through here in the same way.
  const { statusCode } = await world.app.inject({ method, url, headers, ...(method !== 'GET' && { payload: {} }) });
  // A 400 for the empty body or a 404 for the id counts as open. A route therefore has to check
  // the right before it looks at its input, or it would seem open to those who lack the right.
  return statusCode === 403;
}

test('each route of the office opens with its own right and that of its page, and to households none does', async () => {
  // The first has no role of the office and stands for the households. The second is root, which
  // can give any role and should find no route closed.
  const [home, root] = [await world.device('09121110061'), await world.deviceAs('09121110063', 'root')];
  // The type is admin and not root, since root passes whatever its permissions are. The role must
  // exist before the helper's device is made, which needs its id.
  const { data: role } = await root.send('/role', { name: 'Helper', code: 'helper', roleType: 'admin' });
  const helper = await world.deviceAs('09121110062', role.id);
  // Replaces the whole list of permissions. The helper stays signed in all along: rights are
  // worked out from the role as it is at the moment, so the next request already goes by the new
  // list.
  const allow = (permissions: readonly string[]) => root.send(`/role/edit/${role.id}`, { permissions });

  const refused: string[] = [];
  // Whatever is called so belongs to the office, also when it forgot to ask.
  for (const route of await allRoutes())
    if ((await isRefused(home, route)) || route.includes(' /admin/')) refused.push(route);
  // Both sides are sorted, so only the content counts. It fails in both directions: for a closed
  // route or one under /admin/ that the table lacks, and for an entry that households can open or
  // that no longer exists. Whoever adds a route for the office has to add its right to the table.
  expect(refused.toSorted()).toEqual(Object.keys(office).toSorted());

  // Two questions for each entry: is the right needed, and is it enough? One alone would not do,
  // as a route that asks for a wrong right could still pass one of them.
  for (const [route, right] of Object.entries(office)) {
    // Everything but the one right. For GET /role the helper holds all codes except role_list, so
    // a refusal can only come from its absence.
    await allow(everyPermission.filter((code) => code !== right));
    expect(await isRefused(helper, route), `${route} without ${right}`).toBe(true);
    // Now the right alone, with the codes that openedBy lists for it, if there are any. If the
    // route asked for anything beyond these, it would still refuse.
    await allow([right, ...(openedBy.get(right) ?? [])]);
    // The message names route and right, because otherwise a failure in this loop would not show
    // which entry it belongs to.
    expect(await isRefused(helper, route), `${route} with ${right}`).toBe(false);
    expect(await isRefused(root, route), `${route} for root`).toBe(false);
  }
});

test('there is no right that opens nothing', async () => {
  const home = await world.device('09121110064');
  // Works because rightsOf hands out the same kept Set as long as the role's record does not
  // change, so the server's own checks pass through this spy. The spy still calls the real method,
  // and the answers stay as they were. If rightsOf built a new Set for each request, nothing would
  // be recorded here.
  const asked = vi.spyOn(rightsOf(world.server.db, 'member').codes, 'has');
  for (const route of await allRoutes()) await isRefused(home, route);
  // The table adds the rights of the office, and the spy those that were asked for on behalf of a
  // household, whether it has them or not. All requests must have been answered before the calls
  // are read.
  const ofRoutes = new Set([...Object.values(office), ...asked.mock.calls.map(([right]) => right)]);
  // Made once before the filter, so that the app's sources are read a single time and not for each
  // right.
  const isElsewhere = isAskedElsewhere();
  // Compared with an empty list and not by its length, so that a failure shows the names of the
  // rights left over.
  expect(everyPermission.filter((right) => !ofRoutes.has(right) && !isElsewhere(right))).toEqual([]);
});
