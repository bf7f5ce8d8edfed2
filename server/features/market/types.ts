// The types of assets that somebody can own: those of the market, and those that the person added and prices by hand.
import { textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { AssetType, copyOfType } from '#core/model/records/asset-type.ts';
import type { Database } from '#server/store/database.ts';
import { findStored, listRecords, type StoredRecord } from '#server/store/records.ts';
import { type Asset, findAsset } from './assets.ts';
import { factsOf, marketName } from './facts.ts';
import { type Pricing, priceAt, pricedSince, quoteOf } from './prices.ts';

export interface KnownType {
  readonly id: string;
  readonly pricing: Pricing;
  /** In epoch milliseconds: before, nobody had said what it is worth. */
  readonly pricedSince: number;
  /** All that is sent of it but its price. */
  describe(): Doc;
}

/** As which kind of record the types of a person are kept. */
export const ownTypeKind = 'daraei-type';

/** What the person said that one of it is worth; 0 took the price away. */
export interface StatedPrice {
  readonly at: string;
  readonly price: number;
}

/** What can be said of a thing by its kind alone. */
const factsOfKind: Readonly<Record<string, Doc>> = {
  tala: { inflationHedge: true },
  arz: { riskLevel: 'low', inflationHedge: true },
  sahm: { riskLevel: 'high' },
  daramad_sabet: { riskLevel: 'risk_free' },
  arz_digital: { riskLevel: 'high' },
  mellk: { riskLevel: 'low', inflationHedge: true, liquidity: 'low' },
  khodro: { inflationHedge: true, liquidity: 'low' },
};

function ownType({ id, doc: { prices, replacementId: _, ...doc } }: StoredRecord): KnownType {
  const stated = prices as readonly StatedPrice[];
  const described = { ...factsOfKind[textOf(doc.category)], ...doc, isPublic: false };
  return {
    id,
    pricedSince: stated[0] ? Date.parse(stated[0].at) : 0,
    pricing: (at) => stated.findLast((price) => Date.parse(price.at) <= at)?.price || undefined,
    describe: () => ({ ...described, lastFetchedAt: stated.findLast(({ price }) => price > 0)?.at }),
  };
}

const publicType = ({ isHidden: _, ...asset }: Asset): KnownType => ({
  id: asset.id,
  pricedSince: pricedSince(asset.code),
  pricing: (at) => priceAt(asset.code, at),
  describe: () => ({
    ...asset,
    ...factsOf(asset),
    isPublic: true,
    source: marketName,
    lastFetchedAt: new Date().toISOString(),
  }),
});

export const ownTypesOf = (db: Database, owner: string) => listRecords(db, owner, ownTypeKind).map(ownType);

/** Also finds a type that was deleted: things of it may still come from a device that has not heard so. */
export function findType(db: Database, owner: string, id: string): KnownType | undefined {
  const asset = findAsset(id);
  if (asset) return publicType(asset);
  const stored = findStored(db, owner, ownTypeKind, id);
  const replacement = stored?.deletedAt && textOf(stored.doc.replacementId);
  if (replacement) return findType(db, owner, replacement);
  return stored && ownType(stored);
}

/** The type as it is sent. Prices are in rials; one that did not say so would be taken for tomans. */
export const sentType = ({ id, describe, pricing }: KnownType): Doc => ({
  id,
  ...describe(),
  ...quoteOf(pricing),
  currentPriceCurrencyId: rialCurrencyId,
});

/** A purchase or a sale under the type that took the place of a deleted one, with what a device has to know of it. */
export function withPresentType(db: Database, owner: string, _id: string, doc: Doc): Doc {
  const type = findType(db, owner, textOf(doc.daraeiTypeId));
  if (!type) return doc;
  return { ...doc, daraeiTypeId: type.id, daraeiType: copyOfType(AssetType.read(sentType(type))) };
}
