// What the app pays those who recommend it, and for what. Amounts in rials.
import { docOf } from '#core/model/json.ts';
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import type { Condition } from './abilities.ts';

export const programme = {
  forInviter: 500_000,
  forFriend: 200_000,
  /** So many days after signing up a person can still enter a friend's code. */
  daysToEnter: 7,
  /** What a friend does before anybody is paid. */
  conditions: [{ ability: 'transaction', count: 3 }] satisfies readonly Condition[] as readonly Condition[],
  /** For so many confirmed friends, once. */
  bonuses: [
    { friends: 3, rials: 1_000_000 },
    { friends: 5, rials: 2_000_000 },
    { friends: 10, rials: 5_000_000 },
  ],
} as const;

/** While it is paused, nobody is recorded as a friend and nobody is paid. */
export const isProgrammeRunning = (db: Database): boolean =>
  docOf(findSetting(db, everybody, 'moaref')?.value).faal !== false;
