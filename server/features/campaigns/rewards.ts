// Coins for those who did what a campaign asked of them, once.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { hourOf } from '#server/features/analytics/hours.ts';
import type { User } from '#server/features/analytics/index.ts';
import type { Teller } from '#server/features/wallet/ledger.ts';
import { payReward, tellOfReward } from '#server/features/wallet/rewards.ts';
import type { Database } from '#server/store/database.ts';
import { settingsOf } from './campaigns.ts';
import { membersIn, reachedBy } from './members.ts';
import { rewardOf } from './wording.ts';

/** By the goal, as the person is told. */
const reasons: Readonly<Record<string, TextTriple>> = {
  owns_data: ['ثبت اولین داده‌هایت', 'recording your first data', 'تسجيل أول بياناتك'],
  first_aha: ['دیدن اولین بینشت', 'seeing your first insight', 'رؤية أول رؤية لك'],
  active_day: ['سر زدن به وارنو', 'coming by', 'زيارتك لوارنو'],
};

/** Whether somebody may still earn its reward, or has just done so: a promise outlives a pause and the end of the campaign. */
export function isPromising(db: Database, campaign: Campaign, now: number): boolean {
  if (rewardOf(campaign, settingsOf(db)) <= 0) return false;
  const { last } = db.sql.get`
    SELECT max(hour) AS last FROM campaignMember WHERE campaignId = ${campaign.id} AND isControl = 0`!;
  return last !== null && hourOf(now) < Number(last) + (campaign.goal.withinDays + 1) * 24;
}

export function payRewards(server: Teller, campaign: Campaign, users: ReadonlyMap<string, User>) {
  const rials = rewardOf(campaign, settingsOf(server.db)) * 10;
  const title = memberOf(reasons, campaign.goal.event);
  if (rials <= 0 || !title) return;
  const messaged = membersIn(server.db, campaign.id).filter(({ isControl }) => !isControl);
  for (const { personId } of reachedBy(campaign, messaged, users)) {
    if (payReward(server.db, personId, { id: campaign.id, rials }, ''))
      tellOfReward(server, personId, { title, rials });
  }
}
