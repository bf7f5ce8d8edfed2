// Payments that come again and again.
import type { Feature } from '#server/api/feature.ts';
import { inPresentCategory } from '#server/features/categories/deleted-categories.ts';
import { foundPatterns } from './found-patterns.ts';

/**
 * The only code of its own here is the suggestion; the records are merely declared, with mablagh
 * as their amount.
 */
export const feature: Feature = {
  records: {
    'recurring-transaction': { amounts: ['mablagh'], derive: inPresentCategory },
  },
  tells: [foundPatterns],
};
