// Changes to the reminders that fit how the person records and pays.
import type { ReminderSuggestionKind } from '#core/model/enums.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { When } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { ReminderDaily, ReminderPref } from '#core/model/records/reminder.ts';

export interface ReminderSuggestion {
  /** By it a suggestion is waved away for good. */
  readonly id: string;
  readonly kind: ReminderSuggestionKind;
  /**
   * Set for logHour and enableDue, which concern one existing reminder; dueLead leaves it out.
   */
  readonly reminder?: ReminderDaily;
  /** The hour of day at which most is recorded. */
  readonly hour?: number;
}

export interface Habits {
  /** When the transactions of the last month happened. */
  readonly recorded: readonly When[];
  readonly reminders: readonly ReminderDaily[];
  readonly preferences: ReminderPref;
  readonly plans: readonly Aghsat[];
  readonly today: When;
}

/**
 * With fewer records than this the busiest hour is not judged at all.
 */
const fewestRecorded = 10;
const enoughDaysBefore = 3;
const lateDays = 60;

/**
 * Each rule looks at the habits on its own and returns undefined when it has nothing to say, so
 * between none and three suggestions remain, in this order.
 */
export const suggestReminders = (habits: Habits): readonly ReminderSuggestion[] =>
  [fittingHour(habits), earlierNotice(habits), wakeDues(habits)].filter((suggestion) => suggestion !== undefined);

/**
 * Compares the hour of the active tx_log reminder with the local hour at which most is recorded.
 */
function fittingHour({ recorded, reminders }: Habits): ReminderSuggestion | undefined {
  const reminder = reminders.find(({ kind, active }) => kind === 'tx_log' && active);
  if (!reminder || recorded.length < fewestRecorded) return;
  const byHour = Map.groupBy(recorded, (moment) => new Date(moment).getHours());
  // The minimum count above guarantees a first entry, which reduce needs without a starting value.
  // On a tie the hour met first in recorded stays.
  const [hour] = [...byHour].reduce((most, entry) => (entry[1].length > most[1].length ? entry : most));
  // parseInt stops at the colon, so '09:00' gives 9 and the minutes play no part.
  const apart = Math.abs(hour - Number.parseInt(reminder.timeOfDay, 10));
  // Measures round the clock: 23 and 0 are 23 apart one way and 1 the other, so 1 counts. A gap
  // under two hours is left alone.
  return Math.min(apart, 24 - apart) < 2
    ? undefined
    : { id: `logHour:${reminder.id}`, kind: 'logHour', reminder, hour };
}

/**
 * Takes at least two overdue installments, none more than 60 days late, and a notice shorter than
 * three days. One slip is not enough.
 */
function earlierNotice({ plans, preferences, today }: Habits): ReminderSuggestion | undefined {
  const late = openDebts(plans)
    .flatMap((plan) => buildInstallmentSchedule(plan, today))
    .filter(({ state, daysToDue }) => state === 'overdue' && daysToDue! >= -lateDays);
  return late.length > 1 && preferences.dueDaysBefore < enoughDaysBefore
    ? { id: 'dueLead', kind: 'dueLead' }
    : undefined;
}

/**
 * Speaks up when the due reminder exists but is off and at least one debt is open.
 */
function wakeDues({ plans, reminders }: Habits): ReminderSuggestion | undefined {
  const reminder = reminders.find(({ kind }) => kind === 'due');
  if (!reminder || reminder.active || openDebts(plans).length === 0) return;
  return { id: `enableDue:${reminder.id}`, kind: 'enableDue', reminder };
}

/**
 * Plans whose money comes in and plans already settled are left out, as neither calls for a
 * payment.
 */
const openDebts = (plans: readonly Aghsat[]) => plans.filter((plan) => !isReceivable(plan) && !isSettled(plan));
