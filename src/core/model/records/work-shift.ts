// One day at a job: work with its times, leave or a holiday.
import { date, day, id, many, record, text, textOr } from '../record.ts';

export const WorkPunch = record('WorkPunch', { id, checkIn: date, checkOut: date });
export type WorkPunch = ReturnType<typeof WorkPunch.read>;

export const WorkShift = record('WorkShift', {
  id,
  employmentId: textOr(''),
  workDate: day,
  /** work, leave or holiday */
  kind: textOr('work'),
  note: text,
  punches: many(() => WorkPunch),
});
export type WorkShift = ReturnType<typeof WorkShift.read>;
