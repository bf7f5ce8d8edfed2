// A day on which the country does not work. Staff keep the calendar.
import { date, id, intOrNull, record, textOr } from '../record.ts';

export const OfficialHoliday = record('OfficialHoliday', { id, title: textOr(''), holidayDate: date, year: intOrNull });
export type OfficialHoliday = ReturnType<typeof OfficialHoliday.read>;
