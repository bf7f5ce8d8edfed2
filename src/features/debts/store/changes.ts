// What a person does with a debt: writes it down, pays it off, finds a payment among the transactions.

import {
  coversRemaining,
  exceedsRemaining,
  openingTransactionOf,
  repaymentProgress,
  titleOfDebt,
  transactionOfPayment,
} from '#core/model/debts.ts';
import { lateEdit } from '#core/model/edits.ts';
import type { TalabPayResult } from '#core/model/enums.ts';
import { idBeside } from '#core/model/ids.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { changeTogether, collections, type JointChange, type NewPhoto } from '#core/storage/index.ts';
import { contactsByIdProvider } from '#features/contacts/index.ts';
import { photosOf } from '#features/files/index.ts';
import { checkedTransaction, nameTransaction } from '#features/transactions/index.ts';
import { type DebtForm, debtOfForm } from '../logic/debt-form.ts';
import { amountPaidBy, emptyPayment, type PaymentForm, paymentOfForm } from '../logic/payments.ts';
import { debtProgressProvider, paymentsOfDebtProvider } from './debts.ts';

const debts = collections.talab;
const payments = collections['talab-pardakht'];

/** The debt as it is by now: it may have been changed elsewhere since the page was opened. */
const present = async (debt: Talab) => (await debts.find(debt.id)) ?? debt;

/** @param opened the debt that the form was opened with; undefined for a new one */
export async function saveDebt(
  form: DebtForm,
  id: string,
  opened: Talab | undefined,
  photos: readonly NewPhoto[] = [],
) {
  const contact = appStore()
    .get(contactsByIdProvider)
    .get(form.contactId ?? '');
  if (opened) {
    const edited = debtOfForm(form, opened, contact);
    return debts.save(lateEdit(Talab, edited, opened, await present(opened)));
  }
  const debt = debtOfForm(form, Talab.read({ id }), contact);
  const documents = await photosOf('talab', id, photos);
  if (!form.withTransaction) return changeTogether(['create', 'talab', [debt]], ...documents);
  const moved = openingTransactionOf(debt, idBeside(id, 1), form.movedOn ?? new Date(now()));
  const transaction = checkedTransaction(moved, 'debt');
  const named = { ...debt, transactionId: transaction.id };
  const booked: JointChange = ['create', 'transaction', [transaction]];
  await changeTogether(booked, ['create', 'talab', [named]], ...documents);
}

export async function setDebtDueDate(debt: Talab, date: Date) {
  await debts.save({ ...(await present(debt)), sarResid: date.toISOString() });
}

/** What is left of the debt when a payment is not counted. */
export const progressWithout = (debt: Talab, paymentId: string) =>
  repaymentProgress(
    debt,
    appStore()
      .get(paymentsOfDebtProvider)(debt)
      .filter(({ id }) => id !== paymentId),
  );

/** Two phones on which a debt is settled record the same payment. One that waits for its undo is none of them. */
function idOfLastPayment(debt: Talab): string {
  const known = appStore().get(payments.listProvider) ?? [];
  return idBeside(debt.id, known.filter(({ talabId }) => talabId === debt.id).length + 2);
}

/**
 * Refuses more than what is left.
 * @param opened the payment that the form was opened with; undefined for a new one
 */
export async function savePayment(
  debt: Talab,
  form: PaymentForm,
  id: string,
  opened: TalabPardakht | undefined,
  photos: readonly NewPhoto[] = [],
): Promise<TalabPayResult> {
  const held = await present(debt);
  const [amount, progress] = [readAmount(form.amountText), progressWithout(held, id)];
  if (exceedsRemaining(amount, progress)) return 'exceeds';
  if (opened) {
    await payments.save(lateEdit(TalabPardakht, paymentOfForm(form, opened), opened, await payments.find(opened.id)));
    return 'created';
  }
  const paymentId = coversRemaining(amount, progress) ? idOfLastPayment(held) : id;
  const payment = paymentOfForm(form, emptyPayment(paymentId, held, form.date));
  const next = form.nextDueDate && { ...held, sarResid: form.nextDueDate.toISOString() };
  const moved: readonly JointChange[] = next ? [['save', 'talab', [next]]] : [];
  const more = [...moved, ...(await photosOf('talabPardakht', paymentId, photos))];
  if (form.withTransaction) {
    const transaction = checkedTransaction(transactionOfPayment(held, payment, idBeside(paymentId, 1)), 'debt');
    const named = { ...payment, transactionId: transaction.id };
    const booked: JointChange = ['createUnlessPresent', 'transaction', [transaction]];
    await changeTogether(booked, ['createUnlessPresent', 'talab-pardakht', [named]], ...more);
  } else await changeTogether(['createUnlessPresent', 'talab-pardakht', [payment]], ...more);
  return 'created';
}

/** Takes a recorded transaction as a payment of the debt. Completes with the way to undo it. */
export async function linkRepayment(debt: Talab, transaction: Transaction) {
  const held = await present(debt);
  const { remaining } = appStore().get(debtProgressProvider)(held);
  // Two phones that recognise it record the same payment.
  const id = idBeside(transaction.id, 1);
  const unname = await nameTransaction({ description: titleOfDebt(held) }, transaction);
  const date = transaction.tarikh ? new Date(transaction.tarikh) : new Date(now());
  await payments.create({
    ...emptyPayment(id, held, date),
    mablagh: amountText(amountPaidBy(transaction, held, remaining)),
    tozihat: transaction.description,
    categoryId: transaction.categoryId,
    hesabBankiId: transaction.hesabBankiId,
    transactionId: transaction.id,
  });
  return async () => {
    await payments.remove(id);
    await unname();
  };
}
