// The rank as it was last worked out, and the best one ever.
import { VarnuRank } from '#core/model/enums.ts';
import { docOf } from '#core/model/json.ts';
import type { Database } from '#server/store/database.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

const name = 'rank';

interface Kept {
  readonly rank: VarnuRank;
  readonly best: VarnuRank;
}

/** As it was last worked out; undefined before that. */
export function keptRank(db: Database, owner: string): Kept | undefined {
  const { rank, best } = docOf(findSetting(db, owner, name)?.value);
  const [known, highest] = [rank, best].map((held) => VarnuRank.find((one) => one === held));
  return known && { rank: known, best: highest ?? known };
}

export const keepRank = (db: Database, owner: string, kept: Kept) => writeSetting(db, owner, name, kept);
