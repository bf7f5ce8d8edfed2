// What the family has behind it: it has kept accounts for years and needs no list of first steps.
import type { Database } from '#server/store/database.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

export function knowsItsWay(db: Database, owner: string) {
  if (findSetting(db, owner, '/onboarding')) return;
  // After years nobody has to be shown around.
  writeSetting(db, owner, '/onboarding', { version: 1, cardDismissed: true, seenHints: ['tour.app-tour'] });
}
