// A day on which the country does not work. Staff keep the calendar.
import { isoDateText, yearMonthOf } from '../jalali.ts';
import { date, id, intOrNull, record, textOr } from '../record.ts';

export const OfficialHoliday = record(
  'OfficialHoliday',
  {
    id,
    title: textOr(''),
    /** A day and no moment: it is the same one wherever somebody is. */
    holidayDate: { ...date, body: (day: string | null) => day && isoDateText(day) },
    year: intOrNull,
  },
  {
    finish(body, { holidayDate }) {
      body.year = holidayDate && yearMonthOf(holidayDate).year;
    },
  },
);
export type OfficialHoliday = ReturnType<typeof OfficialHoliday.read>;
