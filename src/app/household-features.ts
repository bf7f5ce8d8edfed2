// The features behind the sign-in page.
import type { Feature } from '#core/navigation/index.ts';
import { feature as home } from '#features/home/index.ts';
import { feature as transactions } from '#features/transactions/index.ts';
import { keepInSync } from './keep-in-sync.ts';

export const householdFeatures: readonly Feature[] = [{ effects: [keepInSync] }, home, transactions];
