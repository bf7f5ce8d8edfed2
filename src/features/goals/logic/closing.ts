// What is recorded when a goal has served its purpose: the thing was bought, or what was saved became an asset.
import { type GoalValue, signOf } from '#core/model/goals/value.ts';
import { amountText, readAmount, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';

/** What transactions have booked already for what is in the goal, in rials; what came back from it counts against that. */
export function bookedBefore(deposits: readonly HadafVariz[], rialsOf: (transactionId: string) => number): number {
  return deposits.reduce((sum, deposit) => {
    return deposit.transactionId ? sum + signOf(deposit) * rialsOf(deposit.transactionId) : sum;
  }, 0);
}

/** What the purchase adds to the expenses, in whole rials; never below 0. */
export const unbookedRest = ({ isPriced, current }: GoalValue, goal: Hadaf, booked: number): number =>
  Math.max(roundAway((isPriced && current > 0 ? current : readAmount(goal.pasAndaz)) - booked), 0);

interface Purchase {
  readonly id: string;
  readonly at: Date;
  readonly categoryId: string;
  readonly rials: number;
  /** The currency in which the person records. */
  readonly currencyId: string;
}

export const transactionOfPurchase = (goal: Hadaf, { id, at, categoryId, rials, currencyId }: Purchase): Transaction =>
  Transaction.read({
    id,
    mablagh: amountText(currencyId === tomanCurrencyId ? roundAway(rials / 10) : rials),
    currencyId: currencyId === tomanCurrencyId ? currencyId : rialCurrencyId,
    transactionType: 'hazine',
    tarikh: at.toISOString(),
    categoryId,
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
