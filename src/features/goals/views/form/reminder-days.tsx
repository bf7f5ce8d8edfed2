// On which days of the month the person wants to be reminded to put money aside.
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { PersianMonthNote } from '#core/ui/fields/persian-month-note.tsx';
import { sortedDays } from '../../logic/reminder-days.ts';

/**
 * Offered on every form, chosen or not. They are strings like the entries of `value`, so
 * `includes` can compare the two without converting.
 */
const usualDays = ['1', '5', '10', '15', '20', '25'];

interface ReminderDaysProps {
  value: readonly string[];
  /**
   * Receives the whole new list, not just the day that was pressed. A new day is put at the end,
   * so ['20'] with 5 pressed becomes ['20', '5'], in order of pressing.
   */
  onChanged: (days: readonly string[]) => void;
}

/**
 * Keeps no state of its own. A chosen day outside the usual six, say '17', gets a chip because
 * `value` is merged in, and loses that chip once it is pressed again.
 */
export function ReminderDays({ value, onChanged }: ReminderDaysProps) {
  const t = useTexts();
  return (
    <fieldset>
      <legend className="text-title-small font-bold">
        {t('یادآوری واریز', 'Contribution reminders', 'تذكير الإيداع')}
      </legend>
      <p className="pt-4 pb-10 text-caption text-text-muted">
        {t('کدام روزهای ماه یادت بیاورم؟', 'Which days of the month should I remind you?', 'في أي أيام الشهر أذكّرك؟')}
      </p>
      <div className="flex flex-wrap gap-8">
        {sortedDays([...usualDays, ...value]).map((day) => (
          <ChoiceChip
            key={day}
            label={t(day, day, day)}
            onPress={() => onChanged(value.includes(day) ? value.filter((other) => other !== day) : [...value, day])}
            selected={value.includes(day)}
          />
        ))}
      </div>
      <PersianMonthNote />
    </fieldset>
  );
}
