// The rank grows with good habits: what was done well in the last months gives points, and so many points a rank. Days as
// `dayNumber` counts.
import { VarnuRank } from '#core/model/enums.ts';

export type RankSource =
  | 'logged_day'
  | 'categorised_tx'
  | 'due_on_time'
  | 'goal_deposit'
  | 'month_under_budget'
  | 'emergency_fund'
  | 'clean_reconciliation';

/** What each is worth, once. */
export const pointsFor: Readonly<Record<RankSource, number>> = {
  logged_day: 1,
  categorised_tx: 0.1,
  due_on_time: 3,
  goal_deposit: 5,
  month_under_budget: 10,
  emergency_fund: 10,
  clean_reconciliation: 5,
};

export interface Deed {
  readonly source: RankSource;
  readonly day: number;
}

/** What counts as long as it is there, whatever day it is. */
export type Standing = Readonly<Partial<Record<RankSource, number>>>;

export const windowDays = 90;

const leastPoints: Readonly<Record<VarnuRank, number>> = {
  sarbaz: 0,
  asb: 60,
  fil: 130,
  rokh: 230,
  vazir: 340,
  shah: 480,
};

export const leastPointsOf = (rank: VarnuRank): number => leastPoints[rank];
export const rankWith = (points: number): VarnuRank => VarnuRank.findLast((rank) => points >= leastPoints[rank])!;
export const higherOf = (one: VarnuRank, other: VarnuRank): VarnuRank =>
  VarnuRank.indexOf(one) >= VarnuRank.indexOf(other) ? one : other;
export const rankAfter = (rank: VarnuRank): VarnuRank | undefined => VarnuRank[VarnuRank.indexOf(rank) + 1];

export interface SourcePoints {
  readonly source: RankSource;
  /** How often it happened; 0 of what only lies there. */
  readonly count: number;
  readonly points: number;
}

export class RankBook {
  readonly #deeds: readonly Deed[];
  readonly #standing: Standing;

  constructor(deeds: readonly Deed[], standing: Standing = {}) {
    this.#deeds = deeds;
    this.#standing = standing;
  }

  /** Every source, also those that gave nothing; the most points first. */
  sourcesOn(day: number): readonly SourcePoints[] {
    const counts = new Map<RankSource, number>();
    for (const deed of this.#deeds) {
      if (deed.day > day - windowDays && deed.day <= day) counts.set(deed.source, (counts.get(deed.source) ?? 0) + 1);
    }
    return (Object.keys(pointsFor) as RankSource[])
      .map((source) => {
        const count = counts.get(source) ?? 0;
        // Ten times a tenth is one.
        const points = Math.floor((count + (this.#standing[source] ?? 0)) * pointsFor[source] + 1e-9);
        return { source, count, points };
      })
      .sort((a, b) => b.points - a.points);
  }

  pointsOn = (day: number): number => this.sourcesOn(day).reduce((sum, { points }) => sum + points, 0);

  /** The points of today that will be too old by then. */
  expiringBy = (today: number, day: number): number =>
    this.pointsOn(today) -
    new RankBook(
      this.#deeds.filter((deed) => deed.day <= today),
      this.#standing,
    ).pointsOn(day);

  /** The days to come, if each of the next months goes as the last one did. */
  withHabitsOf(today: number): RankBook {
    const habits = this.#deeds.filter(({ day }) => day > today - month && day <= today);
    const ahead = Array.from({ length: monthsAhead }, (_, index) =>
      habits.map((deed) => ({ ...deed, day: deed.day + (index + 1) * month })),
    );
    return new RankBook([...this.#deeds.filter(({ day }) => day <= today), ...ahead.flat()], this.#standing);
  }

  /** The first day after today on which it holds; undefined when that takes longer than half a year. */
  firstDay(today: number, holds: (points: number) => boolean, within = month * monthsAhead): number | undefined {
    for (let day = today + 1; day <= today + within; day++) if (holds(this.pointsOn(day))) return day;
  }
}

const month = 30;
const monthsAhead = 6;
