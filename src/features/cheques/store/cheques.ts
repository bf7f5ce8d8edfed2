// The household's cheques as its screens read them.
import { atom } from 'jotai';
import { daysUntilCheque, isChequeOverdue, isChequeSettled } from '#core/model/cheques.ts';
import type { Chek } from '#core/model/records/chek.ts';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { hiddenQuestionsProvider, overdueKey } from '#core/state/hidden-questions.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { duesOfCheque } from '../logic/dues.ts';

const byDueDate = (a: Chek, b: Chek) => Date.parse(a.tarikhSarRasid) - Date.parse(b.tarikhSarRasid);

/** The next due first, without those whose deletion waits for its undo; undefined until they are read. */
export const chequesProvider = atom((get): readonly Chek[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(collections.chek.listProvider)
    ?.filter(({ id }) => !deleted.has(id))
    .sort(byDueDate);
});

/** Tells of a cheque whose day has passed whether to ask what became of it. */
export const isChequeAskedProvider = atom((get) => {
  const isHidden = get(hiddenQuestionsProvider);
  const today = get(todayProvider);
  return (cheque: Chek) =>
    isChequeOverdue(cheque, today) && !isHidden(overdueKey('chek', cheque.id, cheque.tarikhSarRasid));
});

const soonDays = 7;

/** Late, or due today or within a week; undefined until they are read. */
export const chequesDueSoonProvider = atom((get): readonly Chek[] | undefined => {
  const today = get(todayProvider);
  return get(chequesProvider)?.filter(
    (cheque) => !isChequeSettled(cheque) && daysUntilCheque(cheque, today) <= soonDays,
  );
});

export const askedChequesProvider = atom((get): readonly Chek[] =>
  (get(chequesProvider) ?? []).filter(get(isChequeAskedProvider)),
);

export const chequeDuesProvider = atom((get): DuesOfFeature => get(chequesProvider)?.flatMap(duesOfCheque));
