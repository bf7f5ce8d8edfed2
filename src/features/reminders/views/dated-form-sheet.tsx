// The form of a reminder for a certain moment.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { newId } from '#core/model/ids.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { TimeField } from '#core/ui/fields/time-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { momentOf, withMoment } from '../logic/dated.ts';
import { datedReminders } from '../store/reminders.ts';
import { ReminderSheet } from './reminder-sheet.tsx';
import { activeLabel, addDatedText, editText, timeLabel } from './texts.ts';

/**
 * Turns a reminder into what the fields edit. Day and time come from the same moment and are put
 * together again by `momentOf` on saving.
 */
function formOf(reminder: Reminder | undefined) {
  const tomorrow = new Date(now());
  // `setDate` rolls over at the end of a month, so 31 January gives 1 February. The time of day
  // stays: at 14:20 the form proposes tomorrow at 14:20.
  tomorrow.setDate(tomorrow.getDate() + 1);
  // A reminder without a date is treated like a new one here and gets tomorrow.
  const at = reminder?.at ? new Date(reminder.at) : tomorrow;
  return { title: reminder?.title ?? '', day: at, time: timeOfDay(at), active: reminder?.active ?? true };
}

/**
 * Who has neither permission sees no switch, but `active` is saved all the same: as the reminder
 * had it, or true for a new one.
 */
export function DatedFormSheet({ reminder }: { reminder: Reminder | undefined }) {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const [form, setForm] = useFormState(() => formOf(reminder));
  const change = (part: Partial<typeof form>) => setForm((held) => ({ ...held, ...part }));
  const { title, day, time, active } = form;
  const keep = () => {
    // Starting from the whole reminder keeps the fields that this form does not show.
    const base = reminder ?? Reminder.read({ id: newId() });
    // Title and switch are spread in last, so the form's values win over those that came with the
    // base.
    const named = { ...withMoment(base, momentOf(day, time), now()), title: title.trim(), active };
    // Returned to the sheet as a promise, so that it can tell whether saving worked. A change also
    // hands over the opened reminder as its base.
    return reminder ? datedReminders.save(named, reminder) : datedReminders.create(named);
  };
  return (
    <ReminderSheet
      heading={reminder ? editText(t) : addDatedText(t)}
      keep={keep}
      onTitled={(text) => change({ title: text })}
      title={title}
    >
      <div className="grid grid-cols-[3fr_2fr] gap-8">
        <DateField label={t(...words.date)} onChanged={(date) => change({ day: date })} value={day} />
        <TimeField label={timeLabel(t)} onChanged={(text) => change({ time: text })} value={time} />
      </div>
      {(permissions.allows('reminder_active') || permissions.allows('reminder_siable')) && (
        <SwitchRow onChanged={(isOn) => change({ active: isOn })} title={activeLabel(t)} value={active} />
      )}
    </ReminderSheet>
  );
}
