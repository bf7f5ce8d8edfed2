// Two members are even: what each had paid for the other is set off, and the rest changed hands. Either may say so, since many
// who share a bill have no app.
import { rialWriter } from '#core/model/dong/rials.ts';
import { balanceBetween, openBetween, remainingOf } from '#core/model/dong/standing.ts';
import { docOf } from '#core/model/json.ts';
import type { DongExpense } from '#core/model/records/dong.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { callOf, enterGroup, notifyMembers, renewFor } from './group-access.ts';
import { expensesOf, groupOfMember, saveExpense } from './groups.ts';

const changedMeanwhile = new Refusal(409, (t) =>
  t(
    'حساب میان تو و او تغییر کرده است. دوباره ببین چقدر مانده.',
    'What is open between you has changed meanwhile. See what is left.',
    'تغيّر الحساب بينكما في الأثناء. انظر كم بقي.',
  ),
);

function settled<T extends DongExpense>(expense: T, one: string, other: string, at: string): T {
  const open = new Set(openBetween(expense, one, other).map(({ id }) => id));
  const items = expense.items.map((share) => {
    if (!open.has(share.id)) return share;
    const payment = {
      mablagh: remainingOf(share),
      payDate: at,
      createdAt: at,
      paidByDongMemberId: share.toDongMemberId,
    };
    return { ...share, mablaghPardakhtShode: share.mablagh, payments: [...share.payments, payment] };
  });
  return { ...expense, items };
}

export const settlingRoutes: Routes = (app, server) => {
  const { db } = server;

  app.post<ById>('/dong-member/settle/:id', ({ person, params, body, sessionId }) => {
    requirePermission(person, 'dong_transaction_pay');
    const { group, members, own } = enterGroup(db, person, groupOfMember(db, params.id) ?? '');
    const other = members.find(({ id }) => id === params.id);
    if (!other || other === own) throw notFound;
    const expenses = expensesOf(db, group.id);
    const net = balanceBetween(expenses, own.id, other.id);
    if (amountOrNull(docOf(body).net) !== net) throw changedMeanwhile;
    const at = new Date().toISOString();
    db.transaction(() => {
      for (const expense of expenses) {
        if (openBetween(expense, own.id, other.id).length > 0) saveExpense(db, settled(expense, own.id, other.id, at));
      }
    });
    renewFor(server, members, sessionId);
    notifyMembers(server, [other], ({ t, language }) => {
      const amount = rialWriter(language).ofRials(Math.abs(net));
      const by = callOf(own, t);
      return {
        event: 'dong.payment',
        type: 'success',
        title: t('حسابتان در دنگ صاف شد', 'You are even in Dong', 'تصفّى حسابكما في الدونغ'),
        message:
          net > 0
            ? t(
                `${by} ثبت کرد که ${amount} از تو گرفته است («${group.title}»).`,
                `${by} recorded that you paid them ${amount} (“${group.title}”).`,
                `سجّل ${by} أنه استلم منك ${amount} («${group.title}»).`,
              )
            : t(
                `${by} ثبت کرد که ${amount} به تو داده است («${group.title}»).`,
                `${by} recorded that they paid you ${amount} (“${group.title}”).`,
                `سجّل ${by} أنه دفع لك ${amount} («${group.title}»).`,
              ),
      };
    });
    return { data: {} };
  });
};
