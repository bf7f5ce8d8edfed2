// The address of the recap of a month: it holds the month, so that a reload shows the same one.
import type { YearMonth } from '#core/model/jalali.ts';

export const recapLink = ({ year, month }: YearMonth) => `/app/reports/recap?year=${year}&month=${month}`;
