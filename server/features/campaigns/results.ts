// Whether the messages worked: what became of those whom it was for, against those who were left alone.

import { type CampaignDoubt, fewestReached, fewestToJudge } from '#core/model/campaigns.ts';
import type { Doc } from '#core/model/record.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { roundAway } from '#core/model/round.ts';
import { hourOf, type User } from '#server/features/analytics/index.ts';
import { countOf, sumOf } from '#server/features/analytics/users.ts';
import type { Database } from '#server/store/database.ts';
import { endFor, hasDone } from './members.ts';
import { type Message, type Told, toldIn } from './told.ts';

interface Group {
  readonly members: number;
  readonly converted: number;
}

const shareOf = ({ members, converted }: Group): number => (members > 0 ? converted / members : 0);
const points = (share: number) => roundAway(share * 100, 2);

/** So many standard errors make 95 percent certain. */
const once = 1.96;
/** Where people join all the time, somebody looks every day, and chance gets many tries. */
const everyDay = 2.8;

/** Where the true share of such a group lies (Wilson's interval). */
function rangeOf(group: Group, sure: number): readonly [low: number, high: number] {
  const { members: n } = group;
  const share = shareOf(group);
  const middle = share + sure ** 2 / (2 * n);
  const spread = sure * Math.sqrt((share * (1 - share)) / n + (sure / (2 * n)) ** 2);
  const scale = 1 + sure ** 2 / n;
  return [(middle - spread) / scale, (middle + spread) / scale];
}

/**
 * Whether the better group is better for certain (Newcombe's interval). The plain one that is shown takes chance for an effect
 * too often where one group is far smaller than the other.
 */
function isApart(one: Group, other: Group, sure: number): boolean {
  const [better, worse] = shareOf(one) > shareOf(other) ? [one, other] : [other, one];
  const [low, high] = [rangeOf(better, sure)[0], rangeOf(worse, sure)[1]];
  return shareOf(better) - shareOf(worse) > Math.hypot(shareOf(better) - low, high - shareOf(worse));
}

/** In percentage points, with the interval in which the true difference lies 95 times out of 100. */
export function liftOf(treatment: Group, control: Group, sure = once) {
  const groups = [treatment, control];
  const [messaged, alone] = groups.map(shareOf) as [number, number];
  const lift = messaged - alone;
  const isLarge = groups.every(({ members }) => members >= fewestToJudge);
  // The interval holds only where some did it and some did not; with fewer, chance looks like an effect.
  const isMixed = groups.every(({ members, converted }) => Math.min(converted, members - converted) >= fewestReached);
  const spread =
    sure * Math.sqrt((messaged * (1 - messaged)) / treatment.members + (alone * (1 - alone)) / control.members);
  const isSure = isLarge && isMixed;
  return {
    liftPts: points(lift),
    liftCi95: isSure ? [points(lift - spread), points(lift + spread)] : null,
    sufficient: isSure,
    isClear: isSure && Math.abs(lift) > spread && isApart(treatment, control, sure),
    doubt: isSure ? '' : isLarge ? 'reached' : 'people',
  } satisfies Doc & { readonly doubt: CampaignDoubt };
}

export function resultsOf(db: Database, campaign: Campaign, users: ReadonlyMap<string, User>, now = Date.now()): Doc {
  const all = toldIn(db, campaign.id);
  const messages = all.flatMap((member) => member.messages);
  const present = hourOf(now);
  const groupOf = (members: readonly Told[]): Group => ({
    members: members.length,
    converted: countOf(members, (member) => hasDone(campaign, member, users)),
  });
  const written = all.filter(({ isControl }) => !isControl);
  const alone = all.filter(({ isControl }) => isControl);
  const figuresOf = (members: readonly Told[]) => {
    const group = groupOf(members);
    return {
      ...group,
      rate: points(shareOf(group)),
      sent: countOf(members, ({ knowsSince }) => knowsSince !== undefined),
      opened: countOf(members, (member) => member.messages.some(({ isOpened }) => isOpened)),
    };
  };
  const treatment = figuresOf(written);
  // Whoever has days left may still do it.
  const isThrough = (member: Told) => endFor(campaign, member) <= present;
  const [messaged, left] = [written, alone].map((members) => groupOf(members.filter(isThrough))) as [Group, Group];
  const lift = liftOf(messaged, left, campaign.kind === 'auto' ? everyDay : once);
  const judged = countOf(all, isThrough);
  const doubt = (): CampaignDoubt => {
    if (treatment.sent === 0) return 'message';
    if (alone.length === 0) return 'control';
    return lift.doubt && judged < all.length ? 'days' : lift.doubt;
  };
  const why = doubt();
  return {
    treatment,
    control: figuresOf(alone),
    ...lift,
    ...(why && { sufficient: false, liftCi95: null, isClear: false }),
    doubt: why,
    judged,
    perStep: campaign.steps.map((_, place) => stepFigures(messages, place + 1)),
    smsCost: sumOf(messages, ({ rials }) => rials),
  };
}

function stepFigures(messages: readonly Message[], number: number): Doc {
  const own = messages.filter(({ step }) => step === number);
  const skipped = own.filter(({ way }) => way === null);
  return {
    step: number,
    sent: own.length - skipped.length,
    opened: countOf(own, ({ isOpened }) => isOpened),
    skipped: skipped.length,
    why: countedBy(skipped.flatMap(({ why }) => why ?? [])),
  };
}

/** How often each occurs. */
export const countedBy = (names: readonly string[]): Readonly<Record<string, number>> =>
  Object.fromEntries([...Map.groupBy(names, (name) => name)].map(([name, same]) => [name, same.length]));
