// What is recorded when a goal has served its purpose: the thing was bought, or what was saved became an asset.
import type { PriceOf } from '#core/model/goals/units.ts';
import { type GoalValue, goalValue, signOf } from '#core/model/goals/value.ts';
import { amountText, readAmount, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';

/** What others put in is theirs, and stays so when the goal is reached. */
export const ownDeposits = (deposits: readonly HadafVariz[]): readonly HadafVariz[] =>
  deposits.filter(({ contributorId }) => !contributorId);

/**
 * What the purchase adds to the expenses of the person, in whole rials; never below 0.
 * @param bookedBy what a transaction has booked, in rials
 * @param earlier what was booked for purchases before this one
 */
export function unbookedRest(
  goal: Hadaf,
  deposits: readonly HadafVariz[],
  priceOf: PriceOf,
  bookedBy: (transactionId: string) => number,
  earlier = 0,
): number {
  const own = ownDeposits(deposits);
  const saved = deposits.length > 0 ? goalValue(goal, own, priceOf).current : readAmount(goal.pasAndaz);
  // What came back from the goal counts against what went into it.
  const booked = own.reduce(
    (sum, deposit) => (deposit.transactionId ? sum + signOf(deposit) * bookedBy(deposit.transactionId) : sum),
    earlier,
  );
  return Math.max(roundAway(saved - booked), 0);
}

export interface Purchase {
  readonly id: string;
  readonly at: Date;
  readonly categoryId: string;
  /** Null where it was not paid from one: what was saved in gold never lay there. */
  readonly accountId: string | null;
  readonly rials: number;
  /** The currency in which the person records. */
  readonly currencyId: string;
}

export const transactionOfPurchase = (
  goal: Hadaf,
  { id, at, categoryId, accountId, rials, currencyId }: Purchase,
): Transaction =>
  Transaction.read({
    id,
    mablagh: amountText(currencyId === tomanCurrencyId ? roundAway(rials / 10) : rials),
    currencyId: currencyId === tomanCurrencyId ? currencyId : rialCurrencyId,
    transactionType: 'hazine',
    tarikh: at.toISOString(),
    categoryId,
    hesabBankiId: accountId,
    description: goal.onvan,
  });

export const assetOfGoal = (goal: Hadaf, value: GoalValue, id: string, at: Date): DaraeiKarbari => {
  const cost = roundAway(value.cost > 0 ? value.cost : value.current);
  return DaraeiKarbari.read({
    id,
    daraeiTypeId: goal.vahedId,
    meghdar: amountText(value.saved),
    mablaghKharid: cost > 0 ? amountText(cost) : null,
    kharidCurrencyId: rialCurrencyId,
    tarikhKharid: at.toISOString(),
    description: goal.onvan,
  });
};
