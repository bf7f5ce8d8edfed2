// Coins for those who did what a campaign asked of them, once.
import { thanksFor } from '#core/model/campaigns.ts';
import { memberOf } from '#core/model/json.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { hourOf } from '#server/features/analytics/hours.ts';
import type { User } from '#server/features/analytics/index.ts';
import type { Teller } from '#server/features/wallet/ledger.ts';
import { payReward, tellOfReward } from '#server/features/wallet/rewards.ts';
import type { Database } from '#server/store/database.ts';
import { settingsOf } from './campaigns.ts';
import { hasDone } from './members.ts';
import { toldIn } from './told.ts';
import { rewardOf } from './wording.ts';

/** Whether somebody may still earn its reward, or has just done so: a promise outlives a pause and the end of the campaign. */
export function isPromising(db: Database, campaign: Campaign, now: number): boolean {
  if (rewardOf(campaign, settingsOf(db)) <= 0) return false;
  const { last } = db.sql.get`
    SELECT max(hour) AS last FROM campaignMember WHERE campaignId = ${campaign.id} AND isControl = 0`!;
  return last !== null && hourOf(now) < Number(last) + (campaign.goal.withinDays + 1) * 24;
}

/** The message is the offer: it is paid to those who got one, for what they did after it. */
export function payRewards(server: Teller, campaign: Campaign, users: ReadonlyMap<string, User>) {
  const rials = rewardOf(campaign, settingsOf(server.db)) * 10;
  const title = memberOf(thanksFor, campaign.goal.event);
  if (rials <= 0 || !title) return;
  for (const member of toldIn(server.db, campaign.id)) {
    const { personId, knowsSince } = member;
    if (knowsSince === undefined || !hasDone(campaign, member, users, knowsSince)) continue;
    if (payReward(server.db, personId, { id: campaign.id, rials }, ''))
      tellOfReward(server, personId, { title, rials });
  }
}
