// What a reminder adds to the dues.
import { dayNumber } from '#core/model/day-number.ts';
import type { DueEntry } from '#core/model/due.ts';
import type { When } from '#core/model/jalali.ts';
import type { Reminder } from '#core/model/records/reminder.ts';

/** One whose day has passed has rung: nothing is left to do about it. */
export function duesOfReminder({ id, title, at, active, doneAt }: Reminder, today: When): readonly DueEntry[] {
  if (!active || doneAt || !at || dayNumber(at) < dayNumber(today)) return [];
  return [{ kind: 'reminder', id, title, date: at, flow: 'none', opens: '/app/reminders?dated=1' }];
}
