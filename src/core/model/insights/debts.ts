// What the loans tell: whether a new one fits, what they cost, which to pay off first, and which one ends.
import { dayNumber } from '../day-number.ts';
import { monthlyShare } from '../installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount } from '../installments/plan.ts';
import { buildInstallmentSchedule } from '../installments/schedule.ts';
import { yearMonthOf } from '../jalali.ts';
import { roundDown } from '../plan/split.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { costliestFirst, interestLeft } from './debt-cost.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';

/**
 * Loans the household still pays off itself: not receivable, not settled, and with a title that is
 * more than spaces, as an empty string counts as false in the filter.
 */
const owed = (plans: readonly Aghsat[]) =>
  plans.filter((plan) => !isReceivable(plan) && !isSettled(plan) && plan.title.trim());

/** Of the income, for all installments together. */
const bearable = 0.3;

const newLoan: Finding = {
  code: 'aghsat.affordability',
  tone: 'warn',
  tier: 3,
  find({ facts: { books, advice, today } }) {
    const { pressure, monthlyIncome } = advice.plan;
    if (pressure === null) return;
    return owed(books.plans).flatMap((plan) => {
      // Counts as new only while the first installment is untouched and not past due. One due
      // today (0 days) still passes; one without a known distance falls back to -1 and drops out.
      const [first] = buildInstallmentSchedule(plan, today);
      const isNew = first && first.state !== 'paid' && first.partPaid === 0 && (first.daysToDue ?? -1) >= 0;
      // A monthly amount of 0 falls through to the monthly share. An amount that cannot be turned
      // into rials becomes 0, which the next line drops.
      const monthly = books.rates.inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0;
      if (!isNew || monthly <= 0) return [];
      // The pressure already contains this loan, so nothing is added: 12000k a month on an income
      // of 30000k gives 0.4, told as 40%.
      const dsrAfterPct = pressure * 100;
      const figures = { proposedRial: Math.round(monthly), dsrAfterPct };
      const about = {
        fact: { number: dsrAfterPct, unit: 'pct' },
        evidence: [`aghsat:${plan.id}`],
        ref: plan.id,
        progress: pressure,
      } as const;
      // Exactly 0.3 still fits. The tone and tier given here replace those of the row, because
      // finderOf spreads what is told over them.
      if (pressure <= bearable) {
        return { ...about, tone: 'info', tier: 6, says: say('ins.aghsat.affordability.ok', figures), step: null };
      }
      // The loan is among the regular installments, so it is taken out before asking what room is
      // left. With an income of 30000k and 4000k of other installments, 9000k - 4000k leaves
      // 5000k. No room means no step.
      const maxAffordableRial = roundDown(monthlyIncome * bearable - (advice.regularDues.installments - monthly));
      const step = maxAffordableRial > 0 ? say('ins.aghsat.affordability.action', { maxAffordableRial }) : null;
      return { ...about, says: say('ins.aghsat.affordability', figures), step };
    });
  },
};

/** In percent a year: less is rounding. */
const leastHidden = 3;

const hiddenInterest: Finding = {
  code: 'debt.hidden_apr',
  tone: 'info',
  tier: 5,
  find: ({ facts: { books } }) =>
    costliestFirst(books.plans)
      .filter(({ isHidden, yearlyRate }) => isHidden && yearlyRate >= leastHidden)
      .flatMap(({ plan, title, yearlyRate: aprPct, interest }) => {
        // A loan whose interest comes to nothing in rials, or has no rate, is left out, since the
        // sentence names the cost.
        const costRial = Math.round(books.rates.inRials(interest, plan.currencyId) ?? 0);
        return costRial <= 0
          ? []
          : {
              fact: { number: aprPct, unit: 'pct' } as const,
              says: say('ins.debt.hidden_apr', { title, aprPct, costRial }),
              evidence: [`aghsat:${plan.id}`],
              ref: plan.id,
              approx: true,
            };
      }),
};

/** In percent a year: below it the order makes no difference. */
const leastApart = 3;

const dearestFirst: Finding = {
  code: 'debt.payoff_order',
  tone: 'info',
  tier: 5,
  find({ facts: { books, advice, today } }) {
    const [dearest, next] = costliestFirst(books.plans);
    // Who has nothing left over pays nothing off early.
    if (!dearest || !next || !(advice.capacity && advice.capacity > 0) || advice.shortOn) return;
    // Relies on the list being sorted by falling rate: only the first two are compared, and rates
    // of 20 and 18 percent are too close to call.
    if (dearest.yearlyRate - next.yearlyRate < leastApart) return;
    const { plan, title: firstTitle, yearlyRate: firstAprPct } = dearest;
    const savedRial = roundDown(books.rates.inRials(interestLeft(dearest, today), plan.currencyId) ?? 0);
    if (savedRial <= 0) return;
    return {
      fact: { number: firstAprPct, unit: 'pct' },
      says: say('ins.debt.payoff_order', { firstTitle, firstAprPct }),
      step: say('ins.debt.payoff_order.action', { firstTitle, savedRial }),
      route: `/app/aghsat/${encodeURIComponent(plan.id)}`,
      evidence: [`aghsat:${plan.id}`],
      ref: plan.id,
      approx: true,
    };
  },
};

/** What was paid off in two months frees nothing that anybody had got used to. */
const fewestInstallments = 3;

const endingLoans: Finding = {
  code: 'installments.ending',
  tone: 'positive',
  tier: 4,
  find: ({ facts: { books, advice, today } }) =>
    owed(books.plans).flatMap((plan) => {
      const schedule = buildInstallmentSchedule(plan, today);
      // Takes the first unpaid installment and requires that no other follows. A plan that is
      // fully paid leaves `last` undefined and stops on the next line.
      const [last, ...others] = schedule.filter(({ state }) => state !== 'paid');
      if (!last?.dueDate || others.length > 0 || schedule.length < fewestInstallments) return [];
      const [due, now] = [yearMonthOf(last.dueDate), yearMonthOf(today)];
      // Same month and not yet past: an installment due on the 15th is told on the 10th, but no
      // longer on the 16th.
      const isNow = due.year === now.year && due.month === now.month && dayNumber(last.dueDate) >= dayNumber(today);
      const monthly = monthlyAmount(plan) || monthlyShare(plan);
      const freedRial = Math.round(books.rates.inRials(monthly, plan.currencyId) ?? 0);
      if (!isNow || freedRial <= 0) return [];
      return {
        fact: { number: freedRial, unit: 'rial' } as const,
        says: say('ins.installments.ending', { title: plan.title.trim(), freedRial }),
        step: (advice.capacity ?? -1) >= 0 ? undefined : null,
        evidence: [`aghsat:${plan.id}`],
        ref: plan.id,
      };
    }),
};

/**
 * Sorting by tier keeps this order among equals, so hidden interest precedes the payoff order,
 * both being tier 5.
 */
export const debtFindings: readonly Finding[] = [newLoan, hiddenInterest, dearestFirst, endingLoans];
