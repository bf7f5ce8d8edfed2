// Loans, cheques, debts and what is paid again and again, with the figures by which they can be put in order.
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { duesUntil } from '../../once.ts';
import { debtsOf } from '../debts.ts';
import { dayOfDue, inRialsOf } from '../due-query.ts';
import type { Kind } from './ranked.ts';

/**
 * Days to look ahead, about ten years. The end of a loan and the day of a debt are both looked for
 * inside this span, so a shorter one would make a long loan seem to end early.
 */
const farAhead = 3650;

/**
 * Given ids replace the usual choice altogether: plans that are receivable or settled are then
 * ranked too, and an empty set gives no plans at all. Without ids the plans still to be paid by
 * the household are taken.
 */
export function rankedLoans(basis: Basis, isInstallment: boolean, ids?: ReadonlySet<string>): Kind {
  const { recordsOf, now, money, language, t } = basis;
  const open = recordsOf('aghsat', Aghsat).filter((plan) =>
    ids ? ids.has(plan.id) : !isReceivable(plan) && !isSettled(plan),
  );
  // Read once here and used by the "ends" measure for each open plan. The sums in the other
  // measures come from the plan itself.
  const dues = duesUntil(basis, startOfDay(now, farAhead));
  // Plans in different currencies can be put in one order only in rials. Where no rials can be
  // worked out the plan counts as 0 and stays in the list.
  const inRials = (plan: Aghsat, amount: number) => inRialsOf(basis)(amount, plan.currencyId) ?? 0;
  // Gives back a function, so the sums are worked out when the measure is asked for and not when
  // the Kind is built.
  const bySum = (sumOf: (plan: Aghsat) => number) => () =>
    open.map((plan) => {
      const rials = inRials(plan, sumOf(plan));
      return { name: plan.title, value: rials, text: money.ofRials(rials) };
    });
  // For installments a measure by the monthly sum is put ahead of the one by what remains. Where
  // monthlyAmount gives 0, monthlyShare is used in its place.
  return {
    title: ['اقساط', 'Installments', 'الأقساط'],
    route: '/app/aghsat',
    source: 'list_installments',
    measures: [
      [
        'ends/soonest/latest ?ends ?when ?future !late !sum',
        () =>
          open.flatMap((plan) => {
            // The last due of a plan is its end, which holds as long as duesUntil gives the dues
            // in order of date.
            const last = dues.findLast(({ kind, id }) => kind === 'aghsat' && id === plan.id);
            const end = last && formatJalaliMonthYear(yearMonthOf(last.date), language);
            // A plan without a due in the span is left out. A value of 0 would make it the soonest
            // of all.
            return last && end ? [{ name: plan.title, value: dayNumber(last.date), text: end }] : [];
          }),
      ],
      [
        'profit',
        () =>
          open.flatMap(({ title, aghsatBanki }) => {
            // Plans without bank details or with a rate of 0 drop out below, so the least profit
            // is the lowest one that is really charged.
            const value = readAmount(aghsatBanki?.soodDarsad);
            const text = formatPercent(value, language);
            return value > 0
              ? [{ name: title, value, text: t(`سالی ${text}`, `${text} a year`, `${text} سنويًا`) }]
              : [];
          }),
      ],
      ...(isInstallment
        ? ([['most/more/least/less !left !owing', bySum((plan) => monthlyAmount(plan) || monthlyShare(plan))]] as const)
        : []),
      ['most/more/least/less ?left ?owing', bySum(planRemaining)],
    ],
  };
}

export function rankedCheques(basis: Basis): Kind {
  const { recordsOf, money, now, t } = basis;
  const all = recordsOf('chek', Chek).filter((cheque) => !isChequeSettled(cheque));
  const toPay = all.filter((cheque) => !isChequeReceived(cheque));
  // What has to be paid stays however late it is, but what is to be received stays only from today
  // on. With a due day of yesterday, a cheque to pay still ranks as the soonest, while one to
  // receive is gone.
  const ahead = all.filter((cheque) => !isChequeReceived(cheque) || dayNumber(cheque.tarikhSarRasid) >= dayNumber(now));
  const by = (cheques: readonly Chek[], valueOfOne: (cheque: Chek) => number) => () =>
    cheques.map((cheque) => {
      // This compares the array itself, not what is in it: the list by date mixes both directions
      // and needs the mark, and toPay has no received cheques. A copy of ahead passed to by would
      // lose the mark.
      const toUs = cheques === ahead && isChequeReceived(cheque) && t('به تو می‌رسد', 'comes to you', 'يصلك');
      return {
        name: chequeName(cheque),
        value: valueOfOne(cheque),
        text: `${money.own(cheque.mablagh, cheque.currencyId)}، ${dayOfDue(basis, cheque.tarikhSarRasid)}${toUs ? ` (${toUs})` : ''}`,
      };
    });
  return {
    title: ['چک‌ها', 'Cheques', 'الشيكات'],
    route: '/app/chek',
    source: 'list_cheques',
    measures: [
      ['soonest/latest ?when ?dues ?planned', by(ahead, ({ tarikhSarRasid }) => dayNumber(tarikhSarRasid))],
      ['most/more/least/less ?dues ?issued', by(toPay, (cheque) => chequeInRials(cheque, inRialsOf(basis)))],
    ],
  };
}

/** What is owed to people, by when it has to be paid back. */
export function rankedDebts(basis: Basis): Kind {
  const { now, money } = basis;
  // A loan to be paid is a debt here as well, so both kinds are kept, but only where money goes
  // out.
  const due = duesUntil(basis, startOfDay(now, farAhead)).filter(
    ({ kind, flow }) => flow === 'out' && (kind === 'talab' || kind === 'aghsat'),
  );
  // Keeps the nearest due of each id, because a later entry overwrites an earlier one in a Map.
  // Dues A on day 10, B on 12 and A on 40 are reversed to A40, B12, A10, and A ends with day 10.
  // The result is not sorted by date, so the order has to come from value.
  const first = [...new Map(due.toReversed().map((one) => [one.id, one])).values()];
  // The two measures read different lists: dates come from the dues and sums from debtsOf. A name
  // in one need not be in the other.
  return {
    title: ['بدهی و طلب', 'Debts', 'الديون'],
    route: '/app/talab',
    source: 'list_dong_balances',
    measures: [
      [
        'soonest/latest ?must ?may ?who ?when',
        () =>
          first.map((one) => ({
            name: one.title ?? '',
            value: dayNumber(one.date),
            text: `${money.own(one.amount, one.currencyId)}، ${dayOfDue(basis, one.date)}`,
          })),
      ],
      [
        'most/more/least/less ?must ?may ?who ?left',
        () => debtsOf(basis).map(({ name, rials }) => ({ name, value: rials, text: money.ofRials(rials) })),
      ],
    ],
  };
}

/** What is paid again and again. */
export function rankedRules(basis: Basis): Kind {
  const { recordsOf, now, money } = basis;
  // Grouped once, so that each rule finds its own payments without going through all transactions
  // again. Those that belong to no rule land under a key that is not looked up.
  const payments = Map.groupBy(booksFor(basis, now).transactions, ({ recurringTransactionId: id }) => id);
  return {
    title: ['تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'],
    route: '/app/recurring',
    source: 'list_recurring',
    measures: [
      [
        'most/more/least/less ?recurring ?aMonth ?spending ?dues',
        () =>
          recordsOf('recurring-transaction', RecurringTransaction)
            .filter((rule) => rule.transactionType === 'hazine' && !isRuleEnded(rule))
            .map((rule) => {
              // A rule that was not paid yet passes an empty list, and the expected amount then
              // rests on the rule alone. The order goes by rials, while the text keeps the rule's
              // own currency.
              const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
              return {
                name: rule.title?.trim() ?? '',
                value: inRialsOf(basis)(amount, currencyId) ?? 0,
                text: money.own(amount, currencyId),
              };
            }),
      ],
    ],
  };
}
