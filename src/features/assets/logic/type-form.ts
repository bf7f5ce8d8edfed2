// What the form of an own type of asset holds.
import type { AssetKind } from '#core/model/enums.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';

export interface TypeForm {
  readonly name: string;
  readonly unit: string;
  readonly category: AssetKind;
  /** In which it is counted. */
  readonly decimals: number;
  /** Of one unit, in rials; empty when nobody says. */
  readonly price: string;
}

export const newTypeForm = (unit: string): TypeForm => ({
  name: '',
  unit,
  category: 'digar',
  decimals: 0,
  price: '',
});

export const formOfType = ({ name, unit, category, meghdarPrecision, currentPrice }: AssetType): TypeForm => ({
  name,
  unit,
  category,
  decimals: meghdarPrecision,
  price: currentPrice === null ? '' : amountText(currentPrice),
});

/** A type with a price in dollars cannot take over what was counted in rials. */
export const canReplace = (type: AssetType, deleted: AssetType): boolean =>
  type.id !== deleted.id && (type.currentPriceCurrencyId ?? rialCurrencyId) === rialCurrencyId;
