// Debts in both directions, and what was paid back.
import type { Feature } from '#server/api/feature.ts';
import { inPresentCategory } from '#server/features/categories/deleted-categories.ts';
import { countAttachments } from '#server/store/attachments.ts';
import { debtsWith, withPerson } from './debtors.ts';

export const feature: Feature = {
  records: {
    contract: { named: debtsWith },
    talab: {
      amounts: ['mablagh'],
      // The category is settled first and withPerson works on that result, dropping any mokhatab
      // that was sent along.
      derive: (db, owner, id, doc) => withPerson(db, owner, inPresentCategory(db, owner, id, doc)),
    },
    'talab-pardakht': {
      amounts: ['mablagh'],
      // madrakCount comes last in the spread, so the number counted here wins over one in the
      // document.
      derive: (db, owner, id, doc) => ({
        ...inPresentCategory(db, owner, id, doc),
        madrakCount: countAttachments(db, owner, 'talab_pardakht', id),
      }),
    },
  },
};
