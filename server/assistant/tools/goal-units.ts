// A goal of gold is told in grams, and what they are worth.
import { quantityText } from '#core/model/assets/quantity.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import type { KnownGoal } from '#server/features/goals/goals.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';

/** What one unit costs, in rials; undefined for goals of money. */
export function unitOf({ db, owner }: Basis, { goal, value }: Pick<KnownGoal, 'goal' | 'value'>) {
  const type = goal.vahedType === 'daraei' && goal.vahedId ? findType(db, owner, goal.vahedId) : undefined;
  const price = value.saved > 0 ? value.current / value.saved : 0;
  return type && price > 0 ? { unit: AssetType.read(sentType(type)).unit, price } : undefined;
}

export function sumsOf(basis: Basis, known: Pick<KnownGoal, 'goal' | 'value'>): (rials: number) => string {
  const { money, language } = basis;
  const counted = unitOf(basis, known);
  return (rials) => {
    const sum = money.ofRials(rials);
    if (!counted?.unit) return sum;
    return `${quantityText(rials / counted.price, { unit: counted.unit, decimals: 2 }, language)} (${sum})`;
  };
}
