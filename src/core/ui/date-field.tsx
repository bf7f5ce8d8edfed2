// A form field that shows a date and opens the Persian calendar.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from './icon.tsx';
import { showJalaliDatePicker } from './jalali-date-picker.tsx';
import { PickerField } from './picker-field.tsx';

export interface DateFieldProps {
  /**
   * Null and undefined both leave the field without text.
   */
  value: Date | null | undefined;
  onChanged: (date: Date) => void;
  label?: string;
  required?: boolean;
}

export function DateField({ value, onChanged, label, required }: DateFieldProps) {
  const t = useTexts();
  // Resolves to whether a date was chosen, which PickerField receives through onPick. When the
  // calendar gives undefined, onChanged does not run and the old value stays.
  const pick = async () => {
    // The picker is given undefined, not null, for a field that has no date yet.
    const date = await showJalaliDatePicker(value ?? undefined);
    if (date) onChanged(date);
    return date !== undefined;
  };
  return (
    <PickerField
      hint={t('انتخاب تاریخ', 'Select date', 'اختر التاريخ')}
      label={label}
      leading={<Icon className="me-10 text-icon" name="calendar_today" size={18} />}
      onPick={pick}
      required={required}
      text={value ? formatJalaliDateLong(value) : undefined}
    />
  );
}
