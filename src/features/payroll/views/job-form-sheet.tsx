// The form of a job: who pays, on what terms, and how much.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { Employment } from '#core/model/records/employment.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import {
  formOfJob,
  hasAllowances,
  hasWorkPercent,
  type JobForm,
  newJobForm,
  workPercentIn,
} from '../logic/job-form.ts';
import { saveJob } from '../store/changes.ts';
import { contractTypeOptions, payBasisOptions, shiftTypeOptions, tellSaved } from './texts.ts';

/**
 * Holds one amount text for all pay bases. Changing the basis keeps what was typed and only
 * changes its meaning: 2000000 entered as a daily wage is saved as the hourly one after a switch
 * to hourly. The rates of the other bases stay as they were in the opened job. That job is also
 * handed to saveJob untouched, because the form's changes are told apart from those of another
 * phone by comparing with it.
 */
export function JobFormSheet({ job }: { job: Employment | undefined }) {
  const t = useTexts();
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  // Kept in state so that a new job has one id for as long as the sheet is open; calling newId in
  // the render would give another one each time.
  const [id] = useState(() => job?.id ?? newId());
  // An amount of 0 opens as an empty field. A new job starts from the values Employment.read fills
  // in, with the usual currency put in their place.
  const [form, setForm] = useFormState(() => (job ? formOfJob(job) : newJobForm(usualCurrencyId)));
  // Merges into the form as it is held at that moment, so two changes in a row do not undo each
  // other. CurrencyField gets this function directly, so the object it passes must use the field
  // names of JobForm.
  const change = (part: Partial<JobForm>) => setForm((held) => ({ ...held, ...part }));
  const name = t('نام کارفرما', 'Employer', 'اسم صاحب العمل');
  // Any basis not listed is labelled as a monthly salary, just as job-form.ts stores its amount in
  // baseSalary. A new basis with a rate of its own needs an entry in both places.
  const amountNames: Readonly<Record<string, string>> = {
    hourly: t('دستمزد ساعتی', 'Hourly wage', 'أجر الساعة'),
    daily: t('دستمزد روزانه', 'Daily wage', 'الأجر اليومي'),
  };
  // Serves as the label of the field and as its name in the list of what is missing, so both read
  // alike.
  const percentName = t('درصد تمام‌وقت', 'Per cent of full time', 'النسبة من الدوام الكامل');
  // Checked only while the field is shown: a wrong number left behind by a switch to hourly must
  // not hold up saving when nobody can see it. jobOfForm then stores a full post instead. An empty
  // text reads as 0 and is wrong, as are 101 and 12.5, while 50 is saved as a ratio of 0.5.
  const isPercentWrong = hasWorkPercent(form) && workPercentIn(form.workPercent) === undefined;
  // The employer and a valid percentage are what missing asks for; the amount is not among them.
  // Children and years are hidden for jobs without allowances but keep their values and are saved
  // too, which does no harm to the pay, as payslipOf reads them for a fixed monthly salary only.
  return (
    <FormSheet
      missing={[!form.employerName.trim() && name, isPercentWrong && percentName]}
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
      {hasWorkPercent(form) && (
        <AppTextField
          errorText={
            isPercentWrong
              ? t('عددی از ۱ تا ۱۰۰ وارد کن', 'Enter a number from 1 to 100', 'أدخل عددًا من 1 إلى 100')
              : null
          }
          helperText={t(
            'حقوق را برای تمام‌وقت بنویس؛ فیش این درصدش را حساب می‌کند.',
            'Enter the salary of a full-time post; the payslip takes this part of it.',
            'اكتب راتب الدوام الكامل؛ تحسب القسيمة هذه النسبة منه.',
          )}
          keyboardType="number"
          label={percentName}
          onChanged={(workPercent) => change({ workPercent })}
          suffixText={t('٪', '%', '٪')}
          value={form.workPercent}
        />
      )}
      {hasAllowances(form) && (
        <>
          <NumberStepper
            inline
            label={t('تعداد فرزندان', 'Children', 'عدد الأولاد')}
            max={20}
            onChanged={(childCount) => change({ childCount })}
            value={form.childCount}
          />
          <NumberStepper
            inline
            label={t('سال‌های سابقه در این کار', 'Years in this job', 'سنوات الخدمة في هذا العمل')}
            max={60}
            onChanged={(seniorityYears) => change({ seniorityYears })}
            value={form.seniorityYears}
          />
        </>
      )}
      <SwitchRow
        onChanged={(syncTransaction) => change({ syncTransaction })}
        subtitle={t(
          'دکمه‌ی ثبتش در فیش حقوقی می‌آید.',
          'The payslip then has a button for it.',
          'يظهر زر لذلك في قسيمة الراتب.',
        )}
        title={t('ثبت حقوق به‌عنوان درآمد', 'Record pay as income', 'تسجيل الراتب كدخل')}
        value={form.syncTransaction}
      />
      <SwitchRow
        onChanged={(isActive) => change({ isActive })}
        title={t('فعال', 'Active', 'نشط')}
        value={form.isActive}
      />
    </FormSheet>
  );
}
