// How long somebody worked, and how that is written. Only work has hours: a day of leave keeps its times, but earns none.
import { localizedDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import type { WorkPunch, WorkShift } from '#core/model/records/work-shift.ts';

type Times = Pick<WorkPunch, 'checkIn' | 'checkOut'>;

const minute = 60_000;

/** Whole minutes from coming to going; 0 while one of them is missing. */
export const punchMinutes = ({ checkIn, checkOut }: Times): number =>
  checkIn && checkOut ? Math.max(Math.trunc((Date.parse(checkOut) - Date.parse(checkIn)) / minute), 0) : 0;

export const shiftMinutes = ({ kind, punches }: Pick<WorkShift, 'kind' | 'punches'>): number =>
  kind === 'work' ? punches.reduce((sum, punch) => sum + punchMinutes(punch), 0) : 0;

export const minutesOfShifts = (shifts: readonly WorkShift[]): number =>
  shifts.reduce((sum, shift) => sum + shiftMinutes(shift), 0);

const isNight = (hour: number) => hour >= 22 || hour < 6;

/** The minutes that begin between ten in the evening and six in the morning. */
export function nightMinutes(punch: Times): number {
  const total = punchMinutes(punch);
  let [at, left, night] = [Date.parse(punch.checkIn ?? ''), total, 0];
  while (left > 0) {
    const date = new Date(at);
    // To the end of the hour, all minutes are alike.
    const stretch = Math.min(60 - date.getMinutes(), left);
    if (isNight(date.getHours())) night += stretch;
    at += stretch * minute;
    left -= stretch;
  }
  return night;
}

export const hoursText = (minutes: number, decimals: number, language: AppLanguage): string =>
  localizedDigits((minutes / 60).toFixed(decimals).replace('.', '٫'), language);
