// The reminders of every day: the two that everybody has, and those that the person added.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { reminderPrefs, reminderPrefsProvider } from '#core/live/reminder-preferences.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { ReminderDaily } from '#core/model/records/reminder.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { showTimeOfDayPicker } from '#core/ui/fields/time-of-day-picker.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { titleOfDaily } from '../logic/daily.ts';
import { dailyReminders, switchDaily } from '../store/daily.ts';
import { openDailyForm } from './open.tsx';
import { addDailyText, deletedText } from './texts.ts';

/**
 * Text order is time order only because hours have two digits: '08:00' comes before '21:30',
 * whereas '8:00' would come after it.
 */
const byTime = (a: ReminderDaily, b: ReminderDaily) => a.timeOfDay.localeCompare(b.timeOfDay);

/**
 * Divides one list by kind: 'tx_log' and 'due' have fixed places in the card, and what is left is
 * listed below by time, with swiping to delete and a tap to open the form. A further kind would
 * land among the person's own.
 */
export function DailyReminders({ reminders }: { reminders: readonly ReminderDaily[] }) {
  const t = useTexts();
  // Looked up here only to decide whether the number of days is asked: that row appears while the
  // due reminder exists and is switched on.
  const due = reminders.find(({ kind }) => kind === 'due');
  const own = reminders.filter(({ kind }) => kind !== 'due' && kind !== 'tx_log').toSorted(byTime);
  return (
    <div className="flex flex-col gap-10">
      <AppCard padding="px-16 py-8">
        <FixedReminder icon="receipt_long" kind="tx_log" reminders={reminders} />
        <hr className="border-border" />
        <FixedReminder icon="event_available" kind="due" reminders={reminders} />
        {due?.active && <DaysBefore />}
      </AppCard>
      {own.length > 0 && (
        <div>
          {own.map((reminder) => (
            <SwipeToDelete
              deletedMessage={deletedText(t)}
              deletePolicy="undoOnly"
              itemId={reminder.id}
              key={reminder.id}
              onDelete={dailyReminders.deletion(reminder.id)}
              onPress={() => void openDailyForm(reminder)}
            >
              <div className="rounded-16 border border-border bg-surface px-16 py-12">
                <ReminderLine icon="notifications" reminder={reminder} />
              </div>
            </SwipeToDelete>
          ))}
        </div>
      )}
      <AppButton fullWidth icon="add" label={addDailyText(t)} onPress={() => void openDailyForm()} variant="outline" />
    </div>
  );
}

/**
 * The kind is what the row is found by; the whole list is handed in, and the row picks its own
 * reminder.
 */
interface FixedReminderProps {
  icon: IconName;
  kind: 'tx_log' | 'due';
  reminders: readonly ReminderDaily[];
}

/** Its hour is changed by a tap; it cannot be deleted. */
function FixedReminder({ icon, kind, reminders }: FixedReminderProps) {
  const t = useTexts();
  // May be missing from the list. The row then shows its name alone, without a time, a switch or
  // anything to tap.
  const reminder = reminders.find((other) => other.kind === kind);
  // The name can be worked out from the kind and an empty title, so the row is named also without
  // a reminder.
  const name = titleOfDaily(t, reminder ?? { kind, title: '' });
  // Without a reminder the picker does not open, and without a chosen time nothing is saved, so
  // leaving the picker changes nothing.
  const pickTime = async () => {
    const timeOfDay = reminder && (await showTimeOfDayPicker(reminder.timeOfDay));
    // The press handler does not wait for this, so a failed save has to be caught here to be told
    // to the person.
    if (timeOfDay) await dailyReminders.save({ ...reminder, timeOfDay }, reminder).catch(showSaveFailure);
  };
  // The button covers the row but stands beside the content instead of around it, because the line
  // holds a switch and a button must not contain another control. Having no text of its own, it
  // needs the label for screen readers.
  return (
    <div className="relative py-10">
      {reminder && (
        <Button
          aria-label={`${t('تغییر ساعت', 'Change the time', 'تغيير الوقت')}: ${name}`}
          className="absolute inset-0 rounded-12 data-pressed:bg-surface-muted"
          onPress={() => void pickTime()}
        />
      )}
      <div className="stretched-button-content relative">
        {reminder ? <ReminderLine icon={icon} reminder={reminder} /> : <p className="text-body">{name}</p>}
      </div>
    </div>
  );
}

/**
 * Drawn both in the fixed card and in the person's own list. The switch saves at once through
 * `switchDaily`, without the form, and a failure is shown as a message.
 */
function ReminderLine({ icon, reminder }: { icon: IconName; reminder: ReminderDaily }) {
  const t = useTexts();
  const language = useLanguage();
  const { active, timeOfDay } = reminder;
  const name = titleOfDaily(t, reminder);
  // The time stands in a `bdi`, so its digits and colon keep their order within right-to-left
  // text.
  return (
    <div className="capped-growth flex flex-wrap items-center gap-12">
      <Icon className={active ? 'text-primary' : 'text-icon-muted'} name={icon} size={22} />
      <span className="line-clamp-2 min-w-0 grow basis-112 text-body font-semibold">{name}</span>
      <bdi className="rounded-full bg-surface-muted px-10 py-3 text-label font-bold">
        {localizedDigits(timeOfDay, language)}
      </bdi>
      <AppSwitch
        label={name}
        onChanged={(isOn) => void switchDaily(reminder, isOn).catch(showSaveFailure)}
        value={active}
      />
    </div>
  );
}

/**
 * The number belongs to the shared reminder preferences, not to the due reminder itself. It is the
 * same field that accepting a 'dueLead' suggestion sets to 3, so that shows up here. The stepper
 * keeps it between 1 and 30.
 */
function DaysBefore() {
  const t = useTexts();
  const { dueDaysBefore } = useAtomValue(reminderPrefsProvider);
  return (
    <div className="pb-10">
      <NumberStepper
        inline
        label={t('چند روز قبل از سررسید', 'Days before due', 'عدد الأيام قبل الاستحقاق')}
        max={30}
        min={1}
        onChanged={(days) => void reminderPrefs.change((held) => ({ ...held, dueDaysBefore: days }))}
        value={dueDaysBefore}
      />
    </div>
  );
}
