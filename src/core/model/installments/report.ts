// The reports on installments: what became of each debt, and what was paid in each month.
import { addMonths, toJalali, type When, type YearMonth } from '../jalali.ts';
import { readAmount } from '../money.ts';
import type { Aghsat } from '../records/aghsat.ts';
import type { AghsatMonthTotal, AghsatSummary } from '../records/aghsat-report.ts';
import { roundAway } from '../round.ts';
import { nextDueDate } from './due-dates.ts';
import { monthNumber } from './due-months.ts';
import {
  asPaid,
  dust,
  installmentPaidRatio,
  isReceivable,
  isSettled,
  planPaid,
  planRemaining,
  planTotal,
} from './plan.ts';

/** Settled debts too. Without a type, those of every type. */
export const installmentSummaries = (plans: readonly Aghsat[], aghsatType?: string | null): AghsatSummary[] =>
  plans.filter((plan) => !isReceivable(plan) && (!aghsatType || plan.aghsatType === aghsatType)).map(summaryOf);

/**
 * The amount left may fall below 0 after an overpayment, while the number of installments left
 * stops at 0. The percentage is not rounded here.
 */
function summaryOf(plan: Aghsat): AghsatSummary {
  // A purchase has no agreed number of installments, and a loan with 0 is treated alike: null,
  // which the number left then takes over.
  const teadadKol = plan.aghsatBanki?.teadadAghsat || null;
  const teadadPardakhtShode = plan.tedadAghsatPardakhtShode;
  return {
    id: plan.id,
    title: plan.title,
    aghsatType: plan.aghsatType,
    mablaghKol: planTotal(plan),
    mablaghPardakhtShode: planPaid(plan),
    mablaghMandeh: planRemaining(plan),
    darasadPishraft: installmentPaidRatio(plan) * 100,
    currencyId: plan.currencyId,
    teadadKol,
    teadadPardakhtShode,
    teadadMandeh: teadadKol && Math.max(teadadKol - teadadPardakhtShode, 0),
    tarikhNextAghsat: nextDueDate(plan)?.toISOString() ?? null,
  };
}

/**
 * Decides from the row alone what isSettled decides from the plan; the two must agree, or one debt
 * would show different progress in a report and elsewhere.
 */
const isSummarySettled = ({ teadadKol, teadadPardakhtShode, ...row }: AghsatSummary): boolean =>
  (teadadKol !== null && teadadKol >= 1 && teadadPardakhtShode >= teadadKol) ||
  row.darasadPishraft >= 100 ||
  row.mablaghMandeh <= dust;

/** Whole percents. Only what is settled has 100. */
const progress = (isOver: boolean, percent: number) => (isOver ? 100 : Math.min(Math.max(roundAway(percent), 0), 99));

/**
 * A loan with 99.7% paid shows 99, not 100, while it is open. One whose installments are all paid
 * shows 100 even if the bank took a little less.
 */
export const summaryProgressPercent = (row: AghsatSummary): number =>
  progress(isSummarySettled(row), row.darasadPishraft);
export const planProgressPercent = (plan: Aghsat): number =>
  progress(isSettled(plan), installmentPaidRatio(plan) * 100);

/** @param inRials knows what an amount was worth on the day of its payment */
export function paymentTotalsByMonth(
  plans: readonly Aghsat[],
  inRials: (amount: number, currencyId: string, when: When) => number | null,
): AghsatMonthTotal[] {
  const months = new Map<number, AghsatMonthTotal>();
  for (const { currencyId, items } of plans.filter((plan) => !isReceivable(plan))) {
    // Split into its parts, so an installment paid in two months adds to both, each with its own
    // amount.
    for (const { tarikhPardakht, mablagh } of asPaid(items)) {
      if (!tarikhPardakht || readAmount(mablagh) <= 0) continue;
      const month = toJalali(tarikhPardakht);
      const held = months.get(monthNumber(month)) ?? emptyMonth(month);
      // Without a rate the payment adds nothing to the total but still counts as an item.
      const rials = inRials(readAmount(mablagh), currencyId, tarikhPardakht) ?? 0;
      const totalAmount = held.totalAmount + rials;
      months.set(monthNumber(month), { ...held, totalAmount, itemCount: held.itemCount + 1 });
    }
  }
  // Months were entered in the order of the plans, so they are sorted by their number.
  return [...months].sort(([a], [b]) => a - b).map(([, total]) => total);
}

const emptyMonth = ({ year, month }: YearMonth): AghsatMonthTotal => ({
  shamsiYear: year,
  shamsiMonth: month,
  totalAmount: 0,
  itemCount: 0,
});

/** The last months up to the newest one with a payment, those without a payment in their places. */
export function latestPaymentMonths(totals: readonly AghsatMonthTotal[], most = 12): AghsatMonthTotal[] {
  const keyOf = ({ shamsiYear: year, shamsiMonth: month }: AghsatMonthTotal) => monthNumber({ year, month });
  const known = new Map(totals.map((total) => [keyOf(total), total]));
  // With no totals these are Infinity and -Infinity; the length of 0 below keeps them from being
  // used.
  const [first, last] = [Math.min(...known.keys()), Math.max(...known.keys())];
  // Payments in months 5 and 8 of a year give 4 places, 6 and 7 being empty. A span of 20 months
  // is cut to the newest 12.
  const length = known.size === 0 ? 0 : Math.min(last - first + 1, most);
  return Array.from({ length }, (_, place) => {
    const key = last - length + 1 + place;
    // Turns the key back into a year and month, which works only as long as monthNumber counts
    // from month 1 of year 0.
    return known.get(key) ?? emptyMonth(addMonths({ year: 0, month: 1 }, key));
  });
}
