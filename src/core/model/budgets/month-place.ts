// How far a month has come.
import { jalaliMonthLength, toJalali, type When, type YearMonth } from '../jalali.ts';
import { ymOf } from './year-month.ts';

export interface MonthPlace {
  readonly phase: 'past' | 'present' | 'future';
  /** In days. */
  readonly length: number;
  /** How many of its days have begun, today among them. */
  readonly begun: number;
}

export function placeInMonth(month: YearMonth, today: When): MonthPlace {
  const length = jalaliMonthLength(month.year, month.month);
  const now = toJalali(today);
  const ahead = ymOf(month) - ymOf(now);
  if (ahead === 0) return { phase: 'present', length, begun: now.day };
  return ahead > 0 ? { phase: 'future', length, begun: 0 } : { phase: 'past', length, begun: length };
}

export const elapsedShare = ({ begun, length }: MonthPlace): number => begun / length;

/** Today is one of them. */
export const daysLeft = ({ phase, begun, length }: MonthPlace): number =>
  phase === 'present' ? length - begun + 1 : length - begun;
