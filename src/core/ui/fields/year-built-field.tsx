// The year in which something was built, which may be left out.
import { yearBuiltIn } from '#core/model/buildings/year-built.ts';
import type { Texts } from '#core/model/language.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from './app-text-field.tsx';

/** What a form still needs while something else is typed. */
export const validYearText = (t: Texts) => t('سال ساخت درست', 'a valid year built', 'سنة بناء صحيحة');

export interface YearBuiltFieldProps {
  /** As it is typed; `yearBuiltIn` reads it. */
  value: string;
  onChanged: (typed: string) => void;
}

export function YearBuiltField({ value, onChanged }: YearBuiltFieldProps) {
  const t = useTexts();
  return (
    <AppTextField
      errorText={
        yearBuiltIn(value, now()) === undefined
          ? t(
              'سال را چهار رقمی بنویسید؛ مثل ۱۳۹۳',
              'Enter a four-digit year, e.g. 1393',
              'اكتب السنة بأربعة أرقام، مثل ١٣٩٣',
            )
          : null
      }
      keyboardType="number"
      label={t('سال ساخت (اختیاری)', 'Year built (optional)', 'سنة البناء (اختياري)')}
      onChanged={onChanged}
      prefixIcon="calendar_today"
      textDirection="ltr"
      value={value}
    />
  );
}
