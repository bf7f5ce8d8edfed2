// How many people there are, who came, and whether they stayed.
import type { Doc } from '#core/model/record.ts';
import { dayOf, isIn, type Stretch } from './hours.ts';
import { begun, compared, finished, lastFullDay, type Period, percentOf, seriesOf } from './period.ts';
import { cameIn, countOf, isAnyIn, type User, within } from './users.ts';

export const newIn = (users: readonly User[], stretch: Stretch) => users.filter(({ joined }) => isIn(stretch, joined));

/** By then: who had longer to begin would look better. */
export const hasRecorded = ({ made }: User, to: number): boolean =>
  isAnyIn(made, { from: Number.NEGATIVE_INFINITY, to });

export const overview = (users: readonly User[], period: Period): Doc =>
  compared(period, (stretch) => {
    const { from, to } = stretch;
    // Seven days split into the first three and the last four: retention asks how many of the
    // early ones came again in the later part. A single day has no first half, and `percentOf`
    // then gives 0.
    const middle = from + Math.floor(period.days / 2) * 24;
    const early = users.filter((user) => cameIn(user, { from, to: middle }));
    // While the period runs this is yesterday, as today's visitors are not all in yet; on its
    // first day there is only that day. The 30 days that it is measured against may reach back
    // before the period.
    const day = lastFullDay(stretch) * 24;
    const newcomers = newIn(users, stretch);
    return {
      totalUsers: countOf(users, ({ joined }) => joined < to),
      newUsers: newcomers.length,
      activeUsers: countOf(users, (user) => cameIn(user, stretch)),
      retention: percentOf(
        countOf(early, (user) => cameIn(user, { from: middle, to })),
        early.length,
      ),
      stickiness: percentOf(
        countOf(users, (user) => cameIn(user, { from: day, to: day + 24 })),
        countOf(users, (user) => cameIn(user, { from: day - 29 * 24, to: day + 24 })),
      ),
      activationRate: percentOf(
        countOf(newcomers, (user) => hasRecorded(user, to)),
        newcomers.length,
      ),
    };
  });

export function growth(users: readonly User[], period: Period): Doc {
  const { present } = period;
  const newcomers = newIn(users, present);
  const series = seriesOf(
    period,
    newcomers.map(({ joined }) => [dayOf(joined), 1]),
  );
  // Starts from those who joined earlier: with 7 before and 1, 0 and 2 new, the line reads 8, 8,
  // 10.
  let total = countOf(users, ({ joined }) => joined < present.from);
  const { newTotal } = compared(period, (stretch) => ({ newTotal: newIn(users, stretch).length }));
  // New users lose the part still running, which would look like a fall; the running total keeps
  // it, as it cannot fall.
  return {
    new: finished(period, series),
    cumulative: series.slice(0, begun(period)).map(({ day, value }) => {
      total += value as number;
      return { day, value: total };
    }),
    newTotal,
  };
}

/** From signing up to coming back on another day, each step of those who took the one before. */
const steps: readonly (readonly [key: string, took: (user: User, to: number) => boolean])[] = [
  ['registered', () => true],
  ['opened', (user, to) => cameIn(user, { from: Number.NEGATIVE_INFINITY, to })],
  ['recorded', hasRecorded],
  [
    'returned',
    ({ visits }, to) => {
      const came = within(visits, { from: Number.NEGATIVE_INFINITY, to });
      // Two visits on one day are no return; one late in the evening and one after midnight are.
      return came.length > 1 && dayOf(came.at(-1)!.hour) > dayOf(came[0]!.hour);
    },
  ],
];

export function stepsOf(people: readonly User[], to: number): readonly { key: string; count: number }[] {
  let left = people;
  return steps.map(([key, took]) => {
    // Narrows the same list step by step, so the order of `steps` matters and no count exceeds the
    // one before.
    left = left.filter((user) => took(user, to));
    return { key, count: left.length };
  });
}

export function funnel(users: readonly User[], { present }: Period): Doc {
  const taken = stepsOf(newIn(users, present), present.to);
  // Shares are of all who registered, not of the previous step: 10, 8 and 4 give 100, 80 and 40.
  return { steps: taken.map(({ key, count }) => ({ key, count, pct: percentOf(count, taken[0]!.count) })) };
}
