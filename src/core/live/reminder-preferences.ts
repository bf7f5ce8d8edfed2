// How dues are announced, for all devices of a person.
import { atom } from 'jotai';
import { ReminderPref } from '#core/model/records/reminder.ts';
import { serverDocument } from './server-document.ts';

export const reminderPrefs = serverDocument({
  key: 'reminder.pref',
  path: '/reminder/pref',
  table: 'reminder_pref',
  read: ReminderPref.read,
  toBody: ReminderPref.body,
});

const usual = ReminderPref.read({});

/** What is in effect, also while nothing is known. */
export const reminderPrefsProvider = atom((get) => get(reminderPrefs.provider).value ?? usual);
