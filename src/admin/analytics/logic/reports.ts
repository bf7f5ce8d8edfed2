// What the server sends of each report. Members that are missing are 0 or nothing, so that an older server still says
// what it knows.

import { isoDateText } from '#core/model/jalali.ts';
import { cutOr, docOf, numberOrNull, parseDateOnly, textListOf } from '#core/model/json.ts';
import { anyNumber, anyText, anyTextOrNull, lenient, listOf, yes } from '#core/model/lenient-fields.ts';
import { type Doc, record } from '#core/model/record.ts';

/**
 * For figures where missing may pass as 0. Where the difference matters, as with deltaPct,
 * numberOrNull is used directly.
 */
const number = lenient((value) => numberOrNull(value) ?? 0);
const count = lenient((value) => cutOr(value));
/**
 * An unreadable entry becomes 0 instead of being left out, so the others keep their places;
 * retentionCurve reads periods by index.
 */
const numbers = lenient((value): readonly number[] =>
  Array.isArray(value) ? value.map((one) => numberOrNull(one) ?? 0) : [],
);
/**
 * Parsed and written again, so that a readable day takes the one form in which period.ts compares
 * days as text.
 */
const day = lenient((value) => {
  const date = parseDateOnly(value);
  return date && isoDateText(date);
});
/**
 * Makes a list field out of the reader of one entry. Readers are handed over on their own, as in
 * each(Point.read), so they must work without their record.
 */
const each = <T>(read: (entry: Doc) => T) => lenient((value) => listOf(value, read));

/** A figure with the one of the period that it is compared with. */
export interface Metric {
  /**
   * Shares are held in percent, not as fractions: the rules in judgement.ts compare activationRate
   * with 20.
   */
  readonly value: number;
  /**
   * Also 0 where the server sent none, so it cannot tell an empty earlier period from an unknown
   * one.
   */
  readonly previous: number;
  /** Null where there was nothing to grow from. */
  readonly deltaPct: number | null;
}

/**
 * A missing deltaPct stays null and does not become 0, since 0 would claim that nothing changed.
 * paceSentence stays silent on null, and byGrowth puts such areas last.
 */
const metric = lenient((value): Metric => {
  const { value: present, previous, deltaPct } = docOf(value);
  return { value: numberOrNull(present) ?? 0, previous: numberOrNull(previous) ?? 0, deltaPct: numberOrNull(deltaPct) };
});

/**
 * The gate for most of the judgements is sufficient. From from, prevFrom and days, period.ts tells
 * whether the earlier period lies directly before or was chosen.
 */
const Span = record('Span', {
  from: day,
  to: day,
  days: count,
  prevFrom: day,
  prevTo: day,
  sufficient: yes,
  coverageFrom: day,
});
/** Of which days the report speaks, and whether they can be compared. */
export type Span = ReturnType<typeof Span.read>;
/**
 * Spread into the reports that speak of a span. It goes through docOf, so the fields of a missing
 * window are read like those of an empty one. The consts here run from top to bottom, so a reader
 * has to stand above the records that use it.
 */
const span = { window: lenient((value) => Span.read(docOf(value))) };

const Point = record('Point', { day, value: number });
export type Point = ReturnType<typeof Point.read>;
/**
 * Used for the curves, whose points are kept in the order in which they were sent.
 */
const series = each(Point.read);

export const Overview = record('Overview', {
  ...span,
  totalUsers: metric,
  newUsers: metric,
  activeUsers: metric,
  retention: metric,
  stickiness: metric,
  activationRate: metric,
});
/**
 * Derived from the reader, here and below, so a field added to the record is in the type at once.
 */
export type Overview = ReturnType<typeof Overview.read>;

/**
 * The curves are for drawing; growthVerdict judges by newTotal and the window alone.
 */
export const Growth = record('Growth', { ...span, new: series, cumulative: series, newTotal: metric });
export type Growth = ReturnType<typeof Growth.read>;

export const Engagement = record('Engagement', {
  ...span,
  dau: series,
  wau: series,
  mau: series,
  stickiness: series,
  avgDau: metric,
});
export type Engagement = ReturnType<typeof Engagement.read>;

const Movements = record('Movements', { day, new: number, returning: number, resurrected: number, churned: number });
export type Movements = ReturnType<typeof Movements.read>;

/**
 * The buckets hold the movements over time, the metrics their sums for the period. A quickRatio
 * below 1 makes overviewVerdict and growthVerdict warn of churn.
 */
export const Lifecycle = record('Lifecycle', {
  ...span,
  buckets: each(Movements.read),
  newUsers: metric,
  returning: metric,
  resurrected: metric,
  churned: metric,
  netChange: metric,
  quickRatio: anyNumber,
  activeNow: count,
  atRisk: count,
  dormant: count,
  lost: count,
  neverUsed: count,
});
export type Lifecycle = ReturnType<typeof Lifecycle.read>;

/**
 * Both the key and the order matter: activationShare looks for 'recorded' and takes the first step
 * as the sign-ups, while dropsOf compares each step with the one before.
 */
const FunnelStep = record('FunnelStep', { key: anyText, count, pct: number });
export type FunnelStep = ReturnType<typeof FunnelStep.read>;
export const Funnel = record('Funnel', { ...span, steps: each(FunnelStep.read) });
export type Funnel = ReturnType<typeof Funnel.read>;

/**
 * The place in periods is the distance from the start of the cohort, and a younger cohort has a
 * shorter list. retentionCurve weighs each by size.
 */
const Cohort = record('Cohort', { cohort: day, size: count, periods: numbers });
export type Cohort = ReturnType<typeof Cohort.read>;
export const Retention = record('Retention', { cohorts: each(Cohort.read) });

const Reach = record('Reach', { push: count, smsOnly: count, none: count });
const Segment = record('Segment', {
  key: anyText,
  users: count,
  sharePct: number,
  reach: lenient((value) => Reach.read(docOf(value))),
  stuckAt: anyTextOrNull,
});
export type Segment = ReturnType<typeof Segment.read>;
export const Strategy = record('Strategy', { segments: each(Segment.read), gaps: lenient(textListOf) });
export type Strategy = ReturnType<typeof Strategy.read>;

/**
 * In users, a value of 0 makes findingsIn call the area unused, and deltaPct decides its place in
 * byGrowth.
 */
const AreaUse = record('AreaUse', {
  feature: anyText,
  users: metric,
  rows: metric,
  activeUsers: metric,
  createdCount: metric,
  spark: numbers,
});
export type AreaUse = ReturnType<typeof AreaUse.read>;
export const Features = record('Features', { ...span, features: each(AreaUse.read) });
export type Features = ReturnType<typeof Features.read>;

const Depth = record('Depth', { key: anyText, users: count });
/**
 * In heatmap, a row that is no list becomes an empty row and is not removed, so the rows after it
 * keep their places.
 */
export const Activity = record('Activity', {
  ...span,
  incomeRial: metric,
  expenseRial: metric,
  foreignSkipped: count,
  moneyCoverageFrom: day,
  transactions: metric,
  recordsCreated: metric,
  recordsPerActiveUser: metric,
  writes: metric,
  powerUsers: metric,
  depth: each(Depth.read),
  heatmap: lenient((value): readonly (readonly number[])[] =>
    Array.isArray(value) ? value.map((row) => numbers.read(row)) : [],
  ),
  series,
});
export type Activity = ReturnType<typeof Activity.read>;

const NamedUsers = record('NamedUsers', { platform: anyText, users: metric });
export const Platforms = record('Platforms', {
  platforms: each(NamedUsers.read),
  versions: each(NamedUsers.read),
});

const Source = record('Source', { source: anyText, users: metric });
export const Acquisition = record('Acquisition', {
  ...span,
  sources: each(Source.read),
  unanswered: metric,
  total: metric,
});

/**
 * Read in full before Revenue filters on isDefault, so the filter sees the field as its reader
 * gives it. planName shows the code where the title is empty.
 */
const Plan = record('Plan', {
  code: anyText,
  title: anyText,
  days: count,
  isDefault: yes,
  priceRial: anyNumber,
  activeUsers: metric,
  newSubs: metric,
  revenueRial: metric,
});
export type Plan = ReturnType<typeof Plan.read>;
/**
 * The method is the raw key that methodName turns into words, with or without the gateway prefix.
 */
const Method = record('Method', { method: anyText, subs: metric, revenueRial: metric });
/**
 * For overviewVerdict, revenueRial can lift the tone and expiringSoon raises a warning as soon as
 * it is above 0.
 */
export const Revenue = record('Revenue', {
  ...span,
  revenueRial: metric,
  payingUsers: metric,
  arpuRial: metric,
  arppuRial: metric,
  activeSubs: metric,
  newSubs: metric,
  renewals: metric,
  expired: metric,
  paidSharePct: metric,
  churnPct: anyNumber,
  expiringSoon: count,
  /** Without the free one, which nobody buys. */
  plans: lenient((value) => listOf(value, Plan.read).filter(({ isDefault }) => !isDefault)),
  methods: each(Method.read),
  series,
});
export type Revenue = ReturnType<typeof Revenue.read>;

export const Referral = record('Referral', {
  ...span,
  codesMinted: metric,
  invited: metric,
  qualified: metric,
  qualifyPct: anyNumber,
  kFactor: anyNumber,
  activeInviters: metric,
  rewardRial: metric,
  subsFromCredit: metric,
});
export type Referral = ReturnType<typeof Referral.read>;

/**
 * Its count is a whole metric with an earlier figure, unlike the fields elsewhere that use the
 * reader named count.
 */
const TicketCount = record('TicketCount', { key: anyText, count: metric });
/**
 * More than 4 in unanswered makes overviewVerdict say that support is behind.
 */
export const Support = record('Support', {
  ...span,
  opened: metric,
  closed: metric,
  backlog: count,
  unanswered: count,
  firstResponseP50Min: anyNumber,
  firstResponseP90Min: anyNumber,
  resolutionP50Min: anyNumber,
  resolutionP90Min: anyNumber,
  avgRating: anyNumber,
  ratedCount: count,
  satisfiedPct: anyNumber,
  categories: each(TicketCount.read),
});
export type Support = ReturnType<typeof Support.read>;

/**
 * In downReasons, the object of votes becomes pairs of reason and number, so reasons need not be
 * known beforehand and can be listed as they are.
 */
const InsightEffect = record('InsightEffect', {
  code: anyText,
  shown: count,
  opened: count,
  ctaTapped: count,
  askedAssistant: count,
  up: count,
  down: count,
  dismissed: count,
  /** By the reason that somebody gave. */
  downReasons: lenient((value) =>
    Object.entries(docOf(value)).map(([reason, votes]) => [reason, cutOr(votes)] as const),
  ),
  bad: yes,
});
export type InsightEffect = ReturnType<typeof InsightEffect.read>;
/**
 * The answer is itself a list, not a document that holds one, so it gets a function instead of a
 * record.
 */
export const readInsights = (value: unknown): readonly InsightEffect[] => listOf(value, InsightEffect.read);

const ModuleUse = record('ModuleUse', {
  module: anyText,
  users: count,
  sharePct: number,
  medianUsesPerWeek: number,
  retentionUsersPct: anyNumber,
  retentionNonUsersPct: anyNumber,
});
export type ModuleUse = ReturnType<typeof ModuleUse.read>;
export const Modules = record('Modules', {
  cohortFrom: day,
  cohortTo: day,
  activeUsers: count,
  modules: each(ModuleUse.read),
});

/**
 * Here value and previous are two plain fields and not a metric, so there is no deltaPct to rely
 * on.
 */
const StarMetric = record('StarMetric', {
  key: anyText,
  unit: anyText,
  value: anyNumber,
  previous: anyNumber,
  base: count,
  gap: anyText,
});
export type StarMetric = ReturnType<typeof StarMetric.read>;
const OptOut = record('OptOut', { class: anyText, disabledUsers: count, disabledPct: number });
export const NorthStar = record('NorthStar', {
  metrics: each(StarMetric.read),
  activeDaysHistogram: numbers,
  notificationClasses: each(OptOut.read),
});
