// The reminders of every day, each at its hour.
import { atom } from 'jotai';
import { freshList } from '#core/live/fresh-list.ts';
import { askForNotifications, planFrom } from '#core/live/phone-notifications.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { ReminderDaily } from '#core/model/records/reminder.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections, requestedCollection } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { dailyNotifications } from '../logic/daily.ts';

export const dailyReminders = requestedCollection('reminder_daily', 'reminder/daily', ReminderDaily);

/** Without those whose deletion waits for its undo. */
const listProvider = freshList('reminder_daily', dailyReminders);
export const dailyRemindersProvider = atom((get) => {
  const known = get(listProvider);
  const deleted = get(pendingDeletionIdsProvider);
  return typeof known === 'object' ? known.filter(({ id }) => !deleted.has(id)) : known;
});

/** The hour at which dues are announced. */
export const dueTimeProvider = atom((get) => {
  const known = get(dailyRemindersProvider);
  return typeof known === 'object' ? (known.find(({ kind }) => kind === 'due')?.timeOfDay ?? '09:00') : undefined;
});

export const remindDaily = planFrom(
  'routine',
  atom((get) => {
    const known = get(dailyRemindersProvider);
    const latest = get(collections.transaction.lastMonthsProvider)?.find(
      ({ tarikh }) => tarikh && dayNumber(tarikh) <= dayNumber(get(todayProvider)),
    );
    const toldUntil = latest && +startOfDay(latest.tarikh!, 1);
    return typeof known === 'object' ? dailyNotifications(known, get(textsProvider), toldUntil) : undefined;
  }),
);

/** Who switches one on wants to see it: the phone is asked first, and its no changes nothing here. */
export async function switchDaily(reminder: ReminderDaily, active: boolean) {
  if (active) await askForNotifications();
  await dailyReminders.save({ ...reminder, active }, reminder);
}
