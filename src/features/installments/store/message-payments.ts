// Installments that the bank took from the account and wrote of.
import { isSettled } from '#core/model/installments/plan.ts';
import { latestPaymentOf } from '#core/model/installments/taking-back.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { appStore } from '#core/state/app-store.ts';
import { forgetRecorded, type InstallmentMatch, messagesRecorded } from '#features/bank-sms/index.ts';
import { PlanGoneError, recordPayment, takeBackPayment } from './changes.ts';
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
