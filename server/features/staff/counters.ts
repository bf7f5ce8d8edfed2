// What the console counts of its tools, to say where something waits. Tools that keep nothing here have nothing waiting.

import type { Routes } from '#server/api/server.ts';
import { requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';

const counters: readonly (readonly [path: string, right: string, count: (db: Database) => object])[] = [
  ['/admin/daraei-type/stats', 'daraei_type_list', () => ({ needsReview: 0 })],
];

export const officeCounterRoutes: Routes = (app, { db }) => {
  for (const [path, right, count] of counters) {
    app.get(path, ({ person }) => {
      requirePermission(person, right);
      return { data: count(db) };
    });
  }
};
