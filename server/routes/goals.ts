// What people ask about their savings goals beside the synchronised records.
import { asStringObjectMap, numberOrNull, textOf } from '#core/model/json.ts';
import { readAmount } from '#core/model/money.ts';
import { unitPrice } from '../goals.ts';
import { findRecord, listRecords } from '../records.ts';
import type { Routes } from '../server.ts';

const daysInMonth = 30;

export const goalRoutes: Routes = (app, { db }) => {
  /** By how many days a purchase puts off what is saved for: the money would have gone to all goals as they are planned. */
  app.post('/hadaf/impact', ({ person, body }) => {
    const { amountRial, categoryId } = asStringObjectMap(body);
    const category = findRecord(db, person.id, 'transaction-category', textOf(categoryId));
    const goals = listRecords(db, person.id, 'hadaf')
      .filter(({ doc }) => doc.vaziat === 'faal')
      .map(({ id, doc }) => ({
        hadafId: id,
        onvan: textOf(doc.onvan),
        monthlyRial: readAmount(doc.mahaneBarname) * unitPrice(db, doc),
      }))
      .filter(({ monthlyRial }) => monthlyRial > 0);
    const savedDaily = goals.reduce((sum, { monthlyRial }) => sum + monthlyRial, 0) / daysInMonth;
    const delayDays = savedDaily > 0 ? Math.round((numberOrNull(amountRial) ?? 0) / savedDaily) : 0;
    return {
      data: {
        large: delayDays > 0,
        // Nobody is told so about a category that they never judged.
        discretionary: Boolean(category?.doc.isNeedSetAt) && category?.doc.isNeed !== true,
        items: goals.map(({ hadafId, onvan }) => ({ hadafId, onvan, delayDays, text: '' })),
      },
    };
  });
};
