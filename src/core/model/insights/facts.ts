// What insights are found in.

import type { Facts } from '../advice/facts.ts';
import type { KindTotals } from '../assets/holdings.ts';
import type { FinancialProfileKind } from '../enums.ts';
import type { GoalPace } from '../goals/pace.ts';
import type { GoalValue } from '../goals/value.ts';
import { type When, yearMonthOf } from '../jalali.ts';
import type { Hadaf } from '../records/hadaf.ts';
import type { ToldBalance } from './balance-drift.ts';
import type { UnlabelledTransfers } from './card-transfers.ts';
import type { ComingCosts } from './coming.ts';
import type { Insight } from './insight.ts';
import type { DataAccuracy } from './report.ts';

export interface InsightFacts {
  /** What sentences about money may state. */
  readonly facts: Facts;
  readonly goals: readonly { readonly goal: Hadaf; readonly value: GoalValue; readonly pace: GoalPace }[];
  /** What is owned, the most valuable kind first. */
  readonly kinds: readonly KindTotals[];
  /** How the household earns its money. */
  readonly profile: FinancialProfileKind;
  /** Of which nobody said yet what they are. */
  readonly transfers: readonly UnlabelledTransfers[];
  readonly toldBalances?: readonly ToldBalance[];
  /** These two only the server knows. */
  readonly coming?: ComingCosts;
  readonly accuracy?: DataAccuracy | undefined;
}

/** Finds what there is to say, if anything. */
export type Finder = (facts: InsightFacts) => readonly Insight[];

/** 1405-10 */
export function monthKey(today: When): string {
  const { year, month } = yearMonthOf(today);
  return `${year}-${String(month).padStart(2, '0')}`;
}
