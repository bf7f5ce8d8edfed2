// The household's jobs, the days worked in them, and what the office says about wages and holidays.
import { atom } from 'jotai';
import { isoDateText, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Employment } from '#core/model/records/employment.ts';
import type { WorkShift } from '#core/model/records/work-shift.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';

/** Undefined while they are being read, as with all lists here; without those whose deletion waits for its undo. */
export const jobsProvider = atom((get): readonly Employment[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(collections.employment.listProvider)?.filter(({ id }) => !deleted.has(id));
});

export type DatedShift = WorkShift & { readonly workDate: string };
const isDated = (shift: WorkShift): shift is DatedShift => !!shift.workDate;

/** The newest day first. */
export const shiftsProvider = atom((get): readonly DatedShift[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(collections['work-shift'].listProvider)
    ?.filter(isDated)
    .filter(({ id }) => !deleted.has(id))
    .sort((a, b) => Date.parse(b.workDate) - Date.parse(a.workDate));
});

export const shiftsOfMonth = (shifts: readonly DatedShift[], { year, month }: YearMonth): readonly DatedShift[] =>
  shifts.filter(({ workDate }) => {
    const worked = yearMonthOf(workDate);
    return worked.year === year && worked.month === month;
  });

export const wagePoliciesProvider = atom((get) => get(collections['wage-policy'].listProvider));

/** The days on which the country rests, as "2026-03-21". */
export const holidaysProvider = atom((get): ReadonlySet<string> | undefined => {
  const holidays = get(collections['official-holiday'].listProvider);
  return holidays && new Set(holidays.flatMap(({ holidayDate }) => (holidayDate ? [isoDateText(holidayDate)] : [])));
});
