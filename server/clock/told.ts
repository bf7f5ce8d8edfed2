// What a household was told already: nobody hears the same twice.

import type { Noting, Telling } from '#server/api/telling.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { findStored } from '#server/store/records.ts';

export const noticeId = (owner: string, { key }: Telling) => idOf(owner, `told ${key}`);

/** Not so what needs no word, or was told before. */
export const isNews = (db: Database, owner: string, telling: Telling | Noting): telling is Telling =>
  'key' in telling && !findStored(db, owner, 'notification', noticeId(owner, telling));
