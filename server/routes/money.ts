// What the first money screens ask for beside the synchronised records.
import { pageOf } from '../lists.ts';
import { everybody, listRecords } from '../records.ts';
import type { Routes } from '../server.ts';

export const moneyRoutes: Routes = (app, { db }) => {
  app.get('/daraei/currency-rates', () => ({
    data: listRecords(db, everybody, 'currency-rate').map(({ doc }) => doc),
  }));

  app.get('/transaction', ({ person, query }) => ({ data: pageOf(db, person.id, 'transaction', query) }));
};
