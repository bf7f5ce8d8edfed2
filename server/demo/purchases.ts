// Subscriptions and invitations of the people whom the office sees. Nothing in the app sells a subscription yet.
import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import type { Somebody } from './population.ts';
import { comingsOf } from './visits.ts';

const plans = [
  { code: 'free', title: 'رایگان', days: 0, rials: null },
  { code: 'month', title: 'یک‌ماهه', days: 30, rials: 790_000 },
  { code: 'season', title: 'سه‌ماهه', days: 90, rials: 1_990_000 },
  { code: 'year', title: 'یک‌ساله', days: 365, rials: 5_900_000 },
  { code: 'team', title: 'گروهی', days: 365, rials: 14_900_000 },
];
/**
 * Month, season and year; the free plan and the one for teams are not drawn.
 */
const sold = plans.slice(1, 4);

export function providePlans({ sql }: Database) {
  // A plan without a price becomes the default one. Plans that are there already keep their
  // values.
  for (const { code, title, days, rials } of plans) {
    sql.run`
      INSERT INTO subscriptionPlan (code, title, days, isDefault, rials)
      VALUES (${code}, ${title}, ${days}, ${Number(rials === null)}, ${rials}) ON CONFLICT DO NOTHING`;
  }
}

/**
 * Repeats are weights: two of eight draws give gateway:bazaar, one gives admin.
 */
const methods = ['gateway:bazaar', 'gateway:bazaar', 'gateway:myket', 'rial', 'rial', 'etebar', 'hediye', 'admin'];
const isPaid = (method: string) => method === 'rial' || method.startsWith('gateway:');

/**
 * The time of the last visit is not needed, since both parts start from the day of joining and
 * skip what is stored. Number 27 gets both, as 27 % 5 is 2 and 27 % 8 is 3.
 */
export function purchasesOf(db: Database, somebody: Somebody, _after: number, until: number) {
  if (somebody.number % 5 === 2) subscriptionsOf(db, somebody, until);
  if (somebody.number % 8 === 3) invitedBy(db, somebody, until);
}

/** Buys after some weeks, and again as long as the app is used. */
function subscriptionsOf({ sql }: Database, somebody: Somebody, until: number) {
  const { id, number, joinedAt } = somebody;
  // Seeded by the number alone, so every start replays the same purchases. Another order of the
  // draws below would give other plans under ids that are already stored.
  const chance = new Chance(number * 31);
  let start = joinedAt + chance.between(5, 60) * dayMs;
  for (let count = 0; start <= until; count++) {
    const [plan, method] = [chance.pick(sold), chance.pick(methods)];
    const end = start + plan.days * dayMs;
    const [startsAt, endsAt] = [start, end].map((time) => new Date(time).toISOString()) as [string, string];
    // Used means that at least one visit falls in the 30 days before the purchase.
    const isUsed = !comingsOf(somebody, start - 30 * dayMs, Math.min(start, until)).next().done;
    // Nobody remembers whether somebody still came so long ago.
    if (!isUsed && start > until - 300 * dayMs) return;
    sql.run`
      INSERT INTO subscription (id, personId, plan, method, rials, startsAt, endsAt)
      VALUES (${idOf(id, `subscription ${count}`)}, ${id}, ${plan.code}, ${method}, ${isPaid(method) ? plan.rials : 0},
        ${startsAt}, ${endsAt}) ON CONFLICT DO NOTHING`;
    if (!chance.happens(0.75)) return;
    // Draws below -3 become -3, so the next one starts at most three days before the end and up to
    // four after it. After 30 days, a draw of -5 starts it on day 27.
    start = end + Math.max(chance.between(-6, 4), -3) * dayMs;
  }
}

/** Came on the invitation of somebody who was here before; most take the first steps, and both are paid. */
function invitedBy({ sql }: Database, { id, number, joinedAt }: Somebody, until: number) {
  const chance = new Chance(number * 13);
  // A fraction of the own number points to somebody who joined earlier: number 80 with a draw of
  // 0.25 gives number 20.
  const inviter = idOf('population', String(Math.floor(number * chance.next())));
  if (inviter === id) return;
  const createdAt = new Date(joinedAt).toISOString();
  const confirmed = joinedAt + chance.between(1, 6) * dayMs;
  // Stays null while the day is ahead; a later start draws the same day again and fills it in.
  const confirmedAt = chance.happens(0.6) && confirmed <= until ? new Date(confirmed).toISOString() : null;
  // The first confirmation stays, and only an empty one is replaced.
  sql.run`
    INSERT INTO referral (friend, inviter, createdAt, confirmedAt) VALUES (${id}, ${inviter}, ${createdAt}, ${confirmedAt})
    ON CONFLICT DO UPDATE SET confirmedAt = coalesce(confirmedAt, excluded.confirmedAt)`;
  sql.run`
    INSERT INTO inviteCode (code, kind, target, madeAt) VALUES (${`P${number}`}, 'person', ${inviter}, ${createdAt})
    ON CONFLICT DO NOTHING`;
  if (!confirmedAt) return;
  // The reason names the other person, so an inviter can be paid for several friends, but once for
  // each.
  for (const [owner, kind, about, rials] of [
    [inviter, 'daavat', id, 500_000],
    [id, 'khoshamad', inviter, 200_000],
  ] as const) {
    sql.run`
      INSERT INTO walletEntry (owner, reason, kind, about, rials, createdAt)
      VALUES (${owner}, ${`${kind} ${about}`}, ${kind}, ${about}, ${rials}, ${confirmedAt}) ON CONFLICT DO NOTHING`;
  }
}
