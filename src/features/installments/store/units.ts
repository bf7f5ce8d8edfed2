// Debts measured in gold, dollars or coins: what these cost now, and each plan in one of them.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { AghsatValueUnit, aghsatPriceKeys } from '#core/model/enums/installments.ts';
import { UnitPriceHistory } from '#core/model/installments/unit-prices.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypesProvider, priceHistoryOf } from '#core/money/assets.ts';
import { hideBalanceProvider, inRialsProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';
import { todayProvider } from '#core/state/today.ts';
import { debtsInUnitsAt } from '../logic/debts-in-units.ts';
import { isFeatureVisible } from '../logic/page-prefs.ts';
import { daysSince, type LoanUnitMeasure, loanStartOf, measureInUnits } from '../logic/unit-measure.ts';
import { unitAmountText } from '../logic/units.ts';
import { installmentPagePrefsProvider } from './page-prefs.ts';
import { debtPlansProvider } from './plans.ts';

interface PricedUnit {
  readonly type: AssetType;
  /** In rials. */
  readonly price: number;
}

/** Those that have a price now. */
export const pricedUnitsProvider = atom((get): ReadonlyMap<AghsatValueUnit, PricedUnit> => {
  const types = get(assetTypesProvider);
  const inRials = get(inRialsProvider);
  return new Map(
    AghsatValueUnit.flatMap((unit) => {
      const type = types.find(({ code }) => code === aghsatPriceKeys[unit]);
      const price = type?.currentPrice && inRials(type.currentPrice, type.currentPriceCurrencyId);
      return type && price ? [[unit, { type, price }]] : [];
    }),
  );
});

/** Those that the person wants to see, as far as they have a price. */
export const offeredUnitsProvider = atom((get): readonly AghsatValueUnit[] => {
  const prefs = get(installmentPagePrefsProvider);
  const priced = get(pricedUnitsProvider);
  return isFeatureVisible(prefs, 'gold') ? prefs.units.filter((unit) => priced.has(unit)) : [];
});

/** In which everything is measured at first. */
const usualUnitProvider = atom((get): AghsatValueUnit | undefined => {
  const offered = get(offeredUnitsProvider);
  const { defaultUnit } = get(installmentPagePrefsProvider);
  return offered.includes(defaultUnit) ? defaultUnit : offered[0];
});

/** Money got and money given back are compared in money that keeps its value, and people think of dollars then. */
export const loanValueUnitProvider = atom((get): AghsatValueUnit | undefined => {
  const usual = get(usualUnitProvider);
  return (!usual || usual === 'gold') && get(pricedUnitsProvider).has('usd') ? 'usd' : usual;
});

/** In days, as the server knows it. */
const longestHistory = 3650;

/** In rials; undefined while it is read, and empty when it cannot be. */
const pricesOf = perKey((unit: AghsatValueUnit, days: number) =>
  atom((get): UnitPriceHistory | undefined => {
    const priced = get(pricedUnitsProvider).get(unit);
    if (!priced) return;
    const { value, error } = get(priceHistoryOf(priced.type.id, 'days', Math.min(days, longestHistory)));
    if (!value) return error && new UnitPriceHistory();
    const inRials = get(inRialsProvider);
    const currencyId = priced.type.currentPriceCurrencyId;
    return new UnitPriceHistory(value.map(({ date, price }) => ({ date, price: inRials(price, currencyId) ?? 0 })));
  }),
);

export interface MeasuredPlan {
  readonly plan: Aghsat;
  readonly unit: AghsatValueUnit;
  /** Whose price it goes by. */
  readonly type: AssetType;
  readonly measure: LoanUnitMeasure;
}

/** A little more than is compared, so that the first day has a price beside it. */
const margin = 10;

/** A debt in one unit, by the plan's id; undefined while prices are read, null where nothing can be told. */
export const planInUnit = perKey((id: string, unit: AghsatValueUnit) =>
  atom((get): MeasuredPlan | null | undefined => {
    const plan = get(debtPlansProvider).find((debt) => debt.id === id);
    const priced = get(pricedUnitsProvider).get(unit);
    if (!plan || !priced) return null;
    // What was paid today counts.
    const endOfToday = new Date(get(todayProvider) + dayMs - 1);
    const start = loanStartOf(plan).date;
    const days = start ? daysSince(start, endOfToday) + margin : 0;
    const prices = days > 0 ? get(pricesOf(unit, days)) : new UnitPriceHistory();
    if (!prices) return;
    const measure = measureInUnits(plan, prices, priced.price, get(inRialsProvider), endOfToday);
    return measure && { plan, unit, type: priced.type, measure };
  }),
);

export const planInUsualUnit = perKey((id) =>
  atom((get) => {
    const unit = get(usualUnitProvider);
    return unit ? get(planInUnit(id, unit)) : null;
  }),
);

/** Over this the debts of all plans are compared. */
export const comparedDays = 182;

/** Measures all debts together in the usual unit, now and half a year ago; null without a unit. */
export const debtMeasureProvider = atom((get) => {
  const unit = get(usualUnitProvider);
  const price = unit && get(pricedUnitsProvider).get(unit)!.price;
  if (!price) return null;
  const prices = get(pricesOf(unit, comparedDays + 30)) ?? new UnitPriceHistory();
  const then = get(todayProvider) - comparedDays * dayMs;
  const inRials = get(inRialsProvider);
  return {
    unit,
    unitsOf: (rials: number) => rials / price,
    unitsThen: (plans: readonly Aghsat[]) => debtsInUnitsAt(plans, prices, then, inRials),
  };
});

/** Writes amounts of a unit; it covers them while the person hides amounts. */
export const unitWriterProvider = atom((get) => {
  const isHidden = get(hideBalanceProvider);
  const language = get(localeControllerProvider);
  return (amount: number, unit: AghsatValueUnit) => (isHidden ? '••' : unitAmountText(amount, unit, language));
});
