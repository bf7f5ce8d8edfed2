// Starts the local server: node server/main.ts [--demo[=NUMBER OF TRANSACTIONS]]
import { join } from 'node:path';
import { startClock } from '#server/clock/clock.ts';
import { provideAnnouncements } from '#server/demo/announcements.ts';
import { provideArticles } from '#server/demo/articles.ts';
import { provideSilentType } from '#server/demo/asset-types.ts';
import { provideCrowd, provideFamily } from '#server/demo/households.ts';
import { startPopulation } from '#server/demo/population.ts';
import { provideReleases } from '#server/demo/releases.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { holdFolder } from '#server/store/one-server.ts';
import { surviveUnwritable } from '#server/store/unwritable.ts';
import { buildApp } from './app.ts';

// The households live in Iran: their days and months begin there.
process.env.TZ = 'Asia/Tehran';

const home = join(import.meta.dirname, '..');
const { env } = process;
const port = Number(env.PORT ?? 5173);
const dataDir = env.VARNU_DATA || join(home, '.data');

/**
 * Ends the process, so the code after a catch with it can count on having its result.
 */
const giveUp = (what: string) => (error: Error) => {
  console.error(`${what}: ${error.message}`);
  process.exit(1);
};
surviveUnwritable();
const unusable = giveUp(`The server’s data in ${dataDir} cannot be used`);
/**
 * The folder is held before buildApp opens the data in it, and let go only after the app has
 * closed.
 */
const hold = await holdFolder(dataDir).catch(unusable);
const { app, server } = await buildApp({ dataDir, appDir: join(home, 'dist') }).catch(unusable);
server.network.hasBanks = true;
server.network.listen(({ mobile, body, isBulk }) => isBulk || console.log(`\nSMS to ${mobile}: ${body}\n`));

let isDemo = false;
/**
 * Names PORT even when VARNU_API_PORT makes this process listen elsewhere, since people then come
 * in through the dev server.
 */
const notes = [`Varnu: http://localhost:${port}`];
for (const option of process.argv.slice(2)) {
  // The number has three to seven digits and no leading zero: --demo=250 gives a crowd, plain
  // --demo the family. --demo=50 does not match and is passed over like any unknown option.
  const demo = /^--demo(?:=([1-9]\d{2,6}))?$/.exec(option);
  if (!demo) continue;
  isDemo = true;
  console.log('Preparing the demo household …');
  const mobile = demo[1] ? provideCrowd(server.db, Number(demo[1])) : provideFamily(server.db);
  const [helper, root] = provideStaff(server.db);
  server.db.transaction(() => {
    provideAnnouncements(server.db);
    provideArticles(server.db);
    provideReleases(server.db);
    provideSilentType(server.db);
  });
  notes.push(`Demo: sign in with ${mobile} (household), ${helper} (staff) or ${root} (root). The code appears here.`);
}
// While developing, the reloading dev server stands in front and passes the calls on.
await app
  .listen({ host: 'localhost', port: Number(env.VARNU_API_PORT ?? port) })
  .catch(giveUp('The app cannot be served'));
console.log(notes.join('\n'));

/**
 * Nothing periodic starts before the app listens. A feature without begins, or whose begins
 * returns nothing, adds no stop.
 */
const stops = [startClock(server), ...server.features.flatMap(({ begins }) => begins?.(server) ?? [])];
if (isDemo) stops.push(startPopulation(server.db).stop);
for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  // What runs by itself is stopped before the app closes. With once, a second signal of the same
  // kind meets Node's default and ends the process at once, should closing take too long.
  process.once(signal, () => {
    for (const stop of stops) stop();
    void app.close().then(hold.release);
  });
}
