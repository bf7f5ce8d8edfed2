// What people say about the balance of an account, beside the transactions that move it.
import { docOf, textOf } from '#core/model/json.ts';
import { isoText, requestDateText } from '#core/model/record.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { refresh } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { stateBalance, unstateBalance } from './ledger.ts';

const kind = 'hesab-banki';

export const bankAccountRoutes: Routes = (app, { db }) => {
  app.post<ById>('/hesab-banki/adjust-balance/:id', ({ person, params, body }) => {
    const { targetBalance, targetBalanceArzi, tarikh } = docOf(body);
    const id = editableAccount(db, person, params.id);
    const rials = Math.round(amountOf(targetBalance));
    const own = targetBalanceArzi == null ? null : amountOf(targetBalanceArzi);
    const at = tarikh == null ? undefined : momentOf(tarikh);
    db.transaction(() => {
      // Without a date it takes back the last correction, so that what happened since stays in the balance.
      if (at || !unstateBalance(db, person.id, id)) {
        stateBalance(db, person.id, id, { rials, own, at: at ?? new Date().toISOString() });
      }
      refresh(db, person.id, { kind, id });
    });
    return { data: {} };
  });

  // Only kept: whether the balance follows what the bank wrote is the person's own choice.
  app.post('/hesab-banki/reported-balance', ({ person, body }) => {
    const { accountId, balanceRial, at, source } = docOf(body);
    const id = editableAccount(db, person, accountId);
    const report = { balanceRial: Math.round(amountOf(balanceRial)), at: momentOf(at), source: textOf(source) };
    const name = `reported-balance/${id}`;
    const earlier = docOf(findSetting(db, person.id, name)?.value);
    // Reports that waited on a phone may arrive after newer ones.
    if (textOf(earlier.at) <= report.at) writeSetting(db, person.id, name, report);
    return { data: {} };
  });
};

function editableAccount(db: Database, person: Person, sentId: unknown): string {
  const id = textOf(sentId);
  requirePermission(person, 'hesab_banki_update');
  if (!findRecord(db, person.id, kind, id)) throw notFound;
  return id;
}

function amountOf(sent: unknown): number {
  const amount = amountOrNull(sent);
  if (amount === null) throw unreadableBalance;
  return amount;
}

/** In UTC, the form in which moments can be compared as texts. */
function momentOf(sent: unknown): string {
  const moment = isoText(textOf(sent));
  if (!moment) throw unreadableBalance;
  return requestDateText(moment);
}

const unreadableBalance = new Refusal(422, (t) =>
  t('این موجودی را نمی‌شود ثبت کرد.', 'This balance can’t be recorded.', 'لا يمكن تسجيل هذا الرصيد.'),
);
