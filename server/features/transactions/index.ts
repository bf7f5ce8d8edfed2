// Transactions: what they move, bring with them and are worth.
import type { Feature } from '#server/api/feature.ts';
import { accountsOf, bookTransaction } from '#server/features/accounts/ledger.ts';
import { inPresentCategory } from '#server/features/categories/deleted-categories.ts';
import { paymentOfTransaction } from '#server/features/installments/installments.ts';
import { countAttachments } from '#server/store/attachments.ts';
import { withCardLabel } from './card-labels.ts';
import { withWorth } from './worth.ts';

export const feature: Feature = {
  records: {
    transaction: {
      amounts: ['mablagh', 'karmozd'],
      book: bookTransaction,
      brings: paymentOfTransaction,
      // Each account that accountsOf finds in the document is named here as a 'hesab-banki'
      // record.
      moves: (doc) => accountsOf(doc).map((id) => ({ kind: 'hesab-banki', id })),
      // Works from the inside out: the category first, then the card label, then the worth, each
      // reading what the one before gave. The count of attachments is spread last, so it replaces
      // a rasidCount that came with the document.
      derive: (db, owner, id, doc) => ({
        ...withWorth(db, owner, id, withCardLabel(db, owner, id, inPresentCategory(db, owner, id, doc))),
        rasidCount: countAttachments(db, owner, 'transaction', id),
      }),
    },
  },
};
