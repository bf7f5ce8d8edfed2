// How the support team keeps up, and whom people bring along.
import type { Doc } from '#core/model/record.ts';
import type { Thread } from '#server/features/support/threads.ts';
import type { Database } from '#server/store/database.ts';
import { hourOf, isIn, type Stretch } from './hours.ts';
import { compared, metric, type Period, percentOf } from './period.ts';
import type { Subscription } from './revenue.ts';
import { countOf, sumOf, type User } from './users.ts';

/** The value below which that share of them lies; null without any. */
function quantile(values: readonly number[], share: number): number | null {
  // Sorts a copy, so the caller's list keeps its order. The comparison is needed because sorting
  // without one goes by text and would put 100 before 20.
  const sorted = values.toSorted((a, b) => a - b);
  if (sorted.length === 0) return null;
  // A fractional index into the sorted values. For 10, 20, 30, 40 and a share of 0.9 it is 2.7, so
  // the result lies seven tenths of the way from 30 to 40, which is 37. With a whole index both
  // neighbours are the same value and nothing is added.
  const place = (sorted.length - 1) * share;
  const [low, high] = [sorted[Math.floor(place)]!, sorted[Math.ceil(place)]!];
  return low + (high - low) * (place - Math.floor(place));
}

/**
 * A missing time becomes NaN and not 0, since 0 would be a real hour. The share of confirmed
 * invitations in referral relies on this.
 */
const momentOrNever = (text: unknown) => (text ? hourOf(String(text)) : Number.NaN);
/**
 * Not rounded: ninety seconds give 1.5.
 */
const minutesBetween = (from: unknown, to: unknown) => (Date.parse(String(to)) - Date.parse(String(from))) / 60_000;

/**
 * Reads every ticket and not just those of the period, because one closed now may have been opened
 * long before. Response times, solutions and ratings rest on the tickets opened in the present
 * stretch.
 */
export function support({ sql }: Database, period: Period): Doc {
  const tickets = (sql.all`SELECT * FROM supportThread` as unknown as readonly Thread[]).map((ticket) => ({
    ...ticket,
    opened: momentOrNever(ticket.createdAt),
    closed: momentOrNever(ticket.closedAt),
  }));
  const openedIn = (stretch: Stretch) => tickets.filter(({ opened }) => isIn(stretch, opened));
  const present = openedIn(period.present);
  const before = openedIn(period.before);
  // Goes by status alone, so the backlog is that of this moment, whatever period is asked for.
  const waiting = tickets.filter(({ status }) => status === 'open' || status === 'pending');
  // A ticket without an answer yields an empty list, which flatMap drops. Counting it as zero
  // minutes would make the team look faster.
  const replies = present.flatMap(({ createdAt, firstResponseAt }) =>
    firstResponseAt ? minutesBetween(createdAt, firstResponseAt) : [],
  );
  // The time of the solution wins over that of closing when a ticket has both.
  const solutions = present.flatMap(({ createdAt, resolvedAt, closedAt }) =>
    resolvedAt || closedAt ? minutesBetween(createdAt, resolvedAt ?? closedAt) : [],
  );
  const ratings = present.flatMap(({ rating }) => (rating === null ? [] : Number(rating)));
  // Taken from both stretches, so that a category nobody used lately still appears, with its fall
  // to zero.
  const categories = [...new Set([...present, ...before].map(({ category }) => String(category)))];
  const countOfCategory = (some: typeof tickets, key: string) => countOf(some, ({ category }) => category === key);
  return {
    ...compared(period, (stretch) => ({
      opened: openedIn(stretch).length,
      closed: countOf(tickets, ({ closed }) => isIn(stretch, closed)),
    })),
    backlog: waiting.length,
    unanswered: countOf(waiting, ({ firstResponseAt }) => firstResponseAt === null),
    firstResponseP50Min: quantile(replies, 0.5),
    firstResponseP90Min: quantile(replies, 0.9),
    resolutionP50Min: quantile(solutions, 0.5),
    resolutionP90Min: quantile(solutions, 0.9),
    avgRating: ratings.length === 0 ? null : sumOf(ratings, (rating) => rating) / ratings.length,
    ratedCount: ratings.length,
    satisfiedPct:
      ratings.length === 0
        ? null
        : percentOf(
            countOf(ratings, (rating) => rating >= 4),
            ratings.length,
          ),
    categories: categories
      .map((key) => ({ key, count: metric(countOfCategory(present, key), countOfCategory(before, key)) }))
      .sort((a, b) => b.count.value - a.count.value),
  };
}

/**
 * Brings invitations, rewards and invite codes to hours first, so that one function can count them
 * all for either stretch.
 */
export function referral(
  { sql }: Database,
  users: readonly User[],
  subscriptions: readonly Subscription[],
  period: Period,
): Doc {
  const invitations = sql.all`SELECT inviter, createdAt, confirmedAt FROM referral`.map((row) => ({
    inviter: row.inviter,
    made: hourOf(String(row.createdAt)),
    confirmed: momentOrNever(row.confirmedAt),
  }));
  const paid = sql.all`
    SELECT rials, createdAt FROM walletEntry WHERE kind IN ('daavat', 'khoshamad', 'pelekan')`.map((row) => ({
    rials: Number(row.rials),
    at: hourOf(String(row.createdAt)),
  }));
  const codes = sql.all`SELECT madeAt FROM inviteCode WHERE kind = 'person' AND madeAt IS NOT NULL`.map(({ madeAt }) =>
    hourOf(String(madeAt)),
  );
  // Goes by when the invitation was made, while qualified goes by when it was confirmed. The two
  // numbers may therefore speak of different invitations.
  const madeIn = (stretch: Stretch) => invitations.filter(({ made }) => isIn(stretch, made));
  const metrics = compared(period, (stretch) => ({
    codesMinted: countOf(codes, (at) => isIn(stretch, at)),
    invited: madeIn(stretch).length,
    qualified: countOf(invitations, ({ confirmed }) => isIn(stretch, confirmed)),
    activeInviters: new Set(madeIn(stretch).map(({ inviter }) => inviter)).size,
    rewardRial: sumOf(paid, ({ rials, at }) => (isIn(stretch, at) ? rials : 0)),
    subsFromCredit: countOf(subscriptions, ({ method, start }) => method === 'etebar' && isIn(stretch, start)),
  }));
  const invited = madeIn(period.present);
  // Those who were here before the period began. With 200 of them and 30 confirmations in the
  // period the factor is 0.15; without any it is null, which avoids a division by zero.
  const hosts = countOf(users, ({ joined }) => joined < period.present.from);
  return {
    ...metrics,
    // Of those who came in the period: an older invitation may be confirmed in it, too.
    qualifyPct:
      invited.length === 0
        ? null
        : percentOf(
            countOf(invited, ({ confirmed }) => !Number.isNaN(confirmed)),
            invited.length,
          ),
    kFactor: hosts === 0 ? null : metrics.qualified.value / hosts,
  };
}
