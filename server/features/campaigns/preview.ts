// What a campaign would do if it began now. Nothing is sent for it.

import type { Doc } from '#core/model/record.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { smsPartsOf } from '#core/model/sms-parts.ts';
import { hourOf } from '#server/features/analytics/hours.ts';
import { reachesIn, segmentOf, type User } from '#server/features/analytics/index.ts';
import type { Person } from '#server/people/people.ts';
import { smsCostOf } from '#server/people/text-messages.ts';
import type { Database } from '#server/store/database.ts';
import { settingsOf } from './campaigns.ts';
import { wayTo } from './guards.ts';
import { rewardOf, said, smsTextOf } from './wording.ts';

/** @param reader reads the messages as if they were for them */
export function previewOf(
  db: Database,
  campaign: Campaign,
  users: readonly User[],
  reader: Person,
  now = Date.now(),
): Doc {
  const settings = settingsOf(db);
  const people = users.filter((user) => segmentOf(user, hourOf(now)) === campaign.segment);
  const reaches = people.map(reachesIn(db));
  const count = (fits: (reach: (typeof reaches)[number]) => boolean) => reaches.filter(fits).length;
  const ways = reaches.map((reach) => wayTo(reach, campaign.channel, settings));
  const estControl = Math.round((people.length * campaign.holdoutPct) / 100);
  const estTreatment = people.length - estControl;
  /** Of those who are written to, in proportion. */
  const ofTreatment = (part: number) => (people.length > 0 ? Math.round((part * estTreatment) / people.length) : 0);
  const bySms = ofTreatment(ways.filter((way) => way === 'sms').length);
  const steps = campaign.steps.map((step, place) => {
    const words = said(db, reader, step, rewardOf(campaign, settings), now);
    return { step, number: place + 1, words: words ?? step, resolved: words !== undefined };
  });
  return {
    audience: people.length,
    reach: {
      push: count((reach) => reach === 'push'),
      smsOnly: count((reach) => reach === 'smsOnly'),
      none: count((reach) => reach === 'none'),
    },
    estTreatment,
    estControl,
    estReachable: ofTreatment(ways.filter((way) => way !== undefined).length),
    smsCostRial: steps.reduce(
      (sum, { words, resolved }) => sum + (resolved ? bySms * smsCostOf(smsTextOf(words)) : 0),
      0,
    ),
    steps: steps.map(({ step, number, words, resolved }) => ({
      step: number,
      offsetDays: step.offsetDays,
      title: words.title,
      body: words.body,
      resolved,
      smsSegments: campaign.channel === 'push' ? 0 : smsPartsOf(smsTextOf(words).length),
    })),
    flags: { enabled: settings.enabled, smsEnabled: settings.smsEnabled },
  };
}
