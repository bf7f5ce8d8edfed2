// A form field that shows a date and opens the Persian calendar.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { showJalaliDatePicker } from './jalali-date-picker.tsx';
import { PickerField } from './picker-field.tsx';

export interface DateFieldProps {
  value: Date | null | undefined;
  onChanged: (date: Date) => void;
  label?: string;
  required?: boolean;
  /** Says what no date means; "Select date" without it. */
  hint?: string;
  /** Lets the person take the date back. */
  onClear?: () => void;
}

export function DateField({ value, onChanged, label, required, hint, onClear }: DateFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const pick = async () => {
    const date = await showJalaliDatePicker(value ?? undefined);
    if (date) onChanged(date);
    return date !== undefined;
  };
  return (
    <PickerField
      hint={hint ?? t('انتخاب تاریخ', 'Select date', 'اختر التاريخ')}
      label={label}
      leading={<Icon className="me-10 text-icon" name="calendar_today" size={18} />}
      onClear={onClear}
      onPick={pick}
      required={required}
      text={value ? formatJalaliDateLong(value, language) : undefined}
    />
  );
}
