// What goes out to 600 people at once, as an announcement and as a campaign: how long it holds up everybody else.
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startPopulation } from '#server/demo/population.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { runCampaigns } from '#server/features/campaigns/running.ts';
import { startServer } from '#server/testing.ts';
import { timed } from './management.ts';
import type { Reading } from './readings.ts';

const path = '/admin/campaign';
const campaign = {
  title: 'Bench',
  segment: 'healthy',
  steps: [{ offsetDays: 0, title: '{name}', body: '{goldPrice}', route: '' }],
  holdoutPct: 0,
  goal: { event: 'active_day', withinDays: 7 },
  sendHour: 0,
};

export async function mailingHold(): Promise<Reading> {
  const folder = await mkdtemp(join(tmpdir(), 'varnu-bench-'));
  const { app, server, device } = await startServer(folder);
  const { sql } = server.db;
  const [, root] = provideStaff(server.db);
  await startPopulation(server.db).done;
  const { send } = await device(root!);

  const people = Number(sql.get`SELECT count(*) AS n FROM person WHERE enabled = 1`!.n);
  // Counts all notifications in the database, older ones too, so only the rise above the count
  // taken before the announcement says how many people have theirs.
  const told = () => Number(sql.get`SELECT count(*) AS n FROM record WHERE kind = 'notification'`!.n);
  const before = told();
  const announced = await timed('announcement', async () => {
    await send('/notification/announce', { title: 'Bench', message: 'Bench', type: 'info' });
    // The timing lasts until the count has grown by one for each enabled person, not just until
    // the request is answered. The 20 ms between counts give the event loop back, so that other
    // work and the looks of timed get their turns.
    while (told() - before < people) await new Promise((resolve) => setTimeout(resolve, 20));
  });
  const { id } = (await send(path, campaign)).data;
  await send(`${path}/settings`, { enabled: true });
  // Creating the campaign and changing the settings stay outside the timing; activating it and the
  // run that follows are inside.
  const written = await timed('campaign', async () => {
    await send(`${path}/${id}/status`, { status: 'active' });
    await runCampaigns(server);
  });
  await app.close();
  await rm(folder, { recursive: true });
  // The two holds are not added up: 40 ms for the announcement and 120 ms for the campaign give
  // 120, and the text names the campaign.
  const [longest] = [announced, written].toSorted((a, b) => b.held - a.held);
  return { value: longest!.held, mainly: `${longest!.path} to ${people} people` };
}
