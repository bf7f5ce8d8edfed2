// At most three changes to the reminders that the person's own habits suggest.
import { atom } from 'jotai';
import { reminderPrefs, reminderPrefsProvider } from '#core/live/reminder-preferences.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import { dismissedSuggestions } from '#core/state/declined-suggestions.ts';
import { tr } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { plansProvider } from '#features/installments/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { type ReminderSuggestion, suggestReminders } from '../logic/suggestions.ts';
import { dailyReminders, dailyRemindersProvider, switchDaily } from './daily.ts';

export const dismissedRemindersProvider = dismissedSuggestions('reminder');

const recentDays = 30;

/**
 * Worked out anew when the daily reminders, the day, the transactions, the plans, the preferences
 * or the dismissed ids change.
 */
export const reminderSuggestionsProvider = atom((get): readonly ReminderSuggestion[] => {
  const reminders = get(dailyRemindersProvider);
  // While the daily reminders are unread or failed, nothing can be compared with them, so nothing
  // is suggested.
  if (typeof reminders !== 'object') return [];
  const today = get(todayProvider);
  const dismissed = get(dismissedRemindersProvider);
  // The upper bound is the start of tomorrow, so that today's entries count too; from 30 days back
  // that spans 31 calendar days.
  const recent = entriesBetween(get(transactionsProvider) ?? [], startOfDay(today, -recentDays), startOfDay(today, 1));
  return suggestReminders({
    recorded: recent.flatMap(({ tarikh }) => tarikh ?? []),
    reminders,
    preferences: get(reminderPrefsProvider),
    plans: get(plansProvider) ?? [],
    today,
  }).filter(({ id }) => !dismissed.includes(id));
});

/**
 * Only 'dueLead' does without a reminder. The other kinds must carry one, and the last branch
 * needs an hour as well.
 */
export async function acceptSuggestion({ kind, reminder, hour }: ReminderSuggestion) {
  if (kind === 'dueLead') await reminderPrefs.change((held) => ({ ...held, dueDaysBefore: 3 }));
  else if (kind === 'enableDue') await switchDaily(reminder!, true);
  else {
    // The hour is padded because times are compared as text elsewhere: 8 becomes '08:00' and 21
    // becomes '21:00'. Minutes that were set before are replaced by '00'.
    await dailyReminders.save({ ...reminder!, timeOfDay: `${String(hour).padStart(2, '0')}:00` }, reminder!);
    showToast({ kind: 'success', title: tr('ساعتِ یادآور به‌روز شد', 'Reminder time updated', 'تم تحديث وقت التذكير') });
  }
}
