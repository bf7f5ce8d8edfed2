// Whether the messages worked: what those did who were written to, against those who were left alone.

import type { Doc } from '#core/model/record.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { roundAway } from '#core/model/round.ts';
import type { User } from '#server/features/analytics/index.ts';
import type { Database } from '#server/store/database.ts';
import { type Member, membersIn, reachedBy } from './members.ts';

/** Below it a few people decide everything. */
const fewest = 30;

interface Group {
  readonly members: number;
  readonly converted: number;
}

const shareOf = ({ members, converted }: Group): number => (members > 0 ? converted / members : 0);
const points = (share: number) => roundAway(share * 100, 2);

/** In percentage points, with the interval in which the true difference lies 95 times out of 100. */
export function liftOf(treatment: Group, control: Group): Doc {
  const [messaged, alone] = [shareOf(treatment), shareOf(control)];
  const lift = messaged - alone;
  const sufficient = Math.min(treatment.members, control.members) >= fewest;
  const spread =
    1.96 * Math.sqrt((messaged * (1 - messaged)) / treatment.members + (alone * (1 - alone)) / control.members);
  return {
    liftPts: points(lift),
    liftCi95: sufficient ? [points(lift - spread), points(lift + spread)] : null,
    sufficient,
  };
}

interface MessageRow {
  readonly personId: string;
  readonly step: number;
  readonly way: string | null;
  readonly rials: number;
  readonly isOpened: number;
}

export function resultsOf(db: Database, campaign: Campaign, users: ReadonlyMap<string, User>): Doc {
  const all = membersIn(db, campaign.id);
  const messages = db.sql.all`
    SELECT personId, step, way, rials, isOpened FROM campaignMessage
    WHERE campaignId = ${campaign.id}` as unknown as readonly MessageRow[];
  const sent = messages.filter(({ way }) => way !== null);
  const opened = sent.filter(({ isOpened }) => isOpened === 1);
  const people = (rows: readonly MessageRow[]) => new Set(rows.map(({ personId }) => personId)).size;
  const figuresOf = (members: readonly Member[]) => {
    const group = { members: members.length, converted: reachedBy(campaign, members, users).length };
    return { ...group, rate: points(shareOf(group)) };
  };
  const treatment = figuresOf(all.filter(({ isControl }) => !isControl));
  const control = figuresOf(all.filter(({ isControl }) => isControl));
  const ofStep = (rows: readonly MessageRow[], number: number) => rows.filter(({ step }) => step === number).length;
  return {
    treatment: { ...treatment, sent: people(sent), opened: people(opened) },
    control: { ...control, sent: 0, opened: 0 },
    ...liftOf(treatment, control),
    perStep: campaign.steps.map((_, place) => ({
      step: place + 1,
      sent: ofStep(sent, place + 1),
      opened: ofStep(opened, place + 1),
      skipped: ofStep(messages, place + 1) - ofStep(sent, place + 1),
    })),
    smsCost: sent.reduce((sum, { rials }) => sum + rials, 0),
  };
}
