// The form of a reminder that comes every day.
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { newId } from '#core/model/ids.ts';
import { ReminderDaily } from '#core/model/records/reminder.ts';
import { useTexts } from '#core/state/language.ts';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { TimeField } from '#core/ui/fields/time-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { dailyReminders } from '../store/daily.ts';
import { ReminderSheet } from './reminder-sheet.tsx';
import { activeLabel, addDailyText, editText, timeLabel } from './texts.ts';

export function DailyFormSheet({ reminder }: { reminder: ReminderDaily | undefined }) {
  const t = useTexts();
  // A new reminder gets its id with the form, not on saving, so a second try after a failed save
  // goes out under the same id.
  const [form, setForm] = useFormState(() => reminder ?? ReminderDaily.read({ id: newId() }));
  // Merges into the held form, not into the one last drawn, so two quick changes both stay.
  const change = (part: Partial<ReminderDaily>) => setForm((held) => ({ ...held, ...part }));
  const { title, timeOfDay, active } = form;
  const keep = async () => {
    // Asked only for a reminder that is switched on, and before saving. What comes back is not
    // used: the reminder keeps its switch as the person set it.
    if (active) await askForNotifications();
    const named = { ...form, title: title.trim() };
    // The reminder as it was opened goes along as the base of the change.
    await (reminder ? dailyReminders.save(named, reminder) : dailyReminders.create(named));
  };
  return (
    <ReminderSheet
      heading={reminder ? editText(t) : addDailyText(t)}
      keep={keep}
      onTitled={(text) => change({ title: text })}
      title={title}
    >
      <TimeField label={timeLabel(t)} onChanged={(time) => change({ timeOfDay: time })} value={timeOfDay} />
      <SwitchRow onChanged={(isOn) => change({ active: isOn })} title={activeLabel(t)} value={active} />
    </ReminderSheet>
  );
}
