// A reminder for a certain moment, as its form changes it.
import type { Reminder } from '#core/model/records/reminder.ts';

/** The day from one field, the time from another. */
export function momentOf(day: Date, time: string): Date {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute);
}

/** One that has rung rings again at its new time. */
export const withMoment = (reminder: Reminder, at: Date, now: number): Reminder => ({
  ...reminder,
  at: at.toISOString(),
  doneAt: +at > now ? null : reminder.doneAt,
});

export type ReminderState = 'done' | 'active' | 'inactive';
export const stateOf = ({ active, doneAt }: Reminder): ReminderState =>
  doneAt ? 'done' : active ? 'active' : 'inactive';
