// When installments fall due. Months are counted from the first one, so that what is due on a 31st is due on it again
// after the short months.
import { startOfDay } from '../day-number.ts';
import { addJalaliMonths, addMonths, jalaliMonthLength, jalaliToDate, toJalali, type When } from '../jalali.ts';
import type { Aghsat, AghsatBanki, AghsatShakhs } from '../records/aghsat.ts';
import { daysBetween, isSettled } from './plan.ts';

type Rhythm = Pick<AghsatBanki, 'tarikhAvalinSarresid' | 'bazPardakhtType' | 'bazPardakhtValue'>;

/** The calendar ends somewhere, and whoever types an interval of 99,999 days gets there. */
const farthest = 900;
export const inCalendar = (date: Date): Date | null => (Math.abs(date.getFullYear() - 2000) < farthest ? date : null);

/** The day of an installment; the first is 0. Null as long as nobody said when they begin. */
export function dueDateOfNumber(terms: Rhythm, number: number): Date | null {
  const first = terms.tarikhAvalinSarresid && inCalendar(startOfDay(terms.tarikhAvalinSarresid));
  if (!first) return null;
  if (terms.bazPardakhtType === 'mahane') return inCalendar(addJalaliMonths(first, number));
  return inCalendar(startOfDay(first, number * daysBetween(terms)));
}

/** The day on which a purchase that is paid monthly is due so many months later, or earlier. */
export function monthlyDueDate({ ruzSarresid }: AghsatShakhs, due: When, months: number): Date | null {
  const from = toJalali(due);
  const { year, month } = addMonths(from, months);
  if (Math.abs(year - from.year) > farthest) return null;
  return jalaliToDate(year, month, Math.min(ruzSarresid ?? from.day, jalaliMonthLength(year, month)));
}

/** When the open installments fall due: 0 is the next one. */
export function openDueDate(plan: Aghsat, ahead: number): Date | null {
  const { aghsatBanki: loan, aghsatShakhs: purchase } = plan;
  if (loan && (ahead > 0 || !loan.tarikhNextAghsat)) {
    return dueDateOfNumber(loan, plan.tedadAghsatPardakhtShode + ahead);
  }
  const next = loan ? loan.tarikhNextAghsat : purchase?.reminderDate;
  const date = next ? inCalendar(startOfDay(next)) : null;
  return date && purchase && ahead > 0 ? monthlyDueDate(purchase, date, ahead) : date;
}

export const nextDueDate = (plan: Aghsat): Date | null => (isSettled(plan) ? null : openDueDate(plan, 0));
