// A day in a record: the day itself, or the moment at which it begins or ends.
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { isoText } from '#core/model/record.ts';
import { useTexts } from '#core/state/language.ts';
import { DateField } from '#core/ui/fields/date-field.tsx';

interface DayFieldProps {
  value: string | null;
  onChanged: (value: string | null) => void;
  label: string;
  /**
   * Left out, the value is a plain day without a zone. With "first" or "last" it is an instant in
   * UTC, taken from the start or the end of the chosen day.
   */
  moment?: 'first' | 'last' | undefined;
  /**
   * Stands in the empty field and also makes it clearable. Without it no `onClear` is passed, so
   * null can't be chosen here.
   */
  none?: TextTriple | undefined;
  required?: boolean | undefined;
  helperText?: string | undefined;
}

/** Without a zone, so that it stays that day everywhere. */
export const dayText = (day: Date | number): string => isoText(isoDateText(day))!;

const momentTexts = {
  first: (day: Date) => startOfDay(day).toISOString(),
  // The start of the next day less one millisecond, so 21 March ends at 23:59:59.999. Counting
  // from the next start also holds on days that don't have 24 hours.
  last: (day: Date) => new Date(+startOfDay(day, 1) - 1).toISOString(),
};

export function DayField({ value, onChanged, label, moment, none, required, helperText }: DayFieldProps) {
  const t = useTexts();
  const textOfDay = moment ? momentTexts[moment] : dayText;
  return (
    <div>
      <DateField
        hint={none && t(...none)}
        label={label}
        onChanged={(day) => onChanged(textOfDay(day))}
        onClear={none && (() => onChanged(null))}
        required={required}
        value={value ? new Date(value) : null}
      />
      {helperText && <p className="px-14 pt-4 text-caption text-text-muted">{helperText}</p>}
    </div>
  );
}
