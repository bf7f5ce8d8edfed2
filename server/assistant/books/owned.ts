// What the household owns, each with what it is worth, cost and gained.

import { worthOf } from '#core/model/account-balance.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatNumber } from '#core/model/format.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { costOf, profitOf, worthOf as worthOfHome } from '#core/model/property-worth.ts';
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
import { routeOf } from '../pages.ts';

/**
 * One row shape for three sources: holdingsOf and onAccounts give assets, homesOf gives
 * belongings. For an asset the id is that of its type, not of a record, so two accounts in the
 * same currency give two rows with one id.
 */
export interface Owned {
  readonly kind: 'asset' | 'belonging';
  readonly id: string;
  readonly name: string;
  /** 0 where nobody knows. */
  readonly rials: number;
  /**
   * Null rather than 0 where no cost above 0 is known, and for money on accounts.
   */
  readonly cost: number | null;
  readonly profit: number | null;
  /**
   * Counted in the unit of the type, so it may be a fraction; a home counts as 1.
   */
  readonly count: number;
  /** Of land and homes, where it is known. */
  readonly metres?: number;
  /** "۳ سکه" */
  readonly held: string;
  /** What was written down beside it: "اجاره داده‌ایم". */
  readonly note?: string;
  /** When the first of it was bought. */
  readonly since: When | null;
  /**
   * Money on an account leads to that account, though its id is that of the asset type.
   */
  readonly route: string;
}

/**
 * Undefined for an id outside the shared list, which then counts as neither gold nor coin.
 */
const codeOf = (id: string) => assets.find((one) => one.id === id)?.code;
export const isGold = (id: string): boolean => codeOf(id) === 'gold_18k';
export const isCoin = (id: string): boolean => codeOf(id)?.startsWith('coin_') === true;
/**
 * "18k gold" matches through "8k", so withCoins adds no coins to it; "5 km" does not, as the k
 * must end the word.
 */
const carats = /عی?ار|قیراط|\d ?k\b|karat|carat/iu;

/** "Sell the gold" and "which part is gold" speak of coins, too, unless it is said how fine it is. */
export const withCoins = (said: string, named: readonly { readonly id: string }[]): readonly string[] => [
  ...named.map(({ id }) => id),
  ...(named.some(({ id }) => isGold(id)) && !carats.test(said)
    ? assets.flatMap(({ id }) => (isCoin(id) ? id : []))
    : []),
];

/**
 * An id without a type does not throw here: the name is then whatever an empty record reads as.
 */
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
  // The belongings are loaded as of now even for another moment; only portfolioAt takes the moment
  // asked for. Types with nothing left at that moment are dropped next.
  return belongings(db, owner, basis.now)
    .portfolioAt(at)
    .holdings.filter(({ quantity }) => quantity > 0)
    .map(({ typeId, quantity, value, cost, profit, lots, decimals }) => {
      const found = findType(db, owner, typeId);
      const { unit } = AssetType.read(found ? sentType(found) : {});
      // The last lot stands for the first purchase, which relies on the lots running from newest
      // to oldest. Without lots the day is null.
      return {
        ...{ kind: 'asset', id: typeId, name: typeName(basis, typeId), rials: value, profit, count: quantity },
        ...{ cost: cost > 0 ? cost : null, held: quantityText(quantity, { unit: unit ?? '', decimals }, language) },
        since: lots.at(-1)?.purchase.tarikhKharid ?? null,
        route: routeOf('asset', typeId),
      } satisfies Owned;
    });
}

/** Dollars and other money that lie on an account of their own. */
export function onAccounts(basis: Basis): readonly Owned[] {
  const { db, recordsOf, rates } = basis;
  // Read once for all accounts, and from the records of everybody, not just this owner's.
  const sources = listRecords(db, everybody, currencyRateKind).map((one) => CurrencyRate.read(entityOf(one)));
  return recordsOf('hesab-banki', HesabBanki).flatMap((account): readonly Owned[] => {
    // The currency of the account leads to its rate, the provider of that rate to the asset with
    // the same code. Where no asset is found, or the balance is not above 0, the account gives no
    // row.
    const source = sources.find(({ fromCurrencyId }) => fromCurrencyId === account.currencyId)?.fetcherProvider;
    const type = assets.find(({ code }) => code === source);
    const count = readAmount(account.mojodiArzi);
    return type && count > 0
      ? [
          {
            ...({ kind: 'asset', cost: null, profit: null, since: null } as const),
            id: type.id,
            name: account.name,
            rials: worthOf(account, rates),
            count,
            held: countText(basis, type.id, count),
            route: routeOf('account', account.id),
          },
        ]
      : [];
  });
}

export function homesOf({ recordsOf, rates, t, language }: Basis): readonly Owned[] {
  return recordsOf('property', Property).map((one) => {
    // Null both for a missing amount and for a currency without a rate. Below, the worth turns
    // that into 0, while cost and profit stay null, so that unknown is not taken for nothing
    // gained.
    const inRials = (amount: number | undefined) =>
      amount === undefined ? null : (rates.inRials(amount, one.currencyId ?? '') ?? null);
    const metres = readAmount(one.area);
    // Formatted even for an area of 0, but shown only above 0. An area of 120 built in 1395 reads
    // "120 m², built in 1395"; with neither known, the text is empty.
    const size = formatNumber(metres, { decimals: 1, language });
    return {
      ...{ kind: 'belonging', id: one.id, name: one.title || one.propertyType, count: 1 },
      ...(metres > 0 && { metres }),
      ...(one.description && { note: one.description }),
      held: [
        metres > 0 && t(`${size} متر`, `${size} m²`, `${size} م²`),
        one.yearBuilt && t(`ساخت ${one.yearBuilt}`, `built in ${one.yearBuilt}`, `بُني ${one.yearBuilt}`),
      ]
        .filter(Boolean)
        .join(t('، ', ', ', '، ')),
      ...{ rials: inRials(worthOfHome(one)) ?? 0, cost: costOf(one) > 0 ? inRials(costOf(one)) : null },
      ...{ profit: inRials(profitOf(one)), since: null },
      route: routeOf('belonging', one.id),
    } satisfies Owned;
  });
}
