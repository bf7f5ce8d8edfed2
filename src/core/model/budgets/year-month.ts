// Months as one number, 140510 for Dey 1405, by which they can be compared.
import type { YearMonth } from '../jalali.ts';

/** What began in it has been there from the beginning. */
export const everYm = 130001;

export const ymOf = ({ year, month }: YearMonth): number => year * 100 + month;
export const monthOfYm = (ym: number): YearMonth => ({ year: Math.floor(ym / 100), month: ym % 100 });
