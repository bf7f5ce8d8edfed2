// Two members are even, or one paid the other a part: what each had paid for the other is set off, and the rest changed hands.
// Either may say so, since many who share a bill have no app.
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

/**
 * Settles what is open between two members, whichever of them asks. The handler computes the net
 * from the expenses, compares it with the net the device saw, and decides between the whole and a
 * part. `everythingBetween` or `partBetween` turns this into a map from share id to amount, from
 * which `paid` makes changed copies of the expenses to be saved. No await stands between reading
 * and saving; with one, another request could change an expense that `saveExpense` then overwrites
 * as a whole.
 */
const changedMeanwhile = new Refusal(409, (t) =>
  t(
    'حساب میان تو و او تغییر کرده است. دوباره ببین چقدر مانده.',
    'What is open between you has changed meanwhile. See what is left.',
    'تغيّر الحساب بينكما في الأثناء. انظر كم بقي.',
  ),
);

/**
 * The expenses of which something is paid, with that payment.
 * @param amounts by the id of the share
 */
const paid = <T extends DongExpense>(expenses: readonly T[], amounts: ReadonlyMap<string, number>, at: string): T[] =>
  expenses
    .filter(({ items }) => items.some(({ id }) => amounts.has(id)))
    .map((expense) => ({
      ...expense,
      items: expense.items.map((share) => {
        const mablagh = amounts.get(share.id);
        if (!mablagh) return share;
        // The payer is whoever owes the share, even if the creditor records the payment.
        const payment = { mablagh, payDate: at, createdAt: at, paidByDongMemberId: share.toDongMemberId };
        const mablaghPardakhtShode = share.mablaghPardakhtShode + mablagh;
        return { ...share, mablaghPardakhtShode, payments: [...share.payments, payment] };
      }),
    }));

/** All that is open between the two. */
const everythingBetween = (expenses: readonly DongExpense[], one: string, other: string) =>
  new Map(
    expenses.flatMap((expense) => openBetween(expense, one, other)).map((share) => [share.id, remainingOf(share)]),
  );

/** So much of what `debtor` owes `creditor`, the oldest first. */
function partBetween(expenses: readonly DongExpense[], debtor: string, creditor: string, amount: number) {
  const amounts = new Map<string, number>();
  let left = amount;
  // `expensesOf` lists the newest first, hence the reversal.
  for (const share of expenses.toReversed().flatMap((expense) => openBetween(expense, debtor, creditor))) {
    if (share.toDongMemberId !== debtor || left === 0) continue;
    // Of 70 over open shares of 50 and 40, the first gets 50 and the second 20; then `left` is 0
    // and later shares are skipped.
    const part = Math.min(left, remainingOf(share));
    amounts.set(share.id, part);
    left -= part;
  }
  return amounts;
}

const unreadableAmount = new Refusal(422, (t) =>
  t(
    'این مبلغ بیشتر از چیزی است که میان تو و او مانده.',
    'This is more than what is open between you.',
    'هذا المبلغ أكبر مما بقي بينكما.',
  ),
);

export const settlingRoutes: Routes = (app, server) => {
  const { db } = server;

  app.post<ById>('/dong-member/settle/:id', ({ person, params, body, sessionId }) => {
    requirePermission(person, 'dong_transaction_pay');
    const { group, members, own } = enterGroup(db, person, groupOfMember(db, params.id) ?? '');
    const other = members.find(({ id }) => id === params.id);
    if (!other || other === own) throw notFound;
    const expenses = expensesOf(db, group.id);
    // Above zero the other owes the one who asks; below zero it is the other way round.
    const net = balanceBetween(expenses, own.id, other.id);
    const sent = docOf(body);
    // Also stops a repeated request: once 40 of a net of 70 is paid, 30 is open, and a second
    // request still naming 70 is refused.
    if (amountOrNull(sent.net) !== net) throw changedMeanwhile;
    const whole = Math.abs(net);
    // Without an amount the whole net counts. An unreadable one becomes 0, which the check below
    // refuses if anything is owed.
    const changedHands = sent.amount === undefined ? whole : (amountOrNull(sent.amount) ?? 0);
    const isPart = changedHands !== whole;
    // With 70 open, 1 to 69 pass as a part and 70 is the whole; 0, 71 and 2.5 are refused.
    if (isPart && !(Number.isInteger(changedHands) && changedHands > 0 && changedHands < whole)) throw unreadableAmount;
    const [debtor, creditor] = net > 0 ? [other.id, own.id] : [own.id, other.id];
    // If one owes 100 and the other 30, the whole closes both shares though only 70 changes hands.
    // A part of 40 goes to the debtor's share alone and leaves 60 against 30, a net of 30.
    const amounts = isPart
      ? partBetween(expenses, debtor, creditor, changedHands)
      : everythingBetween(expenses, debtor, creditor);
    // Either all expenses are saved or none, so that no half of a settlement remains. The time is
    // taken once and is the same in each payment.
    db.transaction(() => {
      for (const expense of paid(expenses, amounts, new Date().toISOString())) saveExpense(db, expense);
    });
    renewFor(server, members, sessionId);
    notifyMembers(server, [other], ({ t, language }) => {
      const amount = rialWriter(language).ofRials(changedHands);
      const by = callOf(own, t);
      return {
        event: 'dong.payment',
        type: 'success',
        title: isPart
          ? t('پرداختی در دنگ ثبت شد', 'A payment was recorded in Dong', 'سُجّلت دفعة في الدونغ')
          : t('حسابتان در دنگ صاف شد', 'You are even in Dong', 'تصفّى حسابكما في الدونغ'),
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
