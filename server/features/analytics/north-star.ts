// Figures that say more of the product than a count, each with what it rests on. What cannot be told says why.
import { docOf, numberOrNull, textListOf } from '#core/model/json.ts';
import { medianOf } from '#core/model/median.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { dayOf, isIn, type Stretch } from './hours.ts';
import { booksIn } from './money.ts';
import { newIn } from './overview.ts';
import { lastDays, percentOf } from './period.ts';
import { choicesOf } from './reach.ts';
import type { Subscription } from './revenue.ts';
import { cameIn, countOf, sumOf, type User, within } from './users.ts';

interface Reading {
  /** Null where there was nothing to measure. */
  readonly value: number | null;
  /** On how many it rests. */
  readonly base: number;
}

/**
 * An empty base gives null and not 0, so that "nothing to measure" stays distinct from "nobody
 * did".
 */
const share = (part: number, base: number): Reading => ({ value: base === 0 ? null : percentOf(part, base), base });
const middle = (values: readonly number[]): Reading => ({
  value: values.length === 0 ? null : medianOf(values),
  base: values.length,
});

/** How often the app reported these events. */
const eventsIn = ({ sql }: Database, { from, to }: Stretch, ...names: readonly string[]): number =>
  sumOf(names, (name) =>
    Number(
      sql.get`
        SELECT coalesce(sum(count), 0) AS count FROM eventUse
        WHERE name = ${name} AND hour >= ${from} AND hour < ${to}`!.count,
    ),
  );

/** Who came again so many days after they joined, of those for whom that week is over. */
function stayed(users: readonly User[], { from, to }: Stretch, after: number): Reading {
  const week = 7 * 24;
  // Shifted back by the wait and one more week, so that everybody's week ends before the stretch
  // does. With 30 days and a stretch from day 100, the first people joined on day 63 and are
  // looked for on days 93 to 99.
  const people = newIn(users, { from: from - after * 24 - week, to: to - after * 24 - week });
  return share(
    countOf(people, (user) => {
      const start = (dayOf(user.joined) + after) * 24;
      return cameIn(user, { from: start, to: start + week });
    }),
    people.length,
  );
}

/** By week of seven days: on how many days each person came who came at all. */
function daysByWeek(users: readonly User[], { from, to }: Stretch): readonly number[] {
  const counts: number[] = [];
  // Weeks run from the start of the stretch, not from Saturday. The day still running counts as
  // whole, so seven days up to today make one week; a rest shorter than a week is dropped, as the
  // last two of 30 days are.
  for (let start = from; start + 7 * 24 <= Math.ceil(to / 24) * 24; start += 7 * 24) {
    for (const { visits } of users) {
      const days = new Set(within(visits, { from: start, to: start + 7 * 24 }).map(({ hour }) => dayOf(hour))).size;
      if (days > 0) counts.push(days);
    }
  }
  return counts;
}

/** How far each account was from what the bank last wrote, in rials, at the time of its message. */
function drifts({ sql }: Database): readonly number[] {
  return sql.all`
    SELECT setting.value AS told, record.doc ->> 'mojodi' AS balance, (
      SELECT coalesce(sum(rials), 0) FROM movement
      WHERE movement.owner = record.owner AND account = record.id AND movement.at > setting.value ->> 'at') AS since
    FROM setting JOIN record ON record.owner = setting.owner AND record.kind = 'hesab-banki' AND deletedAt IS NULL
      AND setting.name = 'reported-balance/' || record.id`.map(({ told, balance, since }) => {
    // Movements after the message are taken off today's balance before the two are compared: a
    // balance of 1,000,000 with 200,000 since then stood at 800,000, and if the bank wrote 750,000
    // the drift is 50,000. Accounts without a reported balance never get here, because the join
    // drops them.
    const { balanceRial } = docOf(JSON.parse(String(told)));
    return Math.abs((numberOrNull(balance) ?? 0) - Number(since) - (numberOrNull(balanceRial) ?? 0));
  });
}

/** Those that a household can mute. */
const peoplesGroups = notificationGroups.filter(({ audience }) => audience !== 'operator');

const isPaid = ({ rials }: Subscription) => rials > 0;

/**
 * Decides which figures are returned and in what order. A key needs an entry in one of the two
 * tables in `northStar`, or it is answered as not recorded.
 */
const order = [
  'auto_capture_pct',
  'category_suggestion_acceptance_pct',
  'reconciliation_open_drift_pct',
  'reconciliation_median_drift_rial',
  'time_to_first_aha_hours',
  'aha_reached_pct',
  'active_days_per_week',
  'advice_action_rate_pct',
  'realised_savings_rial',
  'grant_to_paid_pct',
  'renewal_rate_pct',
  'retention_d30_pct',
  'retention_d90_pct',
  'push_disabled_pct',
];

/**
 * Loads what the figures share, describes each figure in a table, then walks `order` to fill in
 * value, previous value and base. Users and subscriptions come from the caller; the rest is read
 * from the database.
 */
export async function northStar(
  db: Database,
  users: readonly User[],
  subscriptions: readonly Subscription[],
  days: number,
  now: number,
): Promise<Doc> {
  const { present, before } = lastDays(days, now);
  // Awaited up front because the readings below are synchronous.
  const [books, earlierBooks] = [await booksIn(db, present), await booksIn(db, before)];
  const open = drifts(db);
  // Less than one rial counts as agreement. The share is taken of all compared accounts, the
  // median only of those that differ: 0, 40, 60 and 100 give 75 percent and a median of 60.
  const driftsNow = open.filter((rials) => rials >= 1);
  const known = choicesOf(db);
  const choices = users.map(({ id }) => docOf(known.get(id)));
  // Not bounded by any stretch, so a renewal or purchase after the period still counts, and a
  // figure for a past period can rise later.
  const laterOf = (one: Subscription) =>
    subscriptions.filter((other) => other.personId === one.personId && other.start > one.start);

  // Functions, because each is run twice: for the present stretch and for the one before.
  const overTime: Readonly<Record<string, readonly [unit: string, read: (stretch: Stretch) => Reading]>> = {
    auto_capture_pct: [
      'pct',
      (stretch) => {
        // Compared by identity: `read` has to be given the very `present` object, since a copy
        // with equal hours would get the earlier books.
        const { captured, transactions } = stretch === present ? books : earlierBooks;
        return share(captured, transactions);
      },
    ],
    category_suggestion_acceptance_pct: [
      'pct',
      (stretch) => {
        const accepted = eventsIn(db, stretch, 'category_suggest_accepted');
        return share(accepted, accepted + eventsIn(db, stretch, 'category_suggest_changed'));
      },
    ],
    time_to_first_aha_hours: [
      'hours',
      (stretch) =>
        middle(
          newIn(users, stretch).flatMap(({ joined, firstInsight }) =>
            firstInsight === null || firstInsight >= stretch.to ? [] : Math.max(firstInsight - joined, 0),
          ),
        ),
    ],
    aha_reached_pct: [
      'pct',
      (stretch) => {
        // Insights after the end of the stretch are ignored, or the earlier newcomers would look
        // better merely for having had more time.
        const people = newIn(users, stretch);
        return share(
          countOf(people, ({ firstInsight }) => firstInsight !== null && firstInsight < stretch.to),
          people.length,
        );
      },
    ],
    active_days_per_week: [
      'days_per_week',
      (stretch) => {
        // One entry for each person and week in which they came, so the base counts those pairs
        // and not people. Weeks without a visit are absent, and the average is never below 1.
        const counts = daysByWeek(users, stretch);
        return {
          value: counts.length === 0 ? null : sumOf(counts, (count) => count) / counts.length,
          base: counts.length,
        };
      },
    ],
    advice_action_rate_pct: [
      'pct',
      (stretch) => share(eventsIn(db, stretch, 'action_tapped'), eventsIn(db, stretch, 'action_shown')),
    ],
    grant_to_paid_pct: [
      'pct',
      (stretch) => {
        const given = subscriptions.filter((one) => !isPaid(one) && isIn(stretch, one.start));
        return share(
          countOf(given, (one) => laterOf(one).some(isPaid)),
          given.length,
        );
      },
    ],
    renewal_rate_pct: [
      'pct',
      (stretch) => {
        // Any later subscription of the same person counts as a renewal, a free one included.
        const ended = subscriptions.filter(({ end }) => isIn(stretch, end));
        return share(
          countOf(ended, (one) => laterOf(one).length > 0),
          ended.length,
        );
      },
    ],
    retention_d30_pct: ['pct', (stretch) => stayed(users, stretch, 30)],
    retention_d90_pct: ['pct', (stretch) => stayed(users, stretch, 90)],
  };
  /** Nobody wrote down how these stood before. */
  const atPresent: Readonly<Record<string, readonly [unit: string, reading: Reading]>> = {
    reconciliation_open_drift_pct: ['pct', share(driftsNow.length, open.length)],
    reconciliation_median_drift_rial: ['rial', middle(driftsNow)],
    push_disabled_pct: [
      'pct',
      share(
        countOf(choices, ({ pushEnabled }) => pushEnabled === false),
        users.length,
      ),
    ],
  };

  const metrics = order.map((key) => {
    const changing = overTime[key];
    if (changing) {
      const [unit, read] = changing;
      const { value, base } = read(present);
      return { key, unit, value, previous: read(before).value, base, gap: value === null ? 'insufficient_data' : '' };
    }
    const standing = atPresent[key];
    // Reached by `realised_savings_rial`, which neither table holds.
    if (!standing) return { key, unit: 'rial', value: null, previous: null, base: 0, gap: 'not_recorded' };
    const [unit, { value, base }] = standing;
    return { key, unit, value, previous: null, base, gap: value === null ? 'insufficient_data' : '' };
  });
  // The same person-weeks as in `active_days_per_week`; the first bar is one day, the last is
  // seven.
  const weeks = daysByWeek(users, present);
  return {
    metrics,
    activeDaysHistogram: Array.from({ length: 7 }, (_, index) => countOf(weeks, (count) => count === index + 1)),
    notificationClasses: peoplesGroups.map(({ code }) => {
      // Somebody who muted several groups counts in each, so these shares need not add up to 100.
      const disabled = countOf(choices, ({ mutedPush }) => textListOf(mutedPush).includes(code));
      return { class: code, disabledUsers: disabled, disabledPct: percentOf(disabled, users.length) };
    }),
  };
}
