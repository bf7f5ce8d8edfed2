// What falls due month by month, for lists, charts, warnings and exports.
import { addMonths, toJalali, type When, type YearMonth, yearMonthOf } from '../jalali.ts';
import type { Aghsat } from '../records/aghsat.ts';
import { type InRials, planRials } from './plan.ts';
import { buildInstallmentSchedule, type InstallmentScheduleItem } from './schedule.ts';

export interface UpcomingDue {
  readonly plan: Aghsat;
  readonly item: InstallmentScheduleItem & { readonly dueDate: Date };
  /** What is open of it, in rials. */
  readonly rials: number;
}

export interface DueMonth extends YearMonth {
  /** The earliest first. */
  readonly dues: readonly UpcomingDue[];
  readonly total: number;
}

export interface UpcomingDues {
  /** From this month to the last one with a due, a year at most. What is late counts in this month. */
  readonly months: readonly DueMonth[];
  /** What falls due after them. */
  readonly laterCount: number;
  readonly laterTotal: number;
}

/** Whole months since the year 0, so that months can be compared and counted. */
export const monthNumber = ({ year, month }: YearMonth): number => year * 12 + month - 1;

export const openDuesOf = (plan: Aghsat, inRials: InRials, now: When): UpcomingDue[] =>
  buildInstallmentSchedule(plan, now).flatMap((item) =>
    item.left > 0 && item.dueDate
      ? [{ plan, item: { ...item, dueDate: item.dueDate }, rials: planRials(plan, item.left, inRials) }]
      : [],
  );

const windowLength = 12;
const sum = (dues: readonly UpcomingDue[]) => dues.reduce((total, { rials }) => total + rials, 0);

export function upcomingDuesByMonth(plans: readonly Aghsat[], inRials: InRials, now: When): UpcomingDues {
  const first = yearMonthOf(now);
  const byMonth = new Map<number, UpcomingDue[]>();
  const later: UpcomingDue[] = [];
  const dues = plans.flatMap((plan) => openDuesOf(plan, inRials, now));
  for (const due of dues.sort((a, b) => +a.item.dueDate - +b.item.dueDate)) {
    const ahead = Math.max(monthNumber(toJalali(due.item.dueDate)) - monthNumber(first), 0);
    if (ahead >= windowLength) later.push(due);
    else byMonth.set(ahead, [...(byMonth.get(ahead) ?? []), due]);
  }
  const length = later.length > 0 ? windowLength : Math.max(...byMonth.keys(), -1) + 1;
  const months = Array.from({ length }, (_, ahead) => {
    const held = byMonth.get(ahead) ?? [];
    return { ...addMonths(first, ahead), dues: held, total: sum(held) };
  });
  return { months, laterCount: later.length, laterTotal: sum(later) };
}
