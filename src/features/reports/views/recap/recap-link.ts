// The addresses of the recap of a month and of its details: they hold the month, so that a reload shows the same one.
import type { YearMonth } from '#core/model/jalali.ts';

export const recapLink = ({ year, month }: YearMonth) => `/app/reports/recap?year=${year}&month=${month}`;
export const detailsLink = ({ year, month }: YearMonth) => `/app/reports?tab=details&year=${year}&month=${month}`;
