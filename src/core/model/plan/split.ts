// How an income is divided, so that no more is planned than there is. Every sum is in rials.

/** Ten thousand rials: an odd one could not be written in tomans. */
const planStep = 10_000;
export const roundDown = (rials: number): number => Math.floor(rials / planStep) * planStep;
export const roundUp = (rials: number): number => Math.ceil(rials / planStep) * planStep;

export interface Wishes {
  readonly income: number;
  /** What has to be paid, whatever comes in. */
  readonly obligations: number;
  /** What the needs of a usual cycle cost. */
  readonly essentials: readonly number[];
  /** What the goals ask for, the most urgent first. */
  readonly goals: readonly number[];
}

export interface Split {
  readonly essentials: readonly number[];
  readonly goals: readonly number[];
  /** What the income lacks for obligations and essentials; 0 while nobody knows the income. */
  readonly shortfall: number;
}

/** The goals give way first, the least urgent before the others; then all essentials alike. */
export function splitIncome({ income, obligations, essentials, goals }: Wishes): Split {
  const needed = essentials.reduce((sum, rials) => sum + rials, 0);
  const afterObligations = Math.max(income - obligations, 0);
  const share = needed > afterObligations ? afterObligations / needed : 1;
  let left = Math.max(afterObligations - needed, 0);
  return {
    essentials: essentials.map((rials) => roundDown(rials * share)),
    goals: goals.map((rials) => {
      const given = roundDown(Math.min(rials, left));
      left -= given;
      return given;
    }),
    shortfall: income > 0 ? Math.max(obligations + needed - income, 0) : 0,
  };
}
