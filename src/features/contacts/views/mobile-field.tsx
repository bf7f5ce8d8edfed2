// The form field for somebody's mobile number.
import { isValidIranianMobile } from '#core/auth/index.ts';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';

/**
 * Takes the texts as an argument instead of calling useTexts, so it also works outside a
 * component.
 */
export const mobileNumberText = (t: Texts) => t('شماره موبایل', 'Mobile number', 'رقم الجوال');

export interface MobileFieldProps {
  value: string;
  onChanged: (typed: string) => void;
  /** Whose number it is, where that has to be said. */
  label?: string;
}

/**
 * Keeps no state of its own: what is typed goes to onChanged unfiltered, an invalid number
 * included, and the caller has to hand the new value back.
 */
export function MobileField({ value, onChanged, label }: MobileFieldProps) {
  const t = useTexts();
  // A blank field gets no error, while anything else typed is judged as it stands, untrimmed.
  const isWrong = value.trim() !== '' && !isValidIranianMobile(value);
  return (
    <AppTextField
      errorText={
        isWrong ? t('شماره موبایل معتبر نیست', 'Mobile number is not valid', 'رقم الهاتف غير صالح') : undefined
      }
      keyboardType="phone"
      label={label ?? mobileNumberText(t)}
      onChanged={onChanged}
      prefixIcon="phone"
      required
      textDirection="ltr"
      value={value}
    />
  );
}
