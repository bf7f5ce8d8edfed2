// What a row of months comes to.
export interface MonthSum {
  readonly total: number;
}

const sumOf = (months: readonly MonthSum[]) => months.reduce((sum, { total }) => sum + total, 0);

/** The average is that of the months that have something. */
export function figuresOfMonths(months: readonly MonthSum[]) {
  const total = sumOf(months);
  return { total, average: total / Math.max(months.filter((month) => month.total > 0).length, 1) };
}

/** The earliest of several that are as heavy; undefined when all are empty. */
export const heaviestOf = <T extends MonthSum>(months: readonly T[]): T | undefined =>
  months.reduce<T | undefined>(
    (heaviest, month) => (month.total > (heaviest?.total ?? 0) ? month : heaviest),
    undefined,
  );
