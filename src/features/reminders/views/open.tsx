// The forms of reminders, from anywhere; their code is fetched then.
import type { Reminder, ReminderDaily } from '#core/model/records/reminder.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/**
 * The form is loaded on the first call and reused by later ones. If loading fails, the promise
 * rejects and no sheet opens.
 */
export async function openDailyForm(reminder?: ReminderDaily): Promise<void> {
  const { DailyFormSheet } = await import('./daily-form-sheet.tsx');
  return showAppSheet<void>(() => <DailyFormSheet reminder={reminder} />);
}

/**
 * Without a reminder the form makes a new one; with one it edits that.
 */
export async function openDatedForm(reminder?: Reminder): Promise<void> {
  const { DatedFormSheet } = await import('./dated-form-sheet.tsx');
  return showAppSheet<void>(() => <DatedFormSheet reminder={reminder} />);
}
