// Installments that the bank took from the account and wrote of.
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { latestPaymentOf } from '#core/model/installments/taking-back.ts';
import { amountText, tomanCurrencyId, wholeRials } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { dueSlack } from '#core/model/same-money.ts';
import { appStore } from '#core/state/app-store.ts';
import { changeTogether } from '#core/storage/index.ts';
import {
  forgetRecorded,
  type InstallmentMatch,
  installmentMatchesProvider,
  messagesRecorded,
} from '#features/bank-sms/index.ts';
import { settledByBank } from '#features/transactions/index.ts';
import { type NewPayment, type PaidPlan, PlanGoneError, recordPayment, takeBackPayment } from './changes.ts';
import { plansProvider } from './plans.ts';

/** Pays exactly what the message says. Completes with the payment and the way back; the server records the expense. */
export async function payByMessage({ planId, message }: InstallmentMatch) {
  const present = () =>
    appStore()
      .get(plansProvider)
      ?.find(({ id }) => id === planId);
  const plan = present();
  if (!plan || isSettled(plan) || plan.hesabBankiId !== message.accountId) throw new PlanGoneError();
  const paid = await recordPayment(planId, {
    amount: plan.currencyId === tomanCurrencyId ? message.amount / 10 : message.amount,
    paidAt: new Date(message.receivedAt),
    settles: true,
    transaction: { accountId: message.accountId, categoryId: null },
  });
  messagesRecorded([message]);
  const undo = async () => {
    const held = present();
    // After a later payment this one stays: only the latest can be taken back.
    if (!held || latestPaymentOf(held)?.id !== paid.paymentId) return;
    await takeBackPayment(planId, paid.paymentId);
    forgetRecorded([message.key]);
  };
  return { ...paid, undo };
}

/** As the server will record it. */
export const transactionOfPayment = (plan: Aghsat, { amount, paidAt, transaction }: NewPayment): Transaction =>
  Transaction.read({
    id: '',
    mablagh: amountText(amount),
    currencyId: plan.currencyId,
    transactionType: isReceivable(plan) ? 'daramad' : 'hazine',
    tarikh: paidAt.toISOString(),
    hesabBankiId: transaction?.accountId,
    categoryId: transaction?.categoryId,
  });

/**
 * Who pays by hand what a waiting message tells of has recorded that message: it is no further expense. Neither is what the
 * bank's message has booked already, unless the person says that it was something else.
 */
export async function payByHand(planId: string, payment: NewPayment, isAnother = false): Promise<PaidPlan> {
  const plan = appStore()
    .get(plansProvider)
    ?.find(({ id }) => id === planId);
  const told = plan && payment.transaction && !isAnother && settledByBank(transactionOfPayment(plan, payment));
  if (told) {
    await changeTogether(...told.changes);
    return recordPayment(planId, { ...payment, transaction: null, linkedId: told.transaction.id });
  }
  const waiting = appStore()
    .get(installmentMatchesProvider)
    .find((match) => match.planId === planId)?.message;
  const paid = await recordPayment(planId, payment);
  const rials = wholeRials(payment.amount, paid.before.currencyId);
  const isSame = waiting && Math.abs(waiting.amount - rials) <= dueSlack;
  if (isSame && payment.transaction?.accountId === waiting.accountId) messagesRecorded([waiting]);
  return paid;
}
