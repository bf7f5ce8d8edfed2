// In what a goal and its deposits are counted, and what one of it is worth.
import { amountForCurrencyScale, type CurrencyRates, readAmount, rialCurrencyId, tomanCurrencyId } from '../money.ts';
import type { AssetType } from '../records/asset-type.ts';

/** As goals and deposits name it: rial, toman, currency or daraei (a type of asset). */
export interface Unit {
  readonly vahedType: string;
  readonly vahedId: string | null;
}

export interface UnitPrice {
  /** Above 0. */
  readonly rials: number;
  /** When it was told; null for rates and for money itself. */
  readonly at: string | null;
}

/** Null where nobody knows. */
export type PriceOf = (unit: Unit) => UnitPrice | null;

const homeCurrencies: Readonly<Record<string, string>> = { rial: rialCurrencyId, toman: tomanCurrencyId };

/** Counted in rials or tomans. */
export const isMoneyUnit = ({ vahedType }: Pick<Unit, 'vahedType'>): boolean =>
  Object.hasOwn(homeCurrencies, vahedType);

/** The currency of such a unit; null for assets. */
export const currencyOfUnit = ({ vahedType, vahedId }: Unit): string | null =>
  homeCurrencies[vahedType] ?? (vahedType === 'currency' ? vahedId : null);

/** An amount of a goal in money as rials. */
export const moneyInRials = (amount: unknown, { vahedType }: Pick<Unit, 'vahedType'>): number =>
  amountForCurrencyScale(readAmount(amount), homeCurrencies[vahedType]);

export const isSameUnit = (one: Unit, other: Unit): boolean =>
  one.vahedType === other.vahedType && (isMoneyUnit(one) || one.vahedId === other.vahedId);

type Priced = Pick<AssetType, 'currentPrice' | 'currentPriceCurrencyId' | 'lastFetchedAt'>;

export function unitPrices(typeOf: (id: string) => Priced | undefined, rates: CurrencyRates): PriceOf {
  const priced = (rials: number | null, at: string | null = null) => (rials && rials > 0 ? { rials, at } : null);
  return (unit) => {
    const currencyId = currencyOfUnit(unit);
    if (currencyId) return priced(rates.rate(currencyId, rialCurrencyId));
    const type = unit.vahedType === 'daraei' && unit.vahedId ? typeOf(unit.vahedId) : undefined;
    if (!type?.currentPrice) return null;
    const rate = rates.rate(type.currentPriceCurrencyId || rialCurrencyId, rialCurrencyId);
    return priced(rate && type.currentPrice * rate, type.lastFetchedAt);
  };
}
