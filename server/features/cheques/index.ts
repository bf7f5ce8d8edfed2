// Cheques.
import type { Feature } from '#server/api/feature.ts';
import { inPresentCategory } from '#server/features/categories/deleted-categories.ts';

/**
 * The derive step is the one that debts use too, so categories are treated alike in both.
 */
export const feature: Feature = {
  records: { chek: { amounts: ['mablagh'], derive: inPresentCategory } },
};
