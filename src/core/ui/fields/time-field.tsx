// A form field that shows a time of day, such as "07:30", and opens the sheet for it.
import { localizedDigits } from '#core/model/format.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { PickerField } from './picker-field.tsx';
import { showTimeOfDayPicker } from './time-of-day-picker.tsx';

export interface TimeFieldProps {
  /** Empty until one is chosen. */
  value: string;
  onChanged: (time: string) => void;
  label?: string;
  /** Every minute can be chosen, not only each fifth. */
  exact?: boolean;
}

export function TimeField({ value, onChanged, label, exact }: TimeFieldProps) {
  const language = useLanguage();
  const pick = async () => {
    const time = await showTimeOfDayPicker(value || timeOfDay(now()), exact);
    if (time) onChanged(time);
    return time !== undefined;
  };
  return (
    <PickerField
      // Two of them share a line.
      hint="--:--"
      label={label}
      leading={<Icon className="me-10 text-icon" name="schedule" size={18} />}
      onPick={pick}
      text={value && localizedDigits(value, language)}
    />
  );
}
