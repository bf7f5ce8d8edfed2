// The form of a job: who pays, on what terms, and how much.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { Employment } from '#core/model/records/employment.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { formOfJob, type JobForm, newJobForm } from '../logic/job-form.ts';
import { saveJob } from '../store/changes.ts';
import { contractTypeOptions, payBasisOptions, shiftTypeOptions, tellSaved } from './texts.ts';

export function JobFormSheet({ job }: { job: Employment | undefined }) {
  const t = useTexts();
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const [id] = useState(() => job?.id ?? newId());
  const [form, setForm] = useFormState(() => (job ? formOfJob(job) : newJobForm(usualCurrencyId)));
  const change = (part: Partial<JobForm>) => setForm((held) => ({ ...held, ...part }));
  const name = t('نام کارفرما', 'Employer', 'اسم صاحب العمل');
  const amountNames: Readonly<Record<string, string>> = {
    hourly: t('دستمزد ساعتی', 'Hourly wage', 'أجر الساعة'),
    daily: t('دستمزد روزانه', 'Daily wage', 'الأجر اليومي'),
  };
  return (
    <FormSheet
      missing={[!form.employerName.trim() && name]}
      onSaved={tellSaved}
      save={() => saveJob(form, id, job)}
      title={job ? t('ویرایش شغل', 'Edit job', 'تعديل الوظيفة') : t('شغل جدید', 'New job', 'وظيفة جديدة')}
    >
      <AppTextField
        label={name}
        onChanged={(employerName) => change({ employerName })}
        required
        value={form.employerName}
      />
      <SelectField
        label={t('نوع قرارداد', 'Contract type', 'نوع العقد')}
        onChanged={(contractType) => change({ contractType })}
        options={contractTypeOptions(t)}
        value={form.contractType}
      />
      <SelectField
        label={t('مبنای پرداخت', 'Pay basis', 'أساس الدفع')}
        onChanged={(payBasis) => change({ payBasis })}
        options={payBasisOptions(t)}
        value={form.payBasis}
      />
      <MoneyField
        currencyId={form.currencyId}
        label={amountNames[form.payBasis] ?? t('حقوق پایه ماهانه', 'Monthly base salary', 'الراتب الأساسي الشهري')}
        onChanged={(amountText) => change({ amountText })}
        value={form.amountText}
      />
      <CurrencyField amountText={form.amountText} onChanged={change} value={form.currencyId} />
      <SelectField
        label={t('الگوی نوبت‌کاری', 'Shift pattern', 'نمط المناوبة')}
        onChanged={(shiftType) => change({ shiftType })}
        options={shiftTypeOptions(t)}
        value={form.shiftType}
      />
      <SwitchRow
        onChanged={(isActive) => change({ isActive })}
        title={t('فعال', 'Active', 'نشط')}
        value={form.isActive}
      />
    </FormSheet>
  );
}
