// The time for which a household plans its money: from payday to payday, or a month where nobody named a payday.
import { dayNumber, startOfDay } from '../day-number.ts';
import { addMonths, dayInMonth, type When, yearMonthOf } from '../jalali.ts';

export interface PlanCycle {
  readonly from: Date;
  /** Its last day. */
  readonly to: Date;
  readonly isFromPayday: boolean;
}

/** @param payday the day of the Persian month on which the money comes */
export function cycleAt(today: When, payday: number | null): PlanCycle {
  const month = yearMonthOf(today);
  const starts = [-1, 0, 1].map((ahead) => dayInMonth(addMonths(month, ahead), payday ?? 1));
  const begun = starts.findLastIndex((start) => dayNumber(start) <= dayNumber(today));
  return { from: starts[begun]!, to: startOfDay(starts[begun + 1]!, -1), isFromPayday: payday !== null };
}

export const isInCycle = ({ from, to }: PlanCycle, when: When): boolean =>
  dayNumber(when) >= dayNumber(from) && dayNumber(when) <= dayNumber(to);

/** Its days, as `dayNumber` counts them. */
export const spanOfCycle = ({ from, to }: Pick<PlanCycle, 'from' | 'to'>) => ({
  from: dayNumber(from),
  length: dayNumber(to) - dayNumber(from) + 1,
});

export interface CyclePlace {
  /** 1 on the first day. */
  readonly day: number;
  readonly length: number;
}

export const placeInCycle = ({ from, to }: PlanCycle, today: When): CyclePlace => ({
  day: dayNumber(today) - dayNumber(from) + 1,
  length: spanOfCycle({ from, to }).length,
});
