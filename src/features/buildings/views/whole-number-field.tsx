// A small whole number that may be left out.
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { wholeNumberIn } from '../logic/whole-number.ts';

export interface WholeNumberFieldProps {
  label: string;
  value: string;
  onChanged: (text: string) => void;
}

/**
 * The text goes to the caller unchanged, even when it is wrong; this field shows the message but
 * holds nothing back. Undefined from wholeNumberIn is what counts as wrong, so an answer of 0 or
 * null shows no error.
 */
export function WholeNumberField({ label, value, onChanged }: WholeNumberFieldProps) {
  const t = useTexts();
  return (
    <AppTextField
      errorText={
        wholeNumberIn(value) === undefined ? t('یک عدد کامل وارد کن', 'Enter a whole number', 'أدخل عددًا صحيحًا') : null
      }
      keyboardType="number"
      label={label}
      onChanged={onChanged}
      textDirection="ltr"
      value={value}
    />
  );
}
