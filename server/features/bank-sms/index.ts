// Who sends bank messages.
import type { Feature } from '#server/api/feature.ts';

/**
 * Contributes one record kind and a derive step, but no routes.
 */
export const feature: Feature = {
  records: {
    'sms-sender': {
      // The sender is spread last, so a createdAt it already carries wins.
      derive: (_db, _owner, _id, sender) => ({ createdAt: new Date().toISOString(), ...sender }),
    },
  },
};
