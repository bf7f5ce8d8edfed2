// Coins for those who did what a campaign asked of them, once.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Campaign, CampaignSettings } from '#core/model/records/campaign.ts';
import type { User } from '#server/features/analytics/index.ts';
import type { Teller } from '#server/features/wallet/ledger.ts';
import { payReward, tellOfReward } from '#server/features/wallet/rewards.ts';
import { membersIn, reachedBy } from './members.ts';
import { rewardOf } from './wording.ts';

/** By the goal, as the person is told. */
const reasons: Readonly<Record<string, TextTriple>> = {
  owns_data: ['ثبت اولین داده‌هایت', 'recording your first data', 'تسجيل أول بياناتك'],
  first_aha: ['دیدن اولین بینشت', 'seeing your first insight', 'رؤية أول رؤية لك'],
  active_day: ['سر زدن به وارنو', 'coming by', 'زيارتك لوارنو'],
};

export function payRewards(
  server: Teller,
  campaign: Campaign,
  settings: CampaignSettings,
  users: ReadonlyMap<string, User>,
) {
  const rials = rewardOf(campaign, settings) * 10;
  const title = memberOf(reasons, campaign.goal.event);
  if (rials <= 0 || !title) return;
  const messaged = membersIn(server.db, campaign.id).filter(({ isControl }) => !isControl);
  for (const { personId } of reachedBy(campaign, messaged, users)) {
    if (payReward(server.db, personId, { id: campaign.id, rials }, ''))
      tellOfReward(server, personId, { title, rials });
  }
}
