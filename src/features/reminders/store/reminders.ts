// The reminders that a person set for a certain time. The server's clock rings them.
import { atom } from 'jotai';
import { freshList } from '#core/live/fresh-list.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import type { DuesOfFeature } from '#core/navigation/index.ts';
import { todayProvider } from '#core/state/today.ts';
import { requestedCollection } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { duesOfReminder } from '../logic/dues.ts';

export const datedReminders = requestedCollection('reminder', 'reminder/custom', Reminder);

const listProvider = freshList('reminder', datedReminders);
/** Without those whose deletion waits for its undo. */
export const datedRemindersProvider = atom((get) => {
  const known = get(listProvider);
  const deleted = get(pendingDeletionIdsProvider);
  return typeof known === 'object' ? known.filter(({ id }) => !deleted.has(id)) : known;
});

export const reminderDuesProvider = atom((get): DuesOfFeature => {
  const known = get(datedRemindersProvider);
  const today = get(todayProvider);
  return typeof known === 'object' ? known.flatMap((reminder) => duesOfReminder(reminder, today)) : known;
});
