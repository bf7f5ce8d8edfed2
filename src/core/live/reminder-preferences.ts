// How dues are announced: kept by the server for all devices of a person, with a copy for the time without it.
import { atom } from 'jotai';
import { ReminderPref } from '#core/model/records/reminder.ts';
import { guardApiCall } from '#core/network/index.ts';
import { settingsSnapshot } from './server-snapshot.ts';

export const reminderPrefsSnapshot = settingsSnapshot('reminder.pref', ReminderPref.read, (client) =>
  guardApiCall(ReminderPref.read, () => client.get('/reminder/pref')),
);

const usual = ReminderPref.read({});

/** What is in effect, also while nothing is known. */
export const reminderPrefsProvider = atom((get) => get(reminderPrefsSnapshot).value ?? usual);
