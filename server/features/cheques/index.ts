// Cheques, and the money that they move once they are cleared.
import type { Feature } from '#server/api/feature.ts';
import { inPresentCategory } from '#server/features/categories/deleted-categories.ts';
import { moneyOfCheque } from './cheques.ts';

export const feature: Feature = {
  records: {
    chek: { amounts: ['mablagh'], brings: moneyOfCheque, derive: inPresentCategory },
  },
};
