// Prices, exchange rates and what households own at them.
import type { Doc } from '#core/model/record.ts';
import type { Feature } from '#server/api/feature.ts';
import type { Database } from '#server/store/database.ts';
import { assetRoutes } from './asset-routes.ts';
import { officeTypeRoutes } from './office-type-routes.ts';
import { prepareTypes } from './office-types.ts';
import { moneyRoutes } from './rate-routes.ts';
import { marketRoutes } from './routes.ts';
import { withPresentType } from './types.ts';
import { bookWorth, type DealKind, withWorthOfDay } from './worth-of-deals.ts';

/**
 * Filled in twice: the kind when the feature is put together, the rest for each record.
 * withPresentType runs first, and withWorthOfDay gets the deal as that left it, so the worth of
 * the day is worked out from the present type. The kind has to match the key under `records` where
 * it is used, since both name the same kind of record.
 */
const derived = (kind: DealKind) => (db: Database, owner: string, id: string, deal: Doc) =>
  withWorthOfDay(db, owner, kind, id, withPresentType(db, owner, id, deal));

export const feature: Feature = {
  prepare(db) {
    prepareTypes(db);
    bookWorth(db);
  },
  routes: [moneyRoutes, marketRoutes, assetRoutes, officeTypeRoutes],
  records: {
    daraei: { amounts: ['meghdar'], derive: derived('daraei') },
    'daraei-foroush': { amounts: ['meghdar'], derive: derived('daraei-foroush') },
  },
};
