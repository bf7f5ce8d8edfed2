// What the household owns, each with what it is worth, cost and gained.

import { quantityText } from '#core/model/assets/quantity.ts';
import { formatNumber } from '#core/model/format.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { costOf, profitOf, worthOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { CurrencyRate } from '#core/model/records/currency-rate.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { assets } from '#server/features/market/assets.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { currencyRateKind } from '#server/features/market/rates.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';

export interface Owned {
  readonly kind: 'asset' | 'belonging';
  readonly id: string;
  readonly name: string;
  /** 0 where nobody knows. */
  readonly rials: number;
  readonly cost: number | null;
  readonly profit: number | null;
  readonly count: number;
  /** Of land and homes, where it is known. */
  readonly metres?: number;
  /** "۳ سکه" */
  readonly held: string;
  /** When the first of it was bought. */
  readonly since: When | null;
  readonly route: string;
}

export const typeName = (basis: Basis, id: string): string => {
  const found = findType(basis.db, basis.owner, id);
  return tradedName(AssetType.read(found ? sentType(found) : {}).name, basis.language);
};

/** "۱۲ گرم" */
export function countText({ db, owner, language }: Basis, id: string, count: number): string {
  const found = findType(db, owner, id);
  return quantityText(count, { unit: AssetType.read(found ? sentType(found) : {}).unit ?? '', decimals: 3 }, language);
}

/** Gold, coins, dollars, shares, the car: what has a type. */
export function holdingsOf(basis: Basis, at = basis.now): readonly Owned[] {
  const { db, owner, language } = basis;
  return belongings(db, owner, basis.now)
    .portfolioAt(at)
    .holdings.filter(({ quantity }) => quantity > 0)
    .map(({ typeId, quantity, value, cost, profit, lots, decimals }) => {
      const found = findType(db, owner, typeId);
      const { unit } = AssetType.read(found ? sentType(found) : {});
      return {
        ...{ kind: 'asset', id: typeId, name: typeName(basis, typeId), rials: value, profit, count: quantity },
        ...{ cost: cost > 0 ? cost : null, held: quantityText(quantity, { unit: unit ?? '', decimals }, language) },
        since: lots.at(-1)?.purchase.tarikhKharid ?? null,
        route: `/app/daraei/${encodeURIComponent(typeId)}`,
      } satisfies Owned;
    });
}

/** The same dollars may stand in the books as an account and among the assets. */
export function heldTwice(basis: Basis): readonly (Owned & { readonly account: string })[] {
  const { db, recordsOf } = basis;
  const rates = listRecords(db, everybody, currencyRateKind).map((stored) => CurrencyRate.read(entityOf(stored)));
  return holdingsOf(basis).flatMap((held) => {
    const code = assets.find(({ id }) => id === held.id)?.code;
    const isIts = (currency: string | null) =>
      rates.some(({ fetcherProvider, fromCurrencyId }) => fetcherProvider === code && fromCurrencyId === currency);
    const account = recordsOf('hesab-banki', HesabBanki).find(
      ({ currencyId, mojodiArzi }) => isIts(currencyId) && readAmount(mojodiArzi) === held.count,
    );
    return code && account ? { ...held, account: account.name } : [];
  });
}

export function homesOf({ recordsOf, rates, t, language }: Basis): readonly Owned[] {
  return recordsOf('property', Property).map((one) => {
    const inRials = (amount: number | undefined) =>
      amount === undefined ? null : (rates.inRials(amount, one.currencyId ?? '') ?? null);
    const metres = readAmount(one.area);
    const size = formatNumber(metres, { decimals: 1, language });
    return {
      ...{ kind: 'belonging', id: one.id, name: one.title || one.propertyType, count: 1 },
      ...(metres > 0 && { metres }),
      held: metres > 0 ? t(`${size} متر`, `${size} m²`, `${size} م²`) : '',
      ...{ rials: inRials(worthOf(one)) ?? 0, cost: costOf(one) > 0 ? inRials(costOf(one)) : null },
      ...{ profit: inRials(profitOf(one)), since: null },
      route: `/app/property/${encodeURIComponent(one.id)}`,
    } satisfies Owned;
  });
}
