// Fields for facts about the household, on a page of their own and together in one form.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { amountWithoutRates, tomanCurrencyId, wholeRials } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import { currencyScaleProvider } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { PersianMonthNote } from '#core/ui/fields/persian-month-note.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';

/**
 * Inputs for single facts that share one contract: a number comes in, a number goes out, and the
 * caller keeps it. Rent, income and deposit go through one money field that converts between
 * tomans and the unit of the household. Payday and rent day go through one list of days, and the
 * household size through a stepper. Only the money field has state of its own, the text as typed.
 */
interface FactFieldProps {
  /** 0 for none. */
  value: number;
  onChanged: (value: number) => void;
}

/** Facts are kept in tomans, and typed in the unit of the household. */
function TomansField({ label, value, onChanged }: FactFieldProps & { label: string }) {
  // Tomans stand in while no currency scale is there.
  const currencyId = useAtomValue(currencyScaleProvider)?.currencyId ?? tomanCurrencyId;
  // The value is turned into text once, on mount; later changes of it from outside do not reach
  // the field. For a household in rials, 250000 starts as 2500000, and 0 starts empty.
  const [typed, setTyped] = useState(() =>
    value > 0 ? String(amountWithoutRates(String(value), tomanCurrencyId, currencyId)) : '',
  );
  const change = (text: string) => {
    setTyped(text);
    // Typing 2500000 in rials reports 250000 tomans. Rounding is needed as 25 rials would be 2.5
    // tomans, and facts are kept whole.
    onChanged(roundAway(wholeRials(text, currencyId) / 10));
  };
  return <MoneyField currencyId={currencyId} label={label} onChanged={change} value={typed} />;
}

export const RentField = (field: FactFieldProps) => (
  <TomansField label={useTexts()('اجاره‌ی ماهانه', 'Monthly rent', 'الإيجار الشهري')} {...field} />
);

export const IncomeField = (field: FactFieldProps) => (
  <TomansField label={useTexts()('درآمدِ ماهانه', 'Monthly income', 'الدخل الشهري')} {...field} />
);

export const DepositField = (field: FactFieldProps) => (
  <TomansField label={useTexts()('رهن (اختیاری)', 'Deposit (optional)', 'التأمين (اختياري)')} {...field} />
);

/**
 * The range starts at 1, so callers pass a real size to begin with, not 0.
 */
export const HouseholdSizeField = (field: FactFieldProps) => (
  <NumberStepper
    label={useTexts()('تعداد نفرات خانوار', 'Household size', 'عدد أفراد الأسرة')}
    max={20}
    min={1}
    {...field}
  />
);

/**
 * The first six Persian months have 31 days, so the list runs from 1 to 31.
 */
const monthDays = Array.from({ length: 31 }, (_, index) => index + 1);

/**
 * Zero is an option of its own, which lets a person take back a day and say it is not fixed.
 * Digits are localized in the label only; the value stays a number.
 */
function MonthDayField({ label, ...field }: FactFieldProps & { label: string }) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <div>
      <SelectField
        label={label}
        options={[
          { value: 0, label: t('نامنظم / نمی‌دونم', 'Irregular / not sure', 'غير منتظم / لا أعرف') },
          ...monthDays.map((value) => ({ value, label: localizedDigits(String(value), language) })),
        ]}
        {...field}
      />
      <PersianMonthNote />
    </div>
  );
}

export const PaydayField = (field: FactFieldProps) => (
  <MonthDayField label={useTexts()('روزِ حقوق', 'Payday', 'يوم الراتب')} {...field} />
);

export const RentDayField = (field: FactFieldProps) => (
  <MonthDayField label={useTexts()('روزِ اجاره', 'Rent day', 'يوم الإيجار')} {...field} />
);
