// What a campaign would do if it began now. Nothing is sent for it.

import type { Doc } from '#core/model/record.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { smsPartsOf } from '#core/model/sms-parts.ts';
import { afterNow, hourOf } from '#server/features/analytics/hours.ts';
import { reachesIn, segmentOf, type User } from '#server/features/analytics/index.ts';
import { countOf } from '#server/features/analytics/users.ts';
import type { Person } from '#server/people/people.ts';
import { smsCostOf } from '#server/people/text-messages.ts';
import type { Database } from '#server/store/database.ts';
import { settingsOf } from './campaigns.ts';
import { controlsOf } from './members.ts';
import { countedBy } from './results.ts';
import { letters } from './told.ts';
import { rewardOf, said, smsTextOf } from './wording.ts';

/** Whoever asks for something else meanwhile waits for so many people at most. */
const atOnce = 50;

/** @param reader reads the messages as if they were for them */
export async function previewOf(
  db: Database,
  campaign: Campaign,
  users: readonly User[],
  reader: Person,
  now = Date.now(),
): Promise<Doc> {
  const settings = settingsOf(db);
  const present = hourOf(now);
  // Unlike `join`, this keeps those whom the campaign has already taken, so the figures cover
  // everybody who is in the segment at this hour.
  const people = users.filter((user) => segmentOf(user, present) === campaign.segment);
  const reaches = people.map(reachesIn(db));
  // The same draw as in `join`. With 10 people and a holdout of 25 percent it takes the floor of
  // 2.5 plus a luck below 1: 2 are left alone, or 3 where the luck is 0.5 or more.
  const controls = controlsOf(
    campaign,
    people.map(({ id }) => id),
  );
  const written = people.filter(({ id }) => !controls.has(id));
  const letterTo = letters(db, campaign, now);
  const first = campaign.steps[0]!;
  // A string is the reason why somebody gets nothing, an object is a message with its way; the
  // counts below tell them apart by `typeof`.
  const became: (string | { readonly way: string })[] = [];
  for (const [place, user] of written.entries()) {
    became.push(letterTo(user, first, afterNow(present)));
    // True after the 50th, the 100th and so on. An already resolved promise would not do here, as
    // its continuation runs before the event loop gets to waiting requests.
    if (place % atOnce === atOnce - 1) await new Promise((resolve) => setImmediate(resolve));
  }
  const reached = became.filter((letter) => typeof letter !== 'string');
  // Counted at the first step only, yet the cost below takes this number for each step.
  const bySms = countOf(reached, ({ way }) => way === 'sms');
  const reward = rewardOf(campaign, settings);
  const steps = campaign.steps.map((step, place) => {
    // Where the words cannot be made out, the step's own stand in for display, and it adds nothing
    // to the SMS cost.
    const words = said(db, reader, step, reward, now);
    return { step, number: place + 1, words: words ?? step, resolved: words !== undefined };
  });
  // `countedBy` leaves out what does not occur, so the zeros in `reach` come first and the counts
  // overwrite them. The reward is multiplied by 10 as in `payRewards`: 40 reached at 500 make
  // 200,000 rials.
  return {
    audience: people.length,
    reach: { push: 0, smsOnly: 0, none: 0, ...countedBy(reaches) },
    estTreatment: written.length,
    estControl: controls.size,
    estReachable: reached.length,
    why: countedBy(became.filter((letter) => typeof letter === 'string')),
    smsCostRial: steps.reduce(
      (sum, { words, resolved }) => sum + (resolved ? bySms * smsCostOf(smsTextOf(words)) : 0),
      0,
    ),
    /** If everybody whom it reaches earns it. */
    rewardCostRial: reached.length * reward * 10,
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
