// The types of assets are records of everybody, which the office keeps. What it makes of them holds for all prices at once.
import { equal } from '#core/model/equal.ts';
import { textOf } from '#core/model/json.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { hasSource, OfficeAssetType, usualMinutes } from '#core/model/records/office-asset-type.ts';
import type { Database } from '#server/store/database.ts';
import { noteEdit } from '#server/store/edits.ts';
import { entityOf, everybody, findStored, listRecords, type StoredRecord, writeRecord } from '#server/store/records.ts';
import { type Asset, relist, shippedAssets } from './assets.ts';
import { riskOf } from './facts.ts';
import { type PriceRule, ruledPrice } from './price-rules.ts';
import { sourceOf, usualSource } from './price-sources.ts';
import { courseAt, keepRules, priceAt } from './prices.ts';
import { ratesAt } from './rates.ts';
import { ownTypeKind } from './types.ts';

const rulesKind = 'daraei-type-price';
const minuteMs = 60_000;

const typeIn = (stored: StoredRecord) => OfficeAssetType.read(entityOf(stored));
export const officeTypes = (db: Database): readonly OfficeAssetType[] =>
  listRecords(db, everybody, ownTypeKind)
    .sort((a, b) => placeOf(a) - placeOf(b) || textOf(a.madeAt).localeCompare(textOf(b.madeAt)))
    .map(typeIn);
const placeOf = ({ id }: StoredRecord) => shippedAssets.findIndex((asset) => asset.id === id) + 1 || Infinity;

const rulesOf = (db: Database, id: string) =>
  findStored(db, everybody, rulesKind, id)?.doc.rules as readonly PriceRule[] | undefined;

/** Those that come with the app are provided once: the office may have changed them since. */
export function prepareTypes(db: Database) {
  for (const { id, ...asset } of shippedAssets) {
    if (findStored(db, everybody, ownTypeKind, id)) continue;
    const whole = { id, ...asset };
    const kept = { ...usualSource(whole), fetchIntervalMinutes: usualMinutes, currentPriceCurrencyId: rialCurrencyId };
    const doc = { ...asset, ...riskOf(whole), ...kept, isActive: true, isSystem: true };
    writeRecord(db, everybody, ownTypeKind, id, { doc, derived: true });
  }
  followOffice(db);
}

const asAsset = (type: OfficeAssetType): Asset => {
  const { id, code, name, symbol, category, icon, unit, meghdarPrecision } = type;
  const { assetClass, nature, liquidity, riskLevel, inflationHedge, isActive } = type;
  const said = { id, code, name, symbol, category, icon, unit, meghdarPrecision };
  return { ...said, assetClass, nature, liquidity, riskLevel, inflationHedge, ...(!isActive && { isHidden: true }) };
};

/** From now on everybody goes by what the records say. */
export function followOffice(db: Database) {
  const types = officeTypes(db);
  relist(types.map(asAsset));
  keepRules(new Map(types.flatMap(({ id, code }) => [[code, rulesOf(db, id)] as const]).filter(isRuled)));
}
const isRuled = (entry: readonly [string, readonly PriceRule[] | undefined]): entry is [string, readonly PriceRule[]] =>
  entry[1] !== undefined;

const shippedAs = (id: string) => shippedAssets.find((asset) => asset.id === id);

/** Before anybody said something else, a type that comes with the app followed the course of its name. */
function firstRules(id: string): readonly PriceRule[] {
  const shipped = shippedAs(id);
  return shipped ? [{ at: 0, source: { code: shipped.code, factor: 1 }, price: null, until: 0 }] : [];
}

function addRule(db: Database, id: string, rule: PriceRule) {
  const rules = [...(rulesOf(db, id) ?? firstRules(id)), rule];
  writeRecord(db, everybody, rulesKind, id, { doc: { rules }, derived: true });
}

/** A type that was made or edited: its price goes on from where it stands. */
export function followSource(db: Database, type: OfficeAssetType) {
  const rules = rulesOf(db, type.id) ?? firstRules(type.id);
  const last = rules.at(-1);
  const source = sourceOf(type);
  const now = Date.now();
  if (!last) {
    // The source of a new type knows its past, too.
    addRule(db, type.id, { at: source ? 0 : now, source, price: null, until: 0 });
  } else if (!equal(last.source, source)) {
    // By its id: the code may have changed with it.
    addRule(db, type.id, { at: now, source, price: ruledPrice(rules, now, courseAt) ?? null, until: now });
  }
  followOffice(db);
}

/** What somebody wrote down holds until the next price is due. */
export function statePrice(db: Database, type: OfficeAssetType, price: number) {
  const now = Date.now();
  const until = now + (type.fetchIntervalMinutes || usualMinutes) * minuteMs;
  const before = { price: priceAt(type.code, now) ?? null };
  addRule(db, type.id, { at: now, source: sourceOf(type), price, until });
  followOffice(db);
  noteEdit(db, { owner: everybody, kind: ownTypeKind, before, after: { code: type.code, price } });
}

/** What its source says that one of it is worth; undefined when it says nothing. */
export function toldBySource(type: OfficeAssetType, now = Date.now()): number | undefined {
  const source = sourceOf(type);
  const told = source ? courseAt(source.code, now) : undefined;
  return told === undefined ? undefined : told * source!.factor;
}

export const hasSameSource = (one: OfficeAssetType, other: OfficeAssetType) => equal(sourceOf(one), sourceOf(other));

/** Undefined when its source says nothing. */
export function fetchPrice(db: Database, type: OfficeAssetType): number | undefined {
  const now = Date.now();
  const price = toldBySource(type, now);
  if (price === undefined) return;
  // A price that somebody wrote down ends here.
  if (rulesOf(db, type.id)) addRule(db, type.id, { at: now, source: sourceOf(type), price, until: now });
  followOffice(db);
  return price;
}

/** Its source gives no price any more; the last one holds. */
export const isSilent = (type: OfficeAssetType, now = Date.now()): boolean =>
  sourceOf(type) !== null && toldBySource(type, now) === undefined;

/** All types with what is known of their prices at the moment, as the office's list shows them. */
export function typesWithPrices(db: Database, noPrice: string): readonly Doc[] {
  const now = Date.now();
  const rates = ratesAt(db, now);
  return officeTypes(db).map((type) => {
    const rials = priceAt(type.code, now);
    const silent = isSilent(type, now);
    const last = rulesOf(db, type.id)?.findLast(({ price }) => price !== null);
    const isFresh = hasSource(type) && !silent && now >= (last?.until ?? 0);
    const fetchedAt = isFresh ? now : last?.at;
    return {
      ...OfficeAssetType.toJson(type),
      currentPrice: rials === undefined ? null : rates.convert(rials, rialCurrencyId, type.currentPriceCurrencyId),
      lastFetchedAt: fetchedAt ? new Date(fetchedAt).toISOString() : null,
      lastFetchError: silent ? noPrice : null,
    };
  });
}
