// What a household pays, receives or does on a certain day. Every feature adds its own; a due that is settled is none.
import { dayNumber } from './day-number.ts';
import type { CalendarEventKind, ObligationKind } from './enums.ts';
import type { When } from './jalali.ts';
import type { Texts } from './language.ts';

export interface Due {
  readonly kind: CalendarEventKind | ObligationKind;
  /** The record that it comes from. One record may have many dues. */
  readonly id: string;
  /** Empty when nobody gave it a name; its kind says what it is then. */
  readonly title: string;
  /** Any moment of the local day on which it falls due. */
  readonly date: When;
  /** What is still open of it, in its own currency; absent when nobody knows. */
  readonly amount?: number;
  /** Rials without it. */
  readonly currencyId?: string | null;
  /** The amount is a guess from the past. */
  readonly isEstimate?: boolean;
  /** Whether money leaves the household, comes to it, or does neither, as with a transfer between its accounts. */
  readonly flow: 'out' | 'in' | 'none';
}

/** As calendars and lists show it. */
export interface DueEntry extends Due {
  readonly kind: CalendarEventKind;
  readonly detail?: string;
  /** The address of the page that shows it, or the sheet that opens above whatever is shown. */
  readonly opens: string | (() => unknown);
}

/** Days from today until it falls due; below 0 when it is late. */
export const daysUntilDue = ({ date }: Pick<Due, 'date'>, today: When): number => dayNumber(date) - dayNumber(today);

export const isOverdue = (due: DueEntry, today: When): boolean => daysUntilDue(due, today) < 0;

/** Home speaks of what falls due within a week, and of what is late by no more than a month. */
export function isNearDue(due: Pick<Due, 'date'>, today: When): boolean {
  const daysLeft = daysUntilDue(due, today);
  return daysLeft >= -30 && daysLeft <= 7;
}

export const overdueText = (t: Texts): string => t('عقب‌افتاده', 'Overdue', 'متأخر');

/** How long something has until its day. Whatever falls due is told in these words. */
export function daysLeftText(t: Texts, daysLeft: number): string {
  if (daysLeft < 0) return overdueText(t);
  if (daysLeft === 0) return t('سررسید امروز', 'Due today', 'يستحق اليوم');
  return t(`${daysLeft} روز مانده`, daysLeft === 1 ? 'In 1 day' : `In ${daysLeft} days`, `بعد ${daysLeft} أيام`);
}

/** What falls due soon in a section of the app, as the badge beside its name tells it. */
export interface DueBadge {
  readonly count: number;
  /** They are due today or late; without it they fall due within a week. */
  readonly isOverdue: boolean;
  /** It counts what was not read yet. */
  readonly isNews?: boolean;
}
