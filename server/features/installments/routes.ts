// Payments of installments, and the reports on them.
import { newId } from '#core/model/ids.ts';
import { inCalendar } from '#core/model/installments/due-dates.ts';
import { PaymentOrder } from '#core/model/installments/payment-order.ts';
import { installmentSummaries, paymentTotalsByMonth } from '#core/model/installments/report.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { isoText, requestDateText } from '#core/model/record.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { changeRecords } from '#server/store/changes.ts';
import { entityOf, findRecord, findStored, listRecords } from '#server/store/records.ts';
import { type BookedPayment, changesOfPayment, changesOfTakingBack, planOf } from './installments.ts';

/**
 * Answers the calls that book a payment on an installment plan, take one back, read one plan and
 * report on all plans of a person. Both writes work out their changes and store them with
 * changeRecords in one transaction, so that the changes fit the state they are written to. The
 * reports turn the stored records into plans with planOf and leave the sums to the model.
 */
const kind = 'aghsat';

export const installmentRoutes: Routes = (app, { db }) => {
  // The body is read before the transaction opens, so a payment that cannot be recorded is refused
  // without a look at the plan.
  app.post<{ Params: { planId: string } }>('/aghsat/pardakht/:planId', ({ person, params, body }) => {
    requirePermission(person, 'aghsat_pardakht');
    const payment = readPayment(body);
    db.transaction(() => {
      const found = findStored(db, person.id, kind, params.planId);
      if (!found) throw notFound;
      changeRecords(db, person.id, changesOfPayment(db, person.id, found, payment));
    });
    // An object with an id would tell the device to rename what it still has to send.
    return { data: {} };
  });

  app.post<{ Params: { itemId: string } }>('/aghsat/items/delete/:itemId', ({ person, params }) => {
    requirePermission(person, 'aghsat_pardakht');
    db.transaction(() => {
      const changes = changesOfTakingBack(db, person.id, params.itemId);
      if (!changes) throw notFound;
      changeRecords(db, person.id, changes);
    });
    return { data: {} };
  });

  app.get<ById>('/aghsat/:id', ({ person, params }) => {
    requirePermission(person, 'aghsat_list');
    const found = findRecord(db, person.id, kind, params.id);
    if (!found) throw notFound;
    return { data: entityOf(found) };
  });

  app.get('/aghsat/report/summary', ({ person, query }) => {
    requirePermission(person, 'aghsat_report_summary');
    const plans = listRecords(db, person.id, kind).map(planOf);
    return { data: installmentSummaries(plans, textOf(docOf(query).aghsatType)) };
  });

  // Amounts are turned into rials at the rates of their own time. A date ahead, such as next week,
  // takes the rates of now, and an amount without a rate counts as 0 instead of failing the
  // report.
  app.get('/aghsat/report/monthly', ({ person }) => {
    requirePermission(person, 'aghsat_report_summary');
    const plans = listRecords(db, person.id, kind).map(planOf);
    return {
      data: paymentTotalsByMonth(
        plans,
        (amount, currencyId, when) =>
          ratesAt(db, Math.min(+new Date(when), Date.now())).inRials(amount, currencyId) ?? 0,
      ),
    };
  });
};

/**
 * An amount that cannot be read becomes 0 and is refused together with zero and negative ones, as
 * is a day that is missing or outside the calendar.
 */
function readPayment(body: unknown): BookedPayment {
  const doc = docOf(body);
  const sent = PaymentOrder.read(doc);
  const amount = amountOrNull(sent.mablagh) ?? 0;
  const day = isoText(sent.tarikhPardakht);
  if (!day || !inCalendar(new Date(day)) || amount <= 0) {
    throw new Refusal(422, (t) =>
      t('این پرداخت را نمی‌شود ثبت کرد.', 'This payment can’t be recorded.', 'لا يمكن تسجيل هذه الدفعة.'),
    );
  }
  // The id is itemId, else opId, else a new one: a call sent twice with the same opId names the
  // same payment both times. Where the device insists, seenPaid is null, whatever sum it sent
  // along.
  return {
    id: sent.itemId ?? textOrNull(doc.opId) ?? newId(),
    tarikhPardakht: requestDateText(day),
    amount,
    description: sent.description,
    settles: sent.settles,
    transactionId: sent.transactionId,
    makesTransaction: sent.sabtTarakonesh,
    accountId: sent.hesabBankiId,
    categoryId: sent.categoryId,
    seenPaid: doc.insists === true ? null : amountOrNull(sent.mablaghPardakhtShode),
  };
}
