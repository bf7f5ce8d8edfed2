// The person's rank as the server works it out from what was done lately: six steps, named after the pieces of chess.
import { VarnuRank } from './enums.ts';
import { docOf, docsIn, numberOrNull, parseDateOnly, roundedOrNull, textOf, textOrNull } from './json.ts';
import type { TextTriple } from './language.ts';

export const rankNames: Readonly<Record<VarnuRank, TextTriple>> = {
  sarbaz: ['سرباز', 'Pawn', 'الجندي'],
  asb: ['اسب', 'Knight', 'الحصان'],
  fil: ['فیل', 'Bishop', 'الفيل'],
  rokh: ['رخ', 'Rook', 'الرخ'],
  vazir: ['وزیر', 'Queen', 'الوزير'],
  shah: ['شاه', 'King', 'الملك'],
};

export const isHigherRank = (one: VarnuRank, other: VarnuRank): boolean =>
  VarnuRank.indexOf(one) > VarnuRank.indexOf(other);

export interface RankSource {
  /** What gave the points, as "logged_day". */
  readonly source: string;
  readonly points: number;
  /** How often; 0 of what only lies there. */
  readonly count: number;
  /** Of all points, from 0 to 100. */
  readonly sharePct: number;
  /** Says what it is where the app does not know it. */
  readonly text: string | null;
}

/** Something that brings points. */
export interface RankStep {
  readonly source: string;
  /** "setup": what it needs has to be made first. */
  readonly kind: string;
  readonly points: number;
  /** daily, weekly, month_end, after_outcome or once */
  readonly when: string;
  readonly whenText: string | null;
  readonly text: string | null;
  readonly route: string | null;
  readonly done: boolean;
  readonly weekCount: number;
  readonly weekTarget: number;
}

/** The rank will be lost then, unless so many points more come together. */
export interface RankRisk {
  readonly date: Date;
  readonly missingPoints: number;
  readonly steps: readonly RankStep[];
}

export interface RankPlan {
  readonly target: VarnuRank | null;
  /** There is no higher rank: the plan is to keep this one. */
  readonly isCrown: boolean;
  readonly pointsRemaining: number;
  /** So many of the present points are too old by `horizonEnd`. */
  readonly expiring: number;
  readonly horizonEnd: Date | null;
  readonly isReachableThisMonth: boolean;
  /** What the month ends with if all steps are done. */
  readonly milestone: number | null;
  /** When the target is reached as things go, and with all steps. */
  readonly etaNow: Date | null;
  readonly etaPlan: Date | null;
  readonly steps: readonly RankStep[];
}

export interface Rank {
  readonly rank: VarnuRank;
  readonly points: number;
  /** Points are those of so many days. */
  readonly windowDays: number;
  readonly next: VarnuRank | null;
  readonly pointsToNext: number | null;
  readonly best: VarnuRank;
  /** What gave points, the most first. */
  readonly earned: readonly RankSource[];
  /** What gave none yet. */
  readonly unused: readonly RankSource[];
  readonly plan: RankPlan | null;
  readonly risk: RankRisk | null;
  readonly benefits: readonly { readonly text: string; readonly isActive: boolean }[];
}

const rankIn = (value: unknown) => VarnuRank.find((rank) => rank === value) ?? null;
const atLeast0 = (value: unknown) => Math.max(roundedOrNull(value) ?? 0, 0);

const sourcesIn = (value: unknown): readonly RankSource[] =>
  docsIn(value)
    .map(({ source, points, count, sharePct, text }) => ({
      source: textOf(source),
      points: atLeast0(points),
      count: atLeast0(count),
      sharePct: Math.min(atLeast0(sharePct), 100),
      text: textOrNull(text),
    }))
    .filter(({ source }) => source);

const stepsIn = (value: unknown): readonly RankStep[] =>
  docsIn(value)
    .filter(({ id, source }) => textOf(id) && textOf(source))
    .map((step) => ({
      source: textOf(step.source),
      kind: textOf(step.kind),
      points: atLeast0(step.points),
      when: textOf(step.when),
      whenText: textOrNull(step.whenText),
      text: textOrNull(step.actionText),
      // Nothing from outside leads away from the app.
      route: textOf(step.route).startsWith('/app/') ? textOf(step.route) : null,
      done: step.done === true,
      weekCount: atLeast0(step.weekCount),
      weekTarget: atLeast0(step.weekTarget),
    }));

/** The day as it is written, whatever the time zone. */
const dayIn = (value: unknown) => parseDateOnly(textOf(value).slice(0, 10));

function planIn(value: unknown): RankPlan | null {
  const plan = docOf(value);
  const target = rankIn(plan.target);
  const isCrown = plan.crown === true;
  if (!target && !isCrown) return null;
  return {
    target,
    isCrown,
    pointsRemaining: atLeast0(plan.pointsRemaining),
    expiring: atLeast0(plan.expiring),
    horizonEnd: dayIn(plan.horizonEnd),
    isReachableThisMonth: plan.reachableThisMonth === true,
    milestone: roundedOrNull(docOf(plan.milestone).points),
    etaNow: dayIn(plan.etaNow),
    etaPlan: dayIn(plan.etaPlan),
    steps: stepsIn(plan.actions),
  };
}

function riskIn(value: unknown): RankRisk | null {
  const { date: sent, missingPoints, actions } = docOf(value);
  const date = dayIn(sent);
  return date && { date, missingPoints: atLeast0(missingPoints), steps: stepsIn(actions) };
}

/** Null where the server shows this person none. */
export function readRank(value: unknown): Rank | null {
  const doc = docOf(value);
  const rank = rankIn(doc.rank);
  if (doc.visible !== true || !rank) return null;
  const next = rankIn(doc.nextRank);
  const best = rankIn(doc.lifetimeBest) ?? rank;
  const why = docOf(doc.why);
  return {
    rank,
    next,
    points: atLeast0(doc.points),
    windowDays: roundedOrNull(doc.windowDays) ?? 90,
    pointsToNext: next && numberOrNull(doc.pointsToNext) !== null ? atLeast0(doc.pointsToNext) : null,
    best: isHigherRank(best, rank) ? best : rank,
    earned: sourcesIn(why.top),
    unused: sourcesIn(why.zero),
    plan: planIn(doc.plan),
    risk: riskIn(doc.dropRisk) ?? riskIn(doc.dropWarning),
    benefits: docsIn(doc.benefits)
      .map(({ text, active }) => ({ text: textOf(text), isActive: active === true }))
      .filter(({ text }) => text),
  };
}

/** How far the way to the next rank is done, from 0 to 1. */
export function rankProgress({ points, next, pointsToNext }: Rank): number {
  if (!next || pointsToNext === null) return 1;
  const whole = points + pointsToNext;
  return whole < 1 ? 0 : points / whole;
}
