// What all recurring payments together bring and cost in a month.

import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { monthlyFactor } from './schedule.ts';

export interface Commitments {
  /** In the unit of `amountOf`. */
  readonly income: number;
  readonly expense: number;
  /** How many payments go on, transfers aside. */
  readonly count: number;
}

/** @param amountOf what one occurrence comes to, in a currency that all share */
export function monthlyCommitments(
  rules: readonly RecurringTransaction[],
  amountOf: (rule: RecurringTransaction) => number,
): Commitments {
  const counted = rules.filter((rule) => !isRuleEnded(rule) && rule.transactionType !== 'enteghal');
  const sumOf = (type: string) =>
    counted
      .filter(({ transactionType }) => transactionType === type)
      .reduce((sum, rule) => sum + amountOf(rule) * monthlyFactor(rule), 0);
  return { income: sumOf('daramad'), expense: sumOf('hazine'), count: counted.length };
}
