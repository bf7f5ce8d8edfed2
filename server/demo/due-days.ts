// The days of the month on which the demo family pays.
import { addMonths, jalaliToDate, yearMonthOf } from '#core/model/jalali.ts';
import type { Due } from './habits.ts';

/** The first time that it falls due after the given moment. */
export function nextDue({ day, months }: Pick<Due, 'day' | 'months'>, after: Date): Date {
  for (let month = yearMonthOf(after); ; month = addMonths(month, 1)) {
    const date = jalaliToDate(month.year, month.month, day);
    if (date > after && (!months || months.includes(month.month))) return date;
  }
}
