// A campaign calls people back: it writes a few messages to one group of them, leaves some of the group alone to compare with,
// and looks who did what it was for.
import { cutOr, docOf } from '../json.ts';
import { among, lenient, lenientMany, time, yes } from '../lenient-fields.ts';
import { byServer, date, type Field, many, record } from '../record.ts';

const text = lenient((value) => (typeof value === 'string' ? value : ''));
const count = (fallback = 0) => lenient((value) => cutOr(value, fallback));
const real = lenient((value) => Number(typeof value === 'string' ? value.trim() || 0 : value) || 0);
const moment = { ...date, ...time };
const several = <T>(of: Parameters<typeof many<T>>[0]): Field<readonly T[]> => ({
  ...many(of),
  ...lenientMany((item) => of().read(item)),
});

export const CampaignStep = record('CampaignStep', {
  /** So many days after somebody joined, or after the start. */
  offsetDays: count(),
  title: text,
  body: text,
  /** What a tap opens, when it is not the first page. */
  route: text,
});
export type CampaignStep = ReturnType<typeof CampaignStep.read>;

export const Campaign = record('Campaign', {
  id: text,
  title: text,
  /** "auto" takes each person who comes into the group, "manual" the whole group once. */
  kind: among(['auto', 'manual'], 'auto'),
  segment: text,
  channel: among(['push', 'sms', 'push_then_sms'], 'push'),
  steps: several(() => CampaignStep),
  /** The share in percent that is left alone. */
  holdoutPct: count(10),
  goal: lenient((value) => {
    const { event, withinDays } = docOf(value);
    return { event: typeof event === 'string' ? event : '', withinDays: cutOr(withinDays, 7) };
  }),
  /** In coins, for whoever does it. */
  rewardVarnucoin: count(),
  startAt: moment,
  endAt: moment,
  /** On the clock of Iran. */
  sendHour: count(11),
  status: byServer(among(['draft', 'active', 'paused', 'done'], 'draft')),
  /** Of both groups. */
  members: byServer(count()),
  createdAt: byServer(time),
});
export type Campaign = ReturnType<typeof Campaign.read>;
export type CampaignStatus = Campaign['status'];

/** What holds for all campaigns at once. */
export const CampaignSettings = record('CampaignSettings', {
  enabled: yes,
  smsEnabled: yes,
  rewardsEnabled: yes,
  /** Nobody gets a second message within so many days, whichever campaign it is of. */
  frequencyCapDays: count(7),
  /** After so many without an answer nobody hears of campaigns any more. */
  maxUnanswered: count(3),
});
export type CampaignSettings = ReturnType<typeof CampaignSettings.read>;

const Group = record('CampaignGroup', {
  members: count(),
  sent: count(),
  opened: count(),
  converted: count(),
  /** Of the members, in percent. */
  rate: real,
});

/** How many people there are of each name. */
export const peopleBy = lenient(
  (value): Readonly<Record<string, number>> =>
    Object.fromEntries(Object.entries(docOf(value)).map(([name, people]) => [name, cutOr(people)])),
);

const StepFigures = record('CampaignStepFigures', {
  step: count(),
  sent: count(),
  opened: count(),
  skipped: count(),
  /** By reason. */
  why: peopleBy,
});

const groupOf = lenient((value) => Group.read(docOf(value)));

export const CampaignResults = record('CampaignResults', {
  treatment: groupOf,
  control: groupOf,
  /** By how many percentage points the messages changed the rate. */
  liftPts: real,
  /** Where that lies with a certainty of 95 percent. */
  liftCi95: lenient((value) => {
    if (!Array.isArray(value) || value.length !== 2) return null;
    return [real.read(value[0]), real.read(value[1])] as const;
  }),
  /** So much is known that this can be said. */
  sufficient: yes,
  /** The difference is more than chance. */
  isClear: yes,
  /** What is missing for a verdict; empty otherwise. */
  doubt: text,
  /** Those of both groups whose days for the goal are over: they are compared. */
  judged: count(),
  perStep: several(() => StepFigures),
  /** In rials. */
  smsCost: count(),
});
export type CampaignResults = ReturnType<typeof CampaignResults.read>;

const Sample = record('CampaignSample', {
  step: count(),
  offsetDays: count(),
  title: text,
  body: text,
  /** Otherwise it speaks of something that is not known now. */
  resolved: lenient((value) => value !== false),
  smsSegments: count(),
});
export type CampaignSample = ReturnType<typeof Sample.read>;

/** What would happen if it began now. */
export const CampaignPreview = record('CampaignPreview', {
  audience: count(),
  reach: lenient((value) => {
    const { push, smsOnly, none } = docOf(value);
    return { push: cutOr(push), smsOnly: cutOr(smsOnly), none: cutOr(none) };
  }),
  estTreatment: count(),
  estControl: count(),
  estReachable: count(),
  /** Of the others who are not left alone. */
  why: peopleBy,
  smsCostRial: count(),
  /** The most that the reward can come to. */
  rewardCostRial: count(),
  steps: several(() => Sample),
  flags: lenient((value) => ({ enabled: docOf(value).enabled === true })),
});
export type CampaignPreview = ReturnType<typeof CampaignPreview.read>;
