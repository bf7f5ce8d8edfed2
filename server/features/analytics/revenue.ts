// Subscriptions and what they brought in.
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { dayOf, hourOf, isIn, type Stretch } from './hours.ts';
import { compared, finished, type Period, percentOf, seriesOf } from './period.ts';
import { cameIn, countOf, sumOf, type User } from './users.ts';

/**
 * One purchase or grant, not one person: somebody can have several, one after the other or
 * overlapping. Start and end are hour numbers, so they compare directly with the bounds of a
 * stretch.
 */
export interface Subscription {
  readonly personId: string;
  readonly plan: string;
  /** rial and gateway:… are paid, etebar is credit for invited friends, admin and hediye are given. */
  readonly method: string;
  readonly rials: number;
  /** In hours, as the end. */
  readonly start: number;
  readonly end: number;
}

export interface Plan {
  readonly code: string;
  readonly title: string;
  readonly days: number;
  readonly isDefault: boolean;
  readonly priceRial: number | null;
}

/**
 * Only subscriptions of members are read. The two times are taken out of the row and come back as
 * hours; the other columns pass through under their own names.
 */
export const subscriptionsOf = ({ sql }: Database): readonly Subscription[] =>
  sql.all`
    SELECT personId, plan, method, subscription.rials, startsAt, endsAt FROM subscription
    JOIN person ON person.id = personId WHERE role = 'member' ORDER BY startsAt`.map(
    ({ startsAt, endsAt, ...row }) => ({
      ...(row as unknown as Subscription),
      start: hourOf(String(startsAt)),
      end: hourOf(String(endsAt)),
    }),
  );

/**
 * The default plan comes first, then the shorter before the longer. SQLite gives 1 or 0 for
 * isDefault, hence the comparison.
 */
export const plansOf = ({ sql }: Database): readonly Plan[] =>
  sql.all`SELECT code, title, days, isDefault, rials FROM subscriptionPlan ORDER BY isDefault DESC, days`.map(
    ({ isDefault, rials, ...plan }) => ({
      ...(plan as unknown as Plan),
      isDefault: isDefault === 1,
      priceRial: rials as number | null,
    }),
  );

/**
 * At hour 100 a subscription that starts at 100 is not live yet, and one that ends at 100 still
 * is.
 */
const isLive = ({ start, end }: Subscription, hour: number) => start < hour && end >= hour;

/** Ended without another one that goes on. */
const hasLapsed = (one: Subscription, all: readonly Subscription[]) =>
  !all.some(
    (other) => other !== one && other.personId === one.personId && other.start <= one.end && other.end > one.end,
  );

const soon = 14 * 24;

/**
 * Needs the whole history in all, not just the period: renewals and lapses are found by looking at
 * a person's other subscriptions. The hour now matters to expiringSoon alone; the other figures
 * follow the period.
 */
export function revenue(
  users: readonly User[],
  all: readonly Subscription[],
  plans: readonly Plan[],
  period: Period,
  now: number,
): Doc {
  const newIn = (stretch: Stretch) => all.filter(({ start }) => isIn(stretch, start));
  // One that ends at hour 100 has not lapsed if another of the same person starts by 100 and ends
  // later. If the next starts at 101, it has.
  const lapsedIn = (stretch: Stretch) => all.filter((one) => isIn(stretch, one.end) && hasLapsed(one, all));
  const sumsOf = (subscriptions: readonly Subscription[]) => sumOf(subscriptions, ({ rials }) => rials);
  const { present } = period;
  const metrics = compared(period, (stretch) => {
    const bought = newIn(stretch);
    const [rials, active] = [sumsOf(bought), countOf(users, (user) => cameIn(user, stretch))];
    // Paying is judged by the amount, not by the method, and somebody who buys twice counts once.
    const payers = new Set(bought.filter((one) => one.rials > 0).map(({ personId }) => personId)).size;
    const live = countOf(all, (one) => isLive(one, stretch.to));
    // Three purchases of 100 rials by two of ten people who came give an arpuRial of 30 and an
    // arppuRial of 150. A renewal is any start with an earlier one of the same person, however
    // long ago and whether or not it was paid.
    return {
      revenueRial: rials,
      payingUsers: payers,
      arpuRial: active === 0 ? 0 : rials / active,
      arppuRial: payers === 0 ? 0 : rials / payers,
      activeSubs: live,
      newSubs: bought.length,
      renewals: countOf(bought, (one) =>
        all.some((other) => other.personId === one.personId && other.start < one.start),
      ),
      expired: lapsedIn(stretch).length,
      paidSharePct: percentOf(
        live,
        countOf(users, ({ joined }) => joined < stretch.to),
      ),
    };
  });
  const liveBefore = countOf(all, (one) => isLive(one, present.from));
  // Takes the methods of both stretches, so that one used only before still shows, with its fall
  // to 0.
  const methods = [...new Set([...newIn(present), ...newIn(period.before)].map(({ method }) => method))];
  // The same figures for a part of the subscriptions, by plan or by method. Here activeUsers
  // counts live subscriptions at the end of the stretch.
  const figuresOf = (fits: (one: Subscription) => boolean) =>
    compared(period, (stretch) => {
      const bought = newIn(stretch).filter(fits);
      return {
        activeUsers: countOf(all, (one) => fits(one) && isLive(one, stretch.to)),
        newSubs: bought.length,
        revenueRial: sumsOf(bought),
      };
    });
  return {
    ...metrics,
    churnPct: liveBefore === 0 ? null : percentOf(metrics.expired.value, liveBefore),
    expiringSoon: countOf(all, (one) => isLive(one, now) && one.end < now + soon && hasLapsed(one, all)),
    plans: plans.map((plan) => ({ ...plan, ...figuresOf((one) => one.plan === plan.code) })),
    methods: methods
      .map((method) => {
        const { newSubs, revenueRial } = figuresOf((one) => one.method === method);
        return { method, subs: newSubs, revenueRial };
      })
      .sort((a, b) => b.subs.value - a.subs.value),
    series: finished(
      period,
      seriesOf(
        period,
        newIn(present).map(({ start, rials }) => [dayOf(start), rials]),
      ),
    ),
  };
}
