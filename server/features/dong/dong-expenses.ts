// What members of a group paid for each other, and what they pay back.
import { ExpenseTerms, termsOfExpense } from '#core/model/dong/expense-terms.ts';
import { isActiveMember } from '#core/model/dong/members.ts';
import { rialWriter } from '#core/model/dong/rials.ts';
import { hasPayments, remainingOf, takesPart } from '#core/model/dong/standing.ts';
import { canBeSplit } from '#core/model/dong/transactions.ts';
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, listIn, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import { isoText } from '#core/model/record.ts';
import type { DongExpense, DongMember, DongShare } from '#core/model/records/dong.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { forbidden, notFound, Refusal } from '#server/http/refusal.ts';
import { type Person, requirePermission, shortened } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { countMade } from '#server/store/counted.ts';
import type { Database } from '#server/store/database.ts';
import { findRecord } from '#server/store/records.ts';
import { callOf, enterGroup, expensesSeenBy, notifyMembers, renewFor } from './group-access.ts';
import { findExpense, type KeptExpense, removeExpense, saveExpense } from './groups.ts';

/** @param mayBear who can be given a share */
function readShares(sent: unknown, members: readonly DongMember[], mayBear: (member: DongMember) => boolean) {
  // A single bad entry refuses the whole list, since the throw ends the reading before anything is
  // saved.
  const shares = listIn(sent).map((entry): DongShare => {
    const item = docOf(entry);
    // Both ids are looked up among the members of this group, so an unknown or missing one becomes
    // undefined and is refused below.
    const [payer, bearer] = [item.fromDongMemberId, item.toDongMemberId].map((id) =>
      members.find((member) => member.id === id),
    );
    // Where amountOrNull gives null, -1 takes its place and fails the next check. Zero is let
    // through.
    const mablagh = amountOrNull(item.mablagh) ?? -1;
    // Nobody can owe themselves: the part that the payer bears is never sent as a share.
    if (!payer || !bearer || payer === bearer || !Number.isInteger(mablagh) || mablagh < 0) throw unreadableExpense;
    if (!mayBear(payer) || !mayBear(bearer)) throw memberLeft;
    const parties = { fromDongMemberId: payer.id, toDongMemberId: bearer.id };
    // Each share starts unpaid and under a new id, also in an edit, which replaces all the shares.
    // No payment is lost that way, because changeable refuses an expense that has one.
    return { id: newId(), mablagh, ...parties, mablaghPardakhtShode: 0, payments: [] };
  });
  // An expense has exactly one payer. An empty list gives a set of size 0 and is refused here too.
  const payers = new Set(shares.map(({ fromDongMemberId }) => fromDongMemberId));
  if (payers.size !== 1) throw unreadableExpense;
  return shares;
}

/** The whole is more than the shares: it holds what the payer bears himself. */
function readExpense(
  body: unknown,
  members: readonly DongMember[],
  mayBear: (member: DongMember) => boolean,
): Pick<DongExpense, 'title' | 'mablagh' | 'items'> {
  const sent = docOf(body);
  const title = shortened(textOf(sent.title));
  const items = readShares(sent.items, members, mayBear);
  const owed = items.reduce((sum, { mablagh }) => sum + mablagh, 0);
  // Without a whole, the shares make it up: 333333 and 333334 give 666667, and the payer bears
  // nothing. A whole that was sent but can't be read becomes 0 and is refused below.
  const mablagh = sent.mablagh === undefined ? owed : (amountOrNull(sent.mablagh) ?? 0);
  // The last condition keeps the payer's own part from going below zero: shares of 900000 and
  // 100001 don't fit into a whole of 1000000.
  if (!title || !Number.isInteger(mablagh) || mablagh <= 0 || mablagh < owed) throw unreadableExpense;
  return { title, mablagh, items };
}

/** Each can be split once, and only what was spent. */
function checkTransactions(db: Database, owner: string, ids: readonly string[]) {
  // Runs before the expense is saved and stops at the first id that fails, so a list that is good
  // only in part changes nothing.
  for (const id of ids) {
    // Looked up under the owner, so a transaction of somebody else counts as unknown.
    const found = findRecord(db, owner, 'transaction', id);
    if (!found) throw unknownTransaction;
    if (!canBeSplit(Transaction.read({ ...found.doc, id }))) throw alreadySplit;
  }
}

/**
 * Whatever writes here keeps one order: permission, membership and input are checked, then the
 * expense is saved in a transaction, and after that renewFor and the messages follow.
 */
export const groupExpenseRoutes: Routes = (app, server) => {
  const { db } = server;

  app.get('/dong-transaction', ({ person, query }) => {
    const { own } = enterGroup(db, person, textOf(docOf(query)['q[dongId]']));
    // transactionIds name records of whoever entered the expense, so they are left out of what the
    // group gets.
    return { data: expensesSeenBy(db, own).map(({ transactionIds: _, ...expense }) => expense) };
  });

  app.post('/dong-transaction', ({ person, body, sessionId }) => {
    requirePermission(person, 'dong_transaction_create');
    const sent = docOf(body);
    // The sender may choose the id, which is how a repeated request is recognised in the next
    // step. It is then handled by edit, which asks for the update permission as well.
    const id = textOrNull(sent.id) ?? newId();
    // The answer got lost, and the person changed something before trying again.
    if (findExpense(db, id)) return edit(person, id, body, sessionId);
    const { group, members, own } = enterGroup(db, person, textOf(sent.dongId));
    // Who was set aside still gets through enterGroup and can read, but adds nothing new.
    if (!own.isActive) throw forbidden;
    const transactionIds = textListOf(sent.transactionIds);
    checkTransactions(db, person.id, transactionIds);
    const expense: KeptExpense = {
      id,
      dongId: group.id,
      ...readExpense(sent, members, isActiveMember),
      createdAt: new Date().toISOString(),
      createdById: person.id,
      transactionIds,
    };
    // One transaction, so that no expense is kept without being counted.
    db.transaction(() => {
      saveExpense(db, expense);
      countMade(db, person.id, 'dong');
    });
    // Follows the save, so nobody hears of an expense that was not stored.
    renewFor(server, members, sessionId);
    tellOfExpense(expense, members, own);
    return { data: {} };
  });

  /**
   * Tells those for whom it makes a difference.
   * @param before what it was; nothing for a new one
   */
  function tellOfExpense(expense: DongExpense, members: readonly DongMember[], by: DongMember, before?: DongExpense) {
    const { title } = expense;
    // A new title alone tells nobody, as the parts stay equal. A share that goes from 1000000 to
    // 1500000 tells its bearer, and so does being dropped from the expense, since that part falls
    // to noPart.
    const concerned = members.filter(
      (member) =>
        member.id !== by.id &&
        member.status === 'accepted' &&
        !equal(partOf(expense, member), before ? partOf(before, member) : noPart),
    );
    notifyMembers(server, concerned, ({ t, language }, member) => {
      const money = rialWriter(language);
      // The payer reads the whole amount, everybody else their own share.
      const { paid, share } = partOf(expense, member);
      const [whole, own] = [paid, share].map((amount) => money.ofRials(amount));
      const did = before ? t('تغییر داد', 'changed', 'غيّر') : t('ثبت کرد', 'added', 'أضاف');
      return {
        event: 'dong.expense',
        title: before
          ? t('یک هزینه‌ی دنگ تغییر کرد', 'A Dong expense was changed', 'تغيّر مصروف في الدونغ')
          : t('هزینه‌ی تازه در گروه دنگ', 'A new Dong expense', 'مصروف جديد في الدونغ'),
        message:
          paid > 0
            ? t(
                `${callOf(by, t)} «${title}» را ${did}: تو ${whole} پرداخته‌ای.`,
                `${callOf(by, t)} ${did} “${title}”: you paid ${whole}.`,
                `${did} ${callOf(by, t)} «${title}»: دفعت ${whole}.`,
              )
            : t(
                `${callOf(by, t)} «${title}» را ${did}: سهم تو ${own}.`,
                `${callOf(by, t)} ${did} “${title}”: your share is ${own}.`,
                `${did} ${callOf(by, t)} «${title}»: حصتك ${own}.`,
              ),
      };
    });
  }

  /** Whoever manages the group or entered the expense may change it, until somebody has paid. */
  function changeable(person: Person, permission: string, id: string) {
    // The checks go from the general to the particular, and whoever is outside the group stops at
    // enterGroup, before anything is said about payments.
    requirePermission(person, permission);
    const expense = findExpense(db, id);
    if (!expense) throw notFound;
    const { members, own, isManager } = enterGroup(db, person, expense.dongId);
    // A manager passes no matter who entered the expense. Anybody else must have entered it and
    // still be active.
    if (!isManager && (expense.createdById !== person.id || !own.isActive)) throw forbidden;
    // An edit replaces the shares and a deletion removes them, so payments recorded on them would
    // be gone.
    if (hasPayments(expense)) throw paidAlready;
    return { expense, members, own };
  }

  // Serves the edit route and also a create whose id is already stored. The result has to pass the
  // same checks as a new expense.
  function edit(person: Person, id: string, body: unknown, sessionId: string) {
    const { expense, members, own } = changeable(person, 'dong_transaction_update', id);
    const terms = edited(ExpenseTerms, termsOfExpense(expense), docOf(body));
    // Who already takes part may stay in although they are no longer active; otherwise an expense
    // could not be corrected once one of them had left. An inactive member who was not in it
    // before still leads to memberLeft.
    const next = readExpense(terms, members, (member) => isActiveMember(member) || takesPart(expense, member.id));
    // Only title, mablagh and items are replaced. Group, creator, time and transactionIds stay as
    // stored, even if a repeated create brings others.
    db.transaction(() => saveExpense(db, { ...expense, ...next }));
    renewFor(server, members, sessionId);
    // expense still holds the state before the save, so it serves as the comparison.
    tellOfExpense({ ...expense, ...next }, members, own, expense);
    return { data: {} };
  }

  app.post<ById>('/dong-transaction/edit/:id', ({ person, params, body, sessionId }) =>
    edit(person, params.id, body, sessionId),
  );

  app.post<ById>('/dong-transaction/delete/:id', ({ person, params }) => {
    const { expense, members, own } = changeable(person, 'dong_transaction_delete', params.id);
    db.transaction(() => removeExpense(db, expense));
    renewFor(server, members);
    // Nothing is left to compare with, so the measure is noPart: who had paid or owed something
    // hears of the deletion, except the one who did it.
    const concerned = members.filter(
      (member) => member.id !== own.id && member.status === 'accepted' && !equal(partOf(expense, member), noPart),
    );
    notifyMembers(server, concerned, ({ t }) => ({
      event: 'dong.expense',
      title: t('یک هزینه‌ی دنگ حذف شد', 'A Dong expense was deleted', 'حُذف مصروف من الدونغ'),
      message: t(
        `${callOf(own, t)} «${expense.title}» را حذف کرد.`,
        `${callOf(own, t)} deleted “${expense.title}”.`,
        `حذف ${callOf(own, t)} «${expense.title}».`,
      ),
    }));
    return { data: {} };
  });

  app.post<ById>('/dong-transaction/pay/:id', ({ person, params, body, sessionId }) => {
    requirePermission(person, 'dong_transaction_pay');
    const expense = findExpense(db, params.id);
    if (!expense) throw notFound;
    // isActive is not asked here, because who was taken out still owes their shares and must be
    // able to pay them.
    const { members, own } = enterGroup(db, person, expense.dongId);
    // Each payment is checked against the items as the earlier ones left them. With 100 left on a
    // share, 60 and then 50 in one request end in tooMuch, and neither is saved.
    let { items } = expense;
    const payments: Payment[] = [];
    for (const entry of listIn(docOf(body).items)) {
      const payment = readPayment(entry, items, own);
      items = withPayment(items, payment);
      payments.push(payment);
    }
    // Without this, an empty list would be answered as if something had been paid.
    if (payments.length === 0) throw unreadablePayment;
    db.transaction(() => saveExpense(db, { ...expense, items }));
    renewFor(server, members, sessionId);
    for (const { share, mablagh } of payments) {
      // The creditor is the one payer of the expense, so several payments in one request bring the
      // same member several messages.
      const creditor = members.filter(({ id }) => id === share.fromDongMemberId);
      notifyMembers(server, creditor, ({ t, language }) => {
        const amount = rialWriter(language).ofRials(mablagh);
        return {
          event: 'dong.payment',
          type: 'success',
          title: t('دنگت رسید', 'You were paid back', 'استلمت حصتك'),
          message: t(
            `${callOf(own, t)} ${amount} بابت «${expense.title}» پرداخت کرد.`,
            `${callOf(own, t)} paid you ${amount} for “${expense.title}”.`,
            `دفع لك ${callOf(own, t)} ${amount} عن «${expense.title}».`,
          ),
        };
      });
    }
    return { data: {} };
  });
};

/**
 * Has the same keys as the result of partOf, because the two are compared with equal.
 */
const noPart = { paid: 0, share: 0 };

/** What somebody paid of an expense and what they owe of it. */
const partOf = ({ mablagh, items }: DongExpense, { id }: DongMember): typeof noPart => ({
  paid: items.some(({ fromDongMemberId }) => fromDongMemberId === id) ? mablagh : 0,
  share: items.find(({ toDongMemberId }) => toDongMemberId === id)?.mablagh ?? 0,
});

/**
 * A payment that has passed the checks, on its way from readPayment to withPayment and to the
 * message for the creditor.
 */
interface Payment {
  /**
   * The share as it was when the payment was read. Later steps take only its id and its payer from
   * here and add to the current item instead.
   */
  readonly share: DongShare;
  /**
   * In rials, a whole number above zero and no more than what was left.
   */
  readonly mablagh: number;
  readonly payDate: string;
  /**
   * The member who bears the share, as readPayment accepts nobody else.
   */
  readonly by: string;
}

/** The amount is what is paid now, not what was paid in all; that is `paidBefore`, as far as the person knew. */
function readPayment(entry: unknown, items: readonly DongShare[], own: DongMember): Payment {
  const sent = docOf(entry);
  const share = items.find(({ id }) => id === sent.id);
  if (!share) throw notFound;
  // Only the bearer pays a share this way; managing the group makes no difference.
  if (share.toDongMemberId !== own.id) throw forbidden;
  const mablagh = amountOrNull(sent.mablaghPardakhtShode) ?? 0;
  if (!Number.isInteger(mablagh) || mablagh <= 0) throw unreadablePayment;
  // Catches a payment that went through without its answer arriving. After 166667 was recorded,
  // another try that still says 0 was paid before is refused. Where paidBefore is not sent, the
  // check is skipped.
  if (sent.paidBefore !== undefined && amountOrNull(sent.paidBefore) !== share.mablaghPardakhtShode)
    throw paidMeanwhile;
  // Paying exactly what is left is fine. Of 333333 with 166667 paid, 166666 remain, so another
  // 166667 is one too many.
  if (mablagh > remainingOf(share)) throw tooMuch;
  // Without a readable date, the moment of the request counts as the day of payment.
  return { share, mablagh, payDate: isoText(textOf(sent.payDate)) ?? new Date().toISOString(), by: own.id };
}

/**
 * Builds new items and leaves the given ones untouched, so the expense that was read stays as it
 * was if a later payment in the request is refused.
 */
const withPayment = (items: readonly DongShare[], { share, mablagh, payDate, by }: Payment): readonly DongShare[] =>
  items.map((item) => {
    if (item.id !== share.id) return item;
    const payment = { mablagh, payDate, createdAt: new Date().toISOString(), paidByDongMemberId: by };
    // The sum and the list have to grow together: readPayment compares paidBefore with the sum,
    // while the list keeps the single payments.
    return {
      ...item,
      mablaghPardakhtShode: item.mablaghPardakhtShode + mablagh,
      payments: [...item.payments, payment],
    };
  });

/**
 * 422 stands for input that can't be recorded as it was sent, 409 for input that the present state
 * of the group or its records does not allow.
 */
const unreadableExpense = new Refusal(422, (t) =>
  t('این هزینه را نمی‌شود ثبت کرد.', 'This expense can’t be recorded.', 'لا يمكن تسجيل هذا المصروف.'),
);
const memberLeft = new Refusal(409, (t) =>
  t(
    'یکی از شرکت‌کنندگان دیگر در گروه نیست.',
    'One of those who take part is no longer in the group.',
    'أحد المشاركين لم يعد في المجموعة.',
  ),
);
/**
 * Not a 404, since the transaction may still be on its way from the phone and the same request can
 * succeed later.
 */
const unknownTransaction = new Refusal(409, (t) =>
  t(
    'این تراکنش هنوز به سرور نرسیده است. کمی بعد دوباره تلاش کن.',
    'This transaction has not reached the server yet. Please try again shortly.',
    'لم تصل هذه المعاملة إلى الخادم بعد. حاول مرة أخرى بعد قليل.',
  ),
);
/**
 * canBeSplit only says yes or no, so the text does not tell which of its rules was broken.
 */
const alreadySplit = new Refusal(409, (t) =>
  t('این تراکنش را نمی‌شود تقسیم کرد.', 'This transaction can’t be split.', 'لا يمكن تقسيم هذه المعاملة.'),
);
const paidAlready = new Refusal(409, (t) =>
  t(
    'کسی سهمش را پرداخته است؛ این هزینه دیگر تغییر نمی‌کند.',
    'Somebody has paid their share; this expense can’t be changed any more.',
    'دفع أحدهم حصته؛ لم يعد بالإمكان تغيير هذا المصروف.',
  ),
);
const unreadablePayment = new Refusal(422, (t) =>
  t('این مبلغ را نمی‌شود ثبت کرد.', 'This amount can’t be recorded.', 'لا يمكن تسجيل هذا المبلغ.'),
);
/**
 * Asks to look at what is left first, because simply repeating the payment could pay the same debt
 * twice.
 */
const paidMeanwhile = new Refusal(409, (t) =>
  t(
    'پرداختی که نتیجه‌اش به تو نرسیده بود ثبت شده است. ببین چقدر مانده و اگر لازم است دوباره بپرداز.',
    'A payment that you had no answer to was recorded. See what is left, and pay again if you need to.',
    'سُجّلت دفعة لم يصلك ردّ عليها. انظر كم بقي، وادفع مرة أخرى إن لزم.',
  ),
);
const tooMuch = new Refusal(409, (t) =>
  t(
    'این مبلغ از مانده‌ی سهمت بیشتر است.',
    'This is more than what is left of your share.',
    'هذا المبلغ أكبر من المتبقي من حصتك.',
  ),
);
