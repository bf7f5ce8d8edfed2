// The forms of jobs and working days, from anywhere; their code is fetched then.
import type { Employment } from '#core/model/records/employment.ts';
import type { WorkShift } from '#core/model/records/work-shift.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/** For a new job without one. */
export async function openJobForm(job?: Employment): Promise<void> {
  const { JobFormSheet } = await import('./job-form-sheet.tsx');
  return showAppSheet<void>(() => <JobFormSheet job={job} />);
}

/** For a new working day without one. */
export async function openShiftForm(shift?: WorkShift): Promise<void> {
  const { ShiftFormSheet } = await import('./shift-form-sheet.tsx');
  return showAppSheet<void>(() => <ShiftFormSheet shift={shift} />);
}
