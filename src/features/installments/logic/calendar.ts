// The dues of one month of the Persian calendar, day by day.

import { openDuesOf, type UpcomingDue } from '#core/model/installments/due-months.ts';
import type { InRials } from '#core/model/installments/plan.ts';
import { toJalali, type When, type YearMonth } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';

export interface DueDay {
  readonly dues: readonly UpcomingDue[];
  /** From 0.35 to 1, which the days with the most dues have. */
  readonly intensity: number;
}

/** By the day of the month; days without dues are left out. */
export function dueDaysOfMonth(
  plans: readonly Aghsat[],
  { year, month }: YearMonth,
  inRials: InRials,
  now: When,
): ReadonlyMap<number, DueDay> {
  const days = new Map<number, UpcomingDue[]>();
  for (const due of plans.flatMap((plan) => openDuesOf(plan, inRials, now))) {
    const date = toJalali(due.item.dueDate);
    if (date.year !== year || date.month !== month) continue;
    days.set(date.day, [...(days.get(date.day) ?? []), due]);
  }
  const most = Math.max(...[...days.values()].map((dues) => dues.length));
  return new Map([...days].map(([day, dues]) => [day, { dues, intensity: 0.35 + (0.65 * dues.length) / most }]));
}
