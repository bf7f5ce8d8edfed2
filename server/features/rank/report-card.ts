// What the app did for a household in a stretch of time, counted from what really happened.
import { dayNumber } from '#core/model/day-number.ts';
import { goalValue } from '#core/model/goals/value.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { joinedList, type Texts } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { goalsOf, pricesAt } from '#server/features/goals/goals.ts';
import { lastPayment } from '#server/features/installments/paid-off.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Household } from '#server/people/household.ts';
import { listRecords } from '#server/store/records.ts';
import { duesPaidBy, isOnTime, isPutIn } from './deeds.ts';

/**
 * Keyed by the same codes as the counts in reportCard, which looks a text up with a non-null
 * assertion, so a new code there needs an entry here or the call throws. The English wording alone
 * depends on the count, for the singular at 1; Persian and Arabic keep one form.
 */
const texts: Readonly<Record<string, (t: Texts, count: number) => string>> = {
  auto_recorded: (t, count) =>
    t(
      `${count} تراکنش از پیامکِ بانک ثبت شد`,
      `${count} ${count === 1 ? 'transaction' : 'transactions'} recorded from bank SMS`,
      `سُجّلت ${count} معاملات من رسائل البنك`,
    ),
  early_alert: (t, count) =>
    t(
      `${count} سررسید زودتر یادآوری شد`,
      `${count} ${count === 1 ? 'due date' : 'due dates'} reminded early`,
      `ذُكّرت مبكرًا بـ${count} استحقاقات`,
    ),
  due_on_time: (t, count) =>
    t(
      `${count} سررسید سرِ وقت پرداخت شد`,
      `${count} ${count === 1 ? 'due' : 'dues'} paid on time`,
      `استحقاقات دُفعت في وقتها: ${count}`,
    ),
  cash_warning: (t, count) =>
    t(
      `${count} بار قبل از کم آمدنِ پول خبر داده شد`,
      `${count} ${count === 1 ? 'warning' : 'warnings'} before money ran short`,
      `${count} مرات نُبّهت قبل نقص المال`,
    ),
  goal_progress: (t, count) =>
    t(`${count} هدف جلو رفت`, `${count} ${count === 1 ? 'goal' : 'goals'} moved forward`, `تقدّم ${count} أهداف`),
  goal_milestone: (t, count) =>
    t(
      `${count} هدف از نیمه گذشت`,
      `${count} ${count === 1 ? 'goal' : 'goals'} passed the halfway mark`,
      `تجاوزت ${count} أهداف منتصف الطريق`,
    ),
  loan_paid_off: (t, count) =>
    t(`${count} وام تمام شد`, `${count} ${count === 1 ? 'loan' : 'loans'} paid off`, `سُدّد ${count} قروض بالكامل`),
};

/** What it takes to write one down by hand. */
const minutesEach = 0.5;
/**
 * The summary joins the first two lines that remain after zero counts are dropped, so the order of
 * the counts decides what it mentions.
 */
const inSummary = 2;
const halfWay = 0.5;

/**
 * Gathers notices, transactions, paid dues, deposits and loans, reduces each group to one number,
 * and turns the numbers above zero into sentences. The stretch includes from and excludes to, so
 * two cards that meet at a moment do not count the same event twice. The books, goals and prices
 * are taken as of now, even for a stretch long past.
 */
export function reportCard(household: Household, from: number, to: number, now: number): Doc {
  const { db, owner, t } = household;
  const { plans, deposits } = booksFor(household, now);
  // A missing date parses to NaN, and both comparisons with NaN are false, so an undated record
  // falls outside the stretch without a check of its own.
  const isThen = (when: string | null | undefined) => {
    const time = Date.parse(when ?? '');
    return time >= from && time < to;
  };
  const notices = listRecords(db, owner, 'notification').filter(({ doc }) => isThen(textOf(doc.createdAt)));
  // Compares day numbers and not moments: a reminder sent the day before the due date is early,
  // one sent hours ahead on the same day is not. Callers check first that the payload has a due
  // date.
  const isEarly = ({ createdAt, payload }: Doc) => {
    const due = Date.parse(textOf(docOf(payload).dueDate));
    return dayNumber(textOf(createdAt)) < dayNumber(due);
  };
  // Kept in a variable because it feeds two results, the auto_recorded count and the minutes
  // saved.
  const recorded = transactionsBetween(db, owner, new Date(from), new Date(to)).filter(
    ({ source }) => source === 'sms',
  );
  // The order of these members is the order of the lines on the card, and the summary takes its
  // first ones from it. Goals that moved forward go through a Set of hadafId, so three deposits
  // into one goal count as 1.
  const counts: Readonly<Record<string, number>> = {
    auto_recorded: recorded.length,
    early_alert: notices.filter(({ doc }) => textOf(docOf(doc.payload).dueDate) && isEarly(doc)).length,
    due_on_time: duesPaidBy(household, now).filter((paid) => isOnTime(paid) && isThen(new Date(paid.at).toISOString()))
      .length,
    cash_warning: notices.filter(({ doc }) => doc.event === 'cash.forecast_short').length,
    goal_progress: new Set(
      deposits.filter((deposit) => isPutIn(deposit) && isThen(deposit.tarikh)).map(({ hadafId }) => hadafId),
    ).size,
    goal_milestone: goalsOf(db, owner, now).filter(({ goal, deposits: put }) => {
      const priceOf = pricesAt(db, owner, now);
      // Values the goal with the deposits made before the given time, but with today's prices for
      // both ends. A change of price between from and to therefore cannot push a goal over the
      // halfway mark; new deposits must do it.
      const progressBy = (time: number) =>
        goalValue(
          goal,
          put.filter(({ tarikh }) => Date.parse(tarikh) < time),
          priceOf,
        ).progress;
      // Counts the crossing itself: from 0.4 to 0.6 counts, while a goal that stood at 0.5 when
      // the stretch began was past the mark already.
      return progressBy(from) < halfWay && progressBy(to) >= halfWay;
    }).length,
    loan_paid_off: plans.filter((plan) => {
      // The time of the last payment stands for the day the loan ended, so a settled plan counts
      // in the stretch that holds that payment. Plans by which the household receives money are
      // left out.
      const last = lastPayment(plan);
      return isSettled(plan) && !isReceivable(plan) && last >= from && last < to;
    }).length,
  };
  const lines = Object.entries(counts)
    .filter(([, count]) => count > 0)
    .map(([code, count]) => ({ code, count, text: texts[code]!(t, count) }));
  // Half a minute for each recorded transaction, rounded: 5 of them give 2.5 and so 3 minutes.
  // With no lines at all the summary is joined from an empty list.
  return {
    lines,
    minutesSaved: Math.round(recorded.length * minutesEach),
    // Nobody can tell yet what an advice that was followed has saved.
    realisedSavingRial: 0,
    summary: joinedList(
      t,
      lines.slice(0, inSummary).map(({ text }) => text),
    ),
  };
}
