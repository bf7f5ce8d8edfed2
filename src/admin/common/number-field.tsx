// Entry of a number that is no amount of money: a share, a factor, a place in a list.
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { numberText, readNumber } from './read-number.ts';

export interface NumberFieldProps {
  /** Null while the field is empty, NaN while what stands in it is no number. */
  value: number | null;
  onChanged: (value: number | null) => void;
  label: string;
  required?: boolean | undefined;
  decimal?: boolean | undefined;
  helperText?: string | undefined;
  /** What is wrong with a number that could be read. */
  errorText?: string | undefined;
}

export function NumberField({ value, onChanged, decimal, errorText, ...field }: NumberFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const [typed, setTyped] = useState('');
  const text = Object.is(readNumber(typed, decimal), value) ? typed : numberText(value);
  const unreadable = decimal
    ? t('این عدد خوانده نشد. نمونه: ۰٫۰۷', 'This is not a number. Example: 0.07', 'هذا ليس رقمًا. مثال: 0٫07')
    : t('یک عدد کامل بنویس، مثل ۱۲', 'Write a whole number, such as 12', 'اكتب عددًا صحيحًا، مثل 12');
  return (
    <AppTextField
      {...field}
      errorText={Number.isNaN(value) ? unreadable : errorText}
      keyboardType={decimal ? 'decimal' : 'number'}
      onChanged={(next) => {
        setTyped(next);
        onChanged(readNumber(next, decimal));
      }}
      textDirection="ltr"
      value={localizedDigits(text, language)}
    />
  );
}
