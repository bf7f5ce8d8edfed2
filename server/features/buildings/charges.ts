// What a building spends and takes in, what each unit owes of it, and how that is paid: the payer says so, the manager
// confirms.
import { rialWriter } from '#core/model/dong/rials.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import { imageTypeOf } from '#core/model/image-type.ts';
import { jalaliMonthEnd, yearMonthOf } from '#core/model/jalali.ts';
import { docOf, listIn, textOf } from '#core/model/json.ts';
import { type Building, type BuildingFund, BuildingTransaction } from '#core/model/records/building.ts';
import type { News } from '#server/api/notifications.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { harmless } from '#server/http/files.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import type { Household } from '#server/people/household.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { bytesOfAttachment, removeAttachment } from '#server/store/attachments.ts';
import { countMade } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { enterBuilding, managedBuilding, peopleIn, renewFor, tell } from './access.ts';
import { findPart, idForNew, partsOf, removeTransaction } from './buildings.ts';
import { checkCharge } from './routes.ts';
import {
  charge,
  chargesOfPerson,
  findShare,
  type KeptShare,
  noteIssue,
  paidIn,
  paymentsIn,
  setShare,
  sharesIn,
  wasIssued,
} from './shares.ts';

/**
 * Serves new and changed transactions alike: a new one is an edit of an empty transaction that has
 * just its id. The id is taken from what is present, so the body cannot change it.
 */
function readTransaction(db: Database, buildingId: string, present: BuildingTransaction, sent: unknown) {
  const { distributionType, units, ...rest } = edited(BuildingTransaction, present, docOf(sent));
  // Typed shares count for 'custom' alone; any other distribution is kept without them. A share of
  // 0 is dropped, so that unit owes nothing and gets no share.
  const transaction = {
    ...rest,
    id: present.id,
    distributionType,
    units: distributionType === 'custom' ? units.filter(({ mablagh }) => mablagh > 0) : [],
  };
  checkCharge(db, buildingId, transaction);
  // Who paid for a unit that is gone by now still did.
  const isNew = !equal(transaction.units, present.units) || transaction.mablagh !== present.mablagh;
  // With shares and amount unchanged the check is left out. It would refuse a mere correction of
  // the description once one of the units had been removed, as findPart no longer finds that unit.
  if (distributionType === 'custom' && isNew) checkTypedShares(db, buildingId, transaction);
  return transaction;
}

/** Each of a unit of the building, and together the whole. */
function checkTypedShares(db: Database, buildingId: string, { mablagh, units }: BuildingTransaction) {
  // A unit that exists but belongs to another building is refused like one that does not exist.
  const isThere = ({ unitId }: { unitId: string }) => findPart(db, 'unit', unitId)?.buildingId === buildingId;
  const sum = units.reduce((total, share) => total + share.mablagh, 0);
  // Compared to the rial, with no tolerance: 1,000,000, 2,000,000 and 2,999,999 do not make
  // 6,000,000. An empty list sums to 0 and so fails for any other amount.
  if (sum !== mablagh || !units.every((share) => Number.isInteger(share.mablagh) && isThere(share))) throw uneven;
}

export const buildingChargeRoutes: Routes = (app, server) => {
  const { db } = server;
  // Reads the people at the moment of the call, so it tells those who belong to the building after
  // the change.
  const renew = (building: Building, exceptSession?: string) => renewFor(server, peopleIn(db, building), exceptSession);

  app.get<ById>('/building/:id/fund', ({ person, params }) => {
    managedBuilding(db, person, params.id);
    // Adds up the transactions of one type by their whole amounts, whether or not the units have
    // paid yet; what was paid comes from paidIn.
    const sumOf = (wanted: 'hazine' | 'daramad') =>
      partsOf(db, params.id, 'transaction').reduce(
        (sum, { type, mablagh }) => (type === wanted ? sum + mablagh : sum),
        0,
      );
    const fund: BuildingFund = { ...paidIn(db, params.id), expense: sumOf('hazine'), income: sumOf('daramad') };
    return { data: fund };
  });

  app.get<ById>('/building/:id/transaction', ({ person, params }) => {
    const { isManager } = enterBuilding(db, person, params.id);
    // The latest date first; partsOf gives them in the order in which they were entered, which may
    // differ when something is entered late.
    const transactions = partsOf(db, params.id, 'transaction').toSorted(
      (a, b) => Date.parse(b.tarikh ?? '') - Date.parse(a.tarikh ?? ''),
    );
    // What the neighbours pay is the manager's business.
    if (!isManager) return { data: transactions.map((transaction) => ({ ...transaction, units: [] })) };
    // Read once for the whole building and then handed out by transaction; one without payments
    // gets an empty list.
    const payments = paymentsIn(db, params.id);
    return { data: transactions.map((one) => ({ ...one, payments: payments.get(one.id) ?? [] })) };
  });

  app.post<ById>('/building/:id/transaction', ({ person, params, body, sessionId }) => {
    // An id that is already a transaction makes this an edit. That has to be settled before
    // idForNew, which would find the id taken and give out another, leaving the charge twice.
    const sent = textOf(docOf(body).id);
    // The answer got lost, and the person changed something before trying again.
    if (findPart(db, 'transaction', sent)) return edit(person, sent, body, sessionId);
    const building = managedBuilding(db, person, params.id, 'building_transaction_create');
    const id = idForNew(db, body);
    const transaction = readTransaction(db, building.id, BuildingTransaction.read({ id }), body);
    // The transaction with its shares and the count of what the person made are kept together or
    // not at all.
    db.transaction(() => {
      charge(db, building, transaction);
      countMade(db, person.id, 'building');
    });
    renew(building, sessionId);
    return { data: {} };
  });

  // Shared by the edit route and by a repeated creation. The building is the one in which the
  // transaction is kept, so the id in the path of a creation has no say here.
  function edit(person: Person, id: string, body: unknown, sessionId: string) {
    const found = findPart(db, 'transaction', id);
    if (!found) throw notFound;
    const building = managedBuilding(db, person, found.buildingId, 'building_transaction_update');
    const transaction = readTransaction(db, building.id, found.part, body);
    // The kept version goes along, so that charge can tell what is changing: once a share is paid,
    // a new description passes and a new amount is refused.
    db.transaction(() => charge(db, building, transaction, found.part));
    renew(building, sessionId);
    return { data: {} };
  }

  app.post<ById>('/building/transaction/edit/:id', ({ person, params, body, sessionId }) =>
    edit(person, params.id, body, sessionId),
  );

  /** Takes the payments along of which the manager was warned, and no others. Whoever paid is told. */
  app.post<ById>('/building/transaction/delete/:id', ({ person, params, body }) => {
    const found = findPart(db, 'transaction', params.id);
    if (!found) throw notFound;
    const building = managedBuilding(db, person, found.buildingId, 'building_transaction_delete');
    // Whatever is not 'pending' counts, so also a payment that still waits for the manager's
    // confirmation.
    const paid = sharesIn(db, params.id).filter(({ status }) => status !== 'pending');
    const { paymentIds } = docOf(body);
    const known = new Set(listIn(paymentIds));
    // If the manager was warned of payment A and B came in since, B is not among the ids and
    // nothing is deleted. Ids too many do no harm, and where nobody paid the list may be missing.
    if (!paid.every(({ id }) => known.has(id))) throw paidMeanwhile;
    db.transaction(() => removeTransaction(db, params.id));
    renew(building);
    const title = found.part.description ?? found.part.category?.name ?? '';
    // Works on the shares read before the deletion, as they are gone by now. Who paid for two
    // units is told of each.
    for (const share of paid)
      tellPayer(building, share, person, (household) => goneNews(household, title, building, share));
    return { data: {} };
  });

  app.get<ById>('/building/transaction/:id/units', ({ person, params }) => {
    const found = findPart(db, 'transaction', params.id);
    if (!found) throw notFound;
    const { isManager } = enterBuilding(db, person, found.buildingId);
    // A neighbour gets the shares they are to pay themselves, perhaps none; the manager gets them
    // all.
    return { data: sharesIn(db, params.id).filter(({ payerUserId }) => isManager || payerUserId === person.id) };
  });

  app.post<ById>('/building/recurring-charge/:id/issue', ({ person, params, sessionId }) => {
    const found = findPart(db, 'recurring-charge', params.id);
    if (!found) throw notFound;
    const building = managedBuilding(db, person, found.buildingId, 'building_transaction_create');
    // What is left over as terms, such as amount, category and distribution, becomes the
    // transaction. The charge's own id is kept apart, since the transaction needs one of its own.
    const { id: chargeId, title, active, ...terms } = found.part;
    if (!active) throw unreadable(422);
    const now = new Date();
    // Issued once a month at most. This comes before anything is written, so a second press of the
    // button changes nothing.
    if (wasIssued(db, chargeId, now)) throw issuedAlready;
    if (partsOf(db, building.id, 'unit').length === 0) throw noUnits;
    const id = newId();
    // Dated now and due at the end of the current month of the Jalali calendar, however few days
    // are left of it.
    const [tarikh, dueDate] = [now.toISOString(), jalaliMonthEnd(yearMonthOf(now)).toISOString()];
    // The charge and the note of its issue belong together: without the note the same month could
    // be charged twice. The note names the transaction, so deleting that frees the month again.
    db.transaction(() => {
      charge(db, building, { ...terms, id, tarikh, dueDate, description: title, units: [], payments: [] });
      noteIssue(db, chargeId, id, now);
    });
    renew(building, sessionId);
    return { data: {} };
  });

  // Goes by the person and not by a building, so one list covers every building in which they owe
  // something.
  app.get('/building/my-pending-payments', ({ person }) => ({ data: chargesOfPerson(db, person.id) }));

  app.post<ById>('/building/transaction-unit/pay/:id', ({ person, params, sessionId }) => {
    requirePermission(person, 'building_transaction_unit_pay');
    const share = findShare(db, params.id);
    // An unknown share, one without a payer and one of somebody else are all refused alike, so
    // nobody learns which ids exist.
    if (share?.payerUserId !== person.id) throw notFound;
    // Also makes sure that the payer still belongs to the building.
    const { building, isManager } = enterBuilding(db, person, share.buildingId);
    // Said before: the answer got lost.
    if (share.status !== 'pending') return { data: {} };
    // Saying so does not make it paid: the share waits until the manager confirms, and from now on
    // names who paid.
    setShare(db, share.id, 'waiting_confirmation', person.id);
    renew(building, sessionId);
    // A manager who pays for a unit of their own needs no news of it, but still has to confirm.
    if (!isManager) {
      tell(server, building.managerUserId, ({ t, language }) => ({
        event: 'building.payment',
        payload: { buildingId: building.id, transactionId: share.transactionId },
        title: t('یک پرداخت را تأیید کن', 'A payment to confirm', 'دفعة بانتظار تأكيدك'),
        message: t(
          `واحد ${numberOf(share)} «${building.name}» پرداخت ${amountOf(share, language)} را اعلام کرد.`,
          `Unit ${numberOf(share)} of “${building.name}” says that it paid ${amountOf(share, language)}.`,
          `أعلنت الوحدة ${numberOf(share)} في «${building.name}» دفع ${amountOf(share, language)}.`,
        ),
      }));
    }
    return { data: {} };
  });

  /** The share with its building, for who manages it. */
  function reviewed(person: Person, id: string) {
    const share = findShare(db, id);
    if (!share) throw notFound;
    // The share leads to its building, and there the person must be the manager and hold the
    // permission.
    return { share, building: managedBuilding(db, person, share.buildingId, 'building_transaction_unit_confirm') };
  }

  app.post<ById>('/building/transaction-unit/confirm/:id', ({ person, params, sessionId }) => {
    const { share, building } = reviewed(person, params.id);
    // A repeated confirmation is answered as done, before the refusal below and without telling
    // the payer again.
    if (share.status === 'paid') return { data: {} };
    if (share.status === 'pending') throw notDeclared;
    // Hands on the payer that the share already names, so confirming does not change who paid.
    setShare(db, share.id, 'paid', share.payerUserId);
    renew(building, sessionId);
    tellPayer(building, share, person, ({ t, language }) => ({
      event: 'building.payment_confirmed',
      type: 'success',
      title: t('پرداختت تأیید شد', 'Your payment was confirmed', 'تم تأكيد دفعتك'),
      message: t(
        `مدیر «${building.name}» پرداخت ${amountOf(share, language)} را تأیید کرد.`,
        `The manager of “${building.name}” confirmed your payment of ${amountOf(share, language)}.`,
        `أكّد مدير «${building.name}» دفعتك بقيمة ${amountOf(share, language)}.`,
      ),
    }));
    return { data: {} };
  });

  app.post<ById>('/building/transaction-unit/reject/:id', ({ person, params, body, sessionId }) => {
    const { share, building } = reviewed(person, params.id);
    const reason = textOf(docOf(body).reason).slice(0, 500);
    // The payer is to read why, so a reason of fewer than three characters is refused; a long one
    // was cut to 500 above.
    if (reason.length < 3) throw unreadable(422);
    // A share that is already paid cannot be rejected, and neither can one for which no payment
    // was declared.
    if (share.status !== 'waiting_confirmation') throw notDeclared;
    // The status and the receipt change together; otherwise a share that is unpaid again could
    // still show the old receipt.
    db.transaction(() => {
      setShare(db, share.id, 'pending', null);
      // The next payment is shown by a receipt of its own.
      if (share.receiptId) removeAttachment(db, share.receiptId);
    });
    renew(building, sessionId);
    // The share was read before the payer was cleared in the database, so it still says whom to
    // tell.
    tellPayer(building, share, person, ({ t, language }) => ({
      event: 'building.payment_rejected',
      type: 'warning',
      title: t('پرداختت تأیید نشد', 'Your payment was not confirmed', 'لم تُؤكَّد دفعتك'),
      message: t(
        `${amountOf(share, language)} برای «${building.name}» دوباره پرداخت‌نشده است. دلیل مدیر: ${reason}`,
        `${amountOf(share, language)} for “${building.name}” is unpaid again. The manager’s reason: ${reason}`,
        `عاد مبلغ ${amountOf(share, language)} في «${building.name}» غير مدفوع. سبب المدير: ${reason}`,
      ),
    }));
    return { data: {} };
  });

  /** Nobody hears of a building that they have left, or of what they did themselves. */
  function tellPayer(building: Building, share: KeptShare, by: Person, newsFor: Parameters<typeof tell>[2]) {
    const { payerUserId } = share;
    // Membership is looked up now, so a payer who moved out after paying gets no news of the
    // building.
    if (!payerUserId || payerUserId === by.id || !peopleIn(db, building).has(payerUserId)) return;
    // Adds the payload for all three kinds of news, so their writers leave it out.
    tell(server, payerUserId, (household) => ({ ...newsFor(household), payload: { buildingId: building.id } }));
  }

  /** For the payer and the manager. */
  app.get<ById>('/building/transaction-unit/:id/receipt', ({ person, params }, reply) => {
    const share = findShare(db, params.id);
    if (!share?.receiptId) throw notFound;
    const { isManager } = enterBuilding(db, person, share.buildingId);
    // A neighbour is told that there is no receipt, not that it is kept from them.
    if (!isManager && share.payerUserId !== person.id) throw notFound;
    const bytes = bytesOfAttachment(db, share.receiptId);
    // The type is read from the bytes themselves, not from a name or a type given when the file
    // was sent.
    return reply.type(imageTypeOf(bytes)!.mime).headers(harmless).send(Buffer.from(bytes));
  });
};

/**
 * Written from the share as it was before the deletion, with the amount, since the payer can no
 * longer look it up.
 */
const goneNews = (
  { t, language }: Household,
  title: string,
  building: Building,
  share: KeptShare,
): Omit<News, 'payload'> => ({
  event: 'building.charge_deleted',
  type: 'warning',
  title: t('شارژی که پرداخته بودی حذف شد', 'A charge that you paid was deleted', 'حُذفت رسوم كنت قد دفعتها'),
  message: t(
    `مدیر «${building.name}» «${title}» را حذف کرد. ${amountOf(share, language)} برایش پرداخته بودی؛ درباره‌ی این پول با مدیر هماهنگ کن.`,
    `The manager of “${building.name}” deleted “${title}”. You had paid ${amountOf(share, language)} for it; agree with the manager on that money.`,
    `حذف مدير «${building.name}» «${title}». كنت قد دفعت لها ${amountOf(share, language)}؛ اتفق مع المدير بشأن هذا المبلغ.`,
  ),
});

/**
 * Falls back to 0 where the share comes without its unit, so that the message can still be
 * written.
 */
const numberOf = ({ unit }: KeptShare) => unit?.unitNumber ?? 0;
/**
 * Written in the language of whoever reads the message, not of whoever caused it; in English
 * 3000000 reads 3,000,000.
 */
const amountOf = ({ mablagh }: KeptShare, language: Parameters<typeof rialWriter>[0]) =>
  rialWriter(language).ofRials(mablagh);

/**
 * Also the answer to a share that is no whole number or whose unit is not in the building.
 */
const uneven = new Refusal(422, (t) =>
  t(
    'جمع سهم‌ها باید برابر مبلغ باشد.',
    'The shares have to make up the whole amount.',
    'يجب أن يساوي مجموع الحصص المبلغ كله.',
  ),
);
/**
 * Deleting once more succeeds when the ids sent then include the new payment.
 */
const paidMeanwhile = new Refusal(409, (t) =>
  t(
    'در این میان پرداختی برای این تراکنش ثبت شد. اگر هنوز می‌خواهی حذفش کنی، دوباره حذف کن.',
    'A payment was recorded for this transaction in the meantime. If you still want to delete it, delete it once more.',
    'سُجّلت في هذه الأثناء دفعة لهذه المعاملة. إن كنت لا تزال تريد حذفها، فاحذفها مرة أخرى.',
  ),
);
/**
 * The advice holds because removeTransaction also removes the note of the issue.
 */
const issuedAlready = new Refusal(409, (t) =>
  t(
    'این شارژ برای این ماه صادر شده است. اگر اشتباه بود، اول تراکنشش را حذف کن.',
    'This charge was already issued this month. If that was a mistake, delete its transaction first.',
    'صدرت هذه الرسوم لهذا الشهر من قبل. إن كان ذلك خطأ، فاحذف معاملتها أولًا.',
  ),
);
/**
 * There would be nobody to divide the charge among, and the month would be used up for nothing.
 */
const noUnits = new Refusal(409, (t) =>
  t(
    'ساختمان هنوز واحدی ندارد. اول واحدها را ثبت کن.',
    'The building has no units yet. Add them first.',
    'لا توجد وحدات في المبنى بعد. أضفها أولًا.',
  ),
);
/**
 * Thrown when a share that nobody declared as paid is confirmed, and when one that is not waiting
 * is rejected.
 */
const notDeclared = new Refusal(409, (t) =>
  t(
    'این پرداخت دیگر در انتظار تأیید نیست.',
    'This payment isn’t waiting for confirmation any more.',
    'لم تعد هذه الدفعة بانتظار التأكيد.',
  ),
);
