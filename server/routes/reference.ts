// What the office keeps for all households: their phones have it by the synchronisation.
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { syncedKinds } from '#core/model/synced-kinds.ts';
import { addResource } from '../http/resources.ts';
import type { Routes } from '../server.ts';
import type { Database } from '../store/database.ts';
import { everybody } from '../store/records.ts';

/**
 * `as const` keeps each kind as its literal, which the lookup in `syncedKinds` relies on for its
 * type. Only a currency has a test for being needed.
 */
const resources = [
  { kind: 'wage-policy', permission: 'wage_policy' },
  { kind: 'official-holiday', permission: 'official_holiday' },
  { kind: 'currency', permission: 'currency', isNeeded: isCurrencyInUse },
] as const;

export const referenceRoutes: Routes = (app, { db }) => {
  for (const resource of resources) {
    const { record } = syncedKinds[resource.kind];
    addResource(app, db, { ...resource, record, path: `/${resource.kind}`, owner: everybody });
  }
};

/** Without its currency an amount would be read as rials. */
function isCurrencyInUse({ sql }: Database, _owner: string, id: string): boolean {
  // These two count as in use even when no record names them.
  if (id === rialCurrencyId || id === tomanCurrencyId) return true;
  // The id is looked for anywhere in the text of a document, whichever field holds it. The
  // currency's own record is left out, or it could keep itself in use; deleted records don't
  // count. One row from either half is enough.
  const named = sql.get`
    SELECT 1 FROM record WHERE deletedAt IS NULL AND NOT (kind = 'currency' AND id = ${id}) AND instr(doc, ${id}) > 0
    UNION ALL SELECT 1 FROM person WHERE currencyId = ${id} LIMIT 1`;
  return named !== undefined;
}
