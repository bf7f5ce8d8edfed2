// What the console counts of its tools, to say where something waits. Tools that keep nothing here have nothing waiting.
import { Release } from '#core/model/records/release.ts';
import { requirePermission } from '../people/people.ts';
import type { Routes } from '../server.ts';
import type { Database } from '../store/database.ts';
import { entityOf, everybody, listRecords } from '../store/records.ts';
import { releaseKind } from './releases.ts';

/**
 * Each row becomes one route. `countReleases` can be named here, above its body, because function
 * declarations are hoisted; as a `const` arrow it would not be ready when this table is built.
 */
const counters: readonly (readonly [path: string, right: string, count: (db: Database) => object])[] = [
  ['/admin/android-version/stats', 'android_version_list', countReleases],
  ['/admin/daraei-type/stats', 'daraei_type_list', () => ({ needsReview: 0 })],
];

export const officeCounterRoutes: Routes = (app, { db }) => {
  for (const [path, right, count] of counters) {
    // The right is checked on each request and before anything is counted, so a refused person
    // costs no read of the records.
    app.get(path, ({ person }) => {
      requirePermission(person, right);
      return { data: count(db) };
    });
  }
};

/**
 * Counted afresh from the records at each request; `active` is a part of `total`, not a number
 * beside it.
 */
function countReleases(db: Database) {
  const releases = listRecords(db, everybody, releaseKind).map((found) => Release.read(entityOf(found)));
  return { total: releases.length, active: releases.filter(({ isActive }) => isActive).length };
}
