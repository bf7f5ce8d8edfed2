// The household's debts with other people, and what was paid of them.
import { atom } from 'jotai';
import { daysUntilDebt, isDebtOverdue, type RepaymentProgress, repaymentProgress } from '#core/model/debts.ts';
import type { DueBadge } from '#core/model/due.ts';
import type { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { contactName, contactsByIdProvider } from '#features/contacts/index.ts';

const dueTime = ({ sarResid }: Talab) => (sarResid ? Date.parse(sarResid) : Number.MAX_SAFE_INTEGER);

/**
 * The next due first, those without a due date last, and none whose deletion waits for its undo; undefined until they are
 * read with their payments.
 */
export const debtsProvider = atom((get): readonly Talab[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  if (!get(collections['talab-pardakht'].listProvider)) return;
  return get(collections.talab.listProvider)
    ?.filter(({ id }) => !deleted.has(id))
    .sort((a, b) => dueTime(a) - dueTime(b));
});

const noPayments: readonly TalabPardakht[] = [];

const paymentsByDebtProvider = atom((get): ReadonlyMap<string, readonly TalabPardakht[]> => {
  const deleted = get(pendingDeletionIdsProvider);
  const payments = (get(collections['talab-pardakht'].listProvider) ?? []).filter(({ id }) => !deleted.has(id));
  payments.sort((a, b) => Date.parse(b.tarikh) - Date.parse(a.tarikh));
  return Map.groupBy(payments, ({ talabId }) => talabId);
});

/** Gives the payments of a debt, the newest first; one whose deletion waits for its undo is none. */
export const paymentsOfDebtProvider = atom((get) => {
  const payments = get(paymentsByDebtProvider);
  return ({ id }: Pick<Talab, 'id'>) => payments.get(id) ?? noPayments;
});

export const debtProgressProvider = atom((get) => {
  const paymentsOf = get(paymentsOfDebtProvider);
  return (debt: Talab): RepaymentProgress => repaymentProgress(debt, paymentsOf(debt));
});

/** Gives the name of the person, also when they were deleted since; empty when nobody knows it. */
export const debtorNameProvider = atom((get) => {
  const contacts = get(contactsByIdProvider);
  return ({ mokhatabId, mokhatab }: Talab): string => {
    const person = contacts.get(mokhatabId) ?? mokhatab;
    return person ? contactName(person) : '';
  };
});

export const overdueDebtsProvider = atom((get): readonly Talab[] | undefined => {
  const progressOf = get(debtProgressProvider);
  const today = get(todayProvider);
  return get(debtsProvider)?.filter((debt) => isDebtOverdue(debt, progressOf(debt), today));
});

const daysAhead = 7;

/** How many debts are due today or late; when there are none, how many fall due within a week. */
export const debtDueBadgeProvider = atom((get): DueBadge | undefined => {
  const progressOf = get(debtProgressProvider);
  const today = get(todayProvider);
  const days = (get(debtsProvider) ?? [])
    .filter((debt) => !progressOf(debt).settled)
    .flatMap((debt) => daysUntilDebt(debt, today) ?? []);
  const due = days.filter((left) => left <= 0).length;
  const count = due || days.filter((left) => left <= daysAhead).length;
  return count > 0 ? { count, isOverdue: due > 0 } : undefined;
});
