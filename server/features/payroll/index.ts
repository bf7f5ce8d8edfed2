// Working days.

import { newId } from '#core/model/ids.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import type { Feature } from '#server/api/feature.ts';

export const feature: Feature = {
  records: {
    'work-shift': { complete: namePunches },
  },
};

/** The times of a working day come without the ids that they are kept under. */
function namePunches(sent: Doc): Doc {
  if (!Array.isArray(sent.punches)) return sent;
  return { ...sent, punches: sent.punches.map((punch) => (isDoc(punch) ? { id: newId(), ...punch } : punch)) };
}
