// Accounts, what every movement does to them, and their balance.
import type { Feature } from '#server/api/feature.ts';
import { hasMoved, withBalance } from './ledger.ts';
import { bookForgotten } from './rebooking.ts';
import { bankAccountRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [bankAccountRoutes],
  records: {
    'hesab-banki': { amounts: ['mojodiAvaliye'], isNeeded: hasMoved, derive: withBalance },
  },
  prepare: bookForgotten,
};
