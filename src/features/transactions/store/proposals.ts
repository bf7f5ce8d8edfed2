// What the assistant proposes about transactions, once the person said yes.
import { textOf } from '#core/model/json.ts';
import { proposedAmount, proposedDate, proposedIn, proposedParts, proposedText } from '#core/model/proposed.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut, Proposal } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections } from '#core/storage/index.ts';
import { createTransaction, deleteTransactions, saveTransaction } from './changes.ts';
import { usualCurrencyProvider } from './money.ts';

const inOwn = (rials: number, currencyId: string) =>
  proposedIn(rials, currencyId, appStore().get(currencyRatesProvider));

/**
 * The new record gets the id that came with the proposal, which is how a repeated call can
 * recognise its own earlier work. Whatever is refused is refused before anything is stored.
 */
async function create({ type, payload, newId, answeredAt }: Proposal) {
  const amount = proposedAmount(payload.amount);
  const currencyId = appStore().get(usualCurrencyProvider);
  // A missing amount stays falsy here and so does one that cannot be converted; the check below
  // refuses both.
  const mablagh = amount && inOwn(amount, currencyId);
  const isTransfer = type === 'create_transfer';
  const [from, to] = [proposedText(payload.accountId), proposedText(payload.toAccountId)];
  // A transfer needs two different accounts: from 'a' to 'a' is refused. An expense or an income
  // passes without any.
  if (!mablagh || (isTransfer && (!from || !to || from === to))) return 'refused';
  // A second tap after a crash finds it there.
  if (await collections.transaction.find(newId)) return 'done';
  // Without a usable date the moment of the person's answer counts, not that of storing. Any kind
  // but 'daramad' becomes an expense, and a transfer stays out of the reports unless the payload
  // says exactly true.
  await createTransaction(
    Transaction.read({
      id: newId,
      mablagh,
      currencyId,
      transactionType: isTransfer ? 'enteghal' : payload.kind === 'daramad' ? 'daramad' : 'hazine',
      tarikh: proposedDate(payload.dateIso) ?? new Date(answeredAt).toISOString(),
      categoryId: proposedText(payload.categoryId),
      hesabBankiId: from,
      hesabBankiMaghsadId: isTransfer ? to : null,
      description: proposedText(payload.description),
      refundOfId: proposedText(payload.refundOfId),
      includeInReport: !isTransfer || payload.includeInReport === true,
      source: 'assistant',
    }),
  );
  return 'done';
}

/**
 * Converts the amount into the currency that the transaction already has, not into the usual one
 * for new ones.
 */
async function edit(opened: Transaction, { payload }: Proposal) {
  const rials = proposedAmount(payload.amount);
  const mablagh = rials && inOwn(rials, opened.currencyId ?? '');
  // An edit that leaves the amount alone has no `mablagh` either, so only a payload that names an
  // amount can be refused for lacking one.
  if ('amount' in payload && !mablagh) return 'refused';
  // From here on `mablagh` is filled whenever the payload has an amount, and the cast below relies
  // on that.
  const changed = proposedParts<Transaction>(payload, {
    // What the bank told was of the amount before.
    amount: () => ({ mablagh: mablagh as string, mablaghBanki: '', rialMablagh: null }),
    categoryId: (value) => ({ categoryId: proposedText(value) }),
    accountId: (value) => ({ hesabBankiId: proposedText(value) }),
    // A date that cannot be read leaves the old one in place.
    dateIso: (value) => ({ tarikh: proposedDate(value) ?? opened.tarikh }),
    description: (value) => ({ description: proposedText(value) }),
  });
  await saveTransaction({ ...opened, ...changed });
  return 'done';
}

/**
 * Creating comes before the lookup, since its record does not exist yet. Whatever type is neither
 * a creation nor 'edit_transaction' reaches the deletion at the end, so a further type needs its
 * own branch above that.
 */
export const carryOut: CarryOut = async (proposal) => {
  if (proposal.type.startsWith('create_')) return create(proposal);
  const id = textOf(proposal.payload.id);
  const opened = await collections.transaction.find(id);
  if (!opened) return 'refused';
  if (proposal.type === 'edit_transaction') return edit(opened, proposal);
  deleteTransactions([id]);
  return { deleted: 'transaction', id };
};
