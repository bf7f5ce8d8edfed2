// The language in which a person reads the app, for what is written to them while they do not ask.
import type { AppLanguage } from '#core/model/language.ts';
import type { Database } from '#server/store/database.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { whereWritable } from '#server/store/unwritable.ts';

const name = 'language';

export const languageOfPerson = (db: Database, owner: string): AppLanguage =>
  (findSetting(db, owner, name)?.value as AppLanguage | undefined) ?? 'fa';

export function noteLanguage(db: Database, owner: string, language: AppLanguage) {
  if (findSetting(db, owner, name)?.value === language) return;
  whereWritable(() => writeSetting(db, owner, name, language));
}
