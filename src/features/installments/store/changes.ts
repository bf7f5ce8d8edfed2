// What a person does with a plan: writes it down, pays an installment, takes a payment back.
import { ExplainedError } from '#core/model/explained-error.ts';
import { newId } from '#core/model/ids.ts';
import { installmentCategoryFor } from '#core/model/installments/category.ts';
import { PaymentOrder } from '#core/model/installments/payment-order.ts';
import { withPayment } from '#core/model/installments/payments.ts';
import { amountDueNow } from '#core/model/installments/status.ts';
import { findPayment, latestPaymentOf, withoutPayment } from '#core/model/installments/taking-back.ts';
import type { Texts } from '#core/model/language.ts';
import { amountText, amountWithoutRates } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { linkedTransactionsProvider } from '#core/state/linked-transactions.ts';
import { byRequest, changeTogether, collections, type NewPhoto, type NewRequest } from '#core/storage/index.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { photosOf } from '#features/files/index.ts';
import { nameTransaction } from '#features/transactions/index.ts';
import { lateEditOfPlan } from '../logic/late-edit.ts';
import { newPlanOfForm, type PlanForm, planOfForm } from '../logic/plan-form.ts';
import { plansProvider } from './plans.ts';

const plans = collections.aghsat;

/** The plan as it is by now: payments may have come in since a page showed it. Nothing once it was deleted. */
const present = async (id: string) =>
  appStore()
    .get(plansProvider)
    ?.some((plan) => plan.id === id)
    ? plans.find(id)
    : undefined;

const saveEdited = async (edited: Aghsat, opened: Aghsat) =>
  plans.save(lateEditOfPlan(edited, opened, await present(opened.id)));

export async function createPlan(form: PlanForm, base: Aghsat, photos: readonly NewPhoto[] = []) {
  const plan = newPlanOfForm(form, base, now());
  await changeTogether(['create', 'aghsat', [plan]], ...(await photosOf('aghsat', plan.id, photos)));
}

export const editPlan = (form: PlanForm, opened: Aghsat) => saveEdited(planOfForm(form, opened), opened);

export const changePlan = (plan: Aghsat, part: Partial<Aghsat>) => saveEdited({ ...plan, ...part }, plan);

export interface NewPayment {
  /** Names it, so that a second try records it once. */
  readonly id?: string;
  readonly amount: number;
  readonly paidAt: Date;
  readonly note?: string | null;
  /** It was one installment, though the bank took a little more or less. */
  readonly settles?: boolean;
  /** The server records it among the transactions, too. */
  readonly transaction: { readonly accountId: string | null; readonly categoryId: string | null } | null;
  /** One that is recorded already. */
  readonly linkedId?: string;
  readonly photos?: readonly NewPhoto[];
}

export interface PaidPlan {
  readonly paymentId: string;
  readonly before: Aghsat;
  readonly after: Aghsat;
}

const payment = (id: string, kind: 'create' | 'delete', path: string): NewRequest => ({
  collection: 'aghsat-pardakht',
  entityId: id,
  kind,
  path,
});

/** The photos of a payment lie with the last installment that it touched. */
export const receiptsPlaceOf = (plan: Aghsat, itemId: string) => findPayment(plan, itemId)?.itemIds.at(-1) ?? itemId;

export class PlanGoneError extends ExplainedError {
  explain(t: Texts) {
    return t('این قسط دیگر وجود ندارد.', 'This installment no longer exists.', 'لم يعد هذا القسط موجودًا.');
  }
}

export async function recordPayment(planId: string, paid: NewPayment): Promise<PaidPlan> {
  const before = await present(planId);
  if (!before) throw new PlanGoneError();
  const { amount, transaction, linkedId = null, settles = false, note: description = null, photos = [] } = paid;
  const paymentId = paid.id ?? newId();
  const tarikhPardakht = paid.paidAt.toISOString();
  const transactionId = transaction ? paymentId : linkedId;
  const after = withPayment(
    before,
    { id: paymentId, amount, tarikhPardakht, description, settles, transactionId },
    now(),
  );
  const body = PaymentOrder.body({
    itemId: paymentId,
    mablagh: amountText(amount),
    currencyId: before.currencyId,
    tarikhPardakht,
    description,
    settles,
    transactionId: linkedId,
    sabtTarakonesh: transaction !== null,
    hesabBankiId: transaction?.accountId ?? null,
    categoryId: transaction?.categoryId ?? null,
    mablaghPardakhtShode: before.mablaghPardakhtShode,
  });
  const request = payment(paymentId, 'create', `/aghsat/pardakht/${encodeURIComponent(planId)}`);
  const receipts = await photosOf('aghsatPardakht', receiptsPlaceOf(after, paymentId), photos);
  await changeTogether(byRequest('aghsat', after, { ...request, body }), ...receipts);
  return { paymentId, before, after };
}

export async function takeBackPayment(planId: string, paymentId: string): Promise<void> {
  const held = await present(planId);
  if (!held) return;
  const request = payment(paymentId, 'delete', `/aghsat/items/delete/${encodeURIComponent(paymentId)}`);
  await changeTogether(byRequest('aghsat', withoutPayment(held, paymentId), { ...request, body: {} }));
}

/**
 * Takes a recorded transaction as the payment of the next installment, which is paid with it though the bank took a few
 * tomans more or less. Completes with that and the way to undo it.
 */
export async function linkPayment(plan: Aghsat, transaction: Transaction) {
  const store = appStore();
  const { mablagh, currencyId } = transaction;
  const paid = await recordPayment(plan.id, {
    amount:
      amountWithoutRates(mablagh, currencyId, plan.currencyId) ?? amountDueNow((await present(plan.id)) ?? plan, now()),
    paidAt: new Date(transaction.tarikh ?? now()),
    note: transaction.description,
    settles: true,
    transaction: null,
    linkedId: transaction.id,
  });
  const isIncome = transaction.transactionType === 'daramad';
  const categoryId = installmentCategoryFor(store.get(categoriesProvider), isIncome)?.id ?? null;
  const unname = await nameTransaction({ categoryId, description: plan.title }, transaction);
  await store.set(linkedTransactionsProvider, transaction.id, true);
  const undo = async () => {
    await unname();
    const held = await present(plan.id);
    // After a later payment this one stays: only the latest can be taken back.
    if (held && latestPaymentOf(held)?.id === paid.paymentId) await takeBackPayment(plan.id, paid.paymentId);
    await store.set(linkedTransactionsProvider, transaction.id, false);
  };
  return { ...paid, undo };
}
