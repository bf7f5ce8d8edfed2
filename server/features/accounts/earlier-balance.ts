// What lay on an account at an earlier moment, reckoned back from what lies on it now.
import { readAmount } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Database } from '#server/store/database.ts';

/** In rials; undefined for a time of which the account knows nothing. */
export function balanceBefore(db: Database, owner: string, account: HesabBanki, moment: Date): number | undefined {
  const at = moment.toISOString();
  const { first } = db.sql.get`
    SELECT min(at) AS first FROM movement WHERE owner = ${owner} AND account = ${account.id}` as {
    first: string | null;
  };
  const known = account.mojodiEslahTarikh ?? account.mojodiAvaliyeTarikh ?? first;
  if (!known || at < known) return;
  const { rials } = db.sql.get`
    SELECT coalesce(sum(rials), 0) AS rials FROM movement
    WHERE owner = ${owner} AND account = ${account.id} AND at >= ${at}` as { rials: number };
  return readAmount(account.mojodi) - rials;
}
