// Who gets which message of a campaign and when, and why the others do not. Whatever writes, foretells, judges or pays asks
// here: to belong to a campaign is not to have heard of it.
import type { WhyNot } from '#core/model/campaigns.ts';
import type { Campaign, CampaignStep } from '#core/model/records/campaign.ts';
import { afterNow, hourOf } from '#server/features/analytics/hours.ts';
import { reachesIn, type User } from '#server/features/analytics/index.ts';
import { findPerson, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { settingsOf } from './campaigns.ts';
import { hasReached } from './goals.ts';
import { type Way, wayTo, whyInPeace } from './guards.ts';
import { type Member, membersIn } from './members.ts';
import { rewardOf, type Said, said } from './wording.ts';

interface Letter {
  readonly person: Person;
  readonly way: Way;
  readonly words: Said;
}

/**
 * What somebody would be told at this moment; asked for one person after the other. Only `since` that hour counts what they
 * did by themselves.
 */
export function letters(db: Database, campaign: Campaign, now: number) {
  const reachOf = reachesIn(db);
  const present = hourOf(now);
  return (user: User | undefined, step: CampaignStep, since: number): Letter | WhyNot => {
    const settings = settingsOf(db);
    const person = user && findPerson(db, user.id);
    const reach = user ? reachOf(user) : 'none';
    if (!user || !person || reach === 'none') return 'refused';
    if (hasReached(campaign.goal.event, user, { from: since, to: afterNow(present) })) return 'done';
    const way = wayTo(reach, campaign.channel, settings);
    if (!way) return 'noWay';
    const why = whyInPeace(db, campaign, user, settings, present);
    if (why) return why;
    const words = said(db, person, step, rewardOf(campaign, settings), now);
    return words ? { person, way, words } : 'unknown';
  };
}

export interface Message {
  readonly step: number;
  /** Null for one that was left out. */
  readonly way: Way | null;
  /** Why it was left out; what was noted earlier has no reason. */
  readonly why: WhyNot | null;
  readonly hour: number;
  readonly rials: number;
  readonly isOpened: boolean;
}

export interface Told extends Member {
  readonly messages: readonly Message[];
  /** From this hour on they knew what was asked of them; undefined for whoever got no message. */
  readonly knowsSince: number | undefined;
}

export function toldIn(db: Database, campaignId: string): readonly Told[] {
  const rows = db.sql.all`
    SELECT personId, step, way, why, hour, rials, isOpened FROM campaignMessage
    WHERE campaignId = ${campaignId} ORDER BY hour, step`;
  const messages = Map.groupBy(rows, ({ personId }) => personId);
  return membersIn(db, campaignId).map((member) => {
    const own = (messages.get(member.personId) ?? []).map((row) => ({ ...row, isOpened: row.isOpened === 1 }));
    const known = own as unknown as readonly Message[];
    const first = known.find(({ way }) => way !== null);
    return { ...member, messages: known, knowsSince: first && Math.max(first.hour, member.hour) };
  });
}
