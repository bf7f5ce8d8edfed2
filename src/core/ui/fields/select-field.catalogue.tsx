/*
 * Shows a form whose select, date and time fields stand between two text fields, once plain and
 * once on a coloured card. The form holds each picker's value in its own state and passes the
 * setter as the change callback, so a choice comes back as the new value.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { HeroCard } from '../cards/accent-surfaces.tsx';
import { AppTextField } from './app-text-field.tsx';
import { DateField } from './date-field.tsx';
import { SelectField, type SelectOption } from './select-field.tsx';
import { TimeField } from './time-field.tsx';

/** Enter in the first field leads through the pickers to the last one. */
export const Form = () => {
  const t = useTexts();
  const [account, setAccount] = useState<string | null>('cash');
  const [bank, setBank] = useState<number>();
  const [date, setDate] = useState<Date>();
  // 47 is no multiple of five, so the minute wheel has to add it between 45 and 50.
  const [time, setTime] = useState('21:47');
  const accounts: readonly SelectOption<string>[] = [
    {
      value: 'cash',
      label: t('نقدی', 'Cash', 'نقد'),
      subtitle: t('کیف پول', 'Wallet', 'محفظة'),
      icon: 'payments',
    },
    { value: 'card', label: t('کارت بانکی', 'Bank card', 'بطاقة مصرفية'), icon: 'credit_card' },
  ];
  // The first value is 0, which is falsy; it can still be chosen because the list hands it back
  // wrapped in an object.
  const banks = Array.from({ length: 30 }, (_, index) => ({
    value: index,
    label: `${t('بانک', 'Bank', 'بنك')} ${index + 1}`,
  }));
  return (
    <div className="flex flex-col gap-12">
      <AppTextField label={t('عنوان', 'Title', 'العنوان')} />
      <SelectField label={t('حساب', 'Account', 'الحساب')} onChanged={setAccount} options={accounts} value={account} />
      <SelectField label={t('بانک', 'Bank', 'البنك')} onChanged={setBank} options={banks} required value={bank} />
      <DateField label={t('تاریخ', 'Date', 'التاريخ')} onChanged={setDate} required value={date} />
      <TimeField label={t('ساعت', 'Time', 'الوقت')} onChanged={setTime} value={time} />
      <AppTextField label={t('یادداشت', 'Note', 'ملاحظة')} />
    </div>
  );
};

export const OnColour = () => (
  <HeroCard seedColor="#7c3aed">
    <Form />
  </HeroCard>
);
