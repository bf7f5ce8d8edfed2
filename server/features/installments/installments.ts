// Plans of installments as the server keeps them: their payments, and the transactions that these make.
import { installmentCategoryFor } from '#core/model/installments/category.ts';
import { movedByPayments, slack } from '#core/model/installments/monthly-purchase.ts';
import { withPaidBefore } from '#core/model/installments/paid-before.ts';
import { type InstallmentPayment, isPaidMeanwhile, withItems, withPayment } from '#core/model/installments/payments.ts';
import { isPaid, isReceivable } from '#core/model/installments/plan.ts';
import { findPayment, withoutPayment } from '#core/model/installments/taking-back.ts';
import { textOf, textOrNull } from '#core/model/json.ts';
import { amountText, amountWithoutRates, readAmount } from '#core/model/money.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { Aghsat, type AghsatItemShare, AghsatShakhs } from '#core/model/records/aghsat.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { asWritten } from '#core/model/statement/as-written.ts';
import { Refusal } from '#server/http/refusal.ts';
import type { Change } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord, findStored, listRecords, listStored, type StoredRecord } from '#server/store/records.ts';

export const planOf = ({ id, doc }: Pick<StoredRecord, 'id' | 'doc'>): Aghsat => Aghsat.read({ ...doc, id });
const planDoc = (plan: Aghsat): Doc => {
  const { id: _, ...doc } = Aghsat.toJson(plan);
  return doc;
};

/** Terms are sent whole. What follows from the payments stays as it is here. */
export function withKeptTerms(sent: Doc, { aghsatBanki: kept, mablaghPardakhtShode }: Doc): Doc {
  const { aghsatType, aghsatBanki: loan, aghsatShakhs: purchase } = sent;
  const terms: Doc = {};
  if (isDoc(loan) && isDoc(kept)) {
    const { tarikhNextAghsat, paidInstallmentsCount } = kept;
    terms.aghsatBanki = { ...loan, tarikhNextAghsat, paidInstallmentsCount };
  }
  if (isDoc(purchase) && purchase.mablaghPardakhtShode != null) {
    const paidThen = readAmount(purchase.mablaghPardakhtShode);
    const now = movedByPayments(AghsatShakhs.read(purchase), paidThen, readAmount(mablaghPardakhtShode));
    terms.aghsatShakhs = AghsatShakhs.toJson(now);
  }
  // A loan that became a purchase has no terms of a bank any more, and the other way round.
  if (aghsatType) terms[aghsatType === 'banki' ? 'aghsatShakhs' : 'aghsatBanki'] = null;
  return { ...sent, ...terms };
}

/** Of a plan that was deleted before it ever arrived, nothing is known but that. */
const isNew = (db: Database, owner: string, id: string) => !findStored(db, owner, 'aghsat', id)?.doc.items;

/** The plan with what follows from its payments. A new one has those that were made before it was entered. */
export function withPaidState(db: Database, owner: string, id: string, doc: Doc): Doc {
  const plan = planOf({ id, doc });
  const paidBefore = isNew(db, owner, id) && plan.items.length === 0 && plan.aghsatBanki?.paidInstallmentsCount;
  return planDoc(paidBefore ? withPaidBefore(plan, paidBefore, new Date()) : withItems(plan, plan.items));
}

interface PlanTransaction {
  /** Of the payment: by it the transaction is found again when the payment is taken back. */
  readonly id: string;
  readonly amount: string;
  readonly tarikh: string | null;
  readonly description?: string | null | undefined;
  readonly accountId: string | null;
  readonly categoryId?: string | null;
}

function transactionOf(db: Database, owner: string, plan: Aghsat, payment: PlanTransaction): Change {
  const categories = listRecords(db, owner, 'transaction-category').map(({ id, doc }) =>
    TransactionCategory.read({ ...doc, id }),
  );
  const isIncome = isReceivable(plan);
  const doc = {
    mablagh: payment.amount,
    currencyId: plan.currencyId || null,
    transactionType: isIncome ? 'daramad' : 'hazine',
    tarikh: payment.tarikh,
    categoryId: payment.categoryId || (installmentCategoryFor(categories, isIncome)?.id ?? null),
    hesabBankiId: payment.accountId,
    description: payment.description || plan.title,
    includeInReport: true,
  };
  return { kind: 'transaction', id: payment.id, doc };
}

/** What a plan brings along among the transactions when it is written down or changed. */
export function transactionsOfPlan(db: Database, owner: string, id: string, doc: Doc | null): Change[] {
  if (!doc) return [];
  const plan = planOf({ id, doc });
  return isNew(db, owner, id) ? transactionsPaidBefore(db, owner, plan) : turnedTransactions(db, owner, plan);
}

/** They count in reports and move no account: its balance, typed in today, knows of them already. */
function transactionsPaidBefore(db: Database, owner: string, plan: Aghsat): Change[] {
  if (!plan.syncTransaction) return [];
  return plan.items
    .filter(({ transactions }) => transactions.length === 0)
    .map(({ id: itemId, mablagh: amount, tarikhPardakht: tarikh }) =>
      transactionOf(db, owner, plan, { id: itemId, amount, tarikh, accountId: null }),
    );
}

/** A plan that turns round, or counts in another currency, takes along what its payments made. What was linked stays. */
function turnedTransactions(db: Database, owner: string, plan: Aghsat): Change[] {
  const held = findRecord(db, owner, 'aghsat', plan.id);
  const before = held && planOf(held);
  if (!before || (isReceivable(before) === isReceivable(plan) && before.currencyId === plan.currencyId)) return [];
  const paymentIds = new Set(plan.items.flatMap((item) => [item.id, ...item.transactions.map((link) => link.id)]));
  return [...paymentIds].flatMap((paymentId) => {
    const made = findRecord(db, owner, 'transaction', paymentId ?? '');
    if (!made) return [];
    const { categoryId, ...doc } = made.doc;
    const payment = { id: made.id, amount: textOf(doc.mablagh), tarikh: textOrNull(doc.tarikh), accountId: null };
    const now = transactionOf(db, owner, plan, payment).doc!;
    const isTurned = doc.transactionType !== now.transactionType;
    const { transactionType, currencyId } = now;
    const turned = { ...doc, transactionType, currencyId, categoryId: isTurned ? now.categoryId : categoryId };
    return [{ kind: 'transaction', id: made.id, doc: turned }];
  });
}

/**
 * Who deletes the transaction of a payment takes the payment back, also when the two were only linked; who corrects the
 * amount of one that the payment made corrects the payment. What the bank took besides, such as a penalty, pays nothing.
 */
export function paymentOfTransaction(db: Database, owner: string, id: string, doc: Doc | null): Change[] {
  const made = findRecord(db, owner, 'transaction', id);
  if (!made) return [];
  const [before, written] = [made.doc, doc].map((held) => held && asWritten(Transaction.read({ ...held, id })));
  if (written && before!.mablagh === written.mablagh && before!.currencyId === written.currencyId) return [];
  const isOwn = (link: AghsatItemShare) => link.transactionId === id && (!doc || link.id === id);
  for (const found of listRecords(db, owner, 'aghsat')) {
    const plan = planOf(found);
    const items = plan.items.filter(({ transactions }) => transactions.some(isOwn));
    const [first] = items;
    if (!first) continue;
    const links = items.flatMap(({ transactions }) => transactions.filter(isOwn));
    const without = withoutPayment(plan, links[0]?.id ?? first.id);
    if (!doc) return [changeOfPlan(found, without)];
    const paid = links.reduce((sum, { mablagh }) => sum + readAmount(mablagh), 0);
    const amount = amountWithoutRates(written!.mablagh, written!.currencyId, plan.currencyId) ?? paid;
    if (!(amount > 0) || amount === paid) return [];
    const { description } = first;
    const tarikhPardakht = links[0]!.tarikhPardakht ?? first.tarikhPardakht;
    // A little more or less is still the same installment.
    const settles = items.length === 1 && isPaid(first) && Math.abs(amount - paid) <= paid * slack;
    const payment = { id, amount, tarikhPardakht: tarikhPardakht ?? '', description, settles, transactionId: id };
    return [changeOfPlan(found, withPayment(without, payment, links[0]?.createdAt ?? new Date()))];
  }
  return [];
}

/** One transaction pays one installment, though two phones recognised it at the same time. */
const isTaken = (db: Database, owner: string, transactionId: string) =>
  listRecords(db, owner, 'aghsat').some((found) =>
    planOf(found).items.some(({ transactions }) => transactions.some((link) => link.transactionId === transactionId)),
  );

export interface BookedPayment extends InstallmentPayment {
  /** Null does what the plan says. */
  readonly makesTransaction: boolean | null;
  readonly accountId: string | null;
  readonly categoryId: string | null;
  /** How much had been paid when the person wrote it down, unless that does not matter to them. */
  readonly seenPaid?: number | null;
}

const paidMeanwhile = new Refusal(
  409,
  (t) =>
    t(
      'همین قسط از جای دیگری هم ثبت شده بود.',
      'This installment was recorded elsewhere, too.',
      'سُجّل هذا القسط من مكان آخر أيضًا.',
    ),
  { present: {} },
);

/** Payments belong to a plan also while it is deleted: it may be brought back. */
const changeOfPlan = ({ id, deletedAt }: StoredRecord, plan: Aghsat): Change => ({
  kind: 'aghsat',
  id,
  doc: planDoc(plan),
  ...(deletedAt ? { whileDeleted: true } : { derived: true }),
});

/** Nothing for a payment that arrived before. When its plan was deleted meanwhile, the money was spent all the same. */
export function changesOfPayment(db: Database, owner: string, found: StoredRecord, payment: BookedPayment): Change[] {
  const plan = planOf(found);
  const { id, amount, tarikhPardakht: tarikh, description, categoryId, transactionId: known } = payment;
  if (findPayment(plan, id) || findStored(db, owner, 'transaction', id)) return [];
  // One that another phone deleted paid nothing.
  if (known && (isTaken(db, owner, known) || findStored(db, owner, 'transaction', known)?.deletedAt)) return [];
  if (payment.seenPaid != null && isPaidMeanwhile(plan, amount, payment.seenPaid)) throw paidMeanwhile;
  const makesTransaction = payment.makesTransaction ?? plan.syncTransaction;
  const accountId = payment.accountId ?? plan.hesabBankiId;
  const spent = { id, amount: amountText(amount), tarikh, description, accountId, categoryId };
  const transactions = makesTransaction ? [transactionOf(db, owner, plan, spent)] : [];
  const paid = withPayment(plan, { ...payment, transactionId: makesTransaction ? id : known }, new Date());
  return [changeOfPlan(found, paid), ...transactions];
}

/** Takes back the payment with the transaction that it made; one that it was only linked with stays. */
export function changesOfTakingBack(db: Database, owner: string, paymentId: string): Change[] | undefined {
  for (const found of listStored(db, owner, 'aghsat')) {
    const plan = planOf(found);
    const payment = findPayment(plan, paymentId);
    if (!payment) continue;
    const without = changeOfPlan(found, withoutPayment(plan, paymentId));
    const made = findRecord(db, owner, 'transaction', payment.id);
    return made ? [without, { kind: 'transaction', id: made.id, doc: null }] : [without];
  }
}
