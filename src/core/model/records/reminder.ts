// Reminders that the person set: once at a given time, or every day at an hour; and how dues are announced.
import { date, flag, id, int, record, text, textOr } from '../record.ts';

export const Reminder = record(
  'Reminder',
  { id, title: textOr(''), type: textOr('custom'), payload: textOr(''), at: date, doneAt: date, active: flag(true) },
  ['title', 'type', 'payload', 'at', 'active'],
);
export type Reminder = ReturnType<typeof Reminder.read>;

export const ReminderDaily = record(
  'ReminderDaily',
  {
    id,
    /** tx_log (to record the day's transactions) or custom */
    kind: textOr('custom'),
    title: textOr(''),
    timeOfDay: textOr('09:00'),
    active: flag(true),
    lastFiredOn: text,
    createdAt: date,
    updatedAt: date,
  },
  ['title', 'timeOfDay', 'active'],
);
export type ReminderDaily = ReturnType<typeof ReminderDaily.read>;

export const ReminderPref = record(
  'ReminderPref',
  { dueDaysBefore: int(3), dialogActive: flag(true), dialogDays: int(7), digestActive: flag(true) },
  ['dueDaysBefore', 'dialogActive', 'dialogDays', 'digestActive'],
);
export type ReminderPref = ReturnType<typeof ReminderPref.read>;
