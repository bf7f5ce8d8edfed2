// How amounts of a goal are written: money like all money, gold in grams, dollars as dollars.
import { atom, useAtomValue } from 'jotai';
import { quantityText, unitLabel } from '#core/model/assets/quantity.ts';
import { coveredAmount, formatNumber } from '#core/model/format.ts';
import { currencyOfUnit, type Unit } from '#core/model/goals/units.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypesProvider } from '#core/money/assets.ts';
import { currencyFormatterProvider, hideBalanceProvider, moneyProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';

export interface QuantityWriter {
  /** "۸ گرم" */
  write(quantity: number, unit: Unit): string;
  /** "گرم", "دلار": one word, to stand behind a number. */
  unitOf(unit: Unit): string;
  /** "طلای ۱۸ عیار"; empty for what is not known here. */
  nameOf(unit: Unit): string;
  decimalsOf(unit: Unit): number;
}

const usualDecimals = 2;

/** These measure; a "piece" or a "unit" only counts, and needs the name of the thing. */
const measures = new Set(['gram', 'ounce', 'mithgal', 'barrel']);

function wordOf(type: AssetType, language: AppLanguage): string {
  if (measures.has(type.unit)) return unitLabel(type.unit, language);
  const [word = ''] = type.name.trim().split(/\s+/);
  return language === 'fa' ? word : type.symbol || word;
}

/** Shows every figure, in the unit in which it is entered: for forms. */
export const plainQuantitiesProvider = atom((get): QuantityWriter => {
  const language = get(localeControllerProvider);
  const formatter = get(currencyFormatterProvider);
  const types = new Map(get(assetTypesProvider).map((type) => [type.id, type]));
  const typeOf = ({ vahedType, vahedId }: Unit) => (vahedType === 'daraei' ? types.get(vahedId ?? '') : undefined);
  const decimalsOf = (unit: Unit) => {
    const currencyId = currencyOfUnit(unit);
    return currencyId ? formatter.decimalPlacesOf(currencyId) : (typeOf(unit)?.meghdarPrecision ?? usualDecimals);
  };
  const unitOf = (unit: Unit) => {
    const currencyId = currencyOfUnit(unit);
    const type = typeOf(unit);
    return currencyId ? formatter.symbolOf(currencyId) : type ? wordOf(type, language) : '';
  };
  return {
    decimalsOf,
    unitOf,
    nameOf: (unit) => {
      const currencyId = currencyOfUnit(unit);
      return currencyId ? formatter.nameOf(currencyId) : (typeOf(unit)?.name ?? '');
    },
    write(quantity, unit) {
      const decimals = decimalsOf(unit);
      const measure = typeOf(unit)?.unit ?? '';
      return measures.has(measure)
        ? quantityText(quantity, { unit: measure, decimals }, language)
        : formatNumber(quantity, { decimals, suffix: unitOf(unit), language });
    },
  };
});

/** Writes money as the whole app does. Gives bullets while the person hides amounts. */
export const quantitiesProvider = atom((get): QuantityWriter => {
  const plain = get(plainQuantitiesProvider);
  const money = get(moneyProvider);
  const isHidden = get(hideBalanceProvider);
  return {
    ...plain,
    write(quantity, unit) {
      const currencyId = currencyOfUnit(unit);
      if (currencyId) return money.own(quantity, currencyId);
      return isHidden ? coveredAmount : plain.write(quantity, unit);
    },
  };
});

export const useQuantities = () => useAtomValue(quantitiesProvider);
export const usePlainQuantities = () => useAtomValue(plainQuantitiesProvider);
