// What the assistant proposes about cheques, once the person said yes.
import { textOf } from '#core/model/json.ts';
import { proposedAmount, proposedDate, proposedIn, proposedParts, proposedText } from '#core/model/proposed.ts';
import { Chek } from '#core/model/records/chek.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut, Proposal } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { changeTerms, deletionOfCheque } from './changes.ts';

const cheques = collections.chek;
/**
 * Null and 0 pass through unconverted, so callers can test the result for being falsy. The rates
 * are read at each call, not when the module loads.
 */
const inOwn = (rials: number | null, currencyId: string | null) =>
  rials && proposedIn(rials, currencyId, appStore().get(currencyRatesProvider));

async function create({ payload, newId }: Proposal) {
  const currencyId = appStore().get(usualCurrencyProvider);
  const mablagh = inOwn(proposedAmount(payload.amount), currencyId);
  const tarikhSarRasid = proposedDate(payload.dateIso ?? payload.dueIso);
  // An amount of zero is refused just like one that cannot be read, before anything is written.
  if (!mablagh || !tarikhSarRasid) return 'refused';
  // The id comes with the proposal, so carrying out the same one twice finds the first cheque and
  // does not create a second.
  if (await cheques.find(newId)) return 'done';
  await cheques.create(
    Chek.read({
      id: newId,
      tarikhSarRasid,
      // A cheque is written or received; the assistant speaks of expenses and incomes.
      chekType: payload.kind === 'daramad' || payload.kind === 'daryafti' ? 'daryafti' : 'pardakhti',
      mablagh,
      currencyId,
      bank: proposedText(payload.bank) ?? 'melli',
      hesabBankiId: proposedText(payload.accountId),
      shomareChek: proposedText(payload.number),
      tarafHesabName: proposedText(payload.counterparty),
      description: proposedText(payload.description),
    }),
  );
  return 'done';
}

async function edit(opened: Chek, { payload }: Proposal) {
  // The amount is converted into the cheque's own currency, not the usual one, since an edit
  // leaves the currency as it is.
  const mablagh = inOwn(proposedAmount(payload.amount), opened.currencyId);
  // An amount that was proposed but is unusable refuses the whole edit, while an absent one leaves
  // the old amount. This check is what lets the cast below stand.
  if ('amount' in payload && !mablagh) return 'refused';
  const changed = proposedParts<Chek>(payload, {
    amount: () => ({ mablagh: mablagh as string }),
    // An unreadable date keeps the old one, as does an unreadable bank, whereas the counterparty,
    // account, number and description can become null.
    dueIso: (value) => ({ tarikhSarRasid: proposedDate(value) ?? opened.tarikhSarRasid }),
    counterparty: (value) => ({ tarafHesabName: proposedText(value) }),
    bank: (value) => ({ bank: proposedText(value) ?? opened.bank }),
    accountId: (value) => ({ hesabBankiId: proposedText(value) }),
    number: (value) => ({ shomareChek: proposedText(value) }),
    description: (value) => ({ description: proposedText(value) }),
  });
  // The opened cheque goes along as the base of the edit, because changeTerms reads the stored one
  // again before it saves.
  await changeTerms({ ...opened, ...changed }, opened);
  return 'done';
}

export const carryOut: CarryOut = async (proposal) => {
  if (proposal.type === 'create_cheque') return create(proposal);
  const id = textOf(proposal.payload.id);
  const opened = await cheques.find(id);
  if (!opened) return 'refused';
  if (proposal.type === 'edit_cheque') return edit(opened, proposal);
  // Nothing is removed yet: this only names the transaction recorded at the cashing, if there is
  // one, and prepares the commit. The ids below cover both, so that the cheque and its money go
  // together.
  const { transactionIds, commit } = deletionOfCheque(opened);
  deleteWithUndo({
    ids: [id, ...transactionIds],
    message: tr('چک حذف شد', 'Cheque deleted', 'تم حذف الشيك'),
    commit,
  });
  return { deleted: 'chek', id };
};
