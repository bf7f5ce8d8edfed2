// What the app pays those who recommend it, and for what, as the office has set it. Amounts in rials.
import { docOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { ReferralCondition, ReferralSettings, ReferralTier } from '#core/model/records/referral-rules.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import { type Condition, isAbility } from './abilities.ts';
import { conditionKind, tierKind } from './given.ts';

export const programmeSetting = 'moaref';

const usual: Doc = {
  faal: true,
  padashHarDaavat: 50_000,
  padashDaavatShode: 20_000,
  sagfPadash: 0,
  panjereEntesabRooz: 7,
  sagfRozane: 0,
  sagfKol: 0,
};

export const referralSettings = (db: Database): ReferralSettings =>
  ReferralSettings.read({ ...usual, ...docOf(findSetting(db, everybody, programmeSetting)?.value) });

interface Programme {
  readonly forInviter: number;
  readonly forFriend: number;
  readonly daysToEnter: number;
  /** What a friend does before anybody is paid. Without any, nobody is. */
  readonly conditions: readonly Condition[];
  /** For so many confirmed friends, once; the smallest number first. */
  readonly bonuses: readonly {
    readonly id: string;
    readonly friends: number;
    readonly rials: number;
    readonly title: string;
  }[];
  /** Limits for one person; 0 is none. */
  readonly mostRials: number;
  readonly mostFriendsADay: number;
  readonly mostFriends: number;
}

export function programmeOf(db: Database): Programme {
  const settings = referralSettings(db);
  const conditions = listRecords(db, everybody, conditionKind)
    .sort((a, b) => wholeOrZero(a.doc.tartib) - wholeOrZero(b.doc.tartib))
    .map((found) => ReferralCondition.read(entityOf(found)))
    .filter(({ faal }) => faal)
    .flatMap(({ emkanKey, meghdar }) => (isAbility(emkanKey) ? [{ ability: emkanKey, count: meghdar }] : []));
  const tiers = listRecords(db, everybody, tierKind)
    .map((found) => ReferralTier.read(entityOf(found)))
    .filter(({ faal }) => faal)
    .sort((a, b) => a.tedad - b.tedad);
  return {
    forInviter: settings.padashHarDaavat * 10,
    forFriend: settings.padashDaavatShode * 10,
    daysToEnter: settings.panjereEntesabRooz,
    conditions,
    bonuses: tiers.map(({ id, tedad, padash, onvan }) => ({ id, friends: tedad, rials: padash * 10, title: onvan })),
    mostRials: settings.sagfPadash * 10,
    mostFriendsADay: settings.sagfRozane,
    mostFriends: settings.sagfKol,
  };
}

/** While it is paused, nobody is recorded as a friend and nobody is paid. */
export const isProgrammeRunning = (db: Database): boolean => referralSettings(db).faal;
