// Whom a campaign takes, and whom of them it leaves alone. Both are decided once, when somebody joins.
import { hash } from 'node:crypto';
import type { Campaign } from '#core/model/records/campaign.ts';
import { dayOf, hourOf } from '#server/features/analytics/hours.ts';
import { segmentOf, type User } from '#server/features/analytics/index.ts';
import type { Database } from '#server/store/database.ts';
import { hasReached } from './goals.ts';

/** From 0 up to 1, the same each time for the same person and campaign, and for another campaign another. */
const lotOf = (campaignId: string, personId: string) =>
  Number.parseInt(hash('sha1', `${campaignId} ${personId}`).slice(0, 12), 16) / 16 ** 12;

/**
 * Of those who join together exactly the share, as near as whole people come to it. What is left over is drawn, so that of
 * those who join one after the other it is the share in the long run.
 */
export function controlsOf({ id, holdoutPct }: Pick<Campaign, 'id' | 'holdoutPct'>, people: readonly string[]) {
  const drawn = people.toSorted((a, b) => lotOf(id, a) - lotOf(id, b));
  const luck = people.length > 0 ? lotOf(id, `of ${people[0]}`) : 0;
  return new Set(drawn.slice(0, Math.floor((people.length * holdoutPct) / 100 + luck)));
}

/** Takes those who are in the group by now, a one-off campaign all of them at once. Gives whether there was anybody. */
export function join(db: Database, campaign: Campaign, users: readonly User[], now: number): boolean {
  const { id, kind, segment, goal } = campaign;
  const rows = db.sql.all`SELECT personId FROM campaignMember WHERE campaignId = ${id}`;
  const known = new Set(rows.map(({ personId }) => String(personId)));
  if (kind === 'manual' && known.size > 0) return false;
  const present = hourOf(now);
  const hour = Math.floor(present);
  const coming = users.filter((user) => !known.has(user.id) && segmentOf(user, present) === segment);
  if (coming.length === 0) return false;
  const controls = controlsOf(
    campaign,
    coming.map((user) => user.id),
  );
  // Also a one-off campaign that was activated after its start: its first message would have been due before it could go out.
  const day = dayOf(present);
  db.transaction(() => {
    for (const user of coming) {
      // What somebody did earlier in this hour was not for the campaign's sake.
      const from = hasReached(goal.event, user, { from: hour, to: hour + 1 }) ? hour + 1 : hour;
      db.sql.run`
        INSERT INTO campaignMember (campaignId, personId, isControl, day, hour)
        VALUES (${id}, ${user.id}, ${Number(controls.has(user.id))}, ${day}, ${from})`;
    }
  });
  return true;
}

export interface Member {
  readonly personId: string;
  readonly isControl: boolean;
  /** From this hour on it counts what they do. */
  readonly hour: number;
}

export const membersIn = ({ sql }: Database, campaignId: string): readonly Member[] =>
  sql.all`SELECT personId, isControl, hour FROM campaignMember WHERE campaignId = ${campaignId}`.map((row) => ({
    personId: String(row.personId),
    isControl: row.isControl === 1,
    hour: Number(row.hour),
  }));

/** The hour from which on nothing counts any more that they do. */
export const endFor = ({ goal }: Pick<Campaign, 'goal'>, { hour }: Member): number => hour + goal.withinDays * 24;

/** Whether somebody did what the campaign is for, in time. @param from an hour since which it counts */
export function hasDone(
  campaign: Campaign,
  member: Member,
  users: ReadonlyMap<string, User>,
  from: number = member.hour,
): boolean {
  const user = users.get(member.personId);
  return user !== undefined && hasReached(campaign.goal.event, user, { from, to: endFor(campaign, member) });
}
