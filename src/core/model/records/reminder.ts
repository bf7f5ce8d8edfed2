// Reminders that the person set: once at a given time, or every day at an hour; and how dues are announced.
import { byServer, date, flag, id, int, record, text, textOr } from '../record.ts';

export const Reminder = record('Reminder', {
  id,
  title: textOr(''),
  type: textOr('custom'),
  payload: textOr(''),
  at: date,
  doneAt: byServer(date),
  active: flag(true),
});
export type Reminder = ReturnType<typeof Reminder.read>;

export const ReminderDaily = record('ReminderDaily', {
  id,
  /** tx_log (to record the day's transactions) or custom */
  kind: byServer(textOr('custom')),
  title: textOr(''),
  timeOfDay: textOr('09:00'),
  active: flag(true),
  lastFiredOn: byServer(text),
  createdAt: byServer(date),
  updatedAt: byServer(date),
});
export type ReminderDaily = ReturnType<typeof ReminderDaily.read>;

export const ReminderPref = record('ReminderPref', {
  dueDaysBefore: int(3),
  dialogActive: flag(true),
  dialogDays: int(7),
  digestActive: flag(true),
});
export type ReminderPref = ReturnType<typeof ReminderPref.read>;
