// Jobs and working days as their forms leave them. What another phone changed meanwhile stays.
import { lateEdit } from '#core/model/edits.ts';
import { Employment } from '#core/model/records/employment.ts';
import { WorkShift } from '#core/model/records/work-shift.ts';
import { collections } from '#core/storage/index.ts';
import { type JobForm, jobOfForm } from '../logic/job-form.ts';
import { type ShiftForm, shiftOfForm } from '../logic/shift-form.ts';

const { employment: jobs, 'work-shift': shifts } = collections;

/** @param opened the job that the form was opened with; undefined for a new one */
export async function saveJob(form: JobForm, id: string, opened: Employment | undefined) {
  if (!opened) return jobs.create(jobOfForm(form, Employment.read({ id })));
  return jobs.save(lateEdit(Employment, jobOfForm(form, opened), opened, await jobs.find(id)));
}

/** @param opened the day that the form was opened with; undefined for a new one */
export async function saveShift(form: ShiftForm, id: string, opened: WorkShift | undefined) {
  const shift = shiftOfForm(form, id);
  if (!opened) return shifts.create(shift);
  return shifts.save(lateEdit(WorkShift, shift, opened, await shifts.find(id)));
}
