// The transactions that may still turn out to be the payment of something.
import { atom } from 'jotai';
import { claimedTransactionIds } from '#core/model/payment-matches.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { linkedTransactionsProvider } from '#core/state/linked-transactions.ts';
import { bootstrappedProvider, collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { transactionsProvider } from './lists.ts';

/** Whether one belongs to nothing yet. Undefined until everything is here that may have a claim to one. */
export const isUnclaimedProvider = atom((get): ((transaction: Transaction) => boolean) | undefined => {
  // Each of these lists is undefined until it has been read from storage, and get subscribes to
  // it, so the answer is worked out anew whenever one arrives or changes.
  const cheques = get(collections.chek.listProvider);
  const debts = get(collections.talab.listProvider);
  const payments = get(collections['talab-pardakht'].listProvider);
  const deposits = get(collections['hadaf-variz'].listProvider);
  const plans = get(collections.aghsat.listProvider);
  // An empty list passes and counts as loaded; a list that is still undefined leaves the question
  // open. Answering earlier could call a transaction free although a cheque that loads a moment
  // later already holds it.
  if (!get(bootstrappedProvider) || !cheques || !debts || !payments || !deposits || !plans) return;
  const claimants = [...cheques, ...debts, ...payments, ...deposits];
  const claimed = claimedTransactionIds(claimants, plans, get(linkedTransactionsProvider));
  const deleted = get(pendingDeletionIdsProvider);
  // Two kinds of claim stand on the transaction itself, the others come from the set. One that
  // waits for its deletion is not offered either, so nothing gets linked to a record that is about
  // to go.
  return ({ id, recurringTransactionId, dongTransactionId }) =>
    !recurringTransactionId && !dongTransactionId && !claimed.has(id) && !deleted.has(id);
});

/**
 * Undefined means that the claims or the transactions are not loaded yet; an empty array means
 * that all is here and nothing is free.
 */
export const unclaimedTransactionsProvider = atom((get): readonly Transaction[] | undefined => {
  const isUnclaimed = get(isUnclaimedProvider);
  return isUnclaimed && get(transactionsProvider)?.filter(isUnclaimed);
});
