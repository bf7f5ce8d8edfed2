// Loans and purchases by installments, with what was paid of them.

import type { Doc } from '#core/model/record.ts';
import type { Feature } from '#server/api/feature.ts';
import { countAttachments } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { transactionsOfPlan, withKeptTerms, withPaidState } from './installments.ts';
import { paidOff } from './paid-off.ts';
import { installmentRoutes } from './routes.ts';

export const feature: Feature = {
  routes: [installmentRoutes],
  records: {
    aghsat: {
      amounts: ['mablaghKol'],
      complete: withKeptTerms,
      brings: transactionsOfPlan,
      derive: (db, owner, id, doc) => withPhotosCounted(db, owner, withPaidState(db, owner, id, doc)),
    },
  },
  tells: [paidOff],
};

/** A plan of installments with the number of photos on each of its payments. */
const withPhotosCounted = (db: Database, owner: string, plan: Doc): Doc => ({
  ...plan,
  items: (plan.items as readonly Doc[]).map((item) => ({
    ...item,
    madrakCount: countAttachments(db, owner, 'aghsat_item', String(item.id)),
  })),
});
