// Messages that look like the payment of an installment.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { smsMatchDismissedProvider } from '#core/state/choices.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { matchInstallments } from '../logic/installments.ts';
import { inboxMessagesProvider } from './inbox.ts';

/**
 * Empty while there is no plan left or the permission is missing, and then no message is held back
 * from being recorded by itself. A message that matches is left to the person by the capture.
 */
export const installmentMatchesProvider = atom((get) => {
  const deleted = get(pendingDeletionIdsProvider);
  // A plan counts as gone as soon as its deletion is pending.
  const plans = get(collections.aghsat.listProvider)?.filter(({ id }) => !deleted.has(id)) ?? [];
  if (plans.length === 0 || !get(permissionSetProvider).allows('aghsat_pardakht')) return [];
  // What is recorded already is not matched to an installment again.
  const open = get(inboxMessagesProvider)?.filter(({ isRecorded }) => !isRecorded) ?? [];
  return matchInstallments(open, plans, get(smsMatchDismissedProvider), get(todayProvider));
});
