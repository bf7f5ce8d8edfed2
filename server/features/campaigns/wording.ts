// What a step says to one person.
import { filledIn } from '#core/model/campaigns.ts';
import { formatNumber } from '#core/model/format.ts';
import type { Campaign, CampaignSettings, CampaignStep } from '#core/model/records/campaign.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { householdOf } from '#server/people/household.ts';
import { isMobile, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';

export interface Said {
  readonly title: string;
  readonly body: string;
}

/** Undefined while it speaks of something that is not known of this person. */
export function said(
  db: Database,
  person: Pick<Person, 'id' | 'firstName' | 'currencyId'>,
  { title, body }: Pick<CampaignStep, 'title' | 'body'>,
  reward: number,
  now: number,
): Said | undefined {
  const { language, money } = householdOf(db, person);
  const price = priceAt('gold_18k', now);
  const values = {
    // Whoever gave no name yet is called after their number.
    '{name}': isMobile(person.firstName) ? '' : person.firstName.trim(),
    '{goldPrice}': price ? money.ofRials(price) : '',
    '{rewardVarnucoin}': reward > 0 ? formatNumber(reward, { language }) : '',
  };
  const [heading, text] = [title, body].map((part) => filledIn(part, values));
  return heading !== undefined && text !== undefined ? { title: heading, body: text } : undefined;
}

/** In coins; nothing is promised while nothing is paid. */
export const rewardOf = ({ rewardVarnucoin }: Campaign, { rewardsEnabled }: CampaignSettings): number =>
  rewardsEnabled ? rewardVarnucoin : 0;

export const smsTextOf = ({ title, body }: Said): string => `${title}\n${body}`;
