// What the household usually spends and has left in a month, for whoever plans with it.
import type { Advice } from './figures.ts';

/** In rials; 0 while no month tells. */
export interface AverageMonth {
  readonly expense: number;
  /** What was left of the income; below 0 when more was spent than earned. */
  readonly saving: number;
}

export const averageMonthOf = (advice: Advice | null | undefined): AverageMonth => ({
  expense: advice?.spentMonthly ?? 0,
  saving: advice?.capacity ?? 0,
});
