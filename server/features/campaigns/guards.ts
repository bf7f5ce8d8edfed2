// What keeps campaigns from being a nuisance: they leave people in peace for days, and for good where nobody answers.
import type { WhyNot } from '#core/model/campaigns.ts';
import type { Campaign, CampaignSettings } from '#core/model/records/campaign.ts';
import { afterNow, dayOf } from '#server/features/analytics/hours.ts';
import type { Reach, User } from '#server/features/analytics/index.ts';
import { cameIn } from '#server/features/analytics/users.ts';
import type { Database } from '#server/store/database.ts';

export type Way = 'push' | 'sms';

/** How somebody is written to by this channel; undefined where they are not. */
export function wayTo(reach: Reach, channel: string, { smsEnabled }: CampaignSettings): Way | undefined {
  if (reach === 'push') return channel === 'sms' ? undefined : 'push';
  return reach === 'smsOnly' && channel !== 'push' && smsEnabled ? 'sms' : undefined;
}

/** Why somebody is left in peace; undefined for whoever is not. The steps of one campaign follow each other as they like.
 * @param now in hours */
export function whyInPeace(
  { sql }: Database,
  { id }: Campaign,
  user: User,
  settings: CampaignSettings,
  now: number,
): WhyNot | undefined {
  const earlier = sql.all`
    SELECT campaignId, way, hour, isOpened FROM campaignMessage WHERE personId = ${user.id} AND way IS NOT NULL`;
  const isTooSoon = earlier.some(
    ({ campaignId, hour }) => campaignId !== id && dayOf(Number(hour)) > dayOf(now) - settings.frequencyCapDays,
  );
  if (isTooSoon) return 'tooSoon';
  // A text message cannot tell that it was read: whoever came afterwards has answered it.
  const unanswered = earlier.filter(
    ({ way, hour, isOpened }) =>
      isOpened === 0 && (way === 'push' || !cameIn(user, { from: Number(hour), to: afterNow(now) })),
  );
  return unanswered.length < settings.maxUnanswered ? undefined : 'unanswered';
}

/** By file, up to which report of the app openings were looked for. */
const seen = new WeakMap<Database, number>();

export function noteOpenings(db: Database) {
  const reports = db.sql.all`
    SELECT number, sender, doc ->> '$.props.campaignId' AS campaignId, doc ->> '$.props.step' AS step FROM telemetry
    WHERE kind = 'event' AND doc ->> 'name' = 'campaign_opened' AND number > ${seen.get(db) ?? 0} ORDER BY number`;
  for (const { number, sender, campaignId, step } of reports) {
    db.sql.run`
      UPDATE campaignMessage SET isOpened = 1
      WHERE campaignId = ${String(campaignId)} AND personId = ${String(sender)} AND step = ${Number(step) || 0}`;
    seen.set(db, Number(number));
  }
}
