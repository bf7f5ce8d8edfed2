// A home on which every card stands, also those that would hide because they are empty.
import { allKeys } from '#features/home/logic/arrangement.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { writeSetting } from '#server/store/settings.ts';

export function placeEveryCard(db: Database, mobile: string) {
  const widgets = allKeys.map((key) => ({ id: key, key, size: 'medium', config: { hideWhenEmpty: false } }));
  writeSetting(db, findPersonByMobile(db, mobile)!.id, '/home-layout', { version: 2, widgets, hidden: [] });
}
