// The form of a working day: the job, the day, and when one came and went.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { newId } from '#core/model/ids.ts';
import type { WorkShift } from '#core/model/records/work-shift.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { TimeField } from '#core/ui/fields/time-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { openJobs } from '../logic/job-form.ts';
import {
  emptyRow,
  endsNextDay,
  formOfShift,
  minutesOfForm,
  newShiftForm,
  type PunchRow,
  type ShiftForm,
} from '../logic/shift-form.ts';
import { hoursText } from '../logic/work-time.ts';
import { saveShift } from '../store/changes.ts';
import { jobsProvider } from '../store/payroll.ts';
import { dayKindOptions, hoursUnit, newShiftText, tellSaved } from './texts.ts';

/**
 * Edits one working day, a new one when no shift is given. All fields live in a single ShiftForm;
 * each field reports a partial change that is merged into it, and Times does the same for the rows
 * of in and out. Nothing is written until FormSheet calls save, which hands form, id and the
 * original shift to saveShift. The jobs come from the store, with an empty list standing in until
 * they have arrived.
 */
export function ShiftFormSheet({ shift }: { shift: WorkShift | undefined }) {
  const t = useTexts();
  const allJobs = useAtomValue(jobsProvider) ?? [];
  // Fixed when the sheet opens. An id made anew at each save would let a second attempt create a
  // second record.
  const [id] = useState(() => shift?.id ?? newId());
  // Start values from the moment of opening. A new day begins at the first open job, or with an
  // empty job id when there is none; an existing one is turned back into form fields.
  const [form, setForm] = useFormState(() => {
    const today = new Date(now());
    return shift ? formOfShift(shift, today) : newShiftForm(openJobs(allJobs)[0]?.id ?? '', today);
  });
  // Merges into the form held at that time, not the one of this render, so two changes in quick
  // succession both survive.
  const change = (part: Partial<ShiftForm>) => setForm((held) => ({ ...held, ...part }));
  // With A and B open and C ended, a day at C offers A, B and C, and a day at A offers A and B.
  // Without the addition the select field would hold a value that is not among its options. An id
  // that matches no job adds nothing.
  const offered = openJobs(allJobs);
  // A day at a job that has ended still says which one it was.
  const jobs = offered.some((job) => job.id === form.jobId)
    ? offered
    : [...offered, ...allJobs.filter((job) => job.id === form.jobId)];
  // Changing the kind touches `kind` alone. The rows stay in the form while Times is hidden, so
  // switching to leave and back to work brings the entered times back.
  return (
    <FormSheet
      missing={[]}
      onSaved={tellSaved}
      save={() => saveShift(form, id, shift)}
      title={shift ? t('ویرایش شیفت', 'Edit working day', 'تعديل يوم العمل') : newShiftText(t)}
    >
      <SelectField
        label={t('شغل', 'Job', 'الوظيفة')}
        onChanged={(jobId) => change({ jobId })}
        options={jobs.map((job) => ({ value: job.id, label: job.employerName }))}
        value={form.jobId}
      />
      <DateField label={t(...words.date)} onChanged={(date) => change({ date })} value={form.date} />
      <SegmentedFilter
        onChanged={(kind) => change({ kind })}
        segments={dayKindOptions(t).map(({ value, label }) => ({ key: value, label }))}
        selectedKey={form.kind}
      />
      {form.kind === 'work' && <Times form={form} onChanged={(rows) => change({ rows })} />}
      <AppTextField label={t('یادداشت', 'Note', 'ملاحظة')} onChanged={(note) => change({ note })} value={form.note} />
    </FormSheet>
  );
}

interface TimesProps {
  form: ShiftForm;
  /**
   * Receives the complete new list of rows, not just the changed one.
   */
  onChanged: (rows: readonly PunchRow[]) => void;
}

/**
 * Keeps no state: adding, editing and deleting each build a new list from the rows passed in and
 * give it to the form. The total is worked out from the whole form, so it follows every edit.
 */
function Times({ form, onChanged }: TimesProps) {
  const { rows } = form;
  const t = useTexts();
  const language = useLanguage();
  // Replaces the one row with that id by a changed copy and passes the others on untouched.
  // Changing a row in place would alter the form's state without React noticing.
  const changeRow = (id: string, part: Partial<PunchRow>) =>
    onChanged(rows.map((row) => (row.id === id ? { ...row, ...part } : row)));
  // Rows are keyed by id, not by position, so deleting the first of two leaves the fields of the
  // second attached to their own row. All rows may be deleted; the total then disappears and the
  // button to add one remains.
  return (
    <section className="flex flex-col gap-10">
      <PartHeading>{t('ورود و خروج', 'In and out', 'الدخول والخروج')}</PartHeading>
      {rows.map((row) => (
        <div className="rounded-16 border border-border p-12" key={row.id}>
          <div className="flex items-end gap-8">
            <div className="grid grow grid-cols-2 gap-8">
              <TimeField
                exact
                label={t('ورود', 'In', 'الدخول')}
                onChanged={(checkIn) => changeRow(row.id, { checkIn })}
                value={row.checkIn}
              />
              <TimeField
                exact
                label={t('خروج', 'Out', 'الخروج')}
                onChanged={(checkOut) => changeRow(row.id, { checkOut })}
                value={row.checkOut}
              />
            </div>
            <IconActionButton
              icon="delete_outline"
              label={t(...words.delete)}
              onPress={() => onChanged(rows.filter(({ id }) => id !== row.id))}
            />
          </div>
          {endsNextDay(row) && (
            <p className="pt-6 text-caption text-text-muted">
              {t('خروج: روز بعد', 'Out the next day', 'الخروج: اليوم التالي')}
            </p>
          )}
        </div>
      ))}
      <AppButton
        icon="add"
        label={t('افزودن ورود/خروج', 'Add in and out', 'إضافة دخول/خروج')}
        onPress={() => onChanged([...rows, emptyRow()])}
        variant="ghost"
      />
      {rows.length > 0 && (
        <p className="flex justify-between text-body">
          <span className="text-text-secondary">{t('جمع این شیفت', 'Total for this day', 'مجموع هذا اليوم')}</span>
          <span className="font-bold">
            {hoursText(minutesOfForm(form), 1, language)} {hoursUnit(t)}
          </span>
        </p>
      )}
    </section>
  );
}
