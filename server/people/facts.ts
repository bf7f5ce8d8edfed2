// What the person told about the household, such as when the salary comes, by the key of the question.
import { docOf } from '#core/model/json.ts';
import type { Database } from '#server/store/database.ts';
import { findSetting } from '#server/store/settings.ts';

export const factsName = 'facts';
export const factsOf = (db: Database, owner: string) => docOf(findSetting(db, owner, factsName)?.value);
