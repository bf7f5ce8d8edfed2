// A type whose source says nothing, for the office to look at.
import { rialCurrencyId } from '#core/model/money.ts';
import { OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { followOffice, statePrice } from '#server/features/market/office-types.ts';
import { ownTypeKind } from '#server/features/market/types.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findStored, writeRecord } from '#server/store/records.ts';

/**
 * Adds one asset type, platinum, to the records that belong to everybody, and gives it a price.
 * The fixed id marks the work as done: once it is stored, a later run returns at once and neither
 * writes the type nor states the price again, so what was changed meanwhile stays.
 */
const id = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5cdead';

/** Runs inside a transaction. */
export function provideSilentType(db: Database) {
  if (findStored(db, everybody, ownTypeKind, id)) return;
  const type = OfficeAssetType.read({
    id,
    name: 'پلاتین',
    code: 'platinum',
    symbol: 'XPT',
    category: 'tala',
    icon: 'silver',
    unit: 'gram',
    meghdarPrecision: 3,
    currentPriceCurrencyId: rialCurrencyId,
    fetcherProvider: 'tgju',
    fetcherConfig: { slug: 'platinum' },
    fetchIntervalMinutes: 60,
    assetClass: 'gold_physical',
    nature: 'precious_metal',
    riskLevel: 'medium',
  });
  const { id: _, ...doc } = OfficeAssetType.toJson(type);
  writeRecord(db, everybody, ownTypeKind, id, { doc });
  // It is given the database and not the type, so the record has to be written before this call
  // for it to be found there.
  followOffice(db);
  statePrice(db, type, 48_500_000);
}
