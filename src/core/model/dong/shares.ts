// How a common expense is divided, in whole rials.
import { roundAway } from '../round.ts';

/** What each of those who take part bears, in the order of the members. */
export type Shares = ReadonlyMap<string, number>;

/** What cannot be divided falls to the last one, so that the shares always make up the whole. */
export function splitEqually(memberIds: readonly string[], total: number): Shares {
  const whole = roundAway(total);
  const each = Math.trunc(whole / memberIds.length);
  const last = whole - each * (memberIds.length - 1);
  return new Map(memberIds.map((id, place) => [id, place === memberIds.length - 1 ? last : each]));
}

export const sumOfShares = (shares: Shares): number => [...shares.values()].reduce((sum, share) => sum + share, 0);

export interface OwedShare {
  readonly mablagh: number;
  /** Who paid. */
  readonly fromDongMemberId: string;
  readonly toDongMemberId: string;
}

/** What the others owe the one who paid. */
export const owedShares = (shares: Shares, payerId: string): readonly OwedShare[] =>
  [...shares]
    .filter(([id]) => id !== payerId)
    .map(([toDongMemberId, mablagh]) => ({ mablagh, fromDongMemberId: payerId, toDongMemberId }));
