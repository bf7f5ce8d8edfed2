// The form of a working day. It holds times of day and puts them on its date when it is saved, so that a corrected date
// takes them along; who goes earlier than they came has worked past midnight.

import { newId } from '#core/model/ids.ts';
import { jalaliToDate, timeOfDay, toJalali } from '#core/model/jalali.ts';
import type { WorkPunch, WorkShift } from '#core/model/records/work-shift.ts';
import { punchMinutes } from './work-time.ts';

export interface PunchRow {
  readonly id: string;
  /** As "07:30"; empty until it is chosen. */
  readonly checkIn: string;
  readonly checkOut: string;
}

export interface ShiftForm {
  readonly jobId: string;
  readonly date: Date;
  readonly kind: string;
  readonly note: string;
  readonly rows: readonly PunchRow[];
}

export const emptyRow = (): PunchRow => ({ id: newId(), checkIn: '', checkOut: '' });

export const formOfShift = ({ employmentId, workDate, kind, note, punches }: WorkShift, today: Date): ShiftForm => ({
  jobId: employmentId,
  date: workDate ? new Date(workDate) : today,
  kind,
  note: note ?? '',
  rows: punches.map(({ id, checkIn, checkOut }) => ({
    id,
    checkIn: checkIn ? timeOfDay(checkIn) : '',
    checkOut: checkOut ? timeOfDay(checkOut) : '',
  })),
});

export const newShiftForm = (jobId: string, today: Date): ShiftForm => ({
  jobId,
  date: today,
  kind: 'work',
  note: '',
  rows: [],
});

export const endsNextDay = ({ checkIn, checkOut }: PunchRow): boolean =>
  checkIn !== '' && checkOut !== '' && checkOut < checkIn;

function at(date: Date, time: string, later = 0): string | null {
  if (!time) return null;
  const { year, month, day } = toJalali(date);
  const moment = jalaliToDate(year, month, day);
  moment.setDate(moment.getDate() + later);
  const [hours, minutes] = time.split(':').map(Number);
  moment.setHours(hours!, minutes);
  return moment.toISOString();
}

const punchOf = (date: Date, row: PunchRow): WorkPunch => ({
  id: row.id,
  checkIn: at(date, row.checkIn),
  checkOut: at(date, row.checkOut, Number(endsNextDay(row))),
});

export const minutesOfForm = ({ date, rows }: ShiftForm): number =>
  rows.reduce((sum, row) => sum + punchMinutes(punchOf(date, row)), 0);

/** A pair without its beginning says nothing and is left out. */
export const shiftOfForm = (form: ShiftForm, id: string): WorkShift => ({
  id,
  employmentId: form.jobId,
  workDate: form.date.toISOString(),
  kind: form.kind,
  note: form.note.trim() || null,
  punches: form.rows.filter(({ checkIn }) => checkIn).map((row) => punchOf(form.date, row)),
});
