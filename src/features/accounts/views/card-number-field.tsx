// Entry of a card number: grouped while typing, its bank named from the sixth digit on, its check digit tested at the
// sixteenth.
import { useRef } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { type BankType, bankLabel } from '../logic/banks.ts';
import {
  cardNumberDigits,
  editCardNumber,
  formatCardNumber,
  isCompleteCardNumber,
  isValidCardNumber,
} from '../logic/card-number.ts';

export interface CardNumberFieldProps {
  value: string;
  onChanged: (text: string) => void;
  /**
   * Found by the parent from the same text; the field itself only names it.
   */
  bank: BankType | undefined;
}

export function CardNumberField({ value, onChanged, bank }: CardNumberFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const input = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  // The last full number that was answered with a tick. It is a ref because changing it need not
  // draw anything.
  const lastChecked = useRef('');
  const digits = cardNumberDigits(value);
  // An unfinished number is not yet wrong, so no error shows before the last digit.
  const isWrong = isCompleteCardNumber(digits) && !isValidCardNumber(digits);

  // Reads the caret from the field first, then passes the grouped text up, and puts the caret back
  // last. In another order the caret would be worked out from text that had already been replaced.
  const change = (text: string) => {
    const field = input.current!;
    // The field still holds what was typed, with the caret where the person left it.
    const { caret } = editCardNumber(field.value, field.selectionStart ?? undefined);
    onChanged(formatCardNumber(text));
    // Waits until the running code is done, because a new value written into an input sends the
    // caret to its end.
    queueMicrotask(() => field.setSelectionRange(caret, caret));

    const entered = cardNumberDigits(text);
    // Answers each full number once in a row. Deleting the last digit and typing the same one
    // stays silent; a different one ticks again.
    if (!isCompleteCardNumber(entered) || entered === lastChecked.current) return;
    lastChecked.current = entered;
    tick(isValidCardNumber(entered) ? 'light' : 'heavy');
  };
  return (
    <AppTextField
      errorText={
        isWrong
          ? t(
              'این شماره‌کارت درست نیست؛ یک بار دیگر رقم‌ها را نگاه کن',
              'This card number is not valid; check the digits again',
              'رقم البطاقة غير صحيح؛ راجع الأرقام مرة أخرى',
            )
          : undefined
      }
      helperText={useHint(digits.length, bank)}
      hint={localizedDigits('0000 0000 0000 0000', language)}
      inputFormatters={[(text) => editCardNumber(text).text]}
      keyboardType="number"
      label={t('شماره کارت (اختیاری)', 'Card number (optional)', 'رقم البطاقة (اختياري)')}
      onChanged={change}
      prefixIcon="credit_card"
      ref={input}
      textDirection="ltr"
      value={value}
    />
  );
}

/**
 * A hook, since it calls `useTexts`, so it has to be called on every render and not under a
 * condition.
 */
function useHint(count: number, bank: BankType | undefined) {
  const t = useTexts();
  if (!bank) {
    return t(
      'با وارد کردن شماره کارت، بانک خودکار تشخیص داده می‌شود',
      'Enter a card number to detect the bank automatically',
      'أدخل رقم البطاقة ليتم تحديد البنك تلقائيًا',
    );
  }
  const name = bankLabel(t, bank);
  // Up to six digits the name stands alone, and again once the number is full. Between them `left`
  // runs from 9 down to 1: ten digits leave 6.
  if (count < 7 || count >= 16) return name;
  const left = 16 - count;
  return `${name} · ${t(`${left} رقمِ دیگر`, `${left} more digits`, `بقي ${left} أرقام`)}`;
}
