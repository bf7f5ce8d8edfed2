// What the campaigns do by themselves, once a minute and whenever the office changes one: take people, write to them, and pay
// those who did what was asked.
import { dayNumber } from '#core/model/day-number.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import type { Server } from '#server/api/server.ts';
import { usersOf } from '#server/features/analytics/index.ts';
import { runJob } from '#server/http/happenings.ts';
import type { Database } from '#server/store/database.ts';
import { campaignsOf, findCampaign, isOn, setStatus, tellOffice } from './campaigns.ts';
import { noteOpenings } from './guards.ts';
import { join } from './members.ts';
import { isPromising, payRewards } from './rewards.ts';
import { type Sender, sendDue } from './sending.ts';

/** The last day belongs to it. */
export const isOver = ({ endAt }: Campaign, now: number) =>
  endAt !== null && dayNumber(new Date(now)) > dayNumber(new Date(endAt));
const hasBegun = ({ startAt }: Campaign, now: number) => startAt === null || Date.parse(startAt) <= now;

async function run(server: Sender, now: number) {
  const { db } = server;
  const all = campaignsOf(db);
  const active = all.filter((campaign) => isOn(db, campaign));
  if (active.length === 0 && !all.some((campaign) => isPromising(db, campaign, now))) return;
  const users = new Map((await usersOf(db)).map((user) => [user.id, user]));
  noteOpenings(db);
  for (const { id } of active) {
    // The office may have stopped or edited it while others were written to.
    const campaign = findCampaign(db, id);
    if (!isOn(db, campaign)) continue;
    if (isOver(campaign, now)) {
      setStatus(db, campaign, 'done');
      tellOffice(server);
    } else if (hasBegun(campaign, now)) {
      const hasNew = join(db, campaign, [...users.values()], now);
      const hasSent = await sendDue(server, campaign, users, now);
      if (hasNew || hasSent) tellOffice(server);
    }
  }
  for (const campaign of campaignsOf(db)) if (isPromising(db, campaign, now)) payRewards(server, campaign, users);
}

/** One after the other: nobody is written to twice because two of them meet. */
const last = new WeakMap<Database, Promise<void>>();

export function runCampaigns(server: Sender & Pick<Server, 'happenings'>, now = Date.now()): Promise<void> {
  const next = (last.get(server.db) ?? Promise.resolve()).then(() =>
    runJob(server.happenings, 'campaign.run', () => run(server, now)),
  );
  last.set(server.db, next);
  return next;
}
