// How the people whom the office sees like the app. Each is asked once in fifteen months, so that some answer every day.

import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { AppRating } from '#core/model/rating.ts';
import { ratingKind } from '#server/features/rating/routes.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord, writeRecord } from '#server/store/records.ts';
import type { Somebody } from './population.ts';

const askedEvery = 450;

/**
 * Repeats are weights: five of twelve give 5 stars, one of twelve gives 1.
 */
const stars = [5, 5, 5, 5, 5, 4, 4, 4, 3, 3, 2, 1];
const stores = ['bazaar', 'bazaar', 'bazaar', 'myket', 'direct'];
/**
 * Four stars have no texts, so such a rating stays without a comment.
 */
const comments: Readonly<Record<number, readonly string[]>> = {
  1: ['بعد از به‌روزرسانی پیامک‌های بانک ثبت نمی‌شود.', 'خیلی شلوغ است، دنبال هر چیز باید بگردم.'],
  2: ['کاش می‌شد دو حساب را با هم دید.', 'روی گوشی من کند باز می‌شود.'],
  3: ['خوب است ولی اعلان‌ها زیادند.', 'خروجی اکسل را دیر پیدا کردم.'],
  5: ['بالاخره می‌دانم پولم کجا می‌رود.'],
};

export function answersOf(db: Database, { id, number, joinedAt }: Somebody, _after: number, until: number) {
  // Spreads neighbours over the round: number 1 has day 271, number 2 has 542 % 450 = 92. Numbers
  // 450 apart share a day.
  const turn = (number * 271) % askedEvery;
  // With today 20500 and turn 92, 158 days have passed since the last one, which was day 20342.
  const today = Math.floor(until / dayMs);
  // In the evening of the last of their days.
  const at = (today - ((today - turn) % askedEvery)) * dayMs + 17 * 3_600_000 + (number % 180) * 60_000;
  // Nothing is written for a day before they joined, nor for today until the hour has come.
  if (at < joinedAt || at > until) return;
  const answeredAt = new Date(at).toISOString();
  // The same moment means that this round is answered; a new round writes over the record of the
  // one before.
  if (findRecord(db, everybody, ratingKind, id)?.doc.porsideAt === answeredAt) return;
  // The seed leaves out the round, so a person answers alike each time.
  const chance = new Chance(number * 17);
  const asked = { id, porside: 1, porsideAt: answeredAt, dargah: chance.pick(stores), appVersion: '1.0.54' };
  const { id: _, ...doc } = AppRating.toJson(AppRating.read({ ...asked, ...reactionOf(chance, answeredAt) }));
  writeRecord(db, everybody, ratingKind, id, { doc });
}

/** One in ten wants to be left alone. */
function reactionOf(chance: Chance, answeredAt: string) {
  // Whoever refuses gives no stars, no comment and no visit to the store.
  if (chance.happens(0.1)) return { digarNapors: true };
  const setare = chance.pick(stars);
  const said = comments[setare];
  return {
    setare,
    answeredAt,
    nazar: said && chance.happens(setare < 4 ? 0.7 : 0.1) ? chance.pick(said) : null,
    storeOpenedAt: setare > 3 && chance.happens(0.4) ? answeredAt : null,
  };
}
