// What a person does with a cheque: writes it down, has it cashed, finds its transaction, says that it bounced.
import { transactionOfCheque } from '#core/model/cheques.ts';
import { lateEdit } from '#core/model/edits.ts';
import { idBeside } from '#core/model/ids.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import { Chek } from '#core/model/records/chek.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { changeTogether, collections, laterDeletion } from '#core/storage/index.ts';
import { checkedTransaction, nameTransaction } from '#features/transactions/index.ts';
import { type ChequeForm, chequeOfForm } from '../logic/cheque-form.ts';

const cheques = collections.chek;

/** The cheque as it is by now: it may have been changed or cashed elsewhere since the page was opened. */
const present = async (cheque: Chek) => (await cheques.find(cheque.id)) ?? cheque;

/** @param opened the cheque that the form was opened with; undefined for a new one */
export async function saveCheque(form: ChequeForm, id: string, opened: Chek | undefined) {
  const cheque = chequeOfForm(form, id, opened);
  await (opened ? changeTerms(cheque, opened) : cheques.create(cheque));
}

export const changeTerms = async (cheque: Chek, opened: Chek) =>
  cheques.save(lateEdit(Chek, cheque, opened, await present(opened)));

/** Completes with the way to undo it. */
export async function changeCheque(cheque: Chek, part: Partial<Chek>) {
  const before = await present(cheque);
  await cheques.save({ ...before, ...part });
  const old = Object.fromEntries(Object.keys(part).map((key) => [key, before[key as keyof Chek]]));
  return async () => cheques.save({ ...(await present(before)), ...old });
}

export interface Cashing {
  readonly clearedAt: Date;
  /** False when the person recorded the money already or does not want to. */
  readonly withTransaction: boolean;
  /** Where they differ from the cheque's own. */
  readonly accountId?: string | null;
  readonly categoryId?: string | null;
}

/** Completes with the way to undo it. */
export async function clearCheque(cheque: Chek, { clearedAt, withTransaction, accountId, categoryId }: Cashing) {
  const held = await present(cheque);
  const cleared = {
    ...held,
    hesabBankiId: accountId ?? held.hesabBankiId,
    categoryId: categoryId ?? held.categoryId,
    vaziat: 'vosul_shode',
  };
  const { vaziat, transactionId, hesabBankiId } = held;
  const before = { vaziat, transactionId, hesabBankiId, categoryId: held.categoryId };
  const reopened = async () => ({ ...(await present(held)), ...before });
  // One that has its transaction never gets a second one.
  if (!withTransaction || transactionId) {
    await cheques.save(cleared);
    return async () => cheques.save(await reopened());
  }
  // Two phones that clear the same cheque record the same transaction.
  const ownId = idBeside(held.id, 1);
  const transaction = checkedTransaction(transactionOfCheque(cleared, ownId, clearedAt));
  const named = { ...cleared, transactionId: ownId };
  await changeTogether(['createUnlessPresent', 'transaction', [transaction]], ['save', 'chek', [named]]);
  return async () => changeTogether(['save', 'chek', [await reopened()]], ['remove', 'transaction', [ownId]]);
}

/** The cheque was not cashed after all. What was recorded as its cashing goes; what was only linked stays. */
export async function reopenCheque(cheque: Chek, vaziat: string) {
  const held = await present(cheque);
  // It may still be on its way to this phone.
  const recordedId = ownTransactionOf(held);
  const reopened = { ...held, vaziat, transactionId: null };
  await changeTogether(['save', 'chek', [reopened]], ['remove', 'transaction', recordedId ? [recordedId] : []]);
}

/** Its money goes with it: what was recorded when it was cashed, not what was only linked. */
export function deletionOfCheque(cheque: Chek) {
  const recordedId = ownTransactionOf(cheque);
  const transactionIds = recordedId ? [recordedId] : [];
  return {
    transactionIds,
    commit: laterDeletion(['remove', 'chek', [cheque.id]], ['remove', 'transaction', transactionIds]),
  };
}

/**
 * Takes a recorded transaction as the cashing of the cheque, which knows better than a bank what it was for. Completes with the
 * way to undo it.
 */
export async function linkCheque(cheque: Chek, transaction: Transaction) {
  const undo = await changeCheque(cheque, { vaziat: 'vosul_shode', transactionId: transaction.id });
  const known = transactionOfCheque(cheque, transaction.id, new Date(cheque.tarikhSarRasid));
  const unname = await nameTransaction(known, transaction);
  return async () => {
    await undo();
    await unname();
  };
}
