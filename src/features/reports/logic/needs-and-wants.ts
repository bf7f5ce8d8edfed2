// Into needs and wants: what a month cost in daily life, and whether needs take more of it than usual.
import { everydayIn, type Movement } from '#core/model/advice/meaning.ts';
import type { NeedWantTone } from '#core/model/enums.ts';
import { medianOf } from '#core/model/median.ts';
import { sumsOf } from '#core/model/plan/spending.ts';
import type { CategoriesById } from '#features/categories/index.ts';

export interface NeedsAndWants {
  readonly needs: number;
  readonly wants: number;
  /** All that everyday life cost, also what the household called neither. */
  readonly whole: number;
}

export function needsAndWantsOf(movements: readonly Movement[], categories: CategoriesById): NeedsAndWants {
  const sums = sumsOf(movements, categories);
  const sumOf = (isNeed: boolean) => sums.reduce((sum, own) => (own.isNeed === isNeed ? sum + own.rials : sum), 0);
  return { needs: sumOf(true), wants: sumOf(false), whole: everydayIn(movements) };
}

/** In percent. */
export const needsShareOf = ({ needs, whole }: NeedsAndWants): number => (whole > 0 ? (needs / whole) * 100 : 0);

export interface NeedsComparison {
  readonly share: number;
  /** In points; below 0 when needs take less than usual. */
  readonly aboveUsual: number;
  readonly tone: NeedWantTone;
}

const remarkable = 10;

/** @param earlier the months before; those without such expenses say nothing */
export function compareNeeds(now: NeedsAndWants, earlier: readonly NeedsAndWants[]): NeedsComparison | undefined {
  const shares = earlier.filter(({ whole }) => whole > 0).map(needsShareOf);
  if (now.whole <= 0 || shares.length === 0) return;
  const share = needsShareOf(now);
  // Nothing was ever called a need.
  if ([share, ...shares].every((own) => own === 0)) return;
  const aboveUsual = share - medianOf(shares);
  return { share, aboveUsual, tone: aboveUsual >= remarkable ? 'watch' : 'neutral' };
}

/** Where no category was ever called a need, nobody knows how it divides. */
export const isSplitDoubtful = ({ whole }: NeedsAndWants, categories: CategoriesById): boolean =>
  whole > 0 && ![...categories.values()].some(({ isNeed }) => isNeed);
